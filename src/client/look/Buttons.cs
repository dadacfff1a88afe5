namespace Vineyard.Client.Look;

/// <summary>
/// Buttons of paper. They lift under the pointer, sink when pressed, and lie flat and pale when they can't be pressed now. Their face is
/// what moves; the element itself, and with it the place for the pointer, stays.
/// </summary>
public static class Buttons
{
    const float Lift = 1.5f, Sink = 1;

    /// <summary>A button with a word, as wide as the word asks.</summary>
    public static Button AddPill(this IElement parent, string name, Words words, string? icon = null) =>
        parent.AddPill(name, words, icon, Palette.Paper, flat: false);

    /// <summary>The one step forward. There are never two of them side by side.</summary>
    public static Button AddGoldPill(this IElement parent, string name, Words words, string? icon = null) =>
        parent.AddPill(name, words, icon, Palette.Gold, flat: false);

    /// <summary>For a lesser step, on a sheet.</summary>
    public static Button AddFlatPill(this IElement parent, string name, Words words, string? icon = null) =>
        parent.AddPill(name, words, icon, Palette.FlatButton, flat: true);

    /// <summary>The step forward of a whole page: 40 high and more, with letters to match.</summary>
    public static Button AddLargePill(this IElement parent, string name, Words words, string? icon, float width, float height, bool gold = true)
    {
        var button = parent.AddRaised(name, gold ? Palette.Gold : Palette.Paper, flat: false, out var content).Sized(width, height);
        var edge = content.AddShape("Edge", Fill.Down(Color.White.WithAlpha(0.34f), Color.White.WithAlpha(0))).Fill(1);
        edge.Radius = Radius.Pill;
        edge.Line = Palette.ChosenPlate.WithAlpha(0.8f);
        edge.LineWidth = Stroke.Usable;
        edge.CatchesPointer = false;
        var label = content.AddText("Label", words, height > 48 ? Lettering.PageButton : Lettering.Heading)
            .Fill(icon == null ? 0 : height * 0.6f, 0, 0, 0).OneLine();
        if (icon != null)
            content.AddIcon("Icon", icon)
                .InEachLanguage(sign => sign.CentredAt(-label.PreferredSize.X / 2 - height * 0.15f, 0, height * 0.5f, height * 0.5f, 0.5f, 0.5f));
        return button;
    }

    /// <summary>A small button with a sign alone.</summary>
    public static Button AddRoundButton(this IElement parent, string name, string icon, bool flat = false)
    {
        var button = parent.AddRaised(name, flat ? Palette.FlatButton : Palette.Paper, flat, out var content).Sized(Sizes.RoundButton, Sizes.RoundButton);
        content.AddIcon("Icon", icon).Fill(Sizes.RoundButton * 0.23f);
        return button;
    }

    /// <summary>For a pill that is wider than its words: the icon stands with them in the middle.</summary>
    public static Button IconBesideWords(this Button pill)
    {
        var words = pill.Object.Find<Text>("Label");
        pill.Object.Find("Icon")?.InEachLanguage(sign => sign.CentredAt(-words.PreferredSize.X / 2 - 3.5f, 0, 15.5f, 15.5f, 0.5f, 0.5f));
        return pill;
    }

    static Button AddPill(this IElement parent, string name, Words words, string? icon, Color color, bool flat)
    {
        const float height = Sizes.Button;
        var button = parent.AddRaised(name, color, flat, out var content);
        if (icon != null)
            content.AddIcon("Icon", icon).CentredAt(height * 0.62f, 0, height * 0.66f, height * 0.66f, fromDown: 0.5f);
        var label = content.AddText("Label", words, Lettering.Button).Fill(icon != null ? height * 0.64f : 0, 0, 0, 0);
        label.Wraps = false;
        var width = 0f;
        return button.Sized(0, height).InEachLanguage(pill =>
        {
            var given = pill.Object.Width;
            if (given == width)      // else the button has got a place of its own
                pill.Sized(width = label.PreferredSize.X + height * (icon != null ? 1.7f : 1.3f), pill.Object.Height);
        });
    }

    /// <summary>A button with a face that shows its states. What is put on it goes into the content.</summary>
    public static Button AddRaised(this IElement parent, string name, Color color, bool flat, out SceneObject content, float radius = Radius.Pill)
    {
        var root = parent.AddShape(name, Color.Clear);
        var face = root.AddShape("Face", Rising(color)).Fill();
        (root.Radius, face.Radius, face.CatchesPointer) = (radius, radius, false);
        var group = face.Object.Add("Content").Fill().Add<CanvasGroup>();
        var button = root.Object.Add(new Button { Colors = StateColors.None });
        root.Object.Add(new FocusRing { Radius = radius });
        face.Shadows = flat ? Shadows.None : Shadows.Button;
        Tween? moving = null;
        button.StateChanged += state =>
        {
            var (fill, shadows, height, time) = state switch
            {
                WidgetState.Highlighted => (Rising(color * new Color(1.06f, 1.06f, 1.06f)), Shadows.ButtonRaised, Lift, Times.Hover),
                WidgetState.Pressed     => (color.Mix(Palette.Ink, 0.12f), Shadows.ButtonPressed, -Sink, Times.Press),
                WidgetState.Disabled    => (Palette.NotNow, Shadows.None, 0, Times.Hover),
                _                       => (Rising(color), Shadows.Button, 0, Times.Hover),
            };
            (face.Fill, face.Shadows) = (fill, flat ? Shadows.None : shadows);
            group.Opacity = state == WidgetState.Disabled ? 0.4f : 1;
            moving?.Stop();
            moving = face.Stage.Tween(time, Ease.QuadOut).AnchoredPosition(face.Object, new(0, flat ? Math.Min(height, 0) : height));
        };
        content = group.Object;
        return button;
    }

    static Fill Rising(Color color) => Fill.Down(color.Mix(Color.White, 0.14f), color);
}
