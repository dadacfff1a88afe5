/*
 * Shows one structure's text at a time, with Entry as the only record of which;
 * StructureInfoController reads it to know whether it is unfolded. SetExpanded there calls Show
 * and Hide, and Tick folds the sheet when its time is up, on a press elsewhere or when the plan is
 * shown.
 */
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>The text of one of the own structures, to the left of the panel. Any press elsewhere folds it.</summary>
public sealed class UnfoldedStructure : Component
{
    const float Width = 222, Margin = 11, Clearance = 25;

    double until;

    public StructureInfoController? Entry { get; private set; }

    public void Show(StructureInfoController entry, float seconds)
    {
        // Must come before Entry is set, because Hide clears it along with the old sheet.
        Hide();
        (Entry, until) = (entry, Stage.Clock.Time + seconds);
        var sheet = Object.AddSheet("Sheet");
        var height = sheet.AddDescription(entry.Card!.SpecificCardType, null, Margin, Margin, Width - 2 * Margin) + 2 * Margin;
        if (entry.WhyShut is { IsEmpty: false } why)
        {
            sheet.AddPieces("Why", Width / 2, height + 2, Align.Middle, 0, Pieces.Tag(why, Tone.Shut));
            height += 2 * Margin;
        }
        var middle = Object.Height - entry.Object.Centre.Y;
        var sun = Object.Height - EndTurnButton.Instance.Button.Object.Centre.Y;
        // With middle 300 and sun 290 the sheet starts at 315, not 276, and so stays below the
        // button.
        var top = sun < middle ? Math.Max(middle - 24, sun + Clearance) : Math.Min(middle - 24, sun - Clearance - height);       // the bar stays free
        sheet.At(-PlayerInfoLayout.Width - PlayerInfoLayout.Edge - 12 - Width, top, Width, height, from: 1);
        // In that case middle - top is -15: the tail sits at 20 and its tip bends up by the limit
        // of 16. The height is at least 68, so the range is valid.
        var tail = Math.Clamp(middle - top, 20, height - 20);
        sheet.AddTail($"M-1 -10L13 {Math.Clamp(middle - top - tail, -16, 16)}L-1 10Z").At(0, tail, 0, 0, from: 1);
    }

    public void Hide()
    {
        Entry = null;
        Object.DestroyAllChildren();
    }

    protected override void Tick()
    {
        if (Entry == null)
            return;
        // A press on the entry itself is left to its own click, which would otherwise find the
        // text folded and unfold it again.
        var elsewhere = Stage.Input.WentDown(PointerButton.Left) && !MainGameScreenManager.Instance.InTutorial && !Entry.Object.Contains(Stage.Input.Pointer);
        if (Entry.Destroyed || elsewhere || Stage.Clock.Time > until || PlantController.Instance.ShowPlan)
            Hide();
    }
}
