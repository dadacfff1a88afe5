namespace BelmoraNet.Foundation;

/// <summary>Only the first of these stays; a later one goes with its whole object.</summary>
public class Singleton : Component
{
    static readonly PerClient<Singleton?> Registered = new(() => null);

    protected override void Wake()
    {
        if (Registered.Value.Exists())
            Object.Destroy();
        else
            Registered.Value = this;
    }
}

/// <summary>Keeps its object turning.</summary>
public sealed class AutoRotate : Component
{
    const float StepsPerSecond = 50;

    /// <summary>Degrees for each fiftieth of a second.</summary>
    public float Speed { get; set; } = 1;

    protected override void Tick() => Object.Angle += Speed * StepsPerSecond * Stage.Clock.Delta;
}

/// <summary>Marks the place of a window.</summary>
public sealed class PlaceWindow : Component;
