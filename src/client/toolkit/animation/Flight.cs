/*
 * Carries copies of a source and a target over the stage's overlay while the real objects stay
 * put. AnimationManager.Move creates a flight, calls Begin after any delay, Show at each step of
 * its tween, and End on completion or when the scope ends, which may be before Begin. The copies
 * are made inactive in the constructor and revealed by Begin.
 */
namespace Vineyard.Client.Toolkit;

/// <summary>The copies of a source and a target on their common way from one to the other.</summary>
sealed class Flight
{
    readonly SceneObject source, target;
    readonly Vector2 translate;
    readonly float rotate, scale;
    /// <summary>
    /// The fade decides which exist: Source leaves out the target's copy, Target the source's, and
    /// SourceToTarget has both.
    /// </summary>
    readonly Portrait? sourceCopy, targetCopy;
    Vector2 from, to;
    float fromAngle, turn;
    Vector3 sourceScale, targetScale;

    public Flight(
        SceneObject source, SceneObject target, Vector2 translate, float rotate, float scale, AnimationManager.Fade fade, (int Layer, int Offset) order)
    {
        (this.source, this.target, this.translate, this.rotate, this.scale) = (source, target, translate, rotate, scale);
        if (fade != AnimationManager.Fade.Target)
            sourceCopy = Copy(source, order);
        if (fade != AnimationManager.Fade.Source)
            targetCopy = Copy(target, order);
        // Measured already here, so that there are values to fall back on if either object is
        // destroyed during the delay.
        Measure();
    }

    public void Begin()
    {
        Measure();      // during a delay both may have moved
        // Puts the copies at their start before they become visible.
        Show(0, 0);
        foreach (var copy in new[] { sourceCopy, targetCopy })
            if (copy != null)
                copy.Object.Active = true;
    }

    public void Show(float eased, float progress)
    {
        // Follows a target that moves during the flight; if it is destroyed, the last known place
        // remains the goal.
        if (target.Exists())
            to = target.ToCanvas(translate);
        var (place, angle) = (Vector2.Lerp(from, to, eased), fromAngle + turn * eased);
        if (sourceCopy != null)
            Put(sourceCopy, place, angle, sourceScale * float.Lerp(1, scale, eased));
        if (targetCopy != null)
        {
            // Taking off the translation, and the extra turn below, lets the target's copy end
            // exactly on the target, while the source's ends at the translated place.
            var offset = target.Exists() ? to - target.ToCanvas(Vector2.Zero) : Vector2.Zero;
            // Both copies keep a matching size: with a scale of 2 the source grows from 1 to 2 and
            // the target from 0.5 to 1. The scale must not be zero, which Move sees to.
            Put(targetCopy, place - offset, angle - rotate, targetScale * float.Lerp(1 / scale, 1, eased));
        }
        if (sourceCopy == null || targetCopy == null)
            return;
        // The fades overlap and follow plain progress, not the eased one. Halfway both alphas are
        // 0.875, so the piece doesn't vanish between the two.
        targetCopy.Color = Color.White.WithAlpha(Ease.QuadInOut.Between(progress, 0.125f, 0.625f));
        sourceCopy.Color = Color.White.WithAlpha(1 - Ease.QuadInOut.Between(progress, 0.375f, 0.875f));
    }

    public void End()
    {
        sourceCopy?.Object.Destroy();
        targetCopy?.Object.Destroy();
    }

    void Measure()
    {
        if (source.Exists())
        {
            from = source.ToCanvas(Vector2.Zero);
            fromAngle = source.WorldAngle;
            sourceScale = source.WorldScale;
        }
        if (!target.Exists())
            return;
        targetScale = target.WorldScale;
        // Takes the shorter way round, then adds the extra turn: from 350 to 10 degrees gives 200
        // - 180 = 20, not -340.
        turn = Mathx.Mod(target.WorldAngle - fromAngle + 180, 360) - 180 + rotate;
    }

    static Portrait Copy(SceneObject of, (int, int) order)
    {
        var copy = new SceneObject(of.Name + " in flight") { Active = false, Pivot = of.Pivot, SizeDelta = of.Size };
        var overlay = of.Stage!.Overlay;
        copy.SetParent(overlay);
        copy.Add(new FlightOrder(order));
        // Goes just below the first copy of a higher order. Equal ones are passed over, the new
        // copy itself among them, so it stays above those.
        if (overlay.Children.FirstOrDefault(other => other.Get<FlightOrder>()?.Order.CompareTo(order) > 0) is { } above)
            copy.SiblingIndex = above.SiblingIndex;
        return copy.Add(new Portrait(of));
    }

    static void Put(Portrait copy, Vector2 place, float angle, Vector3 scale)
    {
        copy.Object.Position = new(place, 0);
        (copy.Object.Angle, copy.Object.LocalScale) = (angle, scale);
    }
}

/// <summary>Which flights a copy flies over: those of a lower layer, and in its own those of a lower offset.</summary>
sealed class FlightOrder((int Layer, int Offset) order) : Component
{
    public (int Layer, int Offset) Order => order;
}
