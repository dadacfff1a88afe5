/*
 * Ties single properties of scene objects to a Tween. Nearly all methods hand To a getter, a
 * setter and a target value; Turn uses Each instead, because it works out its angle from a start
 * and an amount. What the tween returns is passed on, so calls chain.
 */
namespace Vineyard.Scene;

/// <summary>What a tween can do with an object: <c>stage.Tween(0.35f).Position(card, place).Scale(card, 1)</c> is one motion.</summary>
public static class Motion
{
    public static Tween Position(this Tween tween, SceneObject o, Vector3 to) => tween.To(() => o.Position, v => o.Position = v, to);
    public static Tween LocalPosition(this Tween tween, SceneObject o, Vector3 to) => tween.To(() => o.LocalPosition, v => o.LocalPosition = v, to);
    public static Tween AnchoredPosition(this Tween tween, SceneObject o, Vector2 to) => tween.To(() => o.AnchoredPosition, v => o.AnchoredPosition = v, to);
    public static Tween AnchorMin(this Tween tween, SceneObject o, Vector2 to) => tween.To(() => o.AnchorMin, v => o.AnchorMin = v, to);
    public static Tween AnchorMax(this Tween tween, SceneObject o, Vector2 to) => tween.To(() => o.AnchorMax, v => o.AnchorMax = v, to);
    public static Tween Pivot(this Tween tween, SceneObject o, Vector2 to) => tween.To(() => o.Pivot, v => o.Pivot = v, to);
    public static Tween SizeDelta(this Tween tween, SceneObject o, Vector2 to) => tween.To(() => o.SizeDelta, v => o.SizeDelta = v, to);
    public static Tween Scale(this Tween tween, SceneObject o, Vector3 to) => tween.To(() => o.LocalScale, v => o.LocalScale = v, to);
    /// <summary>
    /// One number serves all three axes, so 1.2 aims at (1.2, 1.2, 1.2).
    /// </summary>
    public static Tween Scale(this Tween tween, SceneObject o, float to) => tween.Scale(o, new Vector3(to));
    public static Tween Rotation(this Tween tween, SceneObject o, Quaternion to) => tween.To(() => o.LocalRotation, v => o.LocalRotation = v, to);

    /// <summary>Turns by degrees, counter-clockwise, also by more than a whole turn.</summary>
    public static Tween Turn(this Tween tween, SceneObject o, float by)
    {
        // NaN means that the start isn't known yet; 0 wouldn't do, being a real angle.
        var from = float.NaN;
        return tween.Each(t =>
        {
            // Read at the first call of the lambda, so a turn made between building the tween and
            // that call still counts.
            if (float.IsNaN(from))
                from = o.Angle;
            // Reckoned from the start, so steps don't add up errors: from 30 by 720, t = 0.5 gives
            // 390.
            o.Angle = from + by * t;
        });
    }

    /// <summary>
    /// The group is fetched now, not when the tween first moves.
    /// </summary>
    public static Tween Opacity(this Tween tween, SceneObject o, float to) => tween.Opacity(o.GetOrAdd<CanvasGroup>(), to);
    public static Tween Opacity(this Tween tween, CanvasGroup group, float to) => tween.To(() => group.Opacity, v => group.Opacity = v, to);
    public static Tween Color(this Tween tween, Graphic graphic, Color to) => tween.To(() => graphic.Color, v => graphic.Color = v, to);
}
