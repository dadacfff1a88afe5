/*
 * Commands for leaving a game and for giving up a seat. A surrender has two steps: the request
 * asks the server unless the held game is local, and only then calls DisplaySurrender on the
 * message manager. DisplaySurrenderCommand is what changes the held game, on the screen or out of
 * sight.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Table;

namespace Vineyard.Client.Session;

public sealed record RequestBackToMenuCommand(bool ToRunning) : ICommand
{
    public Promise DoExecute()
    {
        LoadingBlockerManager.InstanceOrNull?.HideBlock();
        MessageManager.CloseGame(ToRunning);
        return Deferred.Resolved;
    }
}

public sealed record RequestSurrenderCommand(Guid SurrenderId, Guid GameId) : ICommand
{
    public async Promise DoExecute()
    {
        var messages = MessageManager.Instance;
        if (GameHolder.Instance.Games.GetValueOrDefault(GameId) is { IsLocal: true } || await ServerAgrees()) messages.DisplaySurrender(SurrenderId, GameId);
        else _ = GameRoads.Tell("Errors/SurrenderNotSent");
    }

    async Task<bool> ServerAgrees()
    {
        var (messages, agreed) = (MessageManager.Instance, false);
        try
        {
            await messages.Connected.SurrenderGame(new(GameId) { GameId = GameId });
            // Set between the two calls, so that a failure to archive doesn't undo a surrender
            // that the server has already accepted.
            agreed = true;
            await messages.Connected.ArchiveGame(new(GameId) { GameId = GameId });
        }
        catch (Exception e)
        {
            Db.LogWarning("Surrender: " + e.Message);
        }
        // Runs after a failure too, since the exception is caught above.
        messages.Changed(GameId);
        return agreed;
    }
}

/// <summary>Gives a seat up in the held game. Only the game on the screen shows it.</summary>
public sealed record DisplaySurrenderCommand(Guid SurrenderId, Guid GameId) : ICommand
{
    public Promise DoExecute()
    {
        var holder = GameHolder.Instance;
        // A game that isn't held or has already ended is left as it is, so a late surrender
        // changes nothing.
        if (holder.Games.GetValueOrDefault(GameId) is not { Data: { MetaGameInfos.GameEnded: false } game } record) return Deferred.Resolved;
        if (GameId != holder.CurrentGameGuid)
        {
            // The dummy port keeps the messages of an unseen game away from the table on the
            // screen.
            GameLogicController.Surrender(game, SurrenderId, new QLNDummyMessageManager());
            if (record.IsLocal) SaveFiles.Delete(GameId);
            return Deferred.Resolved;
        }

        var messages = MessageManager.Instance;
        MainGameScreenManager.InstanceOrNull?.ClearTable();
        GameLogicController.Surrender(game, SurrenderId, messages);
        if (!game.MetaGameInfos.GameEnded) GameLogicController.EndPhase(game, messages);      // the others play on without him
        return Deferred.Resolved;
    }
}
