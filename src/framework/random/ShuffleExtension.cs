namespace korvo.BaseLogic;

/// <summary>Shuffles lists in place. Decks don't use it: they draw from their game's generator.</summary>
public static class ShuffleExtension
{
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var n = list.Count; n > 1;)
        {
            var k = ThreadSafeRandom.ThisThreadsRandom.Next(n);
            n--;
            (list[k], list[n]) = (list[n], list[k]);
        }
    }
}
