namespace Vineyard.Client.Toolkit;

/// <summary>Tells whether the pointer is in the window.</summary>
public sealed class CursorManager : Component
{
    public bool IsMouseOverGameWindow => Stage.Root.Contains(Stage.Input.Pointer);
}
