/*
 * Draws the opening screen as layers, where each later addition lies over the earlier ones: sky,
 * sun, clouds, land, fence and grain, then the title, the version and the row of buttons. Each
 * entry of Ways becomes a pill in that row, and a click on it runs the entry's action.
 */
namespace Vineyard.Client;

/// <summary>What the window opens with: the valley in the morning, and the ways to the other screens. The main menu takes its place.</summary>
static class StartScreen
{
    /// <summary>A new way is a line here.</summary>
    static readonly (string Name, string Term, string Icon, Action Open)[] Ways =
    [
    ];

    public static void AddTo(SceneObject screens)
    {
        var screen = screens.Add("Start").Fill();
        screen.AddScenery("Sky", "menu-sky");
        screen.AddImage("Sun", "scenes/sun").CentredAt(-189, 196, 441, 441, from: 0.5f);
        screen.AddImage("Cloud 1", "tokens/cloud-1").At(55, 40, 124, 46);
        screen.AddImage("Cloud 2", "tokens/cloud-2").At(120, 12, 158, 60, from: 0.5f);
        // Measured from the right edge: 152 less the width of 102 leaves 50 free.
        screen.AddImage("Cloud 3", "tokens/cloud-3").At(-152, 92, 102, 42, from: 1);
        // Added after the sun and the clouds so that the hills hide what hangs below the horizon.
        screen.AddScenery("Land", "menu-land");
        // Starting 650 left of the middle centres the 1300 wide fence.
        screen.AddImage("Fence", "scenes/menu-fence").At(-650, -137, 1300, 110, from: 0.5f, fromDown: 1);
        screen.AddShape("Grain", Color.Clear).Grained(0.6f).Fill();

        screen.AddHeadline("Title", "App/Title", 96).CentredAt(0, 82, 700, 120, from: 0.5f);
        screen.AddText("Version", "App/Version", Lettering.Note, Palette.TextSoft).At(-212, 8, 200, 14, from: 1).Align = Align.End;

        var ways = screen.AddRow("Ways", Space.L).CentredAt(0, 300, 900, Sizes.Button, from: 0.5f);
        ways.Align = Align.Middle;
        foreach (var (name, term, icon, open) in Ways) ways.AddPill(name, term, icon).Clicked += open;
    }

    static void AddScenery(this SceneObject screen, string name, string picture) =>
        screen.AddImage(name, "scenes/" + picture).Fill().Fit = PictureFit.Cover;
}
