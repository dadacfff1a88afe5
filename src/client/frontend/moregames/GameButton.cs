using Vineyard.Client.Identity;
using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>One of the maker's other games: its icon and its screenshots, as they arrive from the server.</summary>
public sealed class GameButton(Image icon, IReadOnlyList<(Image Image, Button Button)> screenshots) : Component
{
    readonly Picture?[] arrived = new Picture?[screenshots.Count];

    public void Init(string key)
    {
        if (MenuManager.Instance.Server == null)
            return;
        CloudAssetRepository.GetTexture2D(key + "/icon").Done(picture => icon.Picture = picture);
        foreach (var (index, (image, button)) in screenshots.Index())
        {
            CloudAssetRepository.GetTexture2D($"{key}/screenshot{index}", compressed: true)
                .Done(picture => (image.Picture, arrived[index], button.Interactable) = (picture, picture, true));
            button.Clicked += () => OnScreenshotClick(index);
        }
    }

    void OnScreenshotClick(int index) => (ImageViewerManager.InstanceOrNull ?? Layers.Of(Layer.CardLook).AddImageViewer())
        .Show(loop: false, arrived.Take(index).Count(picture => picture != null), [.. arrived.OfType<Picture>()]);
}

/// <summary>Has the button on its object open a game's page in the shop, else on the web. Without either the button is hidden.</summary>
sealed class GoToStore(string key) : Component
{
    string? Address => ((string[])[key + "_Android_URL", key + "_Website_URL"]).Select(Localization.Optional).FirstOrDefault(WebAddress.Is);

    protected override void OnAdded() => Object.Hidden(Address == null).Get<Button>()!.Clicked += () => Browser.Open(Address);
}
