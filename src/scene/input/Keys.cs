/*
 * The vocabulary in which hosts report keys, buttons and axes to Input, which queues most of it as
 * changes that EventSystem hands on to the elements.
 */
namespace Vineyard.Scene;

public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Up, Down, Left, Right, Home, End, PageUp, PageDown, Insert, Delete, Backspace,
    Return, Escape, Space, Tab, Plus, Minus, Comma, Period, Slash,
}

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }

public enum PointerButton { Left, Right, Middle }

public enum GamepadButton { South, East, West, North, LeftShoulder, RightShoulder, Back, Start, Up, Down, Left, Right }

/// <summary>
/// Input uses the value as an index into an array with one place per axis, so the values must run
/// from 0 without gaps.
/// </summary>
public enum GamepadAxis { LeftX, LeftY, RightX, RightY, LeftTrigger, RightTrigger }

/// <summary>A key that went down, or repeats while it is held.</summary>
public sealed record KeyEvent(Key Key, KeyModifiers Modifiers = KeyModifiers.None, bool Repeat = false)
{
    public bool Control => Modifiers.HasFlag(KeyModifiers.Control);
    public bool Shift => Modifiers.HasFlag(KeyModifiers.Shift);
}
