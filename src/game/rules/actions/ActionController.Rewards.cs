/*
 * Handles rewards that involve the map or other players, mostly by inserting further steps into
 * EnqueuedActions instead of carrying them out. Because steps go in at or near the front, the code
 * often builds the queue backwards, and the indexes are part of the rules. Offers to opponents run
 * from a start step to an end step, which share InOpponentAction and two counters on the game.
 * GiftingPlayer carries a player's id from one step to a later one, for offers as well as for the
 * innkeeper worker. Questions are split into an Execute half that asks and a Complete half that
 * checks the answer.
 */
namespace korvo.Logic.QLN;

/// <summary>Stars on the map, offers to opponents, the innkeepers and the trading space.</summary>
static partial class ActionController
{
    static void ExecutePlaceOrMoveStarAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    /// <summary>
    /// The answer is a pair of region indexes, from and to, where a negative from means a new star
    /// out of the player's supply. A player with stars left must place one, and a player without
    /// any must move one. All checks come before the first change, so a refused answer leaves the
    /// map as it was.
    /// </summary>
    static void CompletePlaceOrMoveStarAction(Game game, Player player, IQLNMessageManager port)
    {
        var answer = game.RoundDescription.IntegerListReply;
        if (answer.Count != 2)
            throw new RuleException("A star needs a place to come from and a region to go to");
        var (from, to) = (answer[0], answer[1]);
        var regions = game.StarsInRegions;
        var isNew = from < 0;
        if (!isNew && player.Stars > 0)
            throw new RuleException("Should be placing star instead of moving");
        if (isNew && player.Stars == 0)
            throw new RuleException("Need to move a star");
        // from is tested only against the upper end, since a negative value is the sign for a new
        // star. The next check skips the lookup for the same reason.
        if (to < 0 || to >= regions.Length || from >= regions.Length)
            throw new RuleException("Invalid region");
        if (!isNew && regions[from].GetValueOrDefault(player.Id) == 0)
            throw new RuleException("No star to move in this region");

        // A star that stays where it is brings nothing.
        if (from == to && RulesChange.StarMayStay.In(game))
        {
            DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
            return;
        }

        // The star is taken away before the target is counted. Under rules where from may equal to
        // and still get here, a count of 1 goes to 0 and back to 1.
        if (isNew)
            player.Stars--;
        else
            regions[from][player.Id]--;
        regions[to][player.Id] = regions[to].GetValueOrDefault(player.Id) + 1;

        // A new star brings the region's bonus. A moved one does so only for a player with
        // T_BanquetHall.
        if (isNew || player.HasStructureCard(SpecificCardType.T_BanquetHall))
            RunNext(RegionBonus((Regions)to), game);
        port.DisplayPlaceOrMoveStar(player.Id, from, to);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static QLNActionBase RegionBonus(Regions region) => region switch
    {
        Regions.Firenze  => Draw(CardType.WinterVisitorCard),
        Regions.Arezzo   => Draw(CardType.OrderCard),
        Regions.Pisa     => new EarnLiraAction { Amount = 2 },
        Regions.Siena    => new EarnLiraAction { Amount = 1 },
        Regions.Livorno  => Draw(CardType.SummerVisitorCard),
        Regions.Grosseto => Draw(CardType.VineCard),
        _                => Draw(CardType.StructureCard),
    };

    /// <summary>Offers a step to every opponent in a turn of its own, the last seat first, and then perhaps to the card's player.</summary>
    static void ExecuteRewardForOpponentActionStart(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // The end step clears these values, so one offer has to be finished before another can
        // start.
        if (game.InOpponentAction || game.OpponentActionCount != 0)
            throw new RuleException("Opponent action counter not reset");

        var start = (RewardForOpponentActionStart)action;
        var offered = start.OpponentAction!;
        var queue = game.RoundDescription.EnqueuedActions;
        game.InOpponentAction = true;
        game.GiftingPlayer = player.Id;

        // The queue is built from its far end. With seats A, B, C, D and B playing the card, it
        // finally reads: end turn, D, offer, end turn, C, offer, end turn, A, offer, end turn, B,
        // and then B's own offer if allowed.
        queue.Insert(0, new ChangePlayerAction { NewId = player.Id, AddToWaitingForPlayer = true });
        if (start.CanDoActionSelf && PreconditionController.CheckAllPreconditions(offered, game, player, true, false, null))
            queue.Insert(1, new OptionalAction { Action = offered, FromCard = action.FromCard });

        foreach (var id in game.PlayerGuidsSorted)
        {
            if (id == player.Id)
                continue;
            // An opponent who can't do the step gets no turn and counts as a refusal at once. The
            // end step needs this, because it expects each opponent to be counted exactly once.
            if (!PreconditionController.CheckAllPreconditions(offered, game, game.Players[id], true, false, null))
            {
                game.OpponentRefuseCount++;
                continue;
            }
            queue.Insert(0, new ChangePlayerAction { NewId = id, AddToWaitingForPlayer = true });
            queue.Insert(1, new OptionalAction { Action = offered, FromCard = action.FromCard });
            queue.Insert(2, new EndTurnAction());
        }
        queue.Insert(0, new EndTurnAction());
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteRewardForOpponentActionEnd(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // The 1 is the card's own player. With four players, two who accepted and one who refused
        // add up: 2 + 1 + 1 = 4.
        if (game.Players.Count != game.OpponentActionCount + game.OpponentRefuseCount + 1)
            throw new RuleException("Didn't capture all opponents' actions");

        var end = (RewardForOpponentActionEnd)action;
        var queue = game.RoundDescription.EnqueuedActions;
        // A MaxTimes of zero or less means no cap. With MaxTimes 2, three opponents who accepted
        // and a LiraAward of 2, takers is 2 and the gain is 4 lira.
        var takers = end.MaxTimes > 0 ? Math.Min(end.MaxTimes, game.OpponentActionCount) : game.OpponentActionCount;
        if (takers > 0)
        {
            if (end.LiraAward > 0)
                queue.Insert(0, new EarnLiraAction { Amount = end.LiraAward * takers });
            else if (end.ScoreAward > 0)
                queue.Insert(0, new EarnScoreAction { Amount = end.ScoreAward * takers });
            // Each card is a choice of its own, so two takers at an award of 2 give four
            // questions. They are inserted from index 0 on and so come before the lira or points
            // queued above.
            for (var i = 0; i < takers * end.GreenOrYellowAward; i++)
            {
                queue.Insert(i, new SelectActionAction
                {
                    FromCard = action.FromCard,
                    ActionsToSelectFrom = [Draw(CardType.VineCard), Draw(CardType.SummerVisitorCard)],
                });
            }
        }
        // MaxTimes does not limit this award: it is paid for each refusal and goes ahead of the
        // steps queued so far.
        if (end.ScoreAwardRefusal > 0 && game.OpponentRefuseCount > 0)
            queue.Insert(0, new EarnScoreAction { Amount = end.ScoreAwardRefusal * game.OpponentRefuseCount });

        // Cleared only after the awards have been worked out from the counters.
        game.InOpponentAction = false;
        game.OpponentActionCount = 0;
        game.OpponentRefuseCount = 0;

        AwaitInput(game, player.Id);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>The winter visitor: the top cards of two discard piles.</summary>
    static void ExecuteInnkeeperAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var piles = new List<QLNActionBase>(DrawableCards.Length);
        foreach (var type in DrawableCards)
            if (game.DiscardPile(type) is { Count: > 0 })
                piles.Add(new TakeFromDiscardAction { CardType = type });

        RunNext(new SelectTwoActionsAction { ActionsToSelectFrom = piles, FromCard = SpecificCardType.W_Innkeeper }, game);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>The special worker: one lira to an opponent on the same space, for a visitor from that hand.</summary>
    static void ExecuteInnkeeperWorkerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var guests = GuestsWithVisitors((InnkeeperWorkerAction)action, game);
        // Without a possible guest the step is followed up at once, and neither Await nor Ask is
        // reached.
        if (guests.Count == 0)
        {
            DoFollowupAction(action, game, player, port);
            return;
        }
        Await(action, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    static void CompleteInnkeeperWorkerAction(Game game, Player player, IQLNMessageManager port)
    {
        var visit = (InnkeeperWorkerAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        if (answer.Count != 1)
            throw new RuleException("Must select 1 opponent");
        // The answer is a seat index, not an id. An index outside the seats doesn't throw here but
        // goes on to the check below, where Contains comes first so that Players is only looked up
        // for an allowed opponent.
        var victim = answer[0] >= 0 && answer[0] < game.PlayerGuidsSorted.Count ? game.PlayerGuidsSorted[answer[0]] : Guid.Empty;
        if (!visit.AllowedOpponents.Contains(victim) || !HoldsCard(game, game.Players[victim], CardType.AnyVisitor))
            throw new RuleException("Can't select this opponent");

        // Not noted in the visit itself: a game shares it with its copies.
        game.GiftingPlayer = victim;

        var queue = game.RoundDescription.EnqueuedActions;
        queue.Insert(0, new ChooseWinterOverSummerAction { victimPlayerId = victim });
        if (RulesChange.InnkeeperPaysTheHost.In(game))
        {
            // These four go in front of the choice: the player pays, the turn passes to the
            // victim, who gets the lira, and then comes back. Paying first means that a player
            // with 0 lira fails in ExecuteEarnLiraAction before the victim has received anything.
            queue.Insert(0, new EarnLiraAction { Amount = -1 });
            queue.Insert(1, new ChangePlayerAction { NewId = victim });
            queue.Insert(2, new EarnLiraAction { Amount = 1 });
            queue.Insert(3, new ChangePlayerAction { NewId = player.Id });
        }
        DoFollowupAction(visit, game, player, port);
    }

    static void ExecuteChooseWinterOverSummerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var round = game.RoundDescription;
        Await(action, ReplyType.Bool, game);

        var victim = game.Players[game.GiftingPlayer];
        var summer = HoldsCard(game, victim, CardType.SummerVisitorCard);
        var winter = HoldsCard(game, victim, CardType.WinterVisitorCard);
        if (!summer && !winter)
            throw new RuleException("Opponent has no visitors");
        // Only a hand with both kinds needs a question. Otherwise winter itself is the answer:
        // true if the victim has just winter visitors, false if just summer ones.
        if (summer && winter)
        {
            Ask(game, port);
            return;
        }
        round.BooleanReply = winter;
        CompleteAction(game, player, port);
    }

    static void CompleteChooseWinterOverSummerAction(Game game, Player player, IQLNMessageManager port)
    {
        var kind = game.RoundDescription.BooleanReply ? CardType.WinterVisitorCard : CardType.SummerVisitorCard;
        var hand = game.Players[game.GiftingPlayer].CardHand;
        // The execute half settles on a kind the victim holds or asks only when both are there, so
        // count should be at least 1. With none, the search below would run off the end of the
        // hand.
        var count = 0;
        foreach (var card in hand)
            if (game.AllCards[(int)card].IsOfType(kind))
                count++;

        // A copy must not draw from the game's numbers: it takes the first card.
        var skip = game.Copy ? 0 : game.RandGenerator.Next(count);
        var index = 0;
        // skip goes down only on cards of the right kind, as || stops early on the others. In a
        // hand of summer, winter, order, winter with winter wanted and skip at 1, the search
        // passes index 1 and stops at 3.
        while (!game.AllCards[(int)hand[index]].IsOfType(kind) || skip-- > 0)
            index++;

        var queue = game.RoundDescription.EnqueuedActions;
        queue.Insert(0, new EndTurnAction { KeepPlayer = true });
        // Index is a position in the victim's hand as it is now, so no step placed ahead of this
        // one may change that hand.
        queue.Insert(1, new StealCardAction { Index = index, TargetId = game.GiftingPlayer });
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static void ExecuteTradeOneForAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // The price is chosen first, and the gain hangs on the whole choice as its follow-up, so
        // each price leads to the same four gains. The preconditions mirror the limits of the
        // steps they guard: a player needs one point above MinimumScore to pay one, as
        // ExecuteEarnScoreAction would throw below the minimum.
        game.RoundDescription.EnqueuedActions.Insert(0, new SelectActionAction
        {
            ActionsToSelectFrom =
            [
                new DiscardAction { Amount = 2, Preconditions = [new HasMinCardsPrecondition { Amount = 2 }] },
                new EarnLiraAction { Amount = -3, Preconditions = [new MinLiraPrecondition { Amount = 3 }] },
                new EarnScoreAction { Amount = -1, Preconditions = [new MinScorePrecondition { Amount = game.MinimumScore + 1 }] },
                new DiscardCrushedAction { Amount = 1, Preconditions = [new HasCrushedPrecondition { Amount = 1 }] },
            ],
            FollowUpActions =
            [
                new SelectActionAction
                {
                    ActionsToSelectFrom =
                    [
                        new DrawAction { Amount = 2 },
                        new EarnLiraAction { Amount = 3 },
                        new EarnScoreAction { Amount = 1 },
                        new EarnCrushedAction { Value = 1, CrushedType = CrushedType.Any },
                    ],
                },
            ],
        });
        DoFollowupAction(action, game, player, port);
    }
}
