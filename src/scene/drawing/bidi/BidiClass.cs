using System.Globalization;
using System.Text;

namespace Vineyard.Scene;

/// <summary>What a character means for the direction of writing, by Unicode's short names.</summary>
public enum BidiClass : byte { L, R, AL, EN, ES, ET, AN, CS, NSM, BN, B, S, WS, ON, LRE, LRO, RLE, RLO, PDF, LRI, RLI, FSI, PDI }

/// <summary>Knows the class of every character. Its table is written by <c>dev bidi</c> from Unicode's own.</summary>
public static class BidiClasses
{
    /// <summary>A line names a class and its stretches; what is in none is L. Marks aren't in it, except those few that are no NSM.</summary>
    public const string File = "BidiClasses.txt";

    static readonly Lazy<(int From, int To, BidiClass Class)[]> Stretches = new(Read);

    public static BidiClass Of(Rune letter)
    {
        var (stretches, low, high) = (Stretches.Value, 0, Stretches.Value.Length - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            if (letter.Value < stretches[middle].From)
                high = middle - 1;
            else if (letter.Value > stretches[middle].To)
                low = middle + 1;
            else
                return IsMark(letter) && stretches[middle].Class != BidiClass.L ? BidiClass.NSM : stretches[middle].Class;
        }
        return IsMark(letter) ? BidiClass.NSM : BidiClass.L;
    }

    public static bool IsMark(Rune letter) => Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;

    static (int, int, BidiClass)[] Read()
    {
        using var reader = new StreamReader(typeof(BidiClasses).Assembly.GetManifestResourceStream(File)!);
        return
        [
            .. from line in reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)
               let words = line.Split(' ')
               from stretch in words[1..]
               let ends = stretch.Split('-')
               let first = Convert.ToInt32(ends[0], 16)
               orderby first
               select (first, Convert.ToInt32(ends[^1], 16), Enum.Parse<BidiClass>(words[0])),
        ];
    }
}
