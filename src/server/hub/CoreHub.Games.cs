/*
 * Passes the moves of a game to games and the handling of invitations to customGames. Nearly every
 * method sends the game's id through Seated first, which refuses callers without a seat. Giving up
 * and claiming time try customGames first and fall back to games.
 */
using korvo.BaseLogic.korvoMessaging.Signals.Games;

namespace Vineyard.Server;

/// <summary>Playing one game.</summary>
partial class CoreHub
{
    /// <summary>
    /// The turn may unpack to 32 &lt;&lt; 10 at most, and no list or object in it may have more
    /// than 128 entries.
    /// </summary>
    [Limit(Size = 32 << 10, Entries = 128)]
    public async Task<GameCommandReplySignal> EndTurn(EndTurnSignal turn) =>
        new() { CurrentMessageSequence = await games.EndTurn(Seated(turn.GameId), Caller, turn, outbox) };

    /// <summary>
    /// When Withdraw returns true the matter is settled and the reply carries no sequence number;
    /// otherwise the game is surrendered. Seated has already checked the id by then, so the second
    /// call uses it directly.
    /// </summary>
    public async Task<GameCommandReplySignal> SurrenderGame(GuidSignal game) => await customGames.Withdraw(Seated(game.Guid), Caller, outbox)
        ? new()
        : new() { CurrentMessageSequence = await games.Surrender(game.Guid, Caller, outbox) };

    /// <summary>
    /// Expire comes first in the same way, and ClaimTime follows only when it returns false.
    /// </summary>
    public async Task<GameCommandReplySignal> EndGameBecauseOfDueTime(GuidSignal game) => await customGames.Expire(Seated(game.Guid), outbox)
        ? new()
        : new() { CurrentMessageSequence = await games.ClaimTime(game.Guid, Caller, outbox) };

    [Limit(Calls = 60)]
    public GameAsTurnStepsReplySignal GameAsTurnSteps(GuidSignal game)
    {
        // The record holds the seed: nobody gets to see their cards before they have agreed to play them.
        var found = stored.Load(profiles.IsAdministrator(Caller) ? game.Guid : Seated(game.Guid));
        // This holds for administrators too, who are spared only the check for a seat.
        Refusal.Unless(found.Stage != Stage.Inviting, Games.NotStarted);
        return new() { GameAsTurnSteps = found.Record };
    }

    [Limit(Calls = 60)]
    public async Task<EmptySignal> RequestGameMessages(IntegerSignal first)
    {
        await games.Resend(Seated(first.GameId), first.Integer, outbox);
        return new();
    }

    [Limit(Calls = NewGames, Minutes = ADay, Once = true)]
    public GuidSignal CustomGame(CustomGameSignal request)
    {
        RequireRules();
        return new(customGames.Create(Caller, request.CustomGameDescription ?? new(), outbox));
    }

    public async Task<EmptySignal> CustomGameReply(CustomGameReplySignal reply)
    {
        // Only accepting needs the rules, and those of the version in the game's record. An
        // invitation can be declined without them.
        if (reply.Accept)
            RequireRules(stored.Load(Seated(reply.GameId)).Record.Version);
        await customGames.Answer(Seated(reply.GameId), Caller, reply.Accept, outbox);
        return new();
    }

    /// <summary>To anybody else, a game is as if it didn't exist.</summary>
    Guid Seated(Guid game) => stored.SeatOf(Caller, game) == null ? throw new Refusal(GameStore.NoSuchGame) : game;
}
