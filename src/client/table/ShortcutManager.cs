using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>What the game screen does for the keys.</summary>
public interface IShortcutTarget
{
    /// <summary>The number of the running tutorial.</summary>
    int? Tutorial { get; }
    void AdvanceTutorial();

    /// <summary>A game is on the screen, and neither its menu nor the chat lies over it.</summary>
    bool GameShown { get; }
    bool HasExpansion { get; }
    /// <summary>The player whose turn it is at this screen.</summary>
    Guid LocalPlayer { get; }
    /// <summary>All players in the order in which their panels stand, from top to bottom.</summary>
    IReadOnlyList<Guid> Players { get; }

    void ShowPlan(Guid player);
    void ShowSeason(Season season);
    void ToggleMap();
    void ShowParentCards();
    void EndTurn();
    void ShowScores();
    void ShowChat();
    void ToggleHistory();
    void ToggleGlossary();
    void Undo();
}

/// <summary>The keys of the game screen. It stands on the screen's root, so that modal panels over the screen keep them away.</summary>
public sealed class ShortcutManager(IShortcutTarget screen) : qvSceneSingleton<ShortcutManager>
{
    const int LastTutorialWithoutKeys = 3;

    /// <summary>The game screen switches the keys off while it lets nothing through but the sun.</summary>
    public bool Interactable { get; set; } = true;

    protected override void Tick()
    {
        if ((Stage.Input.Modifiers & (KeyModifiers.Control | KeyModifiers.Alt)) != 0)
            return;
        if (screen.Tutorial is { } tutorial)
        {
            if (Interactable && tutorial > LastTutorialWithoutKeys && (Down(Key.Space) || Stage.Input.WentDown("Submit")))
                screen.AdvanceTutorial();
            return;
        }
        if (!Stage.Events.KeysReach(Object) || !screen.GameShown)
            return;
        if (Stage.Input.WentDown("Submit") && Stage.Events.Selected == null)
            screen.EndTurn();       // else it presses what is selected
        if (!Interactable)
            return;

        // The first key is for the own plan.
        Guid[] players = [screen.LocalPlayer, .. screen.Players.Where(player => player != screen.LocalPlayer)];
        for (var i = 0; i < players.Length; i++)
            if (Down(Key.Digit1 + i))
                screen.ShowPlan(players[i]);

        for (var i = 0; i < 4; i++)
            if (Down(Key.F1 + i))
                screen.ShowSeason((Season)i);

        if (Down(Key.Space))
            screen.ShowPlan(screen.LocalPlayer);
        if (Down(Key.I) && screen.HasExpansion)
            screen.ToggleMap();
        if (Down(Key.P))
            screen.ShowParentCards();
        if (Stage.Input.Take(Key.Tab))
            screen.ShowScores();
        if (Down(Key.C))
            screen.ShowChat();
        if (Down(Key.H))
            screen.ToggleHistory();
        if (Stage.Input.Take(Key.G))
            screen.ToggleGlossary();
        if (Down(Key.Backspace))
            screen.Undo();
    }

    bool Down(Key key) => Stage.Input.WentDown(key);
}
