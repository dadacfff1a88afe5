/*
 * Carries out visitor cards and a few card effects whose steps depend on opponents, the board or
 * the player's holdings. An Execute method either queues its steps and continues, or registers a
 * question with Await and leaves the rest to its Complete method, which reads the reply from the
 * round description. Where no real choice exists, the Execute method fills in the reply itself and
 * completes at once, so both ways pass the same checks. Steps act for whichever player the last
 * change of player brought in, so a detour to an opponent has to lead back. If the opponent must
 * answer, the current player's turn has to end first, because only one player can be awaited.
 */
namespace korvo.Logic.QLN;

/// <summary>
/// Visitors that need more than the general steps: they bring in other players, look at the board or compose a choice.
/// Most only write their steps to the front of the queue. What is put there last runs first, so read them from the end.
/// </summary>
static partial class ActionController
{
    /// <summary>
    /// Also decides when the governor has to ask: with up to four players at the table there are at
    /// most three opponents, so all of them are taken.
    /// </summary>
    const int MostHelpers = 3;

    /// <summary>
    /// For steps that need no answer, such as a payment. The player who is awaited stays awaited,
    /// and no end of turn is needed for the visit.
    /// </summary>
    static ChangePlayerAction TurnTo(Guid id) => new() { NewId = id };

    /// <summary>
    /// For a player who has to decide something. AwaitInput throws if somebody else is still
    /// awaited, so an EndTurnAction must have run before this step.
    /// </summary>
    static ChangePlayerAction AwaitedTurnTo(Guid id) => new() { NewId = id, AddToWaitingForPlayer = true };

    /// <summary>
    /// Runs as change of player, step, end of turn. The closing EndTurnAction releases the player
    /// again, so several of these can follow one another.
    /// </summary>
    static void RunInOwnTurn(Guid id, QLNActionBase step, Game game)
    {
        RunNext(new EndTurnAction(), game);
        RunNext(step, game);
        RunNext(AwaitedTurnTo(id), game);
    }

    static void ExecuteBankerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // With A playing against B and C, seated in that order, the queue runs: A's turn ends, C
        // decides, B decides, A is back and earns 5 lira. The opponents act in reverse seat order
        // because each is put in front of the one before.
        RunNext(new EarnLiraAction { Amount = 5 }, game);
        RunNext(AwaitedTurnTo(player.Id), game);
        foreach (var opponent in game.PlayerGuidsSorted)
            if (opponent != player.Id)
                RunInOwnTurn(opponent, new EarnScoreAction
                {
                    Amount = -1,
                    Optional = true,
                    FromCard = SpecificCardType.S_Banker,
                    Preconditions = [new MinScorePrecondition { Amount = game.MinimumScore + 1 }],
                    FollowUpActions = [new EarnLiraAction { Amount = 3 }],
                }, game);
        // Queued last, so it runs first and releases the player before the first opponent is
        // awaited.
        RunNext(new EndTurnAction(), game);
        DoFollowupAction(action, game, player, port);
    }

    // The banker asks nobody but the opponents, each with a question of its own.
    static void CompleteBankerAction(Game game, Player player, IQLNMessageManager port) => throw new NotImplementedException();

    static void ExecuteVendorAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // The player's own draws come after all opponents have answered, in the order vine, order,
        // winter visitor.
        RunNext(Draw(CardType.WinterVisitorCard), game);
        RunNext(Draw(CardType.OrderCard), game);
        RunNext(Draw(CardType.VineCard), game);
        RunNext(AwaitedTurnTo(player.Id), game);
        foreach (var opponent in game.PlayerGuidsSorted)
            if (opponent != player.Id)
                RunInOwnTurn(opponent, new DrawAction
                {
                    CardType = CardType.SummerVisitorCard,
                    Amount = 1,
                    Optional = true,
                    FromCard = SpecificCardType.S_Vendor,
                }, game);
        RunNext(new EndTurnAction(), game);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>Turns up the top card of every deck and lets the player take two of the discard piles' top cards.</summary>
    static void ExecuteCaravanAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // Index of the place right behind the hand, where a turned card lands. Each card is
        // discarded before the next is drawn, so the same index serves every pile. With 4 cards in
        // hand and 2 new ones it is 6, as the hand then fills places 0 to 5.
        var drawnCard = player.CardHand.Count;
        var steps = new List<QLNActionBase>(12);
        var piles = new List<QLNActionBase>(DrawableCards.Length);
        if (!player.IsAI)
        {
            // With this step the cards drawn so far join the hand, before the first pile is turned.
            steps.Add(new EndTurnAction { KeepPlayer = true });
            foreach (var cards in player.NewCards.Values)
                drawnCard += cards.Count;
        }
        foreach (var type in DrawableCards)
        {
            // An empty pile gets neither a draw nor a discard, which would otherwise hit a wrong
            // index, and it is not offered in the choice either.
            if (CardsLeft(game, type) == 0)
                continue;
            steps.Add(new DrawAction { CardType = type, Amount = 1, Instant = true, NoAnimation = true, NoMercado = type == CardType.OrderCard });
            steps.Add(new DiscardAction { handIndexes = [drawnCard] });
            piles.Add(new TakeFromDiscardAction { CardType = type });
        }
        steps.Add(new SelectTwoActionsAction { ActionsToSelectFrom = piles, FromCard = SpecificCardType.W_Caravan });

        // Inserted as a block, so these steps run in the order in which they were added, unlike
        // steps queued one by one with RunNext.
        game.RoundDescription.EnqueuedActions.InsertRange(0, steps);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecutePoliticianAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // Only a score below zero brings the lira; at exactly 0 the player draws a vine, a summer
        // visitor and an order, in that order.
        if (player.Score < 0)
            RunNext(new EarnLiraAction { Amount = 6 }, game);
        else
        {
            RunNext(new DrawAction { CardType = CardType.OrderCard, Amount = 1, FromCard = SpecificCardType.W_Politician }, game);
            RunNext(new DrawAction { CardType = CardType.SummerVisitorCard, Amount = 1, FromCard = SpecificCardType.W_Politician }, game);
            RunNext(new DrawAction { CardType = CardType.VineCard, Amount = 1, FromCard = SpecificCardType.W_Politician }, game);
        }
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>The player in the seat before must choose what to lose.</summary>
    static void ExecuteQueenAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var seats = game.PlayerGuidsSorted;
        var seat = seats.IndexOf(player.Id);
        // Seat 0 wraps round to the last seat; with two players this is the other one in both
        // cases.
        var victim = seats[seat > 0 ? seat - 1 : seats.Count - 1];

        // The queue runs: the player's turn ends, the victim chooses in a turn of their own, then
        // the player is back and awaited again.
        RunNext(AwaitedTurnTo(player.Id), game);
        RunInOwnTurn(victim, new SelectActionAction
        {
            FromCard = SpecificCardType.W_Queen,
            ActionsToSelectFrom =
            [
                new EarnScoreAction
                {
                    Amount = -1,
                    Preconditions = [new MinScorePrecondition { Amount = game.MinimumScore + 1 }],
                },
                new DiscardAction
                {
                    Amount = 2,
                    GiftToPlayerId = player.Id,
                    Preconditions = [new HasMinCardsPrecondition { Amount = 2 }],
                },
                new EarnLiraAction
                {
                    Amount = -3,
                    Preconditions = [new MinLiraPrecondition { Amount = 3 }],
                    FollowUpActions = [TurnTo(player.Id), new EarnLiraAction { Amount = 3 }, TurnTo(victim)],
                },
            ],
        }, game);
        RunNext(new EndTurnAction(), game);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>Offers the actions of the seasons before this one.</summary>
    static void ExecuteManagerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // The extended board starts its year in spring, the standard one in summer. In that first
        // season there would be nothing earlier to offer.
        if (game.GamePhase == (game.HasOption(LorvaneOptions.ExtendedBoard) ? GamePhase.SpringPhase : GamePhase.SummerPhase))
            throw new RuleException("Can't be played in first season");

        // The board lists its spaces season by season.
        var earlier = new List<QLNActionBase>();
        foreach (var space in game.ActionSpaces)
        {
            // Stopping at the first space of the current season is enough only as long as the
            // spaces stay sorted by season.
            if (space.Season >= game.CurrentSeason())
                break;
            earlier.Add(space.ExtraWorkerFieldAction);
        }
        RunNext(new SelectActionAction { ActionsToSelectFrom = earlier, FromCard = SpecificCardType.W_Manager }, game);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>Up to three opponents hand over a summer visitor; who has none is worth a point.</summary>
    static void ExecuteGovernorAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // Needed even if nobody is asked, because the completion takes its action from
        // ActionToComplete.
        Await(action, ReplyType.IntegerList, game);
        if (game.PlayerGuidsSorted.Count > MostHelpers + 1)
        {
            Ask(game, port);
            return;
        }

        // The reply holds seat numbers, not ids: with three players and the player in seat 1 it
        // becomes [0, 2].
        var opponents = new List<int>(MostHelpers);
        for (var seat = 0; seat < game.PlayerGuidsSorted.Count; seat++)
            if (game.PlayerGuidsSorted[seat] != player.Id)
                opponents.Add(seat);
        game.RoundDescription.IntegerListReply = opponents;
        CompleteAction(game, player, port);
    }

    static void CompleteGovernorAction(Game game, Player player, IQLNMessageManager port)
    {
        var seats = game.RoundDescription.IntegerListReply;
        CheckOpponents(seats, MostHelpers, "Can't pick yourself", game, player);

        // Nothing changes hands while counting, so the same test picks the same opponents again in
        // the loop below.
        var withoutVisitor = 0;
        foreach (var seat in seats)
            if (!HoldsCard(game, game.Players[game.PlayerGuidsSorted[seat]], CardType.SummerVisitorCard))
                withoutVisitor++;

        // Queued before the turns of the opponents and therefore earned after them, when the
        // player is back. If nobody holds a summer visitor, no turn changes and the points come at
        // once.
        if (withoutVisitor > 0)
            RunNext(new EarnScoreAction { Amount = withoutVisitor }, game);
        if (withoutVisitor < seats.Count)
        {
            RunNext(AwaitedTurnTo(player.Id), game);
            foreach (var seat in seats)
            {
                var opponent = game.Players[game.PlayerGuidsSorted[seat]];
                if (HoldsCard(game, opponent, CardType.SummerVisitorCard))
                    RunInOwnTurn(opponent.Id, new DiscardAction { Amount = 1, CardType = CardType.SummerVisitorCard, GiftToPlayerId = player.Id }, game);
            }
            RunNext(new EndTurnAction(), game);
        }
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    /// <summary>Gives 2 lira to each guest, for a point a guest.</summary>
    static void ExecuteWeddingPartyAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        // The card's own record is shared by all copies of the game, so the limit goes into a new one.
        var guests = Math.Min(Math.Min(player.Lira / 2, game.PlayerGuidsSorted.Count - 1), 3);
        Await(new WeddingPartyAction { MaxAmount = guests, FromCard = action.FromCard }, ReplyType.IntegerList, game);
        if (game.PlayerGuidsSorted.Count > 2)
        {
            Ask(game, port);
            return;
        }
        // With two players the seats are 0 and 1, so 1 minus the own seat is the opponent's.
        game.RoundDescription.IntegerListReply = [1 - game.PlayerGuidsSorted.IndexOf(player.Id)];
        CompleteAction(game, player, port);
    }

    static void CompleteWeddingPartyAction(Game game, Player player, IQLNMessageManager port)
    {
        var party = (WeddingPartyAction)game.RoundDescription.ActionToComplete!;
        var seats = game.RoundDescription.IntegerListReply;
        if (game.RoundDescription.ReplyType == ReplyType.Integer)
            throw new RuleException("This shouldn't be used anymore");
        if (seats.Count == 0)
            throw new RuleException("Wrong number of opponents selected");
        // The limit was fixed when the card was played and travels in the action, so the reply is
        // held to what the player could afford then.
        CheckOpponents(seats, party.MaxAmount, "Can't give to yourself", game, player);

        // For guests in seats 1 and 2 the queue runs: seat 2 gets 2 lira, seat 1 gets 2 lira, back
        // to the player, who pays 4 lira and earns 2 points. Nobody has to answer, so plain
        // changes of player will do.
        RunNext(new EarnScoreAction { Amount = seats.Count }, game);
        RunNext(new EarnLiraAction { Amount = -2 * seats.Count }, game);
        RunNext(TurnTo(player.Id), game);
        foreach (var seat in seats)
        {
            RunNext(new EarnLiraAction { Amount = 2 }, game);
            RunNext(TurnTo(game.PlayerGuidsSorted[seat]), game);
        }
        DoFollowupAction(party, game, player, port);
    }

    /// <summary>
    /// Checks a reply of seat numbers before anything is queued. It sets no lower limit; the
    /// wedding party, which needs at least one guest, tests that itself.
    /// </summary>
    static void CheckOpponents(List<int> seats, int most, string notYourself, Game game, Player player)
    {
        if (seats.Count > most)
            throw new RuleException("Wrong number of opponents selected");
        for (var i = 0; i < seats.Count; i++)
        {
            if (game.PlayerGuidsSorted[seats[i]] == player.Id)
                throw new RuleException(notYourself);
            // IndexOf finds the first occurrence, so a repeated seat shows up at its second place:
            // in [2, 0, 2] the last entry is found at 0, not at 2.
            if (seats.IndexOf(seats[i]) != i)
                throw new RuleException("Can't select the same opponent twice");
        }
    }

    /// <summary>Asks whether to use the oracle's bonus on the draw that waits in the queue.</summary>
    static void ExecuteOracleAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Bool, game);
        player.OracleAsked = true;
        Ask(game, port);
    }

    static void CompleteOracleAction(Game game, Player player, IQLNMessageManager port)
    {
        // The answer is stored on the player before the queue goes on, so the waiting draw comes
        // after it.
        player.OracleAccepted = game.RoundDescription.BooleanReply;
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    /// <summary>A tour has been given: the fountain's owner profits, and the player's own tasting room once a year.</summary>
    static void ExecuteTastingRoomAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        foreach (var id in game.PlayerGuidsSorted)
        {
            // The player's own fountain pays nothing for their own tour. The search ends at the
            // first other owner, so a tour pays at most 1 lira.
            if (id == player.Id || !game.Players[id].HasStructureCard(SpecificCardType.T_Fountain))
                continue;
            RunNext(TurnTo(player.Id), game);
            RunNext(new EarnLiraAction { Amount = 1, FromCard = SpecificCardType.T_Fountain }, game);
            RunNext(TurnTo(id), game);
            break;
        }

        // The use is only spent when a point is earned: a tour given without any wine leaves it
        // open for a later one.
        if (player.Buildings[(int)StructureType.TastingRoom] && !player.TastingRoomUsed && player.HasAnyWine())
        {
            player.TastingRoomUsed = true;
            // Scored directly and not through a queued step, so the point counts before the
            // fountain's lira and the message has to be sent here.
            player.Score++;
            port.DisplayEarnScore(player.Id, 1);
        }
        DoFollowupAction(action, game, player, port);
    }
}
