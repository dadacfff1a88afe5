/*
 * Builds the large wake-up chart and joins it to the small fence and the controller.
 * AddWakeUpChart sets up the scene once, leaving an empty "Rows" object; Fill puts the seven rows
 * for a variant into it and returns them to WakeUpController. After that the controller calls
 * Label for head and foot whenever it redraws the rows, and WakeUpRow calls AddHolder for the name
 * tags. Positions within a row are measured from the middle of its post.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using static Vineyard.Client.Cards.DecisionStage;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Table;

static class WakeUpLayout
{
    /// <summary>
    /// SeasonPitch sets the step of both the season labels at the left and the gifts on the signs,
    /// which keeps the two in line.
    /// </summary>
    const float SignTop = 104, SignHeight = 165, SeasonPitch = 51;

    static readonly Season[] Paying = [Season.Summer, Season.Fall, Season.Winter];

    public static void AddWakeUpChart(this SceneObject board, SceneObject table, IElement bar)
    {
        var root = board.Add("WakeUp").Fill();
        var chart = root.AddDecisionStage("Chart", Ground.None);
        AddMorning(chart.Scene.AddSceneGround());
        chart.Scene.Add("Rows").Fill();
        chart.Object.Add(new KeyboardPanel { Open = true });
        var fence = new Fence(table.Add("Fence").Fill());
        // The close button looks the controller up when pressed, because the variable is not
        // assigned yet while this initializer runs.
        var controller = root.Add(new WakeUpController
        {
            Fence = fence,
            Chart = chart,
            Close = chart.AddClose(() => WakeUpController.Instance.SetExtended(false)).Object,
            ViewBoard = ViewBoardButton.AddTo(bar, "WakeUpViewBoard"),
        });
        fence.Button.Clicked += controller.OnSmallBoardClicked;
        // Counts as open only while the chart is read, so cancelling closes the reading and does
        // not dismiss a choice.
        chart.Object.Add(new Modal { Cancel = () => controller.SetExtended(false), IsOpen = () => controller.Extended, PassesKeys = true });
    }

    /// <summary>Builds the rows of a variant of the board.</summary>
    public static WakeUpRow[] Fill(DecisionStage chart, bool extended, bool structureCards)
    {
        var rows = chart.Scene.Find("Rows")!;
        // Clears season labels and rows of the previous variant. Rows returned earlier are gone
        // after this, so the caller has to take the new ones.
        rows.DestroyAllChildren();
        foreach (var (i, season) in extended ? Paying.Index() : [])
        {
            // Tops at 114, 165 and 216. The icon's middle, at 129 for summer, comes within one
            // unit of the gift's at SignTop + 26 = 130.
            var label = rows.AddBox("Season", Palette.Paper.WithAlpha(0.9f), 8).At(8, 114 + i * SeasonPitch, 42, 44);
            label.AddIcon("Icon", BoardLook.IconOf(season)).CentredAt(21, 15, 19, 19);
            label.AddLine("Name", BoardLook.NameOf(season), Lettering.NameNarrow, 21, 33.5f, 40, Align.Middle);
        }
        // The labels end at x 50, so the extended rows begin at 52. What remains up to 10 before
        // the right edge is split evenly, and signs are 7 narrower than their share to leave a
        // gap.
        var left = extended ? 52 : 10;
        var pitch = (Width - 10 - left) / WakeUpGifts.Rows;
        return [.. Enumerable.Range(0, WakeUpGifts.Rows).Select(row => AddRow(rows, row, left + pitch * (row + 0.5f), pitch - 7, extended, structureCards))];
    }

    /// <summary>Writes head and foot. The chart is <paramref name="moot"/> when the game ends before its year begins.</summary>
    public static void Label(DecisionStage chart, bool extended, int year, bool choosing, bool reading, bool organizing, bool moot)
    {
        chart.Head("rooster", Term(extended || reading ? "WakeUpChart" : "Spring"));
        var when = moot ? Term("Board/LastYear") : Term("Board/YearShort", year);
        chart.Aside(Said(when, Lettering.CountMedium, Palette.TextSoft), reading ? row => row.Add("Room").Sized(8, 1) : null);
        // Label runs at every redraw, so the old foot goes first or the lines would pile up.
        chart.Foot.DestroyAllChildren();
        chart.Foot.AddLine("Early", Term("WakeUp/Early"), Lettering.SmallHeading, 16, 21, 128);
        chart.Foot.AddLine("Late", Term("WakeUp/Late"), Lettering.SmallHeading, Width - 16, 21, 128, Align.End);
        chart.Foot.AddStroke("Arrow", $"M150 21H{Width - 150}m-7 -6l7 6l-7 6", Palette.Line, 2.4f);
        // The base board gives a hint only during a choice. On the extended one a choice that no
        // longer counts outranks everything, then comes the help for choosing, then the plain
        // rule.
        var hint = !extended ? choosing ? DecisionStage.OneClickDecides : default
            : moot ? Term("WakeUp/Moot")
            : choosing ? Term(organizing ? "WakeUp/OrganizerInfo" : "WakeUp/BonusInfo") + Literal(" ") + DecisionStage.OneClickDecides + Literal(".") : Term("WakeUp/BonusInfo");
        chart.Foot.AddLine("Hint", hint, Lettering.Caption, Width / 2, 43, Width - 32, Align.Middle, Palette.TextSoft);
    }

    /// <summary>The tag with the name of who has a row.</summary>
    public static void AddHolder(SceneObject holder, string name, bool locked)
    {
        var tag = holder.AddBox("Tag", Palette.Ink2);
        // A lock needs 19 in front of the name instead of 8.
        var left = locked ? 19 : 8;
        var text = tag.AddText("Name", Literal(name), Lettering.PlateTag, Palette.Paper).Fill(left, 0, 5, 0);
        // Fits the name but not beyond the row: a name 40 wide makes a tag of 56, or 67 with a
        // lock, if the holder has that much room.
        tag.Centred(Math.Min(holder.Width, left + text.PreferredSize.X + 8), 18);
        text.OneLine(Align.Start).Whole();
        // A name that still wraps gets a taller tag, 23 instead of 18 and slightly wider than the
        // holder.
        if (text.Wraps)
        {
            tag.CentredAt(0, -3, holder.Width + 2, 23, 0.5f, 0.5f);
            // Beside a lock the name keeps its wide left margin; without one it can be centred
            // between equal margins.
            if (!locked)
                text.Fill(5, 0, 5, 0).Align = Align.Middle;
        }
        if (locked)
            tag.AddIcon("Lock", "lock", Palette.Paper).CentredAt(11, 0, 10.5f, 10.5f, fromDown: 0.5f);
    }

    static void AddMorning(SceneObject ground)
    {
        ground.AddBox("Sky", Palette.DawnSky, 0).At(-4, 0, Width, 90);
        foreach (var (x, y) in new[] { (16, 14), (54, 30), (92, 10), (34, 44), (126, 24) })
            ground.AddBox("Star", Palette.Paper).CentredAt(x, y, 2.4f, 2.4f);
        ground.AddImage("Daystar", "scenes/sun").At(396, -98, 260, 260);
        ground.AddBox("FarHills", Palette.DawnFarHills, 0).Fill()
            .Path = "M-5 72Q60 59 120 60T300 73T470 59T620 70V120H-5Z";
        ground.AddBox("Hills", Palette.DawnHills, 0).Fill()
            .Path = "M-5 98Q80 87 160 88T380 99T620 86V280H-5Z";
        ground.AddBox("Grain", Color.Clear, 0).Fill().Grained(0.45f);
        foreach (var y in new[] { 68, 88 })
            ground.AddTimber("Rail", 1).At(-2, y, Width, 7);
    }

    static WakeUpRow AddRow(SceneObject rows, int row, float x, float width, bool extended, bool structureCards)
    {
        // The root has no width and stands at the middle of the row, so x 0 is the post's axis and
        // the sign starts at -width / 2.
        var root = rows.Add($"Row{row}").At(x, 0, 0, SceneHeight);
        var post = root.AddTimber("Post", 0).At(-14, 50, 28, 70);
        post.Path = "M0 70V10C0 0 28 0 28 10V70Z";
        post.AddText("Number", row + 1, Lettering.WakeUpRow).At(0, 10, 28, 31);
        var padlock = root.AddLock(24).CentredAt(0, 38, 24, 24);
        var (rooster, next) = (root.AddRooster("Rooster", 0, 55, 50), root.AddRooster("NextRooster", 29, 69, 30));
        var ghost = root.AddRooster("Ghost", 0, 52 - BoardLook.Floats, 48).Faded(BoardLook.GhostOpacity);

        var sign = root.AddChoicePlate("Sign").At(-width / 2, SignTop, width, SignHeight);
        // Reaches from 98 above the sign to 6 below its top edge, so that the post and its rooster
        // belong to the same button.
        sign.AddShape("PostArea", Color.Clear).At(0, 6 - SignTop, width, SignTop);
        // The base board shows one large gift with its rule. On the extended one the first row
        // gets an empty text that the controller fills, the others a gift per season.
        if (!extended)
            AddGift(sign.Content, row, width);
        else if (row == 0)
            sign.Content.AddText("Rule", default, Lettering.WakeUpRuleLong).Fill(4);
        else
            AddGiftsOfTheYear(sign.Content, row, width, structureCards);
        return root.Add(new WakeUpRow
        {
            Button = sign,
            Post = post,
            Lock = padlock.Object,
            Rooster = rooster,
            NextRooster = next,
            Ghost = ghost,
            Name = root.Add("Holder").CentredAt(0, SignTop, width, 18),
            Pulse = sign.Ring.Add(new Glimmer { Enabled = false }),
        });
    }

    static void AddGift(SceneObject sign, int row, float width)
    {
        // Structures cannot matter here, as the table has none in spring. The first row has no
        // gift and gets a dash.
        if (WakeUpGifts.IconOf(row, Season.Spring, false) is { } icon)
            Centre(sign.AddGift("Gift", icon, 56), width / 2, 58);
        else
            sign.AddStroke("Nothing", $"M{width / 2 - 9} 58h18", Palette.Ink3, 3);
        sign.AddText("Rule", WakeUpGifts.RuleOf(row, false, false), Lettering.WakeUpRule).At(3, 100, width - 6, 62).AlignDown = Align.Start;
    }

    static void AddGiftsOfTheYear(SceneObject sign, int row, float width, bool structureCards)
    {
        foreach (var (i, season) in Paying.Index())
        {
            // Gifts are centred at 26, 77 and 128. The dividing line lies 18.5 above, so at 58.5
            // it falls between the first name at 48 and the second gift.
            var y = 26 + i * SeasonPitch;
            if (i > 0)
                sign.AddStroke("Line", $"M7 {y - 18.5f}H{width - 7}", Palette.Line, 1);
            // A season that pays nothing keeps its place and shows a short dash, so the later
            // gifts still match their labels.
            if (WakeUpGifts.IconOf(row, season, structureCards) is not { } icon)
            {
                sign.AddStroke("Nothing", $"M{width / 2 - 5} {y + 7}h10", Palette.Line, 2);
                continue;
            }
            var name = WakeUpGifts.NameOf(icon);
            Centre(sign.AddGift("Gift", icon, 27), width / 2, y);
            // Names of more than 12 characters are set condensed to fit the narrow sign; one of
            // exactly 12 is not.
            var letters = name.ToString().Length > 12 ? Lettering.PlateLabel with { Width = FontWidth.Condensed } : Lettering.PlateLabel;
            sign.AddLine("Name", name, letters, width / 2, y + 22, width - 4, Align.Middle);
        }
    }

    /// <summary>
    /// Moves the gift by its middle while keeping the size it was made with.
    /// </summary>
    static void Centre(Image gift, float x, float y) => gift.CentredAt(x, y, gift.Object.Width, gift.Object.Height);
}
