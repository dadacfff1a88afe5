/*
 * Checks the keyboard control of the table by typing keys into a headless host and looking at
 * which view is open or which object is selected. Two tests play a real sitting up to a worker
 * placement, the others set up an OpenTable directly. Selection is the thread through the later
 * tests: whatever opens over the board must hand it back when it closes, because Return acts on
 * the selected object. The runs after each key give views time to open or close before the next
 * key arrives.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using static Vineyard.Client.Tests.Session.Sitting;

namespace Vineyard.Client.Tests.Table;

public sealed class TableKeysTests
{
    [Fact]
    public void EachKeyOpensItsViewOverAPlacementAndEscapeGivesThePlacementBack()
    {
        using var sitting = new Sitting().Start("pc", expansion: true).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var host = sitting.Host.Run(2);
        (Key Key, Func<bool> Shown)[] views =
        [
            (Key.Space,  () => PlantController.Instance.ShowPlan),
            (Key.Digit2, () => PlantController.Instance.ShowPlan),
            (Key.I,      () => InfluenceMapManager.Instance.State == FocusState.Large),
            (Key.P,      () => ParentController.Instance.Shown),
            (Key.Tab,    () => EndGameScreenManager.Instance.Shown),
            (Key.H,      () => HistoryController.Instance.Shown),
            (Key.G,      () => host.FindAll("Glossary/Close").Count > 0),
        ];
        // Each view is opened twice, once to be closed by Escape and once by its own key. Space
        // and Digit2 lead to the same plan.
        foreach (var (key, shown) in views)
        {
            host.Type(key).Run(2);
            Assert.True(shown(), $"{key} opens nothing");
            host.Type(Key.Escape).Run(2);
            // An active yes/no panel would mean that Escape went past the view and raised the
            // question whether to leave.
            Assert.False(shown() || YesNoActionPanelManager.Instance.Active, $"Escape after {key} doesn't lead back");
            host.Type(key).Run(2).Type(key).Run(2);
            Assert.False(shown(), $"{key} doesn't close what it has opened");
        }
        // HideInfo serves as a probe here: it returns true if there were still rules to take off
        // the places, so false shows that Escape has already done it.
        host.Click("InfoButton").Run(1).Type(Key.Escape).Run(1);
        Assert.False(BoardActionController.Instance.HideInfo() || YesNoActionPanelManager.Instance.Active, "Escape doesn't take the rules off the places");

        var start = StateOf(Live);
        // The wait for a changed state must come first, since the placement question may still be
        // open just after the click and Asked alone could be true at once. Backspace must then
        // bring back both the old state and a question.
        host.Click("Gain1CoinOrStructureCard/Spot").Until(() => StateOf(Live) != start).Until(() => Asked).Run(2);
        host.Type(Key.Backspace).Until(() => Asked && StateOf(Live) == start);

        // The season keys are tested in the mobile layout, where the background shows one season
        // at a time.
        DesktopViewManagerX.Instance.ToggleDesktopView(false);
        host.Run(1).Type(Key.F3).Run(1);
        Assert.Equal(Season.Fall, BackgroundManager.Instance.Shown);
    }

    [Fact]
    public void TheDigitsOpenTheMatsInTheOrderOfThePanels()
    {
        using var table = new OpenTable("cpc");
        // Escape closes each mat before the next digit, so every name comes from a mat opened by
        // its own key.
        string[] shown = [.. new[] { Key.Digit1, Key.Digit2, Key.Digit3 }.Select(key =>
        {
            table.Host.Type(key).Run(1);
            var name = PlantController.Instance.CurrentPlayer!.Name;
            table.Host.Type(Key.Escape).Run(1);
            return name;
        })];
        // Digit1 opens the player's own mat, and the others follow the panels from the top of the
        // list: Digit2 belongs to Panels[0], Digit3 to Panels[1].
        Assert.Equal([OpenTable.Me.Name, .. PlayerInfoController.Instance.Panels.Take(2).Select(panel => OpenTable.Game.Players[panel.PlayerId].Name)], shown);
    }

    [Fact]
    public void AfterALookAtTheBoardTheChoiceHasTheKeysAgain()
    {
        using var table = new OpenTable();
        BuildStructureInteraction.Instance.Setup(SpecificCardType.NONE, 0, 0);
        var host = table.Host.Run(1.2).Type(Key.Down).Run(0.2);
        var view = host.Find("ViewBoard");
        // From here the selection is followed step by step: Return keeps it on this button while
        // the board is in view, Up moves it off, and End fetches it back.
        view.Get<Button>()!.TakeSelection();
        Assert.Same(view, host.Type(Key.Return).Run(1).Stage.Events.Selected);
        Assert.NotSame(view, host.Type(Key.Up).Run(0.2).Stage.Events.Selected);
        Assert.Same(view, host.Type(Key.End).Run(0.2).Stage.Events.Selected);
        host.Type(Key.Escape).Run(1);       // the question whether to leave
        Assert.NotSame(view, host.Stage.Events.Selected);
        Assert.Same(view, host.Type(Key.Escape).Run(1).Stage.Events.Selected);
        // The second Return ends the look at the board, and the selection must land inside the
        // decision again.
        Assert.NotNull(host.Type(Key.Return).Run(1).Stage.Events.Selected!.GetAbove<DecisionStage>());
    }

    /// <summary>Or the next Return would pass.</summary>
    [Fact]
    public void WhoClosesAPanelByKeysIsBackAtHisPlace()
    {
        using var sitting = new Sitting().Start("pc", expansion: true).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var host = sitting.Host.Run(2).Type(Key.Down).Run(0.3).Type(Key.Down).Run(0.3);
        // Walks right to the details button of the place, giving up after four steps so that a
        // changed layout fails the test instead of hanging it.
        for (var steps = 0; steps < 4 && host.Stage.Events.Selected!.Name != "Details"; steps++)
            host.Type(Key.Right).Run(0.3);
        // The place is kept, not the button, so coming back to another button of the same place
        // also passes.
        var place = host.Stage.Events.Selected!.GetAbove<BoardAction>();
        host.Type(Key.Return).Run(1);
        Assert.True(ActionDetailsManager.Instance.Shown);
        host.Type(Key.Escape).Run(1);
        Assert.False(ActionDetailsManager.Instance.Shown);
        Assert.Equal(place, host.Stage.Events.Selected!.GetAbove<BoardAction>());

        host.Type(Key.Escape).Run(1).Type(Key.Escape).Run(1);       // the question whether to leave
        Assert.Equal(place, host.Stage.Events.Selected!.GetAbove<BoardAction>());

        host.Type(Key.End).Run(0.3).Type(Key.Up).Run(0.3);          // from "Pass", which is nearer to other seasons
        Assert.Equal(place, host.Stage.Events.Selected!.GetAbove<BoardAction>());

        foreach (var key in new[] { Key.Space, Key.I, Key.P, Key.Tab, Key.H, Key.G })
        {
            // No Run follows the closing key, because the frames right after it are the ones to
            // watch.
            host.Type(key).Run(1).Type(key);
            // Checking each of the 20 frames catches a selection that jumps elsewhere for a
            // moment, which a check at the end would miss. Having none for a while is allowed, but
            // by the last frame there must be one.
            for (var frames = 0; frames < 20; frames++)
                Assert.True(host.Step().Stage.Events.Selected is not { } framed || framed.GetAbove<BoardAction>() == place,
                    $"{key} leads to {host.Stage.Events.Selected}");
            Assert.NotNull(host.Stage.Events.Selected);
        }
    }
}
