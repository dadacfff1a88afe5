/*
 * Draws the small wake-up fence on the table: a sign with the year, seven posts with roosters for
 * this year and next, and the gifts paid next. The constructor builds the pieces once; Init then
 * sets the variant of the board, the tooltips and the notes, and Show brings year, roosters and
 * gifts up to date from the game. Init has to run before Show, since Show picks the gifts by the
 * variant. Notes lie hidden until ShowNotes turns them on, and a click on Button is left to
 * whoever subscribes to it.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>The small wake-up chart over the places: the year, a post for each row with its rooster and what it pays next.</summary>
public sealed class Fence : Component
{
    /// <summary>
    /// Posts are centred at FirstPost + Pitch * row, so from x 276 for row 0 to 744 for row 6.
    /// Rails, button, gifts and notes derive from the same three numbers and move with them.
    /// </summary>
    const float FirstPost = 276, Pitch = 78, Top = 37;

    readonly Text year, yearLabel;
    readonly Shape finalPaint;
    readonly SceneObject gifts, notes;
    readonly Action fitSign;
    readonly Image[] roosters = new Image[WakeUpGifts.Rows], nextRoosters = new Image[WakeUpGifts.Rows];
    readonly Shape[] posts = new Shape[WakeUpGifts.Rows];
    (bool Extended, bool StructureCards) variant;
    /// <summary>
    /// The season whose gifts are drawn now; null makes the next Show draw them afresh.
    /// </summary>
    Season? paidIn;

    /// <param name="root">As large as the canvas.</param>
    public Fence(SceneObject root)
    {
        var still = root.Add("Timber").Fill();
        still.Add<DrawnOnce>();
        foreach (var y in new[] { 11, 27 })
            still.AddTimber("Rail", 1.8f).At(FirstPost - Pitch / 2, Top + y, Pitch * WakeUpGifts.Rows, 4.6f).With(Shade);
        var sign = still.AddTimber("Sign", 4).With(Shade);
        finalPaint = sign.AddBox("Final", Palette.WineRed, 3.5f).Fill(0.6f).Hidden();
        yearLabel = sign.AddText("Label", Term("Board/Year"), Lettering.YearLabel).Fill(2, 3, 2, 17).With(label => label.Wraps = false);
        year = sign.AddText("Year", default, Lettering.Year).Fill(0, 12, 0, 0);
        // The sign grows with its label but keeps at least 50: a label 48 wide gives 58. It has to
        // be fitted again whenever the label changes, by language or in Show.
        fitSign = () => sign.At(184, 38, Math.Max(50, yearLabel.PreferredSize.X + 10), 34);
        sign.InEachLanguage(_ => fitSign());

        // Starts half a pitch before the first post, so that the area of row n, at Pitch * n
        // inside the button, has its post in the middle.
        Button = root.Add("WakeUpChart").At(FirstPost - Pitch / 2, Top - 28, Pitch * WakeUpGifts.Rows, 70).Add(new Button { Colors = StateColors.None });
        Button.Object.Add(new FocusRing { Radius = Radius.Plate });
        for (var row = 0; row < WakeUpGifts.Rows; row++)
        {
            var x = FirstPost + Pitch * row;
            still.AddTimber("Post", 0).At(x - 8.5f, Top - 3, 17, 45).With(Shade).Path = "M0 45V6C0 .5 17 .5 17 6V45Z";
            still.AddText("Number", row + 1, Lettering.RowNumber).CentredAt(x, Top + 8.6f, 17, 16);
            roosters[row] = still.AddRooster($"Rooster{row}", x, Top + 1, 31);
            nextRoosters[row] = still.AddRooster($"NextRooster{row}", x + 23, Top + 12, 21);
            // Invisible areas over the posts, there to carry the tooltips that Init sets.
            posts[row] = Button.AddShape($"Post{row}", Color.Clear).At(Pitch * row, 0, Pitch, 70);
        }
        gifts = still.Add("Gifts").Fill();
        notes = root.Add("Notes").Fill().Hidden();
        root.Add(this);

        static void Shade(Shape timber) => timber.Shadows = Shadows.Timber;
    }

    public Button Button { get; }

    /// <summary>
    /// May be called again for another variant. Forgetting paidIn matters then: the season can be
    /// the same while the gifts differ.
    /// </summary>
    public void Init(bool extended, bool structureCards)
    {
        (variant, paidIn) = ((extended, structureCards), null);
        notes.DestroyAllChildren();
        for (var row = 0; row < WakeUpGifts.Rows; row++)
        {
            var rule = WakeUpGifts.RuleOf(row, extended, structureCards);
            posts[row].WithTooltip(rule);
            // The extended board needs room for a number and three lines, so its notes run from y
            // 6 to 81; the base ones from 51 to 81, with the same lower edge.
            var (top, height) = extended ? (Top - 31, 75) : (Top + 14, 30);
            var note = notes.AddBox("Note", Palette.Paper, 5).At(FirstPost + Pitch * (row - 0.5f) + 1, top, Pitch - 2, height);
            if (extended)
                note.AddText("Number", row + 1, Lettering.RowNumber).At(0, 4, Pitch - 2, 16);
            // The first row pays no icon in any season, so even on the extended board it gets its
            // rule in words.
            if (extended && row > 0)
                ListGifts(note, row);
            else
                note.AddText("Rule", rule, Lettering.PlaceNote).Fill(2, extended ? 16 : 2, 2, 2).Balanced = true;
        }
    }

    /// <summary>
    /// True as soon as one player has reached the ending score. WakeUpController uses it too, to
    /// tell that a choice for next year will not count.
    /// </summary>
    public static bool IsFinalYear(Game game) => game.Players.Values.Any(player => player.Score >= game.GameEndingScore);

    public void Show(Game game)
    {
        var last = IsFinalYear(game);
        (year.Words, yearLabel.Words) = (game.CurrentRoundIndex + 1, Term(last ? "Board/LastYear" : "Board/Year"));
        year.Color = yearLabel.Color = last ? Palette.TextOnDark : Palette.Ink;
        finalPaint.Hidden(!last);
        fitSign();
        for (var row = 0; row < WakeUpGifts.Rows; row++)
        {
            roosters[row].ShowRooster(game.WakeUpChart[row]);
            // Without a chart for next year every row gets Guid.Empty, which stands for nobody.
            nextRoosters[row].ShowRooster(game.PassedPlayersWakeUpChart?[row] ?? Guid.Empty);
        }

        // The base board pays in spring alone. On the extended one summer leads to fall and fall
        // to winter, while winter and spring lead to summer. The + 1 relies on the order of the
        // Season values.
        var next = !variant.Extended ? Season.Spring : game.CurrentSeason() is Season.Summer or Season.Fall ? game.CurrentSeason() + 1 : Season.Summer;
        // Show runs on every update, so the gifts are rebuilt only when the paying season changes.
        if (paidIn == next)
            return;
        paidIn = next;
        gifts.DestroyAllChildren();
        for (var row = 0; row < WakeUpGifts.Rows; row++)
            if (WakeUpGifts.IconOf(row, next, variant.StructureCards) is { } icon)
                gifts.AddBonus("Gift", icon, 21).CentredAt(FirstPost + Pitch * row, Top + 26.5f, 21, 21);
    }

    public void ShowNotes(bool show) => notes.Active = show;

    void ListGifts(Shape note, int row)
    {
        foreach (var (line, season) in new[] { Season.Summer, Season.Fall, Season.Winter }.Index())
        {
            // A season without a gift leaves its line blank instead of closing the gap, so a
            // season stands at the same height on all notes: 30, 47 or 64.
            if (WakeUpGifts.IconOf(row, season, variant.StructureCards) is not { } icon)
                continue;
            var y = 30 + 17 * line;
            note.AddIcon("Season", BoardLook.IconOf(season)).CentredAt(9.5f, y, 13, 13);
            note.AddLine("Gift", WakeUpGifts.NameOf(icon), Lettering.PlaceNote, 18, y, Pitch - 21);
        }
    }
}
