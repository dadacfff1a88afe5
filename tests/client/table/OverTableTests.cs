/*
 * Tests that a view which a player has opened goes when the game shows something new, or when he
 * opens another view. Cases work with names: the Views table turns a name into an action that
 * opens the view and a check that it is shown, and Open joins the names of all shown views into
 * one text. LookAt clears the table before it opens a view, and the host is then run for some
 * seconds so that closing and opening are over before anything is compared.
 */
using Vineyard.Client.Cards;
using Vineyard.Client.Play;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Tests.Table;

/// <summary>What a player has opened to look at makes way for the game, and for the next thing that he opens.</summary>
public sealed class OverTableTests : IDisposable
{
    /// <summary>
    /// The key is at once test case, lookup and expected value of Open, so a new view needs a check
    /// that turns false once the view is gone.
    /// </summary>
    static readonly Dictionary<string, (Action Open, Func<bool> Shown)> Views = new()
    {
        ["plan"]     = (() => PlantController.Instance.TogglePersonalPlan(),          () => PlantController.Instance.ShowPlan),
        ["map"]      = (() => InfluenceMapManager.Instance.OnMapClicked(),            () => InfluenceMapManager.Instance.State == FocusState.Large),
        ["parents"]  = (() => ParentController.Instance.ShowOwnParents(),             () => ParentController.Instance.Shown),
        ["scores"]   = (() => EndGameScreenManager.Instance.ShowScoreDuringGame(),    () => EndGameScreenManager.Instance.Shown),
        ["history"]  = (() => HistoryController.Instance.ToggleHistory(),             () => HistoryController.Instance.Shown),
        ["fence"]    = (() => WakeUpController.Instance.OnSmallBoardClicked(),        () => WakeUpController.Instance.Extended),
        ["place"]    = (() => BoardActionController.Instance.Actions[0].ShowActionDetails(), () => ActionDetailsManager.Instance.Shown),
        ["glossary"] = (() => CardGlossaryController.Instance.ToggleGlossary(),
                        () => CardGlossaryController.Instance.Object.Get<qvPanelTweener>()!.CurrentTransition == "Enter"),
    };

    readonly OpenTable table = new(expansion: true);

    static GameScreen Screen => new(Sitting.Root);
    static Guid Rival => Sitting.Id(1);
    /// <summary>
    /// Empty when nothing is shown. Two views at once give a text such as "plan, map", which equals
    /// no single name and fails the comparisons.
    /// </summary>
    static string Open => string.Join(", ", Views.Where(view => view.Value.Shown()).Select(view => view.Key));

    public static TheoryData<string> Names => [.. Views.Keys];

    public void Dispose() => table.Dispose();

    [Theory]
    [MemberData(nameof(Names))]
    public void AViewGoesWhenTheGameGoesOn(string view)
    {
        (string What, Action Comes)[] arrivals =
        [
            ("a rival's field",   () => Screen.Show(new DisplayBuySellFieldCommand(Rival, 0, Bought: false))),
            ("a rival's star",    () => Screen.Show(new DisplayPlaceOrMoveStarCommand(Rival, -1, 2))),
            ("a rival's visitor", () => Screen.Show(new DisplayPlayedVisitorCommand(Rival, S_Surveyor))),
            ("the own placement", () => Screen.Pose(new InteractionPlaceWorkerCommand(OpenTable.Me.Id, false, NONE), SeatKind.Person, NONE)),
            ("the own wake-up",   () => Screen.Pose(new InteractionWakeUpChartCommand(OpenTable.Me.Id, NONE), SeatKind.Person, NONE)),
            ("undo",              Screen.ClearTable),
            ("the end",           () => Screen.Show(new DisplayVictoryCommand(OpenTable.Game.PlayerGuidsSorted))),
        ];
        foreach (var (what, comes) in arrivals)
        {
            LookAt(view);
            Assert.Equal(view, Open);
            comes();
            table.Host.Run(1);
            // The end of the game opens the scores by itself, so "scores" is expected there
            // instead of nothing. The arrival's name stands in both tuples to appear in a failure
            // message.
            Assert.Equal((what, what == "the end" ? "scores" : "", "Exit"), (what, Open, Sitting.Root.Curtain.CurrentTransition));
            table.Host.Run(8);
        }
    }

    [Fact]
    public void OneViewTakesThePlaceOfAnother()
    {
        string[] places = ["plan", "map", "parents", "scores", "history", "fence"];
        foreach (var (first, second) in from first in places from second in places where first != second select (first, second))
        {
            LookAt(first);
            Views[second].Open();
            table.Host.Run(2);
            // Scores have no place on the parents' wall.
            Assert.Equal((first, (first, second) == ("parents", "scores") ? first : second), (first, Open));
        }
    }

    [Fact]
    public void TheMapStaysAwayWhenTheGameHasWaitedForItToGo()
    {
        var map = InfluenceMapManager.Instance;
        map.SetState(FocusState.Full);
        table.Host.Run(2);
        // StopLooking is hung on the end of the shrinking, and the click follows with no frame
        // between, so it must not bring the large map back.
        map.SetState(FocusState.Small).Done(map.StopLooking);
        map.OnMapClicked();
        table.Host.Run(2);
        Assert.False(map.LargeMap.Object.ActiveInTree);
    }

    /// <summary>
    /// Clears first, because some opening actions are toggles and would close a view left over from
    /// the round before.
    /// </summary>
    void LookAt(string view)
    {
        Screen.ClearTable();
        table.Host.Run(2);
        Views[view].Open();
        table.Host.Run(2);
    }
}
