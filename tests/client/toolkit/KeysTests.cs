/*
 * Checks which action of the game screen a key triggers through ShortcutManager, and when the key
 * belongs to something else. GameScreen implements the target interface by adding a word to Done
 * for every call, and its settable properties switch which keys count. The tests type through the
 * headless host and compare the words. The later ones add a button or a text field, since Return
 * must serve these before it ends the turn.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Look;
using Vineyard.Client.Table;

namespace Vineyard.Client.Tests;

/// <summary>The keys of the game screen.</summary>
public sealed class KeysTests : IDisposable
{
    readonly Headless host = new();

    public void Dispose() => host.Dispose();

    sealed class GameScreen : IShortcutTarget
    {
        public List<string> Done { get; } = [];
        public int? Tutorial { get; set; }
        public bool GameShown { get; set; } = true;
        public bool HasExpansion { get; set; }
        /// <summary>
        /// The ids differ in their first number. The local player is the second of the three, so a
        /// shortcut to the own plan can be told from one to the first player's.
        /// </summary>
        public IReadOnlyList<Guid> Players { get; } = [.. Enumerable.Range(1, 3).Select(i => new Guid(i, 0, 0, new byte[8]))];
        public Guid LocalPlayer => Players[1];

        public void AdvanceTutorial() => Done.Add("tutorial");
        public void ShowPlan(Guid player) => Done.Add("plan " + Players.ToList().IndexOf(player));
        public void ShowSeason(Season season) => Done.Add(season.ToString());
        public void ToggleMap() => Done.Add("map");
        public void ShowParentCards() => Done.Add("parents");
        public void EndTurn() => Done.Add("end");
        public void ShowScores() => Done.Add("scores");
        public void ShowChat() => Done.Add("chat");
        public void ToggleHistory() => Done.Add("history");
        public void ToggleGlossary() => Done.Add("glossary");
        public void Undo() => Done.Add("undo");
    }

    [Fact]
    public void TheKeysOfTheGameScreen()
    {
        var screen = new GameScreen();
        host.Stage.Root.Add(new ShortcutManager(screen));
        // Digit1 shows the own plan, index 1, and the next digits the others in order. Digit4 has
        // no player left and does nothing.
        Assert.Equal("plan 1, plan 0, plan 2", Press(Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4));
        Assert.Equal("Spring, Summer, Fall, Winter", Press(Key.F1, Key.F2, Key.F3, Key.F4, Key.I));
        screen.HasExpansion = true;
        Assert.Equal("Spring, Summer, Fall, Winter, map", Press(Key.F1, Key.F2, Key.F3, Key.F4, Key.I));
        Assert.Equal("plan 1, parents, end, scores, chat, history, glossary, undo",
            Press(Key.Space, Key.P, Key.Return, Key.Tab, Key.C, Key.H, Key.G, Key.Backspace));

        // While Tutorial has a value, the usual actions are off. At 4, Space and Return advance it
        // instead, and H stays without effect.
        screen.Tutorial = 3;
        Assert.Equal("", Press(Key.Space, Key.Return, Key.H));
        screen.Tutorial = 4;
        Assert.Equal("tutorial, tutorial", Press(Key.Space, Key.Return, Key.H));
        (screen.Tutorial, screen.GameShown) = (null, false);
        Assert.Equal("", Press(Key.Space));

        string Press(params Key[] keys)
        {
            // Clearing first makes the result cover these keys alone; a key without effect leaves
            // no word.
            screen.Done.Clear();
            foreach (var key in keys)
                host.Type(key);
            return string.Join(", ", screen.Done);
        }
    }

    [Fact]
    public void ReturnPressesWhatIsSelectedInPlaceOfEndingTheTurn()
    {
        var (screen, clicks) = (new GameScreen(), 0);
        host.Stage.Root.Add(new InputTypeHelper()).Object.Add<TabSelect>();
        host.Stage.Root.Add(new ShortcutManager(screen));
        var button = host.Stage.Content.AddShape("Undo").At(0, 0, 50, 50).OnClick(() => clicks++);
        // A click with the pointer doesn't leave the button selected, so Return ends the turn.
        host.Click("Undo").Type(Key.Return);
        Assert.Equal((1, "end"), (clicks, string.Join(", ", screen.Done)));
        button.TakeSelection();
        host.Type(Key.Return);
        Assert.Equal((2, 1), (clicks, screen.Done.Count));

        // TabSelect is on the stage too. Had Tab selected the button, Return would have made a
        // fourth click and not a second "end".
        host.Click("Undo").Type(Key.Tab).Type(Key.Return);      // a look at the scores selects nothing
        Assert.Equal((3, "end, scores, end"), (clicks, string.Join(", ", screen.Done)));
    }

    [Fact]
    public void ReturnThatSendsAMessageDoesntEndTheTurn()
    {
        var screen = new GameScreen();
        host.Stage.Root.Add(new ShortcutManager(screen));
        var field = host.Stage.Content.AddField("Message");
        // The field is gone while its Return is still being handled. The shortcut must not take
        // the key for a free one just because no field has the focus any more.
        field.Submitted += _ => field.Object.Destroy();
        host.Step().Click("Message").Type("Your turn").Type(Key.Return);
        Assert.Empty(screen.Done);
    }
}
