namespace Vineyard.Client.Look;

/// <summary>Things to choose from, each on a plate of its own: answers with a picture, rows of a list.</summary>
public static class Plates
{
    /// <summary>An answer: a picture above one or two words.</summary>
    public static PlateToggle AddAnswer(this IElement parent, string name, Words words, string icon)
    {
        var plate = parent.AddPlateToggle(name, Palette.PanelLine).Sized(109, 62);
        plate.Content.AddIcon("Icon", icon).CentredAt(0, 23, 34, 34, from: 0.5f);
        plate.Content.AddText("Label", words, Lettering.Button).Fill(4, 42, 4, 4);
        return plate;
    }

    /// <summary>A row for a person or a thing: a round picture, the name, a note below it, and room for a sign at the right end.</summary>
    public static PlateToggle AddTag(this IElement parent, string name, Words title, Words note = default, Picture? picture = null)
    {
        var plate = parent.AddPlateToggle(name, null).Sized(200, Sizes.Tag);
        var left = picture == null ? 14f : 45;
        if (picture != null) plate.Content.AddAvatar("Picture", picture).CentredAt(22, 0, 30, 30, fromDown: 0.5f);
        plate.Content.AddText("Title", title, Lettering.PanelName).Fill(left, 0, 30, note.IsEmpty ? 0 : 12).OneLine(Align.Start);
        if (!note.IsEmpty) plate.Content.AddText("Note", note, Lettering.Note, Palette.TextSoft).Fill(left, 14, 30, 0).OneLine(Align.Start);
        return plate;
    }

    /// <summary>A picture cut round, with a ring.</summary>
    public static Shape AddAvatar(this IElement parent, string name, Picture picture, Color? ring = null)
    {
        var disc = parent.AddDisc(name, Palette.Paper);
        var room = disc.Object.Add("Room").Fill();
        room.Add(new Clip { Radius = Radius.Pill });
        room.AddImage("Picture", picture).Fill().Fit = PictureFit.Cover;
        disc.AddDisc("Ring", Color.Clear, ring ?? Palette.Ink, 1.4f).Fill();
        return disc;
    }

    static PlateToggle AddPlateToggle(this IElement parent, string name, Color? line)
    {
        var shape = parent.AddPlate(name);
        shape.Object.Add(new FocusRing { Radius = Radius.Plate });
        return shape.Object.Add(new PlateToggle(shape, line));
    }
}

/// <summary>A plate that can be chosen: then it has a line and a glow of gold, and a tick at its corner.</summary>
public sealed class PlateToggle : Toggle
{
    readonly Shape plate;
    readonly Color? line;
    readonly CanvasGroup group;
    Shape? tick;
    (WidgetState, bool)? shown;

    internal PlateToggle(Shape plate, Color? line)
    {
        (this.plate, this.line) = (plate, line);
        Colors = StateColors.None;
        Content = plate.Object.Add("Content").Fill();
        group = Content.Add<CanvasGroup>();
    }

    /// <summary>What lies on the plate.</summary>
    public SceneObject Content { get; }

    protected override void Tick()
    {
        base.Tick();
        if (shown == (State, On)) return;
        shown = (State, On);
        var ground = On ? Palette.ChosenPlate : Palette.Plate;
        plate.Fill = State switch
        {
            WidgetState.Disabled => Palette.PlateShut,
            WidgetState.Highlighted => ground.Mix(Color.White, 0.3f),
            WidgetState.Pressed => ground.Mix(Palette.Ink, 0.12f),
            _ => ground,
        };
        (plate.Line, plate.LineWidth) = On ? (Palette.Chosen, 3) : (line is { } color ? color : (Fill?)null, 1.2f);
        plate.Shadows = On ? Shadows.GlowChosen : State == WidgetState.Highlighted ? Shadows.Button : Shadows.None;
        group.Opacity = State == WidgetState.Disabled ? 0.35f : 1;
        if (On) tick ??= plate.AddTick(15).AtCorner(2);
        if (tick != null) tick.Object.Active = On;
    }
}
