namespace Vineyard.Scene;

/// <summary>What a graphic draws with. The canvas is set to the graphic's own drawing space.</summary>
public sealed class Painter
{
    internal static readonly SKSamplingOptions Pixels = new(SKFilterMode.Nearest), Smooth = new(SKFilterMode.Linear);

    readonly SKPointI origin;
    readonly bool keeps;
    Cut? cut;

    Painter(SKCanvas canvas, SKPointI origin, bool keeps) => (Canvas, this.origin, this.keeps) = (canvas, origin, keeps);

    public SKCanvas Canvas { get; }
    /// <summary>Size of the rectangle to draw in.</summary>
    public Vector2 Size { get; private set; }
    /// <summary>Opacity that the groups above give.</summary>
    public float Opacity { get; private set; }
    /// <summary>Pixels for one unit of the drawing space.</summary>
    public float Scale { get; private set; }
    /// <summary>The graphic has just moved: smoothness counts more than sharpness.</summary>
    internal bool Moving { get; private set; }
    internal Matrix3x2 Matrix { get; private set; }

    /// <summary>A paint of a colour, faded by the groups above.</summary>
    public SKPaint Paint(Color color) => new() { Color = color.Faded(Opacity).ToSkia(), IsAntialias = true };

    /// <summary>Draws a picture that is made once for its size in pixels and then kept under the key.</summary>
    public void DrawKept(object key, SKRect area, Action<SKCanvas> draw, Color tint)
    {
        if (!keeps && !IsUpright && tint == Color.White && Opacity == 1)
        {
            draw(Canvas);           // the whole is kept already; a turned stamp would only blur it
            return;
        }
        var (width, height) = ((int)MathF.Ceiling(area.Width * Scale), (int)MathF.Ceiling(area.Height * Scale));
        if (width <= 0 || height <= 0) return;
        var image = Rasters.Get((key, width, height), width, height, canvas =>
        {
            canvas.Scale(width / area.Width, height / area.Height);
            canvas.Translate(-area.Left, -area.Top);
            draw(canvas);
        });
        DrawImage(image, area, tint);
    }

    /// <summary>Draws an image, to whole pixels where it rests upright in its own size.</summary>
    public void DrawImage(SKImage image, SKRect area, Color tint)
    {
        using var paint = new SKPaint { Color = Color.White.WithAlpha(tint.A * Opacity).ToSkia(), IsAntialias = true };
        if (tint.WithAlpha(1) != Color.White)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(tint.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);

        var m = Matrix;
        if (!Moving && IsUpright && Math.Abs(area.Width * m.M11 - image.Width) < 1 && Math.Abs(area.Height * m.M22 - image.Height) < 1)
        {
            Canvas.SetMatrix(SKMatrix.Identity);
            Canvas.DrawImage(image, MathF.Round(area.Left * m.M11 + m.M31), MathF.Round(area.Top * m.M22 + m.M32), Pixels, paint);
            Canvas.SetMatrix(m.ToSkia());
        }
        else
        {
            Canvas.DrawImage(image, area, Smooth, paint);
        }
    }

    /// <summary>Draws a list into a picture of its own, whose upper left is the given pixel.</summary>
    internal static void DrawAll(SKCanvas canvas, DisplayList list, SKPointI origin)
    {
        var painter = new Painter(canvas, origin, keeps: false);
        canvas.Save();
        foreach (ref var item in list.Items) painter.Draw(item);
        canvas.Restore();
    }

    /// <summary>Draws what of a list touches an area of the window.</summary>
    internal static void DrawArea(SKCanvas canvas, DisplayList list, SKRectI area, SKColor background)
    {
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Clear(background);
        canvas.Save();
        var painter = new Painter(canvas, default, keeps: true);
        foreach (ref var item in list.Items)
            if (item.Area.IntersectsWith(area)) painter.Draw(item);
        canvas.Restore();
        canvas.Restore();
    }

    bool IsUpright => Matrix.M12 == 0 && Matrix.M21 == 0 && Matrix.M11 > 0 && Matrix.M22 > 0;

    void Draw(in Item item)
    {
        if (!Equals(cut, item.Cut))
        {
            Canvas.Restore();
            Canvas.Save();
            cut = item.Cut;
            cut?.Apply(Canvas, origin);
        }
        Matrix = item.Matrix * Matrix3x2.CreateTranslation(-origin.X, -origin.Y);
        (Size, Opacity, Moving) = (item.Size, item.Opacity, item.Moving);
        Scale = MathF.Sqrt(Math.Abs(Matrix.GetDeterminant()));
        if (Scale <= 0) return;
        Canvas.SetMatrix(Matrix.ToSkia());
        try
        {
            if (item.What is Graphic graphic) graphic.Draw(this);
            else ((DrawnOnce)item.What).Draw(this);
        }
        catch (Exception e)
        {
            Log.Error(e, item.What);
            item.What.Enabled = false;      // it would fail again in every frame
        }
    }
}

static class Matrices
{
    public static SKMatrix ToSkia(this in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
