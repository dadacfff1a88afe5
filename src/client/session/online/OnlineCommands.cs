using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Network;

namespace Vineyard.Client.Session;

/// <summary>A player of an online game has given up or run out of time, and the server's computer plays on for them.</summary>
public sealed record DisplaySeatLeftCommand(Guid PlayerId, bool Surrendered) : AnswerDisplay(PlayerId)
{
    public override Promise DoExecute()
    {
        var (messages, record, roads) = (MessageManager.Instance, GameHolder.Current, GameRoads.Instance);
        var game = record.Data;
        if (game.MetaGameInfos.GameEnded)
            return Deferred.Resolved;
        var (own, reloading) = (record.LocalPlayers.Contains(PlayerId), roads.Reloading);
        var inOwnTurn = !reloading && record.LocalPlayers.Contains(game.CurrentPlayer);
        // A record doesn't say whether somebody ran out of time or gave up.
        if (own && !reloading && roads.EndReason == "")
            roads.EndReason = GameRoads.TimeUp;
        messages.Turn.PutAhead(game, () =>
        {
            ApplyTo(game, messages);
            if (own && !reloading && !game.MetaGameInfos.GameEnded)
                GameLogicController.EndPhase(game, messages);      // the others play on without them
        });

        if (game.MetaGameInfos.GameEnded)
            messages.Pose(null);      // an answer that is on its way comes to nothing
        if (!inOwnTurn)
            return Deferred.Resolved;
        GameRoads.Screen?.ClearTable();
        if (!game.MetaGameInfos.GameEnded)
            ActionController.Ask(game, messages);
        return Deferred.Resolved;
    }
}

public sealed record DisplaySetDueTimeCommand(Guid GameId, Dictionary<Guid, TimeSpan> Quotas, Dictionary<Guid, DateTime> DueTimes) : ICommand
{
    public Promise DoExecute()
    {
        if (GameHolder.Instance.Games.GetValueOrDefault(GameId)?.Data is not { } game)
            return Deferred.Resolved;
        game.NetworkGameInfos?.AdditionalGameData?.PlayerDueTimes = DueTimes.ToDictionary(due => due.Key, due => due.Value.Ticks);
        new ReloadMessageManager { Game = game }.RequestSetTurnTimeInfo(DueTimes, Quotas);
        return Deferred.Resolved;
    }
}

public sealed record DisplayEndOfGameRankingCommand(List<MatchResult> EloRanks, Guid GameId) : ICommand
{
    // The end screen shows no ratings.
    public Promise DoExecute() => Deferred.Resolved;
}

/// <summary>Goes from the game on the screen straight to an online game.</summary>
public sealed record RequestChangeGameCommand(Guid GameId) : IWayOut
{
    public Promise DoExecute() => GameRoads.Instance.OrBackToMenu(Change);

    async Promise Change()
    {
        TurnStart.Instance.Save();
        var waiting = GameScope.Current;        // it ends when the player goes back to the menu meanwhile
        try
        {
            var game = await GameByTurnstepDownloader.Download(GameId);
            if (!waiting.Ended)
                MessageManager.Instance.Reopen(game);
        }
        catch (Exception e) when (e is ServerException or NotSupportedException)
        {
            if (!waiting.Ended)
                _ = GameRoads.Instance.GiveUp(Refusals.Explain(e));
        }
    }
}
