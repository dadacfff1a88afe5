namespace korvo.Logic.QLN;

/// <summary>
/// The heart of the rules: takes the next action from a game's queue, checks it, queues what follows from it and hands
/// it to its handler, until a handler asks a player. Every handler ends with a question or with <see cref="DoFollowupAction"/>.
/// </summary>
public static partial class ActionController
{
    static readonly OptionalAction Skipped = new();

    /// <summary>Starts one action for a player and runs the game to its next question.</summary>
    public static void CheckAndExecuteAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        using var run = new EngineRun(game);
        StartAction(action, game, activeplayer, messageManager);
        run.ToNextQuestion();
    }

    /// <summary>Takes the answer that stands in the round description to the pending action and runs the game to its next question.</summary>
    public static void CompleteAction(Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        using var run = new EngineRun(game);
        DispatchCompletion(game, activeplayer, messageManager);
        run.ToNextQuestion();
    }

    /// <summary>Goes on after an action (or with none, to resume a game): triggers, then the next turn or season, then the queue.</summary>
    public static void DoFollowupAction(QLNActionBase? action, Game game, Player? activeplayer, IQLNMessageManager messageManager)
    {
        using var run = new EngineRun(game);

        if (action != null && activeplayer != null)
            QueueTriggers(action, game, activeplayer);
        if (IsTurnOver(game))
            QueueNextTurnOrSeason(game, activeplayer!, messageManager);

        if (activeplayer != null)
            game.GoOnWith(activeplayer, messageManager);
        run.ToNextQuestion();
    }

    internal static void StartAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        game.RoundDescription.ActionToComplete = action;

        var isAccepted = action.OptionalProcessed || action == game.AcceptedOffer;
        game.AcceptedOffer = null;
        if (action.Optional && !isAccepted)
        {
            var offer = new OptionalAction { Action = action, FromCard = action.FromCard, FromWorker = action.FromWorker };
            RunNext(offer, game);
            DoFollowupAction(null, game, player, port);
            return;
        }
        if (action.OptionalProcessed)
            action.OptionalProcessed = false;

        if (!MayStart(action, game, player, port))
        {
            DoFollowupAction(Skipped, game, player, port);
            return;
        }

        if (action.FollowUpActions.Count > 0)
            game.RoundDescription.EnqueuedActions.InsertRange(0, action.FollowUpActions);
        DispatchExecution(action, game, player, port);
    }

    static bool MayStart(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var isPlanned = action is PlaceWorkerAction { Planner: true };
        foreach (var precondition in action.Preconditions)
            if (!PreconditionController.EvaluatePrecondition(precondition, game, player, false, true, port, isPlanned))
                return false;

        if (HasAnswer(action, game, player))
            return true;

        if (!player.IsAI)
            port.DisplayOptionalActionUnavailable(player.Id, action);
        return false;
    }

    static void QueueTriggers(QLNActionBase action, Game game, Player player)
    {
        if (player.TriggerActions.Count == 0 || action.Type is ActionType.ChangePlayer or ActionType.EndTurn)
            return;

        var cause = action.Type is ActionType.UpgradeCellar or ActionType.BuildSpecificStructure ? ActionType.BuildStructure : action.Type;
        if (!player.TriggerActions.TryGetValue(cause, out var triggers))
            return;

        var queue = game.RoundDescription.EnqueuedActions;
        for (var i = 0; i < triggers.Count; i++)
        {
            var trigger = triggers[i];
            var position = trigger.FromCard == SpecificCardType.T_HarvestMachine ? 0 : EndOfThisTurn(queue);
            queue.Insert(position, trigger);

            // The tank works once a turn: its trigger leaves the player and comes back behind the wine it made.
            if (position != 0 && trigger.FromCard == SpecificCardType.T_FermentationTank)
            {
                triggers.RemoveAt(i--);
                var tank = (StructureCard)game.AllCards[(int)SpecificCardType.T_FermentationTank];
                queue.Insert(position + 1, tank.ActionWhenPlaced!);
            }
        }
    }

    static int EndOfThisTurn(List<QLNActionBase> queue)
    {
        for (var i = 0; i < queue.Count; i++)
            if (queue[i].Type is ActionType.ChangePlayer or ActionType.EndTurn)
                return i;
        return 0;
    }

    static bool IsTurnOver(Game game) =>
        game.RoundDescription.EnqueuedActions.Count == 0
        && game.AwaitingEndTurnFromPlayers.Count == 0
        && (game.GamePhase is GamePhase.SummerPhase or GamePhase.WinterPhase
            || game.GamePhase is GamePhase.SpringPhase or GamePhase.FallPhase && game.HasOption(LorvaneOptions.ExtendedBoard));

    static void QueueNextTurnOrSeason(Game game, Player player, IQLNMessageManager port)
    {
        var next = game.GetNextWakeUpChartPlayerFromGuid(player.Id, port);
        if (next != Guid.Empty)
            GameLogicController.CreateActionsForNextPlayer(game, next);
        else
            game.RoundDescription.EnqueuedActions.Add(game.GamePhase switch
            {
                GamePhase.SpringPhase => new StartSummerAction(),
                GamePhase.SummerPhase => new StartFallAction(),
                GamePhase.FallPhase => new StartWinterAction(),
                _ => new StartEndOfYearAction(),
            });
    }
}
