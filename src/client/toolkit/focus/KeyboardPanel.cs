namespace Vineyard.Client.Toolkit;

/// <summary>
/// Lets keyboard and gamepad walk over all widgets of a panel. While the panel is shown, one of them has the focus: at first the first one,
/// later the one that was left.
/// </summary>
public sealed class KeyboardPanel : NavigationArea
{
    SceneObject? focus;

    protected override void Reached(Selectable widget) => MoveFocus(widget.Object);

    protected override void Tick()
    {
        if (!CanvasGroup.IsReachable(focus)) MoveFocus(Object.AllBelow<Selectable>().FirstOrDefault(widget => CanvasGroup.IsReachable(widget.Object))?.Object);
    }

    protected override void OnDisable() => MoveFocus(null);

    /// <summary>Gives the focus to another widget of the panel.</summary>
    public void MoveFocus(SceneObject? to)
    {
        if (focus == to) return;
        FocusManager.InstanceOrNull?.RevokeAllFocus(Object);
        focus = to;
        FocusManager.InstanceOrNull?.RequestFocus(focus);
    }
}
