namespace korvo.Logic.QLN;

/// <summary>The board and the scores as one year ended.</summary>
public sealed class History
{
    public ActionSpace[] ActionSpaces { get; set; } = null!;
    public Dictionary<Guid, Worker?> YokeWorkers { get; set; } = null!;
    public List<Worker> NewlyTrainedWorkers { get; set; } = null!;
    public Dictionary<Guid, Worker?[]> StructureWorkers { get; set; } = null!;
    public Dictionary<Guid, float> Scores { get; set; } = null!;

    public History() { }
}
