/*
 * Builds the dialog for reporting a problem: a text area, a note and two answers, joined in a
 * ReportBugManager that does the work.
 */
using Vineyard.Client.Identity;

namespace Vineyard.Client.Frontend;

public static class ReportLayout
{
    const float Width = 330, Inner = Width - 2 * AccountSheets.Margin;
    const int LongestText = 2000;

    public static ReportBugManager AddReportDialog(this IElement parent)
    {
        var popup = parent.AddPopup("Report");
        var sheet = popup.AddMedalSheet("help", Term("Report/Title"), Width, 226);
        // InitialMessage stays unset, so Open writes a given message into the text area, where the
        // player can edit it.
        var dialog = popup.Object.Add(new ReportBugManager
        {
            Tweener = popup,
            AdditionalInfo = sheet.AddTextArea("Words", Term("Feedback text"), lines: 5).At(AccountSheets.Margin, 56, Inner, 88)
                .With(field => field.MaxLength = LongestText),
            Note = sheet.AddText("Note", default, Lettering.Note).At(AccountSheets.Margin, 148, Inner, 28).With(note => note.Align = Align.Start),
        });
        var (cancel, send) = sheet.AddAnswers(182, ("Cancel", "Generic/Cancel"), ("Send", "Report/Send"));
        cancel.Clicked += dialog.Hide;
        // The promise is dropped, as Send itself ignores a press while a report is under way.
        send.Clicked += () => _ = dialog.Send();
        return dialog;
    }
}
