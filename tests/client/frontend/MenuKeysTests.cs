/*
 * Checks that the menus can be worked without a mouse: one test walks from widget to widget with
 * the arrows and looks for any left out, the other starts a local game with gamepad buttons and
 * the right trigger alone.
 */
using Vineyard.Client.Frontend;
using static Vineyard.Client.Tests.Visit;

namespace Vineyard.Client.Tests.Frontend;

public sealed class MenuKeysTests
{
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
        // Two games are saved before the client starts, so that the list of running games has
        // entries to walk through.
        Save();
        Save();
        using var visit = new Visit();
        var host = visit.Click(way).Host;
        if (Menu.Tab == MenuTab.RunningGames) visit.AwaitList();
        var reached = new List<Selectable> { host.Type(Key.Down).Step(3).Stage.Events.Selected!.Get<Selectable>()! };
        // The list grows while it is walked: each widget adds its neighbours in the four
        // directions that are not in it yet. The walk ends when the last one brings nothing new.
        for (var i = 0; i < reached.Count; i++) reached.AddRange([.. Ways.Select(reached[i].Neighbour).OfType<Selectable>().Except(reached)]);

        // A whole strip does what its first pill does.
        Assert.Empty(host.Stage.Root.AllBelow<Selectable>().Except(reached)
            .Where(widget => widget.IsInteractable && widget.Object.Name != "Strip" && host.Stage.Events.KeysReach(widget.Object))
            .Select(widget => widget.Object.Path));
    }

    [Fact]
    public void AGamepadAloneStartsAGame()
    {
        using var visit = new Visit();
        var (host, input) = (visit.Host, visit.Host.Stage.Input);
        Press(GamepadButton.Down);
        Pull();
        Pull();
        Assert.Equal(MenuTab.NewGame1, Menu.Tab);
        Press(GamepadButton.South);
        // Eight steps at most, so a list without "Computer 1" makes the test fail instead of
        // running forever.
        for (var steps = 0; steps < 8 && host.Stage.Events.Selected?.Name != "Computer 1"; steps++) Press(GamepadButton.Down);
        Press(GamepadButton.South);
        Pull();
        Assert.Equal(2, visit.AwaitGame().Players.Count);

        void Press(GamepadButton button) => host.Type(button).Run(0.6);

        void Pull()
        {
            input.MoveAxis(GamepadAxis.RightTrigger, 1);
            host.Step();
            // The trigger goes back to 0 so that the next pull is a new one and not the same one
            // held.
            input.MoveAxis(GamepadAxis.RightTrigger, 0);
            host.Run(0.6);
        }
    }
}
