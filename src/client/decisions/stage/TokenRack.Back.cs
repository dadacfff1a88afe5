/*
 * Draws all that lies under the tokens of a rack. Show calls DrawBack at each showing, which
 * empties the back and builds it anew: the sheet, the three thirds, the rows with their bands, and
 * last the hollows. One number, highest, runs through these steps and decides which thirds and
 * hollows look open. Positions come from Column and Row, which Show uses for the tokens too, so
 * that a token lands on its hollow.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

// The sheet under the tokens: its thirds, the names of its rows, and a hollow for each place.
public sealed partial class TokenRack
{
    static readonly string[] RowNames = ["Cellar/Red", "Cellar/White", "Choice/Blush", "Choice/Sparkling"];
    static readonly (string Name, string? Icon)[] Thirds =
        [("Cellar/Small", null), ("MediumCellar_Title", "medium-cellar"), ("LargeCellar_Title", "large-cellar")];

    static readonly (Color Block, Color Hollow, Color Line, Color Number)
        OpenThird = (Palette.CellarOpen, Palette.Track, Palette.Line, Palette.CellarNumber),
        ShutThird = (Palette.RackClosed, Palette.RackClosedHollow, Palette.RackClosedLine, Palette.RackClosedNumber);

    void DrawBack(Player player, RackLook look)
    {
        // A crush pad takes no account of the cellar buildings, nor does a cellar whose look has
        // AllBuilt. If 6 comes back, thirds 0 and 1 are open and third 2 is shut, since 6 <= 3 *
        // 2; the hollows 7 to 9 are shut with it.
        var highest = ActionController.CellarValue(9, ignoreCellar: !wines || look.AllBuilt, player);
        back.DestroyAllChildren();
        back.AddBox("Sheet", Palette.CardGround, 9).At(13, top, DecisionStage.Width - 26, head + Rows * pitch + 5).Grained(0.4f).Shadows = Shadows.Plate;
        if (head > 20)
            back.AddLine("Title", Term(wines ? "Mat/Cellar" : "Mat/CrushPad"), Lettering.PlateName, 24, top + head / 2 + 1, 74);
        for (var third = 0; third < 3; third++)
            AddThird(third, shut: highest <= 3 * third, look);
        for (var row = 0; row < Rows; row++)
            AddRow(row, highest, look);
        foreach (var place in Places)
        {
            var colours = place.Value > highest ? ShutThird : OpenThird;
            back.AddBox("Hollow", colours.Hollow, line: colours.Line).CentredAt(Column(place.Value), Row(place.Type), 22, 22)
                .AddText("Value", place.Value, Lettering.PlateName, colours.Number).Fill();
        }
    }

    void AddThird(int third, bool shut, RackLook look)
    {
        var limits = look.Limits?.Invoke(third) == true;
        // A third is three columns of 54 wide and starts half a column left of its first value.
        // Third 1 starts at Column(4) - 27 = 268, which leaves a gap of 5 after third 0, whose end
        // is at 263.
        back.AddBox("Third", (shut ? ShutThird : OpenThird).Block, 7, limits ? Palette.Limit : null, 2)
            .At(Column(3 * third + 1) - 27, top + head, 162, Rows * pitch);
        back.AddPieces($"Head{third}", Column(3 * third + 2), top + head / 2 + 0.5f, Align.Middle, 4,
            wines ? CellarHead(third, shut, limits) : [look.Head?.Invoke(third)]);
    }

    /// <summary>The name of a part of the cellar, with the building that it needs.</summary>
    static IEnumerable<Piece?> CellarHead(int third, bool shut, bool limits)
    {
        var (name, icon) = Thirds[third];
        if (icon != null)
            yield return row => row.AddBox("Mark", Color.Clear, line: limits ? Palette.Limit : null, lineWidth: 1.8f).Sized(20, 20)
                .AddIcon("Icon", icon).Fill(2).Faded(shut && !limits ? 0.5f : 1);
        yield return Said(Term(name), Lettering.PlateTag, limits ? Palette.Refusal : Palette.TextSoft);
        if (shut)
            yield return Tag(Term("Cellar/NotBuilt"), limits ? Tone.Bad : Tone.Shut);
    }

    void AddRow(int row, int highest, RackLook look)
    {
        // This token only lends its icon and title to the row. In the blush and sparkling rows the
        // value 1 is no place of the rack.
        var (y, first, worth) = (Row(row), new Token(wines, row, 1), look.Worth?.Invoke(row));
        back.AddIcon("Icon", first.Icon).CentredAt(33, y, 25, 25);
        if (head > 20)
            back.AddLine("Name", Term(RowNames[row]), Lettering.PlateRow, 47, worth == null ? y : y - 13, 52);
        else
            back.AddText("Name", first.Title, Lettering.PlateRow).At(49, y - 15, 40, 30).Fitted().Align = Align.Start;
        if (worth != null)
            back.AddPieces("Worth", 60, y + 10, Align.Middle, 0, worth);
        if (look.Beside?.Invoke(row) is { } beside)
            back.AddPieces("Beside", Column(1) - 16, y, Align.Start, 3, beside);
        if (look.Band?.Invoke(row) is not { } asked)
            return;
        // A band can't begin before the row's first place: a blush row that is asked for 2 begins
        // at 4. With highest at 6 it then runs from 4 to 6, and with highest at 3 it runs on to 9.
        var from = Math.Max(asked, Lowest(row));
        var to = highest < from ? 9 : highest;      // where the cellar has no such wine yet, all of them would do
        back.AddBox("Band", Palette.Band, line: Palette.BandLine).At(Column(from) - 22, y - pitch / 2 + 3, Column(to) - Column(from) + 44, pitch - 6);
    }
}
