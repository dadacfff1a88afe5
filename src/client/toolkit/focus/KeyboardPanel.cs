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

    protected override void Reached(Selectable widget)
    {
        var manager = FocusManager.InstanceOrNull;
        var walked = Open && manager?.GetPrioritisedSceneObject() != widget.Object;
        MoveFocus(widget.Object);
        if (walked) manager?.Follow(widget.Object);
    }

    protected override void Tick()
    {
        if (InputTypeHelper.InstanceOrNull is { PointerActive: true }
            || CanvasGroup.IsReachable(focus) && focus.Get<Selectable>()?.IsInteractable != false) return;
        MoveFocus(Object.AllBelow<Selectable>().Prepend(First)
            .FirstOrDefault(widget => widget is { IsInteractable: true } && CanvasGroup.IsReachable(widget.Object))?.Object);
    }

    protected override void OnDisable() => MoveFocus(null);

    /// <summary>Gives the focus to another widget of the panel.</summary>
    public void MoveFocus(SceneObject? to)
    {
        if (focus == to) return;
        FocusManager.InstanceOrNull?.RevokeAllFocus(Object);
        focus = to;
        FocusManager.InstanceOrNull?.RequestFocus(focus, Priority);
    }
}
