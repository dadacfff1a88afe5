/*
 * Plays the tutorial lessons through the real menus on a simulated host and checks steps, game
 * state, arrows and where each lesson leads. Lessons 0 to 3 run on panels under TutorialManager, 4
 * to 6 on speech bubbles under TutorialManager2. A test usually calls Begin to open a lesson from
 * the menu and GoTo to click forward, then acts and asserts. Waits tells when the lesson is ready
 * for the next click, and both helpers depend on it. Game, menu and preferences are reached
 * through shared instances, while the Sitting owns the host and is disposed after each case.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using Vineyard.Client.Tutorial;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Tutorial.Show;

namespace Vineyard.Client.Tests.Lessons;

/// <summary>What the lessons do. That every step can be read and points at something is the business of <c>dev tutorial</c>.</summary>
public sealed class LessonTests : IDisposable
{
    readonly Sitting sitting = new();

    public LessonTests()
    {
        OptionsManager.Instance.ChooseSpeed(1);
        // A frame lasts 0.1, which is the grain of all timing here; the reading-time check allows
        // for it in its range.
        Host.FrameTime = 0.1f;
    }

    Headless Host => sitting.Host;
    static bool InMenu => GameHolder.Instance.GetCurrentGameData() == null && MenuManager.Instance.Live;
    static bool Asked => YesNoActionPanelManager.Instance.Active;
    static TutorialManager2 Bubbles => TutorialManager2.Instance;
    /// <summary>
    /// Counts from 0, while TutorialStep counts from 1: step 2 is panel 1. Bubble lessons are
    /// addressed by TutorialStep itself, so the same number means different places in the two
    /// kinds.
    /// </summary>
    static int Panel => GameScreen.TutorialStep - 1;
    /// <summary>
    /// Coins and points as the player's info display shows them, which may trail the game data
    /// while they change.
    /// </summary>
    static (int Coins, float Points) Seen => PlayerInfoController.Instance.GetLargePlayerInfo().Shown is var tally ? (tally.Coins, tally.Points) : default;
    string[] Arrows => [.. Host.Stage.Root.AllBelow<Arrow>().Where(arrow => arrow.Area != null).Select(arrow => arrow.Target!.Name)];

    /// <summary>
    /// True when a click can lead on. A bubble lesson says so through Advance; a panel lesson must
    /// be running and show either the end turn button or a way forward on its panel.
    /// </summary>
    static bool Waits => TutorialManager2.InstanceOrNull is { Advance: true }
        || TutorialManager.InstanceOrNull is { Running: true } panels && (EndTurnButton.Instance.Active || panels.Panel.Forward != null);

    public void Dispose() => sitting.Dispose();

    [Fact]
    public void SunSpaceAndReturnEachGoOnePanelOnAndNothingElseDoes()
    {
        Begin(0);
        Assert.Equal(["Winemaker", "Guest"], Played.Players.Values.Select(player => player.Name));
        Assert.All(Played.Players.Values, player => Assert.Equal((2, 3, 3), (player.Lira, player.AvailableWorkers.Count, player.CardHand.Count)));

        // The second click hits the same spot at once and must not count: the lesson goes from
        // panel 0 to 1, not to 2.
        Host.Click("Bar/Sun").Click(Host.Place("Bar/Sun")).Run(2);
        Assert.Equal((1, ""), (Panel, string.Join(' ', Arrows)));
        // None of these presses leads on, but they bring up the arrow that points at the sun,
        // which was missing before.
        Host.Click(Host.Place("S_GiveATour")).Type(Key.H).Type(Key.Down).Step();
        Assert.Equal((1, "Bar/Sun"), (Panel, string.Join(' ', Arrows)));
        Host.Type(Key.Space).Run(2);
        Assert.Equal((2, "Own/Crew"), (Panel, string.Join(' ', Arrows)));
        Host.Type(Key.Return).Run(2);
        Assert.Equal((3, "Own/Coins"), (Panel, string.Join(' ', Arrows)));

        GoTo(7);
        Assert.Contains(Hand.Cards, card => card.SpecificType == V_Sangiovese);
        // Between panels 7 and 8 the Sangiovese leaves the hand, and the two other cards of the
        // three remain.
        GoTo(8);
        Assert.Equal([S_Planter, O_2Re_2W_5B_5S_2R], Hand.Cards.Select(card => card.SpecificType));
    }

    [Fact]
    public void TheLearnerPlantsHarvestsMakesWineAndPlacesAWorkerThemselves()
    {
        Begin(0);
        GoTo(4).Point(Hand.Cards[0].Object.Centre).Run(0.5);
        Assert.NotNull(Host.Find("Zoom/V_Sangiovese"));

        var seen = new List<(int, int, bool, bool, bool, int, int)>();
        // Panels on which the learner acts by clicking the glowing invitation. Each action leads
        // one panel on, so panel 7 is recorded as 8.
        foreach (var panel in (int[])[7, 8, 9, 16, 17, 18])
        {
            GoTo(panel);
            Host.Click("Invitation/Glow").Until(() => Waits, seconds: 20);
            seen.Add((Panel, Learner.FieldsVine[0].Count, Learner.RedGrapes[1], Learner.RedWines[1], Played.WakeUpChart[0] == Learner.Id, Seen.Coins, Learner.AvailableWorkers.Count));
        }
        // Read down the rows: the vine is planted, the grape appears, the grape turns into wine,
        // the first wake-up place is taken, and a placed worker brings coins from 2 to 4 and
        // workers from 3 to 2. The last action changes none of these values.
        Assert.Equal(
        [
            (8, 1, false, false, false, 2, 3), (9, 1, true, false, false, 2, 3), (10, 1, false, true, false, 2, 3),
            (17, 1, false, true, true, 2, 3), (18, 1, false, true, true, 4, 2), (19, 1, false, true, true, 4, 2),
        ], seen);
    }

    [Fact]
    public void TheSummerLightsOnePlaceAfterAnotherAndLeadsStraightToTheNextLesson()
    {
        Begin(2);
        // Covers panels 2 to 9, as the second argument is a count. The query is lazy and clicks
        // the lesson forward while it is read, so it must be read exactly once, and before
        // GoTo(14).
        var lit = Enumerable.Range(2, 8)
            .Select(panel => string.Join('+', GoTo(panel).FindAll("TutorialHighlight").Select(line => line.GetAbove<BoardAction>()!.Type)));
        Assert.Equal(
            ["S_GiveATour", "S_DrawVineCard", "S_PlayVisitorCard", "S_SellGrapes", "S_PlantVines", "S_BuildStructure", "Gain1Coin", ""], lit.ToList());

        GoTo(14);
        // No end turn button here: Return alone has to lead into lesson 3, without a question in
        // between.
        Assert.False(EndTurnButton.Instance.Active);
        Host.Type(Key.Return).Until(() => GameScreen.Tutorial == 3);
        Assert.True(Preferences.Tutorial(2).On && !Asked);
    }

    [Theory]
    [InlineData(0, "Lesson/Exit")]
    [InlineData(1, "LessonMenu")]
    [InlineData(2, "Lesson/Exit")]
    [InlineData(3, "Escape")]
    [InlineData(4, "LessonMenu")]
    [InlineData(5, "Escape")]
    [InlineData(6, "LessonMenu")]
    public void WhoeverReadsTheLastWordsHasFinishedTheLessonHoweverTheyLeaveIt(int lesson, string way)
    {
        // The two kinds of script count differently: with 10 entries the last words are at 9 in a
        // panel lesson and at 8 in a bubble lesson.
        var last = lesson < 4 ? PanelScripts.All[lesson].Length - 1 : BubbleScripts.Of((TutorialManager2.Chapter)lesson).Length - 2;
        Begin(lesson);
        GoTo(last - 1);
        // One step before the end the lesson must not count as finished, so it is the last step
        // that makes the difference.
        Assert.False(Preferences.Tutorial(lesson).On);
        GoTo(last).Run(1);
        if (way == "Escape")
            Host.Type(Key.Escape);
        else
            Host.Click(way);
        // LessonMenu opens the in-game menu, which has its own Leave. The other two ways bring up
        // the yes/no question.
        Host.Run(1).Click(way == "LessonMenu" ? "InGameMenu/Leave" : "YesNoPanel/Yes").Until(() => InMenu);
        Assert.True(Preferences.Tutorial(lesson).On);
    }

    [Fact]
    public void TheWinterEndsWithAVictoryAndLeadsStraightToAFirstGame()
    {
        Begin(3);
        Assert.All(Played.Players.Values,
            player => Assert.True(player.Buildings[(int)StructureType.MediumCellar] && player.Buildings[(int)StructureType.LargeCellar]));
        GoTo(16).Run(4);
        Assert.Equal(["22", "19"], Host.FindAll("EndScreen/Points/Number").Select(number => number.Get<Text>()!.Content));
        Host.Type(Key.Return).Until(() => InMenu).Run(2);
        Assert.Equal(["Winemaker", "Pino (Easy)"], NewGameSetupManager.Instance.GetMenuPlayers().OfType<MenuPlayer>().Select(player => player.Name));
        Assert.True(Preferences.Tutorial(3).On);
        // The setup must be playable by keys alone: Down reaches Play and Return starts a local
        // game.
        Host.Type(Key.Down).Step(3);
        Assert.Equal("Play", Host.Stage.Events.Selected?.Name);
        Host.Type(Key.Return).Until(() => GameHolder.Instance.GetCurrentGameData() is { Data.MetaGameInfos.GameType: GameType.Local });
    }

    [Fact]
    public void AClickCountsOnceAndOnlyAfterTheReadingTime()
    {
        Begin(4);
        // Two clicks in a row may lead only to step 2.
        Click().Click(Host.Stage.Screen.Size / 2).Until(() => GameScreen.TutorialStep == 2);
        var shownAt = Host.Stage.Clock.Time;
        // The click and the key come before the reading time is over. They must be ignored, not
        // saved up, which is why the step is checked again two seconds after Advance.
        Click().Type(Key.Space).Until(() => Bubbles.Advance);
        Assert.InRange(Host.Stage.Clock.Time - shownAt - Bubbles.ReadingTime(Bubbles.Bubble.Said), -0.15, 0.25);
        Host.Run(2);
        Assert.Equal(2, GameScreen.TutorialStep);

        // Keys that are meant for what lies over the lesson stay there.
        Host.Type(Key.Escape).Run(1).Type(Key.Space).Click("YesNoPanel/No").Run(2);
        Assert.Equal(2, GameScreen.TutorialStep);
        // Now that the bubble may advance, a single Return is enough.
        Host.Type(Key.Return).Run(6);
        Assert.Equal(3, GameScreen.TutorialStep);

        GoTo(7);
        Assert.Equal("These are your stars. ...", Bubbles.Bubble.Said);
        GoTo(8);
        Assert.Equal("These are your stars. You place them in the regions on this map.", Bubbles.Bubble.Said);
    }

    [Fact]
    public void AStepCanWaitForAPlayersMoveOrAnEventAndALessonCanRunByItself()
    {
        Begin(4);
        var turn = new InteractionPlayerTurnCommand(Learner.Id, NONE, false);
        var ended = "";
        Bubbles.OnInteraction(Learner.Id).Done(() => ended += "own ");
        Bubbles.OnAnyInteraction().Done(() => ended += "any ");
        Bubbles.OnEventTriggered(TutorialManager2.EventType.None).Done(() => ended += "event");
        // The rival's turn settles only "any". The learner's first turn settles "own", and the
        // second adds nothing, since each wait is over once met. Hence the order "any own event".
        foreach (var command in (ICommand[])[turn with { PlayerId = Rival.Id }, turn, turn])
            Bubbles.OnCommand(command);
        Bubbles.EventTriggered(TutorialManager2.EventType.None);
        Assert.Equal("any own event", ended);

        // From here one click is enough: the lesson runs on to step 4 by itself.
        Bubbles.ClickToContinueAutomatically = true;
        Click().Until(() => GameScreen.TutorialStep == 4);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnTheExtendedBoardCoinsAndPointsChangeOneAtATime(bool wide)
    {
        DesktopViewManagerX.Instance.ToggleDesktopView(wide);
        Begin(4);
        Assert.Equal(wide, Wide);
        List<(int, float)> seen = [Seen];
        // Looks after every frame and adds a pair only if it differs from the last. Two changes in
        // one frame would appear as a single jump and fail the list below, where neighbours differ
        // by one coin or one point.
        Host.Stepped += () => seen.AddRange(new[] { Seen }.Where(now => now != seen[^1]));
        GoTo(26);
        Assert.Equal([(5, 0), (6, 0), (5, 0), (4, 0), (3, 0), (3, 1), (3, 2)], seen);
        Assert.Equal((1, 5, false), (Played.StarsInRegions[3][Learner.Id], Learner.Stars, Learner.HasAnyWine()));
    }

    [Fact]
    public void OneSpecialWorkerCanBeTrainedAndOnePlacedAndYesLeadsOnToTheStructures()
    {
        Begin(5);
        Assert.Single(GoTo(7).FindAll($"Answer {(int)WorkerType.Chef}"));
        foreach (var step in (int[])[11, 13])
            Assert.True(GoTo(step).Find("WorkerSelector/Farmer").Get<Selectable>()!.Interactable);
        GoTo(15);
        // The end of lesson 5 asks whether to go on. Waiting for Waits as well as the lesson
        // number makes sure that lesson 6 is ready for GoTo.
        Click().Until(() => Asked).Run(1).Click("YesNoPanel/Yes").Until(() => GameScreen.Tutorial == 6 && Waits);

        GoTo(6);
        Assert.Equal((8, T_Ristorante), (Seen.Coins, SelectCardController.Instance.Card!.SpecificType));
        GoTo(7);
        // The eight coins shown a step earlier are gone and the Ristorante stands on the learner's
        // board, once.
        Assert.Equal((0, 1), (Seen.Coins, Host.FindAll("Own/Structure0/T_Ristorante").Count));
        GoTo(25);
        Click().Until(() => InMenu);
        Assert.True(Preferences.Tutorial(5).On && Preferences.Tutorial(6).On);
        Assert.All(Preferences.LorvaneOptions, option => Assert.False(option.On));
        // A finished lesson leaves no game behind in the holder.
        Assert.Empty(GameHolder.Instance.Games);
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(1, 1)]
    [InlineData(3, 15)]
    [InlineData(4, 9)]
    [InlineData(4, 23)]
    [InlineData(5, 11)]
    [InlineData(6, 6)]
    public void ALessonThatIsLeftInMidStepLeavesNothingToItsSecondStartOrToAGame(int lesson, int step)
    {
        // Leaves the lesson twice, because what the first start left behind would show in the
        // second.
        for (var starts = 0; starts < 2; starts++)
        {
            Begin(lesson);
            GoTo(step);
            // After the click only 0.7 passes, so the lesson is left while the step is still under
            // way, not at a resting point.
            Click().Run(0.7).Click("LessonMenu").Run(0.5).Click("InGameMenu/Leave").Until(() => InMenu).Run(2);
            Assert.True(MenuManager.Instance.IsOpen(MenuTab.Tutorial));
        }
        Assert.Equal(lesson == 3, Preferences.Tutorial(lesson).On);      // there the click has brought the last panel
        SaveFiles.Settle();
        Assert.Empty(Directory.EnumerateFiles(UserData.Folder, "*.gam*", SearchOption.AllDirectories));

        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // In a real game nothing may still be drawn on the tutorial's layer. The checks that
        // follow make sure that the board and the plan can be reached, not only seen.
        Assert.DoesNotContain(Host.Run(2).Stage.Root.AllBelow<Graphic>(), graphic => graphic.Object.IsSameOrBelow(Layers.Of(Layer.Tutorial)));
        Assert.Equal((false, Season.Summer), (GameScreen.InTutorial, SeasonsManager.Instance.Season));
        Assert.NotNull(Host.Reach(Host.Find("S_GiveATour/Place")));
        Host.Click("PlanButton").Run(1);
        Assert.Equal(1, Host.Find("Plan/Mat").Scale);
        Assert.NotNull(Host.Reach(Host.Find("Mat/Close")));
        Assert.NotEmpty(Host.FindAll("Mat/Head"));
    }

    [Fact]
    public void ABubbleThatAsksHasTwoButtonsUntilOneIsPressed()
    {
        var script = BubbleScripts.Of(TutorialManager2.Chapter.SpecialWorkers);
        var (first, heard) = (script[1], new List<string>());
        // Replaces an entry in the array the lesson itself reads. The with expressions make
        // copies, so first stays as it was and can be put back; without the finally, later tests
        // would meet these callbacks.
        script[1] = first with { Says = first.Says! with { Confirm = () => heard.Add("yes"), Cancel = () => heard.Add("no") } };
        try
        {
            Begin(5);
            Host.Click("Speech/Cancel");
            Assert.Equal(["no"], heard);
            Assert.False(Bubbles.Bubble.Buttons.Active);
        }
        finally
        {
            script[1] = first;
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData("{ \"Players\": ")]
    public void ALessonThatCannotBeReadLeadsBackToTheMenuAndSaysSo(string? content)
    {
        // Points the lessons at a folder without files. The null case leaves it empty; the other
        // writes JSON that breaks off.
        LessonGames.Folder = Directory.CreateDirectory(Path.Combine(UserData.Folder, "lessons")).FullName;
        if (content != null)
            File.WriteAllText(Path.Combine(LessonGames.Folder, LessonGames.FileName(5)), content);
        Host.Expect("");
        // Started directly, because Begin would wait for a lesson that never becomes ready.
        TutorialMenuManager2.StartTutorial(5);
        Host.Until(() => LoadingBlockerManager.Instance.Active).Run(1);
        Assert.Contains(Host.Stage.Root.AllBelow<Text>(), text => text.Words.TermName == "Errors/TutorialMissing");
        // Once the message is dismissed, the menu has to take clicks again.
        Host.Type(Key.Return).Run(1).Click("Bar/Learn");
    }

    [Fact]
    public void TheWalkHoldsTheMenuUntilItIsLeftAndThenBeginsAnew()
    {
        // The number of steps taken before the walk is closed. Each round expects to count from
        // Intro again, so a walk that resumed where it was left would fail in the second round or
        // later.
        foreach (var stops in (int[])[0, 1, 2, 3, 4])
        {
            Host.Run(1).Click("Bar/Learn").Run(1).Click("Action 0").Run(1);
            var walk = LorvaneSetupTutorialManager.Instance;
            Assert.Null(Host.Reach(Host.Find("Bar/Options")));
            // Continue makes the first step, and the click right after it must be ignored.
            if (stops > 0)
                Host.Click("Setup walk/Continue").Click(Host.Stage.Screen.Size / 2);      // too early
            // Starts at 1 because Continue has made one step: for stops = 3 two more clicks
            // follow, each only when the walk is armed.
            for (var i = 1; i < stops; i++)
                Host.Until(() => walk.Armed).Click(Host.Stage.Screen.Size / 2);
            Assert.Equal(LorvaneSetupTutorialManager.Step.Intro + stops, walk.CurrentStep);
            if (stops == 4)
                Assert.Equal("Settings/LorvaneOption0", NewGameSetupManager.Instance.Rules.Words.TermName);
            Host.Click("Setup walk/Close");
        }
        // The walk shows its own rules text at step 4; closing it must bring back the summary of
        // the settings.
        Assert.Equal(CustomGameSettingsManager.Summary, NewGameSetupManager.Instance.Rules.Words);
        Assert.False(Preferences.ExtendedBoard.On);
        Host.Run(1).Click("Bar/Learn").Run(1).Click("Action 0").Run(1).Click("BaseFirst").Until(() => Waits, seconds: 20);
        Assert.Equal(0, GameScreen.Tutorial);
    }

    /// <summary>
    /// Returns only when the lesson takes clicks; a click before that would be lost.
    /// </summary>
    void Begin(int lesson) => Host.Run(1).Click("Bar/Learn").Run(1).Click($"Tutorial {lesson}").Until(() => Waits, seconds: 20);

    /// <summary>
    /// Panel lessons go on by the sun, bubble lessons by a click anywhere, here in the middle of
    /// the screen.
    /// </summary>
    Headless Click() => Host.Click(TutorialManager.InstanceOrNull is { Running: true } ? Host.Place("Bar/Sun") : Host.Stage.Screen.Size / 2);

    /// <summary>
    /// Goes forward only: if the lesson is already at or past the step, nothing is clicked and just
    /// 0.5 passes. In panel lessons step is compared with Panel, otherwise with TutorialStep.
    /// </summary>
    Headless GoTo(int step)
    {
        while ((TutorialManager.InstanceOrNull is { Running: true } ? Panel : GameScreen.TutorialStep) < step)
            Click().Until(() => Waits, seconds: 20);
        return Host.Run(0.5);
    }
}
