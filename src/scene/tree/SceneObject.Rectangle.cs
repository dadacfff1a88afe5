namespace Vineyard.Scene;

/// <summary>
/// Where an object lies. Its rectangle hangs between two anchors, which are fractions of the parent, and turns and grows
/// around its pivot, a fraction of itself. All numbers count up from the lower left, in canvas units.
/// </summary>
public sealed partial class SceneObject
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta;
    Vector3 localScale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity;
    float depth;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value, sizes: true); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value, sizes: true); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    /// <summary>The pivot's place, measured from the anchors.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }
    /// <summary>What the rectangle is larger than the space between its anchors; its size when they coincide.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value, sizes: true); }
    public Vector3 LocalScale { get => localScale; set => Set(ref localScale, value); }
    /// <summary>Only the turn in the plane is drawn.</summary>
    public Quaternion LocalRotation { get => localRotation; set => Set(ref localRotation, value); }

    /// <summary>The turn in the plane, counter-clockwise, in degrees from 0 up to 360.</summary>
    public float Angle
    {
        get => Degrees(2 * MathF.Atan2(localRotation.Z, localRotation.W));
        set => LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, value * MathF.PI / 180);
    }

    /// <summary>The same scale in both directions.</summary>
    public float Scale { get => localScale.X; set => LocalScale = new(value, value, value); }

    public Vector2 Size => Parent == null ? sizeDelta : anchorMin == anchorMax ? sizeDelta : Parent.Size * (anchorMax - anchorMin) + sizeDelta;
    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>Sets the size whatever the anchors are. What hangs on the left stays at the left, what hangs in the middle in the middle.</summary>
    public void Resize(Vector2 size)
    {
        var grown = size - Size;
        if (grown == Vector2.Zero)
            return;
        SizeDelta += grown;
        AnchoredPosition += grown * (pivot - (anchorMin + anchorMax) / 2);
    }

    /// <summary>The pivot's place, measured from the parent's pivot. The depth is kept but not drawn.</summary>
    public Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchoredPosition, depth);
        set
        {
            depth = value.Z;
            AnchoredPosition = value.AsVector2() - AnchorPoint;
        }
    }

    /// <summary>The pivot's place on the canvas.</summary>
    public Vector3 Position
    {
        get => new(ToCanvas(Vector2.Zero), depth);
        set => LocalPosition = new(Parent?.FromCanvas(value.AsVector2()) ?? value.AsVector2(), value.Z);
    }

    /// <summary>The turn on the canvas, in degrees from 0 up to 360.</summary>
    public float WorldAngle
    {
        get => Degrees((Angle + (Parent?.WorldAngle ?? 0)) * MathF.PI / 180);
        set => Angle = value - (Parent?.WorldAngle ?? 0);
    }

    public Vector3 WorldScale
    {
        get => Parent == null ? localScale : localScale * Parent.WorldScale;
        set
        {
            var outer = Parent?.WorldScale ?? Vector3.One;
            LocalScale = new(Ratio(value.X, outer.X), Ratio(value.Y, outer.Y), Ratio(value.Z, outer.Z));
        }
    }

    /// <summary>From the object's own space, whose origin is its pivot, to the canvas.</summary>
    public Vector2 ToCanvas(Vector2 point) => Vector2.Transform(point, CanvasMatrix);

    /// <summary>From the canvas to the object's own space, whose origin is its pivot.</summary>
    public Vector2 FromCanvas(Vector2 point) =>
        Matrix3x2.Invert(CanvasMatrix, out var inverse) ? Vector2.Transform(point, inverse) : Vector2.Zero;

    /// <summary>The corner at a fraction of the rectangle, on the canvas: (0, 0) is the lower left, (1, 1) the upper right.</summary>
    public Vector2 Corner(float x, float y) => ToCanvas((new Vector2(x, y) - pivot) * Size);

    /// <summary>The middle of the rectangle, on the canvas.</summary>
    public Vector2 Centre => Corner(0.5f, 0.5f);

    /// <summary>Whether a place on the canvas lies in the rectangle.</summary>
    public bool Contains(Vector2 canvasPoint)
    {
        if (!Matrix3x2.Invert(CanvasMatrix, out var inverse))
            return false;
        var size = Size;
        var p = Vector2.Transform(canvasPoint, inverse) + pivot * size;
        return p.X >= 0 && p.Y >= 0 && p.X <= size.X && p.Y <= size.Y;
    }

    /// <summary>Has the object redrawn.</summary>
    public void Touch()
    {
        OwnVersion++;
        Version++;
        TouchAbove();
    }

    /// <summary>Has the object redrawn, and the layout around it done again.</summary>
    public void TouchLayout()
    {
        if (Stage != null)
            Stage.LayoutChanged = true;
        for (var o = this; o != null; o = o.Parent)
            o.ArrangedIn = null;
        Touch();
    }

    /// <summary>The object looks as before but stands elsewhere, or shows more or less clearly.</summary>
    internal void TouchAbove()
    {
        Stage?.MainThread.Assert();
        for (var o = Parent; o != null; o = o.Parent)
            o.Version++;
        if (Stage != null)
            Stage.Changed = true;
    }

    /// <summary>The size that the parent had when the object was arranged; none once something in it has changed its shape.</summary>
    internal Vector2? ArrangedIn { get; set; }
    /// <summary>Grows with every change of the picture in or below the object.</summary>
    public int Version { get; private set; }
    /// <summary>Grows when the object's own graphics change.</summary>
    internal int OwnVersion { get; private set; }

    /// <summary>
    /// The way from the object's drawing space, which counts down from its upper left, to that of its parent, whose size is given.
    /// </summary>
    internal Matrix3x2 Place(Vector2 parentSize, out Vector2 size)
    {
        size = anchorMin == anchorMax ? sizeDelta : parentSize * (anchorMax - anchorMin) + sizeDelta;
        var origin = new Vector2(pivot.X * size.X, (1 - pivot.Y) * size.Y);
        if (Parent == null)
            return Matrix3x2.Identity;
        var at = parentSize * Vector2.Lerp(anchorMin, anchorMax, pivot) + anchoredPosition;
        var place = new Vector2(at.X, parentSize.Y - at.Y);
        if (localRotation.IsIdentity && localScale.X == 1 && localScale.Y == 1)
            return Matrix3x2.CreateTranslation(place - origin);
        var m = Matrix3x2.CreateTranslation(-origin) * Matrix3x2.CreateScale(localScale.X, localScale.Y);
        if (!localRotation.IsIdentity)
            m *= Matrix3x2.CreateRotation(-Angle * MathF.PI / 180);
        return m * Matrix3x2.CreateTranslation(place);
    }

    Matrix3x2 CanvasMatrix
    {
        get
        {
            var at = Parent == null ? pivot * sizeDelta : LocalPosition.AsVector2();
            var m = Matrix3x2.CreateScale(localScale.X, localScale.Y);
            if (!localRotation.IsIdentity)
                m *= Matrix3x2.CreateRotation(Angle * MathF.PI / 180);
            m *= Matrix3x2.CreateTranslation(at);
            return Parent == null ? m : m * Parent.CanvasMatrix;
        }
    }

    Vector2 AnchorPoint => Parent == null ? Vector2.Zero : (anchorMin + (anchorMax - anchorMin) * pivot - Parent.pivot) * Parent.Size;

    void Set<T>(ref T field, T value, bool sizes = false) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        if (sizes)
            TouchLayout();
        else
            TouchAbove();
    }

    static float Ratio(float value, float by) => by == 0 ? 0 : value / by;

    static float Degrees(float radians)
    {
        var degrees = radians * 180 / MathF.PI % 360;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
