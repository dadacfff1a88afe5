using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>The table, as far as a running game needs it. Without one the game runs unseen.</summary>
public interface IGameScreen
{
    /// <summary>Shows something that has happened. None, if there is nothing to see.</summary>
    Promise? Show(IDisplay display);
    /// <summary>Poses a decision, or says for whom the game waits.</summary>
    Promise Pose(IInteraction decision, SeatKind seat, SpecificCardType card);
    /// <summary>The line that says what is awaited; none clears it.</summary>
    void Prompt(string? term);

    /// <summary>Sets the table for the current game, and shows its banner.</summary>
    Promise Enter(bool reloading, Action? lesson, Task parlour);
    /// <summary>Calls the person whose turn it is, when several share the screen.</summary>
    Promise CallToTheScreen(Game game);
    /// <summary>Takes away all that a decision or a display has left.</summary>
    void ClearTable();
    /// <summary>Lets the game on a table that was just set up go on.</summary>
    void TakeUp();
    Promise Refresh();
    void DisplayEndGame();
    /// <summary>Saves the game, and takes the table down.</summary>
    void EndGame(bool toRunning);
    void ExitMenu();
    void Hide();
}

/// <summary>The menu, as far as the way into a game and back needs it.</summary>
public interface IGameMenu
{
    /// <summary>The computer plays ranked games by itself, one after another.</summary>
    bool AutoMatchMake { get; }
    /// <summary>There is a server, and so a queue for ranked games.</summary>
    bool Online { get; }
    bool InRankedQueue { get; }
    /// <summary>A game that the player has chosen is being read or downloaded.</summary>
    bool Opening { get; }

    void Hide();
    void PreLoaded();
    void FullyLoaded(bool gotoplay);
    void RunningClicked();
    void LaunchMatchmaker(bool automatchmake);
}
