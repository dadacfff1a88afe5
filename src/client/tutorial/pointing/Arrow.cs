/*
 * Shows a pointer beside a Spot, or a ring round it when its side is Around. AddTo builds both
 * hidden; each EndOfFrame then looks up the target's area anew and shows one of them or neither.
 * It also sets Area, which SpeechBubble reads to keep clear of them.
 */
using SkiaSharp;

namespace Vineyard.Client.Tutorial;

/// <summary>Points at a spot, follows it, and bobs along its line. While the spot can't be seen, neither can the arrow.</summary>
public sealed class Arrow : Component
{
    const float Length = 50, Breadth = 36, Gap = 7, Bob = 6;
    /// <summary>
    /// The tip is at 0,0 and the shaft runs left, so unturned it fits Side.Left.
    /// </summary>
    const string Outline = "M0 0L-21 -17V-8H-46C-49 -8 -49 8 -46 8H-21V17Z";

    public Spot? Target { get; set; }

    public required SceneObject Head { private get; init; }
    public required Shape Ring { private get; init; }

    /// <summary>The room that it needs, counted from the window's upper left.</summary>
    public SKRect? Area { get; private set; }

    /// <param name="parent">As large as the window.</param>
    public static Arrow AddTo(IElement parent, Spot? target = null)
    {
        var root = parent.Object.Add("Arrow").Fill();
        var head = root.Add("Head").Hidden();
        head.Add<DrawnOnce>();
        Part("Edge", Outline, Palette.Paper, Palette.Paper, 7).Shadows = Shadows.SheetRaised;
        Part("Body", Outline, Palette.WineRed, Palette.Ink, 1.6f);
        Part("Shine", "M-43 -4H-18V-9", Color.Clear, Palette.WineRed.Mix(Palette.Blossom, 0.45f), 2);
        var ring = root.AddShape("Ring", Color.Clear).Hidden();
        ring.Radius = Radius.Pill;
        ring.Line = Palette.FrostDeep;
        ring.LineWidth = 2.6f;
        ring.CatchesPointer = false;
        return root.Add(new Arrow { Head = head, Ring = ring, Target = target });

        Shape Part(string name, string path, Color fill, Color line, float width) =>
            head.AddShape(name, fill).With(part => (part.Path, part.Line, part.LineWidth, part.CatchesPointer) = (path, line, width, false));
    }

    protected override void EndOfFrame()
    {
        var (area, ringed) = (Target?.Area, Target?.Side == Side.Around);
        Head.Active = area != null && !ringed;
        Ring.Object.Active = area != null && ringed;
        // Cleared before the early return, or the bubble would go on avoiding an empty place.
        Area = null;
        if (area is not { } thing)
            return;
        if (ringed)
        {
            Area = SKRect.Inflate(thing, 2, 2);
            Ring.CentredAt(thing.MidX, thing.MidY, thing.Width + 4, thing.Height + 4);
            return;
        }

        var away = Target!.Side switch { Side.Left => -Vector2.UnitX, Side.Above => -Vector2.UnitY, Side.Right => Vector2.UnitX, _ => Vector2.UnitY };
        // Only one axis counts, as away is zero on the other: a thing 100 wide, centred at 200,
        // with Side.Left puts the tip at 200 - (50 + 7) = 143.
        var tip = new Vector2(thing.MidX, thing.MidY) + away * (new Vector2(thing.Width, thing.Height) / 2 + new Vector2(Gap));
        var bobbing = tip + away * Bob * (1 - MathF.Cos((float)(Stage.Clock.DecorTime % 1) * MathF.Tau)) / 2;
        // Relies on the order of Side: Left 0, Above 90, Right 180, Below 270 degrees.
        Head.At(bobbing.X, bobbing.Y, 0, 0).Turned(90 * (int)Target.Side);

        // Spans the whole swing of the bobbing, so the bubble isn't pushed about by it: for a tip
        // at 143, x runs from 87 to 143.
        var (middle, half) = (tip + away * (Length + Bob) / 2, (away.X != 0 ? new Vector2(Length + Bob, Breadth) : new(Breadth, Length + Bob)) / 2);
        Area = new(middle.X - half.X, middle.Y - half.Y, middle.X + half.X, middle.Y + half.Y);
    }
}
