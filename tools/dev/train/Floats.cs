/*
 * Adds scaled rows and takes dot products by SIMD, and lays out tables in one flat array. Blocks
 * chained by Next give each table its offset. Row returns a view, so Add on it writes straight
 * into the array.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vineyard.Dev;

/// <summary>The two loops in which learning spends its time.</summary>
static class Floats
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Add(this Span<float> sums, ReadOnlySpan<float> values, float factor)
    {
        var wideSums = MemoryMarshal.Cast<float, Vector<float>>(sums);
        var wideValues = MemoryMarshal.Cast<float, Vector<float>>(values)[..wideSums.Length];
        for (var i = 0; i < wideSums.Length; i++)
            wideSums[i] += wideValues[i] * factor;
        // The rest that fills no whole vector: at 8 floats to a vector and 20 sums, the loop above
        // did 0 to 15 and this does 16 to 19.
        for (var i = wideSums.Length * Vector<float>.Count; i < sums.Length; i++)
            sums[i] += values[i] * factor;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Dot(ReadOnlySpan<float> one, ReadOnlySpan<float> other)
    {
        // The length of the first span decides; the other may be longer but not shorter.
        var wideOne = MemoryMarshal.Cast<float, Vector<float>>(one);
        var wideOther = MemoryMarshal.Cast<float, Vector<float>>(other)[..wideOne.Length];
        var wideSum = Vector<float>.Zero;
        for (var i = 0; i < wideOne.Length; i++)
            wideSum += wideOne[i] * wideOther[i];
        var sum = Vector.Sum(wideSum);
        for (var i = wideOne.Length * Vector<float>.Count; i < one.Length; i++)
            sum += one[i] * other[i];
        return sum;
    }
}

/// <summary>Where a table of numbers lies in a long array, row after row.</summary>
readonly record struct Block(int Start, int Rows, int Columns)
{
    public int End => At(Rows);

    /// <summary>
    /// The row isn't checked here: one beyond Rows lands in the next block.
    /// </summary>
    public int At(int row) => Start + row * Columns;
    public Span<float> Row(float[] numbers, int row) => numbers.AsSpan(At(row), Columns);
    public Block Next(int rows, int columns) => new(End, rows, columns);
}
