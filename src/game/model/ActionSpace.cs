namespace korvo.Logic.QLN;

/// <summary>A space of the board: who stands on it, what its slots do, and what was played there this year.</summary>
public sealed class ActionSpace
{
    public ActionSpaceType ActionSpaceType { get; set; }
    public Season Season { get; set; }
    public Worker?[] WorkerFields { get; set; } = null!;
    public List<Worker> ExtraWorkers { get; set; } = null!;

    /// <summary>By slot; none on the space of any season, which has room only beyond the slots.</summary>
    public QLNActionBase[] FieldActions { get; set; } = null!;

    public QLNActionBase ExtraWorkerFieldAction { get; set; } = null!;
    public QLNActionBase?[]? BonusOnlyActions { get; set; }
    public List<SpecificCardType> CardsPlayedForHistory { get; set; } = [];
    public List<Guid> WhoPlayedForHistory { get; set; } = [];
    public int[] RegularFieldOrderPlayedForHistory { get; set; } = new int[3];
    public List<int> ExtraWorkerOrderPlayedForHistory { get; set; } = null!;

    public ActionSpace() { }

    public ActionSpace(ActionSpace copyFrom) => ValueCopy(copyFrom);

    /// <summary>Takes over another space. What the slots do never changes, so it stays shared.</summary>
    public void ValueCopy(ActionSpace copyFrom)
    {
        ActionSpaceType = copyFrom.ActionSpaceType;
        Season = copyFrom.Season;
        WorkerFields = Copies.Of(WorkerFields, copyFrom.WorkerFields, 3);
        ExtraWorkers = Copies.Refill(ExtraWorkers, copyFrom.ExtraWorkers);
        FieldActions = copyFrom.FieldActions;
        ExtraWorkerFieldAction = copyFrom.ExtraWorkerFieldAction;
        BonusOnlyActions = copyFrom.BonusOnlyActions;
        CardsPlayedForHistory = Copies.Refill(CardsPlayedForHistory, copyFrom.CardsPlayedForHistory);
        WhoPlayedForHistory = Copies.Refill(WhoPlayedForHistory, copyFrom.WhoPlayedForHistory ?? []);
        RegularFieldOrderPlayedForHistory = Copies.Refill(RegularFieldOrderPlayedForHistory, copyFrom.RegularFieldOrderPlayedForHistory, 3);
        ExtraWorkerOrderPlayedForHistory = Copies.Refill(ExtraWorkerOrderPlayedForHistory, copyFrom.ExtraWorkerOrderPlayedForHistory ?? []);
    }

    public bool AllFull(Game game)
    {
        for (var slot = 0; slot < game.MaxWorkersPerAction; slot++)
            if (WorkerFields[slot] == null)
                return false;
        return true;
    }

    /// <summary>How many soldatos of others stand in the ordinary slots. Each of them wants a lira from whoever joins.</summary>
    public int EnemySoldatos(Game game, Guid myId)
    {
        if (game.SpecialWorkerTypes is not { } types || Array.IndexOf(types, WorkerType.Soldato) < 0)
            return 0;

        var count = 0;
        foreach (var worker in WorkerFields)
            if (worker is { WorkerType: WorkerType.Soldato } && worker.Owner != myId)
                count++;
        return count;
    }

    /// <summary>Whether a worker may go to a slot, or beyond the ordinary slots when the slot is negative.</summary>
    public bool CanPlaceInSpot(Game game, int spot, Player player, WorkerType workerType, bool Planner)
    {
        var soldatos = EnemySoldatos(game, player.Id);
        if (player.Lira < soldatos)
            return false;
        if (Season == Season.ANY)
            return !Planner;

        var season = (int)game.GamePhase - 1;
        if ((int)Season < season)
            return workerType == WorkerType.Traveler && !Planner && spot >= 0 && WorkerFields[spot] == null;
        if ((int)Season > season && (spot < 0 || !Planner && workerType != WorkerType.Messenger))
            return false;
        if ((int)Season == season && Planner)
            return false;

        if (spot < 0)
            return workerType == WorkerType.Grande || soldatos > 0;
        if (spot >= game.MaxWorkersPerAction)
            return false;
        return WorkerFields[spot] is not { } occupant ||
               workerType == WorkerType.Chef && occupant.WorkerType != WorkerType.Chef && occupant.Owner != player.Id;
    }

    /// <summary>The slot that a view proposes: the only one with a bonus, else one whose bonus is neither lira nor cards. -1 for none.</summary>
    public int GetSuggestedSlot(Game game, Player player, WorkerType workerType, bool planner)
    {
        var candidates = 0;
        var candidate = -1;
        for (var slot = 0; slot < WorkerFields.Length; slot++)
            if (Bonus(slot) != null && CanPlaceInSpot(game, slot, player, workerType, planner))
            {
                candidates++;
                candidate = slot;
            }
        if (candidates == 1)
            return candidate;

        for (var slot = 0; slot < WorkerFields.Length; slot++)
            if (CanPlaceInSpot(game, slot, player, workerType, planner) &&
                (candidates == 0 || Bonus(slot) is not (null or EarnLiraAction or DrawAction)))
                return slot;
        return -1;
    }

    QLNActionBase? Bonus(int slot) => BonusOnlyActions is { } bonuses && slot < bonuses.Length ? bonuses[slot] : null;

    /// <summary>The space's name. Two spaces share their number with a count member, so ToString may name the count.</summary>
    public static string GetActionSpaceTypeString(ActionSpaceType type) => type switch
    {
        ActionSpaceType.S_TradeOneForOne => "S_TradeOneForOne",
        ActionSpaceType.G_DrawVineCard => "G_DrawVineCard",
        _ => type.ToString(),
    };
}
