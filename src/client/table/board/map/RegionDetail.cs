/*
 * Rebuilds the page from nothing on each call of Fill, with one row for each region that the game
 * has star counts for. Fill takes the regions from the front of Region.All, whose order matches
 * the game's, and places the rows; AddRow then fills one from left to right with gift, name,
 * ranking and leader. No state is kept, so a change in the game shows only after another Fill.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The page that lists for each region who has how many stars, who leads, and what that is worth.</summary>
static class RegionDetail
{
    const float Width = DecisionStage.Width - 22, Line = 17;

    public static void Fill(SceneObject page, Game game, int chosen)
    {
        page.DestroyAllChildren();
        page.AddBox("Ground", Palette.Tabletop, 6).Fill(4, 0, 4, 0);
        // The rows share 266 units: with seven regions each gets 38, which leaves 4 between rows
        // of 34.
        var pitch = 266f / game.StarsInRegions.Length;
        foreach (var (i, region) in Region.All[..game.StarsInRegions.Length].Index())
            AddRow(page.AddBox(region.Name, i == chosen ? Palette.ChosenPlace : Palette.Paper, 8)
                .CentredAt(0, 5 + (i + 0.5f) * pitch, Width, 2 * Line, from: 0.5f), region, game);
    }

    static void AddRow(Shape row, Region region, Game game)
    {
        row.AddGift("Gift", region.Gift, 23, region.Amount).CentredAt(20, Line, 23, 23);
        row.AddLine("Name", region.Title, Lettering.RegionName, 41, Line, 72);
        foreach (var (place, (player, stars)) in region.Ranking(game).Index())
        {
            // Ranks stand 38 apart, so a sixth is centred at 321, still left of the flag at 361.
            var (colour, x) = (ShownGame.ColourOf(player), 131 + place * 38);
            row.AddStar($"Rank{place}", colour, 33, stars).CentredAt(x, Line, 33, 33);
            row.AddBox("Badge", colour.Base, line: Palette.Ink, lineWidth: 0.9f).CentredAt(x + 12, Line + 9, 11, 11)
                .AddEmblem(colour).Fill(2);
        }
        // Leader is also null under this option, so going on would call each region a tie.
        if (game.HasOption(LorvaneOptions.ExcludeRegionScoring))
            return;
        var leader = region.Leader(game);
        if (leader != null)
            row.AddFlag(ShownGame.ColourOf(leader.Value), 1.2f).With(flag => flag.CentredAt(361, Line, flag.Width, flag.Height));
        var words = leader == null ? Term("Region/Tie") : Term("Region/Leads", Literal(game.Players[leader.Value].Name));
        row.AddText("Leader", words, Lettering.PlaceRule, leader == null ? Palette.TextSoft : Palette.Text).At(375, 0, 176, 2 * Line).OneLine(Align.Start);
        row.AddRosette("Points", region.Points, 31).CentredAt(Width - 23, Line + 1, 31, 31);
    }
}
