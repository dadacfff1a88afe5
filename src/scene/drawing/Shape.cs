using System.Collections.Immutable;

namespace Vineyard.Scene;

/// <summary>A soft copy of a shape beneath it: a shadow, or a glow when it isn't moved. Blur is the standard deviation.</summary>
public sealed record Shadow(float X, float Y, float Blur, Color Color)
{
    /// <summary>How far it may be seen beside the shape.</summary>
    internal float Reach => Blur * 3 + Math.Max(Math.Abs(X), Math.Abs(Y));
}

/// <summary>A rectangle with round corners, an ellipse or a path, with fill, line, shadows and a pattern over the fill.</summary>
public sealed class Shape : Graphic
{

    /// <summary>Width of one repetition on the screen, however large the shape is shown: paper stays paper under a magnifying glass.</summary>
    const float PatternWidth = 98;

    Fill fill = Color.White;
    Fill? line;
    float lineWidth = 1, radius, patternOpacity = 1;
    float[]? dashes;
    ImmutableArray<Shadow> shadows = [];
    bool ellipse, inside;
    Picture? pattern;
    string? path;
    SKPath? parsed;

    public Shape() { }
    public Shape(Fill fill) => this.fill = fill;

    /// <summary>Multiplied by <see cref="Graphic.Color"/>, so a plain white shape takes just that colour.</summary>
    public Fill Fill { get => fill; set => Change(ref fill, value); }
    public Fill? Line { get => line; set => Change(ref line, value); }
    public float LineWidth { get => lineWidth; set => Change(ref lineWidth, value); }
    /// <summary>The line lies inside the edge instead of on it.</summary>
    public bool LineInside { get => inside; set => Change(ref inside, value); }
    /// <summary>Lengths of dash and gap in turn.</summary>
    public float[]? Dashes { get => dashes; set => Change(ref dashes, value); }
    public float Radius { get => radius; set => Change(ref radius, value); }
    public bool Ellipse { get => ellipse; set => Change(ref ellipse, value); }
    /// <summary>SVG path data in the drawing space of the object, in place of the rectangle. It also bounds the clicks.</summary>
    public string? Path
    {
        get => path;
        set
        {
            Change(ref path, value);
            parsed = value == null ? null : SKPath.ParseSvgPathData(value);
        }
    }
    public ImmutableArray<Shadow> Shadows { get => shadows; set => Change(ref shadows, value); }
    /// <summary>A picture repeated over the fill, such as the grain of paper.</summary>
    public Picture? Pattern { get => pattern; set => Change(ref pattern, value); }
    public float PatternOpacity { get => patternOpacity; set => Change(ref patternOpacity, value); }

    protected internal override float Overhang
    {
        get
        {
            var reach = line == null ? 0 : lineWidth;
            foreach (var s in shadows)
                reach = Math.Max(reach, s.Reach);
            return reach;
        }
    }

    protected internal override SKRect Bounds(Vector2 size)
    {
        var reach = Overhang;
        return SKRect.Inflate(parsed?.Bounds ?? SKRect.Create(size.X, size.Y), reach, reach);
    }

    /// <summary>Slow computers may do without shadows. Glows stay: they tell something.</summary>
    public static void SetSoftShadows(Stage stage, bool value)
    {
        if (stage.SoftShadows == value)
            return;
        stage.SoftShadows = value;
        foreach (var shape in stage.Root.AllBelow<Shape>(includeInactive: true))
            shape.Object.Touch();
    }

    protected internal override void Draw(Painter painter)
    {
        var shadows = Object.Stage?.SoftShadows != false ? this.shadows : this.shadows.RemoveAll(shadow => shadow is not { X: 0, Y: 0 });
        var area = SKRect.Create(painter.Size.X, painter.Size.Y);
        if (shadows.IsEmpty && pattern == null && fill.IsPlain)
        {
            DrawBody(painter.Canvas, area, Tint.Faded(painter.Opacity), Stage.Screen.Scale);
            return;
        }
        if (pattern != null && painter.IsUpright && shadows.IsEmpty && fill.Equals(Fill.Plain(Color.Clear))
            && (line, radius, ellipse, path) is (null, 0, false, null))
        {
            painter.DrawTiled(pattern, (int)MathF.Ceiling(PatternWidth * Stage.Screen.Scale), patternOpacity * Tint.A);
            return;
        }
        var bounds = Bounds(painter.Size);
        var key = (painter.Size, Tint.WithAlpha(1), (fill, line, lineWidth, radius, ellipse, inside, path),
            (pattern, patternOpacity), dashes, string.Join(' ', shadows));
        var (look, screenScale) = ((Shape)MemberwiseClone(), Stage.Screen.Scale);       // it may change before another thread draws it
        painter.DrawKept(key, bounds, canvas => look.DrawAll(canvas, area, shadows, screenScale), Color.White.WithAlpha(Tint.A));
    }

    protected internal override bool Overflows => parsed != null;

    protected internal override bool Hit(Vector2 point, Vector2 size) =>
        parsed != null ? parsed.Contains(point.X, point.Y) : !ellipse || InEllipse(point, size);

    internal static bool InEllipse(Vector2 point, Vector2 size) => (point / size - new Vector2(0.5f)).LengthSquared() <= 0.25f;

    void DrawAll(SKCanvas canvas, SKRect area, ImmutableArray<Shadow> shadows, float screenScale)
    {
        foreach (var shadow in shadows)
        {
            using var paint = new SKPaint { Color = shadow.Color.ToSkia(), IsAntialias = true };
            if (shadow.Blur > 0)
                paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur);
            canvas.Save();
            canvas.Translate(shadow.X, shadow.Y);
            DrawOutline(canvas, area, paint);
            canvas.Restore();
        }
        DrawBody(canvas, area, Tint.WithAlpha(1), screenScale);
    }

    void DrawBody(SKCanvas canvas, SKRect area, Color tint, float screenScale)
    {
        using (var paint = fill.Paint(parsed?.Bounds ?? area, tint))
            DrawOutline(canvas, area, paint);
        if (pattern != null)
        {
            using var paint = new SKPaint { IsAntialias = true, Shader = pattern.Tile(PatternWidth * screenScale / ScaleOf(canvas)),
                Color = Color.White.WithAlpha(patternOpacity).ToSkia() };
            DrawOutline(canvas, area, paint);
        }
        if (line != null && lineWidth > 0)
        {
            using var paint = line.Paint(parsed?.Bounds ?? area, Color.White.WithAlpha(tint.A));
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = lineWidth;
            paint.StrokeJoin = SKStrokeJoin.Round;
            paint.StrokeCap = SKStrokeCap.Round;
            if (dashes != null)
                paint.PathEffect = SKPathEffect.CreateDash(dashes, 0);
            DrawOutline(canvas, area, paint, inside ? lineWidth / 2 : 0);
        }
    }

    static float ScaleOf(SKCanvas canvas)
    {
        var m = canvas.TotalMatrix;
        return MathF.Sqrt(Math.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
    }

    void DrawOutline(SKCanvas canvas, SKRect area, SKPaint paint, float inset = 0)
    {
        var corner = radius - inset;
        area.Inflate(-inset, -inset);
        if (parsed != null)
            canvas.DrawPath(parsed, paint);
        else if (ellipse)
            canvas.DrawOval(area, paint);
        else if (corner > 0)
            canvas.DrawRoundRect(area, corner, corner, paint);
        else
            canvas.DrawRect(area, paint);
    }
}
