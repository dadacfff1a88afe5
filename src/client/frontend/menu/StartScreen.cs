using Vineyard.Client.Cards;

namespace Vineyard.Client.Frontend;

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
    MenuScenery scenery = null!;
    MenuPanelManager manager = null!;
    SceneObject room = null!;
    qvPanelTweener title = null!;

    protected override void Wake()
    {
        scenery = Object.Add("Scenery").Fill().Add<MenuScenery>();
        room = Object.Add("Panels").Fill();
        manager = room.Add<MenuPanelManager>();
        title = Register(AddTitle(room));
        AddBar();
        manager.Show(title);
        Object.Add(new Modal { Cancel = group.Clear });
    }

    // In a very wide window the fence reaches from edge to edge as well.
    protected override void OnSizeChanged() => room.Find("Fence")!.Scale = Math.Max(1, Object.Width / MenuScenery.PictureSize.X);

    static qvPanelTweener AddTitle(IElement room)
    {
        var panel = room.Object.Add("Title").Fill();
        panel.AddImage("Fence", "scenes/menu-fence").With(fence => fence.Object.Pivot = new(0.5f, 0)).At(-650, -137, 1300, 110, from: 0.5f, fromDown: 1);
        panel.AddHeadline("Name", Term("App/Title"), 96).CentredAt(0, 82, 700, 120, from: 0.5f);
        panel.AddImage("Ribbon", "scenes/menu-ribbon").CentredAt(0, 165, 248, 34, from: 0.5f).AddText("Motto", Term("App/Motto"), new Letters(13.5f, FontWeight.SemiBold)).Fill();
        panel.AddText("Version", Term("App/Version"), Lettering.Note, Palette.TextSoft).At(-212, 8, 200, 14, from: 1).Align = Align.End;
        return panel.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.Medium).State("Exit", _ => { }, Times.Medium).BeginAt("Exit");
    }

    void AddBar()
    {
        var bar = Object.AddTabBar("Bar");
        var row = bar.AddRow("Places").Fill();
        row.Align = Align.Middle;
        foreach (var (name, term, icon, build) in Places)
        {
            var tab = row.AddTab(name, Term(term), icon, group);
            qvPanelTweener? panel = null;
            tab.Changed += on =>
            {
                if (on) manager.Show(panel ??= Register(build(room)));
                else if (!group.AnyOn) manager.Show(title);
                if (on || !group.AnyOn) Audio.PlaySound("Click");
                scenery.SetHazy(group.AnyOn);
            };
        }
    }

    qvPanelTweener Register(qvPanelTweener panel)
    {
        manager.Panels.Add(panel);
        return panel;
    }
}
