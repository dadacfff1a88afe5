/*
 * Builds the sheets for the best players and for the neighbours, and the rows that go into them.
 * AddRanking leaves both lists empty and gives them to RankingManager, which calls AddRankData for
 * each entry once there are results. The second sheet gets no title here, because its words depend
 * on whose profile is shown.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>Two sheets of ten lines each.</summary>
static class RankingLayout
{
    const float Width = 372, Top = 42, RowHeight = 24.6f;

    static readonly Color[] Medals = [Palette.Straw, Palette.StoneLight, Palette.ClayLight];

    public static RankingManager AddRanking(this SceneObject page)
    {
        var best = page.AddTitledSheet("TopTen", Term("Profile/TopTen"), 0, Width);
        var around = page.AddTitledSheet("Around", default, Width + Signposts.Gap, Width);
        return page.Add(new RankingManager { Top10Ranks = AddList(best), CloseRanks = AddList(around), CloseTitle = around.Object.Find<Text>("Title") });
    }

    /// <summary>A click opens the player's profile.</summary>
    public static Shape AddRankData(this SceneObject rows, RankingEntry entry, bool own)
    {
        // The count is taken before this row is added, so in an empty list the first row gets a
        // plate, the second none, and so on.
        var row = rows.AddShape($"Place {entry.Rank}", own ? Palette.ToneSelf : rows.Children.Count % 2 == 0 ? Palette.Plate : Color.Clear).Sized(0, RowHeight);
        row.Radius = Radius.Panel;
        // Medals go by the rank itself, not by the place in the list, so the neighbours can have
        // them too. The range also guards the index into Medals.
        var (ink, medal) = (own ? Palette.WineRed : Palette.Text, entry.Rank is >= 1 and <= 3);
        if (medal)
            row.AddShape("Medal", Medals[entry.Rank - 1]).CentredAt(24, RowHeight / 2, 20, 20)
                .With(disc => (disc.Ellipse, disc.Line, disc.LineWidth) = (true, Palette.Ink, Stroke.Ink));
        // The medal comes before own: an own second place has its number in the plain text colour
        // on the disc, while its name stays wine red.
        row.AddText("Position", entry.Rank, Lettering.Button, medal ? Palette.Text : own ? ink : Palette.TextSoft).At(2, 0, 44, RowHeight).Fitted();
        row.AddText("Name", Literal(entry.DisplayName), own || medal ? Lettering.PanelName : Lettering.Option, ink).Fill(52, 0, 64, 0).OneLine(Align.Start);
        row.AddText("Rating", entry.EloScore, Lettering.Count, ink).Fill(290, 0, 12, 0).OneLine(Align.End);
        // An entry without an account has no profile to open, so its row takes no click.
        if (entry.AccountId != Guid.Empty)
            row.Pressable().OnClick(() => ProfileManagerBase.Instance.Open(entry.AccountId));
        return row;
    }

    static NoticedList AddList(Shape sheet)
    {
        sheet.AddText("Column", Term("Profile/RatingLabel"), Lettering.Note, Palette.TextSoft).At(-82, 17, 60, 16, from: 1).OneLine(Align.End);
        var rows = sheet.AddColumn("Rows", 1).Fill(10, Top, 10, 8);
        rows.Stretches = true;
        return new(rows.Object, sheet.AddNotice().InMiddleBelow(Top));
    }
}
