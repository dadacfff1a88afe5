namespace Vineyard.Client.Look;

/// <summary>Fits its element to words, and again in each language.</summary>
public sealed class FittedWords(Action fit) : Component, IFollowsLanguage
{
    public void Relocalized() => fit();
}

public static class FittedWordsElements
{
    /// <summary>For what depends on how long its words are: it is done now, and whenever the language changes.</summary>
    public static T InEachLanguage<T>(this T element, Action<T> fit) where T : IElement
    {
        fit(element);
        element.Object.Add(new FittedWords(() => fit(element)));
        return element;
    }
}
