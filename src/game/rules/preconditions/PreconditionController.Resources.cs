/*
 * Checks what a player owns or could give up (lira, points, cards, grapes, a star), how many
 * discard piles hold cards, and which season it is. The tests stand alone, apart from HoldsCards
 * and HoldsGrapes, which count down an amount and stop as soon as it is reached. Where lira is
 * asked for, the assumptions and the fee of the space enter the sum, since that fee has to be paid
 * from the same money.
 */
namespace korvo.Logic.QLN;

// Lira, points, cards, grapes, stars, trades and the season.
partial class PreconditionController
{
    /// <summary>The player seated before the acting one can pay the queen: a point, 3 lira or 2 cards.</summary>
    public static bool EvaluateCanPlayQueenPrecondition(CanPlayQueenPrecondition precondition, Game game, Player activePlayer)
    {
        // The seat comes from PlayerGuidsSorted but picks from Players, so both must keep the same
        // order. Seat 0 wraps round to the last player.
        var seat = game.PlayerGuidsSorted.IndexOf(activePlayer.Id);
        var neighbour = game.Players.GetAt(seat > 0 ? seat - 1 : game.Players.Count - 1).Value;
        // The score must lie above the minimum, not on it, so that a point can still be lost.
        return neighbour.Score > game.MinimumScore || neighbour.Lira > 2 || neighbour.CardHand.Count > 1;
    }

    /// <summary>
    /// The fee is added to the price: an amount of 3 on a space with a fee of 1 needs 4 lira.
    /// </summary>
    public static bool EvaluateMinLiraPrecondition(
        MinLiraPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default) =>
        Lira(activePlayer, assumed) >= precondition.Amount + SpaceFee(precondition, game, activePlayer, assumed);

    public static bool EvaluateMinScorePrecondition(MinScorePrecondition precondition, Game game, Player activePlayer) =>
        activePlayer.Score >= precondition.Amount;

    public static bool EvaluateMinResidualPrecondition(MinResidualPrecondition precondition, Game game, Player activePlayer) =>
        activePlayer.ResidualPayment >= precondition.Amount;

    public static bool EvaluateHasStarPrecondition(HasStarPrecondition precondition, Game game, Player activePlayer) =>
        activePlayer.Stars >= 1;

    public static bool EvaluateHasCardTypePrecondition(HasCardTypePrecondition precondition, Game game, Player activePlayer) =>
        HoldsCards(game, activePlayer, precondition.CardType, precondition.NotSpecificCardType, precondition.Amount);

    public static bool EvaluateHasMinCardsPrecondition(HasMinCardsPrecondition precondition, Game game, Player activePlayer) =>
        HoldsCards(game, activePlayer, precondition.CardType, precondition.NotSpecificCardType, precondition.Amount);

    /// <summary>An amount below 1 still needs one card.</summary>
    static bool HoldsCards(Game game, Player player, CardType type, SpecificCardType except, int amount)
    {
        // The amount drops only for a card that matches, as the checks before it cut the condition
        // short. For an amount of 2, the first match leaves 1 and the second returns true. The
        // excepted card never counts.
        foreach (var id in player.CardHand)
            if (id != except && game.AllCards[(int)id].IsOfType(type) && --amount <= 0)
                return true;
        return false;
    }

    public static bool EvaluateDiscardPilesHaveCardsPrecondition(
        DiscardPilesHaveCardsPrecondition precondition, Game game, Player activePlayer)
    {
        // Counts piles with something in them, not cards: ten cards in one pile are still one
        // pile.
        var piles = 0;
        if (game.OrderDiscard.Count > 0)
            piles++;
        if (game.SummerVisitorDiscard.Count > 0)
            piles++;
        if (game.VineDiscard.Count > 0)
            piles++;
        if (game.WinterVisitorDiscard.Count > 0)
            piles++;
        return piles >= precondition.NumberOfPiles;
    }

    public static bool EvaluateHasCrushedPrecondition(HasCrushedPrecondition precondition, Game game, Player activePlayer) =>
        HoldsGrapes(activePlayer, precondition.Amount);

    public static bool EvaluateCanSellGrapePrecondition(CanSellGrapePrecondition precondition, Game game, Player activePlayer) =>
        HoldsGrapes(activePlayer, 1);

    static bool HoldsGrapes(Player player, int amount)
    {
        // A player has at most one grape of each colour and value, so this counts up to 18. As
        // with cards, an amount below 1 still needs one grape.
        for (var value = 1; value <= 9; value++)
        {
            if (player.RedGrapes[value] && --amount <= 0)
                return true;
            if (player.WhiteGrapes[value] && --amount <= 0)
                return true;
        }
        return false;
    }

    /// <summary>A point, two cards, 3 lira or a grape to give away.</summary>
    public static bool EvaluateCanTradeOneForOnePrecondition(
        CanTradeOneForOnePrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default) =>
        activePlayer.Score > game.MinimumScore
        || activePlayer.CardHand.Count > 1
        || Lira(activePlayer, assumed) >= 3 + SpaceFee(precondition, game, activePlayer, assumed)
        || HoldsGrapes(activePlayer, 1);

    /// <summary>
    /// FIRST depends on the board in play: spring with the extended board, otherwise summer. A
    /// season that names no single phase throws instead of giving an answer.
    /// </summary>
    public static bool EvaluateIsOrIsNotSeasonPrecondition(IsOrIsNotSeasonPrecondition precondition, Game game, Player activePlayer)
    {
        var phase = precondition.Season switch
        {
            Season.Spring => GamePhase.SpringPhase,
            Season.Summer => GamePhase.SummerPhase,
            Season.Fall => GamePhase.FallPhase,
            Season.Winter => GamePhase.WinterPhase,
            Season.FIRST => game.HasOption(LorvaneOptions.ExtendedBoard) ? GamePhase.SpringPhase : GamePhase.SummerPhase,
            Season.ANY => throw new RuleException("Why is this precondition used for an any season situation?"),
            _ => throw new RuleException("Season?"),
        };
        // Reads from left to right: the phases are compared first, and IsNot then turns the result
        // round. In summer, a precondition for summer gives true, and with IsNot false.
        return game.GamePhase == phase != precondition.IsNot;
    }
}
