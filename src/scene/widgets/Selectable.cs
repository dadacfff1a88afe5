namespace Vineyard.Scene;

public enum WidgetState { Normal, Highlighted, Pressed, Selected, Disabled }

/// <summary>The colours that a widget multiplies into its graphic to show its state.</summary>
public sealed record StateColors(Color Normal, Color Highlighted, Color Pressed, Color Selected, Color Disabled, float FadeTime = 0.1f)
{
    public static readonly StateColors Standard = new(Color.White, Color.White, new(0.88f, 0.85f, 0.87f), Color.White, new(1, 1, 1, 0.5f));
    /// <summary>For widgets that show their state by other means.</summary>
    public static readonly StateColors None = new(Color.White, Color.White, Color.White, Color.White, Color.White);

    public Color this[WidgetState state] => state switch
    {
        WidgetState.Highlighted => Highlighted,
        WidgetState.Pressed => Pressed,
        WidgetState.Selected => Selected,
        WidgetState.Disabled => Disabled,
        _ => Normal,
    };
}

/// <summary>The explicit neighbours of a widget. An automatic one finds the nearest in each direction.</summary>
public sealed record Navigation(Selectable? Up = null, Selectable? Down = null, Selectable? Left = null, Selectable? Right = null, bool Automatic = false);

/// <summary>Widgets below it that are given no neighbours are walked with keys by their places, and those outside aren't reached.</summary>
public abstract class NavigationArea : Component
{
    /// <summary>At its edge the keys walk on to the widgets of other areas.</summary>
    public bool Open { get; init; }

    /// <summary>Whoever comes from above or below lands here, from however far aside. Without it they land on what is nearest.</summary>
    public virtual Selectable? Entrance => null;

    /// <summary>A widget of the area has been selected.</summary>
    protected internal abstract void Reached(Selectable widget);
}

/// <summary>What can be pointed at, pressed and selected.</summary>
public class Selectable : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelect, IDeselect, IMove
{
    const float Touching = 2;

    static readonly Navigation NoNeighbours = new();

    bool interactable = true, over, pressed, selected;
    WidgetState? shown;
    StateColors colors = StateColors.Standard;
    Tween? fade;

    /// <summary>The widget's own switch; groups above may switch it off as well.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            ShowState();
        }
    }

    /// <summary>Interactable itself and in all groups above.</summary>
    public bool IsInteractable => interactable && (!Attached || CanvasGroup.IsInteractable(Object));

    public StateColors Colors
    {
        get => colors;
        set
        {
            colors = value;
            shown = null;
            ShowState();
        }
    }

    /// <summary>The graphic that shows the state; the first on the object when none is given.</summary>
    public Graphic? Target { get; set; }
    public Navigation Navigation { get; set; } = NoNeighbours;

    /// <summary>
    /// The widget on which it sits. While that can be used, the keys come here only from there: left leads in, and on to others that sit there too.
    /// Right and up lead back, and all other ways leave as from that widget.
    /// </summary>
    public Selectable? CornerOf { get => field is { IsInteractable: true } ? field : null; init; }

    /// <summary>A press answers for good. The keys come here only by the player's own steps, so that a hasty second press doesn't find it.</summary>
    public bool OnlyByStep { get; set; }

    /// <summary>A second press would take back what the first has chosen.</summary>
    public virtual bool IsChosen => false;

    public WidgetState State => !IsInteractable ? WidgetState.Disabled
        : pressed ? WidgetState.Pressed
        : over ? WidgetState.Highlighted
        : selected ? WidgetState.Selected
        : WidgetState.Normal;

    /// <summary>Raised with each new state, for looks beyond a colour.</summary>
    public event Action<WidgetState>? StateChanged;

    /// <summary>Makes this the selected element.</summary>
    public void TakeSelection() => Stage.Events.Selected = Object;

    /// <summary>Runs what the widget does when the player uses it.</summary>
    protected void Use(Action deed)
    {
        var events = Stage.Events;      // the deed may end the widget
        deed();
        events.NoteUse();
    }

    /// <summary>The nearest widget in a direction that can take the selection.</summary>
    public Selectable? Neighbour(Vector2 direction) => NeighbourOnTheSame(direction) ?? (Area is { Open: true } area
        ? Neighbour(direction, area.Object, straightness: 0.5f)
            ?? Neighbour(direction, Stage.Root, other => other.Area != null, straightness: 0.7f)
            ?? (IsSideways(direction) ? null : Neighbour(direction, Stage.Root, other => other.Area != null))
        : Neighbour(direction, Area?.Object ?? Stage.Root));

    /// <summary>A step between a widget and those that sit on it.</summary>
    Selectable? NeighbourOnTheSame(Vector2 direction)
    {
        var (home, sideways) = (CornerOf, IsSideways(direction));
        var back = (sideways ? direction.X : direction.Y) > 0;
        if (sideways && (home != null || !back) && (Area?.Object ?? Stage.Root).AllBelow<Selectable>()
            .Where(other => other.CornerOf is { } under && under == (home ?? this) && CanBeWalkedTo(other))
            .Where(other => home == null || Ahead(other) > 0).MinBy(Ahead) is { } corner)
            return corner;
        return back && home != null && CanBeWalkedTo(home) ? home : null;

        float Ahead(Selectable other) => (other.Object.Centre.X - Object.Centre.X) * direction.X;
    }

    Selectable? Neighbour(Vector2 direction, SceneObject within, Func<Selectable, bool>? counts = null, float straightness = 0.2f)
    {
        var home = CornerOf ?? this;
        var (nearest, next) = (0f, default(Selectable));
        var (nearestInLine, inLine) = (0f, default(Selectable));
        foreach (var other in within.AllBelow<Selectable>())
        {
            if (other == home || other.CornerOf != null || !CanBeWalkedTo(other) || counts?.Invoke(other) == false)
                continue;
            var way = Way(home.Object, other.Object, direction);
            if (!IsSideways(direction) && other.Area is { Entrance: { } entrance } area && area != Area)
            {
                if (other != entrance)
                    continue;
                way.Y = 0;
            }
            if (way.X <= straightness * way.Length())
                continue;        // what lies beside isn't on the way
            var near = Nearness(way);
            if (near > nearest)
                (nearest, next) = (near, other);
            if (counts != null || !IsInLine(home.Object, other.Object, direction))
                continue;        // only in their own panel the keys follow a row or a column
            near = Nearness(way with { Y = way.Y / 4 });
            if (near > nearestInLine)
                (nearestInLine, inLine) = (near, other);
        }
        // They leave it only for what stands before its next widget.
        return inLine == null || IsInLine(home.Object, next!.Object, direction) || IsBetween(home.Object, next.Object, inLine.Object, direction)
            ? next : inLine;

        // Near, and rather straight ahead than aslant.
        static float Nearness(Vector2 way) => way.X * way.X * way.X / (way.LengthSquared() * way.LengthSquared());
    }

    /// <summary>Whether two widgets share a row, or up and down a column.</summary>
    static bool IsInLine(SceneObject from, SceneObject to, Vector2 direction)
    {
        var across = IsSideways(direction) ? Vector2.UnitY : Vector2.UnitX;
        return Gap(from, to, across) < 0 && Gap(to, from, across) < 0;
    }

    /// <summary>Whether a widget begins behind the one and ends before the other, and lies rather ahead than aside.</summary>
    static bool IsBetween(SceneObject from, SceneObject it, SceneObject to, Vector2 direction)
    {
        var ahead = IsSideways(direction) ? new Vector2(Math.Sign(direction.X), 0) : new(0, Math.Sign(direction.Y));
        return Gap(from, it, ahead) >= 0 && Gap(it, to, ahead) >= 0 && IsSideways(it.Centre - from.Centre) == IsSideways(direction);
    }

    /// <summary>The room between the end of the one and the beginning of the other, along an axis. Below 0 they overlap.</summary>
    static float Gap(SceneObject from, SceneObject to, Vector2 axis)
    {
        return Touching + Math.Min(Vector2.Dot(to.Corner(0, 0), axis), Vector2.Dot(to.Corner(1, 1), axis))
            - Math.Max(Vector2.Dot(from.Corner(0, 0), axis), Vector2.Dot(from.Corner(1, 1), axis));
    }

    /// <summary>
    /// How far ahead another rectangle lies, and how far aside. Up and down, what is wide lies aside only where it ends, so that the nearest row
    /// comes first; sideways the keys keep to their row. It isn't ahead at all when it reaches back as far as this one.
    /// </summary>
    static Vector2 Way(SceneObject from, SceneObject to, Vector2 direction)
    {
        var (low, high, otherLow, otherHigh) = (from.Corner(0, 0), from.Corner(1, 1), to.Corner(0, 0), to.Corner(1, 1));
        var middles = to.Centre - from.Centre;
        var gaps = Vector2.Max(Vector2.Zero, Vector2.Max(otherLow - high, low - otherHigh));
        var sideways = IsSideways(direction);
        var leaning = sideways ? 1 : 0.25f;
        if (!sideways)
            (low, high, otherLow, otherHigh, middles, gaps, direction) =
                (Turned(low), Turned(high), Turned(otherLow), Turned(otherHigh), Turned(middles), Turned(gaps), Turned(direction));
        var ahead = direction.X > 0 ? otherLow.X > low.X + Touching : otherHigh.X < high.X - Touching;
        return new(ahead ? middles.X * Math.Sign(direction.X) : 0, gaps.Y + leaning * (Math.Abs(middles.Y) - gaps.Y));

        static Vector2 Turned(Vector2 v) => new(v.Y, v.X);
    }

    static bool IsSideways(Vector2 direction) => Math.Abs(direction.X) > Math.Abs(direction.Y);

    bool CanBeWalkedTo(Selectable other) =>
        other != this && other.Live && other.IsInteractable && CanvasGroup.IsReachable(other.Object) && !Stage.Events.IsCovered(other.Object);

    protected internal override void OnEnable()
    {
        Target ??= Object.Get<Graphic>();
        shown = null;
        ShowState();
    }

    protected internal override void OnDisable() => (over, pressed, selected) = (false, false, false);

    // Groups above may switch the widget off without telling it.
    protected internal override void Tick() => ShowState();

    public virtual void PointerEnter(PointerEvent e)
    {
        over = true;
        ShowState();
    }
    public virtual void PointerExit(PointerEvent e)
    {
        over = false;
        ShowState();
    }

    public virtual void PointerDown(PointerEvent e)
    {
        if (e.Button != PointerButton.Left)
            return;
        pressed = true;
        ShowState();
    }

    public virtual void PointerUp(PointerEvent e)
    {
        pressed = false;
        ShowState();
    }
    public virtual void Select()
    {
        selected = true;
        ShowState();
        Area?.Reached(this);
    }

    public virtual void Deselect()
    {
        selected = false;
        ShowState();
    }

    public virtual void Move(Vector2 direction) => Next(direction)?.TakeSelection();

    /// <summary>Where a step with the arrows leads.</summary>
    public Selectable? Next(Vector2 direction)
    {
        var next = Navigation.Automatic || Navigation == NoNeighbours && Area != null ? Neighbour(direction)
            : IsSideways(direction) ? (direction.X > 0 ? Navigation.Right : Navigation.Left)
            : direction.Y > 0 ? Navigation.Up : Navigation.Down;
        return next is { Live: true, IsInteractable: true } ? next : null;
    }

    NavigationArea? Area => Object.GetAbove<NavigationArea>();

    protected void ShowState()
    {
        if (!Live)
            return;
        var state = State;
        if (state == shown)
            return;
        var first = shown == null;
        shown = state;
        fade?.Stop();
        if (Target.Exists())
        {
            if (first || colors.FadeTime <= 0)
                Target.StateTint = colors[state];
            else
                fade = Stage.Tween(colors.FadeTime, Ease.Linear).To(() => Target.StateTint, c => Target.StateTint = c, colors[state]);
        }
        StateChanged?.Invoke(state);
    }
}
