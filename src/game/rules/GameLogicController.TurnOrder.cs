namespace korvo.Logic.QLN;

/// <summary>Who acts when: ordinary turns, and workers that were placed ahead.</summary>
public partial class GameLogicController
{
    /// <summary>Queues one turn; the empty id stands for the first player of the wake-up order.</summary>
    public static void CreateActionsForNextPlayer(Game game, Guid guid)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        queue.Add(new ChangePlayerAction { NewId = guid });
        if (guid == Guid.Empty || HasRealTurn(game, game.Players[guid]))
            queue.Add(new PlayerTurnAction());
        queue.Add(new PlaceWorkerAction());
        queue.Add(new EndTurnAction());
    }

    /// <summary>On the extended board, players without workers only pass; that needs no turn unless they decide something.</summary>
    static bool HasRealTurn(Game game, Player player) =>
        !game.HasOption(LorvaneOptions.ExtendedBoard)
        || player.AvailableWorkers.Count > 0
        || game.GamePhase == GamePhase.WinterPhase && game.WakeUpChart[6] != player.Id
        || HasMessengerWaiting(game, player);

    /// <summary>Whether a messenger sent ahead by the player acts in the current season.</summary>
    public static bool HasMessengerWaiting(Game game, Player player) => FindWaitingMessenger(game, player) != null;

    internal static (ActionSpace Space, int Slot)? FindWaitingMessenger(Game game, Player player)
    {
        if (Array.IndexOf(game.SpecialWorkerTypes, WorkerType.Messenger) < 0)
            return null;

        var season = game.CurrentSeason();
        foreach (var space in game.ActionSpaces)
            if (space.Season == season)
                for (var slot = 0; slot < space.WorkerFields.Length; slot++)
                    if (space.WorkerFields[slot] is { ToBeActivatedMessenger: true } worker && worker.Owner == player.Id)
                        return (space, slot);
        return null;
    }

    /// <summary>Queues a turn for every worker that a planner has placed on the spaces of the season that starts now, in board order.</summary>
    public static void CheckForWorkersPlacedEarly(Game game, Season currentSeason)
    {
        // Each turn goes to the front of the queue, so the last one is made first.
        for (var i = game.ActionSpaces.Length - 1; i >= 0; i--)
        {
            var space = game.ActionSpaces[i];
            if (space.Season != currentSeason)
                continue;
            for (var slot = game.MaxWorkersPerAction - 1; slot >= 0; slot--)
                if (space.WorkerFields[slot] is { ToBeActivatedMessenger: false } worker && worker.Owner != Guid.Empty)
                    QueueWorkerPlacedEarly(game, space, slot, worker);
        }

        // The first owner may be asked before that turn: old rules pass them at once, and their oracle speaks up at the bonus.
        if (IsWorkerPlacedEarlyNext(game))
            ActionController.AwaitInput(game, ((ChangePlayerAction)game.RoundDescription.EnqueuedActions[0]).NewId);
    }

    static void QueueWorkerPlacedEarly(Game game, ActionSpace space, int slot, Worker worker)
    {
        game.DoingPlannerAction = true;
        if (RulesChange.PlannedWorkerWasPlacedLast.In(game))
            ActionController.NoteLastPlacement(game, space.ActionSpaceType, slot);
        var queue = game.RoundDescription.EnqueuedActions;
        queue.Insert(0, space.FieldActions[slot]);
        queue.Insert(1, new EndTurnAction());
        ActionController.AddSpecialWorkerBonuses(game, game.Players[worker.Owner], space, space.ActionSpaceType, slot, worker.WorkerType, false);
        queue.Insert(0, new ChangePlayerAction { NewId = worker.Owner, AddToWaitingForPlayer = true });
        queue.Insert(1, new PlayerTurnAction());
    }

    /// <summary>No other turn starts with a change to an awaited player and a start of turn.</summary>
    internal static bool IsWorkerPlacedEarlyNext(Game game)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        return queue.Count > 1 && queue[0] is ChangePlayerAction { AddToWaitingForPlayer: true } && queue[1] is PlayerTurnAction;
    }
}
