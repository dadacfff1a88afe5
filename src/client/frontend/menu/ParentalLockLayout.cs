/*
 * Lays out the popup that asks for the answer to an addition. The two numbers, the question and
 * the answer field are built empty and handed to ParentalLockManager. Each way of answering ends
 * in its TryPass.
 */
namespace Vineyard.Client.Frontend;

static class ParentalLockLayout
{
    public static ParentalLockManager AddParentalLock(this IElement parent)
    {
        var popup = parent.AddPopup("ParentalLock");
        var sheet = popup.AddMedalSheet("lock", Term("ParentalLock/Title"), 296, 226);
        var input = sheet.AddField("Answer").At(192, 86, 72, 36);
        var manager = popup.Object.Add(new ParentalLockManager
        {
            Tweener = popup,
            Question = sheet.AddText("Question", default, Lettering.Paragraph, Palette.TextSoft).At(20, 51, 256, 20),
            Numbers = (AddNumber(sheet, "Left", 58, "+"), AddNumber(sheet, "Right", 136, "=")),
            Input = input,
        });
        // Submitting the field counts as the plain Open; only the button OpenAlways passes
        // disablealways as true.
        input.Submitted += _ => manager.TryPass(disablealways: false);
        sheet.AddGoldPill("Open", Term("ParentalLock/Open")).At(20, 146, 256, 30).Clicked += () => manager.TryPass(disablealways: false);
        sheet.AddFlatPill("OpenAlways", Term("ParentalLock/OpenAlways")).At(20, 184, 256, 30).Clicked += () => manager.TryPass(disablealways: true);
        sheet.AddRoundButton("Close", "close").CentredAt(-22, 22, Sizes.RoundButton, Sizes.RoundButton, from: 1).Clicked += manager.HideClicked;
        return manager;
    }

    static Text AddNumber(Shape sheet, string name, float x, string sign)
    {
        var grape = sheet.AddShape(name, Palette.GrapeRed).CentredAt(x, 104, 48, 48);
        (grape.Ellipse, grape.Line, grape.LineWidth) = (true, Palette.Ink, Stroke.Usable);
        // The sign stands 39 to the right of its disc: the plus at 97, halfway between the discs
        // at 58 and 136, and the equals sign at 175, just before the field that starts at 192.
        sheet.AddText("Sign", Literal(sign), Lettering.Plaque).CentredAt(x + 39, 104, 30, 30);
        return grape.AddText("Number", default, Lettering.Plaque, Palette.TextOnDark).Fill();
    }
}
