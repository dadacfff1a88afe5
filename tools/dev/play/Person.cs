using System.Numerics;
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Somebody at the screen. They may look at everything, and touch it only with the pointer or the keys.</summary>
sealed class Person(Headless host, bool keys)
{
    /// <summary>How many seconds a thing may take to appear and come to rest.</summary>
    public const double Patience = 6;

    static readonly (Key Key, Vector2 Way)[] Arrows =
        [(Key.Up, Vector2.UnitY), (Key.Down, -Vector2.UnitY), (Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX)];

    public static readonly Dictionary<Key, GamepadButton> PadButtons = new()
    {
        [Key.Up] = GamepadButton.Up, [Key.Down] = GamepadButton.Down, [Key.Left] = GamepadButton.Left, [Key.Right] = GamepadButton.Right,
        [Key.Return] = GamepadButton.South, [Key.Escape] = GamepadButton.East, [Key.End] = GamepadButton.North,
    };

    public Headless Host => host;
    /// <summary>Raised just before the person presses something.</summary>
    public event Action<SceneObject>? Presses;

    /// <summary>Raised when a key has done its work.</summary>
    public event Action<Key>? Typed;

    /// <summary>Clicks and keys so far.</summary>
    public int Touches { get; private set; }

    /// <summary>The person has no pointer.</summary>
    public bool Keys { get; set; } = keys;

    /// <summary>The person's keys are those of a gamepad.</summary>
    public bool Pad { get; init; }

    public static Game Game => GameHolder.Game;
    public static Player Self => MainGameScreenManager.Instance.ActiveLocalPlayer;

    /// <summary>Presses what has the name, as soon as it is offered. "Panel/Yes" is a "Yes" somewhere below "Panel".</summary>
    public Person Press(string name) => Press(() => Offered(name), name);

    public Person Press(IElement element) => Press(() => IsOffered(element.Object) ? element.Object : null, element.Object.Path);

    /// <summary>The second way to press a thing: the right button, Shift with Return, or X.</summary>
    public Person PressOther(IElement element) => Press(() => IsOffered(element.Object) ? element.Object : null, element.Object.Path, other: true);

    /// <summary>An arrow, Return or Escape, or what stands for it on the gamepad.</summary>
    public void Type(Key key, bool other = false)
    {
        Touches++;
        if (!Pad)
            host.Type(key, other ? KeyModifiers.Shift : KeyModifiers.None);
        else
            host.Type(other ? GamepadButton.West : PadButtons[key]);
        Typed?.Invoke(key);
    }

    /// <summary>What the person was promised when they pressed the sun, until it has come.</summary>
    public Deal? Promised { get; set; }

    /// <summary>Presses the sun.</summary>
    public Person Confirm()
    {
        Await(() => EndTurnButton.Instance.Active);
        Promised ??= Deal.Offered;
        return Press(EndTurnButton.Instance.Button);
    }

    /// <summary>What has the name and can be pressed at this moment.</summary>
    public SceneObject? Offered(string name) => host.FindAll(name).FirstOrDefault(IsOffered);

    public bool IsOffered(SceneObject o) =>
        o.ActiveInTree && o.GetAbove<Selectable>()?.IsInteractable != false && CanvasGroup.OpacityOf(o) > 0.3f && host.Reach(o) != null;

    /// <summary>Lets time pass until something holds, and tells whether it came to that.</summary>
    public bool Await(Func<bool> holds, double seconds = Patience)
    {
        for (var end = host.Stage.Clock.Time + seconds; !holds(); host.Step())
            if (host.Stage.Clock.Time > end)
                return false;
        return true;
    }

    Person Press(Func<SceneObject?> find, string name, bool other = false)
    {
        var (target, place) = (default(SceneObject), default(Vector2?));
        if (!Await(() => (target = find()) != null && Rests(target) && (Keys || Hover(target))))
            throw new Fault(FaultKind.Difference, $"{name} isn't offered");
        if (Keys)
        {
            if (!WalkTo(target!.GetAbove<Selectable>() ?? throw new Fault(FaultKind.Difference, $"{target.Path} isn't for the keys")))
                return this;
            Presses?.Invoke(target);
            Type(Key.Return, other);
            return this;
        }
        Touches++;
        // Down and up in one frame, so that nothing slides away between them.
        host.Stage.Input.PressPointer(other ? PointerButton.Right : PointerButton.Left, true);
        Presses?.Invoke(target!);
        host.Release(other ? PointerButton.Right : PointerButton.Left);
        return this;

        bool Rests(SceneObject o) => place is var before && (place = o.Centre) is { } now && before != null && Vector2.Distance(before.Value, now) < 1;
    }

    /// <summary>Follows a thing with the pointer, which may itself move it, and tells whether the pointer is on it.</summary>
    bool Hover(SceneObject target)
    {
        if (host.Reaches(host.Stage.Input.Pointer, target))
            return true;
        if (host.Reach(target) is { } place)
            host.Stage.Input.MovePointer(place);
        return false;
    }

    /// <summary>Tells whether they have come there: a question may close by itself on the way.</summary>
    bool WalkTo(Selectable target)
    {
        for (var steps = 0; host.Stage.Events.Selected != target.Object; steps++)
        {
            if (!CanvasGroup.IsReachable(target.Object))
                return false;
            var from = host.Stage.Events.Selected?.Get<Selectable>();
            if (steps > 60)
                throw new Fault(FaultKind.Difference, $"The keys don't lead to {target.Object.Path} from {from?.Object.Path ?? "nowhere"}");
            if (from != null || !Await(() => host.Stage.Events.Selected != null, seconds: 1))       // a panel may still be rising
                Type(from == null ? Key.Down : FirstKey(from, target) ?? Arrows[steps % 4].Key);
        }
        return true;
    }

    /// <summary>The first step of the shortest way, by the arrows or over the bar.</summary>
    static Key? FirstKey(Selectable from, Selectable to)
    {
        // Along a row a person goes straight on. A long one moves under them, and any other way with it.
        if (from.Object.Parent == to.Object.Parent && WayTo(from, to, alongTheRow: true) is { } ahead)
            return ahead.First;
        var (straight, overTheBar) = (WayTo(from, to), ActionBar.InstanceOrNull?.Entrance is { } bar && bar != from ? WayTo(bar, to) : null);
        return overTheBar?.Length + 1 < straight?.Length ? Key.End : straight?.First;
    }

    /// <summary>The first step of the shortest way by the arrows.</summary>
    public static Key? FirstArrow(Selectable from, Selectable to) => WayTo(from, to)?.First;

    static (Key? First, int Length)? WayTo(Selectable from, Selectable to, bool alongTheRow = false)
    {
        var reached = new Dictionary<Selectable, (Key? First, int Length)> { [from] = (null, 0) };
        for (var open = new Queue<Selectable>([from]); !reached.ContainsKey(to) && open.TryDequeue(out var at);)
            foreach (var (key, way) in Arrows)
                if (at.Next(way) is { } next && (!alongTheRow || way.Y == 0 && next.Object.Parent == from.Object.Parent)
                    && reached.TryAdd(next, (reached[at].First ?? key, reached[at].Length + 1)))
                    open.Enqueue(next);
        return reached.TryGetValue(to, out var found) ? found : null;
    }
}
