/*
 * Declares the controllers that the table screen calls for its board, with the small records and
 * components they exchange. Operations return at once: the void ones change nothing, and those
 * that give a Promise hand back one already resolved, so code that awaits them goes straight on.
 * BoardLayout builds the object tree: AddBoard puts the managers on one object named "Places" and
 * returns the BoardActionController. The singletons are reached through Instance elsewhere, so the
 * board has to be added before other code asks for them.
 */
using korvo.Logic.QLN;

#pragma warning disable CA1822

namespace Vineyard.Client.Table;

// SKELETON: the operations of the board

public sealed class BoardActionController : qvSceneSingleton<BoardActionController>
{
    public bool WorkerPlacementPhase { get; set; }
    public bool Planner { get; private set; }
    /// <summary>
    /// Of the four arguments only planner is kept, and it is read back through Planner; game,
    /// interactable and traveler leave no trace here.
    /// </summary>
    public void UpdateData(Game game, bool interactable, bool planner, bool traveler) => Planner = planner;
    public void DisableInput() { }
    public void ClearWorkers() { }
    public void SelectAction(int workerIndex, ActionSpaceType actionType, int slot) { }
    public void PassSeason() { }
    /// <summary>
    /// The promise is resolved before it is returned, so a caller that awaits the season change
    /// continues without a pause, whether instant is true or false.
    /// </summary>
    public Promise SetSeason(Season season, bool instant) => Deferred.Resolved;
    public void OnSeasonClicked(int index) { }
    /// <summary>
    /// The answer is null for each type, so a caller must test it before it uses the place.
    /// </summary>
    public BoardAction? GetAction(ActionSpaceType type, bool onlyWinter) => null;
    public void ToggleInfo() { }
    public void SetInfoShown(bool show) { }
    public void Clear() { }
    public Promise AnimateRemoveAllWorkers(Guid playerId) => Deferred.Resolved;
}

public sealed class BoardAction : Component
{
    public Promise PlaceWorker(Guid playerId, int fromId, int toId) => Deferred.Resolved;
}

public sealed class BackgroundManager : qvSceneSingleton<BackgroundManager>
{
    public void Init(bool desktop, bool lorvane, bool structureCards) { }
}

public sealed class SeasonsManager : qvSceneSingleton<SeasonsManager>
{
    public void Init(bool lorvane) { }
}

public sealed class WorkerSelectorController : qvSceneSingleton<WorkerSelectorController>
{
    /// <param name="position">The spot, on the canvas: <c>pad.Centre</c>.</param>
    public void Init(Action<WorkerType> callback, Func<WorkerType, bool> precondition, Player player, Vector2 position, Game game) { }
    public void Hide() { }
}

public sealed class ActionDetailsManager : qvSceneSingleton<ActionDetailsManager>
{
    public void Hide() { }
}

public sealed class WakeUpController : qvSceneSingleton<WakeUpController>
{
    public void Init(bool lorvaneBoard, bool lorvaneStructures) { }
    public void UpdateInfo(Game game, Guid activePlayer) { }
    public Promise ShowWakeUpChoice() => Deferred.Resolved;
    public Promise AnimateWakeUpPosition(Guid playerId, int index) => Deferred.Resolved;
    public void OnSmallBoardClicked() { }
    public void ToggleVisible() { }
}

public enum FocusState { Hidden, Small, Large, Full }

public sealed class InfluenceMapManager : qvSceneSingleton<InfluenceMapManager>
{
    public void UpdateView(Game game) { }
    public Promise SetState(FocusState state) => Deferred.Resolved;
    public void OnMapClicked() { }
    public void DoPlaceOrMoveStarInteraction(Guid playerId) { }
    public Promise AnimatePlaceOrMoveStar(Guid playerId, int fromIndex, int toIndex, bool tutorial = false) => Deferred.Resolved;
}

public sealed class HistoryController : qvSceneSingleton<HistoryController>
{
    public void ToggleHistory() { }
    public void Clear() { }
}

/// <summary>Which worker is meant, in the three numbers that the rules take.</summary>
public readonly record struct WorkerPick(int ActionIndex, int WorkerType, int WorkerIndex);

public sealed class ActionOverview : Component
{
    public ActionSpaceType Type { get; private set; }
    public void Setup(bool selectable, Guid playerID, bool grandeOnly, int historyIndex, bool thisSeasonAndNormalOnly, int illegalIndex, bool lastInExtraIllegal) { }
}

public sealed class SmallBoard : Component
{
    /// <summary>
    /// Null until somebody listens, so it has to be raised with a null check.
    /// </summary>
    public Action<WorkerPick, Worker, ActionOverview>? Picked { get; set; }
    /// <summary>
    /// Null means that no worker is chosen; a pick with three zeros is a value of its own and not
    /// the same as none.
    /// </summary>
    public WorkerPick? Chosen { get; set; }
    /// <summary>
    /// Starts as an empty list and has no setter, so a loop over it runs zero times and an index
    /// into it throws.
    /// </summary>
    public IReadOnlyList<ActionOverview> Actions { get; } = [];
    public void Show(int historyIndex = -1) { }
    public void OfferPlaces(Func<ActionSpaceType, bool> may, Action<ActionSpaceType> pressed) { }
}

public sealed class Yard : qvSceneSingleton<Yard>;

public static class BoardLayout
{
    /// <summary>
    /// The managers share a single object, so they are switched on, hidden and destroyed together.
    /// The action controller is added last because it is what the caller gets back.
    /// </summary>
    public static BoardActionController AddBoard(this IElement board, IElement column, IElement bar)
    {
        var o = board.Object.Add("Places");
        o.Add<BackgroundManager>();
        o.Add<SeasonsManager>();
        o.Add<WorkerSelectorController>();
        o.Add<ActionDetailsManager>();
        o.Add<WakeUpController>();
        o.Add<InfluenceMapManager>();
        o.Add<HistoryController>();
        return o.Add<BoardActionController>();
    }

    /// <summary>
    /// A call makes a new object with a new component and doesn't look for an existing one, so a
    /// layout should call it once for a screen.
    /// </summary>
    public static Yard AddYard(this IElement parent) => parent.Object.Add("Yard").Add<Yard>();
    public static SmallBoard AddSmallBoard(this IElement parent) => parent.Object.Add("SmallBoard").Add<SmallBoard>();
}
