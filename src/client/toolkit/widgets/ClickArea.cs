namespace Vineyard.Client.Toolkit;

/// <summary>Takes clicks, but the arrows don't stop here: for what has another way by the keys, as the veil around a panel has Escape.</summary>
public sealed class ClickArea(Action clicked) : Component, IPointerClick
{
    public void PointerClick(PointerEvent e) => clicked();
}
