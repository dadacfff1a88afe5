/*
 * Drives the client's message box on a headless stage and checks which message shows, when its
 * button appears and whose answer runs. The constructor adds one box and steps once; each test
 * then shows, hides or clicks, lets time run and reads the box's text and visibility. ShowBlock
 * puts up one message, while Tell queues news that have to be read one by one.
 */
using Vineyard.Client.Look;

namespace Vineyard.Client.Tests.Look;

public sealed class MessageBoxTests : IDisposable
{
    readonly Headless host = new();
    readonly LoadingBlockerManager box;
    int answers;

    public MessageBoxTests()
    {
        box = host.Stage.Content.AddMessageBox();
        host.Step();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Asks for the whole tree, so a hidden parent counts as hidden too.
    /// </summary>
    bool Shown => box.Message.Object.ActiveInTree;

    [Fact]
    public void AMessageOnTopRefusesOthersWithAButtonButNotPlainOnes()
    {
        box.ShowBlock(Literal("first"), Literal("Ok"), () => answers++, delay: 1, forceTop: true);
        host.Expect("Cannot show");
        box.ShowBlock(Literal("second"), Literal("Ok"));
        Assert.Equal("first", box.Message.Content);
        Assert.Contains("Cannot show LoadingBlock, because first", host.Errors.Single().Text, StringComparison.Ordinal);

        // Running 1.1 outlasts the delay of 1, so the button is there to be clicked.
        host.Run(1.1).Click("MessageBox/Button").Run(1);        // the refused one hasn't taken the button away
        Assert.Equal((1, false), (answers, Shown));

        box.ShowBlock(Literal("third"), Literal("Ok"), forceTop: true);
        // Without a button this one is let through even over a forced message, and hiding it
        // leaves the box free for "fourth".
        box.ShowBlock(Literal("waiting"));
        Assert.Equal("waiting", box.Message.Content);
        box.HideBlock();
        box.ShowBlock(Literal("fourth"), Literal("Ok"));
        Assert.Equal("fourth", box.Message.Content);
    }

    [Fact]
    public void NewsQueueUpAndEachIsReadWhateverComesBetween()
    {
        List<string> read = [];
        Tell("first");
        Tell("second");
        // Equal texts share one message: its single click runs both callbacks, hence "first" twice
        // in the list before "second".
        Tell("first");
        box.ShowBlock(Literal("waiting"));
        Assert.Equal("waiting", box.Message.Content);
        box.HideBlock();
        Assert.Equal("first", box.Message.Content);
        host.Run(1);
        box.HideBlock();                                        // whoever ends a wait knows nothing of the news
        box.ButtonClicked();
        box.ButtonClicked();                                    // the second half of a double click
        Assert.Equal("second", box.Message.Content);
        host.Run(1).Click("MessageBox/Button").Run(1);
        Assert.Equal(["first", "first", "second"], read);
        Assert.False(Shown);

        void Tell(string text) => LoadingBlockerManager.Tell(Literal(text), () => read.Add(text));
    }

    [Fact]
    public void AWaitCanBePutAway()
    {
        box.ShowBlock(Literal("waiting"));
        // A wait has no button of its own; one turns up once Patience has passed.
        host.Run(LoadingBlockerManager.Patience + 1).Click("MessageBox/Button").Run(1);
        Assert.False(Shown);
    }

    [Fact]
    public void NothingComesBackAfterAMessageWasHidden()
    {
        // After 1 the panel (0.5) is up but the button (4) is not, so the click does nothing.
        box.ShowBlock(Literal("slow"), Term("Generic/Cancel"), delay: 4, delayPanel: 0.5f);
        host.Run(1);
        box.ButtonClicked();                                    // not there yet
        Assert.True(Shown);
        box.HideBlock();
        // Runs past the moment the hidden message's button was due.
        host.Run(5);
        Assert.False(Shown);
        box.ShowBlock(Literal("plain"));
        host.Run(5);
        Assert.Equal((true, false), (Shown, box.ActionButton.Object.Active));
    }
}
