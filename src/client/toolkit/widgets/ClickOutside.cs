namespace Vineyard.Client.Toolkit;

/// <summary>On what lies around a panel: a click there closes the panel. The keyboard has Escape for that, and doesn't stop here.</summary>
public sealed class ClickOutside(Action clicked) : Component, IPointerClick
{
    public void PointerClick(PointerEvent e) => clicked();
}
