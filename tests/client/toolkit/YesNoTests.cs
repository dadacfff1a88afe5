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

    static bool? Told(Task<bool> question) => question.IsCompleted ? question.Result : null;

    Action Answer(string text) => () => answers.Add(text);

    [Theory]
    [InlineData("Yes", false, false, "yes")]
    [InlineData("No", false, false, "no")]
    [InlineData("Yes", true, false, "no")]
    [InlineData("No", false, true, "yes")]
    public void TheAnswerRunsWhenThePanelHasLeft(string button, bool disableYes, bool disableNo, string answer)
    {
        panel.Init("Leave?", Answer("yes"), Answer("no"), disableyes: disableYes, disableno: disableNo);
        host.Run(0.4).Click(button);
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
        panel.Init("First?", Answer("first"), exclusive: true);
        panel.Init("Second?", Answer("second"));
        Assert.False(Told(panel.Show("Third?")));
        Assert.Equal("First?", panel.Content);
        host.Run(0.4).Click("Yes").Run(0.4);
        Assert.Equal(["first"], answers);
        panel.Init("Fourth?");
        Assert.Equal("Fourth?", panel.Content);
    }

    [Fact]
    public void NobodyWaitsForEver()
    {
        var (first, second) = (panel.Show("First?"), panel.Show("Second?"));
        Assert.False(Told(first));
        host.Run(0.4).Click("Yes");
        Assert.Null(Told(second));
        panel.Init("Third?", Answer("third"));      // cuts the way out short
        Assert.True(Told(second));
        var fourth = panel.Show("Fourth?");
        panel.Hide();
        Assert.Equal((false, false), (Told(fourth), panel.Active));
        Assert.Empty(answers);
    }

    [Fact]
    public void TheBoardCanBeLookedAt()
    {
        var clicks = 0;
        host.Stage.Content.AddShape("Board").At(0, 0, 100, 100).OnClick(() => clicks++).Object.SendToBack();
        panel.Init("Which one?", exclusive: true, hideYes: true, hideyesno: true);
        host.Run(0.4).Click("Board");
        Assert.Equal((0, false, true), (clicks, panel.YesButton.Object.Active, panel.NoButton.Object.Active));
        host.Click("ViewBoard").Run(0.4).Click("Board");
        Assert.Equal(1, clicks);
        host.Click("ViewBoard").Run(0.4).Click("Board");
        Assert.Equal(1, clicks);
        panel.Init("Another one?");
        Assert.Equal("Another one?", panel.Content);
    }
}
