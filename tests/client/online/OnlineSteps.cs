/*
 * Shared steps for the tests of online games: bringing a game into a wanted state on the server,
 * opening it and waiting until the table is ready. Games are made and played through Callers and
 * Replicas, outside the client under test, which later loads the result like any other game. Steps
 * that return the Visit can be chained.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Online;

/// <summary>What the tests of online games do again and again.</summary>
static class OnlineSteps
{
    public static Guid OnScreen => GameHolder.Instance.CurrentGameGuid;

    /// <summary>What the toast says, or null while it is away.</summary>
    public static string? Toast => NotificationsManager.Instance.NotificationText is { Live: true } text ? text.Content : null;

    /// <summary>
    /// The player comes first among the guests, the others follow. Nobody answers, so the
    /// invitation is still open on return.
    /// </summary>
    public static Guid InvitedBy(this Visit visit, Caller host, int minutes = 1440, params Caller[] others) =>
        visit.Await(() => host.Invite(others.Prepend(visit.Me).Select(guest => new FriendInfo { korvoAccountID = guest.Id }), minutes: minutes));

    /// <summary>A casual game after a few turns, which waits for the player or for a rival.</summary>
    public static Guid Begin(this Visit visit, bool myTurn, int minutes, params Caller[] rivals) => visit.Await(async () =>
    {
        var me = await visit.Me.Connect();
        var id = await me.Invite(rivals.Select(rival => new FriendInfo { korvoAccountID = rival.Id }), minutes: minutes);
        foreach (var rival in rivals)
            await rival.Answer(id);
        // Stops only after three turns for each seat, so nine with two rivals, when the awaited
        // player is the wanted one and did not also make the last move. The last condition puts
        // the stop at a change of player.
        for (var (turn, last) = (0, Guid.Empty); ; turn++)
        {
            var awaited = (await me.Summary(id)).CurrentPlayers[0];
            if (turn >= 3 * (rivals.Length + 1) && awaited == me.Id == myTurn && awaited != last)
                break;
            // Downloads the state afresh each time, because every move changes it on the server.
            await (await new Replica(rivals.Append(me).Single(caller => caller.Id == awaited), id, turn).Download()).TakeTurn();
            last = awaited;
        }
        await me.DisposeAsync();
        return id;
    });

    /// <summary>A ranked game that ends earlier counts for nobody.</summary>
    public static async Task PlayAYear(Guid game, params Caller[] people)
    {
        // Goes on while the first round lasts and somebody is awaited; a missing summary ends it
        // too.
        while (await people[0].Summary(game) is { GameState: CompactGameState { RoundIndex: 0 }, CurrentPlayers: [var awaited, ..] })
            await (await new Replica(people.Single(person => person.Id == awaited), game, 1).Download()).TakeTurn();
    }

    public static Visit Open(this Visit visit, Guid game)
    {
        // Not awaited: AwaitTable runs the stage, without which the loading could not go on.
        _ = MenuManager.Instance.ReloadGame(game, local: false, "");
        return visit.AwaitTable(game);
    }

    /// <summary>
    /// The id alone is not enough, since missed moves may still be shown after the game is on
    /// screen.
    /// </summary>
    public static Visit AwaitTable(this Visit visit, Guid game) =>
        visit.Until(() => OnScreen == game && MessageManager.Instance.Idle && MainGameScreenManager.InstanceOrNull is { Reloading: false }).Run();

    public static Visit OpenRunning(this Visit visit, GamesFilter sign) => visit.Click("Bar/Running", "Running/" + sign);

    /// <summary>
    /// Asks as the given caller, so a test can check what the server holds for a rival.
    /// </summary>
    public static MyGamesCompactReplySignal GamesOf(this Visit visit, Caller caller) =>
        visit.Await(() => caller.Call<MyGamesCompactReplySignal>("MyGamesCompact"));
}
