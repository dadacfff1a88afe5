/*
 * Turns the opening of a push notification into a move through the menus. Begin hooks up the
 * service, Opened reads the game's id and lets a running intro end first, Follow picks the way by
 * that id and the game that is open, and Load signs in and asks for the game before it changes to
 * it. The counter loads ties them together: a load that no longer finds its own number there has
 * been overtaken or cancelled, and stops.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Online;

/// <summary>Leads from an opened notification to its game, or to the running games if it names none.</summary>
public sealed class PushNotificationInit(IPushService service) : Component
{
    /// <summary>
    /// WillShow reads this at each call, so a notification is shown only while the app is out of
    /// focus.
    /// </summary>
    bool inFocus = true;
    /// <summary>Counts up with each notification and each "Cancel". Only the newest load goes on.</summary>
    int loads;

    static MenuManager Menu => MenuManager.Instance;
    static Guid OpenGame => GameHolder.Instance.CurrentGameGuid;

    protected override void Start() => _ = Begin();
    protected override void OnAppFocus(bool focused) => inFocus = focused;

    async Promise Begin()
    {
        // The handlers are set before Initialize, so that whatever the service reports from then
        // on finds them in place.
        service.Opened += Opened;
        service.WillShow = _ => !inFocus;
        Net.CoreHub.PushUserId = service.UserId;
        service.Initialize();
        Db.Log($"Notifications are allowed: {await service.AskForPermission()}", this);
    }

    void Opened(PushNotification notification)
    {
        // A missing or unreadable id becomes Guid.Empty, which Follow takes as "no game named".
        var gameId = Guid.TryParse(notification.AdditionalData.GetValueOrDefault("Id"), out var named) ? named : Guid.Empty;
        Db.LogAlways($"A notification was opened, for the game {gameId}");
        if (Menu.IsFullyLoaded || IntroManager.InstanceOrNull is not { } intro)
        {
            Follow(gameId);
            return;
        }
        Db.LogAlways("The intro is skipped for it");
        // Has to be set before SkipAll, or the intro could end without it. FullyLoaded comes
        // before Follow, which works on the menu.
        intro.AfterStartAction = () =>
        {
            Menu.FullyLoaded(gotoplay: true);
            Follow(gameId);
        };
        intro.SkipAll();
    }

    void Follow(Guid gameId)
    {
        // Raised on every way, so that a notification which only leads to the list also stops a
        // load still under way.
        loads++;
        if (gameId == Guid.Empty && OpenGame == Guid.Empty)
            Take("to the running games", Menu.RunningClicked);
        else if (gameId == Guid.Empty)
            Take("from the table to the running games", () => MessageManager.Instance.RequestBackToMenu(toRunningGames: true));
        else if (gameId != OpenGame)
            Take("to its game", () => _ = Load(gameId));
        else
            Take("to the game that is open", () => { });

        static void Take(string way, Action go)
        {
            Db.LogAlways("The notification leads " + way);
            go();
        }
    }

    async Promise Load(Guid gameId)
    {
        if (Menu.Server is not { } server)
        {
            LoadingBlockerManager.Tell(Term("Errors/NoServer"));
            return;
        }
        // Taken before the first await. If it is 3 and "Cancel" makes loads 4, the checks below
        // see the difference and go no further.
        var (load, signedIn) = (loads, false);
        if (Menu.Live)
            Menu.PlayClicked();
        try
        {
            LoadingBlockerManager.Instance.ShowBlock(Term("Generic/Loading"), Term("Generic/Cancel"), () => loads++);
            await server.SignIn();
            signedIn = true;
            await server.CompactGame(gameId);
        }
        catch (Exception e) when (e is ServerException or OperationCanceledException)
        {
            // The log gets the failure of an overtaken load too, but only the newest may take the
            // block away and tell the player.
            Db.LogFailure((signedIn ? $"The game {gameId} of a notification can't be loaded: " : "Loading Profile Error: ") + e.Message);
            if (load != loads)
                return;
            LoadingBlockerManager.Instance.HideBlock();
            Refusals.Tell(e);
            return;
        }
        if (load != loads)
            return;
        // Asked only now, since the player may have opened or left a game during the awaits.
        if (OpenGame == Guid.Empty)
            await Menu.ReloadGame(gameId, local: false, gameId.ToString());
        else
            MessageManager.Instance.RequestChangeGame(gameId);
    }
}
