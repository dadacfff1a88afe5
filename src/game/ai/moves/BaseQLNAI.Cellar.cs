/*
 * Lists the moves open to a computer player who makes, ages, sells, discards or gains grapes and
 * wines. Each public method reads the player's tokens from the Game and returns a list of
 * AIActionHolder; carrying a move out is left to others. Wines and Grapes turn the token arrays
 * into pairs of kind and value, from which FindValidPairCombinations and FindAllPairCombinations
 * build sets. A grape's kind is 0 for red and 1 for white, a wine's is its WineType number. Where
 * nothing is possible, the list goes through OrNoLegalMoves or is replaced by a fixed answer.
 */
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Grapes and wines. Tokens go by value first, then by kind.
partial class BaseQLNAI
{
    /// <summary>Each move makes one wine, for the lowest free place of its kind.</summary>
    public static List<AIActionHolder> GetAllMakeWineActions(
        Guid playerId, bool ignoreCellar, int minVal, bool supervisor, Game game, WineType mustBeType)
    {
        var player = game.Players[playerId];
        var (reds, whites) = (player.RedGrapes, player.WhiteGrapes);
        var moves = new List<AIActionHolder>();

        // One red grape must reach the target alone. With red wines at 3 and 4 and a minVal of 3
        // the target is 5, so each red grape from 5 to 9 is a move.
        if (Target(WineType.Red, 1) is { } red)
            for (var r = red; r <= 9; r++)
                if (reds[r])
                    moves.Add(Integers([0, r]));
        if (Target(WineType.White, 1) is { } white)
            for (var w = white; w <= 9; w++)
                if (whites[w])
                    moves.Add(Integers([1, w]));
        // The white grape makes up what the red one lacks: for a target of 6, a red 2 needs a
        // white of at least 4. Testing reds[r] in the inner condition skips values that the player
        // does not hold.
        if (Target(WineType.Blush, 4) is { } blush)
            for (var r = 1; r <= 9; r++)
                for (var w = Math.Max(1, blush - r); reds[r] && w <= 9; w++)
                    if (whites[w])
                        moves.Add(Integers([0, r, 1, w]));
        if (Target(WineType.Sparkling, 7) is { } sparkling)
            for (var r = 1; r <= 9; r++)
                if (reds[r])
                    AddSparkling(r, sparkling);
        return OrNoLegalMoves(moves);

        // Finds the lowest value not yet held that satisfies both the kind's minimum and minVal.
        // Null rules the kind out: another type is asked for, the places up to 9 are taken, or the
        // cellar is too small. The cellar limit is held against this value, not against the sum of
        // the grapes.
        int? Target(WineType kind, int lowest)
        {
            if (mustBeType != kind && mustBeType != WineType.Any)
                return null;

            var value = Math.Max(lowest, minVal);
            while (value <= 9 && player.HasWine(kind, value))
                value++;
            return value <= 9 && (ignoreCellar || value <= PreconditionController.CellarLimit(player)) ? value : null;
        }

        // Two red grapes and a white one. With a charmat tank one red does, told by a further number.
        void AddSparkling(int r, int target)
        {
            // s starts above r, so a pair of reds comes up once and no token is used twice. For a
            // target of 8, reds 2 and 3 need a white of at least 3.
            for (var s = r + 1; s <= 9; s++)
                for (var w = Math.Max(1, target - r - s); reds[s] && w <= 9; w++)
                    if (whites[w])
                        moves.Add(Integers([0, r, 0, s, 1, w]));
            // Offered on top of the moves with two reds. For a target of 7, a red 4 and a white 3
            // give [0, 4, 1, 3, 1].
            if (player.HasStructureCard(SpecificCardType.T_Charmat))
                for (var w = Math.Max(1, target - r); w <= 9; w++)
                    if (whites[w])
                        moves.Add(Integers([0, r, 1, w, 1]));
        }
    }

    public static List<AIActionHolder> GetAllSelectWineToAgeActions(Guid playerId, Game game)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        foreach (var (kind, value) in Wines(player, 1))
            if (ActionController.WineCanAge(player, (WineType)kind, value))
                moves.Add(Integers([kind, value]));
        // When no wine can age there is still one move, with -1 for both numbers.
        return moves.Count > 0 ? moves : [Integers([-1, -1])];
    }

    /// <summary>As many wines as may be named.</summary>
    public static List<AIActionHolder> GetAllSelectSpecificWinesToAgeActions(Guid playerId, Game game, int maxCount)
    {
        var wines = Wines(game.Players[playerId], 1);
        var moves = new List<AIActionHolder>();
        // The amount is cut to the wines at hand, since the search finds nothing when asked for
        // more than there are. With a maxCount of 0 or less, sets of any size from one up count:
        // three wines give 7 moves.
        if (maxCount > 0 && wines.Count > 0)
            FindValidPairCombinations(moves, wines, Math.Min(maxCount, wines.Count));
        else
            FindAllPairCombinations(moves, wines, dualList: false);
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectGrapesToSellActions(Guid playerId, Game game)
    {
        var moves = new List<AIActionHolder>();
        // Two grapes give three moves: either one, or both. Ten still give all 1023 sets; from
        // eleven on the search takes a sample.
        FindAllPairCombinations(moves, Grapes(game.Players[playerId], 1), dualList: true);
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectGrapesToDiscardActions(Guid playerId, int amount, int minVal, Game game)
    {
        var moves = new List<AIActionHolder>();
        // The search relies on the ascending order of Grapes to meet the lowest token of a colour
        // first. With reds 2 and 5, a white 3 and an amount of 2, it finds both reds, or red 2
        // with white 3, but not red 5 with white 3.
        FindValidPairCombinations(moves, Grapes(game.Players[playerId], minVal), amount, alwaysPickLowestValue: true);
        return OrNoLegalMoves(moves);
    }

    /// <summary>No for a red grape, yes for a white one.</summary>
    public static List<AIActionHolder> GetAllSelectGrapeToEarnActions(Guid playerId, int value, Game game)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        if (ActionController.HighestRoomForGrape(player, CrushedType.Red, value) > 0)
            moves.Add(Boolean(false));
        if (ActionController.HighestRoomForGrape(player, CrushedType.White, value) > 0)
            moves.Add(Boolean(true));
        // Without room for either colour the single answer is red.
        return moves.Count > 0 ? moves : [Boolean(false)];
    }

    public static List<AIActionHolder> GetAllSelectWineToDiscardActions(Guid playerId, WineType wineType, int minVal, Game game) =>
        LowestOfEachKind(game.Players[playerId], wineType, minVal);

    public static List<AIActionHolder> GetAllSelectWineTokenToSellActions(Guid playerId, Game game) =>
        LowestOfEachKind(game.Players[playerId], WineType.Any, 1);

    /// <summary>
    /// Gives at most one move for each kind, since a dearer wine of the same kind is not offered.
    /// The pattern drops the 0 with which LowestWine reports that there is none.
    /// </summary>
    static List<AIActionHolder> LowestOfEachKind(Player player, WineType wineType, int minValue)
    {
        var moves = new List<AIActionHolder>();
        for (var kind = WineType.Red; kind <= WineType.Sparkling; kind++)
            if ((wineType == kind || wineType == WineType.Any) && LowestWine(player, kind, minValue) is var value and > 0)
                moves.Add(Integers([(int)kind, value]));
        return OrNoLegalMoves(moves);
    }

    /// <summary>0 when the player holds none.</summary>
    static int LowestWine(Player player, WineType kind, int minValue)
    {
        for (var value = Math.Max(1, minValue); value <= 9; value++)
            if (player.HasWine(kind, value))
                return value;
        return 0;
    }

    static List<(int Kind, int Value)> Wines(Player player, int minValue)
    {
        var wines = new List<(int, int)>();
        for (var value = Math.Max(1, minValue); value <= 9; value++)
            for (var kind = WineType.Red; kind <= WineType.Sparkling; kind++)
                if (player.HasWine(kind, value))
                    wines.Add(((int)kind, value));
        return wines;
    }

    /// <summary>
    /// FindAllPairCombinations sorts keys 0 and 1 into its two lists and throws on any other.
    /// </summary>
    static List<(int Kind, int Value)> Grapes(Player player, int minValue)
    {
        var grapes = new List<(int, int)>();
        for (var value = Math.Max(1, minValue); value <= 9; value++)
        {
            if (player.RedGrapes[value])
                grapes.Add((0, value));
            if (player.WhiteGrapes[value])
                grapes.Add((1, value));
        }
        return grapes;
    }
}
