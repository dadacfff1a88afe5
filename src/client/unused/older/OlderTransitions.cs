namespace Vineyard.Client.Menus;

static class OlderTransitions
{
    /// <summary>Plays a page's entry as one of the named transitions.</summary>
    public static void EnterBy(this qvPanelTweener page, string name, Action? then)
    {
        var queues = qvTransitionQueueManager.Instance;
        if (!queues.Has(name))
            queues.Add(name, [(page, "Enter")]);
        queues.CurrentState = "";
        queues.Play(name, then);
    }
}
