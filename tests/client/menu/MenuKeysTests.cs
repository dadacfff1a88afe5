/*
 * Checks that the menu can be worked without a mouse, by arrow keys, shoulder buttons, triggers
 * and the gamepad's face buttons. Some tests ask the widgets directly which neighbour lies in a
 * direction, others type keys on the headless host and read the open tab or the selected object.
 * Time has to run after most inputs, because the menu moves between its pages with an animation.
 */
using Vineyard.Client.Menus;
using static Vineyard.Client.Tests.Visit;

namespace Vineyard.Client.Tests.Menus;

public sealed class MenuKeysTests
{
    /// <summary>
    /// Y points up here: -UnitY is what the Down key stands for.
    /// </summary>
    static readonly Vector2[] Ways = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    [Theory]
    [InlineData("Bar/Front")]
    [InlineData("Bar/New game")]
    [InlineData("Bar/New game", "Ways/Local", "Pool/Guest")]
    [InlineData("Bar/New game", "Ways/Local", "Rules/Change", "Option 1/Switch")]
    [InlineData("Bar/Running")]
    [InlineData("Bar/Expansions")]
    [InlineData("Bar/Options")]
    [InlineData("Bar/Learn")]
    [InlineData("Signpost/FAQs")]
    [InlineData("Signpost/Manual")]
    public void TheArrowsReachAllThatCanBePressed(params string[] way)
    {
        // Two saved games, so that the page of running games has rows to reach.
        Save();
        Save();
        using var visit = new Visit();
        var host = visit.OpenPlace(way).Host;
        // The first Down gives the focus to some widget; the search starts from there.
        var reached = new List<Selectable> { host.Type(Key.Down).Step(3).Stage.Events.Selected!.Get<Selectable>()! };
        // A breadth-first search: the list grows while the loop walks it, and Except keeps out
        // what is already in it, so the loop ends once no widget has a new neighbour.
        for (var i = 0; i < reached.Count; i++)
            reached.AddRange([.. Ways.Select(reached[i].Neighbour).OfType<Selectable>().Except(reached)]);

        // A whole strip does what its first pill does.
        Assert.Empty(host.Stage.Root.AllBelow<Selectable>().Except(reached)
            .Where(widget => widget.IsInteractable && widget.Object.Name != "Strip" && host.Stage.Events.KeysReach(widget.Object))
            .Select(widget => widget.Object.Path));
    }

    [Theory]
    [InlineData("Play/Volume, Play/Speed, Play/Effects, Play/Music, Play/EndTurnByItself, Play/QuickPanels", "Bar/Options")]
    [InlineData("Show/FullScreen, Show/WindowSize, Show/FineLight, Show/BoardLayout, Show/Language, Show/Defaults", "Bar/Options")]
    [InlineData("Pool/You, Pool/Guest, Pool/Computer 1, Pool/Computer 2, Pool/Computer 3, Seats/Rules, Seats/Play",
        "Bar/New game", "Ways/Local", "Pool/Computer 1")]
    [InlineData("Tutorial 0, Tutorial 4", "Bar/Learn")]
    public void DownAndUpLeaveOutNoRow(string names, params string[] way)
    {
        using var visit = new Visit();
        var host = visit.Click(way).Host;
        var rows = names.Split(", ").Select(host.Find).ToList();
        var widget = rows[0].AllBelow<Selectable>().First();
        // Goes down through the rows and back up. Rows A, B, C give Down to B, Down to C, Up to B,
        // Up to A.
        foreach (var (direction, next) in rows.Skip(1).Select(row => (-Vector2.UnitY, row)).Concat(rows.SkipLast(1).Reverse().Select(row => (Vector2.UnitY, row))))
        {
            // The walk goes on from the widget it really landed on, not from the first one in the
            // row, so a sideways drift is carried along. Any widget within the row counts.
            var reached = widget.Next(direction);
            Assert.True(reached?.Object.IsSameOrBelow(next), $"From {widget.Object.Path} the keys lead to {reached?.Object.Path}, not to {next.Path}");
            widget = reached!;
        }
    }

    [Fact]
    public void RightFromTheLastCardDoesNotLeadDownToTheExit()
    {
        using var visit = new Visit();
        // Null means that the key leaves the focus where it is.
        Assert.Null(visit.Click("Bar/New game").Host.Find("Ways/Local").Get<Selectable>()!.Next(Vector2.UnitX));
    }

    [Fact]
    public void ShouldersAndTriggersWalkThroughTheMenuAsTheirSignsSay()
    {
        using var visit = new Visit();
        var host = visit.Click("Bar/New game").Host;
        // No button signs show until a gamepad is used.
        Assert.Empty(host.FindAll("Bar/Hint"));
        // Six presses for five tabs: at the end of the row the last press stays on Credits.
        Assert.Equal("RunningGames Tutorial Options DLC Credits Credits", Walk(6, () => host.Type(GamepadButton.RightShoulder)));
        // Seen from Credits, each sign hangs on the tab its button leads to: LB goes to Profile
        // next, and RT to the expansions, the tab called DLC.
        Assert.Equal(("LB", "RT"), (visit.Read("Bar/Profile/Hint/Button"), visit.Read("Bar/Expansions/Hint/Button")));
        Assert.Equal("Profile Messages", Walk(2, () => host.Type(GamepadButton.LeftShoulder)));
        Assert.Equal("Profile", Walk(1, () => Pull(host, GamepadAxis.LeftTrigger)));
        // The right trigger goes back along the way the right shoulder came, entering at Credits.
        Assert.Equal("Credits DLC Options Tutorial RunningGames NewGame1", Walk(6, () => Pull(host, GamepadAxis.RightTrigger)));

        // Nobody can play alone, and a trigger that was pulled under a question doesn't count afterwards.
        Pull(visit.OpenSeats().Host, GamepadAxis.RightTrigger);
        visit.Click("Pool/Guest");
        Menu.AskToQuit();
        // The trigger is still held when Escape closes the question; the tab must stay, and typing
        // a key takes the button signs away.
        host.Run(0.5).Stage.Input.MoveAxis(GamepadAxis.RightTrigger, 1);
        host.Step().Type(Key.Escape).Run(1);
        Assert.Equal((true, MenuTab.NewGame3, 0), (Menu.Live, Menu.Tab, host.FindAll("Bar/Hint").Count));

        // Join pulls the steps one at a time, so each tab is read right after its own press.
        string Walk(int steps, Action step) => string.Join(' ', Enumerable.Range(0, steps).Select(_ =>
        {
            step();
            host.Step();
            return Menu.Tab;
        }));
    }

    [Fact]
    public void TheFirstGameHasTheFocusThenTheOneThatTakesItsPlaceAndOnlyTheGamepadDeletes()
    {
        Save();
        Save();
        using var visit = new Visit();
        // A gamepad press before the page opens, so that the page gives its focus to a game.
        var host = visit.Host.Type(GamepadButton.Down).Step(2);
        visit.OpenRunning();
        // Noted before the deletion, since Listed changes with it.
        var (first, second) = (Listed.First(), Listed.Last());
        Assert.Equal(host.Find($"RunningGame {first}/Open"), host.Stage.Events.Selected);
        host.Type(GamepadButton.East).Run(0.6);
        Assert.True(YesNoActionPanelManager.Instance.Active);
        host.Type(GamepadButton.South).Run(0.6);        // out of habit, after a slip
        Assert.Equal((false, 2), (YesNoActionPanelManager.Instance.Active, Listed.Count()));
        host.Type(GamepadButton.East).Run(0.6);
        YesNoActionPanelManager.Instance.DoAction1();
        Assert.Equal(host.Run(1).Find($"RunningGame {second}/Open"), host.Stage.Events.Selected);
        // Escape goes back a page where the gamepad's East button would have asked about deleting.
        host.Type(Key.Escape).Run(0.6);
        Assert.Equal((false, MenuTab.NewGame2), (YesNoActionPanelManager.Instance.Active, Menu.Tab));
    }

    [Fact]
    public void AGamepadAloneStartsAGame()
    {
        using var visit = new Visit();
        var host = visit.Host;
        Press(GamepadButton.Down);
        Pull(host, GamepadAxis.RightTrigger);
        Pull(host, GamepadAxis.RightTrigger);
        Assert.Equal(MenuTab.NewGame1, Menu.Tab);
        Press(GamepadButton.South);
        // Eight steps at most, so that a lost focus fails the test instead of hanging it.
        for (var steps = 0; steps < 8 && host.Stage.Events.Selected?.Name != "Computer 1"; steps++)
            Press(GamepadButton.Down);
        Press(GamepadButton.South);
        // With a second player seated the trigger starts the game.
        Pull(host, GamepadAxis.RightTrigger);
        Assert.Equal(2, visit.AwaitGame().Players.Count);

        void Press(GamepadButton button) => host.Type(button).Run(0.6);
    }

    /// <summary>
    /// Half way counts as a pull, and going back to 0.4 must be release enough, or the second of
    /// two pulls in a row would be missed.
    /// </summary>
    static void Pull(Headless host, GamepadAxis trigger)
    {
        host.Stage.Input.MoveAxis(trigger, 0.5f);
        host.Step(3).Stage.Input.MoveAxis(trigger, 0.4f);
        host.Run(0.6);
    }
}
