/*
 * Builds the history sheet and draws those parts of it that change with the year. AddHistory runs
 * first: it creates the stage, slider, piles and buttons, hands them to a new HistoryController
 * and wires the clicks. The controller then calls ShowYears, ShowMoves and ShowScores on each
 * redraw, and these throw away what they drew before and build it anew. They find their containers
 * by the names given at construction, such as "Stops" and "List", so a name has to change in both
 * places.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

static class HistoryLayout
{
    const float FootTop = DecisionStage.HeadHeight + DecisionStage.SceneHeight, SliderEnd = 444, SliderRoom = 232, YearPitch = 46, Line = 18.5f, MovesEdge = 14;

    public static void AddHistory(this SceneObject board)
    {
        var root = board.Add("History").Fill();
        var sheet = root.AddDecisionStage("Sheet", Ground.None);
        sheet.Head("history", Term("History/Title"));
        var slider = sheet.AddShape("Years", Color.Clear).Object.Add(new Slider { WholeNumbers = true, Colors = StateColors.None });
        slider.Object.Add(new FocusRing { Distance = 0 });
        slider.Object.Add("Stops").Fill().Add<DrawnOnce>();
        // Reaches 14 past both ends of the slider, since the knob is 25 wide and stands out by
        // half of that at the first and the last year.
        slider.Object.AddShape("Reach", Color.Clear).Fill(-14, 0, -14, 0);

        foreach (var (term, x, width) in new[] { ("Board/Scores", 14, 200), ("History/Visitors", 338, 90), ("Mat/DiscardPiles", 432, 160) })
            sheet.AddLine("Label", Term(term), Lettering.PlateLabel, x, FootTop + 10.5f, width, color: Palette.TextSoft);
        // Built before the controller, which takes the last pile as the one for structures. Five
        // piles at this pitch start at 432 and end with one at 574.
        var piles = CardOrder.Kinds.Select((type, i) => AddPile(sheet, type).At(432 + i * 35.5f, FootTop + 18, 25, 35)).ToArray();
        // Handlers inside this initializer go through HistoryController.Instance, because the
        // local variable is not assigned until it is done; those below can use it directly.
        var history = root.Add(new HistoryController
        {
            Sheet = sheet,
            Board = sheet.Scene.AddSmallBoard(),
            HistorySlider = slider,
            RoundText = sheet.AddLine("Year", default, Lettering.CountMedium, 468, Line, 86),
            VisitorButton = sheet.AddFlatPill("Visitors", 0, "any-visitor").At(338, FootTop + 21, 66, 28)
                .OnClick(() => HistoryController.Instance.ShowVisitors()),
            StructureDiscardPile = piles[^1].Object,
            Moves = sheet.Scene.AddMoves(),
            MovesButton = sheet.AddRoundButton("MovesButton", "menu", flat: true).CentredAt(571, Line, Sizes.RoundButton, Sizes.RoundButton)
                .OnClick(() => HistoryController.Instance.ToggleMoves()),
        });
        // The position in CardOrder.Kinds is what ShowDiscards takes as its index.
        foreach (var (i, pile) in piles.Index())
            pile.Clicked += () => history.ShowDiscards(i);
        slider.Changed += _ => history.UpdateUI();
        sheet.AddClose(history.Clear);
        sheet.Object.Add<KeyboardPanel>();
        sheet.Object.Add(new Modal { Cancel = history.Clear, IsOpen = () => history.Shown, PassesKeys = true });
    }

    /// <summary>Draws the slider: a stop for every year, green up to the grape that tells the one shown.</summary>
    public static void ShowYears(Slider slider)
    {
        var (last, shown) = ((int)slider.Max, (int)slider.Value);
        // Years stand 46 apart until they no longer fit into 232: five steps keep 46, eight steps
        // shrink to 29. The slider is as wide as its steps and always ends at SliderEnd, so it
        // grows to the left.
        var pitch = Math.Min(YearPitch, SliderRoom / Math.Max(1, last));
        var stops = slider.At(SliderEnd - pitch * last, Line - 15, pitch * last, 30).Object.Find("Stops")!;
        stops.DestroyAllChildren();
        stops.AddBox("Track", Palette.Sand).At(0, 12.5f, pitch * last, 5);
        stops.AddBox("Grown", Palette.Leaf).At(0, 12.5f, pitch * shown, 5);
        // Stops are 16 wide, so below that pitch they would overlap and are left out. That happens
        // from 15 steps on, where 232 / 15 is about 15.5; track and knob remain.
        for (var year = 0; year <= last && pitch >= 16; year++)
            stops.AddBox("Stop", year < shown ? Palette.Leaf : Palette.Sand).CentredAt(pitch * year, 15, 16, 16)
                .AddText("Number", year + 1, Lettering.Season, year < shown ? Palette.Paper : Palette.TextSoft).Fill().Wraps = false;
        stops.AddBox("Knob", Palette.Paper, line: Palette.Ink, lineWidth: 1.3f).CentredAt(pitch * shown, 15, 25, 25).AddIcon("Grape", "grape-red").Fill(4);
    }

    static SceneObject AddMoves(this SceneObject scene)
    {
        var moves = scene.Add("Moves").Fill();
        moves.AddBox("Paper", Palette.CardGround, 6).Fill(4, 0, 4, 0);
        moves.AddScrollArea("List").Fill(MovesEdge, 6, 8, 5).Content.Get<Stack>()!.Margin = 0;
        return moves;
    }

    /// <summary>The moves of a year in their order, down the columns.</summary>
    public static void ShowMoves(SceneObject moves, List<Deed> deeds)
    {
        const int mostRows = 18;
        var list = moves.Find<ScrollView>("List")!;
        // An estimate made before anything is drawn: a move with more than three gains counts as
        // two lines. Which moves really take two is known only once their titles have been
        // measured below.
        var lines = deeds.Sum(deed => deed.Gains.Values.Count(gain => gain != 0) > 3 ? 2 : 1);
        // Large letters are for what fits into two columns of 11 rows.
        var large = lines <= 22;
        // Closer lines rather than a fourth column, in which no title would have room; and then lines that the wheel brings.
        var rows = large ? 11 : Math.Max(16, (lines + 2) / 3);
        var pitch = list.Object.Height / Math.Min(rows, mostRows);
        var (face, icon, letters) = large ? (19, 17, Lettering.PlateName) : (14, 12, Lettering.PlateLabel);
        var columns = Math.Max(2, (lines + rows - 1) / rows);
        var (width, left) = ((DecisionStage.Width - 2 * MovesEdge) / columns, face * 2.4f);
        var page = list.Content.DestroyAllChildren().Add("Page").Sized(list.Content.Width, rows * pitch);
        // Line breaks depend on measured words, so FittedWords gets a callback that lays out the
        // whole page afresh.
        page.Add(new FittedWords(() => ShowMoves(moves, deeds)));
        list.VerticalPosition = 1;
        var (column, line) = (0, 0);
        foreach (var (i, deed) in deeds.Index())
        {
            var (row, gains) = (page.Add($"Move{i}"), deed.Gains.Where(gain => gain.Value != 0).ToList());
            // The title gets what is left beside the seal, the icon and the gains, each gain
            // counted as 2.1 icons wide.
            var title = row.AddLine("Title", deed.Title, letters, left, pitch / 2, width - left - 18 - gains.Count * icon * 2.1f);
            // Condensed letters are tried first, with the full title in the tooltip.
            if (title.IsShortened)
                title.In(letters with { Width = FontWidth.Condensed }).WithTooltip(deed.Title);
            // Read again after the change of letters: only a title that is still too long goes
            // back to normal letters, gets nearly the full width and sends the gains to the second
            // line.
            var below = title.IsShortened;      // the gains then have a line of their own
            if (below)
                title.In(letters).At(left, pitch / 2 - letters.Size, width - left - 14, 2 * letters.Size);
            row.AddPieces("Gains", width - 14, below ? pitch * 1.5f : pitch / 2, Align.End, 4, gains.Select(gain =>
                Pieces.Beside(1, Pieces.Said(Literal($"{gain.Value:+0;-0}"), letters), Pieces.Icon(gain.Key, icon))));
            row.AddSeal("Seat", ShownGame.ColourOf(deed.Player)).CentredAt(face / 2f, pitch / 2, face - 2, face - 2)
                .WithTooltip(Literal(ShownGame.Current.Players[deed.Player].Name));
            row.AddIcon("Icon", deed.Icon).CentredAt(face * 1.7f, pitch / 2, icon, icon);

            var height = below ? 2 : 1;
            if (line + height > rows && column < columns - 1)
                (column, line) = (column + 1, 0);
            row.At(column * width, line * pitch, width, height * pitch);
            line += height;
            // Grows the page when the last column runs longer than estimated, so that its end can
            // still be scrolled to.
            page.Sized(page.Width, Math.Max(page.Height, line * pitch));
        }
    }

    /// <summary>
    /// Place and colour both follow from the position in the sequence, so the players have to come
    /// in seat order. Seats are 51 apart: the third face is centred at 27 + 2 * 51 = 129.
    /// </summary>
    public static void ShowScores(DecisionStage sheet, IEnumerable<(Player Player, int Score)> scores)
    {
        sheet.Foot.DestroyAllChildren();
        foreach (var (seat, (player, score)) in scores.Index())
        {
            sheet.Foot.AddFace("Face", player.ImageUrl, PlayerColour.Of(seat), 29).CentredAt(27 + seat * 51, 35, 29, 29).WithTooltip(Literal(player.Name));
            sheet.Foot.AddSeal("Seat", PlayerColour.Of(seat)).CentredAt(16 + seat * 51, 44, 13, 13);
            sheet.Foot.AddRosette($"Score{seat}", score, 30).CentredAt(48 + seat * 51, 39, 30, 30);
        }
    }

    /// <summary>
    /// A card back in a choice frame; AddHistory places it and attaches the click.
    /// </summary>
    static Choosable AddPile(DecisionStage sheet, CardType type)
    {
        var pile = sheet.AddChoiceFrame(type + "Pile", 2).WithTooltip(Term("CardTypes/" + type));
        pile.Content.AddBox("Shadow", Palette.Paper, 2).Fill().Shadows = Shadows.Token;
        pile.Content.AddImage("Back", "backs/" + type).Fill();
        pile.Interactable = true;
        return pile;
    }
}
