namespace Vineyard.Server;

/// <summary>A player's games: those that wait, those that have ended, and their replays.</summary>
partial class CoreHub
{
    public MyGamesCompactReplySignal MyGamesCompact(EmptySignal _) =>
        new(stored.Running(Caller), stored.Invitations(Caller), stored.Ended(Caller), Now) { UserId = Caller };

    /// <summary>The ended games that the list above had no room for: those that began before the given one.</summary>
    public MyGamesCompactReplySignal OlderGamesCompact(GuidSignal game) => new([], [], stored.Ended(Caller, before: game.Guid), Now) { UserId = Caller };

    public CompactGameReplySignal CompactGame(GuidSignal game) => new(stored.Summary(Seated(game.Guid)));

    /// <summary>Of the other games that wait for the caller, the one in which their time ends first.</summary>
    public CompactGameReplySignal GetNextGame(GuidSignal current) =>
        new(stored.WaitingFor(Caller).Where(game => game.Id != current.Guid).MinBy(game => game.PlayerDueTimes[Caller]));

    /// <summary>An invitation waits for the caller too.</summary>
    public IntegerSignal MyRunningGamesWithMyTurnCount(EmptySignal _) =>
        new(stored.WaitingFor(Caller).Count + stored.Invitations(Caller).Count);

    public EmptySignal ArchiveGame(GuidSignal game)
    {
        Refusal.Unless(stored.Archive(Caller, Seated(game.Guid)), "The game hasn't ended.");
        return new();
    }

    [Limit(Calls = 30)]
    public ReplaysSignal Replays(GuidAndPrefixSignal request) =>
        new() { Replays = request.Prefix == GameServer.Prefix ? stored.Replays(request.AccountId).ConvertAll(game => game.Replay()) : [] };

    [Limit(Calls = 30)]
    public GameReplayDataSignal ConcreteReplay(GuidSignal game)
    {
        Refusal.Unless(stored.HasReplay(game.Guid), "There is no such replay.");
        return new() { Replay = stored.Load(game.Guid).Replay() };
    }

    public EmptySignal RemoveReplayFromAccount(RemoveReplayFromAccountSignal request)
    {
        stored.ForgetReplay(Caller, Seated(request.ReplayId));
        return new();
    }
}
