/*
 * Builds the popup that asks for a sum and wires it to its ParentalLockManager. Guard calls it
 * when no manager exists yet; later questions reuse the same popup, and Init fills in new numbers
 * each time.
 */
using Vineyard.Client.Identity;

namespace Vineyard.Client.Menus;

public static class ParentalLockLayout
{
    public static ParentalLockManager AddParentalLock(this IElement parent)
    {
        var popup = parent.AddPopup("ParentalLock");
        var sheet = popup.AddMedalSheet("lock", Term("ParentalLock/Title"), 296, 226);
        var input = sheet.AddField("Answer").At(192, 84, 72, 40);
        input.Label.In(Lettering.Plaque);
        // The question and both numbers have no words until Init draws the sum, so the popup must
        // be entered through Init.
        var manager = popup.Object.Add(new ParentalLockManager
        {
            Tweener = popup,
            Question = sheet.AddText("Question", default, Lettering.Paragraph, Palette.TextSoft).At(20, 51, 256, 20),
            Numbers = (AddNumber(sheet, "Left", 58, "+", Palette.GrapeRed, Palette.TextOnDark),
                AddNumber(sheet, "Right", 136, "=", Palette.GrapeWhite, Palette.Text)),
            Input = input,
        });
        input.Submitted += _ => manager.TryPass(disablealways: false);
        sheet.AddGoldPill("Open", Term("ParentalLock/Open")).At(20, 146, 256, 30).Clicked += () => manager.TryPass(disablealways: false);
        // Only a right answer turns the lock off; a wrong one closes the popup just as Open does,
        // and the guarded action is dropped.
        sheet.AddFlatPill("OpenAlways", Term("ParentalLock/OpenAlways")).At(20, 184, 256, 30).Clicked += () => manager.TryPass(disablealways: true);
        sheet.AddCorner(manager.HideClicked);
        return manager;
    }

    /// <summary>
    /// The sign stands 39 right of the circle's centre, halfway to the next: circles at 58 and 136
    /// put the plus at 97.
    /// </summary>
    static Text AddNumber(Shape sheet, string name, float x, string sign, Color skin, Color digits)
    {
        var grape = sheet.AddShape(name, skin).CentredAt(x, 104, 48, 48);
        (grape.Ellipse, grape.Line, grape.LineWidth) = (true, Palette.Ink, Stroke.Usable);
        sheet.AddText("Sign", Literal(sign), Lettering.Plaque).CentredAt(x + 39, 104, 30, 30);
        return grape.AddText("Number", default, Lettering.Plaque, digits).Fill();
    }
}
