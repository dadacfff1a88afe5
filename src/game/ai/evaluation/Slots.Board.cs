/*
 * Describes the board to the value net as a row of numbers: the phase, the race to the final
 * score, the wake-up chart, the year, the free spaces and then one block for each seat.
 * getOtherInputs empties the caller's array and hands it to the method for the base or the
 * extended board, which share the helpers below. Positions come from the layout constants and must
 * match what the weights were trained on. Seats follow PlayerGuidsSorted, and a phase that the net
 * doesn't score throws.
 */
namespace korvo.Logic.QLN.AI;

// What describes the board, and on it each seat's part of the expansion.
partial class Slots
{
    public static void getOtherInputs(Game game, float[] board)
    {
        // The caller reuses its array from one position to the next, and much of the code below
        // writes only what applies. Without clearing, marks of the previous position would stay.
        var slots = board.AsSpan();
        slots.Clear();
        if (game.HasOption(LorvaneOptions.ExtendedBoard))
            getOtherExtendedBoardInputs(game, slots);
        else
            DescribeBaseBoard(game, slots);
    }

    static void DescribeBaseBoard(Game game, Span<float> slots)
    {
        // Start and spring share the first slot. There are only three slots before PointsToGo, so
        // any phase not named here throws.
        slots[BaseBoard.Phase + game.GamePhase switch
        {
            GamePhase.StartPhase or GamePhase.SpringPhase => 0,
            GamePhase.SummerPhase => 1,
            GamePhase.WinterPhase => 2,
            _ => throw NotScored(),
        }] = 1;
        DescribeCourse(game, slots, BaseBoard.PointsToGo, BaseBoard.ChartRows, BaseBoard.Year);

        // Each of the two blocks has room for 12 spaces: 17 to 28 and 29 to 40. A thirteenth would
        // spill into the next block.
        for (var i = 0; i < game.ActionSpaces.Length; i++)
        {
            // Spaces of other seasons are skipped and stay zero, so a zero means either taken or
            // out of season.
            var space = game.ActionSpaces[i];
            if (space.Season != SeasonOf(game))
                continue;
            MarkIf(slots, BaseBoard.FreeSpaces + i, !space.AllFull(game));
            // The worker limit is tested first, so the second field is read only when the rules
            // allow two workers on a space.
            MarkIf(slots, BaseBoard.FreeSecondSlots + i, game.MaxWorkersPerAction >= 2 && space.WorkerFields[1] == null);
        }
        // The length of the array tells which net is in use. The smallest one ends here, and
        // writing on would run past its end.
        if (slots.Length == ValueNetShape.NUM_OTHER_INPUTS_BASE)
            return;

        MarkIf(slots, BaseBoard.StructureCards, game.HasOption(LorvaneOptions.StructureCards));
        MarkSpecialWorkers(game, slots[BaseBoard.SpecialWorkers..]);
        for (var seat = 0; seat < game.PlayerGuidsSorted.Count; seat++)
        {
            // Slicing lets the helpers count from the start of the seat's own block: seat 2 begins
            // two block lengths after Seats.
            var own = slots[(BaseBoard.Seats + ValueNetShape.NUM_OTHER_INPUTS_LORVANE_BASE_PER_PLAYER * seat)..];
            DescribeWorkersAhead(game, game.PlayerGuidsSorted[seat], own[BaseBoard.WorkersAhead..], firstSpace: 6);
            DescribeSpecialWorkers(game, game.PlayerGuidsSorted[seat], own[BaseBoard.Messengers..], own[BaseBoard.Soldatos..],
                firstSpace: game.GamePhase == GamePhase.WinterPhase ? 6 : 0, spaces: 6);
        }
    }

    static void getOtherExtendedBoardInputs(Game game, Span<float> slots)
    {
        // Start counts as spring here too; the other phases take their distance from spring.
        slots[ExtendedBoard.Phase + game.GamePhase switch
        {
            GamePhase.StartPhase => 0,
            GamePhase.EndPhase => throw NotScored(),
            var phase => phase - GamePhase.SpringPhase,
        }] = 1;
        DescribeCourse(game, slots, ExtendedBoard.PointsToGo, ExtendedBoard.ChartRows, ExtendedBoard.Year);

        // The last space has no slots. The others have three each, so slot 1 of space 2 is 18 + 3
        // * 2 + 1 = 25, and more than three workers per action would run into the next space.
        for (var i = 0; i < game.ActionSpaces.Length - 1; i++)
            for (var slot = 0; slot < game.MaxWorkersPerAction; slot++)
                MarkIf(slots, ExtendedBoard.FreeSlots + 3 * i + slot, game.ActionSpaces[i].WorkerFields[slot] == null);

        MarkIf(slots, ExtendedBoard.StructureCards, game.HasOption(LorvaneOptions.StructureCards));
        MarkSpecialWorkers(game, slots[ExtendedBoard.SpecialWorkers..]);
        MarkIf(slots, ExtendedBoard.NoRegionScoring, game.HasOption(LorvaneOptions.ExcludeRegionScoring));

        // A phase before spring gives a negative season; raising it to 0 keeps firstSpace from
        // pointing before the first space.
        var season = Math.Max(0, (int)SeasonOf(game));
        for (var seat = 0; seat < game.PlayerGuidsSorted.Count; seat++)
        {
            var own = slots[(ExtendedBoard.Seats + ValueNetShape.NUM_OTHER_INPUTS_LORVANE_EXT_PER_PLAYER * seat)..];
            DescribeWorkersAhead(game, game.PlayerGuidsSorted[seat], own[ExtendedBoard.WorkersAhead..], firstSpace: 4);
            DescribeSpecialWorkers(game, game.PlayerGuidsSorted[seat], own[ExtendedBoard.Messengers..], own[ExtendedBoard.Soldatos..],
                firstSpace: 4 * season, spaces: 4);
            // Without region scoring these slots stay zero, and the NoRegionScoring mark tells
            // that apart from a level race.
            if (!game.HasOption(LorvaneOptions.ExcludeRegionScoring))
                DescribeStars(game, game.PlayerGuidsSorted[seat], own[ExtendedBoard.StarsAhead..]);
        }
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so that it can stand in a throw expression
    /// inside a switch.
    /// </summary>
    static InvalidOperationException NotScored() => new("Shouldn't be called in other phases");

    /// <summary>
    /// Spring becomes season 0 and later phases count up from there, so both enums must keep the
    /// same order.
    /// </summary>
    static Season SeasonOf(Game game) => (Season)(game.GamePhase - GamePhase.SpringPhase);

    static void DescribeCourse(Game game, Span<float> slots, int pointsToGo, int chart, int year)
    {
        // A leader past the final score counts as 0 to go: 20 needed and 23 reached gives 0, not
        // -3.
        MarkCount(slots, pointsToGo, Math.Max(0, game.GameEndingScore - LeaderScore(game)), 12, 0.2f);
        for (var row = 0; row < game.WakeUpChart.Length; row++)
            MarkIf(slots, chart + row, game.WakeUpChart[row] != Guid.Empty);
        // Seven slots, the last for round 6 and beyond: round 9 also marks slot 6.
        slots[year + Math.Clamp(game.CurrentRoundIndex, 0, 6)] = 1;
    }

    static void MarkSpecialWorkers(Game game, Span<float> workers)
    {
        if (!game.HasOption(LorvaneOptions.SpecialWorkers))
            return;
        // Slots count from WorkerType.Farmer; a type before it would give a negative index and
        // throw.
        foreach (var type in game.SpecialWorkerTypes)
            workers[NumberOf(type)] = 1;
    }

    /// <summary>Workers that stand on spaces of seasons to come.</summary>
    static void DescribeWorkersAhead(Game game, Guid seat, Span<float> ahead, int firstSpace)
    {
        var season = SeasonOf(game);
        for (var i = firstSpace; i < game.ActionSpaces.Length; i++)
        {
            var space = game.ActionSpaces[i];
            // Only strictly later seasons count, and spaces open all year are left out. With
            // firstSpace 4, a worker on space 9 marks slot 5.
            if (space.Season != Season.ANY && space.Season > season)
                MarkIf(ahead, i - firstSpace, HasWorker(space, seat));
        }
    }

    /// <summary>Messengers that wait on this season's spaces, and soldatos who ask others for money there.</summary>
    static void DescribeSpecialWorkers(Game game, Guid seat, Span<float> waiting, Span<float> asking, int firstSpace, int spaces)
    {
        // Messengers are left out up to and including spring. On the extended board their slots
        // are the same as those for workers waiting on summer spaces, which are in use then.
        var messengers = Array.IndexOf(game.SpecialWorkerTypes, WorkerType.Messenger) >= 0 && SeasonOf(game) > Season.Spring;
        var soldiers = Array.IndexOf(game.SpecialWorkerTypes, WorkerType.Soldato) >= 0;
        for (var i = 0; i < spaces && (messengers || soldiers); i++)
        {
            var space = game.ActionSpaces[firstSpace + i];
            // The two blocks count differently: waiting from the season's first space, asking over
            // the whole board. On the extended board in season 2, i = 1 is slot 1 of waiting but
            // slot 9 of asking.
            MarkIf(waiting, i, messengers && HasWorker(space, seat, waiting: true));
            MarkIf(asking, firstSpace + i, soldiers && HasWorker(space, seat, WorkerType.Soldato));
        }
    }

    static bool HasWorker(ActionSpace space, Guid owner, WorkerType? type = null, bool waiting = false)
    {
        // An empty field is null and is skipped. Without a type any worker of the owner will do,
        // and waiting narrows the search to messengers still to be activated.
        foreach (var worker in space.WorkerFields)
            if (worker != null && worker.Owner == owner && (type == null || worker.WorkerType == type) && (!waiting || worker.ToBeActivatedMessenger))
                return true;
        return false;
    }

    /// <summary>The lead in each region over whoever has most stars there among the others.</summary>
    static void DescribeStars(Game game, Guid seat, Span<float> own)
    {
        // Structure cards change the number of regions, so this choice must agree with the regions
        // that StarsInRegions holds.
        var regions = game.HasOption(LorvaneOptions.StructureCards) ? Regions.WITH_STRUCTURES_COUNT : Regions.WITHOUT_STRUCTURES_COUNT;
        for (var region = 0; region < (int)regions; region++)
        {
            var most = 0;
            foreach (var (owner, stars) in game.StarsInRegions[region])
                if (owner != seat)
                    most = Math.Max(most, stars);
            // A signed number, not a mark: one star against 3 and 2 gives -2, and a tie gives 0.
            // With no rival stars it is the seat's own count. The seat needs an entry in the
            // region even if it has no stars there.
            own[region] = game.StarsInRegions[region][seat] - most;
        }
    }
}
