namespace Vineyard.Scene;

public enum Align { Start, Middle, End }

/// <summary>A component that has measured texts, or shows what is put together from them.</summary>
public interface IFollowsLanguage
{
    /// <summary>All texts are in another language now.</summary>
    void Relocalized();
}

/// <summary>Text on the object's rectangle, with tags for colours, sizes and icons (see <see cref="RichText"/>).</summary>
public sealed class Text : Graphic, ILayoutSize
{
    const float SpareLine = 0.25f;      // so much of a line is air above and below its letters

    string content = "";
    Words words;
    float size = 12, lineHeight = 1.3f, tracking, smallest;
    Face face = new();
    Align align = Align.Middle, alignDown = Align.Middle;
    bool wraps = true, balanced, plain = true, ellipsis;
    Fill? fill;
    Color edge;
    float edgeWidth;
    Shadow? shadow;
    IReadOnlyList<Picture> sprites = Icons;
    TextLayout? layout;
    Vector2 placedIn;

    public Text() => CatchesPointer = false;
    public Text(string content, float size = 12, FontWeight weight = FontWeight.Medium) : this() =>
        (this.content, words, this.size, face) = (content, Words.Literal(content), size, new(weight));

    /// <summary>Gives the text of a term in the player's language. Set by the program, followed by <see cref="Relocalize"/>.</summary>
    public static Func<string, string> Localize { get; set; } = term => term;

    /// <summary>The icons that &lt;sprite=N&gt; counts in, where a text has no others.</summary>
    public static IReadOnlyList<Picture> Icons { get; set; } = [];

    /// <summary>What it says. Terms follow the language.</summary>
    public Words Words
    {
        get => words;
        set
        {
            words = value;
            Show();
        }
    }

    /// <summary>What is shown now, a term's text with its tags. What is set here is a literal.</summary>
    public string Content { get => content; set => Words = Words.Literal(value); }

    public float FontSize { get => size; set => ChangeLayout(ref size, value); }
    public Face Face { get => face; set => ChangeLayout(ref face, value); }
    public FontWeight Weight { get => face.Weight; set => Face = face with { Weight = value }; }
    public FontWidth LetterWidth { get => face.Width; set => Face = face with { Width = value }; }
    /// <summary>Distance of two baselines, as a multiple of the size.</summary>
    public float LineHeight { get => lineHeight; set => ChangeLayout(ref lineHeight, value); }
    /// <summary>Space added after each letter, as a multiple of the size.</summary>
    public float Tracking { get => tracking; set => ChangeLayout(ref tracking, value); }
    public Align Align { get => align; set => ChangeLayout(ref align, value); }
    public Align AlignDown { get => alignDown; set => ChangeLayout(ref alignDown, value); }
    /// <summary>Breaks lines at the width of the rectangle.</summary>
    public bool Wraps { get => wraps; set => ChangeLayout(ref wraps, value); }
    /// <summary>Makes the lines about equally long.</summary>
    public bool Balanced { get => balanced; set => ChangeLayout(ref balanced, value); }
    /// <summary>What has no room in the rectangle gives way to "…".</summary>
    public bool Ellipsis { get => ellipsis; set => ChangeLayout(ref ellipsis, value); }
    /// <summary>When not 0, the letters get smaller, down to this size, until the text has room.</summary>
    public float SmallestSize { get => smallest; set => ChangeLayout(ref smallest, value); }
    /// <summary>It is meant to be larger than its rectangle, as a text that runs by or is being typed.</summary>
    public bool MayOverflow { get; set; }
    /// <summary>A gradient in the letters in place of the colour.</summary>
    public Fill? Fill { get => fill; set => Change(ref fill, value); }
    /// <summary>A line around the letters, drawn behind them.</summary>
    public Color Edge { get => edge; set => Change(ref edge, value); }
    /// <summary>A soft copy beneath text and edge. It costs time each time it is drawn: give the object a <see cref="DrawnOnce"/>.</summary>
    public Shadow? Shadow { get => shadow; set => Change(ref shadow, value); }
    /// <summary>Width of that line, as a multiple of the size.</summary>
    public float EdgeWidth { get => edgeWidth; set => Change(ref edgeWidth, value); }
    public IReadOnlyList<Picture> Sprites { get => sprites; set => ChangeLayout(ref sprites, value); }

    /// <summary>It sticks out of its rectangle although it isn't meant to. A side without a length sets no bound.</summary>
    public bool IsCut => !MayOverflow && SticksOut(PlacedIn(Object.Size), Object.Size, slack: 1);

    /// <summary>It ends in an ellipsis.</summary>
    public bool IsShortened => PlacedIn(Object.Size).Shortened;

    /// <summary>The part of the rectangle that its lines take, counted down from the upper left.</summary>
    public SKRect Area => AreaIn(Object.Size);

    /// <summary>Width of the longest line and height of all, when nothing forces a break.</summary>
    public Vector2 PreferredSize => Measure(float.PositiveInfinity);

    /// <summary>The size that the text takes when it is broken at a width.</summary>
    public Vector2 Measure(float wrapWidth)
    {
        var measured = Arrange(wrapWidth, size);
        return new(measured.Width, measured.Height);
    }

    /// <summary>How far a text reaches in the face and size of this one.</summary>
    public float WidthOf(string other) => WidthOf(other, toTheLeft: false);

    /// <summary>The same with the places of its letters.</summary>
    internal TextLine LineOf(string other) => new(other, WidthOf);

    /// <summary>Shows every text on the stage in the language that <see cref="Localize"/> now gives, and lets what was fitted to them follow.</summary>
    public static void Relocalize(Stage stage)
    {
        foreach (var text in stage.Root.AllBelow<Text>(includeInactive: true))
            if (!text.plain)
                text.Show();
        foreach (var follower in stage.Root.AllBelow<Component>(includeInactive: true).Where(component => component is IFollowsLanguage).ToList())
            if (follower.Exists())      // one before it may have built its page anew
                ((IFollowsLanguage)follower).Relocalized();
    }

    protected override void Reshaped() => layout = null;

    protected internal override SKRect Bounds(Vector2 size)
    {
        var reach = FontSize * (0.3f + edgeWidth) + (shadow?.Reach ?? 0);
        return SKRect.Inflate(AreaIn(size), reach, reach);
    }

    protected internal override void Draw(Painter painter)
    {
        var layout = PlacedIn(painter.Size);
        if (shadow != null)
        {
            using var soft = painter.Paint(shadow.Color.Faded(Tint.A));
            (soft.Style, soft.StrokeWidth, soft.StrokeJoin) = (SKPaintStyle.StrokeAndFill, edgeWidth * size * 2, SKStrokeJoin.Round);
            if (shadow.Blur > 0)
                soft.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur);
            foreach (var text in layout.Texts)
                painter.Canvas.DrawText(text.Blob, shadow.X, shadow.Y, soft);
        }
        if (edgeWidth > 0)
        {
            using var outline = painter.Paint(edge.Faded(Tint.A));
            (outline.Style, outline.StrokeWidth, outline.StrokeJoin) = (SKPaintStyle.Stroke, edgeWidth * size * 2, SKStrokeJoin.Round);
            foreach (var text in layout.Texts)
                painter.Canvas.DrawText(text.Blob, 0, 0, outline);
        }
        using var paint = fill?.Paint(SKRect.Create(painter.Size.X, painter.Size.Y), StateTint.Faded(Color.A * painter.Opacity)) ?? painter.Paint(Tint);
        foreach (var (blob, color) in layout.Texts)
        {
            if (fill == null)
                paint.Color = (color is { } own ? own.Faded(Tint.A) : Tint).Faded(painter.Opacity).ToSkia();
            painter.Canvas.DrawText(blob, 0, 0, paint);
        }
        (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, size / 14);
        foreach (var (area, color) in layout.Boxes)
        {
            if (fill == null)
                paint.Color = (color is { } own ? own.Faded(Tint.A) : Tint).Faded(painter.Opacity).ToSkia();
            painter.Canvas.DrawRect(area, paint);
        }
        paint.Style = SKPaintStyle.Fill;
        foreach (var (sprite, area, color) in layout.Icons)
        {
            if (sprite >= sprites.Count)
                continue;
            var picture = sprites[sprite];
            painter.DrawKept((picture, "icon"), area, canvas => picture.Draw(canvas, area, new(0, 0, 1, 1)), (color ?? Color.White).WithAlpha(Tint.A));
        }
    }

    void Show()
    {
        ChangeLayout(ref plain, words.IsLiteral);
        ChangeLayout(ref content, plain ? words.ToString() : words.Tagged);
    }

    float WidthOf(string other, bool toTheLeft) => (Fonts.Shape(other, face, toTheLeft).Width + other.Length * tracking) * size;

    SKRect AreaIn(Vector2 box)
    {
        var placed = PlacedIn(box);
        return SKRect.Create((box.X - placed.Width) * (int)align / 2f, (box.Y - placed.Height) * (int)alignDown / 2f, placed.Width, placed.Height);
    }

    TextLayout PlacedIn(Vector2 box)
    {
        if (layout != null && placedIn == box)
            return layout;
        var (wrapWidth, fitting) = (wraps ? box.X : float.PositiveInfinity, size);
        layout = Arrange(wrapWidth, fitting);
        while (smallest > 0 && fitting > smallest && SticksOut(layout, box, slack: 0))
            layout = Arrange(wrapWidth, fitting = Math.Max(smallest, fitting * 0.95f));
        if (ellipsis && box.X > 0 && (SticksOut(layout, box, slack: 0) || !wraps && layout.LineCount > 1))
            layout = Arrange(wrapWidth, fitting, (box.X, wraps ? Math.Max(1, (int)(box.Y / layout.LineHeight + SpareLine)) : 1));
        layout.Place(box, (int)align / 2f, (int)alignDown / 2f);
        placedIn = box;
        return layout;
    }

    static bool SticksOut(TextLayout placed, Vector2 box, float slack) =>
        box.X > 0 && placed.Width > box.X + slack + 0.01f
        || box.Y > 0 && placed.LineCount > 1 && placed.Height > box.Y + slack + placed.LineHeight * SpareLine;

    TextLayout Arrange(float wrapWidth, float size, (float, int)? limit = null)
    {
        var runs = plain ? [new TextRun(content, face, size, null)] : RichText.Parse(content, face, size);
        return new(runs, sprites, wrapWidth, lineHeight * size, tracking, balanced, limit);
    }
}
