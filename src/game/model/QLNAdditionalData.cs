using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>The set-up of a game. The same record gives the same decks and draws everywhere.</summary>
public sealed class QLNAdditionalData : IAdditionalGameData
{
    public int RandomSeed { get; set; }

    /// <summary>The rule of the advanced parent cards.</summary>
    public bool Brambling { get; set; }

    public bool[]? LorvaneOptions { get; set; }

    /// <summary>Special workers that must take part, two at most.</summary>
    public List<WorkerType> SpecialWorkers { get; set; } = [];
}

/// <summary>What a lobby search asks to be as in the searcher's own set-up.</summary>
public sealed class QLNAdditionalDataFilter : IAdditionalGameDataFilter
{
    public bool Brambling { get; set; }
    public bool[]? LorvaneOptions { get; set; }
    public bool SpecialWorkers { get; set; }
}
