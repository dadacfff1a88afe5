/*
 * Turns the span since a player was last online into words and a colour: Since measures it,
 * Describe picks the largest fitting unit, and ShowLastOnline puts the result on a text.
 */
using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>When somebody was last seen, in words.</summary>
public static class LastOnline
{
    /// <summary>
    /// A time that was never set stays in the year 1, so its span passes the century and gets the
    /// last wording, not some 700,000 days.
    /// </summary>
    const int OnlineMinutes = 5, CenturyInDays = 36525;

    /// <summary>Halves go to the even number.</summary>
    public static Words Describe(TimeSpan ago) => ago switch
    {
        { TotalMinutes: < OnlineMinutes } => Term("Profile/OnlineNow"),
        { TotalMinutes: < 60 }            => Seen("Profile/MinutesAgo", ago.TotalMinutes),
        { TotalHours: < 24 }              => Seen("Profile/HoursAgo", ago.TotalHours),
        { TotalDays: < CenturyInDays }    => Seen("Profile/DaysAgo", ago.TotalDays),
        _                                 => Term("Profile/NotMigrated"),
    };

    public static TimeSpan Since(GamesInfo info) => ServerTimeHolder.Instance.Time - info.LastOnlineGlobalUTC;

    public static Text ShowLastOnline(this Text text, TimeSpan ago)
    {
        var online = ago.TotalMinutes < OnlineMinutes;
        text.Words = Describe(ago);
        text.Fill = online ? Palette.Gain : Palette.TextSoft;
        return text.In(online ? Lettering.Note with { Weight = FontWeight.Bold } : Lettering.Note);
    }

    static Words Seen(string term, double amount) => Words.Join(" ", Term("Profile/LastOnline"), Ago(term, amount));
    /// <summary>
    /// 90 minutes are 1.5 hours and give 2; 150 minutes are 2.5 hours and also give 2.
    /// </summary>
    internal static Words Ago(string term, double amount) => Term(term, (int)Math.Round(amount, MidpointRounding.ToEven));
}
