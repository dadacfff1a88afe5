using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Vineyard.Scene;

/// <summary>Runs a scene without a window: a clock stepped by hand, a scripted player, pictures as PNG. Screens are tested and looked at with it.</summary>
public sealed partial class Headless : IWindow, IDisposable
{
    /// <summary>How long other threads may still take, in real time, when the scene's time is up.</summary>
    static readonly TimeSpan Grace = TimeSpan.FromMinutes(2);

    public Headless(int width = 1280, int height = 720)
    {
        Listen();
        Stage.Window = this;
        Stage.Screen.Pixels = new(width, height);
    }

    public Stage Stage { get; } = new();

    /// <summary>The length of a frame in seconds. With longer ones a whole game takes fewer steps.</summary>
    public float FrameTime { get; set; } = 1 / 60f;

    /// <summary>Steps draw nothing. So that what fails only when it is drawn fails too, the scene is drawn once at the end.</summary>
    public bool DrawsAtTheEnd { get; set; } = true;

    /// <summary>Raised after each frame.</summary>
    public event Action? Stepped;

    public bool FullScreen { get; set; }

    public (int Width, int Height) Size
    {
        get => ((int)Stage.Screen.Pixels.X, (int)Stage.Screen.Pixels.Y);
        set => Stage.Screen.Pixels = new(value.Width, value.Height);
    }

    public IReadOnlyList<(int Width, int Height)> Sizes { get; } = [(1920, 1080), (1280, 720)];
    public (int Width, int Height) FittingSize => (1280, 720);

    /// <summary>The pages that were to be shown in a browser.</summary>
    public List<string> OpenedAddresses { get; } = [];
    public bool HasBrowser { get; set; } = true;
    public int GraphicsMemory => 0;

    public bool OpenAddress(string address)
    {
        if (HasBrowser)
            OpenedAddresses.Add(address);
        return HasBrowser;
    }

    /// <summary>Runs some frames.</summary>
    public Headless Step(int frames = 1, float? frameTime = null)
    {
        for (var i = 0; i < frames; i++)
        {
            Stage.Step(frameTime ?? FrameTime);
            ThrowErrors();
            Stepped?.Invoke();
        }
        return this;
    }

    /// <summary>Runs as many frames as fit in some seconds.</summary>
    public Headless Run(double seconds) => Step((int)Math.Round(seconds / FrameTime));

    /// <summary>Runs frames until something holds. Work on other threads gets real time for it.</summary>
    public Headless Until(Func<bool> holds, double seconds = 10, [CallerArgumentExpression(nameof(holds))] string wish = "")
    {
        var waited = Stopwatch.StartNew();
        for (var end = Stage.Clock.Time + seconds; !holds(); Step(frameTime: Stage.Clock.Time > end ? 0 : null))
        {
            if (Stage.Clock.Time > end && waited.Elapsed > Grace)
                throw new TimeoutException($"It didn't come true within {seconds} s: {wish}");
            Thread.Sleep(1);
        }
        return this;
    }

    /// <summary>Clicks an element, and throws when the pointer can't reach it. "Panel/Yes" finds "Yes" somewhere below "Panel".</summary>
    public Headless Click(string name, PointerButton button = PointerButton.Left) => Click(Find(name), button);

    /// <inheritdoc cref="Click(string, PointerButton)"/>
    public Headless Click(IElement element, PointerButton button = PointerButton.Left) => Click(Reach(element) ?? throw new InvalidOperationException(
        $"A click on {element.Object} would hit {Stage.Events.Hit(element.Object.Centre)?.Path ?? "nothing"}"), button);

    /// <summary>Clicks whatever is at a place.</summary>
    public Headless Click(Vector2 place, PointerButton button = PointerButton.Left) => Point(place).Press(button).Release(button);

    public Headless Point(string name) => Point(Place(name));

    public Headless Point(Vector2 place)
    {
        Stage.Input.MovePointer(place);
        return Step();
    }

    public Headless Press(PointerButton button = PointerButton.Left)
    {
        Stage.Input.PressPointer(button, true);
        return Step();
    }

    public Headless Release(PointerButton button = PointerButton.Left)
    {
        Stage.Input.PressPointer(button, false);
        return Step();
    }

    /// <summary>Drags from the middle of one element to that of another.</summary>
    public Headless Drag(string from, string to) => Drag(Place(from), Place(to));

    public Headless Drag(Vector2 from, Vector2 to, int steps = 5)
    {
        Point(from).Press();
        for (var i = 1; i <= steps; i++)
            Point(Vector2.Lerp(from, to, i / (float)steps));
        return Release();
    }

    /// <summary>The player turns to another window, or comes back.</summary>
    public Headless Focus(bool focused)
    {
        Stage.AppFocus(focused);
        return Step();
    }

    public Headless Wheel(float down)
    {
        Stage.Input.TurnWheel(new(0, -down));
        return Step();
    }

    /// <summary>Presses a key and lets it go.</summary>
    public Headless Type(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Stage.Input.PressKey(new(key, modifiers), true);
        Step();
        Stage.Input.PressKey(new(key, modifiers), false);
        return Step();
    }

    public Headless Type(GamepadButton button)
    {
        Stage.Input.PressPad(button, true);
        Step();
        Stage.Input.PressPad(button, false);
        return Step();
    }

    public Headless Type(string text)
    {
        Stage.Input.TypeText(text);
        return Step();
    }

    /// <summary>The middle of an element on the canvas. It must be there and active.</summary>
    public Vector2 Place(string name) => Find(name).Centre;

    /// <summary>The first active element of a name. It must be there.</summary>
    public SceneObject Find(string name) => FindAll(name).FirstOrDefault()
        ?? throw new InvalidOperationException($"There is no active \"{name}\" in\n{Tree()}");

    /// <summary>A place in the window where a click would reach an element: its middle, else a part that isn't covered; nothing when there is none.</summary>
    public Vector2? Reach(IElement element)
    {
        var o = element.Object;
        ReadOnlySpan<float> parts = [0.5f, 0.3f, 0.7f, 0.1f, 0.9f, 0.03f, 0.97f];
        foreach (var y in parts)
            foreach (var x in parts)
                if (Reaches(o.Corner(x, y), o))
                    return o.Corner(x, y);
        return null;
    }

    /// <summary>Whether a click at a place would go to an element.</summary>
    public bool Reaches(Vector2 place, SceneObject o)
    {
        if (place.X < 0 || place.Y < 0 || place.X > Stage.Screen.Width || place.Y > Stage.Screen.Height || Stage.Events.Hit(place) is not { } top)
            return false;
        var (receiver, reached) = (EventSystem.HandlerAbove<IPointerClick>(o), EventSystem.HandlerAbove<IPointerClick>(top));
        return receiver == o ? reached == o : top.IsSameOrBelow(o) || receiver != null && reached == receiver;
    }

    /// <summary>Draws the scene as it stands.</summary>
    public SKBitmap Draw()
    {
        var bitmap = new SKBitmap((int)Stage.Screen.Pixels.X, (int)Stage.Screen.Pixels.Y, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes);
        new Renderer(Stage).Draw(surface, all: true);
        ThrowErrors();
        return bitmap;
    }

    public void SavePng(string file)
    {
        using var bitmap = Draw();
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, data.ToArray());
    }

    /// <summary>The tree by name, one object a line, with places, texts and components. Inactive objects are in parentheses.</summary>
    public string Tree(SceneObject? from = null)
    {
        var text = new StringBuilder();
        Print(from ?? Stage.Root, 0);
        return text.ToString();

        void Print(SceneObject o, int level)
        {
            var corner = o.Corner(0, 1);
            var place = string.Create(CultureInfo.InvariantCulture, $"{corner.X:0.#},{Stage.Screen.Height - corner.Y:0.#} {o.Width:0.#}x{o.Height:0.#}");
            text.Append(' ', level * 2).Append(o.ActiveInTree ? o.Name : $"({o.Name})").Append("  ").Append(place);
            foreach (var component in o.Components)
                text.Append("  ").Append(component is Text t ? $"\"{t.Content}\"" : component.GetType().Name);
            text.AppendLine();
            foreach (var child in o.Children)
                Print(child, level + 1);
        }
    }

    public void Dispose()
    {
        if (Stage.Root.Destroyed)
            return;
        try
        {
            if (DrawsAtTheEnd)
                Draw().Dispose();
        }
        finally
        {
            Stage.Dispose();
            StopListening();
        }
        ThrowErrors();
        ThrowUnmetExpectations();
    }

    /// <summary>All active elements of a name, in drawing order.</summary>
    public List<SceneObject> FindAll(string name)
    {
        var (found, own) = (new List<SceneObject>(), name[(name.LastIndexOf('/') + 1)..]);
        Collect(Stage.Root);
        return found;

        void Collect(SceneObject o)
        {
            if (o.Name == own && Matches(o, name))
                found.Add(o);
            foreach (var child in o.ChildList)
                if (child.ActiveInTree)
                    Collect(child);
        }
    }

    static bool Matches(SceneObject o, string name)
    {
        var slash = name.LastIndexOf('/');
        if (o.Name != name[(slash + 1)..])
            return false;
        if (slash < 0)
            return true;
        for (var above = o.Parent; above != null; above = above.Parent)
            if (Matches(above, name[..slash]))
                return true;
        return false;
    }
}
