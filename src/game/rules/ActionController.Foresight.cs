namespace korvo.Logic.QLN;

/// <summary>What an answer will bring, told before it is given.</summary>
static partial class ActionController
{
    /// <summary>
    /// What a player's purse gains and loses between an answer and the next question, bonuses and structures included. A copy of the game
    /// takes the answer.
    /// </summary>
    /// <param name="step">What is answered. Where another step is pending, as in a lesson, this one is taken by itself.</param>
    public static Purse Foresee(QLNActionBase step, Game game, Guid playerId, int number = 0, List<int>? list = null, List<int>? list2 = null)
    {
        var copy = game.RoundDescription.ActionToComplete is OptionalAction offer && offer.Action.Type == step.Type
            ? Accept(game, playerId) : game.PrivateCopy();
        var (round, player, port) = (copy.RoundDescription, copy.Players[playerId], new QLNDummyMessageManager());
        if (round.ActionToComplete?.Type != step.Type)
        {
            (round.ActionToComplete, round.EnqueuedActions) = (step, [new EndTurnAction()]);
            copy.AwaitingEndTurnFromPlayers.Clear();
        }
        (round.IntegerReply, round.IntegerListReply, round.IntegerListReply2) = (number, list ?? [], list2 ?? []);
        CompleteAction(copy, player, port);

        // A structure is paid for when it has its place, and costs the same everywhere.
        while (round.ActionToComplete is ChooseStructureCardLocationAction)
        {
            round.IntegerReply = player.FirstRoomForStructureCard();
            CompleteAction(copy, player, port);
        }
        return Purse.Of(player) - Purse.Of(game.Players[playerId]);
    }

    /// <summary>A copy of the game at the question to which it comes when the player accepts what they are offered, or takes one of several steps.</summary>
    public static Game Accept(Game game, Guid playerId, int step = 0)
    {
        var copy = game.PrivateCopy();
        (copy.RoundDescription.BooleanReply, copy.RoundDescription.IntegerReply) = (true, step);
        CompleteAction(copy, copy.Players[playerId], new QLNDummyMessageManager());
        return copy;
    }

    /// <summary>Whether only the end of the turn follows the open question, whichever of its answers is given.</summary>
    public static bool IsLastQuestion(Game game)
    {
        var player = game.Players[game.CurrentPlayer];
        return game.RoundDescription.ActionToComplete switch
        {
            OptionalAction            => EndsWith(0),
            SelectActionAction choice => Enumerable.Range(0, choice.ActionsToSelectFrom.Count).Where(step => Offers.Include(game, player, step)).All(EndsWith),
            // On the standard board, and with the organizer, the row brings its gift at once. That may be a visitor of choice.
            WakeUpChartAction rows when !game.HasOption(LorvaneOptions.ExtendedBoard) || rows.FromCard == SpecificCardType.S_Organizer
                => Enumerable.Range(1, game.WakeUpChart.Length - 1).Where(row => game.WakeUpChart[row] == Guid.Empty).All(EndsWith),
            _                         => game.RoundDescription.EnqueuedActions is [EndTurnAction, ..],
        };

        bool EndsWith(int step) => Accept(game, player.Id, step).RoundDescription.ActionToComplete is EndTurnAction;
    }

    /// <summary>Whether a gain would be lost: the income can't rise, or the crush pad has no place for the grape.</summary>
    public static bool IsLost(QLNActionBase gain, Player player) => gain switch
    {
        ChangeResidualPaymentAction { Amount: > 0 } => player.ResidualPayment >= Player.MaxResidualPayment,
        EarnCrushedAction { CrushedType: CrushedType.Any, Value: var value } =>
            HighestRoomForGrape(player, CrushedType.Red, value) < 1 && HighestRoomForGrape(player, CrushedType.White, value) < 1,
        EarnCrushedAction grape => HighestRoomForGrape(player, grape.CrushedType, grape.Value) < 1,
        _ => false,
    };

    /// <summary>Whether the game's rules don't offer a step because it only brings what is lost, or costs something for that alone.</summary>
    public static bool IsInVain(QLNActionBase step, Game game, Player player)
    {
        if (!RulesChange.NothingInVain.In(game) || RulesChange.GainsMayBeLost.In(game))
            return false;
        foreach (var gain in step.FollowUpActions)
            if (!IsLost(gain, player))
                return false;
        return step.FollowUpActions.Count > 0 || IsLost(step, player);
    }

    /// <summary>Whether the trade that is asked for is the second one, which a place adds as its bonus.</summary>
    public static bool IsSecondTrade(Game game)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        return game is { LastActionSpaceVisited: ActionSpaceType.S_TradeOneForOne, LastActionSpaceIndex: 1 }
            && !queue.Take(EndOfThisTurn(queue)).Any(step => step is TradeOneForOneAction);
    }

    /// <summary>How many wines the player may still make after the one that is asked for, each from at least one grape.</summary>
    public static int WinesToCome(Game game, Player player)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        List<QLNActionBase>? offered = game.RoundDescription.ActionToComplete switch
        {
            MakeWineAction                                 => [],
            OptionalAction { Action: MakeWineAction wine } => wine.FollowUpActions,      // which are queued when it is accepted
            _                                              => null,
        };
        if (offered == null)
            return 0;

        var grapesLeft = player.RedGrapes.Concat(player.WhiteGrapes).Count(lies => lies) - 1;
        return Math.Min(queue.Take(EndOfThisTurn(queue)).Concat(offered).Sum(Wines), grapesLeft);

        static int Wines(QLNActionBase step) =>
            (step is MakeWineAction ? 1 : 0) + (step is OptionalAction offer ? Wines(offer.Action) : 0) + step.FollowUpActions.Sum(Wines);
    }
}
