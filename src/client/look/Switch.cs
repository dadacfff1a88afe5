/*
 * Builds a two-way switch whose track and knob are redrawn only when its value differs from the
 * one last drawn. AddSwitch sizes the track and hands it to the Switch, which adds the knob; Tick
 * then does the drawing, while StateChanged handles fading alone.
 */
namespace Vineyard.Client.Look;

/// <summary>On or off: the sun stands for on, the moon for off.</summary>
public sealed class Switch : Toggle
{
    const float Edge = 2;
    static readonly Fill OnFill = Fill.Down(Palette.SwitchOn, Palette.Gold), OffFill = Palette.SwitchOff;

    readonly Shape track, knob;
    readonly Image icon;
    readonly CanvasGroup group;
    /// <summary>
    /// Null until the first Tick, so that one draws even an untouched switch, whether it starts on
    /// or off.
    /// </summary>
    bool? shown;
    Tween? moving;

    internal Switch(Shape track, bool on) : base(on)
    {
        this.track = track;
        Colors = StateColors.None;
        track.Radius = Radius.Pill;
        track.Line = Palette.Ink.WithAlpha(0.16f);
        track.LineWidth = 1.4f;
        track.LineInside = true;
        group = track.Object.GetOrAdd<CanvasGroup>();
        knob = track.AddShape("Knob", Palette.Paper);
        knob.Ellipse = true;
        knob.Shadows = [new(0, 1, 1, Palette.Ink.WithAlpha(0.4f))];
        knob.CatchesPointer = false;
        icon = knob.AddImage("Icon").Centred(13.5f, 13.5f);
        StateChanged += state => group.Opacity = state == WidgetState.Disabled ? 0.4f : 1;
    }

    protected override void Tick()
    {
        base.Tick();
        if (On == shown)
            return;
        var edge = Sizes.Switch.Y - 2 * Edge;
        // The knob's centre keeps half a knob plus Edge from the end of the track. On a track 24
        // high the knob is 20 wide, so off puts its centre at 12.
        var place = new Vector2(On ? Sizes.Switch.X - Edge - edge / 2 : Edge + edge / 2, 0);
        track.Fill = On ? OnFill : OffFill;
        icon.Picture = Icons.Picture(On ? "summer" : "pass");
        moving?.Stop();
        // The first drawing sets size, anchor and place at once; later ones only slide, and rely
        // on that anchor.
        if (shown == null)
            knob.CentredAt(place.X, 0, edge, edge, fromDown: 0.5f);
        else
            moving = Stage.Tween(Times.Hover).AnchoredPosition(knob.Object, place);
        shown = On;
    }
}

public static class Switches
{
    public static Switch AddSwitch(this IElement parent, string name, bool on = false)
    {
        var track = parent.AddShape(name).Sized(Sizes.Switch.X, Sizes.Switch.Y);
        track.Object.Add<FocusRing>();
        return track.Object.Add(new Switch(track, on));
    }
}
