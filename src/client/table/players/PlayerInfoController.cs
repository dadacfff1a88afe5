using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>
/// All players' panels. The player whose view is shown has the large one at the right. In the wide layout the others follow them in the row of
/// seats; in the compact layout all seats stand there in their order, with drawers.
/// </summary>
public sealed class PlayerInfoController : qvSceneSingleton<PlayerInfoController>
{
    const float NarrowScreen = 1.35f;

    readonly List<PlayerInfo> seats = [];
    readonly List<Guid> selectedPlayers = [];
    PlayerInfo? own;
    (Guid Game, Guid Player, bool Wide) builtFor;
    int playersToSelect;
    float arrangedIn;

    /// <summary>The foot of the own panel, where the board has its places for the odd job and the yoke.</summary>
    public required SceneObject Yard { get; init; }
    /// <summary>Where the row of seats stands, and where one of its panels stands while it is over the veil.</summary>
    public required (SceneObject Low, SceneObject High) Row { private get; init; }
    public required SceneObject Column { private get; init; }
    internal Wing Wing { get; init; } = null!;
    public UnfoldedStructure Unfolded { get; init; } = null!;

    /// <summary>The row of seats from top to bottom, then the large panel.</summary>
    public IReadOnlyList<PlayerInfo> Panels => own == null ? [] : [.. seats, own];

    static Guid ActivePlayer => MainGameScreenManager.Instance.ActiveLocalPlayer.Id;
    /// <summary>No move is being shown on the panels, and none of them is being chosen.</summary>
    static bool IsAtRest => !MainGameScreenManager.Instance.InputBlocked && !SelectCardController.Instance.ViewingBoard
        && MessageManager.Instance.Running is not IDisplay && !MoreToShow;

    static bool MoreToShow => MessageManager.Instance.GetQueuedDisplays().Exists(next => next is IDisplay);
    /// <summary>The game is ahead of what has been shown, and more is about to be counted. In the parlour nothing is.</summary>
    static bool MidMove => MoreToShow && MainGameScreenManager.Instance is { InParlour: false, SkipAnimations: false };

    public PlayerInfo GetPlayerInfo(Guid id) => Panels.First(panel => panel.PlayerId == id);
    public PlayerInfo GetPlayerInfoFromIndex(int index) => Panels[index];
    public PlayerInfo GetLargePlayerInfo() => own!;

    public void UpdateData(Game game, bool init) => UpdateData(game, init, workersToo: true);

    void UpdateData(Game game, bool init, bool workersToo)
    {
        var counted = init || !MidMove ? [] : Panels.DistinctBy(panel => panel.PlayerId).ToDictionary(panel => panel.PlayerId,
            panel => workersToo ? panel.Shown with { Crew = CrewOf(panel) } : panel.Shown);
        if (init || builtFor != (game.Id, ActivePlayer, DesktopViewManagerX.DesktopViewEnabled))
            Build(game, init);
        foreach (var panel in Panels)
            panel.UpdateData(game.Players[panel.PlayerId], game, counted.GetValueOrDefault(panel.PlayerId));
        selectedPlayers.Clear();
        Wing.Refresh(game);
        if (!init && PlantController.Instance.ShowPlan)
            PlantController.Instance.UpdatePersonalPlan();

        Crew CrewOf(PlayerInfo panel) => panel.Shown.Crew.AtHomeAsIn(Crew.Of(game.Players[panel.PlayerId], game), coming: MessageManager.Instance
            .GetQueuedDisplays().Count(next => next is DisplayTrainWorkerCommand { UsableNow: true } trained && trained.PlayerId == panel.PlayerId
                || next is DisplayGetTemporaryWorkerCommand lent && lent.PlayerId == panel.PlayerId));
    }

    public void UpdateActiveLocalPlayer(Game game) => UpdateData(game, init: false, workersToo: false);

    public void UpdateCurrentPlayer(Game game, Guid currentPlayer)
    {
        foreach (var panel in Panels)
            panel.UpdateCurrentplayer(game.Players[panel.PlayerId], game, currentPlayer);
    }

    /// <summary>Panels do without a drawer where there is room for all of them.</summary>
    public void UpdateFullMode()
    {
        var full = DesktopViewManagerX.DesktopViewEnabled || Object.Width / Object.Height < NarrowScreen && seats.Count < 4;
        foreach (var panel in seats)
            panel.SetFull(full);
        Arrange();
    }

    public void ExpandAll()
    {
        foreach (var panel in seats)
            panel.IsCollapsed &= panel.Full;
        UpdateDrawerPreference();
    }

    public void UpdateDrawerPreference()
    {
        Preferences.ExpandAllDrawers.On = seats.TrueForAll(panel => !panel.IsCollapsed);
        Arrange();
    }

    public void ClearPlayerIcon()
    {
        foreach (var panel in Panels)
            panel.ClearPlayIcons();
    }

    /// <summary>Opens or closes the own structures for workers. The Planner sends nobody there.</summary>
    public void SetInteractable(bool interactable, bool planner, bool traveler)
    {
        foreach (var entry in own?.Parts.Structures ?? [])
            entry.SetInteractable(interactable && !planner);
    }

    public Promise PlaceWorker(Guid player, SpecificCardType card, int fromId) => own!.PlaceWorker(player, card, fromId);

    public void ShowPlayerSelection(Guid except, int amount)
    {
        playersToSelect = amount;
        foreach (var panel in seats.Where(panel => panel.PlayerId != except))
            panel.ShowSelection();
    }

    public void SelectPlayer(Guid id)
    {
        if (!selectedPlayers.Remove(id))
            selectedPlayers.Add(id);
        if (selectedPlayers.Count == 0 || selectedPlayers.Count > playersToSelect)
            EndTurnButton.Instance.Deactivate();
        else
            EndTurnButton.Instance.Activate(ActivePlayer, DoSelectPlayers);
    }

    public void DoSelectPlayers()
    {
        foreach (var panel in seats)
            panel.HideSelection();
        MessageManager.Instance.RequestCompleteIntegerList(ActivePlayer, [.. selectedPlayers.Select(id => GameHolder.Game.PlayerGuidsSorted.IndexOf(id))]);
    }

    public void DoSelectPlayerCount() => MessageManager.Instance.RequestCompleteInteger(ActivePlayer, selectedPlayers.Count);

    internal void Lift(PlayerInfo panel, bool high)
    {
        if (!seats.Contains(panel))
            return;
        panel.Object.SetParent(high ? Row.High : Row.Low);
        panel.Object.BringToFront();
        Arrange();
    }

    protected override void Tick()
    {
        if (GameHolder.Instance.GetCurrentGameData()?.Data is not { } game)
            return;
        if (own != null && builtFor.Wide != DesktopViewManagerX.DesktopViewEnabled && IsAtRest)
            ChangeLayout(game);
        if (arrangedIn != Object.Height)
            UpdateFullMode();
    }

    /// <summary>The own panel is the same in both layouts, and stays: a worker may be about to be placed there.</summary>
    void ChangeLayout(Game game)
    {
        builtFor.Wide = DesktopViewManagerX.DesktopViewEnabled;
        BuildRow(game, builtFor.Wide);
        foreach (var panel in seats)
            panel.UpdateData(game.Players[panel.PlayerId], game);
        JoinRow();
    }

    void Build(Game game, bool init)
    {
        var wide = DesktopViewManagerX.DesktopViewEnabled;
        var keepsRow = !init && !wide && builtFor == (game.Id, builtFor.Player, false);
        builtFor = (game.Id, ActivePlayer, wide);
        Yard.SetParent(Column);
        own?.Object.Destroy();
        own = Column.AddOwnPanel(game.Players[ActivePlayer], game, Yard);
        if (!keepsRow)
            BuildRow(game, wide);
        JoinRow();
    }

    void JoinRow()
    {
        foreach (var panel in seats)
            panel.Twin = panel.PlayerId == ActivePlayer ? own : null;
        UpdateFullMode();
    }

    void BuildRow(Game game, bool wide)
    {
        foreach (var panel in seats)
            panel.Object.Destroy();
        seats.Clear();
        var (order, active) = (game.PlayerGuidsSorted, game.PlayerGuidsSorted.IndexOf(ActivePlayer));
        foreach (var id in wide ? [.. order[(active + 1)..], .. order[..active]] : order)
            seats.Add(Row.Low.AddSeatPanel(game.Players[id], game).With(panel => panel.IsCollapsed = !Preferences.ExpandAllDrawers.On));
    }

    // Six open panels are somewhat higher than the window, and shrink.
    void Arrange()
    {
        if (GameHolder.Instance.GetCurrentGameData()?.Data is not { } game)
            return;
        arrangedIn = Object.Height;
        var (open, gap) = (PlayerInfoLayout.SeatHeight(game), PlayerInfoLayout.SeatGap(game));
        var scale = Math.Min(1, (Object.Height - PlayerInfoLayout.Top) / seats.Sum(panel => HeightOf(panel) + gap));
        var y = PlayerInfoLayout.Top;
        foreach (var panel in seats)
        {
            panel.At(PlayerInfoLayout.Edge, y, PlayerInfoLayout.Width, HeightOf(panel)).Scaled(scale);
            panel.Parts.Lower!.Active = panel.ShowsAll;
            panel.Parts.Drawer!.Object.Find<Image>("Icon").Turned(panel.ShowsAll ? -90 : 90);
            y += (HeightOf(panel) + gap) * scale;
        }

        float HeightOf(PlayerInfo panel) => panel.ShowsAll ? open : PlayerInfoLayout.ClosedHeight;
    }
}
