/*
 * Lays out the page of lessons. AddTo makes the headline, the manual's button and an empty content
 * area, and joins them in an OlderLessons, which later calls AddOlderLessons to fill that area
 * with a row of cards.
 */
namespace Vineyard.Client.Frontend;

public static class OlderLessonsLayout
{
    const int Lessons = 4;
    const float CardWidth = 180, CardHeight = 196;

    public static void AddTo(SceneObject page)
    {
        var desk = page.AddDesk();
        desk.AddHeadline("Title", Term("Help/Title")).CentredAt(0, 36, 400, 50, from: 0.5f);
        var manual = desk.AddPill("Manual", Term("Help/Manual")).CentredAt(0, -Sizes.MenuBar - 32, 190, Sizes.Button, from: 0.5f, fromDown: 1);
        // Both sides give up half of what the canvas has beyond Signposts.Wide, so on a desk of
        // the canvas's width the content is as wide as the row.
        var lessons = page.Add(new OlderLessons
        {
            Content = desk.Add("Content").Fill((Sizes.Canvas.X - Signposts.Wide) / 2, 72, (Sizes.Canvas.X - Signposts.Wide) / 2, Sizes.MenuBar + 60),
            ManualButton = manual,
        });
        manual.Clicked += lessons.ManualClicked;
    }

    public static void AddOlderLessons(this SceneObject content)
    {
        // OlderLessons looks for this name to tell whether the cards or the manual are shown.
        var row = content.Add("Lessons").Centred(Signposts.Wide, CardHeight);
        row.Add(new Grid { CellSize = new(CardWidth, CardHeight), Spacing = Signposts.Gap, Columns = Lessons });
        for (var lesson = 0; lesson < Lessons; lesson++)
            row.AddCard(new(TutorialButton.TutorialType.Tutorial, lesson, $"Tutorial/Rules_Tutorial_Title_{lesson}", ""));
    }
}
