/*
 * Builds iterators that do a piece of work per step and yield until the next frame. The eases hand
 * Tween a way to read the start, to mix and to write, and Tween keeps the time by Clock.Delta. The
 * From methods change the object as soon as they are called, through Swap, while the other
 * routines do nothing before their first step. Loop and Wave are no routines: they work out a
 * value from Clock.Time whenever they are asked, and keep no state.
 */
using Steps = System.Collections.Generic.IEnumerator<Vineyard.Scene.Wait>;

namespace BelmoraNet.Foundation;

/// <summary>
/// Routines that move a value to a target, one step a frame: <c>Run(Easing.MoveTo(card, place, 0.25f, EaseType.CubeInOut))</c>. Each reads where
/// it starts at its first step. One frame after the last eased value it sets the exact target, and then calls back.
/// </summary>
public static class Easing
{
    /// <summary>
    /// Looked up at each use, so a routine follows whichever stage is current.
    /// </summary>
    static Clock Clock => Stage.Current.Clock;

    /// <summary>
    /// float.Lerp doesn't clamp, so an easer that leaves the range from 0 to 1, such as BackOut,
    /// carries the value past its ends on the way.
    /// </summary>
    public static Steps EaseFromTo(float from, float to, float duration, Easer easer, Action<float> easeMethod, Action? actionAfterEasing = null) =>
        Tween(() => from, to, float.Lerp, easeMethod, duration, easer, actionAfterEasing);

    public static Steps EaseFromTo(Vector2 from, Vector2 to, float duration, Easer easer, Action<Vector2> easeMethod, Action? actionAfterEasing = null) =>
        Tween(() => from, to, Vector2.Lerp, easeMethod, duration, easer, actionAfterEasing);

    /// <summary>An object that is destroyed on the way moves no further, and the routine still calls back.</summary>
    public static Steps MoveTo(SceneObject o, Vector3 target, float duration, Easer easer = default, Action? actionAfterEasing = null) =>
        Tween(() => o.LocalPosition, target, Vector3.Lerp, v =>
        {
            if (o.Exists())
                o.LocalPosition = v;
        }, duration, easer, actionAfterEasing);

    public static Steps MoveTo(SceneObject o, Vector3 target, float duration, Easer easer, Action<object[]>? actionAfterEasing, params object[] parameters) =>
        MoveTo(o, target, duration, easer, () => actionAfterEasing?.Invoke(parameters));

    public static Steps ScaleTo(SceneObject o, Vector3 target, float duration, Easer easer = default, Action? actionAfterEasing = null) =>
        Tween(() => o.LocalScale, target, Vector3.Lerp, v => o.LocalScale = v, duration, easer, actionAfterEasing);

    public static Steps RotateTo(SceneObject o, Quaternion target, float duration, Easer easer = default) =>
        Tween(() => o.LocalRotation, target, Quaternion.Lerp, v => o.LocalRotation = v, duration, easer);

    /// <summary>
    /// A quadratic Bézier curve, pulled towards control without reaching it. Halfway the weights
    /// are 0.25, 0.5 and 0.25: from 0 to 0 with control at 10, the object is at 5.
    /// </summary>
    public static Steps CurveTo(SceneObject o, Vector3 control, Vector3 target, float duration, Easer easer = default) =>
        Tween(() => o.LocalPosition, target, (start, end, f) => (1 - f) * (1 - f) * start + 2 * (1 - f) * f * control + f * f * end,
            v => o.LocalPosition = v, duration, easer);

    /// <summary>Changes the size that an element asks of its group.</summary>
    public static Steps ScaleLayoutTo(LayoutElement element, float width, float height, float duration, Easer easer = default,
        Action? actionAfterEasing = null) =>
        Tween(() => new(element.PreferredWidth ?? element.Object.Width, element.PreferredHeight ?? element.Object.Height), new Vector2(width, height),
            Vector2.Lerp, v => (element.PreferredWidth, element.PreferredHeight) = (v.X, v.Y), duration, easer, actionAfterEasing);

    /// <summary>
    /// Adds the difference to SizeDelta, which needn't equal the size itself: at a size of 200 and
    /// a wanted 220 it grows by 20.
    /// </summary>
    public static Steps ScaleRectransformTo(SceneObject o, float width, float height, float duration, Easer easer = default,
        Action? actionAfterEasing = null) =>
        Tween(() => o.Size, new(width, height), Vector2.Lerp, v => o.SizeDelta += v - o.Size, duration, easer, actionAfterEasing);

    // These put the object there at once, and bring it back.
    public static Steps MoveFrom(SceneObject o, Vector3 start, float duration, Easer easer = default) =>
        MoveTo(o, Swap(o.LocalPosition, () => o.LocalPosition = start), duration, easer);

    public static Steps ScaleFrom(SceneObject o, Vector3 start, float duration, Easer easer = default) =>
        ScaleTo(o, Swap(o.LocalScale, () => o.LocalScale = start), duration, easer);

    public static Steps RotateFrom(SceneObject o, Quaternion start, float duration, Easer easer = default) =>
        RotateTo(o, Swap(o.LocalRotation, () => o.LocalRotation = start), duration, easer);

    /// <summary>
    /// Runs from start past control to where the object was at the call.
    /// </summary>
    public static Steps CurveFrom(SceneObject o, Vector3 control, Vector3 start, float duration, Easer easer = default) =>
        CurveTo(o, control, Swap(o.LocalPosition, () => o.LocalPosition = start), duration, easer);

    public static Steps Shake(SceneObject o, float amount, float duration) => Shake(o, new Vector3(amount), duration);

    public static Steps Shake(SceneObject o, Vector3 amount, float duration)
    {
        // Read at the first step. A shake that begins during another takes the displaced position
        // as its start and returns there.
        var (start, random) = (o.LocalPosition, new RandomManagerEngine());
        // Wait is stepped by hand here, as a timer only: one step for each frame of the shake.
        for (var waiting = Wait(duration); waiting.MoveNext();)
        {
            // Turns a random value of 0, 0.5 or 1 into -1, 0 or 1 times the amount. Counted from
            // start each time, so the object doesn't wander off.
            o.LocalPosition = start + amount * (2 * new Vector3(random.GetValue(), random.GetValue(), random.GetValue()) - Vector3.One);
            yield return default;
        }
        // Reached only when the time runs out; a routine stopped earlier leaves the object
        // displaced.
        o.LocalPosition = start;
    }

    public static Steps Wait(float duration)
    {
        // With 0.25 seconds and frames of 0.1 it yields three times. A duration of zero or less
        // yields not at all.
        while (duration > 0)
        {
            duration -= Clock.Delta;
            yield return default;
        }
    }

    public static Steps WaitUntil(Func<bool> predicate)
    {
        // Asked before the first yield, so a condition that already holds costs no frame.
        while (!predicate())
            yield return default;
    }

    /// <summary>A value that runs from one end to the other once in a duration, and jumps back.</summary>
    public static float Loop(float duration, float from, float to, float offsetPercent = 0)
    {
        // At time 5 with a duration of 2 this is 2.5, and its fraction puts the value halfway. The
        // offset is a share of the period, 0.25 for a quarter, and may be negative thanks to
        // Floor. The duration must not be zero.
        var periods = Clock.Time / duration + offsetPercent;
        return float.Lerp(from, to, (float)(periods - Math.Floor(periods)));
    }

    /// <summary>A value that swings between two ends, from their middle.</summary>
    public static float Wave(float duration, float from, float to, float offsetPercent = 0) =>
        float.Lerp(from, to, 0.5f + 0.5f * MathF.Sin(Loop(duration, 0, MathF.Tau, offsetPercent)));

    public static Vector3 Loop(float duration, Vector3 from, Vector3 to, float offsetPercent = 0) =>
        Vector3.Lerp(from, to, Loop(duration, 0, 1, offsetPercent));
    /// <summary>
    /// Without an offset, the share is 0.5 at the start of a period, 1 after a quarter and 0 after
    /// three quarters.
    /// </summary>
    public static Vector3 Wave(float duration, Vector3 from, Vector3 to, float offsetPercent = 0) =>
        Vector3.Lerp(from, to, Wave(duration, 0, 1, offsetPercent));

    public static Quaternion Loop(float duration, Quaternion from, Quaternion to, float offsetPercent = 0) =>
        Quaternion.Lerp(from, to, Loop(duration, 0, 1, offsetPercent));

    public static Quaternion Wave(float duration, Quaternion from, Quaternion to, float offsetPercent = 0) =>
        Quaternion.Lerp(from, to, Wave(duration, 0, 1, offsetPercent));

    static Steps Tween<T>(Func<T> read, T target, Func<T, T, float, T> between, Action<T> write, float duration, Easer easer, Action? after = null)
    {
        var start = read();
        // With 0.25 seconds and frames of 0.1, the shares are 0.4, 0.8 and 1. A duration of zero
        // or less skips the loop, and so the division, and the target is set at the first step.
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed = Math.Min(duration, elapsed + Clock.Delta);
            write(between(start, target, easer.At(elapsed / duration)));
            yield return default;
        }
        // Needed because a caller's curve needn't end at exactly 1. If the routine is stopped
        // before this, neither the target nor the callback comes.
        write(target);
        after?.Invoke();
    }

    /// <summary>
    /// The argument old is evaluated before change runs. For an object at 5, MoveFrom with 0 gets 5
    /// back as its target and puts the object at 0, where Tween then starts.
    /// </summary>
    static T Swap<T>(T old, Action change)
    {
        change();
        return old;
    }
}
