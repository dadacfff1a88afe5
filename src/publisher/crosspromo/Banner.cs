using BelmoraDigital.CrossPromo.Plugin.Domain;
using BelmoraDigital.CrossPromo.Plugin.Manager;
using BelmoraDigital.CrossPromo.Plugin.Utils;
using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraDigital.CrossPromo.Plugin.UI;

public enum BannerPosition { Top, Bottom }

/// <summary>One game as a strip along an edge of the window. Without its picture it stays away.</summary>
public sealed class Banner : Component
{
    ShowcaseProduct? product;
    CrossPromoView? view;
    double? shownSince;

    /// <summary>It begins hidden.</summary>
    public required Image Image { get; init; }
    public BannerPosition Position { get; init; }

    public void Init(ShowcaseProduct shown, CrossPromoView owner)
    {
        (product, view, Image.Object.Active) = (shown, owner, false);
        RefreshBanner();
        Run(CrossPromoCacheManager.LoadBannerImage(shown, Image, loaded => shownSince = loaded ? Stage.Clock.Time : null));
    }

    public bool IsVisible() => Image.Object.ActiveInTree;

    public void Hide()
    {
        if (CrossPromoView.Analytics is { } analytics)
            analytics.TrackAdDisplay(AdTypes.Banner, false, false, analytics.SecondsSince(shownSince ?? Stage.Clock.Time));
        (Image.Object.Active, shownSince) = (false, null);
    }

    /// <summary>Five times as wide as high, and as high as an eighth of the window's longer side.</summary>
    public void RefreshBanner()
    {
        var pixels = Stage.Screen.Pixels;
        var height = (view == null ? 1 : view.CanvasScaler.ReferenceResolution.Y / pixels.Y) * Math.Max(pixels.X, pixels.Y) / 8;
        var edge = Position == BannerPosition.Top ? 0 : 1;
        Image.At(-2.5f * height, -edge * height, 5 * height, height, from: 0.5f, fromDown: edge);
    }

    public void Banner_Clicked() => view?.ShowGameDetailsPopup(product!, "click_banner");

    protected override void Start() => Object.GetAbove<DeviceScaler>()?.DeviceOrientationChangedEvent += RefreshBanner;
    protected override void OnSizeChanged() => RefreshBanner();
}
