namespace Vineyard.Client.Toolkit;

/// <summary>Tells a long press of the pointer from a tap, until the next press.</summary>
public sealed class LongPressDetector : qvSceneSingleton<LongPressDetector>
{
    double pressed, released;

    /// <summary>Seconds from which on a press is long.</summary>
    public float Threshold { get; init; } = 1;

    /// <summary>How long the button was held, or is held so far.</summary>
    public double Time => (Stage.Input.IsHeld(PointerButton.Left) ? Stage.Clock.Time : released) - pressed;

    public bool IsLongPress() => Time >= Threshold - 1e-5;

    protected override void Tick()
    {
        if (Stage.Input.WentDown(PointerButton.Left))
            pressed = Stage.Clock.Time;
        if (Stage.Input.WentUp(PointerButton.Left))
            released = Stage.Clock.Time;
    }
}
