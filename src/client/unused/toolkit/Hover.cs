namespace Vineyard.Client.Toolkit;

/// <summary>Lets its object bob around its place.</summary>
public sealed class Hover(float amplitude = 1, float period = 4) : Component
{
    Vector3 start;

    protected override void Wake() => start = Object.LocalPosition;

    protected override void Tick() =>
        Object.LocalPosition = start + new Vector3(0, amplitude * (float)Math.Sin(2 * Math.PI * Stage.Clock.DecorTime / period), 0);
}

/// <summary>Keeps its object at a place in its parent, whatever moves it.</summary>
public sealed class KeepAtPosition(Vector3 position) : Component
{
    protected override void Wake() => Object.LocalPosition = position;
    protected override void Tick() => Object.LocalPosition = position;
}
