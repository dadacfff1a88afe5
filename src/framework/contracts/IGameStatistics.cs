/*
 * Tallies a player's matches, with friendly ones in counters of their own, beside the ELO values;
 * Combine takes both records as arguments.
 */
namespace korvo.BaseLogic;

/// <summary>A player's statistics as the framework sees them.</summary>
public interface IGameStatistics
{
    int PlayedMatches { get; set; }
    int WonMatches { get; set; }
    int LostMatches { get; set; }
    int PlayedFriendlyMatches { get; set; }
    int WonFriendlyMatches { get; set; }
    int LostFriendlyMatches { get; set; }
    int HighestELOScore { get; set; }
    int CurrentELOScore { get; set; }

    IGameStatistics Combine(IGameStatistics first, IGameStatistics second);
}
