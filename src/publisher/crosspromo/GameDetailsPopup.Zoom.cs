/*
 * Takes a gallery picture out of the row, eases it up to the size of ZoomedImageContainer and
 * later returns it to its old place. Zoom picks the way by State, and both ways run through Grow,
 * with the share going up or down. EndZoom finishes the return. The page's Clear calls it too, so
 * it must work in any state, even with nothing zoomed.
 */
using BelmoraDigital.CrossPromo.Plugin.View;

namespace BelmoraDigital.CrossPromo.Plugin.UI;

/// <summary>A picture of the gallery grows until it fills the page, and goes back.</summary>
public sealed partial class GameDetailsPopup
{
    public enum ZoomState { NoZoom, ZoomAnimation, Zoomed }

    const float WayBack = 0.4f;

    readonly List<Routine> zooming = [];
    int placeInGallery;
    Vector2 smallCentre, smallSize;

    /// <summary>What a zoomed picture fills.</summary>
    public required SceneObject ZoomedImageContainer { get; init; }
    /// <summary>Darkens the page behind it. It begins clear.</summary>
    public required Graphic BackgroundZoomContainer { get; init; }

    public Container? ContainerZoomed { get; private set; }
    public ZoomState State { get; private set; }

    /// <summary>In or out; nothing while a picture is on its way.</summary>
    public void Zoom(Container container)
    {
        if (State == ZoomState.NoZoom)
            ZoomIn(container);
        else if (State == ZoomState.Zoomed)
            ZoomOut(ContainerZoomed!);
    }

    void ZoomIn(Container container)
    {
        var holder = container.Object;
        SetZoomed(container);
        container.Zoom(true);
        (placeInGallery, smallSize) = (holder.SiblingIndex, holder.Size);
        holder.SetParent(ZoomedImageContainer, keepPlace: true);
        // Measured from the new parent, so that Grow brings the picture to its centre by shrinking
        // this to zero.
        smallCentre = ZoomedImageContainer.FromCanvas(holder.Centre);
        Grow(holder, 0, 1, () => State = ZoomState.Zoomed);
    }

    void ZoomOut(Container container)
    {
        container.Zoom(false);
        Grow(container.Object, 1, 0);
        // Grow gets no callback on the way back; this timer, started beside it, decides when the
        // picture returns to the row.
        zooming.Add(Run(Easing.EaseFromTo(0, 1, WayBack, default, _ => { }, EndZoom)));
    }

    void Grow(SceneObject holder, float from, float to, Action? then = null)
    {
        State = ZoomState.ZoomAnimation;
        zooming.Add(Run(Easing.EaseFromTo(from, to, CrossPromoView.FadeTime, EaseType.CubeInOut, share =>
        {
            // At a share of 0.25, a picture 100 wide in a container of 500 is 200 wide, and three
            // quarters of smallCentre from the middle.
            var size = Vector2.Lerp(smallSize, ZoomedImageContainer.Size, share);
            holder.Centred(size.X, size.Y).AnchoredPosition = smallCentre * (1 - share);
            BackgroundZoomContainer.Color = Color.White.WithAlpha(CrossPromoView.Dark * share);
        }, then)));
    }

    void EndZoom()
    {
        // Stopped first, or a Grow still running would set the size and place again after the
        // picture is back in the row.
        zooming.ForEach(routine => routine.Stop());
        zooming.Clear();
        if (ContainerZoomed is { Destroyed: false, Object: var holder } && ImagesScrollView.Content.Exists())
        {
            holder.Centred(smallSize.X, smallSize.Y).SetParent(ImagesScrollView.Content);
            holder.SiblingIndex = placeInGallery;
        }
        SetZoomed(null);
        (State, BackgroundZoomContainer.Color) = (ZoomState.NoZoom, Color.White.WithAlpha(0));
    }

    // The row stands still meanwhile, so that the picture's place stays free.
    void SetZoomed(Container? container)
    {
        (ContainerZoomed, BackgroundZoomContainer.CatchesPointer) = (container, container != null);
        ImagesScrollView.Enabled = container == null;
        ImagesScrollView.Content.Get<Stack>()?.Enabled = container == null;
    }
}
