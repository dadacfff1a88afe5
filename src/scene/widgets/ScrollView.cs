namespace Vineyard.Scene;

/// <summary>Shows a part of a content that is larger than its object. Dragging, the wheel and a slide after the drag move it.</summary>
public sealed class ScrollView : Component, IBeginDrag, IDrag, IEndDrag, IWheel
{
    const float WheelStep = 40, WheelSpeed = 18;

    Vector2 grabbed, last, velocity;
    /// <summary>Where the wheel leads. The view follows softly.</summary>
    Vector2? aim;
    bool dragging;

    /// <summary>What moves. It hangs in the object and is usually larger.</summary>
    public required SceneObject Content { get; init; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    /// <summary>Goes on after a drag and slows down.</summary>
    public bool Inertia { get; set; } = true;
    /// <summary>Share of the speed that is left after one second.</summary>
    public float Deceleration { get; set; } = 0.135f;
    /// <summary>Canvas units a second.</summary>
    public Vector2 Velocity { get => velocity; set => (velocity, aim) = (value, null); }

    public event Action? Moved;

    /// <summary>Where the view stands: 0 is left and bottom, 1 right and top.</summary>
    public Vector2 Position
    {
        get => new(HorizontalPosition, VerticalPosition);
        set => (HorizontalPosition, VerticalPosition) = (value.X, value.Y);
    }

    public float HorizontalPosition
    {
        get => Hidden.X <= 0 ? 0 : -Offset.X / Hidden.X;
        set => JumpTo(Offset with { X = -value * Math.Max(0, Hidden.X) });
    }

    public float VerticalPosition
    {
        get => Hidden.Y <= 0 ? 1 : -Offset.Y / Hidden.Y;
        set => JumpTo(Offset with { Y = -value * Math.Max(0, Hidden.Y) });
    }

    /// <summary>Moves the content just so far that an element below it can be seen.</summary>
    public void Reveal(SceneObject element)
    {
        var (low, high) =
            (Object.FromCanvas(element.Corner(0, 0)) + Object.Pivot * Object.Size, Object.FromCanvas(element.Corner(1, 1)) + Object.Pivot * Object.Size);
        var move = Vector2.Zero;
        if (Horizontal)
            move.X = low.X < 0 ? -low.X : Math.Min(0, Object.Width - high.X);
        if (Vertical)
            move.Y = high.Y > Object.Height ? Object.Height - high.Y : Math.Max(0, -low.Y);
        JumpTo(Bounded(Offset + move));
    }

    public void BeginDrag(PointerEvent e)
    {
        if (e.Button != PointerButton.Left)
            return;
        dragging = true;
        Velocity = Vector2.Zero;
        grabbed = Offset - Local(e.PressPosition);
        last = Offset;
    }

    public void Drag(PointerEvent e)
    {
        if (dragging)
            Offset = Bounded(Masked(grabbed + Local(e.Position)) + (Vector2.One - Masked(Vector2.One)) * Offset);
    }

    public void EndDrag(PointerEvent e) => dragging = false;

    public void Wheel(PointerEvent e)
    {
        // A row that is seen whole leaves the wheel to the page it stands on.
        if (!Vertical && Hidden.X <= 0 && Object.Parent?.GetAbove<ScrollView>() is { } page)
        {
            page.Wheel(e);
            return;
        }
        var by = Vertical ? e.Wheel : new Vector2(e.Wheel.X + e.Wheel.Y, 0);
        var from = aim ?? Offset;
        Velocity = Vector2.Zero;
        aim = Bounded(from + Masked(new Vector2(by.X, -by.Y)) * WheelStep);
    }

    protected internal override void EndOfFrame()
    {
        var delta = Stage.Clock.Delta;
        if (delta <= 0)
            return;
        if (dragging)
        {
            Velocity = Vector2.Lerp(Velocity, (Offset - last) / delta, Math.Min(1, delta * 10));
            last = Offset;
            return;
        }
        if (aim is { } wanted)
        {
            var to = Bounded(wanted);       // the content may have become shorter
            Offset = Vector2.Lerp(Offset, to, 1 - MathF.Exp(-delta * WheelSpeed));
            if (Vector2.Distance(Offset, to) < 0.3f)
                JumpTo(to);
        }
        if (Velocity != Vector2.Zero)
        {
            if (Inertia)
            {
                Velocity *= MathF.Pow(Deceleration, delta);
                var next = Bounded(Offset + Velocity * delta);
                if (next == Offset || Velocity.Length() < 1)
                    Velocity = Vector2.Zero;
                Offset = next;
            }
            else
            {
                Velocity = Vector2.Zero;
            }
        }
        var bounded = Bounded(Offset);
        if (Vector2.DistanceSquared(bounded, Offset) > 1e-4f)
            Offset = bounded;
    }

    /// <summary>How much of the content doesn't fit.</summary>
    Vector2 Hidden => Content.Size * Content.LocalScale.Flat() - Object.Size;

    /// <summary>The content's lower left corner, seen from the view's.</summary>
    Vector2 Offset
    {
        get => Content.LocalPosition.Flat() - Content.Pivot * Content.Size * Content.LocalScale.Flat() + Object.Pivot * Object.Size;
        set
        {
            var before = Content.AnchoredPosition;
            var move = value - Offset;
            if (move == Vector2.Zero)
                return;
            Content.AnchoredPosition = before + move;
            Moved?.Invoke();
        }
    }

    void JumpTo(Vector2 offset) => (Offset, aim) = (offset, null);

    Vector2 Bounded(Vector2 offset)
    {
        var hidden = Hidden;
        return new(
            hidden.X <= 0 ? Horizontal ? 0 : offset.X : Math.Clamp(offset.X, -hidden.X, 0),
            hidden.Y <= 0 ? Vertical ? -hidden.Y : offset.Y : Math.Clamp(offset.Y, -hidden.Y, 0));     // short content hangs from the top
    }

    Vector2 Masked(Vector2 v) => new(Horizontal ? v.X : 0, Vertical ? v.Y : 0);

    Vector2 Local(Vector2 canvasPoint) => Object.FromCanvas(canvasPoint);
}
