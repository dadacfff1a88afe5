/*
 * Builds the panel for questions and fits its sheet to the text. AddYesNoPanel lays out veil,
 * sheet and buttons and gives the manager QuestionAndNote.Write as ShowContent. Each Write splits
 * the words, measures both texts and resizes the sheet through its tweener, which therefore has to
 * exist before the first call.
 */
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

public static class YesNoLayout
{
    /// <summary>The panel for all yes or no questions of the program.</summary>
    public static YesNoActionPanelManager AddYesNoPanel(this IElement parent)
    {
        const float width = 342, margin = 28, pill = 132;
        var root = parent.Object.Add("YesNoPanel").Fill();
        var veil = root.AddVeil("Veil");
        var sheet = root.AddSheet("Sheet").Centred(width, 110);
        var text = sheet.Object.Add(new QuestionAndNote(sheet.AddText("Question", default, Lettering.Question),
            sheet.AddText("Note", default, Lettering.QuestionNote, Palette.TextSoft)));
        // No spans 28 to 160 and Yes 182 to 314 of the 342. Ok lies across both, so it starts
        // hidden. The view button hangs on the root and stays put when "Hide" takes the sheet
        // below the window.
        return root.Add(new YesNoActionPanelManager
        {
            ShowContent = text.Write,
            Blocker = veil.Shape,
            NoButton = sheet.AddPill("No", Term("Generic/No")).At(margin, -46, pill, 30, fromDown: 1),
            YesButton = sheet.AddGoldPill("Yes", Term("Generic/Yes")).At(-margin - pill, -46, pill, 30, from: 1, fromDown: 1),
            OkButton = sheet.AddGoldPill("Ok", Term("Generic/Ok")).At(-pill / 2, -46, pill, 30, from: 0.5f, fromDown: 1).Hidden(),
            HideYesNoButton = root.AddPill("ViewBoard", Term("ViewBoard"), "view")
                .With(button => button.CentredAt(0, -40, button.Object.Width, Sizes.Button, from: 0.5f, fromDown: 1)),
            Tweener = sheet.AddRise().State("Hide", o => o.At(-width / 2, 40, width, 110, from: 0.5f, fromDown: 1)).BeginAt("Exit"),
        });
    }
}

/// <summary>Sets what follows a question smaller below it, and makes the sheet as high as both and the buttons need.</summary>
sealed class QuestionAndNote(Text question, Text note) : Component
{
    const float Margin = 28, Top = 20, Foot = 68;

    public void Write(Words words)
    {
        var text = words.Tagged;
        // "Quit? It ends." gives end = 5: the question keeps its mark, and the note starts after
        // the space. Without a "? " end is 0, and all the words are the question.
        var end = text.IndexOf("? ", StringComparison.Ordinal) + 1;
        (question.Words, note.Words) = end > 0 ? (Markup(text[..end]), Markup(text[(end + 1)..])) : (words, default);
        question.Balanced = note.Balanced = true;

        var room = Object.Width - 2 * Margin;
        // The gap counts only where there is a note. A question 22 high without one makes 20 + 22
        // + 0 + 68 = 110, the height the sheet begins with.
        var (above, below) = (question.Measure(room).Y, note.Content == "" ? 0 : note.Measure(room).Y + Space.Xs);
        question.At(Margin, Top, room, above);
        note.At(Margin, Top + above + Space.Xs, room, below);
        Object.Get<qvPanelTweener>()!.Resize(null, Top + above + below + Foot);
    }
}
