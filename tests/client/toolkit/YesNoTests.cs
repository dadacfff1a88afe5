/*
 * Drives a yes/no question panel on a headless stage and checks which answer runs and when. xUnit
 * builds a new instance for each case, so host, panel and answer list start fresh. A test asks
 * with Init, which takes callbacks, or with Show, which returns a task. It then lets simulated
 * time pass with Run, clicks or types, and reads the answers list, the task or the panel's state.
 * The waits matter, because a callback runs only when the panel has left.
 */
using Vineyard.Client.Look;

namespace Vineyard.Client.Tests;

public sealed class YesNoTests : IDisposable
{
    readonly Headless host = new();
    readonly YesNoActionPanelManager panel;
    readonly List<string> answers = [];

    public YesNoTests()
    {
        panel = host.Stage.Content.AddYesNoPanel();
        host.Step();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Null stands for a question that is still open, so a test can tell "not answered yet" from a
    /// refusal. Result is read only on a completed task and therefore can't block.
    /// </summary>
    static bool? Told(Task<bool> question) => question.IsCompleted ? question.Result : null;

    Action Answer(string text) => () => answers.Add(text);

    /// <summary>
    /// In the last two cases the pressed button is the disabled one, and the other side's answer is
    /// expected: Yes with disableYes gives "no".
    /// </summary>
    [Theory]
    [InlineData("Yes", false, false, "yes")]
    [InlineData("No", false, false, "no")]
    [InlineData("Yes", true, false, "no")]
    [InlineData("No", false, true, "yes")]
    public void TheAnswerRunsWhenThePanelHasLeft(string button, bool disableYes, bool disableNo, string answer)
    {
        panel.Init(Literal("Leave?"), Answer("yes"), Answer("no"), disableyes: disableYes, disableno: disableNo);
        host.Run(0.4).Click(button);
        // The second click comes while the panel is on its way out. It must not add a second
        // answer, and at this point not even the first has run.
        host.Click(button);
        Assert.Empty(answers);
        Assert.True(panel.Active);
        host.Run(0.4);
        Assert.Equal([answer], answers);
        Assert.False(panel.Active);
    }

    [Fact]
    public void AnExclusiveQuestionStays()
    {
        panel.Init(Literal("First?"), Answer("first"), exclusive: true);
        panel.Init(Literal("Second?"), Answer("second"));
        // While the exclusive question stands, Show completes at once with false. A task left open
        // would make Told null and fail here too.
        Assert.False(Told(panel.Show(Literal("Third?"))));
        Assert.Equal("First?", panel.Content.ToString());
        host.Run(0.4).Click("Yes").Run(0.4);
        Assert.Equal(["first"], answers);
        // The exclusive hold ends with the answer, so an ordinary question is shown again.
        panel.Init(Literal("Fourth?"));
        Assert.Equal("Fourth?", panel.Content.ToString());
    }

    [Fact]
    public void NobodyWaitsForEver()
    {
        var (first, second) = (panel.Show(Literal("First?")), panel.Show(Literal("Second?")));
        Assert.False(Told(first));
        host.Run(0.4).Click("Yes");
        // Yes has been pressed, but the panel is still leaving, so the task is open. The next Init
        // has to complete it with the answer already given, not with false.
        Assert.Null(Told(second));
        panel.Init(Literal("Third?"), Answer("third"));      // cuts the way out short
        Assert.True(Told(second));
        // Replaces "Third?", whose callback is dropped: answers is still empty at the end. Hide
        // then settles the fourth task with false.
        var fourth = panel.Show(Literal("Fourth?"));
        panel.Hide();
        Assert.Equal((false, false), (Told(fourth), panel.Active));
        Assert.Empty(answers);
    }

    [Fact]
    public void WhoeverGaveWayMayAskOn()
    {
        // Runs up to its first await, so "First?" is up before "Other?" displaces it. The false
        // that follows moves the || on to "Second?", which in turn displaces "Other?" and receives
        // the Yes.
        var asking = AskTwice();
        var other = panel.Show(Literal("Other?"));
        host.Run(0.4).Click("Yes").Run(0.4);
        Assert.Equal((false, true), (Told(other), Told(asking)));

        async Task<bool> AskTwice() => await panel.Show(Literal("First?")) || await panel.Show(Literal("Second?"));
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.4)]
    public void OneDoubleClickDoesntAnswerTwoQuestions(double apart)
    {
        panel.Init(Literal("Delete?"), yes: () => panel.Init(Literal("For good?"), yes: Answer("deleted"), careful: true));
        // Clicks the spot where Yes was, not the button. After 0.1 the first question is still
        // leaving; after 0.4 the second is up, but careful still holds its Yes back.
        host.Run(0.6).Click("Yes").Run(apart).Click(host.Place("Yes"));
        host.Run(1);
        Assert.Equal(("For good?", 0), ($"{panel.Content}", answers.Count));
        host.Click("Yes").Run(0.6);
        Assert.Equal(["deleted"], answers);
    }

    [Fact]
    public void WhatCantBeTakenBackCanBeRefusedAtOnceAndGrantedSoon()
    {
        panel.Init(Literal("Delete?"), Answer("deleted"), Answer("kept"), careful: true);
        host.Run(0.1);
        Assert.False(panel.YesButton.IsInteractable);
        // No already works while Yes is held back.
        host.Click("No").Run(0.4);
        Assert.Equal(["kept"], answers);
        panel.Init(Literal("Look?"));
        Assert.True(panel.YesButton.IsInteractable);
        // Careful counts anew for each question: Yes was free for "Look?", is held again here and
        // must be back within 0.55.
        panel.Init(Literal("Delete?"), careful: true);
        host.Run(0.55);
        Assert.True(panel.YesButton.IsInteractable);
    }

    [Fact]
    public void TheKeysAnswerWhatIsSeen()
    {
        host.Stage.Root.Add<FocusManager>().Object.Add<InputTypeHelper>().ForceEnablePointer();
        host.Step();
        Ask("right").Type(Key.Down).Type(Key.Return).Run(0.4);
        Ask("left").Type(Key.Left).Step().Type(Key.Return).Run(0.4);
        Ask("escape").Type(Key.Escape).Run(0.4);
        Assert.Equal(["yes right", "no left", "no escape"], answers);

        // ViewBoard folds the panel away. While it is folded neither Down nor Escape answers or
        // moves the selection; the first Return unfolds it and the second presses Yes.
        Ask("folded").Click("ViewBoard").Run(0.4).Type(Key.Down).Type(Key.Escape);
        Assert.Equal("ViewBoard", host.Stage.Events.Selected?.Name);
        host.Type(Key.Return).Run(0.4).Type(Key.Return).Run(0.4);
        Assert.Equal("yes folded", answers[^1]);

        panel.Init(Literal("For all?"), Answer("yes for all"), Answer("no for all"), careful: true);
        // At 0.4 the careful Yes is not open yet, so Return lands on No. At 0.6 below, Left and
        // Right can reach Yes.
        host.Run(0.4).Type(Key.Return).Run(0.4);
        panel.Init(Literal("For all?"), Answer("yes for all"), Answer("no for all"), careful: true);
        host.Run(0.6).Type(Key.Left).Type(Key.Right).Type(Key.Return).Run(0.4);
        Assert.Equal(["no for all", "yes for all"], answers[^2..]);

        Headless Ask(string question)
        {
            panel.Init(Literal(question), Answer("yes " + question), Answer("no " + question), hideyesno: true);
            return host.Run(0.4);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterTheAnswerTheKeysBelongToWhatLiesBehind(bool quickPanels)
    {
        qvPanelTweener.FastPanelSwitching = quickPanels;
        host.Stage.Root.Add<FocusManager>().Object.Add<InputTypeHelper>();
        var menu = host.Stage.Content.Add("Menu", o => o.Add<KeyboardPanel>()).At(0, 0, 400, 400);
        menu.SendToBack();
        menu.AddPill("Behind", default).At(0, 0, 80, 27);
        panel.Init(Literal("Leave?"), Answer("yes"));
        // Return must answer the panel and not press "Behind". Only after the panel has gone may
        // Right select the menu's pill.
        host.Run(0.4).Type(Key.Return).Run(0.4).Type(Key.Right).Step();
        Assert.Equal(("yes", "Behind"), (Assert.Single(answers), host.Stage.Events.Selected?.Name));
    }

    [Fact]
    public void APanelThatLeavesCantBeFoldedAway()
    {
        panel.Init(Literal("Leave?"), hideyesno: true);
        host.Run(0.4).Click("Yes").Click("ViewBoard").Run(0.4);
        Assert.False(panel.Tweener.Object.Active);
    }

    [Fact]
    public void ThePanelFitsTheQuestionThatReplacesAnother()
    {
        const string question = "A question that is so long that it takes more than one line of the panel, and even more than two of them?";
        panel.Init(Literal(question));
        // Height for the long question asked on a fresh panel. The same question must end at this
        // height when it replaces a short one in the middle of the way in.
        var height = panel.Tweener.Object.Height;
        panel.Init(Literal("Short?"));
        host.Run(0.4);
        panel.Hide();
        host.Run(0.4);
        panel.Init(Literal("Short?"));
        host.Run(0.1);
        panel.Init(Literal(question));
        host.Run(0.4);
        Assert.Equal(height, panel.Tweener.Object.Height);
    }

    [Fact]
    public void TheBoardCanBeLookedAt()
    {
        var clicks = 0;
        host.Stage.Content.AddShape("Board").At(0, 0, 100, 100).OnClick(() => clicks++).Object.SendToBack();
        panel.Init(Literal("Which one?"), exclusive: true, hideYes: true, hideyesno: true);
        // Clicks the board's position, which the panel covers, so the count stays 0. Folded, the
        // board takes the click; unfolded, it is covered again.
        host.Run(0.4).Click(host.Place("Board"));
        Assert.Equal((0, false, true), (clicks, panel.YesButton.Object.Active, panel.NoButton.Object.Active));
        host.Click("ViewBoard").Run(0.4).Click("Board");
        Assert.Equal(1, clicks);
        host.Click("ViewBoard").Run(0.4).Click(host.Place("Board"));
        Assert.Equal(1, clicks);
        panel.Init(Literal("Another one?"));
        Assert.Equal("Another one?", panel.Content.ToString());
    }
}
