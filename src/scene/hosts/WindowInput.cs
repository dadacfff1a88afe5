/*
 * Drains the system's event queue once per frame and turns each event into a call on the stage's
 * input, translating buttons, keys, modifiers and coordinates on the way. Read passes on to the
 * window's loop the types that Feed doesn't consume. Between frames of a resting scene the loop
 * calls Wait, which leaves news in the queue for the next Read, except for stick motion, which is
 * fed at once.
 */
using SDL;
using static SDL.SDL3;

namespace Vineyard.Scene;

/// <summary>Brings what the system reports about pointer, keys and gamepads to the stage.</summary>
sealed unsafe class WindowInput(Stage stage, SDL_Window* window)
{
    /// <summary>
    /// Nobody presses a button again so soon at one place: some window managers pass a short click on twice. Clicks at two places
    /// may seem as close, since a slow frame reads them together.
    /// </summary>
    const ulong Echo = 5_000_000;
    /// <summary>Between two looks at a resting gamepad: a frame.</summary>
    const ulong Glance = 16_000_000;

    /// <summary>
    /// Keyed by the character or function a key has in the player's layout, not by its place on the
    /// keyboard.
    /// </summary>
    static readonly Dictionary<SDL_Keycode, Key> Keys = MakeKeys();

    (ulong At, float X, float Y) released;

    /// <summary>Reads all that has come in and gives back what concerns the window itself.</summary>
    public List<SDL_EventType> Read()
    {
        var others = new List<SDL_EventType>();
        SDL_Event e;
        // Events are fed in the order of their arrival, so a press and its release within one
        // frame both reach the stage.
        while (SDL_PollEvent(&e))
            if (!Feed(e))
                others.Add(e.Type);
        return others;
    }

    /// <summary>Sleeps until something comes in, or the time is over.</summary>
    public void Wait(double seconds)
    {
        if (!SDL_HasGamepad())
        {
            // Passing null leaves the event in the queue for Read. Rounding up matters: 0.4 ms
            // becomes 1 ms, while a plain cast would give 0 and return at once.
            SDL_WaitEventTimeout(null, (int)Math.Ceiling(seconds * 1000));
            return;
        }
        // With a gamepad the system's own waiting looks a thousand times a second.
        for (var end = SDL_GetTicksNS() + seconds * 1e9; !HasNews() && SDL_GetTicksNS() < end;)
            SDL_DelayNS(Glance);
    }

    /// <summary>A stick that trembles at rest is nothing new, and some never stop.</summary>
    bool HasNews()
    {
        // Peeping and asking for events look only at what is queued already; this gathers what the
        // devices have sent since.
        SDL_PumpEvents();
        SDL_Event e;
        const SDL_EventType stick = SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION;
        // Stick motion is taken out of the queue but still fed, so that StickPushed below judges
        // by the latest position and no motion is lost to the stage.
        while (SDL_PeepEvents(&e, 1, SDL_EventAction.SDL_GETEVENT, (uint)stick, (uint)stick) > 0)
            Feed(e);
        // The ranges leave out raw joystick events, which a gamepad's stick causes too, and its
        // touchpad and sensor reports, for these would end the rest again and again. User events
        // lie in the last range, so the window's WakeUp ends the wait.
        return stage.Input.StickPushed
            || Has(SDL_EventType.SDL_EVENT_FIRST, SDL_EventType.SDL_EVENT_JOYSTICK_AXIS_MOTION - 1)
            || Has(SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN, SDL_EventType.SDL_EVENT_GAMEPAD_REMAPPED)
            || Has(SDL_EventType.SDL_EVENT_FINGER_DOWN, SDL_EventType.SDL_EVENT_LAST);

        static bool Has(SDL_EventType first, SDL_EventType last) => SDL_HasEvents((uint)first, (uint)last);
    }

    /// <summary>
    /// True means that the event is dealt with, even if the stage had no use for it; false hands
    /// its type to the caller of Read.
    /// </summary>
    bool Feed(in SDL_Event e)
    {
        var input = stage.Input;
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.MovePointer(Place(e.motion.x, e.motion.y));
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                // Only presses are tested for an echo. Releases pass, and each one sets the place
                // and time that the next press is measured against.
                if (ButtonOf(e.button.Button) is not { } button || e.button.down && IsEcho(e.button))
                    return true;
                if (!e.button.down)
                    released = (e.button.timestamp, e.button.x, e.button.y);
                // The pointer goes first, so that the press lands where the click happened even if
                // no motion was reported before it.
                input.MovePointer(Place(e.button.x, e.button.y));
                input.PressPointer(button, e.button.down);
                return true;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                // With no button held the pointer is put outside, so nothing stays under it after
                // it has left the window.
                if (SDL_GetMouseState(null, null) == 0)
                    input.MovePointer(Input.Outside);       // a drag goes on
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.TurnWheel(new(e.wheel.x, e.wheel.y));
                return true;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                // Keys without an entry are consumed silently; the characters they type come
                // separately as text input.
                if (Keys.TryGetValue(e.key.key, out var key))
                    input.PressKey(new(key, ModifiersOf(e.key.mod), e.key.repeat), e.key.down);
                return true;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.TypeText(e.text.GetText() ?? "");
                return true;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.ComposeText(e.edit.GetText() ?? "");
                return true;
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                // A gamepad sends its buttons and axes only once it is opened.
                SDL_OpenGamepad(e.gdevice.which);
                return true;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN or SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                if (ButtonOf(e.gbutton.Button) is { } padButton)
                    input.PressPad(padButton, e.gbutton.down);
                return true;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                // The range is lopsided: 32767 gives 1, but -32768 would give slightly less than
                // -1 and is clamped. The cast needs GamepadAxis to number its axes as SDL does.
                input.MoveAxis((GamepadAxis)e.gaxis.axis, Math.Max(-1, e.gaxis.value / 32767f));
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Timestamps are in nanoseconds. After a release at 100 ms, a press at 103 ms in the same
    /// place is dropped; one at 106 ms, or one elsewhere, counts.
    /// </summary>
    bool IsEcho(in SDL_MouseButtonEvent press) => (press.x, press.y) == (released.X, released.Y) && press.timestamp - released.At < Echo;

    /// <summary>
    /// Events come in window units, the stage reckons from pixels: at a density of 2, (100, 50)
    /// becomes pixel (200, 100) before the screen converts it.
    /// </summary>
    Vector2 Place(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return stage.Screen.FromPixels(x * density, y * density);
    }

    /// <summary>
    /// Null for further buttons, such as those at the side of a mouse, which Feed then swallows.
    /// </summary>
    static PointerButton? ButtonOf(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => PointerButton.Left,
        SDLButton.SDL_BUTTON_RIGHT => PointerButton.Right,
        SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
        _ => null,
    };

    /// <summary>
    /// On macOS the Command key counts as Control, and the Control key itself gives no modifier.
    /// Either the left or the right key of a pair is enough.
    /// </summary>
    static KeyModifiers ModifiersOf(SDL_Keymod held) =>
        ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0) |
        ((held & (OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL)) != 0 ? KeyModifiers.Control : 0) |
        ((held & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);

    static GamepadButton? ButtonOf(SDL_GamepadButton button) => button switch
    {
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH          => GamepadButton.South,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST           => GamepadButton.East,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST           => GamepadButton.West,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH          => GamepadButton.North,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER  => GamepadButton.LeftShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => GamepadButton.RightShoulder,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK           => GamepadButton.Back,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START          => GamepadButton.Start,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP        => GamepadButton.Up,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN      => GamepadButton.Down,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT      => GamepadButton.Left,
        SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT     => GamepadButton.Right,
        _ => null,
    };

    /// <summary>
    /// The loops count through both enums in step, so the letters, digits and function keys in Key
    /// must stay consecutive and in this order.
    /// </summary>
    static Dictionary<SDL_Keycode, Key> MakeKeys()
    {
        var keys = new Dictionary<SDL_Keycode, Key>
        {
            [SDL_Keycode.SDLK_UP] = Key.Up, [SDL_Keycode.SDLK_DOWN] = Key.Down,
            [SDL_Keycode.SDLK_LEFT] = Key.Left, [SDL_Keycode.SDLK_RIGHT] = Key.Right,
            [SDL_Keycode.SDLK_HOME] = Key.Home, [SDL_Keycode.SDLK_END] = Key.End,
            [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp, [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
            [SDL_Keycode.SDLK_INSERT] = Key.Insert, [SDL_Keycode.SDLK_DELETE] = Key.Delete,
            [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace, [SDL_Keycode.SDLK_TAB] = Key.Tab,
            [SDL_Keycode.SDLK_RETURN] = Key.Return, [SDL_Keycode.SDLK_KP_ENTER] = Key.Return,
            [SDL_Keycode.SDLK_ESCAPE] = Key.Escape, [SDL_Keycode.SDLK_SPACE] = Key.Space,
            [SDL_Keycode.SDLK_PLUS] = Key.Plus, [SDL_Keycode.SDLK_MINUS] = Key.Minus,
            [SDL_Keycode.SDLK_COMMA] = Key.Comma, [SDL_Keycode.SDLK_PERIOD] = Key.Period, [SDL_Keycode.SDLK_SLASH] = Key.Slash,
            [SDL_Keycode.SDLK_KP_0] = Key.Digit0,
        };
        for (var i = 0; i < 26; i++)
            keys[SDL_Keycode.SDLK_A + (uint)i] = Key.A + i;
        for (var i = 0; i < 10; i++)
            keys[SDL_Keycode.SDLK_0 + (uint)i] = Key.Digit0 + i;
        // The keypad starts at 1 because SDL puts its 0 after the 9; that key has its own entry
        // above.
        for (var i = 0; i < 9; i++)
            keys[SDL_Keycode.SDLK_KP_1 + (uint)i] = Key.Digit1 + i;
        for (var i = 0; i < 12; i++)
            keys[SDL_Keycode.SDLK_F1 + (uint)i] = Key.F1 + i;
        return keys;
    }
}
