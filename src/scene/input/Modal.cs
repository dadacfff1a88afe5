namespace Vineyard.Scene;

/// <summary>
/// Makes a panel one of the stack of modal panels while its object is shown. The one that is drawn in front gets Cancel and Submit, and
/// all that is drawn behind it loses the selection and the keys. To keep the pointer away is the business of the panel's veil.
/// </summary>
public sealed class Modal : Component
{
    /// <summary>What Escape does, unless the selected element has a use for it.</summary>
    public Action? Cancel { get; init; }
    /// <summary>What Return does, unless it presses the selected element.</summary>
    public Action? Submit { get; init; }
    /// <summary>For a panel whose object is still shown while it is closed.</summary>
    public Func<bool>? IsOpen { get; init; }
    /// <summary>Shortcuts, and Cancel and Submit where the panel has no use for them, go on to what lies behind.</summary>
    public bool PassesKeys { get; init; }

    // A hidden panel may stay active.
    internal bool Counts => Live && IsOpen?.Invoke() != false && CanvasGroup.IsReachable(Object);

    protected internal override void OnEnable() => Stage.Events.Modals.Add(this);
}

/// <summary>The modal panels of a stage, in the order in which they are drawn.</summary>
sealed class ModalStack
{
    readonly List<Modal> panels = [];

    public Modal? Top => Behind(null);

    public void Add(Modal panel)
    {
        panels.RemoveAll(other => !other.Live || other == panel);
        panels.Add(panel);
    }

    /// <summary>From the top down to the first one that keeps the keys.</summary>
    public IEnumerable<Modal> Listening()
    {
        for (var panel = Top; panel != null; panel = panel.PassesKeys ? Behind(panel) : null)
            yield return panel;
    }

    Modal? Behind(Modal? limit)
    {
        var found = default(Modal);
        foreach (var panel in panels)
        {
            if (!panel.Counts || limit != null && !limit.Object.IsInFrontOf(panel.Object))
                continue;
            if (found == null || panel.Object.IsInFrontOf(found.Object))
                found = panel;
        }
        return found;
    }
}
