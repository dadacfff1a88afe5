/*
 * Checks typed text against one generated pattern, made of a local part that includes the @ and a
 * domain part. Null and a match that outlasts the time limit both count as invalid, so callers get
 * false and not an exception.
 */
using System.Text.RegularExpressions;

namespace BelmoraNet.Utils;

public static partial class EmailFormatValidator
{
    internal const int PatienceInMilliseconds = 1000;

    const string Local = """(?(")("[^"]+?"@)|(([0-9a-zA-Z]((\.(?!\.))|[-!#\$%&'\*\+/=\?\^`\{\}\|~\w])*)(?<=[0-9a-zA-Z])@))""";
    const string Domain = @"(?(\[)(\[(\d{1,3}\.){3}\d{1,3}\])|(([0-9a-zA-Z][-\w]*[0-9a-zA-Z]\.)+[a-zA-Z]{2,6}))";

    /// <summary>
    /// The \z refuses a line break at the end, which $ would let through.
    /// </summary>
    [GeneratedRegex("^" + Local + Domain + @"\z", RegexOptions.None, PatienceInMilliseconds)]
    private static partial Regex Pattern { get; }

    public static bool IsValidEmail(string? emailCandidate) => Pattern.MatchesInTime(emailCandidate);

    /// <summary>For typed text: what takes the pattern too long doesn't match.</summary>
    internal static bool MatchesInTime(this Regex pattern, string? text)
    {
        try
        {
            return text != null && pattern.IsMatch(text);
        }
        catch (RegexMatchTimeoutException)
        {
            return false;
        }
    }
}
