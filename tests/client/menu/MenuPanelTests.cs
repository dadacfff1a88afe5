/*
 * Checks how the menu's panel manager takes turns when several panels are asked for. Three bare
 * panels start in their Exit state; Show queues one and notes its completion in a shared list, so
 * the tests can compare the order of completions with the panels left active.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Tests.Menus;

public sealed class MenuPanelTests : IDisposable
{
    readonly Headless host = new();
    readonly List<string> calls = [];
    readonly MenuPanelManager menu;

    public MenuPanelTests()
    {
        menu = host.Stage.Content.Add<MenuPanelManager>();
        for (var i = 0; i < 3; i++)
            menu.Panels.Add(host.Stage.Content.AddShape("Panel " + i).Object.Add<qvPanelTweener>().State("Enter", _ => { }).State("Exit", _ => { })
                .BeginAt("Exit"));
        host.Step();
    }

    public void Dispose() => host.Dispose();

    IEnumerable<int> Shown => Enumerable.Range(0, 3).Where(i => menu.Panels[i].Object.Active);

    /// <summary>
    /// The note is made before the extra action runs, so a nested request is listed after its
    /// parent.
    /// </summary>
    void Show(int panel, Action? more = null) => menu.Show(menu.Panels[panel], () =>
    {
        calls.Add("panel " + panel);
        more?.Invoke();
    });

    [Fact]
    public void PanelsAskedForTogetherEnterOneAfterAnotherAndTheLastStays()
    {
        for (var i = 0; i < 3; i++)
            Show(i);
        // Long enough for one panel to enter, too short for two.
        host.Run(0.6);
        Assert.Equal(["panel 0"], calls);
        host.Run(2);
        Assert.Equal(["panel 0", "panel 1", "panel 2"], calls);
        Assert.Equal([2], Shown);
    }

    [Fact]
    public void APanelAskedForByACompletionGoesBeforeThoseThatWait()
    {
        // Panel 1 is asked for last, when panel 0 completes, yet it goes ahead of the waiting
        // panel 2.
        Show(0, () => Show(1));
        Show(2);
        host.Run(3);
        Assert.Equal(["panel 0", "panel 1", "panel 2"], calls);
        Assert.Equal([2], Shown);
    }

    [Fact]
    public void APanelThatIsHiddenWhileItEntersHoldsUpNobody()
    {
        Show(0);
        Show(1);
        // Stops in the middle of the entrance, so panel 0 never completes and is missing from the
        // calls.
        host.Run(0.2);
        menu.Hide(menu.Panels[0]);
        host.Run(1);
        Assert.Equal(["panel 1"], calls);
        Assert.Equal([1], Shown);
    }

    [Fact]
    public void APanelThatTheMenuDoesNotKnowHoldsUpNobody()
    {
        Show(0);
        host.Expect("is no panel");
        // The stranger is reported as an error and skipped, and the queue moves on to panel 1.
        menu.Show(host.Stage.Content.Add("Stranger").Add<qvPanelTweener>());
        Show(1);
        host.Run(2);
        Assert.Equal([1], Shown);
        Assert.Single(host.Errors);
    }

    [Fact]
    public void APanelKeepsTheSizeOfItsContentInAllItsStates()
    {
        var panel = menu.Panels[0];
        panel.Resize(200, 100);
        var content = panel.Object.AddColumn("Content");
        content.AddShape("Row").Sized(80, 300);
        // The row's 300 and the margin of 20 make 320; the width of 200 stays.
        MenuScreenHelper.UpdateHeight(panel, content.Object, 20);
        host.Step();
        // Entering a state must not bring back the height of 100.
        panel.GoToTransition("Enter");
        Assert.Equal(new(200, 320), panel.Object.Size);
    }
}
