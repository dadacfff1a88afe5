namespace Vineyard.Client.Look;

/// <summary>The paper of the menu's places: strips on the valley, cards with a picture, rows on a sheet.</summary>
public static class Strips
{
    public const float Height = 74, Gap = 10, Round = 13;

    /// <summary>One game or replay of a list. It lies on the valley itself.</summary>
    public static Shape AddStrip(this IElement parent, string name) =>
        parent.AddShape(name).Grained().Sized(Signposts.Wide, Height).With(strip =>
        {
            strip.Radius = Round;
            strip.ShowTone(Palette.Paper);
        });

    /// <summary>Colours a strip or a card. What waits for the player is gold.</summary>
    public static void ShowTone(this Shape strip, Color tone, bool waits = false) =>
        (strip.Fill, strip.Shadows, strip.Line, strip.LineWidth) =
            waits ? (Palette.ChosenPlate, Shadows.GlowChosen, (Fill?)Palette.Gold, 2.4f) : (tone, Shadows.Panel, null, 0f);

    /// <summary>The wooden plate at the head of a strip.</summary>
    public static Shape AddPlaque(this IElement parent, string name = "Plaque") =>
        parent.AddShape(name, Palette.PlaqueFill).At(11, 11, 52, 52)
            .With(plaque => (plaque.Radius, plaque.Line, plaque.LineWidth, plaque.CatchesPointer) = (6, Palette.Ink, Stroke.Ink, false));

    /// <summary>A picture that covers its place, with round corners.</summary>
    public static SceneObject AddPicture(this IElement parent, string name, Picture picture, float radius = Radius.Card)
    {
        var frame = parent.Object.Add(name);
        frame.Add(new Clip { Radius = radius });
        frame.AddImage("Image", picture).Fill().Fit = PictureFit.Cover;
        return frame;
    }

    /// <summary>A row on a sheet for a person: picture, name, a note below it, and room for a sign at the right end.</summary>
    public static Shape AddPerson(this IElement parent, string name, Words title, Words note, Picture picture, Color? tone = null)
    {
        var tag = parent.AddPlate(name).Sized(200, Sizes.Tag);
        tag.Fill = tone ?? Palette.Plate;
        tag.AddAvatar("Picture", picture).CentredAt(22, 0, 30, 30, fromDown: 0.5f);
        tag.AddText("Title", title, Lettering.PanelName).Fill(45, 0, 30, note.IsEmpty ? 0 : 12).OneLine(Align.Start);
        tag.AddText("Note", note, Lettering.Note, Palette.TextSoft).Fill(45, 14, 30, 0).OneLine(Align.Start);
        return tag;
    }

    /// <summary>A row of a form: a sign, words and a line above it. Its value goes to the right end.</summary>
    public static SceneObject AddFormRow(this IElement parent, string name, string? icon, Words words, float height = 40, bool first = false)
    {
        var row = parent.Object.Add(name).Sized(200, height);
        if (!first)
            row.AddShape("Line", Palette.SheetLine).Fill(0, -0.6f, 0, height - 0.6f).CatchesPointer = false;
        if (icon != null)
            row.AddIcon("Icon", icon, Palette.ClayDeep).CentredAt(11, 0, 20, 20, fromDown: 0.5f);
        row.AddText("Name", words, Lettering.Body).Fill(icon == null ? 0 : 32, 0, 0, 0).Align = Align.Start;
        return row;
    }

    /// <summary>A small line below the words of a form's row.</summary>
    /// <param name="value">The room that it leaves at the right.</param>
    public static Text AddRowNote(this SceneObject row, Words words, float value = 50)
    {
        row.Find("Name")!.Fill(32, 0, 0, 13);
        return row.AddText("Note", words, Lettering.Note, Palette.TextSoft).Fill(32, 16, value, 0).OneLine(Align.Start);
    }

    /// <summary>Puts a value that has its size at the right end of its row.</summary>
    public static T AtRightEnd<T>(this T value, float margin = 0) where T : IElement =>
        value.At(-margin - value.Object.Width, -value.Object.Height / 2, value.Object.Width, value.Object.Height, from: 1, fromDown: 0.5f);

    /// <summary>Makes a whole strip, card or row a button: lighter under the pointer, darker when pressed, pale when it can't be pressed now.</summary>
    public static Button Pressable(this Shape paper, float growth = 0)
    {
        var (light, shade) = (AddOver(paper, "Light"), AddOver(paper, "Shade"));
        light.Object.SendToBack();          // the words on it stay dark
        paper.Object.Add(new FocusRing { Radius = paper.Radius });
        var button = paper.Object.Add(new Button { Colors = StateColors.None });
        button.StateChanged += state =>
        {
            var over = state == WidgetState.Highlighted;
            light.Fill = over ? Color.White.WithAlpha(0.3f) : Color.Clear;
            shade.Fill = state switch
            {
                WidgetState.Pressed  => Palette.Ink.WithAlpha(0.08f),
                WidgetState.Disabled => Palette.NotNow.WithAlpha(0.5f),
                _                    => Color.Clear,
            };
            if (paper.Shadows == (over ? Shadows.Panel : Shadows.SheetRaised))
                paper.Shadows = over ? Shadows.SheetRaised : Shadows.Panel;
            if (growth > 0)
                button.Tween(Times.Hover, Ease.QuadOut).Scale(paper.Object, over ? 1 + growth : 1);
        };
        return button;

        static Shape AddOver(Shape paper, string name) =>
            paper.AddShape(name, Color.Clear).Fill().With(shape => (shape.Radius, shape.CatchesPointer) = (paper.Radius, false));
    }
}
