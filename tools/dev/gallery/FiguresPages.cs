/*
 * Three gallery pages that draw the game's figures: every parent card, the workers of six seats,
 * and the icons. Each method gets an empty page and fills it by arithmetic, turning a running
 * number into a column by remainder and a row by whole division. The methods share no state and
 * can run in any order. What they show comes from enum ranges and from the icons folder, so a new
 * parent or icon appears without a change here.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The parents, the workers of all players, and the icons.</summary>
static class FiguresPages
{
    /// <summary>
    /// The enum value itself gives the place, so the values must stay consecutive and NONE must
    /// stay behind the last parent. Value 13 falls in column 1, row 1, with its centre at 124.8,
    /// 186.
    /// </summary>
    public static void Parents(SceneObject page)
    {
        const int columns = 12;
        const float scale = 0.56f, across = 80.8f, down = 122;
        for (var parent = ParentCardType.M_Orvita; parent < ParentCardType.NONE; parent++)
        {
            var card = page.AddParentCard(parent);
            card.Scale = scale;
            card.CentredAt(44 + (int)parent % columns * across, 64 + (int)parent / columns * down, Sizes.Card.X, Sizes.Card.Y);
        }
    }

    /// <summary>
    /// The first column holds the female normal worker, and the types follow from column 1 on,
    /// which is why the column is 1 + type.
    /// </summary>
    public static void Workers(SceneObject page)
    {
        const float across = 68, down = 80;
        for (var seat = 0; seat < 6; seat++)
        {
            var (colour, y) = (PlayerColour.Of(seat), 84 + seat * down);
            Stand(WorkerType.Normal, column: 0, isFemale: true);
            for (var type = WorkerType.Normal; type <= WorkerType.Messenger; type++)
                Stand(type, 1 + (int)type, isFemale: false);

            void Stand(WorkerType type, int column, bool isFemale) =>
                new WorkerController(type, Guid.Empty, colour, isSpecialWorkerB: (int)type % 2 == 1, isFemale).StandOn(page, 46 + column * across, y, scale: 1);
        }
    }

    /// <summary>The icons, what a field yields, and below them the icons that stand in texts.</summary>
    public static void Icons(SceneObject page)
    {
        // Sorted here because the folder listing promises no order.
        var names = Directory.GetFiles(Path.Combine(Pictures.Folder, "icons"), "*.svg").Select(Path.GetFileNameWithoutExtension).Order().ToArray();
        for (var i = 0; i < names.Length; i++)
        {
            // Fourteen to a row: icon 15 lands at 110, 74. An eighth row would stand at 386 and
            // run into the text at 392.
            var (x, y) = (42 + i % 14 * 68, 22 + i / 14 * 52);
            page.AddIcon(names[i]!, names[i]!).CentredAt(x, y, 30, 30);
            page.Caption(x, y + 23, names[i]!);
        }

        var texts = string.Join("   ", Enumerable.Range(0, Text.Icons.Count).Select(i => $"<sprite={i}>"));
        page.AddText("In texts", Markup(texts), new Letters(15, FontWeight.Medium, LineHeight: 1.7f)).At(24, 392, 930, 90);

        foreach (var (x, red, white, selected) in new[] { (780, 3, 0, false), (850, 4, 2, false), (920, 1, 5, true) })
        {
            var field = TemplateHolder.GetVineInfo(red, white, selected).Object;
            field.SetParent(page);
            field.CentredAt(x, 338, field.Width, field.Height);
        }
    }
}
