/*
 * Places players on the wake-up chart and queues what their row earns. ExecuteWakeUpChartAction
 * asks for a row, or fills in row 0 where the start player has no choice, and
 * CompleteWakeUpChartAction checks the row and moves the player. On the extended board a placement
 * in winter goes to a second chart, for the next year, and pays nothing at that moment. Other
 * placements go to the current chart and then to AwardWakeupBonus, which finds the row there, so
 * the player must be placed before it is called.
 */
namespace korvo.Logic.QLN;

/// <summary>The wake-up chart: early rows act first, late rows earn more.</summary>
static partial class ActionController
{
    static void ExecuteWakeUpChartAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        // Under the newer rule a row that is already remembered is kept when the step runs again;
        // otherwise the current row replaces it, or -1 if the player is not on the chart.
        if (game.OldWakeupPosition < 0 || !RulesChange.FirstOldRowIsFollowed.In(game))
            game.OldWakeupPosition = Array.IndexOf(game.WakeUpChart, player.Id);

        if (game.HasOption(LorvaneOptions.ExtendedBoard) && MustTakeFirstRow(game, player) && action.FromCard != SpecificCardType.S_Organizer)
        {
            // Under older rules no end of turn follows that would release a player who has just discarded.
            if (!RulesChange.DecisionsEndTheYearsTurn.In(game))
                game.AwaitingInputFromPlayers.Remove(player.Id);
            game.RoundDescription.IntegerReply = 0;
            CompleteAction(game, player, port);
            return;
        }
        Ask(game, port);
    }

    /// <summary>
    /// Looks at next year's chart: the start player is bound to row 0 only while nobody has taken
    /// it there.
    /// </summary>
    static bool MustTakeFirstRow(Game game, Player player) =>
        player.Id == game.StartPlayer && game.PassedPlayersWakeUpChart[0] == Guid.Empty;

    static void CompleteWakeUpChartAction(Game game, Player player, IQLNMessageManager port)
    {
        var action = game.RoundDescription.ActionToComplete!;
        var row = game.RoundDescription.IntegerReply;
        var isOrganizer = action.FromCard == SpecificCardType.S_Organizer;
        var isExtended = game.HasOption(LorvaneOptions.ExtendedBoard);
        // The organizer moves a player within the current year, even in winter, so it never
        // touches next year's chart.
        var isNextYear = isExtended && game.GamePhase == GamePhase.WinterPhase && !isOrganizer;

        var chart = isNextYear ? game.PassedPlayersWakeUpChart : game.WakeUpChart;
        // On the current chart players may choose the row they already hold. On next year's chart
        // a taken row is refused whoever holds it.
        if (row < 0 || row >= chart.Length || chart[row] != Guid.Empty && (isNextYear || chart[row] != player.Id))
            throw new RuleException($"Wakeupchart at selected position is already full: {row}");
        if (isNextYear && row != 0 && MustTakeFirstRow(game, player))
            throw new RuleException("You must take position 1");
        if (row == 0 && isExtended && !isOrganizer && player.Id != game.StartPlayer)
            throw new RuleException(isNextYear
                ? "You can't take position 1 without having the grape token"
                : "You can't take position 1 on first turn");

        // The old row is emptied before the new one is filled, because both can be the same; the
        // other way round would erase the player. A placement for next year also takes the player
        // off the current chart.
        var oldRow = Array.IndexOf(game.WakeUpChart, player.Id);
        if (oldRow >= 0)
            game.WakeUpChart[oldRow] = Guid.Empty;
        chart[row] = player.Id;

        if (!isNextYear)
            AwardWakeupBonus(game, player, action.FromCard, port);
        port.DisplayWakeUpChartPlacement(player.Id, row);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>Queues the bonus of a player's row: on the standard board once a year, on the extended one for each season.</summary>
    internal static void AwardWakeupBonus(Game game, Player player, SpecificCardType fromCard, IQLNMessageManager port)
    {
        var season = BonusSeason(game, player, fromCard);
        if (season is < Season.Spring or > Season.Winter)
            throw new RuleException($"Shouldn't be called in phase {game.GamePhase}");

        var isExtended = game.HasOption(LorvaneOptions.ExtendedBoard);
        // True in two cases: spring on the extended board, and any season but spring on the
        // standard one. So the standard board pays in spring only, the extended one in summer,
        // fall and winter.
        if (isExtended == (season == Season.Spring))
            return;

        var queue = game.RoundDescription.EnqueuedActions;
        var row = Array.IndexOf(game.WakeUpChart, player.Id);
        if (BonusOf(season, row, game, fromCard) is { } bonus)
        {
            // These bonuses need a decision, so the player has to be awaited before the step runs.
            // The others run without an answer.
            if (bonus is SelectActionAction or PlaceOrMoveStarAction or DrawAction { CardType: CardType.Any })
                AwaitInput(game, player.Id);
            queue.Insert(0, bonus);
        }
        else if (row == 6 && season == Season.Winter)
            game.StartPlayer = player.Id;
        else if (row == 6)
            GetTemporaryWorker(player, port);

        // Goes in front of the bonus just queued, so that the bonus is paid to this player and not
        // to the current one.
        if (game.CurrentPlayer != player.Id)
            queue.Insert(0, new ChangePlayerAction { NewId = player.Id });
        // Somebody awaited has to be released by an end of turn. One is added only if the queue
        // holds none, and at its end, so that the bonus runs first.
        if (game.AwaitingInputFromPlayers.Contains(player.Id) && !queue.Exists(action => action is EndTurnAction))
            queue.Add(new EndTurnAction());
    }

    /// <summary>Players who pass on the extended board are paid for the season to come.</summary>
    static Season BonusSeason(Game game, Player player, SpecificCardType fromCard)
    {
        var isOrganizer = fromCard == SpecificCardType.S_Organizer;
        // On the standard board the organizer counts as spring in whatever phase it is played,
        // since that is the only season paid there.
        if (!game.HasOption(LorvaneOptions.ExtendedBoard))
            return isOrganizer ? Season.Spring : (Season)((int)game.GamePhase - 1);
        // The phase numbers run one ahead of the seasons: phase 3 gives season 2, and season 3 for
        // a player who has passed.
        return (Season)((int)game.GamePhase - (player.HasPassed && !isOrganizer ? 0 : 1));
    }

    // Row 0 earns nothing but the first move. The last row earns a temporary worker, and in winter the first move of next year.
    static QLNActionBase? BonusOf(Season season, int row, Game game, SpecificCardType fromCard) => (season, row) switch
    {
        (Season.Spring, 1) => Draw(CardType.VineCard),
        (Season.Spring, 2) => Draw(CardType.OrderCard),
        (Season.Spring, 3) => new EarnLiraAction { Amount = 1 },
        (Season.Spring, 4) => DrawVisitorOfChoice(fromCard),
        (Season.Spring, 5) => new EarnScoreAction { Amount = 1 },

        (Season.Summer, 1) => new EarnLiraAction { Amount = 1 },
        (Season.Summer, 2) => Draw(CardType.VineCard),
        (Season.Summer, 3) => Draw(CardType.OrderCard),
        (Season.Summer, 4) => DrawVisitorOfChoice(fromCard),
        (Season.Summer, 5) => new EarnScoreAction { Amount = 1 },

        (Season.Fall, 2 or 3) => Draw(CardType.SummerVisitorCard),
        (Season.Fall, 4 or 5) => Draw(CardType.WinterVisitorCard),
        (Season.Fall, 6)      => Draw(CardType.Any),

        (Season.Winter, 3) => game.HasOption(LorvaneOptions.StructureCards) ? Draw(CardType.StructureCard) : null,
        (Season.Winter, 4) => new PlaceOrMoveStarAction(),
        (Season.Winter, 5) => new AgeCrushedAction(),
        _ => null,
    };

    static SelectActionAction DrawVisitorOfChoice(SpecificCardType fromCard) => new()
    {
        FromCard = fromCard,
        ActionsToSelectFrom = [Draw(CardType.WinterVisitorCard), Draw(CardType.SummerVisitorCard)],
    };

    static void GetTemporaryWorker(Player player, IQLNMessageManager port)
    {
        player.AvailableWorkers.Add(new Worker { Owner = player.Id, WorkerType = WorkerType.Normal });
        port.DisplayGetTemporaryWorker(player.Id);
    }
}
