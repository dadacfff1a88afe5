/*
 * Lists the answers to questions about planting, harvesting, uprooting and switching vines and
 * about trading fields, by trying each of the three fields in turn. A choice is encoded as
 * positions: a place in the hand, a field, or a vine's place within its field. Such positions fit
 * only the state they were listed from. When nothing is possible, planting answers with a
 * resignation, while the other questions throw through OrNoLegalMoves.
 */
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Vines and fields.
partial class BaseQLNAI
{
    public static List<AIActionHolder> GetAllPlantActions(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, Game game)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        for (var i = 0; i < player.CardHand.Count; i++)
        {
            // The precondition is told the card but no field, so each field is tested on its own
            // below.
            if (game.AllCards[(int)player.CardHand[i]] is not VineCard vine || !Holds(new CanPlantSpecificVinePrecondition
                { VineCard = vine, IgnoreFieldValue = ignoreFieldValue, IgnorePrerequisites = ignorePrerequisites }, game, player))
                continue;

            // A hidden vine has no value to add up, so one point of room is enough. A field worth
            // 6 that holds 5 takes a hidden vine, but not a known one of 2.
            var needed = vine.SpecificCardType == SpecificCardType.V_Unknown ? 1 : vine.GetTotalValue();
            // The card built on a field lies in slot field + 2, and a field that carries one can't
            // be planted.
            for (var field = 0; field < 3; field++)
                if (player.FieldsAvailable[field] && player.StructureCards[field + 2] == null
                    && (ignoreFieldValue || ActionController.FieldValue(field) - player.TotalFieldValue(game, field, false) >= needed))
                    moves.Add(Integers([i, field]));
        }
        return moves.Count > 0 ? moves : [Resign()];
    }

    public static List<AIActionHolder> GetAllHarvestActionActions(Guid playerId, Game game)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        for (var field = 0; field < 3; field++)
            if (!player.FieldsHarvestedThisYear[field] && player.FieldsVine[field].Count > 0)
                moves.Add(Integer(field));
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectVineToUprootActions(Guid playerId, Game game, int amount)
    {
        var fields = game.Players[playerId].FieldsVine;
        var vines = new List<(int, int)>();
        for (var field = 0; field < 3; field++)
            for (var i = 0; i < fields[field].Count; i++)
                vines.Add((field, i));

        // Each answer is a flat list of field and index pairs, built from sets of the given
        // amount.
        var moves = new List<AIActionHolder>();
        FindValidPairCombinations(moves, vines, amount);
        return OrNoLegalMoves(moves);
    }

    public static List<AIActionHolder> GetAllSelectVinesToSwitchActions(Guid playerId, Game game)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        // The second field is always the higher one, so each pair of fields comes up once (0-1,
        // 0-2, 1-2) and no swap stays within a field.
        for (var first = 0; first < 2; first++)
            for (var i = 0; i < player.FieldsVine[first].Count; i++)
                for (var second = first + 1; second < 3; second++)
                    for (var j = 0; j < player.FieldsVine[second].Count; j++)
                    {
                        // The first field changes by gain and the second by its negative. Giving a
                        // 3 from the first for a 1 from the second makes gain -2, so the second
                        // needs room for 2 more.
                        var gain = Value(second, j) - Value(first, i);
                        if (gain <= Room(first) && -gain <= Room(second))
                            moves.Add(Integers([first, i, second, j]));
                    }
        return OrNoLegalMoves(moves);

        // Room is negative when a field was planted beyond its value. A field at -1 then takes
        // part only in swaps that lower it by at least 1.
        int Room(int field) => ActionController.FieldValue(field) - player.TotalFieldValue(game, field, false);
        int Value(int field, int i)
        {
            var vine = (VineCard)game.AllCards[(int)player.FieldsVine[field][i]];
            return vine.Red + vine.White;
        }
    }

    public static List<AIActionHolder> GetAllSelectBuySellFieldActions(Guid playerId, Game game)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        // One answer means selling an owned field, which must be empty, or buying one not owned,
        // for which lira equal to its value is enough. A structure card on the field rules out
        // both.
        for (var field = 0; field < 3; field++)
            if (player.StructureCards[field + 2] == null
                && (player.FieldsAvailable[field] ? player.FieldsVine[field].Count == 0 : player.Lira >= ActionController.FieldValue(field)))
                moves.Add(Integer(field));
        return OrNoLegalMoves(moves);
    }
}
