namespace Vineyard.Client.Toolkit;

public enum NavigationDirection { Down, Up }

/// <summary>Has Tab lead from the widget on its object to the next one below it, or above.</summary>
public sealed class InputFieldNavigation(NavigationDirection direction = NavigationDirection.Down) : Component
{
    protected override void Tick()
    {
        if (Stage.Events.Selected != Object || !Stage.Input.WentDown(Key.Tab))
            return;
        if (Object.Get<Selectable>()!.Neighbour(new(0, direction == NavigationDirection.Down ? -1 : 1)) is not { } next)
            return;
        Stage.Input.Take(Key.Tab);
        FocusManager.Select(next.Object);
    }
}
