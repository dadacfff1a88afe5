/*
 * Closes a game and works out who finished where. EndPhase marks the game as ended, adds the
 * region bonuses to the scores if the options ask for it, and only then takes each player's total.
 * One sorted list serves twice: best first for the message manager, then reversed for the ranks.
 * DoRegionalScoring adds to Score on each call, while RegionPoints only reports; both rely on
 * RegionLeader.
 */
namespace korvo.Logic.QLN;

/// <summary>The end of a game: region scoring, final order and places.</summary>
public partial class GameLogicController
{
    /// <summary>
    /// Lies below the MinimumScore of -5 that new games get.
    /// </summary>
    const double DroppedOutTotal = -10;

    // By region.
    public static ReadOnlySpan<int> RegionBonus => [2, 2, 1, 2, 2, 1, 1];

    public static void EndPhase(Game game, IQLNMessageManager messageManager)
    {
        game.GamePhase = GamePhase.EndPhase;
        game.MetaGameInfos.GameEnded = true;
        if (game.HasOption(LorvaneOptions.ExtendedBoard) && !game.HasOption(LorvaneOptions.ExcludeRegionScoring))
            DoRegionalScoring(game);

        var winner = RulesChange.LastPersonWins.In(game) ? PersonLeftAlone(game) : null;
        var totals = new List<(Guid Player, double Total)>(game.Players.Count);
        // The person left alone outranks any score through double.MaxValue. In a copied game,
        // players who dropped out are scored like the others.
        foreach (var player in game.Players.Values)
            totals.Add((player.Id, player == winner ? double.MaxValue : player.DroppedOut && !game.Copy ? DroppedOutTotal : player.ScorePlayer()));
        // List.Sort isn't stable, so players with equal totals may be displayed in either order.
        totals.Sort((a, b) => b.Total.CompareTo(a.Total));

        var order = new List<Guid>(totals.Count);
        foreach (var (player, _) in totals)
            order.Add(player);
        messageManager.DisplayVictory(order);

        // CalculateEloPosition needs ascending totals; in descending order its place would never
        // rise and everyone would get 0.
        totals.Reverse();
        game.MetaGameInfos.PlayerIdRankDictionary = CalculateEloPosition(totals);
    }

    /// <summary>
    /// Null unless someone has dropped out and exactly one player isn't a computer.
    /// </summary>
    static Player? PersonLeftAlone(Game game)
    {
        var (person, people, left) = (default(Player), 0, false);
        foreach (var player in game.Players.Values)
        {
            left |= player.DroppedOut;
            if (!player.IsAI)
                (person, people) = (player, people + 1);
        }
        return left && people == 1 ? person : null;
    }

    /// <summary>Places by ascending total, from 0 for the lowest; equal totals share a place.</summary>
    public static Dictionary<Guid, int> CalculateEloPosition(List<(Guid Player, double Total)> points)
    {
        var places = new Dictionary<Guid, int>(points.Count);
        var place = 0;
        for (var i = 0; i < points.Count; i++)
        {
            // Totals of -10, 30, 30 and 42 give places 0, 1, 1 and 2: a tie leaves no gap.
            if (i > 0 && points[i].Total > points[i - 1].Total)
                place++;
            places[points[i].Player] = place;
        }
        return places;
    }

    /// <summary>Each region pays the player who alone has the most stars there.</summary>
    public static void DoRegionalScoring(Game game)
    {
        for (var region = 0; region < game.StarsInRegions.Length; region++)
            if (RegionLeader(game, region) is { } leader)
                game.Players[leader].Score += RegionBonus[region];
    }

    /// <summary>What the regions would pay a player now.</summary>
    public static int RegionPoints(Game game, Guid player)
    {
        var points = 0;
        for (var region = 0; region < game.StarsInRegions.Length; region++)
            if (RegionLeader(game, region) == player)
                points += RegionBonus[region];
        return points;
    }

    /// <summary>The player who alone has the most stars in a region.</summary>
    public static Guid? RegionLeader(Game game, int region)
    {
        Guid? leader = null;
        var most = 0;
        foreach (var id in game.PlayerGuidsSorted)
        {
            game.StarsInRegions[region].TryGetValue(id, out var stars);
            // Stars of 2, 2 and 3 make the first player leader, then nobody, then the third. A tie
            // keeps the maximum, so a later 1 can't lead; with no stars at all the result is null.
            if (stars > most)
                (leader, most) = (id, stars);
            else if (stars == most)
                leader = null;
        }
        return leader;
    }
}
