using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

/// <summary>Short news at the top of the window, one at a time and in the order in which they came.</summary>
public sealed class NotificationsManager : qvSceneSingleton<NotificationsManager>
{
    public const double StayTime = 4;

    sealed record Toast(Words Text, Action? Onclick, string? Subject);

    readonly List<Toast> notificationQueue = [];
    Action? onclickAction;
    string? shownSubject;
    bool busy;

    public required Text NotificationText { get; init; }
    public required qvPanelTweener Tweener { private get; init; }
    /// <summary>Shown on a toast that leads somewhere.</summary>
    public required SceneObject Arrow { private get; init; }

    /// <param name="subject">Newer words about the same subject take the place of the older ones, also of those that are being read.</param>
    public void NewNotification(Words text, Action? onclick = null, string? subject = null)
    {
        Audio.PlayIfSilent("Message");
        var toast = new Toast(text, onclick, subject);
        if (subject != null && subject == shownSubject)
            NotificationText.Words = text;
        else if (subject != null && notificationQueue.FindIndex(waiting => waiting.Subject == subject) is >= 0 and var place)
            notificationQueue[place] = toast;
        else
            notificationQueue.Add(toast);
        if (!busy)
            _ = ShowAll();
    }

    /// <summary>The player knows it already.</summary>
    public void Withdraw(string subject)
    {
        notificationQueue.RemoveAll(toast => toast.Subject == subject);
        if (subject == shownSubject)
            Dismiss();
    }

    /// <summary>The toast goes at once. The next one comes no sooner for that, so a second click doesn't land on it.</summary>
    public void Clicked()
    {
        var action = onclickAction;
        Dismiss();
        action?.Invoke();
        Audio.PlayIfSilent("Click");
    }

    public Promise ShowObject() => Tweener.Entered();
    public Promise HideObject() => Tweener.Left();

    void Dismiss()
    {
        (onclickAction, shownSubject) = (null, null);
        _ = HideObject();
    }

    async Promise ShowAll()
    {
        busy = true;
        while (notificationQueue.Count > 0)
        {
            var next = notificationQueue[0];
            notificationQueue.RemoveAt(0);
            NotificationText.Words = next.Text;
            (onclickAction, shownSubject) = (next.Onclick, next.Subject);
            Arrow.Active = next.Onclick != null;
            _ = ShowObject();
            Object.RestForAGlance();        // a click on its way was meant for what lies below
            await this.Pause(Times.Fast + StayTime);
            shownSubject = null;
            await HideObject();
        }
        busy = false;
    }
}
