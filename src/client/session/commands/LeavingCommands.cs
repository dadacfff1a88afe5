using korvo.Logic.QLN;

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
        var (messages, holder) = (MessageManager.Instance, GameHolder.Instance);
        if (holder.Games.GetValueOrDefault(GameId) is { IsLocal: true })
        {
            messages.DisplaySurrender(SurrenderId, GameId);
            return;
        }

        var number = await Send();
        messages.Changed(GameId);
        if (number == null)
            _ = GameRoads.Tell("Errors/SurrenderNotSent");
        else if (GameId != holder.CurrentGameGuid)
            holder.Remove(GameId);
        else
            TakeItsPlace(number.Value);
    }

    /// <summary>The number that the server has given it; none when it refused or didn't answer.</summary>
    async Task<int?> Send()
    {
        var (server, number) = (MessageManager.Instance.Connected, default(int?));
        try
        {
            number = (await server.SurrenderGame(new(GameId) { GameId = GameId })).CurrentMessageSequence;
            await server.ArchiveGame(new(GameId) { GameId = GameId });
        }
        catch (Exception e)
        {
            Db.LogWarning("Surrender: " + e.Message);
        }
        return number;
    }

    /// <summary>Behind the moves that came before it, and ahead of answers that were never sent.</summary>
    void TakeItsPlace(int number)
    {
        var (messages, known) = (MessageManager.Instance, GameHolder.Game.MetaGameInfos);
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
        if (holder.Games.GetValueOrDefault(GameId) is not { Data: { MetaGameInfos.GameEnded: false } game })
            return Deferred.Resolved;
        if (GameId != holder.CurrentGameGuid)
        {
            GameLogicController.Surrender(game, SurrenderId, new QLNDummyMessageManager());
            SaveFiles.Delete(GameId);
            return Deferred.Resolved;
        }

        var messages = MessageManager.Instance;
        GameRoads.Screen?.ClearTable();
        GameLogicController.Surrender(game, SurrenderId, messages);
        if (!game.MetaGameInfos.GameEnded)
            GameLogicController.EndPhase(game, messages);      // the others play on without them
        return Deferred.Resolved;
    }
}
