namespace Vineyard.Scene;

/// <summary>What draws itself on its object's rectangle.</summary>
public abstract class Graphic : Component
{
    Color color = Color.White, stateTint = Color.White;

    /// <summary>The graphic's own colour; a picture is multiplied by it.</summary>
    public Color Color { get => color; set => Change(ref color, value); }

    /// <summary>A second colour that the button or field multiplies in to show its state.</summary>
    public Color StateTint { get => stateTint; set => Change(ref stateTint, value); }

    /// <summary>Whether the pointer finds the graphic; what lies behind it is then out of reach.</summary>
    public bool CatchesPointer { get; set; } = true;

    /// <summary>Nothing shines through it. While it fills the window, what lies behind it isn't drawn at all.</summary>
    public bool Opaque { get; set; }

    /// <summary>The colour in which the graphic is drawn, without the groups above it.</summary>
    protected internal Color Tint => color * stateTint;

    /// <summary>Draws into the rectangle from (0, 0) to the painter's size, counting down from the upper left.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>How far the drawing reaches over the rectangle, as shadows do.</summary>
    protected internal virtual float Overhang => 0;

    /// <summary>What the drawing may touch, in its drawing space.</summary>
    protected internal virtual SKRect Bounds(Vector2 size)
    {
        var reach = Overhang;
        return new(-reach, -reach, size.X + reach, size.Y + reach);
    }

    /// <summary>The graphic may be hit outside the rectangle.</summary>
    protected internal virtual bool Overflows => false;

    /// <summary>Whether a point of the drawing space belongs to the graphic.</summary>
    protected internal virtual bool Hit(Vector2 point, Vector2 size) => true;

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Attached)
            Object.Touch();
    }

    /// <summary>As <see cref="Change"/>, for what also changes the size that the graphic asks for.</summary>
    protected void ChangeLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Reshaped();
        if (Attached)
            Object.TouchLayout();
    }

    protected virtual void Reshaped() { }
}

/// <summary>A graphic drawn by a method: for what no shape or picture gives.</summary>
public sealed class Drawing(Action<Painter> draw) : Graphic
{
    /// <summary>How far the method draws outside the rectangle.</summary>
    public float Reach { get; init; }

    protected internal override float Overhang => Reach;
    protected internal override void Draw(Painter painter) => draw(painter);
}
