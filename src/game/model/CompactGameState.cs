using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>What game lists show of a game: the year, the options and the scores in seat order.</summary>
public sealed class CompactGameState : ICompactGameState
{
    public OrderedDictionary<Guid, CompactPlayerState> Players = null!;
    public int RoundIndex;
    public bool[] LorvaneOptions = null!;
}

public sealed class CompactPlayerState
{
    public float Score;
}
