namespace Vineyard.Client.Menus;

/// <summary>Shows the panels of the menu, one at a time. What is asked for while another panel enters waits for its turn.</summary>
public sealed class MenuPanelManager : qvSceneSingleton<MenuPanelManager>
{
    readonly Queue<(qvPanelTweener Panel, Action? OnComplete)> queue = new();
    bool switching;

    public List<qvPanelTweener> Panels { get; } = [];
    /// <summary>Move to "EnterHalf" for an extended panel, else to "EnterOut".</summary>
    public List<qvPanelTweener> SideBars { get; } = [];
    public HashSet<qvPanelTweener> ExtendedPanels { get; } = [];

    /// <summary>The panel asked for last.</summary>
    public qvPanelTweener? Current { get; private set; }

    /// <param name="onComplete">Comes when the panel has entered.</param>
    public void Show(qvPanelTweener panel, Action? onComplete = null)
    {
        Current = panel;
        Enter(panel, onComplete);
    }

    public void Hide(qvPanelTweener panel, Action? onComplete = null)
    {
        if (Current == panel)
            Current = null;
        panel.Exit(onComplete);
    }

    public void HideAll()
    {
        Current = null;
        foreach (var panel in Panels)
            panel.Exit();
    }

    void Enter(qvPanelTweener panel, Action? onComplete)
    {
        if (switching)
        {
            queue.Enqueue((panel, onComplete));
            return;
        }
        // A queue of transitions played later must not take the screen for unchanged.
        if (qvTransitionQueueManager.InstanceOrNull is { } queues)
            queues.CurrentState = "";
        foreach (var other in Panels)
            if (other != panel)
                other.Exit();
        foreach (var bar in SideBars)
            bar.StartTransition(ExtendedPanels.Contains(panel) ? "EnterHalf" : "EnterOut");
        if (!Panels.Contains(panel) || !panel.HasTransition("Enter"))
        {
            Db.LogError($"{panel.Object} is no panel of the menu", this);
            Next(null);
            return;
        }
        switching = true;
        panel.StartTransition("Enter", () => Next(onComplete), onCancel: () => Next(null));
    }

    void Next(Action? onComplete)
    {
        switching = false;
        try
        {
            onComplete?.Invoke();
        }
        finally
        {
            // The completion may have asked for a panel itself; the others then wait for that one.
            if (!switching && queue.TryDequeue(out var next))
                Enter(next.Panel, next.OnComplete);
        }
    }
}
