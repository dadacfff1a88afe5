using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>All places of the board and the button to pass: it opens them for a placement and sends the answer.</summary>
public sealed class BoardActionController : qvSceneSingleton<BoardActionController>
{
    const ActionSpaceType NoPlace = (ActionSpaceType)(-1);

    bool open, showInfo;
    Tween? fading;

    public required Button PassButton { get; init; }
    public required qvPanelTweener PassTween { private get; init; }

    /// <summary>The places of the board that is set up, and those of the yard.</summary>
    public IReadOnlyList<BoardAction> Actions { get; private set; } = [];
    /// <summary>Those where a worker can be sent now.</summary>
    public IEnumerable<SceneObject> OpenPlaces => Actions.Where(action => action.GrandeArea.Interactable).Select(action => action.Object);
    /// <summary>The worker goes ahead into a later season, and must be placed.</summary>
    public bool Planner { get; private set; }
    /// <summary>The player at this screen may place a worker now.</summary>
    public bool WorkerPlacementPhase { get; set; }

    static Player Me => MainGameScreenManager.Instance.ActiveLocalPlayer;

    public void UpdateData(Game game, bool interactable, bool planner, bool traveler)
    {
        (Planner, WorkerPlacementPhase, open) = (planner, interactable, interactable);
        WorkerSelectorController.Instance.Hide();
        foreach (var action in Actions)
            action.Setup(interactable, game, planner);
        ActionDetailsManager.Instance.Refresh();
        ShowPass(interactable && !planner);
        PassButton.WithTooltip(Term(game.GamePhase == GamePhase.WinterPhase ? "Board/PassInfoWinter"
            : game.HasOption(LorvaneOptions.ExtendedBoard) ? "Board/PassInfoBonus" : "Board/PassInfo"));
        PlayerInfoController.Instance.SetInteractable(interactable, planner, traveler);
        PlantController.Instance.SetInteractable(interactable, planner, traveler);
        if (Actions.Where(action => action.GrandeArea.Interactable && action.Object.ActiveInTree).MinBy(action => action.Place.InYard) is { } first)
            WalkTo(first);
        else if (PassButton.Interactable && InputTypeHelper.UsesKeys)
            PassButton.TakeSelection();
    }

    /// <summary>Brings the keys to a place, if a worker can be sent there.</summary>
    public void WalkTo(BoardAction place)
    {
        if (!place.GrandeArea.IsInteractable)
            return;
        place.Object.GetAbove<KeyboardPanel>()!.MoveFocus(place.GrandeArea.Object);
        FocusManager.InstanceOrNull?.Follow(place.GrandeArea.Object);
    }

    public void DisableInput()
    {
        open = PassButton.Interactable = false;
        foreach (var action in Actions)
            action.DisableInput();
        ActionDetailsManager.Instance.Hide();
        PlayerInfoController.Instance.SetInteractable(false, false, false);
        PlantController.Instance.SetInteractable(false, false, false);
    }

    public void ClearWorkers()
    {
        foreach (var action in Actions)
            action.Clear();
    }

    public BoardAction? GetAction(ActionSpaceType type) => Actions.FirstOrDefault(action => action.Type == type);

    /// <summary>Sends the answer, once "Pass" has left. Nothing more is taken until the board is opened again.</summary>
    public void SelectAction(int workerIndex, ActionSpaceType actionType, int slot)
    {
        if (!open)
            return;
        var player = Me.Id;
        DisableInput();
        PassTween.Left().InGame().Done(() =>
        {
            WorkerPlacementPhase = false;
            MessageManager.Instance.RequestCompleteIntegerList(player, [workerIndex, (int)actionType, slot]);
        });
    }

    public void DoYokeAction(WorkerType? worker = null) => SelectAction(Offer.WorkerIndex(Me, worker), NoPlace, Offer.Beside);

    public void DoDestroyStructureAction(WorkerType? worker = null) =>
        SelectAction(Offer.WorkerIndex(Me, worker), ActionSpaceType.DestroyStructure, Offer.Beside);

    /// <summary>Players who pass in winter lose the workers that they have left, so they are asked first.</summary>
    public void PassSeason()
    {
        if (GameHolder.Game.GamePhase != GamePhase.WinterPhase || Me.AvailableWorkers.Count == 0)
            Pass();
        else
            YesNoActionPanelManager.Instance.Init(Term("PassWarning"), Pass, null);

        void Pass() => SelectAction(-1, NoPlace, Offer.Beside);
    }

    /// <summary>Turns the compact board to a season. The wide one shows all of them.</summary>
    public Promise SetSeason(Season season, bool instant) => Object.Get<BackgroundManager>()!.TurnTo(season, instant);

    public void OnSeasonClicked(int index) => SetSeason((Season)index, instant: false);

    /// <summary>Turns the compact board from its winter side to summer, and from any other to winter.</summary>
    public void ClickSeasonSwitch() => SetSeason(BackgroundManager.Instance.Shown == Season.Winter ? Season.Summer : Season.Winter, instant: false);

    public void ToggleInfo() => SetInfoShown(!showInfo);

    /// <summary>Takes the rules away, if they lie over the places.</summary>
    public bool HideInfo()
    {
        var shown = showInfo;
        if (shown)
            SetInfoShown(false);
        return shown;
    }

    /// <summary>Lays its short rule over every place, or takes them away.</summary>
    public void SetInfoShown(bool show)
    {
        if (fading is { Running: true })
            return;
        showInfo = show;
        WakeUpController.Instance.ShowInfoOverlay(show);
        fading = Tween(Times.D, Ease.Linear);
        foreach (var action in Actions)
            fading.Opacity(action.Info, show ? 1 : 0);
    }

    public void Clear()
    {
        fading?.Stop();
        showInfo = false;
        WakeUpController.Instance.ShowInfoOverlay(false);
        foreach (var action in Actions)
            action.Info.Opacity = 0;
    }

    public void ShowTutorialHighlight()
    {
        foreach (var action in Actions)
            action.ShowTutorialHighlight(true);
    }

    public void ClearTutorialHighlight()
    {
        foreach (var action in Actions)
            action.ShowTutorialHighlight(false);
    }

    public void ShowTutorialPass() => ShowPass(true);

    public Promise AnimateRemoveAllWorkers(Guid playerId) =>
        AnimationManager.Animate(flights => flights.AddRange(Actions.Select(action => action.AnimateRemoveAllWorkers(playerId))));

    /// <summary>Takes the places of another board in place of those it had.</summary>
    internal void Adopt(IReadOnlyList<BoardAction> actions)
    {
        foreach (var action in Actions)
            action.Object.Destroy();
        Actions = actions;
        Clear();
    }

    void ShowPass(bool shown)
    {
        PassButton.Interactable = shown;
        PassTween.StartTransition(shown ? "Enter" : "Exit");
    }
}
