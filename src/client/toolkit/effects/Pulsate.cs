namespace Vineyard.Client.Toolkit;

/// <summary>Lets its object grow and shrink between its own size and <paramref name="amplitude"/> times that.</summary>
public class Pulsate(float amplitude = 1.25f, float frequency = 0.5f) : Component
{
    /// <summary>A slow beat, once in 3.1 seconds.</summary>
    protected const float Slow = 1 / MathF.PI;

    Vector3 scale;

    protected override void OnEnable() => scale = Object.LocalScale;
    protected override void OnDisable() => Object.LocalScale = scale;

    protected override void Tick()
    {
        var half = (amplitude - 1) / 2;
        Object.LocalScale = scale * (1 + half + half * (float)Math.Sin(2 * Math.PI * frequency * Stage.Clock.DecorTime));
    }
}
