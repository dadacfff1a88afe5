/*
 * Checks the options screen from both ends: what its controls show and what the options do to
 * sound, animations and window. Start builds the screens in a headless host and opens the options,
 * and Restart does it again after dropping the old host, so that only stored values carry over.
 * Shown and InForce put the two views into strings that can be compared as a whole. Much of what
 * they read is static state, so a test leans on a new host loading its values from the
 * preferences.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Settings;

namespace Vineyard.Client.Tests.Settings;

public sealed class OptionsTests : IDisposable
{
    /// <summary>
    /// Not readonly, because Restart puts a new host here. Find, Shown and InForce read the field
    /// anew and so follow it.
    /// </summary>
    Headless host = Start();

    public void Dispose() => host.Dispose();

    static Headless Start()
    {
        var host = new Headless();
        Screens.Build(host.Stage);
        host.Run(0.5);
        return host.Click("Bar/Options").Run(1);
    }

    /// <summary>Ends the program without a word and starts it again.</summary>
    void Restart()
    {
        host.Dispose();
        host = Start();
    }

    T Find<T>(string name) where T : Component => host.Stage.Root.Find<T>("Options/" + name);

    /// <summary>The options as the screen shows them.</summary>
    string Shown => string.Join(' ',
    [
        Find<Slider>("Volume/Slider").Value, Find<Choice>("Speed/Choice").Value, Find<Choice>("BoardLayout/Choice").Value,
        Find<Dropdown>("WindowSize/List").Caption!.Content,
        .. Switches.Select(name => Find<Switch>(name + "/Switch").On ? "on" : "off"),
    ]);

    /// <summary>What they do to the program.</summary>
    string InForce => string.Join(' ',
    [
        host.Stage.Sound.Volume, host.Stage.Sound.Voices.Any(voice => voice.Playing && voice.Name.StartsWith("music/", StringComparison.Ordinal)),
        AnimationManager.TimeScale, qvTransitionQueueManager.Speed, ParameterHolder.GUIMovementDuration, qvPanelTweener.FastPanelSwitching,
        Rotate.HighQuality, DesktopViewManagerX.DesktopViewEnabled, host.Stage.Window.Size, host.Stage.Window.FullScreen,
    ]);

    /// <summary>
    /// The order here is the order of the on and off words at the end of Shown, so a change here
    /// means changing Defaults and the expected text in the test as well.
    /// </summary>
    static readonly string[] Switches = ["Effects", "Music", "EndTurnByItself", "QuickPanels", "FullScreen", "FineLight"];
    const string Defaults = "20 1 0 1280 x 720 on on off off off on";

    [Fact]
    public void AllOptionsAreKeptWhenTheProgramIsKilledAndGoBackTogether()
    {
        Assert.Equal(Defaults, Shown);
        // Taken before any change, both to prove that each effect moves and to compare with after
        // the reset.
        var first = InForce.Split(' ');
        Find<Slider>("Volume/Slider").Value = 7;
        Find<Choice>("Speed/Choice").Value = 2;
        Find<Choice>("BoardLayout/Choice").Value = 1;
        host.Click("WindowSize/List").Click("Entry 0");
        foreach (var name in Switches)
            host.Click(name + "/Switch");
        const string changed = "7 2 1 1920 x 1080 off off on on on off";
        Assert.Equal(changed, Shown);

        Restart();
        // The stored window size is checked first. Then the test gives it to the new headless
        // window itself, and one frame lets the screen take it up.
        Assert.Equal((1920, 1080, true), (Preferences.WindowWidth.Value, Preferences.WindowHeight.Value, Preferences.FullScreen.On));
        (host.Size, host.FullScreen) = ((1920, 1080), true);
        host.Step();
        Assert.Equal(changed, Shown);
        // Volume step 7 of 20 gives 0.35, and speed step 2 gives the other two numbers.
        Assert.Equal((0.35f, 1.6f, 0.22f), (host.Stage.Sound.Volume, qvTransitionQueueManager.Speed, ParameterHolder.GUIMovementDuration));

        // Pairs the effects before and after by position. Since all options were changed, a pair
        // that is still equal means an option without effect.
        Assert.DoesNotContain(first.Zip(InForce.Split(' ')), pair => pair.First == pair.Second);

        host.Click("Defaults/Reset").Run(1).Click("YesNoPanel/Yes").Run(1);
        Assert.Equal((Defaults, string.Join(' ', first)), (Shown, InForce));
    }

    /// <summary>
    /// The volume is stored as a fraction and turned back into a step on reading, for example 7 to
    /// 0.35 to 7. Cutting off instead of rounding could land one step lower.
    /// </summary>
    [Fact]
    public void TheVolumeSliderStandsWhereItStoodAtEveryStep()
    {
        for (var step = 0; step <= OptionsManager.VolumeSteps; step++)
        {
            OptionsManager.Instance.SetVolume(step);
            PPrefs.Reload();
            OptionsManager.Instance.ToggleAutoConfirm(false);       // the screen follows any change
            Assert.Equal(step, Find<Slider>("Volume/Slider").Value);
        }
    }

    /// <summary>
    /// Flights are a duration factor and shrink as transitions, a speed, grows. Movement is about
    /// 0.35 divided by transitions, for example 0.35 / 1.6 = 0.22. Step 99 has numbers of its own,
    /// and an unknown step such as 7 falls back to those of step 1.
    /// </summary>
    [Theory]
    [InlineData(0,  1.5f,       0.7f, 0.5f)]
    [InlineData(1,  1,          1,    0.35f)]
    [InlineData(2,  0.6666667f, 1.6f, 0.22f)]
    [InlineData(3,  0.5f,       3.2f, 0.11f)]
    [InlineData(4,  0.01f,      160,  0.0022f)]
    [InlineData(99, 0.01f,      50,   0.0001f)]
    [InlineData(7,  1,          1,    0.35f)]
    public void SpeedStepsSetWhatMoves(int step, float flights, float transitions, float movement)
    {
        OptionsManager.SetSpeed(step);
        Assert.Equal((flights, transitions, movement), (AnimationManager.TimeScale, qvTransitionQueueManager.Speed, ParameterHolder.GUIMovementDuration));
    }

    [Fact]
    public void KeysServeBesideThePointer()
    {
        host.Click("WindowSize/List").Type(Key.Escape).Run(1);
        Assert.Null(Find<Dropdown>("WindowSize/List").List);
        Assert.Equal(Defaults, Shown);      // only the list has closed

        host.Type(Key.Tab).Step();
        Assert.Equal("Volume", host.Stage.Events.Selected?.Parent?.Name);
        host.Type(Key.Down).Step(3);
        Assert.Equal("Speed", host.Stage.Events.Selected?.Parent?.Name);
    }

    /// <summary>
    /// The first change comes from outside the screen and the switch must follow it silently. The
    /// click after it is what makes the one click sound.
    /// </summary>
    [Fact]
    public void ASwitchElsewhereMovesThisOneToo()
    {
        OptionsManager.Instance.ToggleMusic(false);
        Assert.False(Find<Switch>("Music/Switch").On);
        host.Click("Music/Switch");
        Assert.Single(host.Stage.Sound.Voices, voice => voice.Name == "effects/Click" && voice.Playing);
    }
}
