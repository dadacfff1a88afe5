/*
 * Shows one sample page at a time above a bar of tabs. AddTo prepares the texts and the stage and
 * adds the component; Wake then lays out the table, the sheet and the bar, and Show fills the
 * sheet through the Build method of the chosen entry in Pages. The index in that list ties a tab
 * to its page, and the command line uses the same index and names.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>All that screens are made of, on pages that the bar below them turns.</summary>
sealed class Gallery(int first = 0) : Component
{
    /// <summary>
    /// Show gives each page this height, and the queue page also uses it to size its panel.
    /// </summary>
    public const float PageHeight = 492;

    /// <summary>A new page is a line here, and a method that fills an empty sheet of 978 x 492. A long page has a button "Next sheet".</summary>
    public static readonly IReadOnlyList<(string Name, string Icon, Action<SceneObject> Build)> Pages =
    [
        ("Buttons",   "confirm",     ButtonsPage.Build),
        ("Values",    "speed",       ValuesPage.Build),
        ("Lists",     "order",       ListsPage.Build),
        ("Panels",    "chat",        PanelsPage.Build),
        ("Menus",     "menu",        MenusPage.Build),
        ("Account",   "key",         AccountPage.Build),
        ("Queue",     "clock",       QueuePage.Build),
        ("Chat",      "mail",        ChatPage.Build),
        ("Motion",    "shuffle",     MotionPage.Build),
        ("Colours",   "grape-red",   ColoursPage.Build),
        ("Lettering", "info",        LetteringPage.Build),
        ("Shapes",    "map",         ShapesPage.Build),

        ("Vines",      "vine",           CardsPages.Vines),
        ("Summer",     "summer-visitor", CardsPages.Summer),
        ("Orders",     "order",          CardsPages.Orders),
        ("Winter",     "winter-visitor", CardsPages.Winter),
        ("Structures", "structure",      CardsPages.Structures),
        ("Choices",    "any-visitor",    ChoicesPages.Build),
        ("Parents",    "friend",         FiguresPages.Parents),
        ("Workers",    "worker",         FiguresPages.Workers),
        ("Icons",      "star",           FiguresPages.Icons),
    ];

    /// <summary>
    /// Holds the current page above the bar. Wake must set it before the first Show, which empties
    /// it but keeps the object itself.
    /// </summary>
    SceneObject sheet = null!;

    /// <summary>Builds the gallery on a stage.</summary>
    public static void AddTo(Stage stage, int page = 0)
    {
        Localization.Begin(Palette.Text);
        stage.Screen.Reference = Sizes.Canvas;
        stage.Content.Add("Gallery", gallery => gallery.Fill().Add(new Gallery(page)));
    }

    protected override void Wake()
    {
        Object.AddShape("Table", Color.Hex("#F3E6CA")).Grained().Fill();
        sheet = Object.Add("Sheet").Fill(0, 0, 0, Sizes.MenuBar);
        Object.Add<InputTypeHelper>();
        Object.Add<FocusManager>();
        Object.Add<TabSelect>();
        var bar = Object.AddTabBar("Bar");
        var row = bar.Object.Add("Pages").Fill().Add(new Stack { Align = Align.Middle });
        var group = new ToggleGroup();
        for (var i = 0; i < Pages.Count; i++)
        {
            // A copy for the handler below: a for loop has a single i, so every tab would
            // otherwise ask for the index past the last page.
            var page = i;
            var tab = row.AddTab(Pages[i].Name, Literal(Pages[i].Name), Pages[i].Icon, group);
            // No tab gets more than an equal share of the canvas, so the bar holds them all. The
            // first tab is switched on silently, since Wake calls Show itself at the end.
            tab.Sized(Math.Min(tab.Object.Width, Sizes.Canvas.X / Pages.Count), tab.Object.Height).SetWithoutEvent(i == first);
            tab.Changed += on =>
            {
                // The tab that goes off reports too, and only the one that comes on may build a
                // page. Show is handed to the stage instead of running inside the tab's own event.
                if (on)
                    Stage.After(0, () => Show(page));
            };
        }
        Show(first);
    }

    /// <summary>
    /// The index must lie within Pages, as the old page is gone before the list is read. With from
    /// at 0.5 the x of 0 means the middle of the sheet, and half the height puts the top edge at 0.
    /// </summary>
    void Show(int index)
    {
        sheet.DestroyAllChildren();
        var page = sheet.Add("Page").CentredAt(0, PageHeight / 2, Sizes.Canvas.X, PageHeight, from: 0.5f);
        Pages[index].Build(page);
    }
}
