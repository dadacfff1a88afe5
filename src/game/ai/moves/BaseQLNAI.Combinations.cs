using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Sets of cards, tokens or opponents. At each candidate the sets without it come first.
partial class BaseQLNAI
{
    /// <summary>Every set of exactly <paramref name="amount"/> candidates.</summary>
    static void FindValidCombinations(List<AIActionHolder> allactions, List<int> numbersToPick, int amount) =>
        FindValidCombinations(allactions, numbersToPick, amount, [], 0);

    static void FindValidCombinations(
        List<AIActionHolder> allactions, List<int> numbersToPick, int amount, List<int> currentCombo, int currentIndex)
    {
        if (currentCombo.Count == amount)
            allactions.Add(Integers([.. currentCombo]));
        else if (currentCombo.Count + numbersToPick.Count - currentIndex >= amount)
        {
            FindValidCombinations(allactions, numbersToPick, amount, currentCombo, currentIndex + 1);
            currentCombo.Add(numbersToPick[currentIndex]);
            FindValidCombinations(allactions, numbersToPick, amount, currentCombo, currentIndex + 1);
            currentCombo.RemoveAt(currentCombo.Count - 1);
        }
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
        for (var set = 1; set < sets; set++)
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
