using Microsoft.AspNetCore.SignalR;

namespace Vineyard.Server;

/// <summary>
/// All that a signed-in client asks: a method for each call, a file for each area. Requests arrive unpacked. The caller is known
/// from the token alone; a method that won't do what is asked throws a <see cref="Refusal"/>.
/// </summary>
sealed partial class CoreHub(
    Outbox outbox, Presence presence, TimeProvider time, Accounts accounts, Merges merges, Ranking ranking,
    GameStore stored, Games games, CustomGames customGames, Queues queues, Chats chats, BugReports reports,
    Profiles profiles, Friends friends, Notices notices, PrivateChats privateChats, Departures departures,
    Lobbies lobbies, LobbyLists lobbyLists, LobbySeats lobbySeats, Tournaments tournaments) : Hub
{
    const int NewGames = 200, ADay = 24 * 60;

    Guid Caller => Tokens.AccountOf(Context.User);

    /// <summary>The newest rules that the calling program knows. One that doesn't say counts as new.</summary>
    int Rules
    {
        get
        {
            try
            {
                return int.TryParse(Context.GetHttpContext()?.Request.Headers["Rules"], out var rules)
                    ? Math.Min(rules, GameLogicController.NewestVersion)
                    : GameLogicController.NewestVersion;
            }
            catch (ObjectDisposedException)     // its connection has ended meanwhile
            {
                return accounts.Get(Caller).Rules;
            }
        }
    }

    DateTime Now => time.GetUtcNow().UtcDateTime;

    public override Task OnConnectedAsync()
    {
        outbox.Caller = (Caller, Context.ConnectionId);
        if (accounts.Get(Caller).Rules < Rules)
            accounts.Change(Caller, account => account.Rules = Rules);
        AskForConsent();
        notices.Of(Caller).ForEach(outbox.TellCaller);
        presence.Arrive(Caller, Context);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        if (presence.Leave(Caller, Context.ConnectionId))
            queues.LeaveFast(Caller);
        return Task.CompletedTask;
    }

    public EmptySignal Heartbeat(EmptySignal _) => new();

    public Task<int> StreamBug(IAsyncEnumerable<byte[]> blocks) => reports.Receive(Caller, blocks);

    /// <summary>Of whoever enters a game, or waits for one: an older program couldn't open it, and the others would wait.</summary>
    void RequireRules(int version = GameLogicController.NewestVersion) => Refusal.Unless(Rules >= version, "This server has newer rules. Please update first.");

    static EmptySignal Done(Action work)
    {
        work();
        return new();
    }
}
