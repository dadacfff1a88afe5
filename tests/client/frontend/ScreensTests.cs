namespace Vineyard.Client.Tests.Frontend;

public sealed class ScreensTests
{
    /// <summary>What queues, texts and pictures ask for and nobody has is logged at the start.</summary>
    [Fact]
    public void TheGameStartsWithoutAComplaint()
    {
        using var host = new Headless();
        Screens.Build(host.Stage);
        Assert.Empty(host.Run(1).Errors);
    }
}
