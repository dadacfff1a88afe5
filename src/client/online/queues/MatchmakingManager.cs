using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

/// <summary>The player's places in the ranked and the fast queue, and what the server pushes about them. Only the server knows who waits.</summary>
public sealed class MatchmakingManager : qvSceneSingleton<MatchmakingManager>
{
    const double Settling = 1;

    bool ranked, fast;
    Guid opening;

    static MenuManager Menu => MenuManager.Instance;

    /// <summary>Asks where the player waits, and shows it on the ranked card and in the top bar.</summary>
    public Promise<MatchMakingRequestInfoSignal> AskQueues() => NetHelpers.CheckIfUserIsInRankedQueue(ParameterHolder.Instance.Prefix)
        .Done(reply => Show(ranked, reply.FastQueueMatchMakingRequest?.RequestedGamesCount > 0));

    /// <summary>Asks for one ranked game.</summary>
    public static void JoinMatchMakingQueue() => Net.MatchMaking.JoinQueue(new() { GameRequestCount = 1 });

    /// <summary>Joins or leaves the fast queue, and leaves the ranked one as it is.</summary>
    public async Task SetFastQueue(bool member)
    {
        await MenuServer.Ask(Net.MatchMaking.FastQueue(new(member)));
        await MenuServer.Ask(AskQueues());
    }

    protected override void SetUp()
    {
        var bus = LPManager.Instance;
        bus.AddListener<MatchMakingQueueJoinedStreamMessage>(Joined);
        bus.AddListener<MatchMakedGameCreatedStreamMessage>(GameFound);
        bus.AddListener<MatchmakingCanceledStreamMessage>(Canceled);
        bus.AddListener<StartGameStreamMessage>(Started);
        NetHelpers.News.InRankedQueue += waits => Show(waits, fast);
        korvoIdentityManager.Instance.LoggedOut += () => Show(false, false);
        Net.CoreHub.Connected += () =>
        {
            if (ranked || fast)
                AskQueues();        // a place in the fast queue ends with the connection
        };
    }

    // On a desktop the player may look into another window while they wait.
    protected override void OnAppFocus(bool focused)
    {
        if (!focused && !PlatformHelper.OnDesktop())
            QuitFastQueue();
    }

    protected override void OnAppQuit() => QuitFastQueue();

    void QuitFastQueue()
    {
        if (SRManager.IsOnline)
            Net.MatchMaking.FastQueue(new(false));
        Show(ranked, false);
    }

    void Show(bool inRanked, bool inFast)
    {
        (ranked, fast) = (inRanked, inFast);
        if (ranked || fast)
            NewGameManager.EnterRankedClicked();
        else
            NewGameManager.ExitRankedClicked();
    }

    void Joined(MatchMakingQueueJoinedStreamMessage joined)
    {
        ServerTimeHolder.Instance.Time = joined.ServerTime;
        AskQueues();
    }

    void GameFound(MatchMakedGameCreatedStreamMessage found)
    {
        AskQueues();
        NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
        if (!Menu.IsFullyLoaded || !MenuManager.WaitForOtherPlayer(found.GameId, found.FastQueue, found.TurnTimeInMinutes))
            return;
        opening = found.GameId;
        MatchmakingSelectManager.InstanceOrNull?.Cancel();
        YesNoActionPanelManager.Instance.Hide();
    }

    static void Canceled(MatchmakingCanceledStreamMessage _)
    {
        if (!Menu.IsFullyLoaded)
            return;
        YesNoActionPanelManager.Instance.Hide();
        LoadingBlockerManager.Tell(Term("Notifications/NotificationOtherCanceled"));
    }

    void Started(StartGameStreamMessage start)
    {
        var leads = Menu.Live && start.GameId != opening;
        NotificationsManager.Instance.NewNotification(Term("Notifications/NewGameStarted"), leads ? ToTheList : null);
        After(Settling, () =>
        {
            if (!SRManager.IsOnline)
                return;
            GameNews.ShowInList(start.GameId);
            NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
            AskQueues();
            _ = GoToNextGameManager.InstanceOrNull?.UpdateData();
        });

        void ToTheList()
        {
            if (Menu.Live)
                Menu.RunningClicked(start.GameId);
        }
    }
}
