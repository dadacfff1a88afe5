/*
 * Builds the place "Learn": a signpost to choose from and a content area that is filled according
 * to the choice. AddHelp makes the frame and hands signs and content to TutorialMenuManager2.
 * AddEntries fills the content with cards, AddQuestions with plates that fold open. What a card
 * does when pressed is decided by its TutorialButton.
 */
using Vineyard.Client.Menus;
using static Vineyard.Client.Frontend.TutorialButton;
using static Vineyard.Client.Frontend.TutorialMenuManager2;

namespace Vineyard.Client.Frontend;

/// <summary>The place "Learn" with its cards of lessons and its questions.</summary>
public static class HelpLayout
{
    const float Air = 8, NoteHeight = 42, QuestionHeight = 38;

    static readonly (FilterType Filter, string Term, string Icon)[] Signs =
    [
        (FilterType.Rules,    "Help/TabRules",    "play"),
        (FilterType.Controls, "Help/TabControls", "mouse"),
        (FilterType.FAQs,     "Help/TabFaq",      "help"),
        (FilterType.Manual,   "Help/Manual",      "info"),
    ];

    /// <summary>
    /// Looked up at each use. The signs are made before the manager is added to the page, so their
    /// handlers must not fetch it until they are opened.
    /// </summary>
    static TutorialMenuManager2 Help => TutorialMenuManager2.Instance;

    public static TutorialMenuManager2 AddHelp(this SceneObject page)
    {
        var desk = page.AddDesk();
        var expansions = MenuManager.Instance.Places.Of(MenuTab.DLC)!.Offered();
        // Where expansions are offered, the content ends higher by the note and a gap, to leave
        // room for the strip below.
        var content = desk.Add("Content").InWideColumn(foot: Signposts.Foot + (expansions ? NoteHeight + Signposts.Gap : 0));
        var post = desk.AddSignpost(Term("Help/Title"), "learn");
        List<Sign> signs =
            [.. Signs.Select(sign => post.AddSign(sign.Filter.ToString(), Term(sign.Term), sign.Icon).OnOpened(() => Help.SetFilterAndToggle(sign.Filter)))];
        post.AddSign("All cards", Term("Help/Glossary"), "any-card").OnOpened(() => Help.ShowGlossary());

        // The strip is built in either case and only hidden, in step with the room kept for it
        // above.
        var note = desk.AddStrip("DlcInfo").At(Signposts.Left, -Signposts.Foot - NoteHeight, Signposts.Wide, NoteHeight, fromDown: 1).Hidden(!expansions);
        note.AddIcon("Icon", "map").CentredAt(26, 0, 24, 24, fromDown: 0.5f);
        note.AddText("Text", Term("Help/DlcInfo"), Lettering.Body).Fill(48, 0, 140, 0).OneLine(Align.Start);
        note.AddFlatPill("Expansions", Term("MainMenu/Expansions")).Sized(120, Sizes.Button).AtRightEnd(8).Clicked += MenuManager.Instance.DLCClicked;
        return page.Add(new TutorialMenuManager2 { Signs = signs, Content = content });
    }

    /// <summary>Cards, four in a row; under Controls they follow the two sheets.</summary>
    public static void AddEntries(this SceneObject content, List<TutorialButton> entries, bool controls)
    {
        // The view reaches Air beyond the content and the margin gives it back, so the cards stay
        // in line with the edges of the content. The right side has 10 more.
        var view = content.AddScrollArea("Entries", Signposts.Gap).Fill(-Air, -Air, -Air - 10, -Air);
        view.Content.Get<Stack>()!.Margin = Air;
        if (controls)
            view.Content.AddControls();
        // Under Controls the sheets may stand alone, so this comes after they are added and spares
        // an empty grid.
        if (entries.Count == 0)
            return;
        var grid = view.Content.Add("Cards");
        grid.Add(new Grid { CellSize = new(180, 196), Spacing = Signposts.Gap, Columns = 4, FitsHeight = true });
        foreach (var entry in entries)
            grid.AddCard(entry);
    }

    public static void AddQuestions(this SceneObject content, IEnumerable<FaqElement> questions)
    {
        var list = content.AddSheet("Sheet").Fill().AddScrollArea("Questions", 6).Fill(8).Content;
        foreach (var (index, question) in questions.Index())
            AddQuestion(list, $"Question {index}", question);
    }

    internal static void AddCard(this SceneObject grid, TutorialButton entry)
    {
        // No icon marks a lesson. The plaque and the tick below go by that, so a new type needs an
        // icon unless it is to be numbered and ticked like a lesson.
        var (picture, icon) = entry.Type switch
        {
            TutorialType.Tutorial => ($"menus/lesson-{entry.Index}", null),
            TutorialType.Action   => ("menus/lesson-setup", "settings"),
            TutorialType.Video    => ("menus/tile", "play"),
            _                     => ("menus/tile", "info"),
        };
        var card = grid.AddSheet($"{entry.Type} {entry.Index}");
        card.Object.Add<DrawnOnce>();
        // A lesson without a picture of its own falls back to the tile.
        card.AddPicture("Picture", Pictures.Get(Pictures.Has(picture) ? picture : "menus/tile")).At(5, 5, 170, 128);
        card.AddText("Title", Term(entry.Title), Lettering.Subheading).At(8, 138, 164, 50).Fitted().Balanced = true;
        card.Pressable(growth: 0.025f).Clicked += entry.OnClick;

        var plaque = card.AddPlaque().At(-3, -4, 42, 27).With(wood => wood.Shadows = Shadows.Button);
        // Indexes start at 0, so the first lesson bears I.
        if (icon == null)
            plaque.AddText("Number", Literal((entry.Index + 1).ToRoman()), Lettering.Heading).Fill();
        else
            plaque.AddIcon("Icon", icon).Centred(15, 15);
        // Only lessons can be ticked, each by the preference of its own index.
        if (icon == null && Preferences.Tutorial(entry.Index).On)
            card.AddTick(20).AtCorner(6);
    }

    /// <summary>
    /// Adds one question as a closed plate with its answer hidden inside. A click turns the answer
    /// on or off, and colours, height and arrow follow that one state.
    /// </summary>
    static void AddQuestion(SceneObject list, string name, FaqElement question)
    {
        const float width = 630;
        var tag = list.AddPlate(name).Sized(width, QuestionHeight);
        tag.AddText("Question", Term(question.Question), Lettering.PanelName).At(16, 0, width, QuestionHeight).OneLine(Align.Start);
        var arrow = tag.AddShape("Arrow", Color.Clear).CentredAt(-22, QuestionHeight / 2, 11, 5.5f, from: 1);
        (arrow.Path, arrow.Line, arrow.LineWidth) = ("M0 0L5.5 5.5L11 0", Palette.Ink2, 2.4f);
        var answer = tag.AddText("Answer", Term(question.Answer), Lettering.Reading).Hidden()
            .With(text => (text.Align, text.AlignDown) = (Align.Start, Align.Start));
        // Measured once while hidden; the click handler reads this height when it opens the plate.
        answer.At(16, QuestionHeight - 3, width, answer.Measure(width).Y);
        tag.Pressable().Clicked += () =>
        {
            // The answer's own visibility is the only record of whether the plate is open.
            var open = answer.Object.Active = !answer.Object.Active;
            tag.Fill = open ? Palette.ChosenPlate : Palette.Plate;
            tag.Line = open ? Palette.Chosen : Color.Clear;
            tag.LineWidth = Stroke.Chosen;
            // Closed it is 38 high. An answer of 60 makes it 107: the answer starts at 35 and ends
            // at 95, which leaves 12 below it.
            tag.Sized(tag.Object.Width, QuestionHeight + (open ? answer.Object.Height + 9 : 0));
            arrow.Turned(open ? 180 : 0);
        };
        // Left of the arrow, and only where the film can be shown.
        if (VideoPlayerManager.CanShow(question.Url))
            tag.AddRoundButton("Play", "play").CentredAt(-52, QuestionHeight / 2, 22, 22, from: 1).Clicked += question.OnPlayClick;
    }
}
