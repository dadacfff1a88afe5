using SkiaSharp;

namespace Vineyard.Client.Tutorial;

/// <summary>Where a bubble would like to stand.</summary>
public enum Location
{
    Center, Left, Right, Top, TopHalf, TopEdge, TopOut, Bottom, BottomHalf, BottomEdge, BottomOut, BottomOutFar, BottomRight,
    SettingsToggle, SettingsDropdowns, StructureCards,
}

/// <summary>How wide a bubble is. Its height follows its text.</summary>
public enum BubbleSize { S = 190, M = 235, L = 290, XXL = 340, XXXL = 460 }

/// <summary>What the rooster says, with the mask and the arrow that go with it. The bubble moves aside rather than cover what they show.</summary>
public sealed class SpeechBubble : Component
{
    internal const float Inset = 18, Top = 13, TeacherRoom = 88;
    const float Margin = 6, LeastHeight = 74, HintHeight = 27, ButtonsHeight = 52, Glide = 14;
    const string More = " ...";

    readonly Dictionary<(string Text, BubbleSize Width), float> heights = [];
    Location location;
    BubbleSize size;
    string whole = "";
    Vector2? corner;

    public required Mask Mask { get; init; }
    public required Arrow Pointer { get; init; }
    public required SceneObject Sheet { get; init; }

    /// <summary>A row at the foot, in place of the hint while it is active.</summary>
    public required SceneObject Buttons { get; init; }
    public required Text Speech { private get; init; }
    public required CanvasGroup Hint { private get; init; }

    /// <summary>What else is to stay in sight.</summary>
    public Spot Spares { get; set; } = Spot.Nothing;

    /// <summary>It says that a click goes on.</summary>
    public bool Hints { get; set; }

    public string Said { get; private set; } = "";

    /// <summary>Bubble and rooster, counted from the window's upper left.</summary>
    public SKRect Area => SKRect.Create(corner?.X ?? 0, corner?.Y ?? 0, Sheet.Width + TeacherRoom, Sheet.Height);

    /// <summary>All that it tries not to cover.</summary>
    public List<SKRect> Shown => [.. Mask.Holes, .. new[] { Pointer.Area, Pointer.Target?.Area }.OfType<SKRect>(), .. Spares.Areas];

    /// <param name="append">The text follows what was said before, in place of its dots.</param>
    /// <param name="more">Dots tell that it goes on.</param>
    /// <param name="fullText">All that will be said in this bubble: it is that large from the start.</param>
    public void Say(string text, Location at, BubbleSize width, bool append = false, bool more = false, string fullText = "")
    {
        var before = !append ? "" : Said.EndsWith(More, StringComparison.Ordinal) ? Said[..^More.Length] : Said;
        var said = $"{before} {text}".Trim();
        Said = said == "" || !more ? said : said + More;
        location = at;
        size = width;
        whole = fullText;
        Speech.Words = Markup(Said);
        Speech.Balanced = !append && !more;     // what grows keeps its lines
        Sheet.Active = Said != "";
    }

    public void Hide() => Say("", location, size);

    /// <summary>Bubble, mask and arrow go.</summary>
    public void Clear()
    {
        Hide();
        Mask.Target = null;
        Pointer.Target = null;
        Hints = false;
        Hint.Opacity = 0;
        corner = null;
    }

    protected override void EndOfFrame()
    {
        if (!Sheet.Active)
            return;
        Hint.Opacity = Math.Clamp(Hint.Opacity + (Hints ? 1 : -2) * Stage.Clock.Delta / Times.Message, 0, 1);

        // A bubble that has no room anywhere becomes wide and low.
        var shown = Shown;
        var place = FreePlace(SizeAt(size), shown) ?? FreePlace(SizeAt(BubbleSize.XXXL), shown) ?? Inside(Wanted(SizeAt(size)));
        var goal = new Vector2(place.Left, place.Top);
        corner = corner is { } now && Vector2.Distance(now, goal) > 0.5f ? Vector2.Lerp(now, goal, Math.Min(1, Glide * Stage.Clock.Delta)) : goal;
        Sheet.At(corner.Value.X, corner.Value.Y, place.Width - TeacherRoom, place.Height);
    }

    static Vector2 MiddleOf(Location location) => location switch
    {
        Location.Left                                                      => new(300, 225),
        Location.Right                                                     => new(610, 225),
        Location.BottomRight                                               => new(572, 377),
        Location.TopOut or Location.TopEdge                                => new(489, 50),
        Location.Top                                                       => new(489, 110),
        Location.TopHalf                                                   => new(489, 160),
        Location.BottomHalf                                                => new(489, 310),
        Location.Bottom or Location.SettingsToggle                         => new(489, 370),
        Location.BottomEdge or Location.BottomOut or Location.BottomOutFar => new(489, 500),
        Location.SettingsDropdowns                                         => new(489, 290),
        Location.StructureCards                                            => new(340, 390),
        _                                                                  => new(489, 225),
    };

    SKSize SizeAt(BubbleSize width)
    {
        var height = Top + Math.Max(HeightOf(Said), HeightOf(whole)) + (Buttons.Active ? ButtonsHeight : HintHeight);
        return new((int)width + TeacherRoom, Math.Max(LeastHeight, height));

        float HeightOf(string text)
        {
            if (heights.TryGetValue((text, width), out var known))
                return known;
            return heights[(text, width)] = new Text { Words = Markup(text) }.In(Lettering.Speech).Measure((int)width - 2 * Inset).Y;
        }
    }

    SKRect Wanted(SKSize extent)
    {
        var middle = MiddleOf(location) + (Object.Size - Sizes.Canvas) / 2;
        return SKRect.Create(middle.X - (extent.Width - TeacherRoom) / 2, middle.Y - extent.Height / 2, extent.Width, extent.Height);
    }

    SKRect Inside(SKRect area) => SKRect.Create(
        Math.Max(Margin, Math.Min(area.Left, Object.Width - Margin - area.Width)),
        Math.Max(Margin, Math.Min(area.Top, Object.Height - Margin - area.Height)), area.Width, area.Height);

    /// <summary>The place nearest to the wanted one that covers nothing.</summary>
    SKRect? FreePlace(SKSize extent, List<SKRect> shown)
    {
        var wanted = Wanted(extent);
        float[] lefts = [wanted.Left, .. shown.SelectMany(thing => new[] { thing.Left - Margin - extent.Width, thing.Right + Margin })];
        float[] tops = [wanted.Top, .. shown.SelectMany(thing => new[] { thing.Top - Margin - extent.Height, thing.Bottom + Margin })];
        return (from left in lefts
                from top in tops
                let place = Inside(SKRect.Create(left, top, extent.Width, extent.Height))
                where !shown.Exists(place.IntersectsWith)
                orderby SKPoint.Distance(place.Location, wanted.Location)
                select (SKRect?)place).FirstOrDefault();
    }
}
