using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

/// <summary>
/// While the connection was lost, nothing was pushed, and calls may have been obeyed whose replies never came. After each return the menu
/// asks the server how things stand, and tells what is new.
/// </summary>
public sealed class MissedNews : qvSceneSingleton<MissedNews>
{
    /// <summary>A blink of the connection needs no word.</summary>
    const double Blink = 5;

    HashSet<Guid>? known;
    double connectedAt = double.PositiveInfinity;

    static MenuManager Menu => MenuManager.Instance;
    static MatchmakingManager Queues => MatchmakingManager.Instance;

    /// <summary>The player has heard of a game or an invitation. Until the server's list has come once, nothing counts as new.</summary>
    public static void Know(params IEnumerable<Guid> games) => InstanceOrNull?.known?.UnionWith(games);

    public static void Know(MyGamesCompactReplySignal reply)
    {
        if (InstanceOrNull is { } news)
            news.known = [.. All(reply).Select(game => game.Id)];
    }

    /// <summary>Fetches the list against which later ones are held.</summary>
    public void Begin()
    {
        if (known == null)
            _ = MenuManager.Try(MenuServer.Instance.MyGamesCompact);
    }

    protected override void SetUp()
    {
        Net.CoreHub.Returned += () => _ = MenuManager.Try(Ask);
        korvoIdentityManager.Instance.LoggedOut += () => (known, connectedAt) = (null, double.PositiveInfinity);
    }

    protected override void Tick()
    {
        if (SRManager.IsOnline)
        {
            connectedAt = Stage.Clock.Time;
            NewGameManager.ShowConnection(lost: false);
        }
        else if (Stage.Clock.Time - connectedAt > Blink)
        {
            connectedAt = double.PositiveInfinity;
            NewGameManager.ShowConnection(lost: true);
            if (Queues.Waits)
                NotificationsManager.Instance.NewNotification(Term("Notifications/ConnectionLost"));
        }
    }

    async Task Ask()
    {
        var (before, wanted) = (known, Queues.Places);
        var reply = await MenuServer.Instance.MyGamesCompact();
        var missed = before == null ? [] : All(reply).Where(game => !before.Contains(game.Id)).ToList();
        missed.ForEach(game => Tell(game, invited: reply.Invites?.Contains(game) == true));
        await Queues.TakeUp(wanted, missed);
        MenuServer.Instance.FetchNews();
        _ = GoToNextGameManager.InstanceOrNull?.UpdateData();
        if (Menu.IsOpen(MenuTab.RunningGames))
            _ = OnlinePlayManager.Instance.GetOnlineGames();
    }

    static IEnumerable<CompactGame> All(MyGamesCompactReplySignal reply) =>
        (reply.RunningGames ?? []).Concat(reply.Invites ?? []).Where(game => game != null);

    static void Tell(CompactGame game, bool invited)
    {
        GameNews.ShowInList(game.Id);
        var news = invited ? Term("Notifications/NotificationGameInvite", game.Players?.Find(seat => game.ReadyPlayers?.Contains(seat.Id) == true)?.Name ?? "?")
            : Term(new GameEntry(game).HasStarted ? "Notifications/NewGameStarted" : "Notifications/GameMade");
        NotificationsManager.Instance.NewNotification(news, Menu.Live ? ToTheList : null);

        void ToTheList()
        {
            if (Menu.Live)
                Menu.RunningClicked(game.Id, new GameEntry(game).ShownUnder);
        }
    }
}
