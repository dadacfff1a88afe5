namespace Vineyard.Client.Frontend;

/// <summary>The maker's other games: one for each term of the category "Products", with its addresses in further terms.</summary>
public sealed class MoreGamesManager : qvSceneSingleton<MoreGamesManager>
{
    public const int Screenshots = 3;
    const string Category = "Products/";

    public required SceneObject Content { private get; init; }

    public static IEnumerable<string> Products =>
        from term in Localization.Terms
        where term.StartsWith(Category, StringComparison.Ordinal) && !term.Contains('_', StringComparison.Ordinal)
        where term != Category && term != Category + ParameterHolder.Instance.Prefix
        select term;

    /// <summary>The game's page in the shop, else on the web.</summary>
    public static string? AddressOf(string product) =>
        ((string[])["_Android_URL", "_Website_URL"]).Select(kind => product + kind).Where(Localization.Has).Select(term => Localization.Translate(term))
            .FirstOrDefault(Browser.IsAddress);

    /// <summary>Builds the list, the first time.</summary>
    public void Init()
    {
        if (Content.Children.Count > 0) return;
        foreach (var product in Products)
        {
            var (icon, slots) = Content.AddProduct(product);
            var arrived = new Picture?[Screenshots];
            _ = Fetch(product + "/icon", picture => icon.Picture = picture);
            foreach (var (index, slot) in slots.Index())
            {
                _ = Fetch($"{product}/screenshot{index}", picture => (slot.Image.Picture, arrived[index], slot.Button.Interactable) = (picture, picture, true));
                slot.Button.Clicked += () => (ImageViewerManager.InstanceOrNull ?? Layers.Of(Layer.CardLook).AddImageViewer())
                    .Show(loop: false, arrived.Take(index).Count(picture => picture != null), [.. arrived.OfType<Picture>()]);
            }
        }
    }

    async Promise Fetch(string key, Action<Picture> show)
    {
        if (MenuManager.Instance.Server is { } server && await server.Download(key) is { } picture && !Destroyed) show(picture);
    }
}
