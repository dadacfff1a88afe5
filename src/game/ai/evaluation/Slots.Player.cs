namespace korvo.Logic.QLN.AI;

// What describes a seat.
partial class Slots
{
    const int FirstFieldValue = 46;
    const int FieldValues = 8;
    const int NotOnTheChart = -1;

    static readonly CardType[] HiddenKinds = [CardType.VineCard, CardType.SummerVisitorCard, CardType.OrderCard, CardType.WinterVisitorCard];
    static readonly SpecificCardType[] HiddenCards =
        [SpecificCardType.V_Unknown, SpecificCardType.S_Unknown, SpecificCardType.O_Unknown, SpecificCardType.W_Unknown];
    static readonly CanFulfilAnyOrderPrecondition CanFillAnOrder = new();

    /// <summary>Describes every seat. The one that is deciding is known by the turns that the others have to wait.</summary>
    public static void getPlayerInputs(Game game, Guid currentPlayer, float[][] seats)
    {
        var leader = LeaderScore(game);
        var decidingRow = Array.IndexOf(game.WakeUpChart, currentPlayer);
        for (var i = 0; i < seats.Length; i++)
        {
            var slots = seats[i].AsSpan();
            var player = game.Players[game.PlayerGuidsSorted[i]];
            slots.Clear();
            DescribeMeans(player, slots);
            DescribeFields(game, player, slots);
            DescribeCellar(player, slots);
            DescribeHand(game, player, slots);
            DescribeTurnOrder(game, player, i, decidingRow, slots);
            MarkCount(slots, 322, leader - RoundedScore(player), 10, 0.5f);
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

        MarkCount(slots, 0, player.Lira, 12, 0.2f, furthest: 5);
        slots[19 - player.WorkersPerTurn] = 1;
        slots[18 + player.AvailableWorkers.Count - grandes] = 1;
        slots[25] = grandes;
        for (var building = 0; building < player.Buildings.Length; building++)
            MarkIf(slots, 26 + building, player.Buildings[building]);
        slots[34 + Math.Min(player.ResidualPayment, Player.MaxResidualPayment)] = 1;
        MarkIf(slots, 110, player.YokeWorker != null);
        MarkIf(slots, 111, player.WindmillUsed);
        MarkIf(slots, 112, player.TastingRoomUsed);
    }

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

            MarkIf(slots, 43 + field, player.FieldsHarvestedThisYear[field]);
            MarkCount(slots, FirstFieldValue + 2 * FieldValues * field, red, 6, 1);
            MarkCount(slots, FirstFieldValue + 2 * FieldValues * field + FieldValues, white, 6, 1);
            slots[94 + 5 * field + Math.Clamp(field + 5 - red - white, 0, 4)] = 1;
        }
        slots[109] = player.TotalDuplicatedColorValues(game) - 1;
    }

    // A sold field marks all fields as empty, and overwrites what the earlier ones have beyond the width.
    static void DescribeSoldField(int field, Span<float> slots)
    {
        slots[40 + field] = 1;
        for (var block = 0; block < 6; block++)
        {
            slots[FirstFieldValue + FieldValues * block] = 1;
            slots[FirstFieldValue + FieldValues * block + 7] = -1;
        }
        slots[94 + 5 * field] = 1;
    }

    static void DescribeCellar(Player player, Span<float> slots)
    {
        for (var value = 1; value <= 9; value++)
        {
            MarkIf(slots, 112 + value, player.RedGrapes[value]);
            MarkIf(slots, 121 + value, player.WhiteGrapes[value]);
            MarkIf(slots, 130 + value, player.RedWines[value]);
            MarkIf(slots, 139 + value, player.WhiteWines[value]);
            if (value >= 4)
                MarkIf(slots, 145 + value, player.BlushWines[value]);
            if (value >= 7)
                MarkIf(slots, 148 + value, player.SparklingWines[value]);
        }
    }

    static void DescribeHand(Game game, Player player, Span<float> slots)
    {
        MarkCount(slots, 158, player.CardHand.Count, 10, 0.5f);
        foreach (var card in player.CardHand)
            if (card < SpecificCardType.V_Unknown)
                slots[170 + (int)card]++;
        for (var kind = 0; kind < HiddenKinds.Length; kind++)
            MarkCount(slots, 290 + 5 * kind, HiddenCount(player, HiddenCards[kind], HiddenKinds[kind]), 3, 1);
        MarkIf(slots, 310, PreconditionController.EvaluatePrecondition(CanFillAnOrder, game, player, true, false, null, false));
    }

    static int HiddenCount(Player player, SpecificCardType hidden, CardType kind)
    {
        var count = player.NewCards.TryGetValue(kind, out var drawn) ? drawn.Count : 0;
        foreach (var card in player.CardHand)
            if (card == hidden)
                count++;
        return count;
    }

    static void DescribeTurnOrder(Game game, Player player, int seat, int decidingRow, Span<float> slots)
    {
        var others = game.PlayerGuidsSorted.Count - 1;
        var extended = game.HasOption(LorvaneOptions.ExtendedBoard);
        // The starting player has place 1, the one before it place 0.
        var place = (seat + 1 - game.PlayerGuidsSorted.IndexOf(game.StartPlayer) + others + 1) % (others + 1);
        var row = Array.IndexOf(game.WakeUpChart, player.Id);

        slots[312 + row] = 1;
        MarkIf(slots, 321, player.HasPassed);
        slots[334] = !extended ? 1 - 2f * place / others
            : Array.IndexOf(game.PassedPlayersWakeUpChart, player.Id) is >= 0 and var passed ? 1 - passed / 3f
            : 0;

        if (row != NotOnTheChart)
        {
            slots[319] = 1 - 2f * ExpectedBefore(game.WakeUpChart, row, others) / others;
            slots[320] = decidingRow == NotOnTheChart ? slots[319] : 1 - 2f * TurnsAfter(game.WakeUpChart, decidingRow, row) / others;
        }
        else if (!extended)
        {
            if (game.GamePhase >= GamePhase.SummerPhase)
                throw new InvalidOperationException("Why am I not on the chart?");
            slots[319] = slots[320] = 1 - 2f * ((others + place) % (others + 1)) / others;
        }
    }

    /// <summary>How many play before a row in the end, if those still to choose take the free rows before it.</summary>
    static int ExpectedBefore(Guid[] chart, int row, int others)
    {
        var before = Occupied(chart.AsSpan(0, row));
        var after = Occupied(chart.AsSpan(row + 1));
        return before + Math.Min(others - before - after, row - before);
    }

    static int Occupied(ReadOnlySpan<Guid> rows) => rows.Length - rows.Count(Guid.Empty);

    /// <summary>How many turns a row has to wait for its own while another is deciding.</summary>
    static int TurnsAfter(Guid[] chart, int decidingRow, int row)
    {
        var turns = 0;
        for (var next = decidingRow; next != row; next = (next + 1) % chart.Length)
            if (chart[next] != Guid.Empty)
                turns++;
        return turns;
    }

    static void DescribeExpansion(Game game, Player player, Span<float> slots)
    {
        MarkIf(slots, 335, game.HasOption(LorvaneOptions.ExtendedBoard));
        MarkIf(slots, 336, game.HasOption(LorvaneOptions.SpecialWorkers));
        MarkIf(slots, 337, game.HasOption(LorvaneOptions.StructureCards));

        foreach (var card in player.CardHand)
            if (card is >= SpecificCardType.T_WinePress and <= SpecificCardType.T_Silo)
                slots[213 + (int)card]++;
        MarkCount(slots, 374, HiddenCount(player, SpecificCardType.T_Unknown, CardType.StructureCard), 3, 1);

        for (var place = 0; place < player.StructureCards.Length; place++)
        {
            if (player.StructureCards[place] is not { } structure)
                continue;
            var onField = place >= 2;
            slots[(onField ? 292 : 255) + (int)structure.SpecificCardType] = 1;
            MarkIf(slots, 451 + place, onField);
            MarkIf(slots, 331 + (int)structure.SpecificCardType, structure.ActionWithWorker != null && player.StructureWorkers[place] != null);
        }
        MarkIf(slots, 468, player.StructureWorkers[5] != null);

        if (game.HasOption(LorvaneOptions.SpecialWorkers))
        {
            for (var i = 0; i < game.SpecialWorkerTypes.Length; i++)
            {
                var type = game.SpecialWorkerTypes[i];
                if (IsAvailable(player, type))
                    slots[467 + (int)type] = 1;
                else
                    MarkIf(slots, 478 + (int)type, !player.SpecialWorkers[i]);
            }
        }
        if (game.HasOption(LorvaneOptions.ExtendedBoard))
            slots[491 + player.Stars] = 1;
    }

    static bool IsAvailable(Player player, WorkerType type)
    {
        foreach (var worker in player.AvailableWorkers)
            if (worker.WorkerType == type)
                return true;
        return false;
    }
}
