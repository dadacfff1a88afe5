using System.Numerics;
using SkiaSharp;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>A text, a picture or a piece of paper that somebody at the screen can make out.</summary>
/// <param name="Area">What it takes of the canvas, counted up.</param>
/// <param name="IsGround">Other things stand on it: paper, or a picture that fills its place.</param>
readonly record struct Visible(Graphic What, SKRect Area, bool IsGround)
{
    public SceneObject Object => What.Object;
    public bool IsText => What is Text;

    public override string ToString() => What is Text text ? $"\"{text.Content}\" in {Object.Path}" : Object.Path;

    /// <summary>
    /// What an object shows, from back to front. What is turned lies loosely, as cards in a hand do, and isn't listed; nor are panels that leave.
    /// </summary>
    public static List<Visible> In(SceneObject root)
    {
        var all = new List<Visible>();
        Add(root, root.Position.AsVector2(), root.WorldScale.X, 1, new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue));
        return all;

        void Add(SceneObject o, Vector2 pivot, float scale, float opacity, SKRect window)
        {
            var (size, clips) = (o.Size, false);
            foreach (var component in o.Components)
                if (component is CanvasGroup { Enabled: true } group)
                    opacity = group.Opacity * (group.IgnoresParents ? 1 : opacity);
                else
                    clips |= component is Clip { Enabled: true };
            if (opacity < 0.5f || o.Get<qvPanelTweener>()?.CurrentTransition == "Exit")
                return;
            var corner = pivot + new Vector2(-o.Pivot.X, 1 - o.Pivot.Y) * size * scale;
            foreach (var component in o.Components)
                if (component is Graphic { Enabled: true } graphic && PartOf(graphic, size, opacity) is var (part, isGround))
                {
                    var area = SKRect.Intersect(OnCanvas(part), window);
                    if (!area.IsEmpty)
                        all.Add(new(graphic, area, isGround));
                }
            if (clips)
                window.Intersect(OnCanvas(SKRect.Create(size.X, size.Y)));
            foreach (var child in o.Children)
                if (child.Active && child.LocalRotation.IsIdentity)
                    Add(child, pivot + child.LocalPosition.AsVector2() * scale, scale * child.Scale, opacity, window);

            SKRect OnCanvas(SKRect part) =>
                new(corner.X + part.Left * scale, corner.Y - part.Bottom * scale, corner.X + part.Right * scale, corner.Y - part.Top * scale);
        }
    }

    /// <summary>The thing itself, without the air around letters, the clear edge of pictures and the rays of the sun.</summary>
    static (SKRect Part, bool IsGround)? PartOf(Graphic graphic, Vector2 size, float opacity)
    {
        switch (graphic)
        {
            case Text { Content: not "" } text:
                return (SKRect.Inflate(text.Area, 0, -text.FontSize * (text.LineHeight - 0.8f) / 2), false);
            case Image { Picture: not null, Fit: PictureFit.Inside, Color.A: > 0.1f } image:
                var rays = Vector2.Max(Vector2.Zero, size - image.Object.Parent!.Size) / 2;
                var edge = Vector2.Min(size / 10, new(3)) + (rays.X > 0 && rays.Y > 0 ? rays : Vector2.Zero);
                return (new(edge.X, edge.Y, size.X - edge.X, size.Y - edge.Y), false);
            case Image { Picture: not null, Fit: not PictureFit.Inside }:
            case Shape shape when shape.Fill.Covers && shape.Color.A * opacity > 0.9f:
                return (SKRect.Create(size.X, size.Y), true);
            default:
                return null;
        }
    }
}
