namespace Vineyard.Client.Toolkit;

/// <summary>Shows an object only while another one, such as the screen, has a shape between two ratios of width to height.</summary>
public sealed class AspectRatioFilter(SceneObject measured) : ActivityUpdater
{
    /// <summary>0 is no bound.</summary>
    public float MinAspectRatio { get; init; }
    /// <inheritdoc cref="MinAspectRatio"/>
    public float MaxAspectRatio { get; init; }
    /// <summary>False shows the object above the upper bound in place of below it. The lower bound holds for both.</summary>
    public bool Activate { get; init; } = true;

    public bool IsActiveAt(float ratio) =>
        (MinAspectRatio <= 0 || ratio >= MinAspectRatio) && (MaxAspectRatio <= 0 || ratio <= MaxAspectRatio) == Activate;

    protected internal override void UpdateActivity()
    {
        if (ActivityManager.Instance.ResolutionChanged)
            Object.Active = IsActiveAt(measured.Width / measured.Height);
    }
}
