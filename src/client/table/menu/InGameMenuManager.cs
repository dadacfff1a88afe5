/*
 * Opens and closes the menu over a running game and passes on what its rows ask for. Show brings
 * the switches and rows up to date, lets the veil catch the pointer and moves the panel in; Hide
 * undoes the last two. Whether the menu is open is kept only in Blocker.CatchesPointer. Changes of
 * the switches go to OptionsManager, the other rows to the screen, the matchmaker or the report.
 */
using Vineyard.Client.Session;
using Vineyard.Client.Settings;

namespace Vineyard.Client.Table;

/// <summary>The menu that opens over a running game.</summary>
public sealed class InGameMenuManager : qvSceneSingleton<InGameMenuManager>
{
    public required qvPanelTweener Tweener { private get; init; }
    public required Shape Blocker { private get; init; }
    public required Switch Music { private get; init; }
    public required Switch Sounds { private get; init; }
    public required Switch AutoConfirm { private get; init; }
    public required Text AutoConfirmNote { private get; init; }
    public required Button RankedQueue { private get; init; }
    public required Button Surrender { private get; init; }

    /// <summary>
    /// False as soon as Hide begins, while the panel still moves out, so that rows pressed
    /// meanwhile do nothing.
    /// </summary>
    public bool Shown => Blocker.CatchesPointer;

    /// <summary>
    /// The handlers are static, so that the layout can give them to the rows before it makes the
    /// manager.
    /// </summary>
    public static void OnCloseClicked() => MainGameScreenManager.Instance.ExitMenu();
    public static void OnSurrenderClicked() => MainGameScreenManager.Instance.SurrenderClicked();
    public static void OnRankedQueueClicked() => GameRoads.Instance.Menu?.LaunchMatchmaker(automatchmake: false);
    public static void OnBugReportClicked() => OptionsManager.SendBugReport();

    /// <summary>A lesson isn't among the running games. Who would lose a game is asked first.</summary>
    public static void OnBackToMenuClicked()
    {
        var screen = MainGameScreenManager.Instance;
        if (screen.InTutorial)
            screen.ToMainMenuClicked();
        else if (TurnStart.Instance.CannotBeSaved())
            TopPanelManager.Instance.BackPressed();
        else
            screen.ToRunningGamesClicked();
    }

    public void Show()
    {
        // Settings and game may have changed since the last opening, so the rows are filled before
        // the panel comes in.
        Init();
        Blocker.CatchesPointer = true;
        Tweener.Enter();
    }

    public void Hide()
    {
        Blocker.CatchesPointer = false;
        Tweener.Exit();
    }

    protected override void SetUp()
    {
        Music.Changed += OnMusicToggleClicked;
        Sounds.Changed += OnSoundsToggleClicked;
        AutoConfirm.Changed += OnAutoConfirmToggleClicked;
    }

    void Init()
    {
        // Set without the event, or filling the switch would run its handler and toggle the option
        // as if the player had pressed it.
        Music.SetWithoutEvent(SoundManager.PlayMusic);
        Sounds.SetWithoutEvent(SoundManager.PlaySoundFX);
        AutoConfirm.SetWithoutEvent(Preferences.AutoConfirm.On);
        UpdateAutoConfirmText();
        var lesson = MainGameScreenManager.Instance.InTutorial;
        // The pattern also fails for a missing menu, so the row is hidden without one as well as
        // offline.
        RankedQueue.Hidden(lesson || GameRoads.Instance.Menu is not { Online: true });
        Surrender.Hidden(lesson);
        // After the end of a game and in a replay the row stays in sight, but can't be pressed.
        Surrender.Interactable = !GameHolder.Game.MetaGameInfos.GameEnded && !ReplayPlayer.Instance.ReplayActive;
    }

    static void OnMusicToggleClicked(bool on) => OptionsManager.Instance.ToggleMusic(on);
    static void OnSoundsToggleClicked(bool on) => OptionsManager.Instance.ToggleSoundFX(on);

    void OnAutoConfirmToggleClicked(bool on)
    {
        OptionsManager.Instance.ToggleAutoConfirm(on);
        // The note is chosen by the stored preference, so it is written after the toggle.
        UpdateAutoConfirmText();
    }

    // The terms are named after the question at the end of a turn, which is off while the turn ends by itself.
    void UpdateAutoConfirmText() => AutoConfirmNote.Words = Term(Preferences.AutoConfirm.On ? "EndTurnToggleOFF" : "EndTurnToggleON");
}
