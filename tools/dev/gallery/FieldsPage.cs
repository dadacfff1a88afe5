/*
 * Shows fields, lists, answers, tips and tabs with fixed contents. The left sheet has one row for
 * each entry of ButtonsPage.States. The rest of the page places single pieces and puts some of
 * them by hand into a condition worth seeing, such as open, on, out of use or at the end of a
 * range.
 */
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class FieldsPage
{
    /// <summary>
    /// Within this class the name means these texts, not the Sizes that other pages take card and
    /// canvas measures from.
    /// </summary>
    static readonly string[] Sizes = ["1280 x 720", "1600 x 900", "1920 x 1080", "2560 x 1440"];

    public static void Build(SceneObject page)
    {
        var sheet = page.AddSheet("Sheet").At(16, 16, 500, 290);
        var y = 36f;
        foreach (var (state, caption) in ButtonsPage.States)
        {
            // Only the normal state is left empty, so that the placeholder shows; the others hold
            // a name. y is the middle of the row, hence half of each height is taken off.
            sheet.AddField("Name", "Your name").Posed(state).With(field => field.SetWithoutEvent(state == WidgetState.Normal ? "" : "Marta")).At(20, y - 14, 130, 28);
            sheet.AddDropdown("Size", Sizes, 2).Posed(state).At(165, y - 14, 140, 28);
            sheet.AddChoice("Speed", ["Calm", "Normal", "Quick"], 1).Posed(state).At(320, y - 13.5f, 160, 27);
            y += 54;
        }
        page.AddDropdown("Open", Sizes, 2).At(540, 16, 166, 28).Open();
        // The two counters stand at the ends of their range, 2 and 6.
        page.AddCounter("Players", 2, 2, 6).At(740, 16, 92, 25);
        page.AddCounter("Players", 6, 2, 6).At(850, 16, 92, 25);

        var list = page.AddSheet("List").At(540, 200, 240, 200);
        var rows = list.AddScrollArea("Rows").Fill(14);
        foreach (var name in new[] { "Marta", "Guest", "Pino", "Olga", "Aldo", "Bruno" })
            rows.Content.AddTag(name, name, "Computer, easy", Pictures.Get("avatars/ai_1"));
        // Found by the names given in the loop above, so the two must agree.
        rows.Content.Find<Toggle>("Guest").On = true;
        rows.Content.Find<Toggle>("Pino").Interactable = false;

        var question = page.AddQuestion("Question", "What do you give?").At(16, 320, 250, 186);
        question.AddAnswer("Cards", "2 cards", "any-card").At(14, 37, 109, 62);
        question.AddAnswer("Coins", "3 coins", "coin").At(127, 37, 109, 62).On = true;
        question.AddAnswer("Point", "1 point", "victory-point").At(14, 107, 109, 62);
        question.AddAnswer("Grape", "1 grape", "grape-any").At(127, 107, 109, 62).Interactable = false;

        page.AddPrompt("Prompt").At(280, 320, 220, 27).Term = "Place a worker";
        page.AddTooltip("Tip", "Gain 3 coins").CentredAt(330, 372, 100, 25).Term = "Gain 3 coins";
        page.AddTooltip("Tip", "").CentredAt(390, 420, 100, 25).Term = "With a tasting room and a wine, also gain 1 point once a year";

        var bar = page.AddTabBar("Bar");
        // Shared by the tabs, so that only one of them is on at a time.
        var group = new ToggleGroup();
        var x = 10f;
        foreach (var (icon, name) in new[] { ("person", "Profile"), ("mail", "Messages"), ("trophy", "More games"), ("summer", "New game"), ("settings", "Options") })
        {
            var tab = bar.AddTab(name, name, icon, group).At(x, 0, 86, 58);
            if (name == "Messages") tab.News = 2;
            if (name == "New game") tab.On = true;
            x += 92;
        }
    }
}
