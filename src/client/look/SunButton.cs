namespace Vineyard.Client.Look;

/// <summary>The button that confirms: a sun that pulses while a press is expected, else a pale disc. There is only one on a screen.</summary>
public sealed class SunButton : Button
{
    const float Growth = 0.2f, Rate = 1.5f;      // the way up takes 1 / rate

    readonly Image sun;
    double shines;

    internal SunButton(Image sun)
    {
        this.sun = sun;
        Colors = StateColors.None;
        StateChanged += state => sun.Picture = Pictures.Get(state switch
        {
            WidgetState.Disabled => "tokens/sun-rest",
            WidgetState.Pressed => "tokens/sun-pressed",
            _ => "tokens/sun-ready",
        });
    }

    protected override void Tick()
    {
        base.Tick();
        if (State is WidgetState.Disabled or WidgetState.Pressed)
            shines = Stage.Clock.DecorTime;
        var phase = (float)((Stage.Clock.DecorTime - shines) * Rate % 2);
        sun.Object.Scale = 1 + Growth * Ease.Smooth.At(phase > 1 ? 2 - phase : phase);
    }
}

public static class SunButtons
{
    public static SunButton AddSunButton(this IElement parent, string name)
    {
        var disc = parent.AddShape(name, Color.Clear).Sized(Sizes.SunButton, Sizes.SunButton);
        disc.Ellipse = true;
        var sun = disc.AddImage("Sun");
        (sun.Object.AnchorMin, sun.Object.AnchorMax, sun.Object.SizeDelta) = (new(-0.5f), new(1.5f), Vector2.Zero);     // room for the rays
        disc.Object.Add(new FocusRing { Distance = 13 });       // outside the rays
        return disc.Object.Add(new SunButton(sun));
    }
}
