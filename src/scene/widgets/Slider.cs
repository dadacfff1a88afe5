/*
 * Turns a pointer position or an arrow step into a number between Min and Max, and places the bar
 * and the knob to match. Pressing, dragging, sideways steps and both public ways of setting end in
 * Set, which redraws only when the number differs, and raises Changed only if asked to.
 */
namespace Vineyard.Scene;

/// <summary>A value between two ends, set by dragging or with the arrows.</summary>
public sealed class Slider : Selectable, IDrag
{
    float value;

    public event Action<float>? Changed;

    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool WholeNumbers { get; set; }
    public float Value { get => value; set => Set(value, tell: true); }
    /// <summary>The value's share of the way, 0 to 1.</summary>
    public float Share => Max > Min ? (value - Min) / (Max - Min) : 0;

    /// <summary>Its right edge follows the value.</summary>
    public SceneObject? Bar { get; set; }
    /// <summary>Its middle follows the value.</summary>
    public SceneObject? Knob { get; set; }

    public void SetWithoutEvent(float value) => Set(value, tell: false);

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        Drag(e);
    }

    public void Drag(PointerEvent e)
    {
        if (!IsInteractable || e.Button != PointerButton.Left)
            return;
        // Adding the pivot makes an offset from the pivot a share from the left edge: 50 at a
        // width of 200 and a pivot of 0.5 gives 0.75.
        var x = Object.FromCanvas(e.Position).X / Math.Max(1, Object.Width) + Object.Pivot.X;
        Value = float.Lerp(Min, Max, Math.Clamp(x, 0, 1));
    }

    public override void Move(Vector2 direction)
    {
        // Sideways steps change the value, so only up and down lead away to other widgets.
        if (Math.Abs(direction.X) <= Math.Abs(direction.Y))
            base.Move(direction);
        else if (IsInteractable)
            Value += Math.Sign(direction.X) * (WholeNumbers ? 1 : (Max - Min) / 10);
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        // Set does nothing for an unchanged value, so the starting value has to be drawn here.
        Show();
    }

    void Set(float wanted, bool tell)
    {
        // Clamped after rounding, so that a fractional end still holds: with Max 2.5, a wanted 3
        // becomes 2.5.
        wanted = Math.Clamp(WholeNumbers ? MathF.Round(wanted) : wanted, Min, Max);
        if (value == wanted)
            return;
        value = wanted;
        Show();
        if (tell)
            Changed?.Invoke(value);
    }

    void Show()
    {
        if (Bar.Exists())
            Bar.AnchorMax = Bar.AnchorMax with { X = Share };
        if (!Knob.Exists())
            return;
        Knob.AnchorMin = Knob.AnchorMin with { X = Share };
        Knob.AnchorMax = Knob.AnchorMax with { X = Share };
    }
}
