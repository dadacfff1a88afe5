namespace Vineyard.Client.Toolkit;

/// <summary>A panel that can have the selection, but only while no pointer is used.</summary>
public sealed class ControllerPanel : Selectable
{
    protected override void Tick()
    {
        Interactable = InputTypeHelper.UsesKeys;
        base.Tick();
    }
}

/// <summary>Scrolls a view with stick or arrows while it has the selection.</summary>
public sealed class ControllerScrollSelectable(ScrollView view) : ControllerSelectable
{
    const float DeadZone = 0.2f, FramesPerSecond = 60;

    /// <summary>Units a frame when the stick is pushed all the way.</summary>
    public Vector2 Speed { get; init; } = Vector2.One;

    protected override void Tick()
    {
        if (Stage.Events.Selected != Object)
            return;
        var stick = new Vector2(Stage.Input.Axis("Horizontal"), Stage.Input.Axis("Vertical"));
        if (!view.Horizontal || Math.Abs(stick.X) <= DeadZone)
            stick.X = 0;
        if (!view.Vertical || Math.Abs(stick.Y) <= DeadZone)
            stick.Y = 0;
        view.Content.AnchoredPosition -= stick * Speed * Stage.Clock.Delta * FramesPerSecond;
    }
}
