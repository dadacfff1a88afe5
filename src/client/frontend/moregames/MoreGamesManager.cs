namespace Vineyard.Client.Frontend;

/// <summary>The maker's other games: one for each term of the category "Products", with its addresses in further terms.</summary>
public sealed class MoreGamesManager : qvSceneSingleton<MoreGamesManager>
{
    const string Category = "Products/";

    public required SceneObject Content { private get; init; }

    public static IEnumerable<string> Products =>
        from term in Localization.Terms
        where term.StartsWith(Category, StringComparison.Ordinal) && !term.Contains('_', StringComparison.Ordinal)
        where term != Category && term != Category + ParameterHolder.Instance.Prefix
        select term;

    /// <summary>Builds the list, the first time.</summary>
    public void Init()
    {
        if (Content.Children.Count > 0)
            return;
        foreach (var product in Products)
            Content.AddProduct(product).Init(product);
    }
}
