/*
 * Links each entry of the open list with its neighbours, lets B close the list, and focuses the
 * entry at index Value if the interface can be used without a pointer.
 */
namespace Vineyard.Client.Toolkit;

/// <summary>A drop-down whose open list can be walked through with keyboard and gamepad.</summary>
public sealed class ControllerDropdown : Dropdown
{
    protected override SceneObject CreateList()
    {
        var list = base.CreateList();
        After(0.01, () =>
        {
            // The list can be gone by the time the delayed call runs.
            if (list.Destroyed)
                return;
            var entries = list.AllBelow<ControllerSelectable>().ToList();
            foreach (var entry in entries)
                entry.OnB += Close;
            for (var i = 1; i < entries.Count; i++)
            {
                entries[i - 1].ReplaceNavigation(down: entries[i]);
                entries[i].ReplaceNavigation(up: entries[i - 1]);
            }
            if (InputTypeHelper.Controller && Value < entries.Count)
                FocusManager.Instance.RequestFocus(entries[Value].Object);
        });
        return list;
    }
}
