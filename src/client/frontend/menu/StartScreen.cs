using Vineyard.Client.Cards;

namespace Vineyard.Client;

/// <summary>What the window opens with: the valley in the morning, and a bar with the places to go. The main menu takes its place.</summary>
sealed class StartScreen : Component
{
    /// <summary>A new place is a line here: what its panel is built with, when it is opened first.</summary>
    static readonly (string Name, string Term, string Icon, Func<IElement, qvPanelTweener> Build)[] Places =
    [
        ("All cards", "Glossary/Title", "any-card", GlossaryLayout.AddGlossary),
        ("Options", "MainMenu/Options", "settings", OptionsScreen.AddTo),
    ];

    readonly ToggleGroup group = new() { MayBeEmpty = true };
    MenuPanelManager manager = null!;
    SceneObject room = null!;
    qvPanelTweener title = null!;
    bool covered;

    protected override void Wake()
    {
        var scenery = Object.Add("Scenery").Fill();
        AddScenery(scenery, "Sky", "menu-sky");
        scenery.AddImage("Sun", "scenes/sun").CentredAt(-189, 196, 441, 441, from: 0.5f);
        scenery.AddImage("Cloud 1", "tokens/cloud-1").At(55, 40, 124, 46);
        scenery.AddImage("Cloud 2", "tokens/cloud-2").At(120, 12, 158, 60, from: 0.5f);
        scenery.AddImage("Cloud 3", "tokens/cloud-3").At(-152, 92, 102, 42, from: 1);
        AddScenery(scenery, "Land", "menu-land");
        scenery.AddShape("Grain", Color.Clear).Grained(0.6f).Fill();

        room = Object.Add("Panels").Fill();
        manager = room.Add<MenuPanelManager>();
        title = Register(AddTitle(room));
        AddBar();
        manager.Show(title);
    }

    protected override void Tick()
    {
        if (Stage.Input.WentDown("Cancel") && !covered && !Stage.Events.Typing)
            group.Clear();
        covered = Stage.Overlay.Children.Count > 0;     // an open list, which the same key closes
    }

    static qvPanelTweener AddTitle(IElement room)
    {
        var panel = room.Object.Add("Title").Fill();
        panel.AddImage("Fence", "scenes/menu-fence").At(-650, -137, 1300, 110, from: 0.5f, fromDown: 1);
        panel.AddHeadline("Name", "App/Title", 96).CentredAt(0, 82, 700, 120, from: 0.5f);
        panel.AddText("Version", "App/Version", Lettering.Note, Palette.TextSoft).At(-212, 8, 200, 14, from: 1).Align = Align.End;
        return panel.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.Medium).State("Exit", _ => { }, Times.Medium).BeginAt("Exit");
    }

    void AddBar()
    {
        var bar = Object.AddTabBar("Bar");
        var row = bar.AddRow("Places").Fill();
        row.Align = Align.Middle;
        foreach (var (name, term, icon, build) in Places)
        {
            var tab = row.AddTab(name, term, icon, group);
            qvPanelTweener? panel = null;
            tab.Changed += on =>
            {
                if (on) manager.Show(panel ??= Register(build(room)));
                else if (!group.AnyOn) manager.Show(title);
            };
        }
    }

    qvPanelTweener Register(qvPanelTweener panel)
    {
        manager.Panels.Add(panel);
        return panel;
    }

    static void AddScenery(IElement scenery, string name, string picture) =>
        scenery.AddImage(name, "scenes/" + picture).Fill().Fit = PictureFit.Cover;
}
