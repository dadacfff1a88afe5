namespace Vineyard.Client.Look;

public static class Tooltips
{
    /// <summary>Has an element tell what it is when the pointer rests on it. A second call changes the words; none show nothing.</summary>
    /// <param name="beside">The box stands beside this, and not at the pointer, where it would hide what one compares.</param>
    public static T WithTooltip<T>(this T element, Words words, SceneObject? beside = null) where T : IElement
    {
        var tooltip = element.Object.GetOrAdd<Tooltip>();
        (tooltip.Term, tooltip.Beside) = (words, beside);
        if (element.Object.Get<Graphic>() is { } graphic)
            graphic.CatchesPointer = true;
        return element;
    }

    /// <summary>The one box in which all tooltips are shown.</summary>
    public static TooltipManager AddTooltips(this IElement parent) =>
        parent.Object.Add("Tooltips").Fill().With(root => root.Add(new TooltipManager { Box = root.AddTooltip("Box", default).Hidden() }))
            .Get<TooltipManager>()!;
}

/// <summary>What an element says about itself.</summary>
public sealed class Tooltip : Component, IPointerEnter, IPointerExit
{
    const float Delay = 0.5f;

    public Words Term
    {
        get;
        set
        {
            if (field != value)
                Close();
            field = value;
        }
    }

    internal SceneObject? Beside { get; set; }

    public string GetText() => Term.ToString();

    public void PointerEnter(PointerEvent e)
    {
        if (Innermost(e.Target) == this)
            Open();
    }

    public void PointerExit(PointerEvent e)
    {
        Close();
        if (Innermost(e.Target) is { } outer && Object.IsSameOrBelow(outer.Object))
            outer.Open();
    }

    protected override void OnDisable() => Close();

    static Tooltip? Innermost(SceneObject? target) => EventSystem.HandlerAbove<Tooltip>(target)?.Get<Tooltip>();

    void Open()
    {
        if (!string.IsNullOrWhiteSpace(GetText()))
            TooltipManager.InstanceOrNull?.Init(Term, Delay, float.MaxValue, this);
    }

    void Close()
    {
        if (TooltipManager.InstanceOrNull is { } manager && manager.Source == this)
            manager.Reset();
    }
}

/// <summary>Shows the tooltip beside a resting pointer, inside the window.</summary>
public sealed class TooltipManager : qvSceneSingleton<TooltipManager>
{
    static readonly PointerButton[] PointerButtons = Enum.GetValues<PointerButton>();
    static readonly Vector2 Offset = new(8, -24);

    float timer, delayShow = float.MaxValue, delayHide = float.MaxValue;
    Vector2 lastPointer;
    /// <summary>What has come under a resting pointer wasn't pointed at: it waits for the pointer to move.</summary>
    bool unasked;

    public required TooltipBox Box { private get; init; }
    public bool Shown => Box.Object.Active;
    /// <summary>What can always be read: no box lies over it.</summary>
    public Func<IEnumerable<SceneObject>> KeptFree { private get; set; } = () => [];
    /// <summary>What is compared with a thing that has its box beside it. The box keeps off it where it can.</summary>
    public Func<IEnumerable<SceneObject>> Compared { private get; set; } = () => [];
    internal Tooltip? Source { get; private set; }

    public void Init(Words text, float delayShow, float delayHide, Tooltip? source = null)
    {
        Box.Widest = source?.Beside is { } place ? place.Corner(1, 1).X - place.Corner(0, 0).X - 2 * TooltipBox.Inset + Space.M : TooltipBox.Usual;
        (Box.Words, this.delayShow, this.delayHide, Source, timer) = (text, delayShow, delayHide, source, 0);
        unasked = source != null && Stage.Input.Pointer == lastPointer;
    }

    public void Reset() => Init(default, float.MaxValue, float.MaxValue);

    protected override void Tick()
    {
        timer += Stage.Clock.Delta;
        if (Pressing)
            Reset();        // what the press has opened is to be read now
        if (Stage.Input.Pointer != lastPointer)
            (lastPointer, timer, unasked) = (Stage.Input.Pointer, 0, false);
        var due = !unasked && timer >= delayShow && timer - delayShow < delayHide;
        if (due && !Shown)
            Place();
        Box.Object.Active = due;
    }

    // A short press may begin and end within a frame.
    bool Pressing => Array.Exists(PointerButtons, button => Stage.Input.IsHeld(button) || Stage.Input.WentDown(button));

    void Place()
    {
        var size = Box.Object.Size;
        var thing = Source?.Beside;
        List<SceneObject> spared = thing == null ? [.. KeptFree()] : [.. KeptFree(), .. Compared(), thing];
        var corners = (thing == null ? AtThePointer(size) : Around(thing, size))
            .ConvertAll(corner => corner with { X = Math.Max(Space.S, Math.Min(corner.X, Object.Width - size.X - Space.S)) });
        var corner = corners.Find(corner => corner.Y - size.Y >= Space.S && !spared.Exists(part => Hides(corner, size, part)));
        if (corner == default)
            corner = corners[^1];
        Box.At(corner.X, Math.Max(Object.Height - corner.Y, Space.S), size.X, size.Y);
    }

    /// <summary>Where the box's upper left corner may be, the best place first. In the last one it stands where no other is free.</summary>
    List<Vector2> AtThePointer(Vector2 size) => [lastPointer + Offset, lastPointer + new Vector2(Offset.X, Space.M + size.Y)];

    /// <inheritdoc cref="AtThePointer"/>
    static List<Vector2> Around(SceneObject thing, Vector2 size)
    {
        var (low, high) = (thing.Corner(0, 0), thing.Corner(1, 1));
        var left = new Vector2(low.X - Space.Xs - size.X, low.Y + size.Y);
        return [left, left with { X = high.X + Space.Xs }, new(thing.Centre.X - size.X / 2, high.Y + Space.Xs + size.Y), left];
    }

    static bool Hides(Vector2 corner, Vector2 size, SceneObject part)
    {
        var (low, high) = (part.Corner(0, 0), part.Corner(1, 1));
        return part.ActiveInTree && low.X < corner.X + size.X && high.X > corner.X && low.Y < corner.Y && high.Y > corner.Y - size.Y;
    }
}
