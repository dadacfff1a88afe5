namespace Vineyard.Scene;

/// <summary>Shows another element as it looked when the portrait was taken, whatever becomes of it. Pieces fly as their portraits.</summary>
public sealed class Portrait : Graphic
{
    readonly SKImage image;
    readonly SKRect area;

    /// <param name="of">An element on a stage. It may be hidden.</param>
    public Portrait(SceneObject of)
    {
        CatchesPointer = false;
        var scale = of.Stage!.Screen.Scale * Math.Max(of.WorldScale.X, 0.1f);
        var list = new DisplayList();
        list.FillWith(of, Matrix3x2.CreateScale(scale));
        var pixels = list.Area;
        image = Rasters.Render(Math.Max(1, pixels.Width), Math.Max(1, pixels.Height), canvas => Painter.DrawAll(canvas, list, pixels.Location));
        area = new(pixels.Left / scale, pixels.Top / scale, pixels.Right / scale, pixels.Bottom / scale);
    }

    protected internal override SKRect Bounds(Vector2 size) => area;
    protected internal override void Draw(Painter painter) => painter.DrawImage(image, area, Tint);
    protected internal override void OnDestroy() => image.Dispose();
}
