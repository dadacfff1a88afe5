/*
 * Makes a toggle that looks like a sheet of paper and shows its state by height, shade and shadow.
 * AddLargePlate builds a clear root with the focus ring and the toggle, and on it the face, which
 * carries all that is seen. Tick compares state and choice with those it drew last and touches the
 * face only after a change. Callers put their elements into Content, which pales as a whole while
 * the plate is disabled.
 */
namespace Vineyard.Client.Look;

public static class LargePlates
{
    /// <summary>A thing to choose that lies open on the scene, on paper of its own.</summary>
    public static LargePlate AddLargePlate(this IElement parent, string name)
    {
        // The root stays in place while the face moves on it. The face lets the pointer through,
        // so lifting it doesn't shift the area that reacts.
        var root = parent.AddShape(name, Color.Clear);
        root.Radius = LargePlate.Round;
        // The distance includes the width of the gold line, so the ring stays outside it when a
        // chosen plate is also selected.
        root.Object.Add(new FocusRing { Radius = LargePlate.Round, OnDark = true, Distance = Stroke.ChosenLarge + Stroke.FocusGap + Stroke.Focus });
        return root.Object.Add(new LargePlate(root.AddShape("Face", Palette.Paper).Grained().Fill()));
    }
}

/// <summary>It lifts under the pointer; the chosen one has a broad line of gold, a glow and a tick.</summary>
public sealed class LargePlate : Toggle
{
    internal const float Round = 13;
    const float Lift = 1.5f, Sink = 1;

    readonly Shape face;
    readonly CanvasGroup group;
    Shape? tick;
    (WidgetState, bool)? shown;

    internal LargePlate(Shape face)
    {
        this.face = face;
        (face.Radius, face.Shadows, face.CatchesPointer) = (Round, Shadows.Sheet, false);
        Colors = StateColors.None;
        Content = face.Object.Add("Content").Fill();
        group = Content.Add<CanvasGroup>();
        var line = face.AddShape("Chosen", Color.Clear).Fill(-Stroke.ChosenLarge / 2);
        (line.Line, line.LineWidth, line.Radius, line.CatchesPointer, line.Enabled) =
            (Palette.Chosen, Stroke.ChosenLarge, Round + Stroke.ChosenLarge / 2, false, false);
        Mark = line;
    }

    public override bool IsChosen => On;

    /// <summary>What lies on the plate.</summary>
    public SceneObject Content { get; }

    protected override void Tick()
    {
        base.Tick();
        // Nothing has been shown before the first tick, so that one always draws.
        if (shown == (State, On))
            return;
        shown = (State, On);
        var (height, time) = State switch
        {
            WidgetState.Highlighted => (Lift, Times.Hover),
            WidgetState.Pressed     => (-Sink, Times.Press),
            _                       => (0, Times.Hover),
        };
        Stage.Tween(time, Ease.QuadOut).AnchoredPosition(face.Object, new(0, height));
        face.Fill = State == WidgetState.Pressed ? Palette.Paper.Mix(Palette.Ink, 0.12f) : Palette.Paper;
        face.Shadows = On ? Shadows.GlowChosen : State == WidgetState.Highlighted ? Shadows.SheetRaised : Shadows.Sheet;
        group.Opacity = State == WidgetState.Disabled ? 0.35f : 1;
        // The tick is made when the plate is first chosen; after that it is only shown and hidden.
        if (On)
            tick ??= face.AddTick(26).AtCorner(4).With(disc => (disc.Line, disc.LineWidth) = (Palette.Ink, 1.5f));
        if (tick != null)
            tick.Object.Active = On;
    }
}
