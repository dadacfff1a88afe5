namespace Vineyard.Client.Toolkit;

/// <summary>Lets its object fade a little and come back, in steps too small to be seen: what stands still between them costs nothing.</summary>
public sealed class Glimmer : Component
{
    const double Rate = 0.5, StepsPerSecond = 15;
    const float Least = 0.35f;

    protected override void OnDisable() => Object.Faded(1);

    protected override void Tick()
    {
        var time = Math.Floor(Stage.Clock.DecorTime * StepsPerSecond) / StepsPerSecond;
        Object.Faded(Least + (1 - Least) * (1 + (float)Math.Cos(2 * Math.PI * Rate * time)) / 2);
    }
}
