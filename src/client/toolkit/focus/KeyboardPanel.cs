namespace Vineyard.Client.Toolkit;

/// <summary>
/// Lets keyboard and gamepad walk over all widgets of a panel. While the panel is shown, one of them has the focus: at first the first one,
/// later the one that was left. Hidden as a whole, it remembers it.
/// </summary>
public sealed class KeyboardPanel : NavigationArea
{
    SceneObject? focus;

    /// <summary>What has the focus, or will have it when nothing lies over the panel any more.</summary>
    public SceneObject? Focus => focus;

    /// <summary>Below 0 for what is always there, such as the bar: it has the focus when the player walks to it, or nothing else wants it.</summary>
    public int Priority { get; init; }

    /// <summary>Has the focus at first, where that isn't the first widget.</summary>
    public Selectable? First { get; init; }

    /// <summary>A hasty Return must press nothing but <see cref="First"/>: all else has the focus only while the player has walked to it.</summary>
    public bool OnlyFirst { get; init; }

    /// <summary>With <see cref="OnlyFirst"/>: where the player lands while the first one can't be pressed.</summary>
    public List<Selectable> Others { get; } = [];

    /// <summary>With <see cref="OnlyFirst"/>: where the player lands before all else, while there is such a thing.</summary>
    public Selectable? Foremost { get; set; }

    /// <summary>Whoever comes from above or below is back where they left it, and not at what lies nearest.</summary>
    public bool LeadsBack { get; init; }

    public override Selectable? Entrance => OnlyFirst ? new[] { Foremost, First }.Concat(Others).FirstOrDefault(CanBePressed)
        : LeadsBack && focus?.Get<Selectable>() is { } left && CanBePressed(left) ? left : null;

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
        if (InputTypeHelper.InstanceOrNull is { PointerActive: true } || !CanvasGroup.IsReachable(Object))
            return;
        var left = OnlyFirst && focus != First?.Object && !Stage.Events.IsCovered(Object) && FocusManager.InstanceOrNull?.GetPrioritisedSceneObject() != focus;
        if (!left && CanvasGroup.IsReachable(focus) && focus.Get<Selectable>()?.Interactable != false)
            return;
        var widgets = (OnlyFirst ? [] : Object.AllBelow<Selectable>()).Prepend(First)
            .Where(widget => CanBePressed(widget) && widget is { OnlyByStep: false }).ToList();
        MoveFocus((widgets.Find(widget => widget is { IsChosen: false }) ?? widgets.FirstOrDefault())?.Object);
    }

    /// <summary>Now, or as soon as its panel stands.</summary>
    static bool CanBePressed(Selectable? widget) => widget is { Interactable: true } && CanvasGroup.IsReachable(widget.Object);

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
