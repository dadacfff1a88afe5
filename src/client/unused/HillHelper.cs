namespace Vineyard.Client.Menus;

/// <summary>Keeps a hill at its height on a canvas that is higher or lower than the one it was drawn for.</summary>
public sealed class HillHelper(SceneObject canvas, float baseY, float baseCanvasHeight = 550) : Component
{
    protected override void Tick() => Object.AnchoredPosition = Object.AnchoredPosition with { Y = baseY * (2 * canvas.Height / baseCanvasHeight - 1) };
}
