/*
 * Builds the report popup and joins it to a ReportBugManager, which gets the popup as its tweener
 * and the texts to work on; the two answers call its Hide and Send.
 */
using Vineyard.Client.Identity;
using static Vineyard.Client.Identity.AccountSheets;

namespace Vineyard.Client.Frontend;

static class OlderReport
{
    /// <summary>"Report a problem" with what it is about above the field.</summary>
    public static void AddOlderReport(this IElement parent)
    {
        var popup = parent.AddPopup("Report");
        var sheet = popup.AddMedalSheet("help", Term("Report/Title"), Width, 260);
        // From top to bottom: the field runs from 90 to 178, the note from 182 to 210, the answers
        // start at 216.
        var dialog = popup.Object.Add(new ReportBugManager
        {
            Tweener = popup,
            InitialMessage = sheet.AddRemark(default, 52, 34).Fitted(),
            AdditionalInfo = sheet.AddTextArea("Words", default, lines: 5).At(Margin, 90, Inner, 88),
            Note = sheet.AddText("Note", default, Lettering.Note).At(Margin, 182, Inner, 28).With(note => note.Align = Align.Start),
        });
        var (cancel, send) = sheet.AddAnswers(216, ("Cancel", "Generic/Cancel"), ("Send", "Report/Send"));
        cancel.Clicked += dialog.Hide;
        send.Clicked += () => _ = dialog.Send();
    }
}
