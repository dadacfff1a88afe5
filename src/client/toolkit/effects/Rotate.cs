namespace Vineyard.Client.Toolkit;

/// <summary>Turns its object, counter-clockwise.</summary>
public class Rotate(float rotationsPerSecond = 1) : Component
{
    double last;

    /// <summary>The fine effects are on. The options set it.</summary>
    public static bool HighQuality { get => Quality.Value; set => Quality.Value = value; }
    static readonly PerClient<bool> Quality = new(() => true);

    /// <summary>Turns only while the fine effects are on.</summary>
    public bool HDOnly { get; init; }

    protected virtual float ResetAngle => 360;

    protected override void OnEnable() => last = Stage.Clock.DecorTime;

    protected override void Tick()
    {
        var passed = (float)(Stage.Clock.DecorTime - last);
        last = Stage.Clock.DecorTime;
        if (passed > 0 && (HighQuality || !HDOnly))
            Object.Angle = Mathx.Mod(Object.Angle + rotationsPerSecond * 360 * passed, ResetAngle);
    }
}
