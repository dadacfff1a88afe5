using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

/// <summary>Follows the games that aren't on the screen: invitations, the badge of those that wait, their strips, the way to the next one.</summary>
public sealed class GameNews : qvSceneSingleton<GameNews>
{
    /// <summary>A turn comes as several messages. The server is asked once for all of them.</summary>
    const double Gathering = 0.3;

    readonly HashSet<Guid> changed = [];
    Guid unseen;

    static MenuManager Menu => MenuManager.Instance;

    /// <summary>Reads the list again with a game in focus: at once if it is in sight, or else when it is opened next.</summary>
    public static void ShowInList(Guid gameId)
    {
        if (Menu.IsOpen(MenuTab.RunningGames))
            _ = OnlinePlayManager.Instance.ShowGame(gameId);
        else
            InstanceOrNull?.unseen = gameId;
    }

    /// <summary>The game that is new since the list was last in sight, if there is one. It is new only once.</summary>
    public static Guid TakeUnseen()
    {
        var gameId = InstanceOrNull?.unseen ?? default;
        InstanceOrNull?.unseen = default;
        return gameId;
    }

    protected override void SetUp()
    {
        NetHelpers.News.OpenOnlineGames += count => Menu.SetOpenOnlineGames(count + TournamentNews.Invitations);
        korvoIdentityManager.Instance.LoggedOut += () =>
        {
            unseen = default;
            Menu.SetOpenOnlineGames(0);
        };
        Menu.GameMade += ShowInList;
        MessageManager.Instance.GameChanged += Changed;
        MessageManager.Instance.GameDeclined += game => OnlinePlayManager.InstanceOrNull?.RemoveGame(game);
        MessageManager.Instance.Announced += news => NotificationsManager.Instance.NewNotification(news);
        LPManager.Instance.AddListener<NotifyCustomTwoPlayerGameCreated>(Invited);
        LPManager.Instance.AddListener<NotifyCustomTwoplayerGameAnswerStremMessage>(Answered);
        LPManager.Instance.AddListener<NotifyEndGameBecauseOfTimeOutStreamMessage>(Heard);
    }

    void Changed(Guid gameId)
    {
        if (changed.Add(gameId) && changed.Count == 1)
            After(Gathering, Follow);
    }

    void Follow()
    {
        Guid[] games = [.. changed];
        changed.Clear();
        if (!SRManager.IsOnline)
            return;
        foreach (var gameId in games)
            UpdateGame(gameId);
        NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
        _ = GoToNextGameManager.InstanceOrNull?.UpdateData();
    }

    /// <summary>A game has changed on the server. Its strip follows, if it is in sight.</summary>
    static void UpdateGame(Guid gameid)
    {
        if (Menu is { Server: { } server } menu && menu.IsOpen(MenuTab.RunningGames))
            _ = MenuManager.Try(async () => OnlinePlayManager.Instance.UpdateGame(await server.CompactGame(gameid)));
    }

    void Invited(NotifyCustomTwoPlayerGameCreated invitation)
    {
        if (invitation.GamePrefix != ParameterHolder.Instance.Prefix)
            return;
        MissedNews.Know(invitation.GameId);
        ShowInList(invitation.GameId);
        NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
        if (invitation.CreatorID == MenuServer.Instance.AccountId)
            return;
        Menu.ShowMessagesNotification(true);
        ChatThreadsManager.Instance.NewCustomTwoPlayerGameCreaded(invitation);
        TopPanelManager.UpdateMessageImage(true);
        NotificationsManager.Instance.NewNotification(
            Term("Notifications/NotificationGameInvite", invitation.CreatorName ?? "?"), Menu.Live ? () => _ = Accept(invitation) : null);
    }

    static async Promise Accept(NotifyCustomTwoPlayerGameCreated invitation)
    {
        if (!Menu.Live || !await RunningGame.Sent(MenuServer.Instance.CustomGameReply(invitation.GameId, accept: true)))
            return;
        _ = Net.Social.RemovePersistedNotification(new(invitation.MessageID, invitation.CreatorID));
        if (Menu.Live)
            await Menu.RunningClicked(invitation.GameId, GamesFilter.Casual);
    }

    /// <summary>The server keeps what ends a game until it knows that the player has been told.</summary>
    static void Heard(korvoMessageBase news) => Net.Social.RemovePersistedNotification(new(news.MessageID, MenuServer.Instance.AccountId));

    // A game that one player has declined is gone from the server.
    void Answered(NotifyCustomTwoplayerGameAnswerStremMessage reply)
    {
        if (reply.Answer)
            return;
        Heard(reply);
        if (reply.GameId == GameHolder.Instance.CurrentGameGuid)
            return;
        OnlinePlayManager.InstanceOrNull?.RemoveGame(reply.GameId);
        NotificationsManager.Instance.NewNotification(Term("Notifications/NotificationOtherCanceled"));
    }
}
