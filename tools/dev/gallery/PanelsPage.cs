/*
 * Sets out the surfaces that hold words or pictures: a yes-or-no panel, sheet, panel and plate,
 * prompts and tooltips, a message box and an image viewer. The larger ones normally lie over a
 * scene, so each gets a framed area of its own as parent and stays clear of the other samples.
 */
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class PanelsPage
{
    public static void Build(SceneObject page)
    {
        page.Heading(16, 8, "Yes or no");
        var board = page.AddValley("Board", 16, 30, 460, 260);
        board.AddYesNoPanel().Init(Term("Game/Really Menu"), hideyesno: true);

        page.Heading(500, 8, "Sheet, panel, plate");
        var sheet = page.AddSheet("Sheet").At(500, 30, 150, 110);
        sheet.AddPlate("Plate").At(14, 40, 122, 56).AddText("Text", Literal("A plate for each thing on the sheet"), Lettering.CardText).Fill(8);
        sheet.AddText("Text", Literal("Sheet"), Lettering.Heading).At(0, 10, 150, 24);
        page.AddPanel("Panel").At(670, 30, 120, 60).AddText("Text", Literal("Panel"), Lettering.PanelName).Fill();

        page.Heading(500, 160, "Words on the scene");
        page.AddPrompt("Prompt").At(500, 186, 220, 27).Words = Literal("Place a worker");
        // Tooltips are placed by their middle and given no size, here once with a few words and
        // once with a long sentence.
        page.AddTooltip("Short", Literal("Gain 3 coins")).Middle(560, 238);
        page.AddTooltip("Long", Literal("With a tasting room and a wine, also gain 1 point once a year")).Middle(600, 282);

        page.Heading(760, 160, "Headline");
        page.AddHeadline("Headline", Literal("Who plays?")).At(750, 186, 210, 44);

        page.Heading(500, 306, "Message");
        var table = page.AddShape("Message table", Palette.PanelClosed).At(500, 328, 460, 150);
        table.Radius = Radius.Sheet;
        // The shape's radius rounds only its own fill, and the clip cuts what lies inside it. Both
        // take the same radius so that the corners agree.
        table.Object.Add(new Clip { Radius = Radius.Sheet });
        table.AddMessageBox().ShowBlock(Term("Errors/ServerNotReachable"), Term("Generic/Ok"));

        page.Heading(16, 306, "Pictures, one by one");
        var wall = page.AddShape("Wall", Palette.PanelClosed).At(16, 328, 460, 150);
        wall.Radius = Radius.Sheet;
        wall.Object.Add(new Clip { Radius = Radius.Sheet });
        // Three pictures of different kinds, two cards and a building, to step through in one
        // viewer.
        wall.AddImageViewer().Show(true, 0, [Pictures.Get("cards/V_Merlot"), Pictures.Get("buildings/Windmill"), Pictures.Get("cards/S_TourGuide")]);
    }
}
