/*
 * Overwrites the state of a game with crowded values, in place, and draws nothing itself. The
 * public Fill takes each seat through the private one, then fills the action spaces and, with the
 * extended board, the stars. Seat 1 gets the extremes: a score below zero and the largest hand.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Dev;

/// <summary>Gives the screen as much to show as a game can: full places, long names, large numbers, full hands and cellars.</summary>
static class Crowd
{
    /// <summary>
    /// Indexed by seat, so there must be no fewer names than players.
    /// </summary>
    static readonly string[] Names =
        ["Maria Maddalena Buonvino", "WWWWWWWWWWWWWWWW", "Cosima dei Colli Alti", "Teodoro (Medium)", "Winzergenossenschaftlich", "Pinuccio da Valle Grande"];
    static readonly SpecificCardType[] Cards = [V_Pinot, S_Surveyor, O_4Re_2W_3S_1R, W_Judge];
    static readonly SpecificCardType[] Structures = [T_Cafe, T_Fountain, T_Dock, T_Academy, T_WinePress];

    public static void Fill(Game game)
    {
        var seats = game.PlayerGuidsSorted;
        foreach (var (seat, id) in seats.Index())
            Fill(game.Players[id], seat, game);
        // Index comes before Where, so i stays the position in ActionSpaces even when null entries
        // are left out.
        foreach (var (i, space) in game.ActionSpaces.Index().Where(space => space.Item != null))
        {
            // Spaces 3, 7, 11 and so on are emptied. Elsewhere the owners rotate: with 4 seats,
            // space 5 and spot 1 give seat 6 % 4 = 2.
            for (var spot = 0; spot < Math.Min(space.WorkerFields.Length, game.MaxWorkersPerAction); spot++)
                space.WorkerFields[spot] = i % 4 == 3 ? null : new() { Owner = seats[(i + spot) % seats.Count] };
            // Between none and six extra workers, but no more than one for each seat.
            space.ExtraWorkers = [.. seats.Take(i % 7).Select(owner => new Worker { Owner = owner, WorkerType = WorkerType.Grande })];
        }
        if (!game.HasOption(LorvaneOptions.ExtendedBoard))
            return;
        foreach (var (region, stars) in game.StarsInRegions.Index())
            foreach (var (seat, id) in seats.Index())
                stars[id] = seat == region % seats.Count ? 2 : 1;
    }

    static void Fill(Player player, int seat, Game game)
    {
        (player.Name, player.Lira, player.Score, player.ResidualPayment) = (Names[seat], 28 + 18 * seat, seat == 1 ? -5 : 24, Player.MaxResidualPayment);
        // Seat 1 holds 4 * 10 = 40 cards, the others 16.
        player.CardHand = [.. Cards.SelectMany(card => Enumerable.Repeat(card, seat == 1 ? 10 : 4))];
        (player.FieldsVine[0], player.FieldsVine[1]) = ([V_Pinot, V_Pinot, V_Sangiovese], [.. Enumerable.Repeat(V_Sangiovese, 4), V_Pinot]);
        foreach (var row in new[] { player.FieldsAvailable, player.Buildings, player.RedGrapes, player.WhiteGrapes, player.RedWines, player.WhiteWines })
            Array.Fill(row, true);
        (player.RedGrapes[0], player.WhiteGrapes[0], player.RedWines[0], player.WhiteWines[0]) = (false, false, false, false);
        player.BlushWines[4] = player.BlushWines[9] = player.SparklingWines[7] = player.SparklingWines[9] = true;
        if (!game.HasOption(LorvaneOptions.StructureCards))
            return;
        // Odd seats get all five structures, even ones those at 0, 1 and 4.
        foreach (var (place, card) in Structures.Index().Where(entry => seat % 2 == 1 || entry.Index is 0 or 1 or 4))
        {
            player.StructureCards[place] = ShownGame.Find<StructureCard>(card);
            // A structure that takes the place of a field leaves it without vines, so this must
            // follow the planting above.
            if (place >= StructureSpace.FirstField)
                player.FieldsVine[place - StructureSpace.FirstField] = [];
        }
    }
}
