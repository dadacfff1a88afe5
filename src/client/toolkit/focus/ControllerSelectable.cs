namespace Vineyard.Client.Toolkit;

/// <summary>A neighbour, and the directions in which it lies.</summary>
public sealed record AngularSelection(ControllerSelectable Selectable, params IReadOnlyList<AngularRange> Ranges)
{
    public bool ContainsAngle(float angle) => Ranges.Any(range => range.ContainsAngle(angle));
}

/// <summary>
/// An element that keyboard and gamepad reach over links to its neighbours. Lists link their rows when they are filled:
/// <c>row.SetNavigation(up: above, down: below)</c>. Where two links fit, the older one leads.
/// </summary>
public class ControllerSelectable : Component, ISelect, IDeselect, IMove, ISubmit, ICancel
{
    readonly List<AngularSelection> selections = [];

    public IReadOnlyList<AngularSelection> Selections => selections;
    /// <summary>The priority with which the element asks for the focus.</summary>
    public int Priority { get; init; }
    public AFocus? Focus { get; init; }

    public event Action? OnFocusGained, OnFocusLost;
    /// <summary>The buttons of the gamepad: A submits, B cancels.</summary>
    public event Action? OnA, OnB, OnX, OnY;

    public void SetNavigation(
        ControllerSelectable? up = null, ControllerSelectable? down = null, ControllerSelectable? left = null, ControllerSelectable? right = null)
    {
        selections.Clear();
        AddNavigation(up, down, left, right);
    }

    public void AddNavigation(
        ControllerSelectable? up = null, ControllerSelectable? down = null, ControllerSelectable? left = null, ControllerSelectable? right = null)
    {
        Add(up, AngularRange.Top90);
        Add(down, AngularRange.Bottom90);
        Add(left, AngularRange.Left90);
        Add(right, AngularRange.Right90);
    }

    /// <summary>Changes the links that are given and keeps the others.</summary>
    public void ReplaceNavigation(
        ControllerSelectable? up = null, ControllerSelectable? down = null, ControllerSelectable? left = null, ControllerSelectable? right = null)
    {
        RemoveNavigation(up != null, down != null, left != null, right != null);
        AddNavigation(up, down, left, right);
    }

    /// <summary>Removes links of one sector that lies within the direction.</summary>
    public void RemoveNavigation(bool up = true, bool down = true, bool left = true, bool right = true)
    {
        if (up)
            Remove(AngularRange.Top90);
        if (down)
            Remove(AngularRange.Bottom90);
        if (left)
            Remove(AngularRange.Left90);
        if (right)
            Remove(AngularRange.Right90);
    }

    /// <summary>Adds a link for any sector; it does nothing without a neighbour.</summary>
    public void Add(ControllerSelectable? neighbour, AngularRange range)
    {
        if (neighbour != null)
            selections.Add(new(neighbour, range));
    }

    public void ClearNavigation() => selections.Clear();

    public ControllerSelectable? GetSelectable(float angle) => selections.Find(selection => selection.ContainsAngle(angle))?.Selectable;

    public void RequestFocus() => FocusManager.Instance.RequestFocus(Object, Priority);
    public void RevokeFocus() => FocusManager.Instance.RevokeFocus(Object, Priority);

    public void PressX() => OnX?.Invoke();
    public void PressY() => OnY?.Invoke();

    public void Move(Vector2 direction)
    {
        var angle = MathF.Atan2(direction.X, direction.Y) * 180 / MathF.PI;
        if (GetSelectable(angle) is { Destroyed: false } next)
            FocusManager.Instance.MoveFocus(Object, next.Object, Priority);
    }

    public void Select()
    {
        OnFocusGained?.Invoke();
        Focus?.GainFocus();
    }

    public void Deselect()
    {
        OnFocusLost?.Invoke();
        Focus?.LooseFocus();
    }

    public void Submit() => OnA?.Invoke();
    public bool Cancels => OnB != null;
    public void Cancel() => OnB?.Invoke();

    void Remove(AngularRange direction) =>
        selections.RemoveAll(selection => selection.Ranges.Count == 1 && direction.Contains(selection.Ranges[0]));
}
