using System.Globalization;
using System.Text;

namespace korvo.BaseLogic;

public static class SocialHelpers
{
    const int ShortestName = 3;

    /// <summary>
    /// Whether a text will do as a name, or to search for one. In scripts without small letters two signs are a whole name, such as 李娜 or דן.
    /// </summary>
    public static bool IsLongEnough(string text) =>
        text.Length >= ShortestName || text.EnumerateRunes().Count(sign => Rune.GetUnicodeCategory(sign) == UnicodeCategory.OtherLetter) == ShortestName - 1;

    /// <summary>The id of the private chat of two users, the same for both.</summary>
    public static string CalculateChatThreadIdForTwoUsers(Guid sender, Guid rec)
    {
        var (one, other) = (sender.ToString(), rec.ToString());
        return string.CompareOrdinal(one, other) >= 0 ? one + other : other + one;
    }
}
