namespace BelmoraNet.Foundation;

public enum EaseType
{
    Linear,
    QuadIn,    QuadOut,    QuadInOut,
    CubeIn,    CubeOut,    CubeInOut,
    BackIn,    BackOut,    BackInOut,
    ExpoIn,    ExpoOut,    ExpoInOut,
    SineIn,    SineOut,    SineInOut,
    ElasticIn, ElasticOut, ElasticInOut,
}

/// <summary>From the share of the time to the share of the way: a curve of the caller's, or one by its kind. The default is linear.</summary>
public readonly record struct Easer(Func<float, float>? Curve)
{
    // The way in of each family, in the order of the kinds. Out is its mirror image, in-out both at half size.
    static readonly Func<float, float>[] Families =
    [
        t => t * t,
        t => t * t * t,
        t => t * t * (2.70158f * t - 1.70158f),
        t => MathF.Pow(2, 10 * (t - 1)),
        t => 1 - MathF.Cos(t * MathF.PI / 2),
        t => -MathF.Pow(2, -10 * (1 - t)) * MathF.Sin((1 - t - 0.075f) * MathF.Tau / 0.3f),
    ];

    public float At(float t) => Curve?.Invoke(t) ?? t;

    public static implicit operator Easer(EaseType kind)
    {
        if (kind == EaseType.Linear)
            return default;
        var (family, form) = Math.DivRem((int)kind - 1, 3);
        var into = Families[family];
        return new(form switch { 0 => into, 1 => OutOf, _ => t => t <= 0.5f ? into(2 * t) / 2 : OutOf(2 * t - 1) / 2 + 0.5f });

        float OutOf(float t) => 1 - into(1 - t);
    }
}
