namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>Holds something on a game's page that can be zoomed.</summary>
public class Container : Component
{
    public required SceneObject Loading { get; init; }

    protected GameDetailsPopup? Popup { get; private set; }

    public virtual void Zoom(bool zoomed) { }
    public virtual void Init(GameDetailsPopup popup) => Popup = popup;
}

public sealed class ImageContainer : Container
{
    public required Image Image { get; init; }
    public bool CanDestroyAfterClosing { get; init; } = true;

    public override void Init(GameDetailsPopup popup)
    {
        base.Init(popup);
        (Image.Picture, Image.Object.Active, Object.Active, Loading.Active) = (null, false, true, true);
    }

    /// <summary>Only a zoomed picture is shown whole.</summary>
    public override void Zoom(bool zoomed) => Image.Fit = zoomed ? PictureFit.Inside : PictureFit.Cover;

    public void HideLoading() => Loading.Active = false;
    public void ImageContainer_Clicked() => Popup?.Zoom(this);
}

public sealed class AwardContainer : Component
{
    public required Image Icon { get; init; }

    /// <summary>The holder is used again: it must not show another game's award meanwhile.</summary>
    public void Init() => (Icon.Picture, Object.Active) = (null, true);
}
