namespace Vineyard.Scene;

/// <summary>Draws the tree. A graphic gets it with the canvas set to its own drawing space.</summary>
public sealed class Painter
{
    Matrix3x2 matrix;

    /// <summary>Images that stand upright go to whole pixels. Not so in recordings, which are drawn anywhere later.</summary>
    internal bool Snaps { get; init; } = true;

    internal Painter(SKCanvas canvas, float scale)
    {
        Canvas = canvas;
        matrix = Matrix3x2.CreateScale(scale);
    }

    public SKCanvas Canvas { get; }
    /// <summary>Size of the rectangle to draw in.</summary>
    public Vector2 Size { get; private set; }
    /// <summary>Opacity that the groups above give.</summary>
    public float Opacity { get; private set; } = 1;
    /// <summary>Pixels for one unit of the drawing space.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>A paint of a colour, faded by the groups above.</summary>
    public SKPaint Paint(Color color) => new() { Color = color.Faded(Opacity).ToSkia(), IsAntialias = true };

    /// <summary>Draws a picture that is made once for its size in pixels and then kept under the key.</summary>
    public void DrawKept(object key, SKRect area, Action<SKCanvas> draw, Color tint)
    {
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

    /// <summary>Draws an image, to whole pixels where it isn't turned or stretched.</summary>
    public void DrawImage(SKImage image, SKRect area, Color tint)
    {
        using var paint = new SKPaint { Color = Color.White.WithAlpha(tint.A * Opacity).ToSkia(), IsAntialias = true };
        if (tint.WithAlpha(1) != Color.White)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(tint.WithAlpha(1).ToSkia(), SKBlendMode.Modulate);

        var corner = Vector2.Transform(new(area.Left, area.Top), matrix);
        var upright = Snaps && matrix.M12 == 0 && matrix.M21 == 0 && matrix.M11 > 0 && matrix.M22 > 0;
        if (upright && Math.Abs(area.Width * matrix.M11 - image.Width) < 1 && Math.Abs(area.Height * matrix.M22 - image.Height) < 1)
        {
            Canvas.SetMatrix(SKMatrix.Identity);
            Canvas.DrawImage(image, MathF.Round(corner.X), MathF.Round(corner.Y), new SKSamplingOptions(SKFilterMode.Nearest), paint);
            Canvas.SetMatrix(ToSkia(matrix));
        }
        else
        {
            Canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None), paint);
        }
    }

    internal void DrawTree(SceneObject o)
    {
        if (!o.Active) return;
        var (outerMatrix, outerOpacity) = (matrix, Opacity);
        matrix = o.DrawMatrix * matrix;
        if (o.Get<CanvasGroup>() is { Enabled: true } group)
            Opacity = group.Opacity * (group.IgnoresParents ? 1 : Opacity);
        DrawInside(o);
        (matrix, Opacity) = (outerMatrix, outerOpacity);
    }

    /// <summary>Draws an object, active or not, and all below it into its own drawing space.</summary>
    internal void DrawInside(SceneObject o)
    {
        if (Opacity > 0)
        {
            foreach (var component in o.Components)
                if (component is Graphic { Enabled: true } graphic) Draw(graphic);
        }

        var clip = o.Get<Clip>() is { Enabled: true } found ? found : null;
        if (clip != null)
        {
            Canvas.Save();
            Canvas.SetMatrix(ToSkia(matrix));
            var area = SKRect.Create(o.Width, o.Height);
            if (clip.Radius > 0) Canvas.ClipRoundRect(new(area, clip.Radius), SKClipOperation.Intersect, true);
            else Canvas.ClipRect(area);
        }
        foreach (var child in o.Children) DrawTree(child);
        if (clip != null) Canvas.Restore();
    }

    void Draw(Graphic graphic)
    {
        Size = graphic.Object.Size;
        Scale = MathF.Sqrt(Math.Abs(matrix.GetDeterminant()));
        if (Scale <= 0) return;
        Canvas.SetMatrix(ToSkia(matrix));
        try { graphic.Draw(this); }
        catch (Exception e)
        {
            Log.Error(e, graphic);
            graphic.Enabled = false;        // it would fail again in every frame
        }
    }

    static SKMatrix ToSkia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
