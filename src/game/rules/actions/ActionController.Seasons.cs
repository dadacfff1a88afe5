/*
 * Moves the game through its year by filling game.RoundDescription.EnqueuedActions. A season's
 * start sets the phase, appends the steps that follow and then calls DoFollowupAction; the start
 * of the next season is an action in the same queue. Spring leads to summer, fall, winter and the
 * end of the year, which closes with a victory check. The extended board also has ordinary turns
 * in spring and fall, and its players choose next year's rows in EndOfYearActions. StartPlayer,
 * WakeUpChart and HasPassed carry the order of play from one step to the next.
 */
namespace korvo.Logic.QLN;

/// <summary>The start of the game and of each season, and the end of a year.</summary>
static partial class ActionController
{
    /// <summary>
    /// Measured when the year's last steps are queued: 9 cards give a discard of 2. What structure
    /// cards draw afterwards is not counted.
    /// </summary>
    const int HandLimit = 7;
    const int DraftPicks = 4;

    /// <summary>
    /// Appends the whole opening at once. With a draft and two players that is parents and a first
    /// pick for each in turn, three rounds of passing and picking, and then spring, which appends
    /// its own turns behind all this.
    /// </summary>
    static void ExecuteStartGameAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // On the extended board, structure cards are drawn in play instead of drafted.
        var hasDraft = game.HasOption(LorvaneOptions.StructureCards) && !game.HasOption(LorvaneOptions.ExtendedBoard);
        var queue = game.RoundDescription.EnqueuedActions;
        game.AwaitingInputFromPlayers.Add(game.PlayerGuidsSorted[0]);
        game.StartPlayer = game.PlayerGuidsSorted[0];

        foreach (var id in game.PlayerGuidsSorted)
        {
            queue.Add(new ChangePlayerAction { NewId = id });
            queue.Add(new PlayerTurnAction());
            queue.Add(new DrawParentsAction());
            // With a draft the same player goes straight on to a pick, with no new
            // ChangePlayerAction between, so this end of turn must keep the player.
            queue.Add(new EndTurnAction { KeepPlayer = hasDraft });
            if (hasDraft)
            {
                queue.Add(new DraftCardsAction());
                queue.Add(new EndTurnAction());
            }
        }
        if (hasDraft)
            QueueDraft(game);

        queue.Add(new StartSpringAction());
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// Deals at once, while the picks are only queued. The deck must exist and hold DraftPicks
    /// cards for each player, 12 for three; GetRange throws on fewer.
    /// </summary>
    static void QueueDraft(Game game)
    {
        foreach (var id in game.PlayerGuidsSorted)
        {
            game.Players[id].CardsToDraft = game.StructureDeck!.GetRange(0, DraftPicks);
            game.StructureDeck.RemoveRange(0, DraftPicks);
        }

        // The first pick is part of each player's first turn.
        var queue = game.RoundDescription.EnqueuedActions;
        // Starts at 1 because one pick is already queued: 4 picks need the hands to be passed only
        // 3 times.
        for (var pick = 1; pick < DraftPicks; pick++)
        {
            queue.Add(new PassDraftCardsAction());
            foreach (var id in game.PlayerGuidsSorted)
            {
                queue.Add(new ChangePlayerAction { NewId = id, AddToWaitingForPlayer = true });
                queue.Add(new DraftCardsAction());
                queue.Add(new EndTurnAction());
            }
        }
    }

    static void ExecuteStartSpringAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        BeginPhase(GamePhase.SpringPhase, game, port);
        foreach (var id in game.PlayerGuidsSorted)
            BeginYear(game.Players[id], game, port);
        game.NewlyTrainedWorkers.Clear();   // some are left if a player trained after their last pass; they are in the supplies now

        var isExtended = game.HasOption(LorvaneOptions.ExtendedBoard);
        // The basic board asks for rows each spring. On the extended board only round 0 does:
        // later rows were chosen at the end of the year before and copied into WakeUpChart, so
        // clearing it here would lose them.
        if (!isExtended || game.CurrentRoundIndex == 0)
        {
            Array.Clear(game.WakeUpChart);
            port.DisplayClearWakeUpChart();
            var first = SeatOf(game.StartPlayer, game);
            for (var i = 0; i < game.PlayerGuidsSorted.Count; i++)
            {
                // Goes around the table from the start player: with four players and first at 2,
                // the seats are 2, 3, 0, 1.
                queue.Add(new ChangePlayerAction { NewId = SeatAfter(first, i, game) });
                queue.Add(new PlayerTurnAction());
                queue.Add(new WakeUpChartAction());
                queue.Add(new EndTurnAction());
            }
        }

        if (isExtended)
        {
            // Emptied only after the seats above were worked out from it. QueueNextYearsRow takes
            // an empty StartPlayer to mean that next year's start is still open.
            game.StartPlayer = Guid.Empty;
            GameLogicController.CreateActionsForNextPlayer(game, Guid.Empty);
        }
        else
            queue.Add(new StartSummerAction());

        foreach (var space in game.ActionSpaces)
        {
            Array.Clear(space.RegularFieldOrderPlayedForHistory);
            space.ExtraWorkerOrderPlayedForHistory.Clear();
        }
        game.CurrentWorkerPlacementOrderForHistory = 1;
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// A pass lasts for one season. The end of the year does not come through here, so the flags of
    /// winter still stand when its steps are queued.
    /// </summary>
    static void BeginPhase(GamePhase phase, Game game, IQLNMessageManager port)
    {
        game.GamePhase = phase;
        port.DisplayGamePhase(phase);
        foreach (var player in game.Players.Values)
            player.HasPassed = false;
    }

    /// <summary>
    /// Builds the supply anew without collecting anything from the board. WorkersPerTurn leaves out
    /// the grande but includes special workers: at 3 with one special kind, the list gets the
    /// grande, the special worker and 2 normal ones.
    /// </summary>
    static void BeginYear(Player player, Game game, IQLNMessageManager port)
    {
        Array.Clear(player.FieldsHarvestedThisYear);
        player.WindmillUsed = player.TastingRoomUsed = false;
        player.ArchivedYokeWorker = null;

        var workers = player.AvailableWorkers;
        workers.Clear();
        workers.Add(new Worker { Owner = player.Id, WorkerType = WorkerType.Grande });
        for (var i = 0; i < player.SpecialWorkers.Length; i++)
            if (player.SpecialWorkers[i])
                workers.Add(new Worker { Owner = player.Id, WorkerType = game.SpecialWorkerTypes[i] });
        while (workers.Count <= player.WorkersPerTurn)
            workers.Add(new Worker { Owner = player.Id, WorkerType = WorkerType.Normal });
        port.DisplayRefreshWorkers(player.Id, player.WorkersPerTurn);
    }

    /// <summary>
    /// IndexOf gives -1 for an id that has no seat, such as Guid.Empty, and Max turns that into
    /// seat 0.
    /// </summary>
    static int SeatOf(Guid player, Game game) => Math.Max(0, game.PlayerGuidsSorted.IndexOf(player));

    static Guid SeatAfter(int seat, int steps, Game game) => game.PlayerGuidsSorted[(seat + steps) % game.PlayerGuidsSorted.Count];

    static void ExecuteStartSummerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        BeginPhase(GamePhase.SummerPhase, game, port);
        QueueFirstTurn(game, new StartFallAction(), port);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteStartWinterAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        BeginPhase(GamePhase.WinterPhase, game, port);
        QueueFirstTurn(game, new StartEndOfYearAction(), port);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// Workers placed ahead act first, then the first player who can. With nobody the next season follows at once; after workers placed
    /// ahead it waits until the turn order has passed everybody.
    /// </summary>
    static void QueueFirstTurn(Game game, QLNActionBase nextSeason, IQLNMessageManager port)
    {
        // Must stay first: what it queues has to stand ahead of the first ordinary turn, and the
        // tests of DoingPlannerAction come after it.
        GameLogicController.CheckForWorkersPlacedEarly(game, game.CurrentSeason());

        // Some older rules queue nothing here while workers placed ahead are due; the turn order goes on after them.
        if (game.DoingPlannerAction && RulesChange.FirstTurnAfterPlannedWorkers.In(game) && !RulesChange.FirstTurnIsQueuedAtOnce.In(game))
            return;

        var first = game.GetNextWakeUpChartPlayerFromGuid(Guid.Empty, port);
        if (first != Guid.Empty)
            GameLogicController.CreateActionsForNextPlayer(game, first);
        else if (!game.DoingPlannerAction || !RulesChange.SeasonWaitsForPlannedWorkers.In(game))
            game.RoundDescription.EnqueuedActions.Add(nextSeason);
    }

    /// <summary>
    /// Follows the rows of the chart and skips empty ones. On the basic board winter is appended
    /// right behind the visitors; on the extended board the ordinary turns of fall come between.
    /// </summary>
    static void ExecuteStartFallAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        BeginPhase(GamePhase.FallPhase, game, port);
        var isExtended = game.HasOption(LorvaneOptions.ExtendedBoard);
        foreach (var id in game.WakeUpChart)
            if (id != Guid.Empty)
                QueueFallVisitors(game.Players[id], game, isExtended);

        if (isExtended)
            QueueFirstTurn(game, new StartWinterAction(), port);
        else
            game.RoundDescription.EnqueuedActions.Add(new StartWinterAction());
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// On the basic board a player gets one visitor, and a second with the cottage. On the extended
    /// board only the cottage brings one, and nobody is given an empty turn.
    /// </summary>
    static void QueueFallVisitors(Player player, Game game, bool isExtended)
    {
        var hasCottage = player.Buildings[(int)StructureType.Cottage];
        var hasBarn = player.HasStructureCard(SpecificCardType.T_Barn);
        if (isExtended && !hasCottage && !hasBarn)
            return;

        var queue = game.RoundDescription.EnqueuedActions;
        queue.Add(new ChangePlayerAction { NewId = player.Id });
        queue.Add(new PlayerTurnAction());
        // Queued before the draws, so the 2 cards given up for a point come from the hand as it
        // was before this turn's visitors.
        if (hasBarn)
            queue.Add(new DiscardAction
            {
                Optional = true,
                FromCard = SpecificCardType.T_Barn,
                CardType = CardType.Any,
                Amount = 2,
                Preconditions = { new HasMinCardsPrecondition { Amount = 2, CardType = CardType.Any } },
                FollowUpActions = { new EarnScoreAction { Amount = 1 } },
            });
        if (!isExtended)
            queue.Add(DrawVisitorOfChoice(SpecificCardType.NONE));
        if (hasCottage)
            queue.Add(DrawVisitorOfChoice(SpecificCardType.NONE));
        queue.Add(new EndTurnAction());
    }

    /// <summary>The visitor who is asked for now is the cottage's: its owner chooses that one last.</summary>
    public static bool AsksForCottage(Game game, Player player)
    {
        // Looks only at the rest of this turn. With two visitors to choose, the first question
        // still finds a SelectActionAction waiting and gives false; the second finds none, so it
        // is the cottage's and gives true.
        var queue = game.RoundDescription.EnqueuedActions;
        return player.Buildings[(int)StructureType.Cottage] && !queue.Take(EndOfThisTurn(queue)).Any(step => step is SelectActionAction);
    }

    /// <summary>
    /// victoryFound is taken before the last steps are queued and only spares players the hand
    /// limit on this path. CheckVictoryAction goes in behind those steps, so points they earn still
    /// count.
    /// </summary>
    static void ExecuteStartEndOfYearAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var victoryFound = HasWinner(game);
        if (!game.Copy)
            RememberYear(game);

        if (game.HasOption(LorvaneOptions.ExtendedBoard))
        {
            // The rows chosen for next year become the chart. The elements have to be copied
            // before the source is cleared, or the choices would be lost.
            game.PassedPlayersWakeUpChart.CopyTo(game.WakeUpChart, 0);
            Array.Clear(game.PassedPlayersWakeUpChart);
        }
        else
            QueueEndOfYear(game, victoryFound);

        game.RoundDescription.EnqueuedActions.Add(new CheckVictoryAction());
        DoFollowupAction(action, game, player, port);
    }

    static void RememberYear(Game game)
    {
        (game.HistoryList ??= []).Add(new History(game));
        ReadOnlySpan<ActionSpaceType> types =
            [ActionSpaceType.S_PlayVisitorCard, ActionSpaceType.W_PlayVisitorCard, ActionSpaceType.S_PlantVines, ActionSpaceType.W_WineOrder];
        foreach (var type in types)
            if (Array.Find(game.ActionSpaces, space => space.ActionSpaceType == type) is { } space)
            {
                space.CardsPlayedForHistory.Clear();
                space.WhoPlayedForHistory.Clear();
            }
    }

    static void QueueEndOfYear(Game game, bool victoryFound)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        queue.Add(new RetrieveAllWorkersAction());

        var first = SeatOf(game.StartPlayer, game);
        for (var i = 0; i < game.PlayerGuidsSorted.Count; i++)
            if (EndOfYearActions(game, game.Players[SeatAfter(first, i, game)], victoryFound))
                queue.Add(new EndTurnAction());
        // The start moves back by one seat: with four players and first at 1, (1 + 3) % 4 gives
        // seat 0 for next year.
        game.StartPlayer = SeatAfter(first, game.PlayerGuidsSorted.Count - 1, game);
    }

    /// <summary>Queues a player's last steps of the year and tells whether they stop for a decision.</summary>
    internal static bool EndOfYearActions(Game game, Player player, bool victoryFound)
    {
        LogWorkersInArchive(game, player);

        var queue = game.RoundDescription.EnqueuedActions;
        // Kept at hand because only the later steps show whether the player has to be waited for;
        // the object already in the queue is then changed.
        var change = new ChangePlayerAction { NewId = player.Id };
        queue.Add(change);
        queue.Add(new AgeCrushedAction());
        queue.Add(new AgeWinesAction());
        if (player.ResidualPayment > 0)
            queue.Add(new ResidualPaymentAction());

        var decides = false;
        if (player.CardHand.Count > HandLimit && !victoryFound)
        {
            queue.Add(new DiscardAction { CardType = CardType.Any, Amount = player.CardHand.Count - HandLimit });
            decides = true;
        }
        // With |= the call is made even if decides is already true. A || would leave out the
        // structure cards of a player who is over the hand limit.
        decides |= QueueStructureCards(game, player);

        if (game.HasOption(LorvaneOptions.ExtendedBoard) && !victoryFound)
            decides = QueueNextYearsRow(game, player, decides);

        change.AddToWaitingForPlayer = decides;
        return decides;
    }

    /// <summary>The cards that are asked for now are those over the hand limit, and not what the oracle or a rival's visitor wants.</summary>
    public static bool AsksForHandLimit(Game game) =>
        game.RoundDescription.ActionToComplete is DiscardAction { CardType: CardType.Any, All: false, Preconditions: [] }
        && game.Players[game.CurrentPlayer].HasPassed;

    /// <summary>
    /// These steps come on top of the ordinary aging, so the distiller's owner gets a second
    /// AgeCrushedAction. Only a dock together with a mercado can make the result true, since the
    /// drawn order may then call for a decision.
    /// </summary>
    static bool QueueStructureCards(Game game, Player player)
    {
        if (!game.HasOption(LorvaneOptions.StructureCards))
            return false;

        var queue = game.RoundDescription.EnqueuedActions;
        if (player.HasStructureCard(SpecificCardType.T_Distiller))
            queue.Add(new AgeCrushedAction { FromCard = SpecificCardType.T_Distiller });
        if (player.HasStructureCard(SpecificCardType.T_Storehouse))
            queue.Add(new AgeWinesAction { FromCard = SpecificCardType.T_Storehouse });
        if (player.HasStructureCard(SpecificCardType.T_Statue))
            queue.Add(new EarnScoreAction { FromCard = SpecificCardType.T_Statue, Amount = 1 });

        // A drawn order may be filled at once from the mercado.
        var hasDock = player.HasStructureCard(SpecificCardType.T_Dock);
        if (hasDock)
            queue.Add(new DrawAction { FromCard = SpecificCardType.T_Dock, CardType = CardType.OrderCard, Amount = 1 });
        if (player.HasStructureCard(SpecificCardType.T_Silo))
            queue.Add(new DrawAction { FromCard = SpecificCardType.T_Silo, CardType = CardType.VineCard, Amount = 1 });
        return hasDock && player.HasStructureCard(SpecificCardType.T_Mercado) && RulesChange.DocksOrderIsWaitedFor.In(game);
    }

    static bool QueueNextYearsRow(Game game, Player player, bool decides)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        queue.Add(new WakeUpChartAction());

        // The last row earns the first one of next year, also when a worker placed ahead has kept its owner from passing in fall.
        if (game.StartPlayer == Guid.Empty && game.WakeUpChart[^1] == player.Id)
            game.StartPlayer = player.Id;

        var choosesRow = !MustTakeFirstRow(game, player);
        // The && binds first: a free choice of row ends the turn by itself, while an earlier
        // decision does so only under the rule change.
        if (choosesRow || decides && RulesChange.DecisionsEndTheYearsTurn.In(game))
            queue.Add(new EndTurnAction());
        return choosesRow || decides;
    }
}
