using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>When somebody was last seen, in words.</summary>
public static class LastOnline
{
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

    public static Text ShowLastOnline(this Text text, GamesInfo info)
    {
        var ago = ServerTimeHolder.Instance.Time - info.LastOnlineGlobalUTC;
        var online = ago.TotalMinutes < OnlineMinutes;
        (text.Words, text.Fill) = (Describe(ago), online ? Palette.LeafDeep : Palette.TextSoft);
        return text.In(online ? Lettering.Note with { Weight = FontWeight.Bold } : Lettering.Note);
    }

    static Words Seen(string term, double amount) => Words.Join(" ", Term("Profile/LastOnline"), Term(term, (int)Math.Round(amount, MidpointRounding.ToEven)));
}
