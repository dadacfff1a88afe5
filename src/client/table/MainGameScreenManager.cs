using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;

namespace Vineyard.Client.Table;

/// <summary>
/// The root of the game screen. It has no game of its own and reads the holder's whenever it acts. This file: whose view is shown, the
/// curtains, the blocker and the small prompts.
/// </summary>
public sealed partial class MainGameScreenManager : qvSceneSingleton<MainGameScreenManager>
{
    bool menuShown, chatShown;

    /// <summary>The whole screen, for the ways between it and the menu.</summary>
    public required qvPanelTweener Screen { get; init; }
    /// <summary>Hides the board while parents are chosen.</summary>
    public required qvPanelTweener Curtain { get; init; }
    /// <summary>Hides everything while the screen is set up or handed on.</summary>
    public required qvPanelTweener FullCurtain { get; init; }
    public InputBlocker Blocker { private get; init; } = null!;
    public required ITableViews Views { get; init; }
    public required qvPanelTweener UndoPrompt { private get; init; }
    public required qvPanelTweener CardDrawNotice { private get; init; }
    public required qvPanelTweener SkipActionNotice { private get; init; }

    /// <summary>The game at the last refresh. Animations run from it to the live game.</summary>
    public Game storedData { get; set; } = null!;
    /// <summary>The seat whose hand and view are shown.</summary>
    public Player ActiveLocalPlayer { get; private set; } = null!;

    public bool InTutorial { get; set; }
    public int Tutorial { get; set; }
    public int TutorialStep { get; set; }

    /// <summary>The game begins behind the curtain, where nothing is counted. Who looks at their parents later is not meant.</summary>
    public bool InParlour => Curtain.CurrentTransition == "Enter" && !ParentController.Instance.Looking;
    public bool InputBlocked => Blocker.Up;
    /// <summary>The game's menu or the chat lies over the table.</summary>
    public bool Covered => menuShown || chatShown;

    /// <summary>Raised with the chapter and the step that a lesson goes on to.</summary>
    public event Action<int, int>? TutorialAdvanced;
    /// <summary>Raised when the chat is to be opened or closed.</summary>
    public event Action<bool>? ChatToggled;

    public Promise SetCurtain(bool enter, bool instant)
    {
        Db.Log($"SET CURTAIN. ENTER: {enter}");
        TableButtons.Instance.Info.Interactable = !enter;
        BackgroundFadeManager.Instance.Curtained = enter && (InTutorial || GameHolder.Game.GamePhase == GamePhase.StartPhase);
        return Move(Curtain, enter, instant);
    }

    public Promise SetFullCurtain(bool enter, bool instant) => Move(FullCurtain, enter, instant);

    public Promise SetActiveLocalPlayer(Guid playerId) => SetActiveLocalPlayer(GameHolder.Game.Players[playerId]);

    /// <summary>Shows another seat's view. Between two people at this screen it waits until the second has taken over.</summary>
    public Promise SetActiveLocalPlayer(Player player)
    {
        var people = GameHolder.Current.LocalPlayers;
        if (player.Id == ActiveLocalPlayer.Id || people.Count > 0 && !people.Contains(player.Id))
            return Deferred.Resolved;
        ActiveLocalPlayer = player;
        if (people.Count > 0)
            Db.Log($"Switch Local Player to {player.Id}");
        return Views.ShowSeat(GameHolder.Game, player, handedOver: people.Count > 0);
    }

    public void BlockInput(bool block, bool showPersonalPlan = false)
    {
        if (block)
            OverTable.Instance.MakeWay(showPersonalPlan ? Arrival.MoveOnPlan : Arrival.Move);
        Block(block);
    }

    public void PromptUndo()
    {
        UndoPrompt.Enter();
        CallToActionController.Instance.SetCAllToAction("UndoPromptUndo");
    }

    public void CardDrawWarning(bool show)
    {
        if (show)
            BlockInput(false);
        Move(CardDrawNotice, show, instant: false);
    }

    public void SkipActionWarning(bool show) => Move(SkipActionNotice, show, instant: false);

    public void ShowSkipAnimationsButton()
    {
        if (!InTutorial && GameHolder.Game.MetaGameInfos.GameType != GameType.Replay)
            ActionBar.Instance.Faster.Hidden(false);
    }

    public void FastForwardAnimations() => SetSpeed(OptionsManager.WithoutWaiting);
    public void ResetSpeed() => SetSpeed(OptionsManager.StoredSpeed);

    public void ChatClicked()
    {
        if (GameHolder.Instance.CurrentGameIsLocal)
            return;
        Audio.PlaySound("Click");
        ShowChat(!chatShown);
    }

    public void CloseChat() => ShowChat(false);

    public void ToMenuView()
    {
        if (menuShown)
            ExitMenu();
        else
            EnterMenu();
    }

    public void EnterMenu()
    {
        menuShown = true;
        CloseChat();
        Views.ShowMenu(true);
    }

    public void ExitMenu()
    {
        menuShown = false;
        Views.ShowMenu(false);
    }

    public void AdvanceTutorial()
    {
        Db.Log($"Tutorial: {Tutorial} Step: {TutorialStep}");
        TutorialAdvanced?.Invoke(Tutorial, TutorialStep);
        TutorialStep++;
    }

    /// <summary>A key asks for the lesson's next step.</summary>
    public event Action? LessonPressed;
    public void GoOnWithLesson() => LessonPressed?.Invoke();

    public float GetAspectRatio() => Object.Width / Object.Height;

    protected override void SetUp()
    {
        OverTable.Instance.Enter(this, () => CardGlossaryController.InstanceOrNull?.CloseGlossary());
        OverTable.Instance.Enter(this, CardZoom.Instance.Clear, bears: ~Arrival.Refresh);
    }

    protected override void Tick()
    {
        // Pale it can still be pressed, where something may be half chosen: it lets go of that.
        var undo = ActionBar.Instance.Undo;
        undo.Interactable = CanUndo && (TurnStart.Instance.HasAnswered
            || MessageManager.Instance.OpenDecision is not (InteractionPlaceWorkerCommand or InteractionWakeUpChartCommand));
        undo.Faded(undo.Interactable && !TurnStart.Instance.HasAnswered ? 0.55f : 1);
        if (ActionBar.Instance.Faster.Live && !Covered && Stage.Input.Take(Key.Tab))
            FastForwardAnimations();
    }

    void Block(bool block) => (ShortcutManager.Instance.Interactable, Blocker.Up) = (!block, block);

    static Promise Move(qvPanelTweener panel, bool enter, bool instant)
    {
        var state = enter ? "Enter" : "Exit";
        if (instant)
            panel.GoToTransition(state);
        return panel.Reach(state);
    }

    static void SetSpeed(int step)
    {
        OptionsManager.SetSpeed(step);
        ActionBar.Instance.Faster.Hidden();
    }

    void ShowChat(bool shown)
    {
        if (chatShown != shown)
            ChatToggled?.Invoke(chatShown = shown);
    }
}
