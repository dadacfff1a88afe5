/*
 * Checks the scene's code for bidirectional text against the Unicode files in the folder named
 * first, or prints the table of character classes with --classes. A check goes through OfTheTable,
 * ByClasses and ByCharacters, which read their files as they are enumerated and give one entry a
 * case: null if it is right, a description if not. Run counts the entries and returns 0 without
 * faults, 1 with some and 2 without a folder. Compare judges levels and order for both test files.
 */
using System.Globalization;
using System.Text;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Works with the published files of the Unicode Character Database. Debian's package unicode-data has them.</summary>
static class BidiCommand
{
    const int Width = 150, MostShown = 20;

    public static int Run(string[] args)
    {
        if (args is not [var folder, ..])
            return 2;
        if (args.Contains("--classes"))
        {
            WriteClasses(folder);
            return 0;
        }
        var (cases, wrong) = (0, 0);
        foreach (var fault in OfTheTable(folder).Concat(ByClasses(folder)).Concat(ByCharacters(folder)))
        {
            cases++;
            // The count goes up only for a fault, and for each one, also when 20 have been printed
            // and the rest stay silent.
            if (fault != null && wrong++ < MostShown)
                Console.WriteLine(fault);
        }
        Console.WriteLine($"cases {cases}, wrong {wrong}");
        return wrong == 0 ? 0 : 1;
    }

    /// <summary>To be kept as the scene's BidiClasses.txt.</summary>
    static void WriteClasses(string folder)
    {
        // Merging relies on ascending codes, which the sorted dictionary gives.
        var (all, stretches) = (ReadClasses(folder), new List<(int From, int To, BidiClass Class)>());
        foreach (var (code, type) in all)
        {
            // Marks of class NSM and other characters of class L stay out of the printed table, so
            // its reader has to take these two as the defaults. An L is still kept in the list for
            // a while, to part its neighbours: R, R, L, L, R becomes R, L, R. Without it the first
            // R would be stretched over both L.
            var mark = BidiClasses.IsMark(new(code));
            if (mark && type == BidiClass.NSM)
                continue;
            // What lies between, marks or nothing, does no harm.
            if (!mark && stretches.Count > 0 && stretches[^1] is var last && last.Class == type && type != BidiClass.L)
                stretches[^1] = last with { To = code };
            else if (mark || type != BidiClass.L || stretches.Count > 0 && stretches[^1].Class != BidiClass.L)
                stretches.Add((code, code, type));
        }
        // Drops the L that only parted others; an L that is a mark stays, being an exception to
        // the default for marks.
        foreach (var group in stretches.Where(stretch => stretch.Class != BidiClass.L || BidiClasses.IsMark(new(stretch.From))).GroupBy(stretch => stretch.Class))
        {
            var line = new StringBuilder($"{group.Key}");
            foreach (var (from, to, _) in group)
            {
                var word = from == to ? $" {from:X}" : $" {from:X}-{to:X}";
                // A full line is printed and the next begins with the class again, so each line
                // can be read by itself.
                if (line.Length + word.Length > Width)
                {
                    // A plain \n instead of WriteLine, so that the output is the same on every
                    // platform.
                    Console.Write($"{line}\n");
                    line.Clear().Append(group.Key);
                }
                line.Append(word);
            }
            Console.Write($"{line}\n");
        }
    }

    static SortedDictionary<int, BidiClass> ReadClasses(string folder)
    {
        var classes = new SortedDictionary<int, BidiClass>();
        // Only what stands before # counts. "0030..0039 ; EN" gives the ends 48 and 57; a single
        // code is both its first and its last end. Lines without exactly two fields are passed
        // over.
        foreach (var line in File.ReadLines(Path.Combine(folder, "extracted", "DerivedBidiClass.txt")).Select(line => line.Split('#')[0]))
            if (line.Split(';', StringSplitOptions.TrimEntries) is [var range, var name])
            {
                int[] ends = [.. range.Split("..").Select(end => Convert.ToInt32(end, 16))];
                // Surrogates are left out, because the callers make a Rune of each code and that
                // would throw for them.
                for (var code = ends[0]; code <= ends[^1]; code++)
                    if (Rune.IsValid(code))
                        classes[code] = Enum.Parse<BidiClass>(name);
            }
        return classes;
    }

    static IEnumerable<string?> OfTheTable(string folder) =>
        ReadClasses(folder).Select(entry => BidiClasses.Of(new(entry.Key)) is var found && found == entry.Value ? null : $"{entry.Key:X}: {found} instead of {entry.Value}");

    /// <summary>Each line has classes, and a bit for each direction that a paragraph can be given.</summary>
    static IEnumerable<string?> ByClasses(string folder)
    {
        // These hold for all lines of classes that follow, until the next line of their kind
        // replaces them.
        string[] levels = [], order = [];
        foreach (var line in File.ReadLines(Path.Combine(folder, "BidiTest.txt")).Where(line => line is not ("" or ['#', ..])))
        {
            if (line.StartsWith("@Levels:", StringComparison.Ordinal))
                levels = Words(line[8..]);
            else if (line.StartsWith("@Reorder:", StringComparison.Ordinal))
                order = Words(line[9..]);
            else if (line.Split(';') is [var names, var directions])
            {
                BidiClass[] classes = [.. Words(names).Select(Enum.Parse<BidiClass>)];
                // Direction -1 is bit 0, 0 is bit 1 and 1 is bit 2. A field of 5 thus asks for -1
                // and 1, and each is a case of its own.
                foreach (var direction in new[] { -1, 0, 1 })
                    if ((int.Parse(directions, NumberStyles.HexNumber, CultureInfo.InvariantCulture) >> (direction + 1) & 1) != 0)
                    {
                        var found = new byte[classes.Length];
                        Bidi.Resolve(classes, "", found, direction);
                        yield return Compare($"{line} {direction}", found, levels, order);
                    }
            }
        }
    }

    /// <summary>Each line has characters, the direction, the paragraph's level, the characters' levels and their order.</summary>
    static IEnumerable<string?> ByCharacters(string folder)
    {
        foreach (var line in File.ReadLines(Path.Combine(folder, "BidiCharacterTest.txt")).Where(line => line is not ("" or ['#', ..])))
        {
            var fields = line.Split(';');
            // Levels are found per UTF-16 unit but listed per character. A character above FFFF
            // takes two units, so starts remembers where each begins, and only the level at that
            // place is compared.
            var (text, starts) = (new StringBuilder(), new List<int>());
            foreach (var code in Words(fields[0]))
            {
                starts.Add(text.Length);
                text.Append(new Rune(Convert.ToInt32(code, 16)).ToString());
            }
            var levels = new byte[text.Length];
            // A 2 in the file leaves the direction to the text, which Resolve takes as -1; 0 and 1
            // are passed as they are.
            var paragraph = Bidi.Resolve(text.ToString(), levels, fields[1] == "2" ? -1 : fields[1][0] - '0');
            var fault = Compare(line, [.. starts.Select(at => levels[at])], Words(fields[3]), Words(fields[4]));
            // The paragraph's level is looked at only when the characters are right, so a case
            // gives one fault at most.
            yield return fault ?? (paragraph == fields[2][0] - '0' ? null : $"{line}: paragraph {paragraph}");
        }
    }

    /// <summary>An x stands for what isn't seen.</summary>
    static string? Compare(string name, byte[] found, string[] levels, string[] order)
    {
        // Elements marked x are neither compared nor ordered. For the levels "x 1 1" seen is 1, 2;
        // their order comes out as 1, 0 and is turned back into the places "2 1", as the file
        // counts them.
        int[] seen = [.. Enumerable.Range(0, levels.Length).Where(i => levels[i] != "x")];
        var right = Array.TrueForAll(seen, i => found[i] == int.Parse(levels[i], CultureInfo.InvariantCulture))
            && Bidi.Order([.. seen.Select(i => found[i])]).Select(i => $"{seen[i]}").SequenceEqual(order);
        return right ? null : $"{name}: {string.Join(' ', found)} instead of {string.Join(' ', levels)}";
    }

    /// <summary>
    /// A null separator splits at any white space, and no words give an empty array.
    /// </summary>
    static string[] Words(string line) => line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
