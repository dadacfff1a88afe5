/*
 * Puts the time since somebody was last seen into words and styles a text to match. ShowOlder
 * takes the words from Describe and tests the same limit for colour and weight, so the two
 * conditions must change together.
 */
namespace Vineyard.Client.Profile;

/// <summary>When somebody was last seen, in the words and the colour of the older menus.</summary>
public static class OlderLastOnline
{
    const int OnlineMinutes = 5, LongestDays = 100000;

    /// <summary>
    /// The first arm that fits wins. With a limit of 5, 4 minutes are "online", 59 count as minutes
    /// and 90 as 1.5 hours; from 100000 days on there are no words.
    /// </summary>
    public static Words Describe(TimeSpan ago, int onlineMinutes) => ago switch
    {
        _ when ago.TotalMinutes < onlineMinutes => Term("Online now"),
        { TotalMinutes: < 60 }                  => LastOnline.Ago("% minutes ago", ago.TotalMinutes),
        { TotalHours: < 24 }                    => LastOnline.Ago("% hours ago", ago.TotalHours),
        { TotalDays: < LongestDays }            => LastOnline.Ago("% days ago", ago.TotalDays),
        _                                       => default,
    };

    public static Text ShowOlder(this Text text, TimeSpan ago, int onlineMinutes = OnlineMinutes)
    {
        var online = ago.TotalMinutes < onlineMinutes;
        (text.Words, text.Fill) = (Describe(ago, onlineMinutes), online ? Palette.GoldDeep : Palette.TextSoft);
        return text.In(online ? Lettering.Note with { Weight = FontWeight.Bold } : Lettering.Note);
    }
}
