namespace Vineyard.Client.Toolkit;

/// <summary>Lets the fitter on its object follow the parent's shape within limits.</summary>
public sealed class AspectRatioLimiterX(float minAspectRatio, float maxAspectRatio) : Component
{
    protected override void Tick()
    {
        if (Object.Parent is not { Height: > 0 } parent || Object.Get<AspectFitter>() is not { } fitter)
            return;
        var ratio = Math.Clamp(parent.Width / parent.Height, minAspectRatio, maxAspectRatio);
        if (fitter.Ratio != ratio)
            fitter.Ratio = ratio;
    }
}
