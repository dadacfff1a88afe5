/*
 * Stores match counts and rating scores as plain numbers, with no calculation or check.
 */
namespace korvo.BaseLogic;

/// <summary>A player's statistics for a game that the framework doesn't know.</summary>
public class DummyStatistics : IGameStatistics
{
    public int PlayedMatches { get; set; }
    public int WonMatches { get; set; }
    public int LostMatches { get; set; }
    public int PlayedFriendlyMatches { get; set; }
    public int WonFriendlyMatches { get; set; }
    public int LostFriendlyMatches { get; set; }
    public int HighestELOScore { get; set; }
    public int CurrentELOScore { get; set; }

    /// <summary>
    /// Returns the first object itself and ignores the second: 3 and 5 played matches give 3.
    /// </summary>
    public IGameStatistics Combine(IGameStatistics first, IGameStatistics second) => first;
}
