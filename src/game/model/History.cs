/*
 * Builds the record of a year from a game. The constructor copies the action spaces first; on the
 * extended board it then replaces their workers with the archived ones, and last it goes through
 * the players and the newly trained workers. Reading an archive uses it up, so a second record of
 * the same year would lack those workers.
 */
namespace korvo.Logic.QLN;

/// <summary>The board and the scores as one year ended.</summary>
public sealed class History
{
    public ActionSpace[] ActionSpaces { get; set; } = null!;
    public Dictionary<Guid, Worker?> YokeWorkers { get; set; } = null!;
    public List<Worker> NewlyTrainedWorkers { get; set; } = null!;
    /// <summary>
    /// Stays empty without the extended board, so a lookup by player id can fail.
    /// </summary>
    public Dictionary<Guid, Worker?[]> StructureWorkers { get; set; } = null!;
    public Dictionary<Guid, float> Scores { get; set; } = null!;

    public History() { }

    /// <summary>
    /// Takes the picture of a year. On the extended board each player's workers leave when the player passes, so they come from
    /// the player's archives, which are emptied.
    /// </summary>
    public History(Game game)
    {
        var extended = game.HasOption(LorvaneOptions.ExtendedBoard);
        ActionSpaces = Array.ConvertAll(game.ActionSpaces, space => new ActionSpace(space));
        YokeWorkers = [];
        NewlyTrainedWorkers = [];
        StructureWorkers = [];
        Scores = [];

        if (extended)
            TakeArchivedWorkers(game);
        foreach (var id in game.PlayerGuidsSorted)
        {
            var player = game.Players[id];
            YokeWorkers[id] = TakeYokeWorker(player);
            Scores[id] = player.Score;
            if (extended)
                StructureWorkers[id] = TakeStructureWorkers(player);
        }
        foreach (var worker in game.NewlyTrainedWorkers)
            NewlyTrainedWorkers.Add(Portrait(worker));
    }

    void TakeArchivedWorkers(Game game)
    {
        for (var i = 0; i < ActionSpaces.Length; i++)
        {
            // The ordinary slots don't carry over: archived workers end up among the extra
            // workers, in seat order.
            Array.Clear(ActionSpaces[i].WorkerFields);
            ActionSpaces[i].ExtraWorkers.Clear();
            foreach (var player in game.Players.Values)
            {
                if (player.ArchivedWorkersOnActionSpaces[i] is not { } archived)
                    continue;
                // The workers go into the record's own list, so emptying the archive afterwards
                // doesn't remove them here.
                ActionSpaces[i].ExtraWorkers.AddRange(archived);
                archived.Clear();
            }
        }
        foreach (var player in game.Players.Values)
        {
            NewlyTrainedWorkers.AddRange(player.ArchivedTrainedWorkers ?? []);
            player.ArchivedTrainedWorkers = null;
        }
    }

    static Worker? TakeYokeWorker(Player player)
    {
        // A worker still on the yoke wins; the archive is read only when there is none.
        if (player.YokeWorker is { } worker)
            return new Worker { Owner = player.Id, WorkerType = worker.WorkerType };

        var archived = Copies.Of(player.ArchivedYokeWorker);
        player.ArchivedYokeWorker = null;
        return archived;
    }

    static Worker?[] TakeStructureWorkers(Player player)
    {
        // Must run before the clearing, which sets the archive's entries to null but keeps its
        // length.
        var workers = Array.ConvertAll(player.ArchivedWorkersOnStructureSpaces, Copies.Of);
        Array.Clear(player.ArchivedWorkersOnStructureSpaces);
        return workers;
    }

    static Worker Portrait(Worker worker) => new() { Owner = worker.Owner, WorkerType = worker.WorkerType };
}
