using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

/// <summary>Sheets that ask the player something.</summary>
public static class Dialogs
{
    const float Rise = 12;

    /// <summary>Has a panel that stands in its place enter and exit: it rises while it comes out of nothing.</summary>
    public static qvPanelTweener AddRise(this IElement panel, float time = Times.Medium) =>
        panel.Object.Add(new qvPanelTweener { Fades = true })
            .State("Enter", _ => { }, time)
            .State("Exit", o => o.AnchoredPosition -= new Vector2(0, Rise), time)
            .BeginAt("Exit");

    /// <summary>A sheet with one question at its top.</summary>
    public static Shape AddQuestion(this IElement parent, string name, Words question)
    {
        var sheet = parent.AddSheet(name);
        sheet.Object.Add("Head").Fill().AddText("Question", question, Lettering.SmallQuestion).Fill(Space.Xl, 12, Space.Xl, 0)
            .With(text => (text.AlignDown, text.Balanced) = (Align.Start, true));
        return sheet;
    }

    /// <summary>Lays the evening over all that lies behind it.</summary>
    public static Veil AddVeil(this IElement parent, string name)
    {
        var shape = parent.AddShape(name, Palette.Veil).Fill();
        return shape.Object.Add(new Veil(shape));
    }

    /// <summary>A picture that covers the window, and keeps the pointer and the eye from all behind it.</summary>
    public static Image AddScenery(this IElement parent, string name, string picture) =>
        parent.AddImage(name, picture).Fill().With(scenery => (scenery.Fit, scenery.CatchesPointer, scenery.Opaque) = (PictureFit.Cover, true, true));

    /// <summary>The wall of the parlour, as large as the window.</summary>
    public static void AddParlour(this IElement parent) => parent.AddScenery("Parlour", "scenes/parlour");

    /// <summary>Blur and veil over all that lies behind, as it looked when this became active. Fade it with a group.</summary>
    public static Backdrop AddBackdrop(this IElement parent, string name = "Backdrop", float blur = 3.4f, Color? veil = null) =>
        parent.Object.Add(name).Fill().Add(new Backdrop(blur, veil ?? Palette.Veil));
}

/// <summary>Is seen while it keeps the pointer away, and comes and goes softly.</summary>
public sealed class Veil(Shape shape) : Component
{
    bool? shown;
    Tween? fading;

    public Shape Shape => shape;

    protected override void Tick()
    {
        if (shape.CatchesPointer == shown)
            return;
        var opacity = shape.CatchesPointer ? 1 : 0;
        fading?.Stop();
        if (shown == null)
            shape.Color = Color.White.WithAlpha(opacity);
        else
            fading = Stage.Tween(Times.Medium, Ease.Linear).Color(shape, Color.White.WithAlpha(opacity));
        shown = shape.CatchesPointer;
    }
}
