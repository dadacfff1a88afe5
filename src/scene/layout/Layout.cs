namespace Vineyard.Scene;

/// <summary>A component that knows which size its content wants.</summary>
public interface ILayoutSize
{
    Vector2 PreferredSize { get; }
}

/// <summary>Overrules what an object asks of the group that arranges it.</summary>
public sealed class LayoutElement : Component
{
    float? width, height;
    bool ignored;

    public float? PreferredWidth
    {
        get => width;
        set
        {
            width = value;
            if (Attached)
                Object.TouchLayout();
        }
    }
    public float? PreferredHeight
    {
        get => height;
        set
        {
            height = value;
            if (Attached)
                Object.TouchLayout();
        }
    }
    /// <summary>The group leaves the object where it is.</summary>
    public bool IgnoresLayout
    {
        get => ignored;
        set
        {
            ignored = value;
            if (Attached)
                Object.TouchLayout();
        }
    }
}

/// <summary>Arranges the children of its object.</summary>
public abstract class LayoutGroup : Component, ILayoutSize
{
    float left, top, right, bottom;
    Vector2 spacing;
    Align alignX, alignY;

    public float MarginLeft { get => left; set => Change(ref left, value); }
    public float MarginTop { get => top; set => Change(ref top, value); }
    public float MarginRight { get => right; set => Change(ref right, value); }
    public float MarginBottom { get => bottom; set => Change(ref bottom, value); }
    public float Margin { set => MarginLeft = MarginTop = MarginRight = MarginBottom = value; }
    /// <summary>Space between two neighbours, across and down.</summary>
    public Vector2 Spacings { get => spacing; set => Change(ref spacing, value); }
    public float Spacing { get => spacing.X; set => Spacings = new(value); }
    /// <summary>Where the content stands when there is room left.</summary>
    public Align Align { get => alignX; set => Change(ref alignX, value); }
    public Align AlignDown { get => alignY; set => Change(ref alignY, value); }
    /// <summary>Makes the object as large as its content, across and down.</summary>
    public bool FitsWidth { get; set; }
    public bool FitsHeight { get; set; }

    public Vector2 PreferredSize => ContentSize + new Vector2(left + right, top + bottom);

    protected abstract Vector2 ContentSize { get; }
    /// <summary>Puts the children into a box that begins at the given place, counted down from the upper left.</summary>
    protected abstract void Place(Vector2 start, Vector2 room);

    internal void Arrange()
    {
        if (FitsWidth || FitsHeight)
        {
            var wanted = PreferredSize;
            Object.Resize(new(FitsWidth ? wanted.X : Object.Width, FitsHeight ? wanted.Y : Object.Height));
        }
        var room = Object.Size - new Vector2(left + right, top + bottom);
        var free = room - ContentSize;
        Place(new(left + free.X * (int)alignX / 2f, top + free.Y * (int)alignY / 2f), room);
    }

    protected List<SceneObject> Members =>
        [.. Object.Children.Where(o => o.Active && o.Get<LayoutElement>() is not { Enabled: true, IgnoresLayout: true })];

    protected static void Put(SceneObject o, float x, float y) => o.PutCorner(x, y);

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        if (Attached)
            Object.TouchLayout();
    }
}

/// <summary>Children side by side, or one below the other.</summary>
public sealed class Stack : LayoutGroup
{
    public Stack() { }
    public Stack(bool down) => Down = down;

    public bool Down { get; set; }
    /// <summary>Gives all children the full height of a row, or the full width of a column.</summary>
    public bool Stretches { get; set; }
    /// <summary>Gives children the size their content wants; else they keep their own.</summary>
    public bool Sizes { get; set; }

    protected override Vector2 ContentSize
    {
        get
        {
            var (along, across, count) = (0f, 0f, 0);
            foreach (var member in Members)
            {
                var size = SizeOf(member);
                along += Down ? size.Y : size.X;
                across = Math.Max(across, Down ? size.X : size.Y);
                count++;
            }
            along += Math.Max(0, count - 1) * (Down ? Spacings.Y : Spacings.X);
            return Down ? new(across, along) : new(along, across);
        }
    }

    protected override void Place(Vector2 start, Vector2 room)
    {
        var at = Down ? start.Y : start.X;
        foreach (var member in Members)
        {
            var size = SizeOf(member);
            if (Stretches)
                size = Down ? size with { X = room.X } : size with { Y = room.Y };
            if (Stretches || Sizes)
                member.Resize(size);
            var scaled = size * member.LocalScale.Flat();
            if (Down)
            {
                Put(member, MarginLeft + (Stretches ? 0 : (room.X - scaled.X) * (int)Align / 2f), at);
                at += scaled.Y + Spacings.Y;
            }
            else
            {
                Put(member, at, MarginTop + (Stretches ? 0 : (room.Y - scaled.Y) * (int)AlignDown / 2f));
                at += scaled.X + Spacings.X;
            }
        }
    }

    Vector2 SizeOf(SceneObject member) => Sizes ? Layout.PreferredSize(member) : Layout.WantedSize(member);
}

/// <summary>Children in equal cells, row by row.</summary>
public sealed class Grid : LayoutGroup
{
    Vector2 cell = new(100);
    int columns;

    public Vector2 CellSize { get => cell; set => Change(ref cell, value); }
    /// <summary>0 takes as many as fit.</summary>
    public int Columns { get => columns; set => Change(ref columns, value); }

    protected override Vector2 ContentSize
    {
        get
        {
            var count = Members.Count;
            if (count == 0)
                return Vector2.Zero;
            var across = Math.Min(count, ColumnsNow);
            var down = (count + across - 1) / across;
            return new Vector2(across, down) * (cell + Spacings) - Spacings;
        }
    }

    protected override void Place(Vector2 start, Vector2 room)
    {
        var across = ColumnsNow;
        var i = 0;
        foreach (var member in Members)
        {
            member.Resize(cell);
            Put(member, start.X + i % across * (cell.X + Spacings.X), start.Y + i / across * (cell.Y + Spacings.Y));
            i++;
        }
    }

    int ColumnsNow => columns > 0 ? columns :
        Math.Max(1, (int)((Object.Width - MarginLeft - MarginRight + Spacings.X + 0.01f) / Math.Max(1, cell.X + Spacings.X)));
}

/// <summary>Keeps its object at a ratio of width to height, inside its parent or covering it.</summary>
public sealed class AspectFitter : Component
{
    float ratio = 1;
    bool covers;

    public float Ratio
    {
        get => ratio;
        set
        {
            ratio = value;
            if (Attached)
                Object.TouchLayout();
        }
    }
    public bool Covers
    {
        get => covers;
        set
        {
            covers = value;
            if (Attached)
                Object.TouchLayout();
        }
    }

    internal void Arrange()
    {
        if (Object.Parent == null || ratio <= 0)
            return;
        var room = Object.Parent.Size;
        var byHeight = room.X / room.Y > ratio != covers;
        Object.AnchorMin = Object.AnchorMax = new(0.5f);
        Object.SizeDelta = byHeight ? new(room.Y * ratio, room.Y) : new(room.X, room.X / ratio);
        Object.AnchoredPosition = (Object.Pivot - new Vector2(0.5f)) * Object.Size;
    }
}

/// <summary>Runs the groups of a tree. The stage does it once a frame when something changed.</summary>
public static class Layout
{
    /// <summary>Arranges an object and all below it now, in place of at the end of the frame.</summary>
    public static void Rebuild(SceneObject o) => Arrange(o, default, all: true);

    /// <summary>The size that an object's content wants: what it is told, what its group or its graphics need, or its own size.</summary>
    public static Vector2 PreferredSize(SceneObject o)
    {
        var size = Told(o);
        if (!float.IsNaN(size.X) && !float.IsNaN(size.Y))
            return size;
        Vector2? content = null;
        foreach (var component in o.Components)
            if (component is ILayoutSize { } wants and not Image)
                content = Vector2.Max(content ?? Vector2.Zero, wants.PreferredSize);
        var other = content ?? o.Size;
        return new(float.IsNaN(size.X) ? other.X : size.X, float.IsNaN(size.Y) ? other.Y : size.Y);
    }

    /// <summary>What an object is told to be, else its own size.</summary>
    internal static Vector2 WantedSize(SceneObject o)
    {
        if (o.Get<LayoutGroup>() is { Enabled: true } group && (group.FitsWidth || group.FitsHeight))
        {
            var wanted = group.PreferredSize;
            return new(group.FitsWidth ? wanted.X : o.Width, group.FitsHeight ? wanted.Y : o.Height);
        }
        var (size, own) = (Told(o), o.Size);
        return new(float.IsNaN(size.X) ? own.X : size.X, float.IsNaN(size.Y) ? own.Y : size.Y);
    }

    /// <summary>Leaves alone what hasn't changed and has the same room as before.</summary>
    internal static void Arrange(SceneObject o, Vector2 room, bool all = false)
    {
        if (!o.Active || !all && o.ArrangedIn == room)
            return;
        if (!all)
            o.ArrangedIn = room;
        for (var i = 0; i < o.ComponentList.Count; i++)
        {
            if (o.ComponentList[i] is LayoutGroup { Live: true } group)
                group.Guard(group.Arrange);
            else if (o.ComponentList[i] is AspectFitter { Live: true } fitter)
                fitter.Guard(fitter.Arrange);
        }
        var size = o.Size;
        for (var i = 0; i < o.ChildList.Count; i++)
            Arrange(o.ChildList[i], size, all);
    }

    static Vector2 Told(SceneObject o) => o.Get<LayoutElement>() is { Enabled: true } element
        ? new(element.PreferredWidth ?? float.NaN, element.PreferredHeight ?? float.NaN)
        : new(float.NaN);
}
