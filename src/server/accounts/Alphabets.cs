using System.Globalization;
using System.Text;

namespace Vineyard.Server;

/// <summary>Keeps apart the alphabets whose letters look alike, such as the Latin, the Greek and the Cyrillic A.</summary>
static class Alphabets
{
    enum Alphabet { Any, Latin, Greek, Cyrillic, Armenian, Georgian, Cherokee, Other }

    /// <summary>From where on letters belong to which. Chinese, Japanese and Korean signs go with any other, as their names do.</summary>
    static readonly (int First, Alphabet Alphabet)[] Letters =
    [
        (0x0000, Alphabet.Latin), (0x0370, Alphabet.Greek), (0x0400, Alphabet.Cyrillic), (0x0530, Alphabet.Armenian), (0x0590, Alphabet.Other),
        (0x10A0, Alphabet.Georgian), (0x1100, Alphabet.Other), (0x13A0, Alphabet.Cherokee), (0x1400, Alphabet.Other), (0x1C80, Alphabet.Cyrillic),
        (0x1C90, Alphabet.Georgian), (0x1CC0, Alphabet.Other), (0x1D00, Alphabet.Latin), (0x1F00, Alphabet.Greek), (0x2000, Alphabet.Other),
        (0x2C60, Alphabet.Latin), (0x2C80, Alphabet.Other), (0x2D00, Alphabet.Georgian), (0x2D30, Alphabet.Other), (0x2E80, Alphabet.Any),
        (0x3130, Alphabet.Other), (0x3190, Alphabet.Any), (0xA000, Alphabet.Other), (0xA640, Alphabet.Cyrillic), (0xA6A0, Alphabet.Other),
        (0xA720, Alphabet.Latin), (0xA800, Alphabet.Other), (0xAB30, Alphabet.Latin), (0xAB70, Alphabet.Cherokee), (0xABC0, Alphabet.Other),
        (0xAC00, Alphabet.Any), (0xD7B0, Alphabet.Other), (0xF900, Alphabet.Any), (0xFB00, Alphabet.Latin), (0xFB13, Alphabet.Armenian),
        (0xFB1D, Alphabet.Other), (0xFF66, Alphabet.Any), (0x10000, Alphabet.Other), (0x20000, Alphabet.Any),
    ];

    /// <summary>Digits and marks belong to none.</summary>
    public static bool AreMixed(string name) =>
        name.EnumerateRunes().Where(IsLetter).Select(AlphabetOf).Where(alphabet => alphabet != Alphabet.Any).Distinct().Count() > 1;

    static bool IsLetter(Rune sign) => Rune.GetUnicodeCategory(sign) is UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter
        or UnicodeCategory.TitlecaseLetter or UnicodeCategory.OtherLetter or UnicodeCategory.LetterNumber;

    static Alphabet AlphabetOf(Rune letter) => Array.FindLast(Letters, row => row.First <= letter.Value).Alphabet;
}
