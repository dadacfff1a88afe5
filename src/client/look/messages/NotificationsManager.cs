using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

/// <summary>Short news at the top of the window, one at a time and in the order in which they came.</summary>
public sealed class NotificationsManager : qvSceneSingleton<NotificationsManager>
{
    public const double StayTime = 4;

    readonly Queue<(Words Text, Action? Onclick)> notificationQueue = [];
    Action? onclickAction;
    bool busy;

    public required Text NotificationText { get; init; }
    public required qvPanelTweener Tweener { private get; init; }
    /// <summary>Shown on a toast that leads somewhere.</summary>
    public required SceneObject Arrow { private get; init; }

    public void NewNotification(Words text, Action? onclick = null)
    {
        Audio.PlayIfSilent("Message");
        notificationQueue.Enqueue((text, onclick));
        if (!busy)
            _ = ShowAll();
    }

    /// <summary>The toast goes at once. The next one comes no sooner for that, so a second click doesn't land on it.</summary>
    public void Clicked()
    {
        var action = onclickAction;
        onclickAction = null;
        action?.Invoke();
        _ = HideObject();
    }

    public Promise ShowObject() => Tweener.Entered();
    public Promise HideObject() => Tweener.Left();

    async Promise ShowAll()
    {
        busy = true;
        while (notificationQueue.TryDequeue(out var next))
        {
            NotificationText.Words = next.Text;
            onclickAction = next.Onclick;
            Arrow.Active = next.Onclick != null;
            _ = ShowObject();
            await this.Pause(Times.Fast + StayTime);
            await HideObject();
        }
        busy = false;
    }
}
