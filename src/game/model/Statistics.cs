/*
 * Keeps a player's counts and rating, in one type for both the running record and the result of a
 * single game. Combine adds a game to a record and returns a new object, leaving both inputs as
 * they were. The copy constructor takes over the shared part through ValueCopyBase and then the
 * fields of this class. A new property needs a line in the copying code and in Combine, or it
 * falls back to its default there.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>A player's record over all games, or what they did in one.</summary>
public sealed class Statistics : IGameStatistics
{
    public int PlayedMatches { get; set; }
    public int WonMatches { get; set; }
    public int LostMatches { get; set; }
    public int PlayedFriendlyMatches { get; set; }
    public int WonFriendlyMatches { get; set; }
    public int LostFriendlyMatches { get; set; }
    public int HighestELOScore { get; set; }
    public int CurrentELOScore { get; set; }
    public int PlantedWineCards { get; set; }
    /// <summary>
    /// Replaced and not added up: Combine fills it from the game's FilledWineOrders.
    /// </summary>
    public int FilledWineOrdersLastGame { get; set; }
    public int FilledWineOrders { get; set; }
    public int SummerVisitorsPlayed { get; set; }
    public int WinterVisitorsPlayed { get; set; }
    public bool WonLastGame { get; set; }

    public Statistics() { }

    public Statistics(Statistics copyFrom)
    {
        ValueCopyBase(copyFrom);
        PlantedWineCards = copyFrom.PlantedWineCards;
        FilledWineOrders = copyFrom.FilledWineOrders;
        SummerVisitorsPlayed = copyFrom.SummerVisitorsPlayed;
        WinterVisitorsPlayed = copyFrom.WinterVisitorsPlayed;
        FilledWineOrdersLastGame = copyFrom.FilledWineOrdersLastGame;
        WonLastGame = copyFrom.WonLastGame;
    }

    /// <summary>
    /// Takes the interface, so it can copy only the eight members read here; the wine and visitor
    /// counts and WonLastGame keep their old values.
    /// </summary>
    public void ValueCopyBase(IGameStatistics copyFrom)
    {
        PlayedMatches = copyFrom.PlayedMatches;
        WonMatches = copyFrom.WonMatches;
        LostMatches = copyFrom.LostMatches;
        PlayedFriendlyMatches = copyFrom.PlayedFriendlyMatches;
        WonFriendlyMatches = copyFrom.WonFriendlyMatches;
        LostFriendlyMatches = copyFrom.LostFriendlyMatches;
        HighestELOScore = copyFrom.HighestELOScore;
        CurrentELOScore = copyFrom.CurrentELOScore;
    }

    /// <summary>A player's record so far and the game they have just finished, as their new record.</summary>
    public IGameStatistics Combine(IGameStatistics first, IGameStatistics second)
    {
        // The order of the arguments matters, as ratings and last-game values are not treated
        // alike. Another IGameStatistics class makes the cast throw.
        var (past, game) = ((Statistics)first, (Statistics)second);
        // With a past highest of 1500 and a game that brings 1450, the result has 1500 as highest
        // and 1450 as current.
        return new Statistics
        {
            PlayedMatches = past.PlayedMatches + game.PlayedMatches,
            WonMatches = past.WonMatches + game.WonMatches,
            LostMatches = past.LostMatches + game.LostMatches,
            PlayedFriendlyMatches = past.PlayedFriendlyMatches + game.PlayedFriendlyMatches,
            WonFriendlyMatches = past.WonFriendlyMatches + game.WonFriendlyMatches,
            LostFriendlyMatches = past.LostFriendlyMatches + game.LostFriendlyMatches,
            HighestELOScore = Math.Max(past.HighestELOScore, game.HighestELOScore),
            CurrentELOScore = game.HighestELOScore,     // a finished game carries the new rating there
            PlantedWineCards = past.PlantedWineCards + game.PlantedWineCards,
            FilledWineOrdersLastGame = game.FilledWineOrders,
            FilledWineOrders = past.FilledWineOrders + game.FilledWineOrders,
            SummerVisitorsPlayed = past.SummerVisitorsPlayed + game.SummerVisitorsPlayed,
            WinterVisitorsPlayed = past.WinterVisitorsPlayed + game.WinterVisitorsPlayed,
            WonLastGame = game.WonMatches > 0,
        };
    }
}
