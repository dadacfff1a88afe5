using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using static korvo.Logic.QLN.ActionSpaceType;

namespace Vineyard.Client.Table;

/// <summary>Which worker is meant, in the three numbers that the rules take.</summary>
public readonly record struct WorkerPick(int ActionIndex, int WorkerType, int WorkerIndex)
{
    public const int OnSpot = 0, Beside = 1, NewlyTrained = -2;
}

/// <summary>A tile of the small board: all who stand at one place, now or as an earlier year ended. It may offer some to be taken back.</summary>
public sealed class ActionOverview : Component
{
    readonly List<(WorkerPick Pick, Choosable Frame)> offered = [];
    string? shown;

    /// <summary>The first place for structures stands for all five, of all players.</summary>
    public required ActionSpaceType Type { get; init; }
    public required Words Title { get; init; }
    /// <summary>The tile as a whole, where places are chosen.</summary>
    public required Choosable Button { get; init; }
    public required SceneObject Holder { private get; init; }
    public required SmallBoard Board { private get; init; }

    public IReadOnlyList<(WorkerPick Pick, Choosable Frame)> Offered => offered;

    /// <param name="historyIndex">The year, or -1 for the board as it stands.</param>
    /// <param name="illegalIndex">The spot whose worker must stay. Below -1 it counts those beside the spots, as the rules do.</param>
    /// <param name="lastInExtraIllegal">The last who came beside the spots must stay.</param>
    public void Setup(bool selectable, Guid playerID, bool grandeOnly, int historyIndex, bool thisSeasonAndNormalOnly, int illegalIndex,
        bool lastInExtraIllegal)
    {
        var game = GameHolder.Game;
        var space = Array.Find(game.ActionSpaces, space => space.ActionSpaceType == Type);
        var workers = Standing(game, historyIndex < 0 ? null : game.HistoryList[historyIndex])
            .Where(entry => entry.Worker != null).Select(entry => (Worker: entry.Worker!, entry.Pick, May: MayGo(entry.Worker!, entry.Pick))).ToList();

        // What hasn't changed stays, and keeps the keyboard's focus.
        var wanted = $"{game.Id} {selectable} {playerID} " + string.Join(' ', workers.Select(w => (w.Worker.Owner, w.Worker.WorkerType, w.Pick, w.May)));
        if (shown == wanted)
            return;
        Clear();
        shown = wanted;
        foreach (var (i, (worker, pick, may)) in workers.Index().OrderBy(entry => entry.Item.May))
        {
            var own = worker.Owner == playerID;
            var frame = SmallBoardLayout.AddFigure(Holder, worker, i, workers.Count, may, pale: selectable && !own, locked: selectable && own);
            if (frame == null)
                continue;
            frame.Clicked += () => Board.Picked?.Invoke(pick, worker, this);
            offered.Add((pick, frame));
        }
        ShowChosen();

        bool MayGo(Worker worker, WorkerPick pick)
        {
            if (!selectable || worker.Owner != playerID || grandeOnly && worker.WorkerType != WorkerType.Grande)
                return false;
            var onBoard = pick.ActionIndex == (int)Type && space != null;
            if (thisSeasonAndNormalOnly
                && !(onBoard && pick.WorkerType == WorkerPick.OnSpot && worker.WorkerType == WorkerType.Normal && space!.Season == game.CurrentSeason()))
                return false;
            if (!onBoard)
                return true;
            if (pick.WorkerType == WorkerPick.OnSpot)
                return pick.WorkerIndex != illegalIndex;
            return lastInExtraIllegal ? pick.WorkerIndex != space!.ExtraWorkers.Count - 1 : illegalIndex >= -1 || pick.WorkerIndex != -1 - illegalIndex;
        }
    }

    public void Clear()
    {
        Holder.DestroyAllChildren();
        offered.Clear();
        shown = null;
    }

    internal void ShowChosen()
    {
        foreach (var (pick, frame) in offered)
        {
            frame.Mark = pick == Board.Chosen ? Mark.Chosen : Mark.May;
            frame.Object.Get<Pulsate>()!.Enabled = frame.Mark == Mark.May;
        }
    }

    IEnumerable<(Worker? Worker, WorkerPick Pick)> Standing(Game game, History? past)
    {
        var players = game.PlayerGuidsSorted.Select(id => game.Players[id]);
        if (Type == Yoke)
            return players.Select(player => (past == null ? player.YokeWorker : past.YokeWorkers?.GetValueOrDefault(player.Id), new WorkerPick(-1, -1, -1)));
        if (Type is StructureSpace1 or DestroyStructure)
            return players.SelectMany(player => ((past == null ? player.StructureWorkers : past.StructureWorkers?.GetValueOrDefault(player.Id)) ?? [])
                .Select((worker, i) => (Worker: worker, Pick: new WorkerPick((int)StructureSpace1 + i, WorkerPick.OnSpot, 0)))
                .Where(entry => entry.Pick.ActionIndex == (int)DestroyStructure == (Type == DestroyStructure)));

        var space = Array.Find(past?.ActionSpaces ?? game.ActionSpaces, space => space.ActionSpaceType == Type)!;
        var trained = Type != W_TrainAWorker ? null : past == null ? game.NewlyTrainedWorkers : past.NewlyTrainedWorkers;
        return Numbered(space.WorkerFields, (int)Type, WorkerPick.OnSpot)
            .Concat(Numbered(space.ExtraWorkers, (int)Type, WorkerPick.Beside))
            .Concat(Numbered(trained ?? [], WorkerPick.NewlyTrained, 0));

        static IEnumerable<(Worker?, WorkerPick)> Numbered(IEnumerable<Worker?> workers, int place, int kind) =>
            workers.Select((worker, i) => (worker, new WorkerPick(place, kind, i)));
    }
}
