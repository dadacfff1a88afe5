/*
 * Draws two floating sheets beside the player panels: a rival's estate with his structures, and
 * the text of a single structure. Each component keeps its sheet as children of its own object, so
 * Show calls Hide first, which destroys them and clears the field that says what is open. A Wing
 * is driven from outside through Follow and Refresh, while an UnfoldedStructure also folds itself
 * in Tick.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>A rival's vineyard, which opens beside his panel while the pointer or the focus rests on it.</summary>
sealed class Wing : Component
{
    const float Left = 180, Narrow = 169, Wide = 396, Head = 38, Margin = 6;

    (PlayerInfo Panel, Estate Estate, StructureRow Structures)? shown;

    /// <summary>
    /// Closing counts only for the panel that is shown, so other panels can report that they are
    /// closed without shutting its sheet.
    /// </summary>
    public void Follow(PlayerInfo panel, bool open)
    {
        if (open && shown?.Panel != panel) Show(panel);
        else if (!open && shown?.Panel == panel) Hide();
    }

    /// <summary>It opens again in the next frame if something that it shows has changed.</summary>
    public void Refresh(Game game)
    {
        if (shown is not var (panel, estate, structures)) return;
        // The snapshots that Show took are compared with fresh ones. Hide clears shown, so the
        // next Follow with open set builds the sheet anew.
        if (panel.Destroyed || estate != Estate.Of(game.Players[panel.PlayerId], game) || structures != StructureRow.Of(game.Players[panel.PlayerId])) Hide();
    }

    public void Hide()
    {
        shown = null;
        Object.DestroyAllChildren();
    }

    void Show(PlayerInfo panel)
    {
        Hide();
        var player = GameHolder.Game.Players[panel.PlayerId];
        var (_, estate, structures) = (shown = (panel, Estate.Of(player, GameHolder.Game), StructureRow.Of(player))).Value;
        var width = structures.Cards.Count > 0 ? Wide : Narrow;
        var sheet = Object.AddSheet("Sheet");
        var awning = sheet.AddAwning("Awning", panel.Colour, scallops: width == Wide ? 21 : 9, hang: 8).At(0, 0, width, 21);
        awning.AddName(Term("Mat/Title", player.Name), panel.Colour, 12, left: 12);
        sheet.Object.Add("Estate").At(4, Head, PlayerInfoLayout.Width, EstateLayout.Height(dense: false)).DrawEstate(estate, dense: false);

        var y = Head + 14;
        if (width == Wide) sheet.AddSmallHeading(Term("Mat/Structures")).At(178, Head - 2, 200, 12);
        // The index counts empty places too, so each card is paired with the workers of its own
        // place.
        foreach (var (place, card) in player.StructureCards.Index())
            if (card != null) y += sheet.AddDescription(card.SpecificCardType, player.StructureWorkers[place], 178, y, 210) + Space.L;

        var height = Math.Max(y, Head + EstateLayout.Height(dense: false) + Space.S);
        var middle = Object.Height - panel.Object.Centre.Y;
        // With Object.Height 720, height 300, middle 600 and a layout top under 520, the wanted
        // 520 is cut to 414, and the tail below lands at 186. If the sheet is too tall to fit, the
        // upper margin wins over the lower one.
        var top = Math.Max(Margin, Math.Min(Math.Max(middle - 80, PlayerInfoLayout.Top), Object.Height - Margin - height));
        sheet.At(Left, top, width, height).AddTail("M1 -12L-12 0L1 12Z").At(0, Math.Clamp(middle - top, 44, height - 22), 0, 0);
        sheet.Object.Add<DrawnOnce>();
        Tween(Times.Hover).Opacity(sheet.Faded(0).Object.Get<CanvasGroup>()!, 1);
    }
}

/// <summary>The text of one of the own structures, to the left of the panel. Any press elsewhere folds it.</summary>
sealed class UnfoldedStructure : Component
{
    const float Width = 222, Margin = 11, Clearance = 25;

    double until;

    public StructureInfoController? Entry { get; private set; }

    public void Show(StructureInfoController entry, float seconds)
    {
        Hide();
        (Entry, until) = (entry, Stage.Clock.Time + seconds);
        var sheet = Object.AddSheet("Sheet");
        var height = sheet.AddDescription(entry.Card!.SpecificCardType, null, Margin, Margin, Width - 2 * Margin) + 2 * Margin;
        var middle = Object.Height - entry.Object.Centre.Y;
        var sun = Object.Height - EndTurnButton.Instance.Button.Object.Centre.Y;
        // With middle 400 and sun 390 the sheet goes below the button, and 376 is raised to 415.
        // With middle 300, sun 310 and height 100 it goes above, at 185, so that it ends 25 short
        // of sun.
        var top = sun < middle ? Math.Max(middle - 24, sun + Clearance) : Math.Min(middle - 24, sun - Clearance - height);       // the bar stays free
        sheet.At(-PlayerInfoLayout.Width - PlayerInfoLayout.Edge - 12 - Width, top, Width, height, from: 1);
        var tail = Math.Clamp(middle - top, 20, height - 20);
        // The tail's base keeps 20 from the sheet's ends, so its tip leans up to 16 further
        // towards the entry. In the first case above the base is at 20, and -35 is cut to -16.
        sheet.AddTail($"M-1 -10L13 {Math.Clamp(middle - top - tail, -16, 16)}L-1 10Z").At(0, tail, 0, 0, from: 1);
    }

    public void Hide()
    {
        Entry = null;
        Object.DestroyAllChildren();
    }

    protected override void Tick()
    {
        if (Entry == null) return;
        // A press on the entry itself doesn't fold the text here, nor does any press during the
        // tutorial.
        var elsewhere = Stage.Input.WentDown(PointerButton.Left) && !MainGameScreenManager.Instance.InTutorial && !Entry.Object.Contains(Stage.Input.Pointer);
        if (Entry.Destroyed || elsewhere || Stage.Clock.Time > until || PlantController.Instance.ShowPlan) Hide();
    }
}

static class Wings
{
    /// <summary>The pointer is on it, or the focus while the keys are in use.</summary>
    public static bool IsLookedAt(this Selectable widget) =>
        widget.State == WidgetState.Highlighted || widget.State == WidgetState.Selected && InputTypeHelper.Controller;

    /// <summary>Points from a sheet at what it is about.</summary>
    public static Shape AddTail(this Shape sheet, string path) => sheet.AddShape("Tail", Palette.Panel).With(tail => tail.Path = path);
}
