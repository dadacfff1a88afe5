namespace Vineyard.Client.Toolkit;

/// <summary>
/// Lets keyboard and gamepad walk over all widgets of a panel. While the panel is shown, one of them has the focus: at first the first one,
/// later the one that was left.
/// </summary>
public sealed class KeyboardPanel : NavigationArea
{
    SceneObject? focus;

    /// <summary>Below 0 for what is always there, such as the bar: it has the focus when the player walks to it, or nothing else wants it.</summary>
    public int Priority { get; init; }

    /// <summary>Has the focus at first, where that isn't the first widget.</summary>
    public Selectable? First { get; init; }

    /// <summary>
    /// What a hasty Return must not press: it has the focus only while the player has walked to it. When nothing else can be pressed, the
    /// focus rests on <see cref="First"/> all the same.
    /// </summary>
    public Selectable? Shunned { get; init; }

    protected override void Reached(Selectable widget)
    {
        var manager = FocusManager.InstanceOrNull;
        var walked = Open && manager?.GetPrioritisedSceneObject() != widget.Object;
        MoveFocus(widget.Object);
        if (walked)
            manager?.Follow(widget.Object);
    }

    protected override void Tick()
    {
        if (InputTypeHelper.InstanceOrNull is { PointerActive: true })
            return;
        var left = focus == Shunned?.Object && Stage.Events.Selected != focus;
        if (!left && CanvasGroup.IsReachable(focus) && focus.Get<Selectable>()?.IsInteractable != false)
            return;
        var next = Object.AllBelow<Selectable>().Prepend(First)
            .FirstOrDefault(widget => widget is { IsInteractable: true } && widget != Shunned && CanvasGroup.IsReachable(widget.Object));
        MoveFocus((next ?? (Shunned == null ? null : First))?.Object);
    }

    protected override void OnDisable() => MoveFocus(null);

    /// <summary>Gives the focus to another widget of the panel.</summary>
    public void MoveFocus(SceneObject? to)
    {
        if (focus == to)
            return;
        FocusManager.InstanceOrNull?.RevokeAllFocus(Object);
        focus = to;
        FocusManager.InstanceOrNull?.RequestFocus(focus, Priority);
    }
}
