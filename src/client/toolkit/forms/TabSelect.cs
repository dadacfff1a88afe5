namespace Vineyard.Client.Toolkit;

/// <summary>Lets Tab walk through the widgets that the player sees, row by row, and Shift+Tab back.</summary>
public sealed class TabSelect : Component
{
    const float RowHeight = 10;

    // After all ticks: any element with its own use for the key has taken it.
    protected override void EndOfFrame()
    {
        if (!Stage.Input.Take(Key.Tab))
            return;
        var widgets = Stage.Root.AllBelow<Selectable>()
            .Where(widget => widget.Live && widget.IsInteractable && IsUncovered(widget.Object))
            .OrderByDescending(widget => MathF.Round(widget.Object.Centre.Y / RowHeight)).ThenBy(widget => widget.Object.Centre.X)
            .ToList();
        var at = widgets.FindIndex(widget => widget.Object == Stage.Events.Selected);
        var next = at < 0 ? 0 : at + (Stage.Input.Modifiers.HasFlag(KeyModifiers.Shift) ? -1 : 1);
        if (next >= 0 && next < widgets.Count)
            FocusManager.Select(widgets[next].Object);
    }

    bool IsUncovered(SceneObject o) => !Stage.Events.IsCovered(o) && Stage.Events.Hit(o.Centre)?.IsSameOrBelow(o) == true;
}
