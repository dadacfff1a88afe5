namespace Vineyard.Client.Toolkit;

/// <summary>Lets the content of the scroll view on its object run by, as credits do, until the player takes over.</summary>
public sealed class AutoScroll : Component
{
    double cycled;
    bool cycling;

    /// <summary>Half of the time from top to bottom, in seconds.</summary>
    public float CycleTime { get; init; } = 10;
    /// <summary>Units a second; the content then starts in its place and goes on without an end.</summary>
    public Vector2? Distance { get; init; }

    ScrollView View => Object.Get<ScrollView>()!;

    public void StartScrolling()
    {
        (cycling, cycled) = (true, 0);
        if (Distance != null)
            View.Content.LocalPosition = Vector3.Zero;
        else
            View.Position = Vector2.One;
    }

    public void OnMove() => cycling = false;

    protected override void OnDisable() => cycling = false;

    protected override void Tick()
    {
        if (!cycling)
            return;
        if (Distance is { } speed)
        {
            View.Content.Position += new Vector3(speed * Stage.Clock.Delta, 0);
        }
        else
        {
            cycled += Stage.Clock.Delta / 2;
            cycling = cycled < CycleTime;
            View.Position = new(1 - (float)Math.Min(1, cycled / CycleTime));
        }
        if (InputTypeHelper.Controller && (Math.Abs(Stage.Input.Axis("Horizontal")) > 0.2f || Math.Abs(Stage.Input.Axis("Vertical")) > 0.2f))
            cycling = false;
    }
}
