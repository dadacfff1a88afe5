/*
 * Fills one row of numbers for each seat, the part of a position that the value net reads per
 * player. getPlayerInputs is the way in: it works out the leading score and the deciding player's
 * chart row once, then passes each row through the Describe methods. Those write at fixed offsets
 * from Seat, with MarkIf for a yes or no and MarkCount for a number that has a slot for each small
 * value. A row longer than the base layout also gets DescribeExpansion. The results exist only in
 * the rows, which the caller has to size for the rules in play.
 */
namespace korvo.Logic.QLN.AI;

// What describes a seat.
partial class Slots
{
    /// <summary>
    /// MarkCount takes width + 2 slots: one for each value below the width, one for the rest and
    /// one for the excess. Fields use a width of 6, which makes 8, so the two must change together.
    /// </summary>
    const int CountOfAField = 8;
    const int NotOnTheChart = -1;

    /// <summary>
    /// Goes with HiddenCards index by index: one gives the kind under which NewCards files a draw,
    /// the other the placeholder for such a card in hand. The index also picks the block of slots,
    /// so the order belongs to the trained layout.
    /// </summary>
    static readonly CardType[] HiddenKinds = [CardType.VineCard, CardType.SummerVisitorCard, CardType.OrderCard, CardType.WinterVisitorCard];
    static readonly SpecificCardType[] HiddenCards =
        [SpecificCardType.V_Unknown, SpecificCardType.S_Unknown, SpecificCardType.O_Unknown, SpecificCardType.W_Unknown];
    static readonly CanFulfilAnyOrderPrecondition CanFillAnOrder = new();

    /// <summary>Describes every seat. The one that is deciding is known by the turns that the others have to wait.</summary>
    public static void getPlayerInputs(Game game, Guid currentPlayer, float[][] seats)
    {
        var leader = LeaderScore(game);
        // -1 when the deciding player has no row yet; DescribeTurnOrder then falls back on the
        // place in the year.
        var decidingRow = Array.IndexOf(game.WakeUpChart, currentPlayer);
        for (var i = 0; i < seats.Length; i++)
        {
            var slots = seats[i].AsSpan();
            var player = game.Players[game.PlayerGuidsSorted[i]];
            // Needed for rows that are used again: MarkIf leaves a slot alone when the answer is
            // no, and the cards in hand are added up with ++.
            slots.Clear();
            DescribeMeans(player, slots);
            DescribeFields(game, player, slots);
            DescribeCellar(player, slots);
            DescribeHand(game, player, slots);
            DescribeTurnOrder(game, player, i, decidingRow, slots);
            // A player with 8 points against a leader with 12 sets slot 4 and has an excess of -1.
            // One who is 14 behind sets slot 10, with an excess of 0.5 * 4 - 1 = 1.
            MarkCount(slots, Seat.PointsBehind, leader - RoundedScore(player), 10, 0.5f);
            if (slots.Length > ValueNetShape.NUM_PLAYER_INPUTS_BASE)
                DescribeExpansion(game, player, slots);
        }
    }

    static void DescribeMeans(Player player, Span<float> slots)
    {
        var grandes = 0;
        foreach (var worker in player.AvailableWorkers)
            if (worker.WorkerType == WorkerType.Grande)
                grandes++;

        // The excess is -1 up to 12 lira, 0.6 for 20, and stops growing at 5, which is reached
        // with 42.
        MarkCount(slots, Seat.Lira, player.Lira, 12, 0.2f, furthest: 5);
        // Counted backwards: 5 workers per turn set the first slot, 3 set the third.
        slots[Seat.WorkersInAll + 5 - player.WorkersPerTurn] = 1;
        // Special workers count here as well, since only the grandes are taken off.
        slots[Seat.WorkersLeft + player.AvailableWorkers.Count - grandes] = 1;
        slots[Seat.GrandesLeft] = grandes;
        for (var building = 0; building < player.Buildings.Length; building++)
            MarkIf(slots, Seat.Buildings + building, player.Buildings[building]);
        slots[Seat.Income + Math.Min(player.ResidualPayment, Player.MaxResidualPayment)] = 1;
        MarkIf(slots, Seat.WorkerOnYoke, player.YokeWorker != null);
        MarkIf(slots, Seat.WindmillUsed, player.WindmillUsed);
        MarkIf(slots, Seat.TastingRoomUsed, player.TastingRoomUsed);
    }

    /// <summary>
    /// Each field has a block for red and one for white, so field 1 uses blocks 2 and 3. The order
    /// of the fields matters, because DescribeSoldField writes into the blocks of all three: an
    /// available field that comes after a sold one sets its excess again, but keeps the mark for 0
    /// beside its own.
    /// </summary>
    static void DescribeFields(Game game, Player player, Span<float> slots)
    {
        for (var field = 0; field < 3; field++)
        {
            if (!player.FieldsAvailable[field])
            {
                DescribeSoldField(field, slots);
                continue;
            }
            var red = player.TotalFieldColorValue(game, field, CrushedType.Red);
            var white = player.TotalFieldColorValue(game, field, CrushedType.White);
            if (red > 50 || white > 50)
                throw new InvalidOperationException("Something went wrong with unkown vine valuation");

            MarkIf(slots, Seat.FieldHarvested + field, player.FieldsHarvestedThisYear[field]);
            MarkCount(slots, Seat.FieldValues + 2 * field * CountOfAField, red, 6, 1);
            MarkCount(slots, Seat.FieldValues + (2 * field + 1) * CountOfAField, white, 6, 1);
            // A field holds 5, 6 or 7 by its number, and room for 4 or more shares a slot. Field 1
            // with red 2 and white 1 has 6 - 3 = 3 left and sets its fourth slot; an overfull
            // field counts as having no room.
            slots[Seat.FieldRoom + 5 * field + Math.Clamp(field + 5 - red - white, 0, 4)] = 1;
        }
        slots[Seat.ColoursTwice] = player.TotalDuplicatedColorValues(game) - 1;
    }

    // A sold field marks all fields as empty, and overwrites what the earlier ones have beyond the width.
    static void DescribeSoldField(int field, Span<float> slots)
    {
        slots[Seat.FieldSold + field] = 1;
        for (var block = 0; block < 6; block++)
        {
            slots[Seat.FieldValues + CountOfAField * block] = 1;
            slots[Seat.FieldValues + CountOfAField * block + 7] = -1;
        }
        slots[Seat.FieldRoom + 5 * field] = 1;
    }

    /// <summary>
    /// The token arrays are indexed by value, so a value of 1 goes to the first slot. Blush wines
    /// start at 4 and sparkling ones at 7, the same lowest values as in GetAllMakeWineActions,
    /// which leaves them 6 and 3 slots.
    /// </summary>
    static void DescribeCellar(Player player, Span<float> slots)
    {
        for (var value = 1; value <= 9; value++)
        {
            MarkIf(slots, Seat.RedGrapes + value - 1, player.RedGrapes[value]);
            MarkIf(slots, Seat.WhiteGrapes + value - 1, player.WhiteGrapes[value]);
            MarkIf(slots, Seat.RedWines + value - 1, player.RedWines[value]);
            MarkIf(slots, Seat.WhiteWines + value - 1, player.WhiteWines[value]);
            if (value >= 4)
                MarkIf(slots, Seat.BlushWines + value - 4, player.BlushWines[value]);
            if (value >= 7)
                MarkIf(slots, Seat.SparklingWines + value - 7, player.SparklingWines[value]);
        }
    }

    static void DescribeHand(Game game, Player player, Span<float> slots)
    {
        MarkCount(slots, Seat.HandSize, player.CardHand.Count, 10, 0.5f);
        // Known cards have numbers below V_Unknown and a slot each, which counts copies. Hidden
        // ones are left to HiddenCount, though HandSize has them in its total.
        foreach (var card in player.CardHand)
            if (card < SpecificCardType.V_Unknown)
                slots[Seat.Hand + (int)card]++;
        for (var kind = 0; kind < HiddenKinds.Length; kind++)
            MarkCount(slots, Seat.HiddenCards + 5 * kind, HiddenCount(player, HiddenCards[kind], HiddenKinds[kind]), 3, 1);
        MarkIf(slots, Seat.CanFillAnOrder, PreconditionController.EvaluatePrecondition(CanFillAnOrder, game, player, true, false, null, false));
    }

    /// <summary>
    /// Adds the draws of this kind in NewCards to the placeholders in the hand. A kind without an
    /// entry in NewCards adds 0.
    /// </summary>
    static int HiddenCount(Player player, SpecificCardType hidden, CardType kind)
    {
        var count = player.NewCards.TryGetValue(kind, out var drawn) ? drawn.Count : 0;
        foreach (var card in player.CardHand)
            if (card == hidden)
                count++;
        return count;
    }

    /// <summary>
    /// Places are scaled by 1 - 2 * place / others, from 1 for the first to -1 for the last, which
    /// takes at least two players. On the extended board a player without a chart row leaves
    /// PlaceInTheYear and TurnsToWait at the 0 from clearing.
    /// </summary>
    static void DescribeTurnOrder(Game game, Player player, int seat, int decidingRow, Span<float> slots)
    {
        var others = game.PlayerGuidsSorted.Count - 1;
        var extended = game.HasOption(LorvaneOptions.ExtendedBoard);
        // The starting player has place 1, the one before it place 0.
        var place = (seat + 1 - game.PlayerGuidsSorted.IndexOf(game.StartPlayer) + others + 1) % (others + 1);
        var row = Array.IndexOf(game.WakeUpChart, player.Id);

        slots[row == NotOnTheChart ? Seat.NoChartRow : Seat.ChartRow + row] = 1;
        MarkIf(slots, Seat.HasPassed, player.HasPassed);
        slots[Seat.PlaceOnNextChart] = !extended ? 1 - 2f * place / others
            : Array.IndexOf(game.PassedPlayersWakeUpChart, player.Id) is >= 0 and var passed ? 1 - passed / 3f
            : 0;

        if (row != NotOnTheChart)
        {
            slots[Seat.PlaceInTheYear] = 1 - 2f * ExpectedBefore(game.WakeUpChart, row, others) / others;
            // PlaceInTheYear must be set before this, as it is the fallback. The deciding seat
            // itself waits 0 turns and gets 1.
            slots[Seat.TurnsToWait] = decidingRow == NotOnTheChart
                ? slots[Seat.PlaceInTheYear]
                : 1 - 2f * TurnsAfter(game.WakeUpChart, decidingRow, row) / others;
        }
        else if (!extended)
        {
            if (game.GamePhase >= GamePhase.SummerPhase)
                throw new InvalidOperationException("Why am I not on the chart?");
            // Shifts the places by one so that the starting player comes first: with four seats,
            // place 1 becomes 0 and gives 1, while place 0 becomes 3 and gives -1.
            slots[Seat.PlaceInTheYear] = slots[Seat.TurnsToWait] = 1 - 2f * ((others + place) % (others + 1)) / others;
        }
    }

    /// <summary>How many play before a row in the end, if those still to choose take the free rows before it.</summary>
    static int ExpectedBefore(Guid[] chart, int row, int others)
    {
        // Take row 3 and three others, one of them in an earlier row and two still to choose. Two
        // rows before it are free, so Math.Min(2, 2) adds two and the result is 3.
        var before = Occupied(chart.AsSpan(0, row));
        var after = Occupied(chart.AsSpan(row + 1));
        return before + Math.Min(others - before - after, row - before);
    }

    static int Occupied(ReadOnlySpan<Guid> rows) => rows.Length - rows.Count(Guid.Empty);

    /// <summary>How many turns a row has to wait for its own while another is deciding.</summary>
    static int TurnsAfter(Guid[] chart, int decidingRow, int row)
    {
        // The deciding row counts as a turn itself, and the walk wraps at the end of the chart.
        // With rows 1, 4 and 6 taken and row 4 deciding, row 1 waits for 4 and 6, so 2. Both rows
        // must be on the chart: a row of -1 would never be met.
        var turns = 0;
        for (var next = decidingRow; next != row; next = (next + 1) % chart.Length)
            if (chart[next] != Guid.Empty)
                turns++;
        return turns;
    }

    static void DescribeExpansion(Game game, Player player, Span<float> slots)
    {
        MarkIf(slots, Seat.ExtendedBoard, game.HasOption(LorvaneOptions.ExtendedBoard));
        MarkIf(slots, Seat.SpecialWorkers, game.HasOption(LorvaneOptions.SpecialWorkers));
        MarkIf(slots, Seat.StructureCards, game.HasOption(LorvaneOptions.StructureCards));

        foreach (var card in player.CardHand)
            if (card is >= SpecificCardType.T_WinePress and <= SpecificCardType.T_Silo)
                slots[Seat.StructuresInHand + NumberOf(card)]++;
        MarkCount(slots, Seat.HiddenStructures, HiddenCount(player, SpecificCardType.T_Unknown, CardType.StructureCard), 3, 1);

        for (var place = 0; place < player.StructureCards.Length; place++)
        {
            if (player.StructureCards[place] is not { } structure)
                continue;
            // The first two places are off the fields, so place 2 is field 0. For a negative field
            // MarkIf writes nothing to FieldBuiltOn.
            var (number, field) = (NumberOf(structure.SpecificCardType), place - 2);
            slots[(field < 0 ? Seat.StructuresOnPlaces : Seat.StructuresOnFields) + number] = 1;
            MarkIf(slots, Seat.FieldBuiltOn + field, field >= 0);
            MarkIf(slots, Seat.StructuresWithWorker + number, structure.ActionWithWorker != null && player.StructureWorkers[place] != null);
        }
        MarkIf(slots, Seat.WorkerDestroys, player.StructureWorkers[5] != null);

        if (game.HasOption(LorvaneOptions.SpecialWorkers))
        {
            for (var i = 0; i < game.SpecialWorkerTypes.Length; i++)
            {
                var type = game.SpecialWorkerTypes[i];
                // A type has three states: available sets one slot, not yet trained sets the
                // other, and trained but not available leaves both at 0.
                if (IsAvailable(player, type))
                    slots[Seat.SpecialWorkersLeft + NumberOf(type)] = 1;
                else
                    MarkIf(slots, Seat.SpecialWorkersToTrain + NumberOf(type), !player.SpecialWorkers[i]);
            }
        }
        if (game.HasOption(LorvaneOptions.ExtendedBoard))
            slots[Seat.Stars + player.Stars] = 1;
    }

    static bool IsAvailable(Player player, WorkerType type)
    {
        foreach (var worker in player.AvailableWorkers)
            if (worker.WorkerType == type)
                return true;
        return false;
    }
}
