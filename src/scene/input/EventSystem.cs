namespace Vineyard.Scene;

/// <summary>Turns input into events for the elements, and knows which one is selected.</summary>
public sealed class EventSystem
{
    const float MoveThreshold = 0.5f, FirstRepeat = 0.5f, NextRepeat = 0.12f;

    readonly Stage stage;
    readonly Dictionary<PointerButton, PointerEvent> presses = [];
    readonly List<SceneObject> hovered = [];
    SceneObject? selected;
    LastClick? lastClick;
    Vector2 lastMove;
    double nextMove;
    int lastVersion = -1;
    bool pointerLost;

    internal EventSystem(Stage stage) => this.stage = stage;

    /// <summary>How far the pointer moves with a button down before it drags, in canvas units.</summary>
    public float DragThreshold { get; set; } = 4;

    /// <summary>Whether submit, cancel and moves reach the selected object.</summary>
    public bool Navigates { get; set; } = true;

    /// <summary>The object that gets keys, submit, cancel and moves.</summary>
    public SceneObject? Selected
    {
        get => selected.Exists() ? selected : null;
        set
        {
            var old = Selected;
            if (old == value)
                return;
            selected = value;
            if (old != null)
                Send<IDeselect>(old, h => h.Deselect());
            if (value != null && selected == value)
                Send<ISelect>(value, h => h.Select());
        }
    }

    /// <summary>The selected element takes text.</summary>
    public bool Typing => Keyboard is { Typing: true };

    /// <summary>The keys of this frame were typed into an element, or have pressed or closed something: they do nothing else.</summary>
    public bool KeysTaken { get; private set; }

    /// <summary>Raised when the player has used a button, a switch or a list, after all that it does.</summary>
    public event Action? WidgetUsed;

    internal ModalStack Modals { get; } = new();

    IKeyboard? Keyboard => Selected is { ActiveInTree: true } o ? o.Get<IKeyboard>() : null;

    /// <summary>Whether an object lies behind a modal panel. It can't be selected there.</summary>
    public bool IsCovered(SceneObject o) => Modals.Top?.Object.IsInFrontOf(o) == true;

    /// <summary>Whether an object may take the keys of this frame as shortcuts of its own.</summary>
    public bool KeysReach(SceneObject o) => !KeysTaken && Modals.Listening().All(panel => panel.PassesKeys || !panel.Object.IsInFrontOf(o));

    /// <summary>The topmost object that the pointer reaches at a place of the canvas.</summary>
    public SceneObject? Hit(Vector2 canvasPoint) => Hit(stage.Root, Vector2.Zero, new(canvasPoint.X, stage.Screen.Height - canvasPoint.Y), open: true);

    /// <summary>Gives an event to all handlers on one object.</summary>
    public static bool Send<T>(SceneObject target, Action<T> call) where T : class
    {
        var found = false;
        foreach (var component in target.Components.ToArray())
        {
            if (component is not T handler || !component.Live)
                continue;
            found = true;
            component.Guard(() => call(handler));
        }
        return found;
    }

    /// <summary>Gives an event to the nearest object with a handler, from the given one upwards, and returns it.</summary>
    public static SceneObject? SendUp<T>(SceneObject? from, Action<T> call) where T : class
    {
        var target = HandlerAbove<T>(from);
        if (target != null)
            Send(target, call);
        return target;
    }

    /// <summary>The nearest object with a handler, from the given one upwards.</summary>
    public static SceneObject? HandlerAbove<T>(SceneObject? from) where T : class
    {
        for (var o = from; o != null; o = o.Parent)
            foreach (var component in o.Components)
                if (component is T && component.Live)
                    return o;
        return null;
    }

    /// <summary>Nothing is under the pointer until the player uses it again.</summary>
    public void LosePointer()
    {
        pointerLost = true;
        Hover(null, new() { Position = stage.Input.Pointer });
    }

    internal void NoteUse() => WidgetUsed?.Invoke();

    /// <summary>The object isn't there any more. When it comes back it is entered and selected again.</summary>
    internal void Forget(SceneObject o)
    {
        hovered.Remove(o);
        if (selected == o)
            selected = null;
    }

    internal void Dispatch()
    {
        if (Selected is { } before && IsCovered(before))
            Selected = null;
        lastClick?.SeenSince ??= stage.Clock.RealTime;
        KeysTaken = Typing;
        while (stage.Input.Changes.TryDequeue(out var change))
        {
            stage.Input.Apply(change);
            stage.Clock.NoteInput();
            if (change is Input.Moved or Input.Wheeled or Input.Pressed { Down: true })
                pointerLost = false;
            switch (change)
            {
                case Input.Moved: Move(); break;
                case Input.Lost: LosePointer(); break;
                case Input.Pressed(var button, true): Press(button); break;
                case Input.Pressed(var button, false): Release(button); break;
                case Input.Wheeled(var by): Wheel(by); break;
                case Input.Keyed(var key, true):
                    Keyboard?.KeyPressed(key);
                    if (key.Key == Key.Escape && !Typing && ClosesAroundSelected)
                        KeysTaken = false;
                    break;
                // Without a keyboard at hand, typing ends with the gamepad.
                case Input.PadButton(GamepadButton.South, true): Keyboard?.KeyPressed(new(Key.Return)); break;
                case Input.PadButton(GamepadButton.East, true): Keyboard?.KeyPressed(new(Key.Escape)); break;
                case Input.Typed(var text): Keyboard?.TextTyped(text); break;
                case Input.Composed(var text): Keyboard?.TextComposed(text); break;
            }
        }
        if (lastVersion != stage.Root.Version)
        {
            Hover(Top(), new() { Position = stage.Input.Pointer });      // something may have moved under the pointer
            lastVersion = stage.Root.Version;
        }
        KeysTaken |= Typing;
        if (Navigates)
            Navigate();
    }

    /// <summary>Escape leaves a field. One on a panel that it would close next is left together with the panel.</summary>
    bool ClosesAroundSelected => Selected is { } left && Modals.Top is { Cancel: not null } panel && left.IsSameOrBelow(panel.Object);

    SceneObject? Top() => pointerLost ? null : Hit(stage.Input.Pointer);

    void Move()
    {
        var position = stage.Input.Pointer;
        var top = Top();
        Hover(top, new() { Position = position });
        foreach (var press in presses.Values.ToArray())
        {
            press.Position = position;
            press.Target = top;
            if (!press.IsDragging && (position - press.PressPosition).Length() >= DragThreshold)
                BeginDrag(press);
            if (press.IsDragging && press.Dragged is { Destroyed: false } dragged)
                Send<IDrag>(dragged, h => h.Drag(press));
        }
    }

    static void BeginDrag(PointerEvent press)
    {
        press.IsDragging = true;
        press.Dragged = HandlerAbove<IDrag>(press.Origin);
        if (press.Dragged == null)
            return;
        var first = press.Dragged;
        Send<IBeginDrag>(first, h => h.BeginDrag(press));
        // Whoever was pressed loses the press to the drag, unless it is the one that is dragged.
        if (press.Pressed is { Destroyed: false } pressed && pressed != press.Dragged)
        {
            press.Pressed = null;
            Send<IPointerUp>(pressed, h => h.PointerUp(press));
        }
    }

    void Press(PointerButton button)
    {
        if (presses.ContainsKey(button))
            return;
        var position = stage.Input.Pointer;
        var top = Top();
        var press = new PointerEvent { Button = button, Position = position, PressPosition = position, Target = top, Origin = top };
        presses[button] = press;
        Hover(top, press);
        var taker = HandlerAbove<IPointerClick>(top);
        var doubled = lastClick?.IsDoubledBy(press, stage.Clock.RealTime) == true ? lastClick : null;
        if (doubled != null && (doubled.IsMeantFor(taker) ? doubled.HasTurned(taker) : HasChangedAt(doubled)))
            return;
        if (doubled == null || doubled.Taker != taker)      // else the first half has selected it, or what it led to
            Selected = HandlerAbove<ISelect>(top);
        press.Clicked = taker;
        press.Pressed = SendUp<IPointerDown>(top, h => h.PointerDown(press)) ?? taker;
    }

    /// <summary>Else the player clicks two things that lie close together.</summary>
    bool HasChangedAt(LastClick click) => !click.IsMeantFor(HandlerAbove<IPointerClick>(Hit(click.Place)));

    void Release(PointerButton button)
    {
        if (!presses.Remove(button, out var press))
            return;
        var top = Top();
        press.Position = stage.Input.Pointer;
        press.Target = top;
        if (press.Pressed is { Destroyed: false } pressed)
        {
            Send<IPointerUp>(pressed, h => h.PointerUp(press));
            if (press.Clicked is { Destroyed: false } clicked && HandlerAbove<IPointerClick>(top) == clicked)
            {
                lastClick = new(clicked, press);
                Send<IPointerClick>(clicked, h => h.PointerClick(press));
            }
        }
        if (!press.IsDragging || press.Dragged == null)
            return;
        SendUp<IDrop>(top, h => h.Drop(press));
        if (press.Dragged is { Destroyed: false } dragged)
            Send<IEndDrag>(dragged, h => h.EndDrag(press));
    }

    void Wheel(Vector2 by)
    {
        var e = new PointerEvent { Position = stage.Input.Pointer, Target = Top(), Wheel = by };
        SendUp<IWheel>(e.Target, h => h.Wheel(e));
    }

    void Hover(SceneObject? top, PointerEvent e)
    {
        e.Target = top;
        var now = new List<SceneObject>();
        for (var o = top; o != null; o = o.Parent)
            now.Add(o);
        foreach (var left in hovered.Except(now).ToArray())
        {
            hovered.Remove(left);
            if (!left.Destroyed)
                Send<IPointerExit>(left, h => h.PointerExit(e));
        }
        foreach (var entered in now.Except(hovered).ToArray())
        {
            hovered.Add(entered);
            Send<IPointerEnter>(entered, h => h.PointerEnter(e));
        }
    }

    void Navigate()
    {
        var input = stage.Input;
        var stick = new Vector2(input.Axis("Horizontal"), input.Axis("Vertical"));
        var direction = stick.Length() < MoveThreshold ? Vector2.Zero : stick;
        var fresh = lastMove == Vector2.Zero || Vector2.Dot(direction, lastMove) <= 0;
        var due = direction != Vector2.Zero && (fresh || stage.Clock.Time >= nextMove);
        if (due)
            nextMove = stage.Clock.Time + (fresh ? FirstRepeat : NextRepeat);
        lastMove = direction;

        var target = Selected is { ActiveInTree: true } o && !IsCovered(o) ? o : null;
        if (due && target != null && (!KeysTaken || input.PadActive))       // a gamepad's arrows don't type
            Send<IMove>(target, h => h.Move(direction));
        if (KeysTaken)
            return;
        if (input.WentDown("Submit"))
            KeysTaken = target != null && Send<ISubmit>(target, h => h.Submit()) || SendToModal(panel => panel.Submit);
        else if (input.WentDown("Cancel"))
            KeysTaken = target != null && target.Components.Any(c => c is ICancel { Cancels: true }) && Send<ICancel>(target, h => h.Cancel())
                || SendToModal(panel => panel.Cancel);
    }

    bool SendToModal(Func<Modal, Action?> handler)
    {
        if (Modals.Listening().FirstOrDefault(panel => handler(panel) != null) is not { } taker)
            return false;
        taker.Guard(handler(taker)!);
        return true;
    }

    /// <summary>Walks the tree against the drawing order. The point is in the drawing space of the object's parent.</summary>
    static SceneObject? Hit(SceneObject o, Vector2 parentSize, Vector2 point, bool open)
    {
        if (!o.ActiveInTree || !Matrix3x2.Invert(o.Place(parentSize, out var size), out var inverse))
            return null;
        point = Vector2.Transform(point, inverse);
        var inside = point.X >= 0 && point.Y >= 0 && point.X <= size.X && point.Y <= size.Y;
        var (clipped, hit) = (false, false);
        foreach (var component in o.ComponentList)
        {
            if (component is Graphic graphic)
                hit |= graphic is { Live: true, CatchesPointer: true } && (inside || graphic.Overflows) && graphic.Hit(point, size);
            else if (component is CanvasGroup { Enabled: true } group)
                open = group.BlocksPointer && o.Stage!.Clock.Time >= group.RestsUntil && (open || group.IgnoresParents);
            else
                clipped |= !inside && component is Clip { Live: true };
        }
        if (!clipped)
            for (var i = o.ChildList.Count - 1; i >= 0; i--)
                if (Hit(o.ChildList[i], size, point, open) is { } found)
                    return found;
        return open && hit ? o : null;
    }
}
