using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

// Setting the screen up for a game, and putting all its views in step with it.
public sealed partial class MainGameScreenManager
{
    const float NarrowWindow = 1.35f;

    bool firstLoad = true;

    /// <summary>Raised with the game for which the screen has been set up: chat, profiles and lessons follow it.</summary>
    public event Action<GameData>? SetUpFor;

    /// <summary>Another game begins: all that a decision remembers is forgotten.</summary>
    public event Action? Restarted;
    /// <summary>A refresh takes every half-made choice away.</summary>
    public event Action? Cleared;

    /// <summary>Sets the screen up for the holder's current game: a new one, a reloaded one, or one after undo.</summary>
    public Promise InitGameScreen(bool reloading, bool tutorial)
    {
        var (record, game) = (GameHolder.Current, GameHolder.Game);
        var (extended, desktop) = (game.HasOption(LorvaneOptions.ExtendedBoard), DesktopViewManagerX.DesktopViewEnabled);
        (InTutorial, Reloading) = (tutorial, reloading);
        ActiveLocalPlayer = game.Players[FirstToLook(record)];
        EndTurnButton.Instance.Deactivate();
        ResetSpeed();
        PlayerSwitchController.Instance.Setup(game);
        Db.Log($"RELOADING: {reloading}");

        BackgroundFadeManager.Instance.Clear();
        BackgroundManager.Instance.Init(desktop, extended, game.HasOption(LorvaneOptions.StructureCards));
        SetCurtain(enter: game.GamePhase == GamePhase.StartPhase, instant: true);
        SetFullCurtain(enter: true, instant: true);
        UpdateHUDInfos(init: true);
        SkipActionNotice.GoToTransition("Exit");
        EndGameScreenManager.Instance.ResetScoreOrder();
        InfluenceMapManager.Instance.SetState(extended ? FocusState.Small : FocusState.Hidden);
        SetUpFor?.Invoke(record);

        SetFullCurtain(enter: false, instant: false);
        if (game.CurrentPlayer != Guid.Empty && !record.LocalPlayers.Contains(game.CurrentPlayer))
            CallToActionController.Instance.WaitFor(game.CurrentPlayer);
        if (firstLoad && !desktop && GetAspectRatio() < NarrowWindow && game.Players.Count > 3)
            PlayerInfoController.Instance.ExpandAll();
        firstLoad = false;
        ShowSkipAnimationsButton();
        return Deferred.Resolved;
    }

    /// <summary>The full refresh: every view shows the live game, and no half-made choice is left.</summary>
    /// <param name="fromCard">The card that the coming decision is owed to.</param>
    /// <param name="store">Keeps a copy of the game, from which the next animations start.</param>
    public Promise UpdateHUDInfos(SpecificCardType fromCard = SpecificCardType.NONE, bool store = true, bool init = false)
    {
        var game = GameHolder.Game;
        ActiveLocalPlayer = game.Players[ActiveLocalPlayer.Id];
        BlockInput(init);
        if (init)
            StartAfresh(game);
        else if (game.GamePhase != GamePhase.StartPhase)
            HandCardController.Instance.UpdateData(game, ActiveLocalPlayer, fromCard);
        PlayerInfoController.Instance.UpdateData(game, init);
        WakeUpController.Instance.UpdateInfo(game, ActiveLocalPlayer.Id);
        BoardActionController.Instance.UpdateData(game, interactable: false, planner: false, traveler: false);
        InfluenceMapManager.Instance.UpdateView(game);
        ClearChoices();
        EndTurnButton.Instance.Deactivate();
        PlayerInfoController.Instance.UpdateFullMode();
        if (store)
            storedData = new(game, false, false);
        UndoPrompt.GoToTransition("Exit");
        CardDrawNotice.GoToTransition("Exit");
        return Deferred.Resolved;
    }

    /// <summary>The person whose turn it is, the only person, or else the first seat.</summary>
    static Guid FirstToLook(GameData record) => record.LocalPlayers switch
    {
        var people when people.Contains(record.Data.CurrentPlayer) => record.Data.CurrentPlayer,
        [var person, ..] => person,
        _ => record.Data.PlayerGuidsSorted[0],
    };

    void StartAfresh(Game game)
    {
        var extended = game.HasOption(LorvaneOptions.ExtendedBoard);
        Restarted?.Invoke();
        OverTable.Instance.MakeWay(Arrival.Restart);
        HandCardController.Instance.Clear();
        HandCardController.Instance.ClearHidden();
        WakeUpController.Instance.Init(extended, game.HasOption(LorvaneOptions.StructureCards));
        BoardActionController.Instance.SetSeason((Season)(game.GamePhase - 1), instant: true);
        SeasonsManager.Instance.Init(extended);
    }

    void ClearChoices()
    {
        Cleared?.Invoke();
        CallToActionController.Instance.Clear();
        OverTable.Instance.MakeWay(Arrival.Refresh);
    }
}
