/*
 * Draws arrow and Return keys, or a gamepad, and remembers the shape that stands for each key.
 * Both factories fill the same dictionary with the same five keys, so Light works alike for either
 * drawing.
 */
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The keys or the gamepad in a corner of a film. What is pressed lights up.</summary>
sealed class Signs
{
    /// <summary>
    /// Drawn in the 64 by 64 units of the gamepad's root; the button positions in OfGamepad are
    /// measured on this outline and must change with it.
    /// </summary>
    const string Gamepad = "M18 16H46C56 16 60 30 61 43C62 54 52 55 47 48L43 42H21L17 48C12 55 2 54 3 43C4 30 8 16 18 16Z";

    readonly Dictionary<Key, Shape> keys = [];

    Signs() { }

    public static Signs OfKeys(IElement parent, float right, float down)
    {
        var signs = new Signs();
        var root = parent.Object.Add("Filmed keys").At(right, down, 190, 66);
        // The icon points right, and turn counts clockwise while Angle runs the other way: Down
        // has turn 90 and so gets Angle -90.
        foreach (var (key, x, y, turn) in new[] { (Key.Left, 0, 34, 180), (Key.Down, 34, 34, 90), (Key.Right, 68, 34, 0), (Key.Up, 34, 0, -90) })
            Cap(key, x, y, 31).AddIcon("Icon", "arrow-right", Palette.Ink).Centred(15, 15).Object.Angle = -turn;
        var sign = Cap(Key.Return, 118, 34, 62).AddStroke("Sign", $"M42 8V16H20M26 10L20 16L26 22", Palette.Ink, 2.6f);
        sign.CatchesPointer = false;
        return signs;

        Shape Cap(Key key, float x, float y, float width)
        {
            var cap = root.AddBox($"{key}", Palette.Paper, Radius.Place, Palette.Ink, 1.6f).At(x, y, width, 31);
            cap.Shadows = Shadows.Button;
            return signs.keys[key] = cap;
        }
    }

    public static Signs OfGamepad(IElement parent, float right, float down)
    {
        var signs = new Signs();
        var root = parent.Object.Add("Filmed gamepad").At(right, down, 64, 64);
        (root.Pivot, root.Scale) = (new(0, 1), 2.7f);
        root.AddBox("Body", Palette.Prompt, 0, Palette.Paper, 1).Fill().With(body => (body.Path, body.Shadows) = (Gamepad, Shadows.Button));
        // The cross lies around (19, 29), 4.5 units out on each side; the lettered buttons lie
        // around (45, 28.7), 5.2 units out.
        foreach (var (key, x, y) in new[] { (Key.Left, 14.5f, 29f), (Key.Right, 23.5f, 29f), (Key.Up, 19f, 24.5f), (Key.Down, 19f, 33.5f) })
            signs.keys[key] = root.AddBox($"{key}", Palette.Paper, 1).CentredAt(x, y, 4.3f, 4.3f);
        foreach (var (letter, x, y) in new[] { ("Y", 45f, 23.5f), ("X", 39.8f, 28.7f), ("B", 50.2f, 28.7f), ("A", 45f, 33.9f) })
        {
            var button = root.AddDisc(letter, Palette.Paper).CentredAt(x, y, 5.4f, 5.4f);
            button.AddText("Letter", Words.Literal(letter), Lettering.Number(3.8f), Palette.Ink).Fill().Wraps = false;
            // Only A answers to a key, Return; the other letters are just drawn.
            if (letter == "A")
                signs.keys[Key.Return] = button;
        }
        return signs;
    }

    /// <summary>
    /// A key that the factories didn't enter throws here.
    /// </summary>
    public void Light(Key key, bool on) => keys[key].Fill = on ? Palette.Gold : Palette.Paper;
}
