/*
 * Lists the answers a computer player can give when asked to end a turn, take an offer, or pick
 * actions, cards, opponents, parents or stars. Many answers are positions, in the hand, in the
 * list of actions or in PlayerGuidsSorted, so they hold only while that order stays the same.
 * Single picks are collected in a loop; sets come from FindValidCombinations. MayRun filters
 * actions and visitor cards by the present position. An empty result usually goes through
 * OrNoLegalMoves, but GetAllSelectActionActions resigns and GetAllSelectCardToDraftActions returns
 * it as it is.
 */
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Turns, offers, alternatives, cards, opponents, parents and stars.
partial class BaseQLNAI
{
    public static List<AIActionHolder> GetAllEndTurnActions(Guid playerId, Game game) =>
        [new() { ActionIdentifier = TurnEnd, Arguments = [] }];

    public static List<AIActionHolder> GetAllOptionalActions(Guid playerId, QLNActionBase? action, Game game) =>
        [Boolean(true), Boolean(false)];

    public static List<AIActionHolder> GetAllSelectActionActions(Guid playerId, List<QLNActionBase> actions, Game game)
    {
        // A move holds the index into actions, not a count of the possible ones: if the first and
        // third can run, the moves are 0 and 2.
        var moves = PossibleAlternatives(playerId, actions, game).ConvertAll(Integer);
        return moves.Count > 0 ? moves : [Resign()];
    }

    public static List<AIActionHolder> GetAllSelectTwoActionsActions(Guid playerId, List<QLNActionBase> actions, Game game)
    {
        var moves = new List<AIActionHolder>();
        // The order within a pair does not matter, so three possible alternatives give three
        // moves. A single one gives none.
        FindValidCombinations(moves, PossibleAlternatives(playerId, actions, game), 2);
        return OrNoLegalMoves(moves);
    }

    static List<int> PossibleAlternatives(Guid playerId, List<QLNActionBase> actions, Game game)
    {
        var possible = new List<int>();
        for (var i = 0; i < actions.Count; i++)
            if (MayRun(actions[i], game, game.Players[playerId], soldatoPaid: true))
                possible.Add(i);
        return possible;
    }

    public static List<AIActionHolder> GetAllPlayVisitorActions(Guid playerId, Game game, CardType cardType)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        for (var i = 0; i < player.CardHand.Count; i++)
            if (game.AllCards[(int)player.CardHand[i]] is VisitorCard card && card.CardType == cardType
                && MayRun(card.Action, game, player, soldatoPaid: true))
                moves.Add(Integer(i));
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectDiscardsActions(
        Guid playerId, int amount, CardType cardType, Game game, int minimumDiscardIndex)
    {
        var hand = game.Players[playerId].CardHand;
        var cards = new List<int>();
        // Starting here keeps the cards before minimumDiscardIndex out of the choice, while the
        // numbers remain positions in the whole hand.
        for (var i = minimumDiscardIndex; i < hand.Count; i++)
            if (game.AllCards[(int)hand[i]].IsOfType(cardType))
                cards.Add(i);

        var moves = new List<AIActionHolder>();
        // Five fitting cards and an amount of 2 give 10 moves. For 5 out of 20 there are 15504
        // sets, of which every 15th is taken. An amount of 0 gives one move with an empty set.
        FindValidCombinations(moves, cards, amount);
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectOpponentsActions(Guid playerId, Game game, int maxAmount, List<Guid>? allowedOpponents)
    {
        var seats = new List<int>();
        // Without a list of allowed opponents all of them count, since null != false holds; an
        // empty list allows nobody.
        for (var seat = 0; seat < game.PlayerGuidsSorted.Count; seat++)
            if (game.PlayerGuidsSorted[seat] is var id && id != playerId && allowedOpponents?.Contains(id) != false)
                seats.Add(seat);

        var moves = new List<AIActionHolder>();
        // Three opponents and a maxAmount of 2 give 3 + 3 = 6 moves. Sizes above the number of
        // seats found add nothing.
        for (var amount = 1; amount <= maxAmount; amount++)
            FindValidCombinations(moves, seats, amount);
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectNumberOfOpponentsActions(Guid playerId, Game game, int maxAmount)
    {
        var moves = new List<AIActionHolder>();
        for (var amount = 1; amount <= maxAmount; amount++)
            moves.Add(Integer(amount));
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectParentActions() => [Integer(0), Integer(1)];

    public static List<AIActionHolder> GetAllSelectBothParentActions() =>
        [Integers([0, 0]), Integers([0, 1]), Integers([1, 0]), Integers([1, 1])];

    public static List<AIActionHolder> GetAllSelectCardToDraftActions(Guid playerId, Game game)
    {
        var moves = new List<AIActionHolder>();
        // Without cards to draft Count is null, the comparison is false and the list stays empty.
        for (var i = 0; i < game.Players[playerId].CardsToDraft?.Count; i++)
            moves.Add(Integer(i));
        return moves;
    }

    /// <summary>Stars come from the supply (-1) first, and are moved once it is empty. A star may stay where it is, and one such move stands for all.</summary>
    public static List<AIActionHolder> GetAllPlaceOrMoveStarActions(Guid playerId, Game game)
    {
        var moves = new List<AIActionHolder>();
        // Shared by the calls of AddFrom. With three regions and stars in 0 and 2, region 0 offers
        // all three targets and region 2 only the other two, so 5 moves; under the older rules
        // there are 6.
        var mayStay = true;
        if (game.Players[playerId].Stars > 0)
            AddFrom(-1);
        else
            for (var region = 0; region < game.StarsInRegions.Length; region++)
                if (game.StarsInRegions[region][playerId] > 0)
                    AddFrom(region);
        return OrNoLegalMoves(moves);

        // The -1 of the supply equals no region, so each region is a target. The flag may change
        // only after the loop, or the first region could not offer to stay either.
        void AddFrom(int source)
        {
            for (var target = 0; target < game.StarsInRegions.Length; target++)
                if (target != source || mayStay)
                    moves.Add(Integers([source, target]));

            // Under older rules each of them can bring something.
            mayStay &= source < 0 || !RulesChange.StarMayStay.In(game);
        }
    }
}
