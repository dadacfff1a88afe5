using SkiaSharp;

namespace Vineyard.Client.Tutorial;

/// <summary>Darkens the window, but for holes around the elements of a spot. Elements that lie side by side share one.</summary>
public sealed class Mask(Shape veil, Shape edge) : Component
{
    const float Corner = 11, Small = 34;

    /// <summary>Without one the mask fades away.</summary>
    public Spot? Target { get; set; }

    /// <summary>Counted from the window's upper left.</summary>
    public List<SKRect> Holes { get; } = [];

    /// <param name="parent">As large as the window.</param>
    public static Mask AddTo(IElement parent)
    {
        var root = parent.Object.Add("Mask").Fill().Faded(0);
        var (veil, edge) = (root.AddShape("Veil", Palette.Veil).Fill(), root.AddShape("Edge", Color.Clear).Fill());
        veil.CatchesPointer = false;
        edge.CatchesPointer = false;
        edge.Line = Palette.Paper;
        edge.LineWidth = 2;
        return root.Add(new Mask(veil, edge));
    }

    protected override void OnDisable() => Object.Faded(0);

    protected override void EndOfFrame()
    {
        var group = Object.Get<CanvasGroup>()!;
        group.Opacity = Math.Clamp(group.Opacity + (Target != null ? 1 : -1) * Stage.Clock.Delta / Times.Message, 0, 1);
        Holes.Clear();
        if (Target == null)
            return;

        foreach (var thing in Target.Areas)
        {
            var air = thing.Height < Small ? 2 : 5;      // small things have close neighbours
            Cut(SKRect.Inflate(thing, air, air));
        }
        var holes = string.Concat(Holes.Select(Outline));
        var path = FormattableString.Invariant($"M-1 -1H{Object.Width + 1}V{Object.Height + 1}H-1Z{holes}");
        if (veil.Path != path)
            (veil.Path, edge.Path, edge.Object.Active) = (path, holes, Holes.Count > 0);
    }

    void Cut(SKRect hole)
    {
        while (Holes.FindIndex(other => other.IntersectsWith(hole)) is >= 0 and var met)
        {
            hole.Union(Holes[met]);
            Holes.RemoveAt(met);
        }
        Holes.Add(hole);
    }

    // Against the clock, so that it cuts.
    static string Outline(SKRect hole)
    {
        var r = hole.Height < Small ? Math.Min(hole.Width, hole.Height) / 2 : Math.Min(Corner, hole.Height / 4.5f);
        var turn = FormattableString.Invariant($"a{r} {r} 0 0 0");
        return FormattableString.Invariant(
            $"M{hole.Left + r} {hole.Top}{turn} {-r} {r}V{hole.Bottom - r}{turn} {r} {r}H{hole.Right - r}{turn} {r} {-r}V{hole.Top + r}{turn} {-r} {-r}Z");
    }
}
