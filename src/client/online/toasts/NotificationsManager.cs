namespace Vineyard.Client.Online;

/// <summary>Short news at the top of the window, one at a time and in the order in which they came.</summary>
public sealed class NotificationsManager : qvSceneSingleton<NotificationsManager>
{
    public const double StayTime = 4;

    readonly Queue<(Words Text, Action? Onclick)> queue = [];
    Action? onclickAction;
    Tween? stay;
    bool busy;

    public required Text NotificationText { get; init; }
    public required qvPanelTweener Tweener { private get; init; }
    /// <summary>Shown on a toast that leads somewhere.</summary>
    public required SceneObject Arrow { private get; init; }

    public void NewNotification(Words text, Action? onclick = null)
    {
        queue.Enqueue((text, onclick));
        if (!busy) _ = ShowAll();
    }

    /// <summary>The same news is in the queue already.</summary>
    public bool Waits(Words text) => queue.Any(toast => toast.Text == text);

    public void Clicked()
    {
        var action = onclickAction;
        onclickAction = null;
        if (stay is { Done: false }) stay.Complete();
        action?.Invoke();
    }

    async Promise ShowAll()
    {
        busy = true;
        while (queue.TryDequeue(out var next))
        {
            (NotificationText.Words, onclickAction, Arrow.Active) = (next.Text, next.Onclick, next.Onclick != null);
            Tweener.Enter();
            await (stay = Tween((float)StayTime)).Finished();
            await Tweener.Left();
        }
        busy = false;
    }
}
