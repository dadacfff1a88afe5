using System.Globalization;
using System.Text;

namespace Vineyard.Scene;

/// <summary>Runs a scene without a window: a clock stepped by hand, a scripted player, pictures as PNG. Screens are tested and looked at with it.</summary>
public sealed class Headless : IWindow, IDisposable
{
    const float FrameTime = 1 / 60f;

    readonly List<LogEntry> errors = [];

    public Headless(int width = 1280, int height = 720)
    {
        Log.Written += Remember;
        Stage.Window = this;
        Stage.Screen.Pixels = new(width, height);
    }

    public Stage Stage { get; } = new();

    /// <summary>Exceptions of components and handlers end the test that caused them. Switch this off to test what happens after one.</summary>
    public bool ThrowsErrors { get; set; } = true;

    /// <summary>What was logged as an error.</summary>
    public IReadOnlyList<LogEntry> Errors => errors;

    public bool FullScreen { get; set; }

    public (int Width, int Height) Size
    {
        get => ((int)Stage.Screen.Pixels.X, (int)Stage.Screen.Pixels.Y);
        set => Stage.Screen.Pixels = new(value.Width, value.Height);
    }

    public IReadOnlyList<(int Width, int Height)> Sizes { get; } = [(1920, 1080), (1280, 720)];

    /// <summary>The pages that were to be shown in a browser.</summary>
    public List<string> OpenedAddresses { get; } = [];
    public void OpenAddress(string address) => OpenedAddresses.Add(address);

    /// <summary>Runs some frames of a sixtieth of a second.</summary>
    public Headless Step(int frames = 1, float frameTime = FrameTime)
    {
        for (var i = 0; i < frames; i++)
        {
            Stage.Step(frameTime);
            if (ThrowsErrors && errors.FirstOrDefault(e => e.Exception != null) is { } error)
                throw new InvalidOperationException($"{error.Context}: {error.Text}", error.Exception);
        }
        return this;
    }

    /// <summary>Runs as many frames as fit in some seconds.</summary>
    public Headless Run(double seconds) => Step((int)Math.Round(seconds / FrameTime));

    /// <summary>Runs frames until something holds. Work on other threads gets real time for it.</summary>
    public Headless Until(Func<bool> holds, double seconds = 10)
    {
        for (var end = Stage.Clock.Time + seconds; !holds(); Step())
        {
            if (Stage.Clock.Time > end) throw new TimeoutException($"It didn't come true within {seconds} s");
            Thread.Sleep(1);
        }
        return this;
    }

    /// <summary>Clicks the middle of an element. "Panel/Yes" finds "Yes" somewhere below "Panel".</summary>
    public Headless Click(string name, PointerButton button = PointerButton.Left) => Click(Place(name), button);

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
        for (var i = 1; i <= steps; i++) Point(Vector2.Lerp(from, to, i / (float)steps));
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

    public Headless Type(string text)
    {
        Stage.Input.TypeText(text);
        return Step();
    }

    /// <summary>The middle of an element on the canvas. It must be there and active.</summary>
    public Vector2 Place(string name)
    {
        var element = Stage.Root.Below().FirstOrDefault(o => o.ActiveInTree && Matches(o, name));
        return element?.Centre ?? throw new InvalidOperationException($"There is no active \"{name}\" in\n{Tree()}");
    }

    /// <summary>Draws the scene as it stands.</summary>
    public SKBitmap Draw()
    {
        var bitmap = new SKBitmap((int)Stage.Screen.Pixels.X, (int)Stage.Screen.Pixels.Y, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes);
        new Renderer(Stage).Draw(surface, all: true);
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
            foreach (var child in o.Children) Print(child, level + 1);
        }
    }

    public void Dispose()
    {
        Log.Written -= Remember;
        Stage.Dispose();
    }

    // Tests run side by side: each host hears only what its own thread says, or what speaks of its stage.
    void Remember(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error && Stage.MainThread.IsCurrent) errors.Add(entry);
    }

    static bool Matches(SceneObject o, string name)
    {
        var slash = name.LastIndexOf('/');
        if (o.Name != name[(slash + 1)..]) return false;
        if (slash < 0) return true;
        for (var above = o.Parent; above != null; above = above.Parent)
            if (Matches(above, name[..slash])) return true;
        return false;
    }
}
