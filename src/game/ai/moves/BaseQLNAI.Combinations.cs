using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Sets of cards, tokens or opponents. At each candidate the sets without it come first.
partial class BaseQLNAI
{
    // No search tries more. Of larger numbers of sets, an even sample stands for all.
    const int MostSets = 1000;

    /// <summary>Every set of exactly <paramref name="amount"/> candidates.</summary>
    static void FindValidCombinations(List<AIActionHolder> allactions, List<int> numbersToPick, int amount)
    {
        var sets = CountSets(numbersToPick.Count, amount);
        var step = Math.Max(1, sets / MostSets);
        for (var set = 0L; set < sets; set += step)
            allactions.Add(Integers(SetAt(set, numbersToPick, amount)));
    }

    static List<int> SetAt(long place, List<int> numbersToPick, int amount)
    {
        var set = new List<int>(amount);
        for (var i = 0; set.Count < amount; i++)
        {
            var without = CountSets(numbersToPick.Count - i - 1, amount - set.Count);
            if (place < without)
                continue;
            place -= without;
            set.Add(numbersToPick[i]);
        }
        return set;
    }

    static long CountSets(int candidates, int amount)
    {
        if (amount > candidates)
            return 0;
        var sets = 1L;
        for (var i = 1; i <= amount; i++)
            sets = sets * (candidates - amount + i) / i;
        return sets;
    }

    /// <summary>Every set of exactly <paramref name="amount"/> pairs, written one after the other.</summary>
    /// <param name="alwaysPickLowestValue">Of each key take the first pairs only; dearer tokens of a kind are no choice of their own.</param>
    static void FindValidPairCombinations(
        List<AIActionHolder> allactions, List<(int Key, int Value)> numbersToPick, int amount, bool alwaysPickLowestValue = false) =>
        FindValidPairCombinations(allactions, numbersToPick, amount, [], 0, alwaysPickLowestValue, 0);

    static void FindValidPairCombinations(
        List<AIActionHolder> allactions, List<(int Key, int Value)> numbersToPick, int amount, List<int> currentCombo, int currentIndex,
        bool alwaysPickLowestValue, int skippedKeys)
    {
        if (currentCombo.Count == 2 * amount)
        {
            allactions.Add(Integers([.. currentCombo]));
            return;
        }
        if (currentCombo.Count / 2 + numbersToPick.Count - currentIndex < amount)
            return;

        var (key, value) = numbersToPick[currentIndex];
        FindValidPairCombinations(
            allactions, numbersToPick, amount, currentCombo, currentIndex + 1, alwaysPickLowestValue, skippedKeys | 1 << key);
        if (alwaysPickLowestValue && (skippedKeys & 1 << key) != 0)
            return;

        currentCombo.Add(key);
        currentCombo.Add(value);
        FindValidPairCombinations(
            allactions, numbersToPick, amount, currentCombo, currentIndex + 1, alwaysPickLowestValue, skippedKeys);
        currentCombo.RemoveRange(currentCombo.Count - 2, 2);
    }

    /// <summary>Every set of at least one pair; with two lists, the values of key 0 and those of key 1 apart.</summary>
    static void FindAllPairCombinations(List<AIActionHolder> allactions, List<(int Key, int Value)> numbersToPick, bool dualList)
    {
        var sets = 1 << numbersToPick.Count;
        var step = sets / MostSets | 1;     // odd, so that the last pairs come and go too
        for (var set = 1; set < sets; set += step)
        {
            List<int> first = [], second = [];
            for (var i = 0; i < numbersToPick.Count; i++)
            {
                if ((set >> numbersToPick.Count - 1 - i & 1) == 0)
                    continue;

                var (key, value) = numbersToPick[i];
                if (!dualList)
                    first.AddRange([key, value]);
                else if (key is 0 or 1)
                    (key == 0 ? first : second).Add(value);
                else
                    throw new InvalidOperationException("Shouldn't have more than 2 lists for this function");
            }
            allactions.Add(dualList ? new() { ActionIdentifier = TwoListsAnswer, Arguments = [first, second] } : Integers(first));
        }
    }
}
