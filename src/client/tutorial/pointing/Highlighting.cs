namespace Vineyard.Client.Tutorial;

/// <summary>Lets an element grow and shrink until it is told to stop; it then goes back to its size, and the pulse leaves it.</summary>
sealed class Highlighting(float scale) : Component
{
    const float Speed = 1.5f;

    float rest, share, direction = 1;

    public bool Stopped { get; set; }

    protected override void OnAdded() => rest = Object.Scale;

    protected override void OnDisable() => Object.Scale = rest;

    protected override void Tick()
    {
        share = Math.Clamp(share + (Stopped ? -1 : Speed * direction) * Stage.Clock.Delta, 0, 1);
        if (share is 0 or 1)
            direction = 1 - 2 * share;
        Object.Scale = float.Lerp(rest, rest * scale, share);
        if (Stopped && share == 0)
            Destroy();
    }
}
