/*
 * Changes a widget's neighbours by writing back a copy of its Navigation with some sides replaced.
 * SelectableBuffer builds on that: when it wakes, all four of its sides lead to its target, and
 * when it is selected by keys it hands the focus on to that target.
 */
namespace Vineyard.Client.Toolkit;

/// <summary>Changes some of a widget's neighbours and keeps the others.</summary>
public static class NavigationHelper
{
    /// <summary>
    /// Null means "keep this side", so a neighbour can't be cleared here; Reset does that.
    /// </summary>
    public static void Set(Selectable selectable, Selectable? up = null, Selectable? down = null, Selectable? left = null, Selectable? right = null)
    {
        var now = selectable.Navigation;
        selectable.Navigation = now with { Up = up ?? now.Up, Down = down ?? now.Down, Left = left ?? now.Left, Right = right ?? now.Right };
    }

    public static void SetAll(Selectable selectable, Selectable target) => Set(selectable, target, target, target, target);

    public static void Reset(Selectable selectable, bool up = true, bool down = true, bool left = true, bool right = true)
    {
        var now = selectable.Navigation;
        selectable.Navigation =
            now with { Up = up ? null : now.Up, Down = down ? null : now.Down, Left = left ? null : now.Left, Right = right ? null : now.Right };
    }
}

/// <summary>Passes the selection on to another widget, for keyboard and gamepad only.</summary>
public sealed class SelectableBuffer(Selectable selectable) : Selectable
{
    public override void Select()
    {
        base.Select();
        // The focus moves on only after this call has returned, so one selection doesn't start
        // inside another.
        if (InputTypeHelper.UsesKeys)
            After(0.001, () => FocusManager.Select(selectable.Object));
    }

    protected override void Wake() => NavigationHelper.SetAll(this, selectable);
}
