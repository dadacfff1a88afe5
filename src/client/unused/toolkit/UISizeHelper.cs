namespace Vineyard.Client.Toolkit;

/// <summary>Fits elements to the screen, and pictures to their elements.</summary>
public static class UISizeHelper
{
    public enum Fittype { FitPrefferedSize, FitFullScreen }

    /// <summary>Lets an element ask for the share of the screen that it was designed with, or for all of it.</summary>
    public static void AdaptSize(LayoutElement element, Fittype fittype, Vector2 startSize, Vector2 startScreen)
    {
        var size = element.Stage.Screen.Size * (fittype == Fittype.FitFullScreen ? Vector2.One : startSize / startScreen);
        (element.PreferredWidth, element.PreferredHeight) = (size.X, size.Y);
    }

    /// <summary>Crops the long side of a picture, so that its middle fills the image. A square one stays as it is.</summary>
    public static void ResizeRawImage(Image image, Picture? picture, bool fromLayoutElement = false)
    {
        var element = image.Object.Get<LayoutElement>();
        if (picture == null || picture.Width == picture.Height || fromLayoutElement && element == null)
            return;
        var room = fromLayoutElement ? Layout.PreferredSize(image.Object) : image.Object.Size;
        var wider = room.X / picture.Width / (room.Y / picture.Height);
        var (width, height) = picture.Width > picture.Height ? (wider, 1f) : (1f, 1 / wider);
        image.Part = SkiaSharp.SKRect.Create((1 - width) / 2, (1 - height) / 2, width, height);
    }
}
