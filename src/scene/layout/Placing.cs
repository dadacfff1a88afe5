namespace Vineyard.Scene;

/// <summary>Short ways to put elements in place. They count as designs do: right and down, from the parent's upper left.</summary>
public static class Placing
{
    internal static Vector2 Flat(this Vector3 v) => new(v.X, v.Y);

    /// <summary>
    /// Gives an element its place and size. <paramref name="from"/> moves the origin across the parent, so that columns can hang
    /// on its middle (0.5) or its right edge (1), where x is then negative; <paramref name="fromDown"/> does the same downwards.
    /// </summary>
    public static T At<T>(this T element, float x, float y, float width, float height, float from = 0, float fromDown = 0) where T : IElement
    {
        var o = element.Object;
        o.AnchorMin = o.AnchorMax = new(from, 1 - fromDown);
        o.SizeDelta = new(width, height);
        o.AnchoredPosition = new(x + o.Pivot.X * width, -(y + (1 - o.Pivot.Y) * height));
        return element;
    }

    /// <summary>Puts an element's middle at a place.</summary>
    public static T CentredAt<T>(this T element, float x, float y, float width, float height, float from = 0, float fromDown = 0) where T : IElement =>
        element.At(x - width / 2, y - height / 2, width, height, from, fromDown);

    /// <summary>In the middle of the parent.</summary>
    public static T Centred<T>(this T element, float width, float height) where T : IElement =>
        element.CentredAt(0, 0, width, height, 0.5f, 0.5f);

    /// <summary>Fills the parent up to the given margins.</summary>
    public static T Fill<T>(this T element, float left, float top, float right, float bottom) where T : IElement
    {
        var o = element.Object;
        (o.AnchorMin, o.AnchorMax) = (Vector2.Zero, Vector2.One);
        o.SizeDelta = new(-left - right, -top - bottom);
        o.AnchoredPosition = new(left + o.SizeDelta.X * o.Pivot.X, bottom + o.SizeDelta.Y * o.Pivot.Y);
        return element;
    }

    /// <summary>Fills the parent's width up to the given margins, with a height of its own.</summary>
    public static T Across<T>(this T element, float left, float y, float right, float height, float fromDown = 0) where T : IElement
    {
        var o = element.At(0, y, 0, height, fromDown: fromDown).Object;
        (o.AnchorMax, o.SizeDelta) = (o.AnchorMax with { X = 1 }, new(-left - right, height));
        o.AnchoredPosition = o.AnchoredPosition with { X = left + o.SizeDelta.X * o.Pivot.X };
        return element;
    }

    /// <summary>Fills the parent up to an equal margin.</summary>
    public static T Fill<T>(this T element, float margin = 0) where T : IElement => element.Fill(margin, margin, margin, margin);

    /// <summary>Only a size, for elements that a group arranges.</summary>
    public static T Sized<T>(this T element, float width, float height) where T : IElement
    {
        element.Object.Resize(new(width, height));
        return element;
    }

    /// <summary>Turned clockwise by degrees, as seen.</summary>
    public static T Turned<T>(this T element, float degrees) where T : IElement
    {
        element.Object.Angle = -degrees;
        return element;
    }

    public static T Scaled<T>(this T element, float scale) where T : IElement
    {
        element.Object.Scale = scale;
        return element;
    }

    public static T Hidden<T>(this T element, bool hidden = true) where T : IElement
    {
        element.Object.Active = !hidden;
        return element;
    }

    public static T Faded<T>(this T element, float opacity) where T : IElement
    {
        element.Object.GetOrAdd<CanvasGroup>().Opacity = opacity;
        return element;
    }

    /// <summary>Does more with an element in the middle of a chain.</summary>
    public static T With<T>(this T element, Action<T> more) where T : IElement
    {
        more(element);
        return element;
    }

    /// <summary>Puts the upper left corner at a place of the parent, whatever pivot and scale are.</summary>
    internal static void PutCorner(this SceneObject o, float x, float y)
    {
        var size = o.Size * o.LocalScale.Flat();
        o.AnchorMin = o.AnchorMax = new(0, 1);
        o.AnchoredPosition = new(x + o.Pivot.X * size.X, -(y + (1 - o.Pivot.Y) * size.Y));
    }
}
