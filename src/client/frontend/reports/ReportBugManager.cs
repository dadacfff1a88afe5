using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;

namespace Vineyard.Client.Frontend;

/// <summary>"Report a problem". A text that hasn't reached the server is there again the next time.</summary>
public sealed class ReportBugManager : qvSceneSingleton<ReportBugManager>
{
    const string BugReportRequest =
        "Something went wrong. Please describe your last turn if possible, otherwise just send this as an empty bug report. "
        + "You can restart the app afterwards and rejoin this game normally.";
    const double SecondsBetweenOffers = 60;

    static readonly PerClient<double> QuietUntil = new(() => 0);
    static readonly PerClient<Action<string>?> SilentListeners = new(() => null);

    Deferred? def;
    bool sending;

    public required qvPanelTweener Tweener { private get; init; }
    public required InputField AdditionalInfo { private get; init; }
    public required Text Note { private get; init; }
    /// <summary>Where what the report is about stands by itself. Without it that begins the report.</summary>
    public Text? InitialMessage { private get; init; }

    /// <summary>Something has failed inside the program, and the player may be invited to report it.</summary>
    public static event Action<string>? OnSilentBugreport
    {
        add => SilentListeners.Value += value;
        remove => SilentListeners.Value -= value;
    }

    public static bool Shown => InstanceOrNull?.Tweener.CurrentTransition == "Enter";

    /// <summary>For developers: what a hidden word sets off.</summary>
    public Action? AchievementTestAction { get; set; }

    static ReportBugManager Dialog => InstanceOrNull ?? Layers.Of(Layer.GameMenu).AddReportDialog();

    /// <summary>Resolves after the next try to send, whatever comes of it.</summary>
    public static Promise Show(string? message = null)
    {
        Dialog.Open(message);
        return Dialog.def ??= new();
    }

    public static void ShowWithoutPromise(string? message = null) => ParentalLockManager.Guard(true, () => Dialog.Open(message));

    public static void SendBugSilent(string text) => SilentListeners.Value?.Invoke(text);

    /// <summary>Hears of each command of a game that fails.</summary>
    public static void Watch(MessageManager messages)
    {
        messages.ExceptionEvent += (_, _) => SendBugSilent(BugReportRequest);
        OnSilentBugreport += _ => Invite();
    }

    /// <summary>Sounds the alarm and offers the dialog in a toast. A burst of failures gives one offer.</summary>
    public static void Invite()
    {
        Audio.PlaySound("Error");
        var now = Stage.Current.Clock.Time;
        if (now < QuietUntil.Value)
            return;
        QuietUntil.Value = now + SecondsBetweenOffers;
        NotificationsManager.InstanceOrNull?.NewNotification(Term("Report/Invite"), () => ShowWithoutPromise());
    }

    public void Hide() => Tweener.Exit();

    public async Promise Send()
    {
        if (!Shown || sending)
            return;
        var description = AdditionalInfo.Content;
        Hide();
        sending = true;
        try
        {
            await GameRoads.Instance.Pause(0.1);
            if (Obey(description))
                AdditionalInfo.Content = "";
            else
                await Report(description);
        }
        finally
        {
            sending = false;
        }
    }

    void Open(string? message)
    {
        if (InitialMessage != null)
            InitialMessage.Words = message == null ? Term("Feedback text") : Literal(message);
        else if (!string.IsNullOrEmpty(message))
            AdditionalInfo.Content = message;
        (Note.Words, Note.Fill) = (Term("Report/Attach"), Palette.TextSoft);
        Tweener.Enter();
        AccountSheets.BeginTyping(AdditionalInfo);
        AdditionalInfo.MoveCaretToEnd();        // or the next key would replace a text that was kept
        _ = WarnWithoutServer();
    }

    async Promise WarnWithoutServer()
    {
        if (!await BugReports.ServerAnswers() && !Destroyed)
            (Note.Words, Note.Fill) = (Term("Report/NoLogin"), Palette.Error);
    }

    async Task Report(string description)
    {
        Db.Log(description);
        var result = await BugReports.TryUploadLog(description);
        if (result.IsError)
            Audio.PlaySound("Error");
        else if (AdditionalInfo.Content == description)
            AdditionalInfo.Content = "";
        LoadingBlockerManager.Tell(result.IsError ? Term("Menu/Error bugreport") + Literal(result.Error) : Term("Menu/Thankyou bugreport"));
        var waiting = def;
        def = null;
        waiting?.Resolve();
    }

    /// <summary>True for a hidden word, which is no report.</summary>
    bool Obey(string word)
    {
        var parameters = ParameterHolder.Instance;
        switch (word)
        {
            case "zoltexmo" when parameters.DebugBuild || GameParameterHolder.IsDeveloper:
                MenuManager.Instance.StartAutoMatchMaking();
                return true;
            case "morvelquandtrophy":
                AchievementTestAction?.Invoke();
                return true;
            case @"\wimbrest":
                parameters.DebugLog = !parameters.DebugLog;
                LoadingBlockerManager.Tell(Literal($"Debuglog: {parameters.DebugLog}"));
                return true;
            default:
                return word == @"\plinthcoveyard";
        }
    }
}
