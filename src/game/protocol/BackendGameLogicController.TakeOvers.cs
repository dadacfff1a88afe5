/*
 * Puts computers in the place of people who surrender or run late, and can end a game early. The
 * two methods that run on the server ask ComputersStandIn first and then go through
 * RecordTakeOver, which leaves the change itself to AITakeOver. IAITakeOver and Surrender instead
 * mark the player directly, through PeopleLeftWithout, and end the game when too few people
 * remain.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>People who give up or run out of time, and the end that may follow.</summary>
public partial class BackendGameLogicController
{
    public override void SurrenderExecuteOnServer(IBaseGameBase game, Guid surrenderid, ServerMessageManagerBase serverMessageManager)
    {
        if (ComputersStandIn(Current(game)))
            RecordTakeOver(game, surrenderid, serverMessageManager);
    }

    public override void InteractWithGameBecauseOfDueTimeExecuteOnServer(
        IBaseGameBase game, Guid callingPlayer, ServerMessageManagerBase serverMessageManager)
    {
        // LatePeople returns a list of its own, so a takeover may change who is awaited without
        // upsetting this loop.
        foreach (var late in LatePeople(Current(game)))
            if (ComputersStandIn(game))
                RecordTakeOver(game, late, serverMessageManager);
    }

    /// <summary>
    /// Due times are compared with UTC and must be kept in it. At the exact due time a player isn't
    /// late yet.
    /// </summary>
    public static List<Guid> LatePeople(Game game) =>
        game.AwaitingInputFromPlayers.FindAll(id => DateTime.UtcNow > game.MetaGameInfos.PlayerDueTimes[id] && !game.Players[id].IsAI);

    /// <summary>Recorded first, so that the one who leaves is still told.</summary>
    public static void RecordTakeOver(IBaseGameBase game, Guid playerId, ServerMessageManagerBase manager)
    {
        manager.DisplayAITakeover(playerId);
        GameLogicController.AITakeOver((Game)game, playerId, (IQLNMessageManager)manager);
    }

    static bool ComputersStandIn(IBaseGameBase game) => game.MetaGameInfos.GameType switch
    {
        GameType.Ranked => true,
        GameType.Casual => SetUpOf(game).CustomGameTimeoutMode switch
        {
            CustomGameTimeoutMode.AI => true,
            CustomGameTimeoutMode.Win or CustomGameTimeoutMode.Skip => throw new NotImplementedException("mode not yet planned"),
            var mode => throw new ArgumentOutOfRangeException(nameof(game), mode, "Unknown time-out mode"),
        },
        _ => false,
    };

    // What follows changes a game in ways that its turn steps don't tell, so a game that is to be rebuilt can't use it.

    public override void SetCasualAIPlayers(Game game, List<Guid> ais, IMessageManagerBase mm) => ais.ForEach(id => IAITakeOver(game, id, mm));

    public override void IAITakeOver(IBaseGameBase game, Guid userId, IMessageManagerBase mm)
    {
        if (game.MetaGameInfos.GameEnded)
            return;

        var table = (Game)game;
        table.Players[userId].ImageUrl = ComputerPictures.Online(0);
        // The call also marks the player as gone. One remaining person is too few here, while
        // Surrender plays on until nobody is left.
        if (PeopleLeftWithout(table, userId) <= 1)
            GameLogicController.EndPhase(table, (IQLNMessageManager)mm);
    }

    public static void Surrender(Game game, Guid surrenderid, IQLNMessageManager messageManager)
    {
        if (PeopleLeftWithout(Current(game), surrenderid) > 0)
            messageManager.DisplayAITakeover(surrenderid);
        else
            EndPhase(game, messageManager);
    }

    /// <summary>Ends a game by the scores as they stand, without the regions.</summary>
    public static void EndPhase(Game game, IQLNMessageManager messageManager)
    {
        Current(game).GamePhase = GamePhase.EndPhase;
        game.MetaGameInfos.GameEnded = true;

        // Whoever dropped out counts as -1, whatever their score.
        var totals = game.Players.Values.Select(player => (player.Id, Total: player.DroppedOut ? -1 : player.ScorePlayer()))
            .OrderByDescending(player => player.Total).ToList();
        messageManager.DisplayVictory(totals.ConvertAll(player => player.Id));
        // The ranking gets the lowest total first: 20, 12, -1 is shown in that order, then passed
        // on as -1, 12, 20.
        totals.Reverse();
        game.MetaGameInfos.PlayerIdRankDictionary = CalculateEloPosition(totals);
    }

    public static Dictionary<Guid, int> CalculateEloPosition(List<(Guid Player, double Total)> points) =>
        points.Count > 0 ? GameLogicController.CalculateEloPosition(points) : throw new ArgumentException("There is nobody to place", nameof(points));

    static int PeopleLeftWithout(Game game, Guid leaving)
    {
        // Both flags are set before the count, so the one leaving is no longer among the people.
        game.Players[leaving].IsAI = game.Players[leaving].DroppedOut = true;
        return game.Players.Values.Count(player => !player.IsAI);
    }
}
