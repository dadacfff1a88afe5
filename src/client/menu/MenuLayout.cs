/*
 * Builds the main menu from the scenery, the pages and the bar, and wires them to MenuManager.
 * AddMenu makes the tabs first because the manager takes them when it is created; the round
 * buttons and the gamepad control come after it because they need the manager. AddMenuPage makes
 * the single page for a place.
 */
namespace Vineyard.Client.Menus;

/// <summary>The main menu: the valley, the room for its pages, and the bar.</summary>
public static class MenuLayout
{
    const float TabPitch = 88;

    /// <summary>To be read during the intro.</summary>
    public static IEnumerable<string> PictureNames =>
        Directory.EnumerateFiles(Path.Combine(Pictures.Folder, "menus"), "*.svg").Select(file => "menus/" + Path.GetFileNameWithoutExtension(file));

    public static MenuManager AddMenu(this IElement parent, Places places)
    {
        var root = parent.Object.Add("Menu").Fill();
        var scenery = root.AddMenuScenery();
        var main = root.Add("Main").Fill();
        // Behind the pages, so that it takes no keys from them.
        main.Add("Keys").Add(new Modal { Cancel = () => MenuManager.Instance.Back() });
        var panels = main.Add("Pages").Fill().Add<MenuPanelManager>();

        var bar = main.AddTabBar("Bar");
        // The bar stays open to the keyboard beside the page's own panel, which sets no priority.
        bar.Object.Add(new KeyboardPanel { Open = true, Priority = -1 });
        var row = bar.AddRow("Places").Fill();
        row.Align = Align.Middle;
        // Makes the tabs in the order of the places. Each place needs a Tab of its own, as a
        // repeated key throws.
        var buttons = places.All.ToDictionary(place => place.Tab, place => AddButton(row, place));
        // "Exit" shifts the bar from where it stands instead of naming a position, so it holds if
        // the bar is laid out elsewhere.
        var menu = root.Add(new MenuManager
        {
            Places = places,
            Scenery = scenery,
            Panels = panels,
            MainCanvasGroup = main.Add<CanvasGroup>(),
            Buttons = buttons,
            Bar = bar.Object.Add<qvPanelTweener>()
                .State("Enter", _ => { }, Times.Medium, Ease.QuadOut)
                .State("Exit", o => o.AnchoredPosition -= new Vector2(0, Sizes.MenuBar + 12))
                .BeginAt("Exit"),
        });
        AddRound(bar, "Front", "cottage", "MainMenu/Front", 0).Clicked += menu.OpenFront;
        AddRound(bar, "Quit", "exit", "MainMenu/Quit", 1).Clicked += menu.AskToQuit;
        root.Add(new ControllerMenuTabManager(menu, buttons.ToDictionary(button => button.Key, button => AddHint(button.Value))));
        return menu;
    }

    /// <summary>A hidden page that fills the window, with what its place puts on it.</summary>
    internal static qvPanelTweener AddMenuPage(this IElement parent, MenuPlace place)
    {
        // The page is filled while hidden. The caller gets the tweener that shows it.
        var page = parent.Object.Add(place.Name).Fill().Hidden();
        page.Add(new KeyboardPanel { Open = true });
        place.Build(page);
        return page.AddRise();
    }

    static Tab AddButton(IElement row, MenuPlace place)
    {
        var tab = row.AddTab(place.Name, Term(place.Term), place.Icon, new() { MayBeEmpty = true }).Sized(TabPitch, Sizes.MenuBar);
        // The manager doesn't exist yet when the tab is made, so it is looked up at the press.
        tab.Changed += _ => MenuManager.Instance.Pressed(place.Tab);
        return tab;
    }

    static Text AddHint(Tab tab)
    {
        // Starts hidden, as ControllerMenuTabManager expects. It switches this sign through the
        // parent of the returned text, so the text must stay its direct child.
        var sign = tab.AddShape("Hint", Palette.Paper.WithAlpha(0.8f)).CentredAt(-27, 19, 21, 14, from: 0.5f).Hidden();
        (sign.Radius, sign.CatchesPointer) = (4, false);
        return sign.AddText("Button", default, Lettering.Label).Fill();
    }

    static Button AddRound(Shape bar, string name, string icon, string tooltip, float end)
    {
        // The end is both the anchor and the choice of side: 0 sits 36 in from the left, 1 sits 36
        // in from the right.
        return bar.AddRoundButton(name, icon).CentredAt(end == 0 ? 36 : -36, 0, Sizes.RoundButton, Sizes.RoundButton, end, 0.5f)
            .WithTooltip(Term(tooltip)).WithRingOnDark();
    }
}
