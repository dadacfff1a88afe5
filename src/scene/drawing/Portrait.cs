namespace Vineyard.Scene;

/// <summary>Shows another element as it looked when the portrait was taken, whatever becomes of it. Pieces fly as their portraits.</summary>
public sealed class Portrait : Graphic
{
    readonly SKImage image;
    readonly SKRect area;

    /// <param name="of">An element on a stage. It may be hidden.</param>
    /// <param name="blur">Standard deviation in the element's units, for what steps back behind a panel.</param>
    public Portrait(SceneObject of, float blur = 0)
    {
        CatchesPointer = false;
        var scale = of.Stage!.Screen.Scale * Math.Max(of.WorldScale.X, 0.1f);
        var list = new DisplayList();
        list.FillWith(of, Matrix3x2.CreateScale(scale));
        var pixels = list.Area;
        using var filter = blur > 0 ? SKImageFilter.CreateBlur(blur * scale, blur * scale, SKShaderTileMode.Clamp) : null;
        using var paint = new SKPaint { ImageFilter = filter };
        image = Rasters.Render(Math.Max(1, pixels.Width), Math.Max(1, pixels.Height), canvas =>
        {
            if (filter != null) canvas.SaveLayer(paint);
            Painter.DrawAll(canvas, list, pixels.Location);
            if (filter != null) canvas.Restore();
        });
        area = new(pixels.Left / scale, pixels.Top / scale, pixels.Right / scale, pixels.Bottom / scale);
    }

    protected internal override SKRect Bounds(Vector2 size) => area;
    protected internal override void Draw(Painter painter) => painter.DrawImage(image, area, Tint);
    protected internal override void OnDestroy() => image.Dispose();
}
