using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

/// <summary>The player's places in the ranked and the fast queue, and what the server pushes about them. Only the server knows who waits.</summary>
public sealed class MatchmakingManager : qvSceneSingleton<MatchmakingManager>
{
    const double Settling = 1;

    bool ranked, fast;
    Guid opening;

    static MenuManager Menu => MenuManager.Instance;

    public bool Waits => ranked || fast;
    internal (bool Ranked, bool Fast) Places => (ranked, fast);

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

    /// <summary>
    /// After a loss of the connection. A place in the fast queue has ended with it: the player gets it back, unless their game has been made.
    /// </summary>
    internal async Task TakeUp((bool Ranked, bool Fast) before, IReadOnlyList<CompactGame> missed)
    {
        await MenuServer.Ask(AskQueues());
        var match = missed.FirstOrDefault(IsFast);
        if (before.Fast && !fast && match == null)
            await MenuManager.Try(() => SetFastQueue(true), why =>
            {
                if (why is ServerException { Fate: CallFate.Refused })
                    NotificationsManager.Instance.NewNotification(Refusals.Explain(why));
            });
        else if (before.Fast && match != null && Menu.IsFullyLoaded)
            Open(match.Id, fastQueue: true, turnTimeInMinutes: 0);
        if (fast)
            NotificationsManager.Instance.NewNotification(Term("Notifications/FastQueueJoined"));
        else if (ranked && !before.Ranked)
            NotificationsManager.Instance.NewNotification(Term("Notifications/MatchmakingJoined"));
    }

    /// <summary>The other queue may have brought a game, too. That one is slow, and waits in the list.</summary>
    static bool IsFast(CompactGame game) => game is { GameType: GameType.Ranked, GameEnded: false }
        && new GameEntry(game).DueTime(AccountInformationHolder.Instance.Id) - ServerTimeHolder.Instance.Time < MenuManager.LongestFastTurn;

    protected override void SetUp()
    {
        var bus = LPManager.Instance;
        bus.AddListener<MatchMakingQueueJoinedStreamMessage>(Joined);
        bus.AddListener<MatchMakedGameCreatedStreamMessage>(GameFound);
        bus.AddListener<MatchmakingCanceledStreamMessage>(Canceled);
        bus.AddListener<StartGameStreamMessage>(Started);
        NetHelpers.News.InRankedQueue += waits => Show(waits, fast);
        korvoIdentityManager.Instance.LoggedOut += () => Show(false, false);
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
        {
            MissedNews.Instance.Begin();        // or the game that is found while the connection is lost would look like an old one
            NewGameManager.EnterRankedClicked();
        }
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
        if (found.FastQueue)
            Show(ranked, false);        // the server's word may be lost, and nobody wants a second game
        AskQueues();
        NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
        MissedNews.Know(found.GameId);
        if (Menu.IsFullyLoaded)
            Open(found.GameId, found.FastQueue, found.TurnTimeInMinutes);
    }

    void Open(Guid gameId, bool fastQueue, int turnTimeInMinutes)
    {
        var atWork = MainGameScreenManager.InstanceOrNull is { CanUndo: true } && TurnStart.Instance.HasAnswered;
        if (!MenuManager.WaitForOtherPlayer(gameId, fastQueue, turnTimeInMinutes))
            return;
        if (atWork)
            NotificationsManager.Instance.NewNotification(Term("Notifications/TurnLeft"));
        opening = gameId;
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
        MissedNews.Know(start.GameId);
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
