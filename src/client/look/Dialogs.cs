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
        sheet.Object.Add("Head").Fill().AddText("Question", question, new(14, FontWeight.Bold)).Fill(Space.Xl, 12, Space.Xl, 0).AlignDown = Align.Start;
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

    /// <summary>Blur and veil over all that lies behind, as it looked when this became active. Fade it with a group.</summary>
    public static Backdrop AddBackdrop(this IElement parent, string name = "Backdrop", float blur = 3.4f, Color? veil = null) =>
        parent.Object.Add(name).Fill().Add(new Backdrop(blur, veil ?? Palette.Veil));

    /// <summary>The panel for all yes or no questions of the program.</summary>
    public static YesNoActionPanelManager AddYesNoPanel(this IElement parent)
    {
        const float width = 342, margin = 28, pill = 132;
        var root = parent.Object.Add("YesNoPanel").Fill();
        var veil = root.AddVeil("Veil");
        var sheet = root.AddSheet("Sheet").Centred(width, 110);
        var text = sheet.Object.Add(new QuestionAndNote(sheet.AddText("Question", default, Lettering.Question), sheet.AddText("Note", default, new(11, FontWeight.Medium), Palette.TextSoft)));
        return root.Add(new YesNoActionPanelManager
        {
            ShowContent = text.Write,
            Blocker = veil.Shape,
            NoButton = sheet.AddPill("No", Term("Generic/No")).At(margin, -46, pill, 30, fromDown: 1),
            YesButton = sheet.AddGoldPill("Yes", Term("Generic/Yes")).At(-margin - pill, -46, pill, 30, from: 1, fromDown: 1),
            OkButton = sheet.AddGoldPill("Ok", Term("Generic/Ok")).At(-pill / 2, -46, pill, 30, from: 0.5f, fromDown: 1).Hidden(),
            HideYesNoButton = root.AddPill("ViewBoard", Term("ViewBoard"), "view").With(button => button.CentredAt(0, -40, button.Object.Width, Sizes.Button, from: 0.5f, fromDown: 1)),
            Tweener = sheet.AddRise().State("Hide", o => o.At(-width / 2, 40, width, 110, from: 0.5f, fromDown: 1)).BeginAt("Exit"),
        });
    }

    /// <summary>The popup that shows pictures large, one by one.</summary>
    public static ImageViewerManager AddImageViewer(this IElement parent)
    {
        var root = parent.Object.Add("ImageViewer").Fill();
        root.AddShape("Veil", Palette.Veil).Fill(-20);
        var panel = root.AddSheet("Panel").Centred(100, 100);
        var viewer = new ImageViewerManager
        {
            ViewArea = parent.Object,
            Panel = panel.Object,
            Image = panel.AddImage("Image").Fill(10),
            PreviousButton = root.AddRoundButton("Previous", "arrow-left").CentredAt(20, 0, Sizes.RoundButton, Sizes.RoundButton, fromDown: 0.5f),
            NextButton = root.AddRoundButton("Next", "arrow-right").CentredAt(-20, 0, Sizes.RoundButton, Sizes.RoundButton, from: 1, fromDown: 0.5f),
            Tweener = root.AddRise(),
        };
        root.AddRoundButton("Close", "close").CentredAt(-20, 20, Sizes.RoundButton, Sizes.RoundButton, from: 1).OnClick(viewer.Hide);
        return root.Add(viewer);
    }
}

/// <summary>Is seen while it keeps the pointer away, and comes and goes softly.</summary>
public sealed class Veil(Shape shape) : Component
{
    bool? shown;
    Tween? fading;

    public Shape Shape => shape;

    protected override void Tick()
    {
        if (shape.CatchesPointer == shown) return;
        var opacity = shape.CatchesPointer ? 1 : 0;
        fading?.Stop();
        if (shown == null) shape.Color = Color.White.WithAlpha(opacity);
        else fading = Stage.Tween(Times.Medium, Ease.Linear).Color(shape, Color.White.WithAlpha(opacity));
        shown = shape.CatchesPointer;
    }
}

/// <summary>Sets what follows a question smaller below it, and makes the sheet as high as both and the buttons need.</summary>
sealed class QuestionAndNote(Text question, Text note) : Component
{
    const float Margin = 28, Top = 20, Foot = 68;

    public void Write(Words words)
    {
        var text = words.Tagged;
        var end = text.IndexOf("? ", StringComparison.Ordinal) + 1;
        (question.Words, note.Words) = end > 0 ? (Markup(text[..end]), Markup(text[(end + 1)..])) : (words, default);
        question.Balanced = note.Balanced = true;

        var room = Object.Width - 2 * Margin;
        var (above, below) = (question.Measure(room).Y, note.Content == "" ? 0 : note.Measure(room).Y + Space.Xs);
        question.At(Margin, Top, room, above);
        note.At(Margin, Top + above + Space.Xs, room, below);
        Object.Get<qvPanelTweener>()!.Resize(null, Top + above + below + Foot);
    }
}
