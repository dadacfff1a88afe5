/*
 * Builds a board of 50 places and 50 cards over a landscape and measures what it takes to bring
 * one surface up to date. Build has to run first; it ends with a call of Fly, so that a first
 * drawing is done before anything is measured. Fly and Count change a few objects and Rest none,
 * and all three end in Draw, which steps the stage and renders only if something has changed.
 * Whole goes past that check. They share the host, the surface and the frame counter, so the scene
 * carries over from one call to the next.
 */
using BenchmarkDotNet.Attributes;
using SkiaSharp;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>One frame of a full board: 50 cards, 100 shapes and 150 texts, drawn by the processor.</summary>
[WarmupCount(2), IterationCount(10)]
public class SceneFrame : IDisposable
{
    static readonly Color Ink = Color.Hex("#3B2230"), Paper = Color.Hex("#FFFAEE");
    static readonly string[] Pieces = ["cards/V_Pinot", "cards/V_Merlot", "cards/S_TourGuide", "cards/O_5R_2S_1R", "cards/W_Bottler"];

    Headless host = null!;
    Renderer renderer = null!;
    SKSurface window = null!;
    SceneObject[] cards = [];
    int frame;

    /// <summary>
    /// Each benchmark runs once per height, with a scene of its own: 720 gives 1280 x 720, and 1080
    /// gives 1920 x 1080.
    /// </summary>
    [Params(720, 1080)]
    public int Height { get; set; }

    [GlobalSetup]
    public void Build()
    {
        host = new(Height * 16 / 9, Height);
        host.Stage.Screen.Reference = new(628.6f, 550);
        renderer = new(host.Stage);
        window = SKSurface.Create(new SKImageInfo(Height * 16 / 9, Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        host.Stage.Content.AddImage("Valley", "scenes/valley-standard-land").Fill().With(valley => valley.Fit = PictureFit.Cover);
        for (var i = 0; i < 50; i++)
            AddPlace(i);
        cards = [.. Enumerable.Range(0, 50).Select(AddCard)];
        Fly();
    }

    /// <summary>
    /// The benchmark runner calls this after the runs of one height, so the surface and host of the
    /// first are gone before the next are built.
    /// </summary>
    [GlobalCleanup]
    public void Dispose()
    {
        window.Dispose();
        host.Dispose();
        GC.SuppressFinalize(this);
    }

    [Benchmark(Description = "five cards in flight; at most 16,000 µs")]
    public void Fly()
    {
        frame++;
        // Moves cards 0, 10, 20, 30 and 40, each 40 frames ahead of the one before on a way of 200
        // frames. In frame 1 card 0 is at 0.005 of the way and card 10 at 0.205. After 0.995 a
        // card jumps back to the start.
        for (var i = 0; i < 5; i++)
        {
            var way = (frame + i * 40) % 200 / 200f;
            var card = cards[i * 10];
            card.AnchoredPosition = new(100 + 700 * way, -400 + 250 * MathF.Sin(way * 3));
            card.Angle = 20 * way;
            card.Scale = 0.7f + 0.3f * way;
        }
        Draw();
    }

    [Benchmark(Description = "a number changes")]
    public void Count()
    {
        // Calls in a row write different digits, so the text really changes; the same text again
        // might leave nothing to draw.
        host.Stage.Content.Find<Text>("Place7/Count").Content = $"{frame++ % 10}";
        Draw();
    }

    /// <summary>
    /// Measures the step of the stage and the question whether it changed.
    /// </summary>
    [Benchmark(Description = "nothing happens; no frame is drawn")]
    public void Rest() => Draw();

    /// <summary>
    /// Doesn't step the stage, so only the drawing is measured.
    /// </summary>
    [Benchmark(Description = "all is drawn, as after a change of the whole screen")]
    public void Whole() => renderer.Draw(window, all: true);

    void Draw()
    {
        host.Stage.Step(1 / 60f);
        if (host.Stage.Changed)
            renderer.Draw(window);
    }

    void AddPlace(int number)
    {
        // Ten places a row, 64 apart, with the rows 68 apart: number 23 is in column 3 of row 2,
        // at 362 and 226.
        var place = host.Stage.Content.AddShape("Place" + number, Paper).At(170 + number % 10 * 64, 90 + number / 10 * 68, 60, 62);
        place.Radius = 7;
        place.Shadows = [new(0, 1.4f, 1.8f, Ink.WithAlpha(0.34f))];
        var pad = place.AddShape("Pad", Fill.Down(Color.White, Color.Hex("#CFE0A0"))).At(5, 40, 31, 12.8f);
        (pad.Ellipse, pad.Line) = (true, Color.Hex("#F4B53C"));
        place.AddText("Title", "Draw a vine", 9.6f, FontWeight.Bold, Ink).At(2, 2, 56, 24);
        place.AddText("Count", "7", 12, FontWeight.ExtraBold, Ink).At(38, 38, 20, 16);
    }

    SceneObject AddCard(int number)
    {
        // Two rows of 25, fanned from -12 to 12 degrees. Number 30 is the sixth of the second row:
        // centred at 290 and 500, turned by -7. Drawn 98 wide but only 28 apart, neighbours
        // overlap heavily.
        var card = host.Stage.Content.AddShape("Card" + number, Paper).CentredAt(150 + number % 25 * 28, 480 + number / 25 * 20, 140, 196)
            .Turned(number % 25 - 12).Scaled(0.7f);
        card.Radius = 9;
        card.Shadows = [new(0, 2, 2.8f, Ink.WithAlpha(0.38f))];
        (card.Pattern, card.PatternOpacity) = (Pictures.Get("grain"), 0.5f);
        card.AddShape("Band", Color.Hex("#5D8836")).At(5, 5, 130, 22);
        card.AddText("Name", "Pinot", 11.8f, FontWeight.Bold, Paper).At(5, 5, 130, 22);
        card.AddImage("Art", Pieces[number % Pieces.Length]).At(5, 27, 130, 85);
        card.AddText("Text", "Plant this vine in a field with a trellis and draw two cards.", 10, FontWeight.Medium, Ink).At(12, 116, 116, 72);
        card.Object.Add<DrawnOnce>();
        return card.Object;
    }
}
