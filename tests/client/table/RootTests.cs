/*
 * Drives the whole table screen through a headless host and checks what a player would see or be
 * able to click. The constructor field brings a sitting to the worker placement question, and the
 * tests then reach the running managers through their static Instance properties. A test typically
 * triggers something, lets simulated time pass with Host.Run or Host.Step, and only then asserts,
 * because movement, fading and reachability change over frames.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using static Vineyard.Client.Table.BackgroundFadeManager;

namespace Vineyard.Client.Tests.Table;

public sealed class RootTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new object for each test, so no test inherits the state another has left in
    /// its sitting; Dispose ends it afterwards.
    /// </summary>
    readonly Sitting sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();

    Headless Host => sitting.Host;

    public void Dispose() => sitting.Dispose();

    [Fact]
    public void TheSunPulsesOnlyWhileArmedAndTwoFastClicksConfirmOnce()
    {
        var (sun, confirmed) = (EndTurnButton.Instance, 0);
        var rays = sun.Button.Object.Children[0];
        Host.Run(1);
        Assert.Equal(1, rays.Scale);

        sun.Activate(Sitting.Id(0), () => confirmed++);
        Host.Point("Bar/Sun").Run(0.4);
        Assert.InRange(rays.Scale, 1.01f, 1.2f);
        // No time is run between the clicks, so the second arrives right behind the first. A count
        // of 1 shows that it doesn't confirm again, and a scale of exactly 1 that the pulse has
        // ended.
        Host.Click(sun.Button).Click(sun.Button).Run(1);
        Assert.Equal((1, 1f), (confirmed, rays.Scale));
    }

    [Theory]
    [InlineData("C2AEndTurn", false)]
    [InlineData("CardDrawWarning", true)]
    public void APromptSlidesInAndGoesOnRunningOnlyWhenItIsTooLong(string term, bool runs)
    {
        var line = Host.Find("Prompt/Label");
        CallToActionController.Instance.SetCAllToAction(term);
        // Taken before any frame runs, so the slide is measured from where the prompt enters. It
        // must travel more than 150 to the left within the second.
        var start = line.Centre.X;
        Host.Run(1);
        Assert.True(line.Centre.X < start - 150);

        // One position per frame for 300 frames. A prompt that fits gives a single distinct X; a
        // long one moves left, so an X greater than the one before it can only be the jump back to
        // the right.
        var places = Enumerable.Range(0, 300).Select(_ => Host.Step().Place("Prompt/Label").X).ToList();
        Assert.Equal(runs, places.Distinct().Count() > 1);
        Assert.Equal(runs, places.Zip(places.Skip(1)).Any(step => step.Second > step.First));       // and comes round again
    }

    [Fact]
    public void ATooltipComesAfterHalfASecondOfRestAndStaysInsideTheWindow()
    {
        var tooltips = TooltipManager.Instance;
        var place = Host.Run(1).Place("SoundButton");
        // Each pass shifts the pointer by one unit, so the rest starts only after the last move.
        // The checks then fall at 0.3 and 0.7 seconds, on either side of the half second.
        for (var i = 0; i < 10; i++)
            Host.Point(place + new Vector2(i % 2, 0));
        Host.Run(0.3);
        Assert.False(tooltips.Shown);
        Host.Run(0.4);
        Assert.True(tooltips.Shown);
        Assert.InRange(Host.Find("Tooltips/Box").Corner(1, 0).X, 0, Host.Stage.Screen.Width);
        Host.Click("SoundButton").Run(1);
        Assert.False(tooltips.Shown);       // nor does it come back over what a click has opened
        Host.Point("Bar/Prompt").Run(1);
        Assert.False(tooltips.Shown);
    }

    [Fact]
    public void TheBoardStaysDimmedForItsLastCallerAndADecisionKeepsTheBarAtHand()
    {
        var (fade, plan, decision) = (BackgroundFadeManager.Instance, new object(), new object());
        var sun = EndTurnButton.Instance.Button;
        // Added twice but removed once below: a caller must count once per mode, or the menu would
        // stay out of reach at the end.
        fade.AddCaller(plan, Mode.View);
        fade.AddCaller(plan, Mode.View);
        Assert.Null(Host.Run(1).Reach(sun));

        // The new caller comes in before the old one goes, so the board has a caller throughout.
        // Decision mode frees the sun but still covers the menu.
        fade.AddCaller(decision, Mode.Decision);
        fade.RemoveCaller(plan, Mode.View);
        Assert.NotNull(Host.Run(1).Reach(sun));
        Assert.Null(Host.Reach(TableButtons.Instance.Menu));

        fade.RemoveCaller(decision, Mode.Decision);
        Assert.NotNull(Host.Run(1).Reach(TableButtons.Instance.Menu));
    }

    [Fact]
    public void EveryBannerSaysItsWordsAndGoes()
    {
        var (overlays, player) = (GameOverlaysManager.Instance, Sitting.Root.ActiveLocalPlayer);
        (Func<Promise> Show, string Says)[] banners =
        [
            (() => overlays.DoStartAnimation([.. Sitting.Live.Players.Values]), "Ada|Pino (easy)"),
            (() => overlays.DoTurnAnimation(player, PlayerColour.Of(0)), "Ada"),
            (() => overlays.DoRoundAnimation(Words.Literal("3")), "Year 3"),
            (overlays.DoEndGameAnimation, Words.Term("Game/Ended").ToString()),
        ];
        foreach (var (show, says) in banners)
        {
            var gone = show();
            // The words are read one second in, while the banner still stands. After the promise
            // resolves, one more frame is allowed for the banner to leave the scene.
            Assert.Equal(says, string.Join('|', Host.Run(1).Find("Overlays").AllBelow<Text>().Select(text => text.Content)));
            Assert.Empty(Host.Until(() => gone.IsResolved).Step().FindAll("Overlays/Banner"));
        }
    }

    [Fact]
    public void EachVariantOfTheBoardCanBeSetOut()
    {
        var (background, board) = (BackgroundManager.Instance, BoardActionController.Instance);
        (Action Show, int Places, bool OneSeason)[] variants =
        [
            (background.ShowLorvaneMobile, 16, true), (background.ShowLorvaneDesktop, 16, false),
            (background.ShowBaseMobile, 12, true), (background.ShowBaseDesktop, 12, false),
        ];
        foreach (var (show, places, oneSeason) in variants)
        {
            show();
            Host.Run(0.5);
            // Places in the yard are left out of the count. Shown holds the single visible season
            // in the mobile variants and is null in the desktop ones, where no single season is
            // picked.
            Assert.Equal((places, oneSeason), (board.Actions.Count(action => !action.Place.InYard), background.Shown != null));
        }
    }

    [Fact]
    public void TheBlockerLetsOnlyTheMenuAndFasterThrough()
    {
        Sitting.Root.ShowSkipAnimationsButton();
        Sitting.Root.BlockInput(true);
        Host.Run(1);
        Assert.Null(Host.Reach(ActionBar.Instance.Undo));
        Host.Click(ActionBar.Instance.Faster).Click(TableButtons.Instance.Menu);
        // Each half proves one click came through: Faster brings Times.D below 0.01, and the menu
        // leaves the root covered.
        Assert.True(Times.D < 0.01f && Sitting.Root.Covered);
    }
}
