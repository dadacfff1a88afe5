namespace Vineyard.Client.Look;

public static class Tooltips
{
    /// <summary>Has an element tell what it is when the pointer rests on it. A second call changes the words; none show nothing.</summary>
    /// <param name="under">The box hangs under this, and not beside the pointer, where it would hide what one compares.</param>
    public static T WithTooltip<T>(this T element, Words words, SceneObject? under = null) where T : IElement
    {
        var tooltip = element.Object.GetOrAdd<Tooltip>();
        (tooltip.Term, tooltip.Under) = (words, under);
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

    internal SceneObject? Under { get; set; }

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
    internal Tooltip? Source { get; private set; }

    public void Init(Words text, float delayShow, float delayHide, Tooltip? source = null)
    {
        Box.Widest = source?.Under is { } place ? place.Corner(1, 1).X - place.Corner(0, 0).X - 2 * TooltipBox.Inset + Space.M : TooltipBox.Usual;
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
        var (size, corner) = (Box.Object.Size, lastPointer + Offset);
        var above = lastPointer.Y + Space.M;
        if (Source?.Under is { } place)
            (corner, above) = (new(place.Centre.X - size.X / 2, place.Corner(0, 0).Y - Space.Xs), place.Corner(0, 1).Y + Space.Xs);
        var (x, y) = (Math.Max(Space.S, Math.Min(corner.X, Object.Width - size.X - Space.S)), Object.Height - corner.Y);
        if (y + size.Y > Object.Height - Space.S || HidesWhatIsRead(x, y, size))
            y = Object.Height - above - size.Y;
        Box.At(x, Math.Max(y, Space.S), size.X, size.Y);
    }

    bool HidesWhatIsRead(float x, float y, Vector2 size) => KeptFree().Any(part =>
    {
        var (low, high) = (part.Corner(0, 0), part.Corner(1, 1));
        return part.ActiveInTree && low.X < x + size.X && high.X > x && Object.Height - high.Y < y + size.Y && Object.Height - low.Y > y;
    });
}
