namespace Vineyard.Client.Look;

/// <summary>Surrounds its element while keyboard or gamepad have selected it. A click needs no ring.</summary>
public sealed class FocusRing : Component, ISelect, IDeselect
{
    readonly SceneObject? around;
    Shape? ring;
    bool onDark;

    public FocusRing() { }
    /// <param name="around">What the ring surrounds when it isn't the whole element.</param>
    public FocusRing(SceneObject around) => this.around = around;

    public float Distance { get; init; } = Stroke.FocusGap + Stroke.Focus;
    public float Radius { get; init; } = Vineyard.Client.Look.Radius.Pill;
    public bool OnDark
    {
        get => onDark;
        set
        {
            onDark = value;
            if (ring != null)
                ring.Line = Line;
        }
    }

    public void Select()
    {
        if (Stage.Input.WentDown(PointerButton.Left))
            return;
        ring ??= (around ?? Object).AddShape("Focus", Color.Clear).Fill(-Distance).With(shape =>
        {
            shape.CatchesPointer = false;
            (shape.Line, shape.LineWidth, shape.LineInside) = (Line, Stroke.Focus, true);
            shape.Radius = Radius + Distance;
        });
        ring.Enabled = true;
    }

    public void Deselect()
    {
        if (ring != null)
            ring.Enabled = false;
    }

    protected override void OnDisable() => Deselect();

    Color Line => onDark ? Palette.FocusRingOnDark : Palette.FocusRing;
}

public static class FocusRings
{
    /// <summary>The element stands on dark ground, where a dark ring wouldn't be seen.</summary>
    public static T WithRingOnDark<T>(this T element, bool onDark = true) where T : IElement
    {
        element.Object.Get<FocusRing>()!.OnDark = onDark;
        return element;
    }
}
