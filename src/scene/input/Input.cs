namespace Vineyard.Scene;

/// <summary>The state of pointer, keys and gamepad. Hosts feed it; it changes between frames only.</summary>
public sealed class Input
{
    /// <summary>The named buttons, as the program asks for them.</summary>
    static readonly Dictionary<string, (Key[] Keys, GamepadButton[] Pad)> Buttons = new()
    {
        ["Submit"]       = ([Key.Return], [GamepadButton.South]),
        ["Cancel"]       = ([Key.Escape], [GamepadButton.East]),
        ["X Button"]     = ([], [GamepadButton.West]),
        ["Y Button"]     = ([], [GamepadButton.North]),
        ["Left Bumper"]  = ([], [GamepadButton.LeftShoulder]),
        ["Right Bumper"] = ([], [GamepadButton.RightShoulder]),
    };

    internal abstract record Change;
    internal sealed record Moved(Vector2 To) : Change;
    internal sealed record Lost : Change;
    internal sealed record Pressed(PointerButton Button, bool Down) : Change;
    internal sealed record Wheeled(Vector2 By) : Change;
    internal sealed record Keyed(KeyEvent Key, bool Down) : Change;
    internal sealed record Typed(string Text) : Change;
    internal sealed record Composed(string Text) : Change;
    internal sealed record PadButton(GamepadButton Button, bool Down) : Change;

    readonly HashSet<Key> keys = [], keysDown = [];
    readonly HashSet<GamepadButton> pad = [], padDown = [];
    readonly HashSet<PointerButton> buttons = [], buttonsDown = [], buttonsUp = [];
    readonly float[] axes = new float[Enum.GetValues<GamepadAxis>().Length];

    /// <summary>The pointer's place while it isn't in the window.</summary>
    internal static Vector2 Outside => new(-10_000);

    internal Queue<Change> Changes { get; } = [];

    /// <summary>The pointer's place on the canvas.</summary>
    public Vector2 Pointer { get; private set; } = Outside;

    /// <summary>The gamepad was used last, not the keys or the pointer.</summary>
    public bool PadActive { get; private set; }

    /// <summary>A stick or trigger is away from its rest. No more news may come of it, and yet it scrolls and repeats.</summary>
    public bool StickPushed => axes.Any(value => Math.Abs(value) > 0.2f);

    /// <summary>Hosts with a window show or hide the system's cursor accordingly.</summary>
    public bool CursorVisible { get; set; } = true;

    /// <summary>The system's clipboard; hosts with a window set it.</summary>
    public IClipboard Clipboard { get; set; } = new OwnClipboard();

    /// <summary>The key went down in this frame.</summary>
    public bool WentDown(Key key) => keysDown.Contains(key);
    /// <summary>The key went down in this frame, and nobody who asks later hears of it.</summary>
    public bool Take(Key key) => keysDown.Remove(key);
    public bool IsHeld(Key key) => keys.Contains(key);
    public bool WentDown(PointerButton button) => buttonsDown.Contains(button);
    public bool WentUp(PointerButton button) => buttonsUp.Contains(button);
    public bool IsHeld(PointerButton button) => buttons.Contains(button);

    /// <summary>What was held with the last key.</summary>
    public KeyModifiers Modifiers { get; private set; }

    /// <summary>A named button went down in this frame: "Submit", "Cancel", "X Button", "Y Button", "Left Bumper", "Right Bumper".</summary>
    public bool WentDown(string button)
    {
        var (onKeys, onPad) = Buttons[button];
        return onKeys.Any(keysDown.Contains) || onPad.Any(padDown.Contains);
    }

    /// <summary>A named axis, -1 to 1: "Horizontal", "Vertical" (up is positive), "Left Trigger", "Right Trigger".</summary>
    public float Axis(string name) => name switch
    {
        "Horizontal" => Both(axes[(int)GamepadAxis.LeftX], Key.Left, Key.Right, GamepadButton.Left, GamepadButton.Right),
        "Vertical" => Both(-axes[(int)GamepadAxis.LeftY], Key.Down, Key.Up, GamepadButton.Down, GamepadButton.Up),
        "Left Trigger" => axes[(int)GamepadAxis.LeftTrigger],
        "Right Trigger" => axes[(int)GamepadAxis.RightTrigger],
        _ => throw new ArgumentException($"There is no axis \"{name}\"", nameof(name)),
    };

    // What hosts report. It is dealt with in the next frame, in order.
    public void MovePointer(Vector2 to) => Changes.Enqueue(new Moved(to));
    public void PressPointer(PointerButton button, bool down) => Changes.Enqueue(new Pressed(button, down));
    public void TurnWheel(Vector2 by) => Changes.Enqueue(new Wheeled(by));
    public void PressKey(KeyEvent key, bool down) => Changes.Enqueue(new Keyed(key, down));
    public void TypeText(string text) => Changes.Enqueue(new Typed(text));
    /// <summary>Text that an input method is still putting together.</summary>
    public void ComposeText(string text) => Changes.Enqueue(new Composed(text));
    public void PressPad(GamepadButton button, bool down) => Changes.Enqueue(new PadButton(button, down));
    public void MoveAxis(GamepadAxis axis, float value) => (axes[(int)axis], PadActive) = (value, PadActive || Math.Abs(value) >= 0.5f);

    internal void Apply(Change change)
    {
        if (change is PadButton { Down: true } or Keyed { Down: true } or Moved or Pressed)
            PadActive = change is PadButton;
        switch (change)
        {
            case Moved(var to): Pointer = to; break;
            case Pressed(var button, var down): Switch(button, down, buttons, buttonsDown, buttonsUp); break;
            case Keyed(var key, var down):
                Modifiers = key.Modifiers;
                Switch(key.Key, down, keys, key.Repeat ? null : keysDown, null);
                break;
            case PadButton(var button, var down): Switch(button, down, pad, padDown, null); break;
        }
    }

    internal void EndFrame()
    {
        keysDown.Clear();
        padDown.Clear();
        buttonsDown.Clear();
        buttonsUp.Clear();
    }

    /// <summary>The window has lost the focus: whatever is released now, nobody tells us.</summary>
    internal void ReleaseAll()
    {
        Changes.Enqueue(new Lost());
        foreach (var key in keys)
            PressKey(new(key), false);
        foreach (var button in buttons)
            PressPointer(button, false);
        foreach (var button in pad)
            PressPad(button, false);
        Array.Clear(axes);
    }

    static void Switch<T>(T what, bool down, HashSet<T> held, HashSet<T>? wentDown, HashSet<T>? wentUp)
    {
        if (down)
        {
            held.Add(what);
            wentDown?.Add(what);
        }
        else
        {
            held.Remove(what);
            wentUp?.Add(what);
        }
    }

    float Both(float stick, Key low, Key high, GamepadButton padLow, GamepadButton padHigh) => Math.Clamp(stick
        + (IsOn(high, padHigh) ? 1 : 0) - (IsOn(low, padLow) ? 1 : 0), -1, 1);

    // A short press may begin and end within one frame.
    bool IsOn(Key key, GamepadButton button) => keys.Contains(key) || keysDown.Contains(key) || pad.Contains(button) || padDown.Contains(button);
}

public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>A clipboard for scenes without a window.</summary>
sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
