namespace korvo.BaseLogic;

public static class ArrayExtensions
{
    /// <summary>Visits every element, the first dimension fastest. The indices are one array that changes between calls.</summary>
    public static void ForEach(this Array array, Action<Array, int[]> action)
    {
        if (array.LongLength == 0)
            return;

        var walker = new ArrayTraverse(array);
        do
            action(array, walker.Position);
        while (walker.Step());
    }
}

/// <summary>Counts through the indices of a many-dimensional array.</summary>
sealed class ArrayTraverse
{
    readonly int[] maxLengths;

    public int[] Position { get; }

    public ArrayTraverse(Array array)
    {
        maxLengths = new int[array.Rank];
        for (var i = 0; i < maxLengths.Length; i++)
            maxLengths[i] = array.GetLength(i) - 1;
        Position = new int[array.Rank];
    }

    public bool Step()
    {
        for (var i = 0; i < Position.Length; i++)
        {
            if (Position[i] < maxLengths[i])
            {
                Position[i]++;
                Array.Clear(Position, 0, i);
                return true;
            }
        }

        return false;
    }
}
