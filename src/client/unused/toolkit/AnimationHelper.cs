namespace Vineyard.Client.Toolkit;

/// <summary>Small motions for single moments. The routines are run on the stage or by a component.</summary>
public static class AnimationHelper
{
    /// <summary>A short pop that draws the eye.</summary>
    public static void Bounce(SceneObject o, float startscale)
    {
        var stage = o.Stage!;
        stage.Tween(0.1f, Ease.BounceOut).Scale(o, startscale * 1.2f)
            .OnComplete(() => stage.Tween(0.1f, Ease.BounceOut).Scale(o, startscale));
    }

    /// <summary>Moves an object on a curve that bends towards the control point.</summary>
    public static IEnumerator<Wait> AnimateBezier(SceneObject counter, Vector3 start, Vector3 control, Vector3 end, float duration, Action? onComplete = null)
    {
        var stage = counter.Stage!;
        for (var t = 0.0; t < 1;)
        {
            t += stage.Clock.Delta / duration;
            counter.Position = LerpBezier(start, control, end, (float)t);
            yield return Wait.Frame;
        }
        if (onComplete != null)
            stage.After(0, onComplete);
    }

    /// <summary>Jitters an object around its place, up to <paramref name="strength"/> units.</summary>
    public static IEnumerator<Wait> Shake(SceneObject target, float strength, float duration, Action? onComplete = null)
    {
        var stage = target.Stage!;
        var place = target.Position;
        for (var t = 0.0; t < 1;)
        {
            t += stage.Clock.Delta / duration;
            target.Position = place + strength * new Vector3(Random.Shared.NextSingle(), Random.Shared.NextSingle(), 0);
            yield return Wait.Frame;
        }
        target.Position = place;
        if (onComplete != null)
            stage.After(0, onComplete);
    }

    /// <summary>
    /// A point of the curve. It runs flatter than the usual curve through three points: it bends towards the control point
    /// and then goes straight for the end.
    /// </summary>
    public static Vector3 LerpBezier(Vector3 start, Vector3 control, Vector3 end, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return Vector3.Lerp(Vector3.Lerp(start, control, t), end, t);
    }
}
