namespace Vineyard.Client.Toolkit;

/// <summary>
/// Two colours that several pieces share: one to multiply theirs by, one to add. They are only kept: the flat canvas draws nothing with them.
/// </summary>
public sealed class Material
{
    public Color MultColor { get; set; } = Color.White;
    public Color AddColor { get; set; } = Color.Clear;
}

/// <summary>Leads materials through a round of colours without an end, as from day to night and back. The flat canvas shows nothing of it.</summary>
public sealed class AutoMaterialTweener(IReadOnlyList<Material> targetMaterials, params IReadOnlyList<(Color Mult, Color Add)> colors)
    : qvSceneSingleton<AutoMaterialTweener>
{
    double begin;

    /// <summary>Seconds from one colour to the next.</summary>
    public float TransitionLength { get; init; } = 1;

    protected override void Start() => begin = Stage.Clock.DecorTime;

    protected override void Tick()
    {
        if (colors.Count == 0)
            return;
        var steps = (Stage.Clock.DecorTime - begin) / TransitionLength;
        var (from, to, share) = (colors[(int)steps % colors.Count], colors[((int)steps + 1) % colors.Count], (float)(steps % 1));
        foreach (var material in targetMaterials)
            (material.MultColor, material.AddColor) = (from.Mult.Mix(to.Mult, share), from.Add.Mix(to.Add, share));
    }
}
