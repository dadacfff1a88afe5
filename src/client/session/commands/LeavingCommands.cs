/*
 * Takes a player out of a game: back to the menu, or by giving up a seat. For a game that is not
 * local, RequestSurrenderCommand asks the server and then brings this device into line: Send
 * handles the reply, TakeItsPlace fits it into the numbered messages, and Follow finds out after a
 * failure what the server really did. DisplaySurrenderCommand gives up a seat in a local game by
 * running the rules here.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Network;

namespace Vineyard.Client.Session;

/// <summary>The player wants to leave the game or their seat, whatever the server does to the game meanwhile.</summary>
interface IWayOut : ICommand;

public sealed record RequestBackToMenuCommand(bool ToRunning) : IWayOut
{
    public Promise DoExecute()
    {
        // The blocker may not exist, hence InstanceOrNull; it is hidden before the game closes.
        LoadingBlockerManager.InstanceOrNull?.HideBlock();
        MessageManager.CloseGame(ToRunning);
        return Deferred.Resolved;
    }
}

public sealed record RequestSurrenderCommand(Guid SurrenderId, Guid GameId) : IWayOut
{
    public Promise DoExecute()
    {
        // A game this device does not hold gives null, which also fails the pattern and so goes to
        // the server.
        if (GameHolder.Instance.Games.GetValueOrDefault(GameId) is not { IsLocal: true })
            return Send().UnlessLeaving();
        MessageManager.Instance.DisplaySurrender(SurrenderId, GameId);
        return Deferred.Resolved;
    }

    async Promise Send()
    {
        var (messages, server) = (MessageManager.Instance, MessageManager.Instance.Connected);
        // Set before the call, so the reason already stands while the reply is awaited. Follow
        // clears it if the seat turns out to be kept.
        GameRoads.Instance.EndReason = GameRoads.Resigned;
        try
        {
            var number = (await server.SurrenderGame(new(GameId) { GameId = GameId })).CurrentMessageSequence;
            // Not awaited: Archive catches its own exceptions, and the surrender stands even if
            // archiving fails.
            _ = Archive();
            if (GameId != GameHolder.Instance.CurrentGameGuid)
                GameHolder.Instance.Remove(GameId);
            else if (!ServerRecord.HasLeft(GameHolder.Game))
                TakeItsPlace(number);
        }
        catch (Exception e)
        {
            Db.LogWarning("Surrender: " + e.Message);
            await Follow(e);
        }
        messages.Changed(GameId);
    }

    /// <summary>The reply may have been lost after the server has obeyed: its record tells.</summary>
    async Task Follow(Exception failure)
    {
        var (messages, refused) = (MessageManager.Instance, failure is ServerException { Fate: CallFate.Refused });
        // Only the game on the screen, with the seat still held, can be compared and asked again.
        // Otherwise a refusal is told and any other failure is announced as unknown.
        if (GameHolder.Instance.GetCurrentGameData()?.Data is { } game && game.Id == GameId && !ServerRecord.HasLeft(game))
        {
            if (await ServerRecord.Of(game, "C2AAskingSurrender") is not { } theirs)
                return;
            // An ended game or a computer in the seat proves that the server obeyed, so its record
            // replaces ours.
            if (theirs.MetaGameInfos.GameEnded || theirs.Players[SurrenderId].IsAI)
            {
                _ = Archive();
                messages.Reopen(theirs);
                return;
            }
            GameRoads.Instance.EndReason = "";
            GameRoads.Screen?.ClearTable();
            // The surrender did not happen, so the cleared table needs its open question posed
            // again.
            ActionController.Ask(game, messages);
        }
        else if (!refused)
        {
            messages.Announce(Term("Notifications/SurrenderNotKnown"));
            return;
        }
        _ = GameRoads.Tell(refused ? Term("Errors/SurrenderRefused", Refusals.Explain(failure)) : Term("Errors/SurrenderNotSent"));
    }

    async Task Archive()
    {
        try
        {
            await MessageManager.Instance.Connected.ArchiveGame(new(GameId) { GameId = GameId });
        }
        catch (Exception e)
        {
            Db.LogWarning("The game stays in its list: " + e.Message);
        }
    }

    /// <summary>Behind the moves that came before it, and ahead of answers that were never sent.</summary>
    void TakeItsPlace(int number)
    {
        var (messages, known) = (MessageManager.Instance, GameHolder.Game.MetaGameInfos);
        // Only the very next number may be applied. With 41 known, 42 is taken, 44 means that
        // messages are missing and calls for a resynchronization, and 41 or less is already
        // covered and ignored.
        if (number > known.CurrentMessageSequence + 1)
            messages.Resynchronize();
        if (number != known.CurrentMessageSequence + 1)
            return;
        known.CurrentMessageSequence = number;
        messages.TryInteraction(new DisplaySeatLeftCommand(SurrenderId, Surrendered: false));       // the server records a take-over
    }
}

/// <summary>Gives a seat up in a local game. Only the game on the screen shows it.</summary>
public sealed record DisplaySurrenderCommand(Guid SurrenderId, Guid GameId) : ICommand
{
    public Promise DoExecute()
    {
        var holder = GameHolder.Instance;
        // A game that is unknown, has no data or has already ended leaves nothing to give up, and
        // the command still succeeds.
        if (holder.Games.GetValueOrDefault(GameId) is not { Data: { MetaGameInfos.GameEnded: false } game })
            return Deferred.Resolved;
        // A game off the screen gets a dummy message manager, so the rules run without showing
        // anything, and then its save is deleted.
        if (GameId != holder.CurrentGameGuid)
        {
            GameLogicController.Surrender(game, SurrenderId, new QLNDummyMessageManager());
            SaveFiles.Delete(GameId);
            return Deferred.Resolved;
        }

        var messages = MessageManager.Instance;
        GameRoads.Screen?.ClearTable();
        GameLogicController.Surrender(game, SurrenderId, messages);
        // Surrender may itself have ended the game; the phase is closed only if it has not.
        if (!game.MetaGameInfos.GameEnded)
            GameLogicController.EndPhase(game, messages);      // the others play on without them
        return Deferred.Resolved;
    }
}
