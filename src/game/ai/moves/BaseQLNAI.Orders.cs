using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Wine orders: the card's place in the hand, then a wine for each one it asks for.
partial class BaseQLNAI
{
    public static List<AIActionHolder> GetAllFillOrderActions(Guid playerId, bool ignoreTypes, Game game)
    {
        var player = game.Players[playerId];
        var offered = (game.RoundDescription.ActionToComplete as FillOrderAction)?.SpecificOrder;
        var moves = new List<AIActionHolder>();
        for (var i = 0; i < player.CardHand.Count; i++)
            if (game.AllCards[(int)player.CardHand[i]] is OrderCard order
                && (offered == null || offered.SpecificCardType == order.SpecificCardType))
                AddAllWineOrderActions(player, order, i, ignoreTypes, moves);
        return moves.Count > 0 ? moves : [Resign()];
    }

    static void AddAllWineOrderActions(Player player, OrderCard order, int orderIndex, bool ignoreTypes, List<AIActionHolder> allactions)
    {
        if (order.SpecificCardType == SpecificCardType.O_Unknown)
        {
            // A hidden order may ask for anything good. Players with nothing good were let in all the same.
            var wines = Wines(player, 4);
            if (wines.Count == 0)
                wines = Wines(player, 1);
            var sets = new List<AIActionHolder>();
            for (var amount = 1; amount <= Math.Min(3, wines.Count); amount++)
                FindValidPairCombinations(sets, wines, amount);
            foreach (var set in sets)
                allactions.Add(Integers([orderIndex, .. (List<int>)set.Arguments![0]]));
        }
        else if (ignoreTypes)
        {
            int[] required = [.. order.Red, .. order.White, .. order.Blush, .. order.Sparkling];
            var sets = new List<AIActionHolder>();
            FindValidPairCombinations(sets, Wines(player, 1), required.Length);
            foreach (var set in sets)
                if (MeetsRequirementsIgnoringTypes(required, (List<int>)set.Arguments![0], out var wines))
                    allactions.Add(Integers([orderIndex, .. wines]));
        }
        else
        {
            List<int> answer = [orderIndex];
            if (TakeLowest(player, WineType.Red, order.Red, answer) && TakeLowest(player, WineType.White, order.White, answer)
                && TakeLowest(player, WineType.Blush, order.Blush, answer) && TakeLowest(player, WineType.Sparkling, order.Sparkling, answer))
                allactions.Add(Integers(answer));
        }
    }

    /// <summary>The cheapest wines of a kind that will do, each dearer than the one before.</summary>
    static bool TakeLowest(Player player, WineType kind, List<int> required, List<int> answer)
    {
        var lowest = 1;
        foreach (var value in required)
        {
            var wine = LowestWine(player, kind, Math.Max(lowest, value));
            if (wine == 0)
                return false;
            answer.AddRange([(int)kind, wine]);
            lowest = wine + 1;
        }
        return true;
    }

    /// <summary>Whether the wines are good enough. The rules take them only as matched: in the order in which the card asks.</summary>
    static bool MeetsRequirementsIgnoringTypes(int[] required, List<int> wines, out List<int> matched)
    {
        matched = [];
        foreach (var value in required)
        {
            var i = 0;
            while (i < wines.Count && wines[i + 1] < value)
                i += 2;
            if (i == wines.Count)
                return false;
            matched.AddRange([wines[i], wines[i + 1]]);
            wines.RemoveRange(i, 2);
        }
        return true;
    }
}
