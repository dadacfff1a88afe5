/*
 * Builds the two pages on which a new game is begun. AddWays offers a local, a ranked and a casual
 * game, and leaves it to RankedButtons to swap the buttons for entering and leaving the queue.
 * AddSeats takes the usual setup page and changes its levels and rules, with ticks that write
 * straight to the preferences.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>A new game in the older menus: three ways into one, and seats beside which the two rules stand that could be chosen.</summary>
public static class OlderNewGame
{
    static MenuManager Menu => MenuManager.Instance;

    public static void AddWays(SceneObject page)
    {
        var sheet = page.AddSheet("Ways").CentredAt(0, -20, 330, 236, 0.5f, 0.5f);
        sheet.AddHeading(Term("NewGame/Title"));
        AddWay("Local", "Matchmaking/Local Game", "screen", 0).Clicked += NewGameManager.LocalClicked;
        var enter = AddWay("Ranked", "Matchmaking/Ranked Game", "victory-point", 1);
        var exit = AddWay("LeaveQueue", "Matchmaking/StopSearch", "close", 1).Hidden();
        AddWay("Casual", "Matchmaking/Casual Game", "friend", 2).Clicked += () => ParentalLockManager.Guard(true, InitCustomGame);
        // Both buttons share one handler. Whether there is a server is asked once, while the page
        // is built.
        foreach (var ranked in new[] { enter, exit })
            ranked.OnClick(NewGameManager.RankedGameClicked).Interactable = Menu.Server != null;
        page.Add(new RankedButtons(enter, exit));

        Button AddWay(string name, string term, string icon, int line) =>
            sheet.AddLargePill(name, Term(term), icon, 290, 48, gold: false).At(20, 50 + 58 * line, 290, 48);
    }

    public static void AddSeats(SceneObject page)
    {
        var (names, difficulties) = (ParameterHolder.Instance.AINames, ParameterHolder.Instance.AIDifficulties);
        var setup = page.AddNewGameSetup();
        // A level needs a name and a difficulty, so the shorter list sets the count: 4 names and 3
        // difficulties give levels 0 to 2.
        setup.Levels = () => Enumerable.Range(0, Math.Min(names.Count, difficulties.Count));
        setup.AcceptAIvsAI = true;
        var rules = page.Find("Desk/Rules")!;
        // Has to run before the two rules are added, or it would hide them as well.
        foreach (var part in rules.Children)
            part.Active = false;
        AddRule("Shuffle", "Settings/ShufflePlayers", Preferences.Shuffle, 0);
        AddRule("Brambling", "Settings/Brambling", Preferences.Brambling, 1);

        void AddRule(string name, string term, Flag rule, int column)
        {
            var tick = rules.AddTickLine(name, Term(term)).At(14 + 166 * column, 15, 160, 26);
            // The tick takes the stored value without an event, so that filling it in doesn't
            // count as a change by the player.
            tick.SetWithoutEvent(rule.On);
            tick.Changed += on => rule.On = on;
        }
    }

    // Only the local game was ever made.
    static void InitCustomGame() => throw new NotImplementedException("VNEXT");

    /// <summary>One stands in the other's place while the player waits for rivals, and takes over the keys.</summary>
    sealed class RankedButtons(Button enter, Button exit) : Component
    {
        protected override void Tick()
        {
            var (shown, hidden) = Menu.InRankedQueue ? (exit, enter) : (enter, exit);
            // The buttons already match the queue, so nothing is touched until its state changes.
            if (shown.Object.Active)
                return;
            // Read before the swap, while the button that is about to be hidden can still be the
            // selected one. Focus moves only in that case, and so isn't taken from another
            // control.
            var selected = Stage.Events.Selected == hidden.Object;
            (shown.Object.Active, hidden.Object.Active) = (true, false);
            if (selected)
                Object.Get<KeyboardPanel>()!.MoveFocus(shown.Object);
        }
    }
}
