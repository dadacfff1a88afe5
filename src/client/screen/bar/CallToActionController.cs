namespace Vineyard.Client.Table;

/// <summary>The one line that tells the player what to do next.</summary>
public sealed class CallToActionController : qvSceneSingleton<CallToActionController>
{
    public required Prompt Line { private get; init; }

    /// <summary>The term that is shown, if any.</summary>
    public string? Key => Line.Words.TermName;

    public void SetCAllToAction(string key) => Line.Words = Term(key);
    public void Clear() => Line.Words = default;
}
