namespace korvo.Logic.QLN.AI;

// What stands in which slot. A name is the first slot of what it tells; the numbers are those that the weights were trained on.
partial class Slots
{
    /// <summary>A seat.</summary>
    static class Seat
    {
        public const int
            Lira                  =   0,    // a count
            WorkersInAll          =  14,    // 5 down to 2
            WorkersLeft           =  18,    // 0 to 6, without grande workers
            GrandesLeft           =  25,
            Buildings             =  26,    // by StructureType
            Income                =  34,    // 0 to 5

            FieldSold             =  40,    // by field
            FieldHarvested        =  43,    // by field
            FieldValues           =  46,    // by field, first red and then white: counts of 8 slots
            FieldRoom             =  94,    // by field, 0 to 4
            ColoursTwice          = 109,

            WorkerOnYoke          = 110,
            WindmillUsed          = 111,
            TastingRoomUsed       = 112,

            RedGrapes             = 113,    // from 1
            WhiteGrapes           = 122,    // from 1
            RedWines              = 131,    // from 1
            WhiteWines            = 140,    // from 1
            BlushWines            = 149,    // from 4
            SparklingWines        = 155,    // from 7

            HandSize              = 158,    // a count
            Hand                  = 170,    // by SpecificCardType
            HiddenCards           = 290,    // by HiddenKinds: counts of 5 slots
            CanFillAnOrder        = 310,

            NoChartRow            = 311,
            ChartRow              = 312,    // 0 to 6
            PlaceInTheYear        = 319,
            TurnsToWait           = 320,
            HasPassed             = 321,
            PointsBehind          = 322,    // a count
            PlaceOnNextChart      = 334,

            // From here on only with parts of the expansion
            ExtendedBoard         = 335,
            SpecialWorkers        = 336,
            StructureCards        = 337,
            StructuresInHand      = 338,    // by structure card
            HiddenStructures      = 374,    // a count
            StructuresOnPlaces    = 380,    // by structure card
            StructuresOnFields    = 417,    // by structure card
            FieldBuiltOn          = 453,    // by field
            StructuresWithWorker  = 456,    // by structure card, as far as it takes a worker
            WorkerDestroys        = 468,
            SpecialWorkersLeft    = 469,    // by special worker
            SpecialWorkersToTrain = 480,    // by special worker

            Stars                 = 491;    // 0 to 6, on the extended board
    }

    /// <summary>The base board.</summary>
    static class BaseBoard
    {
        public const int
            Phase                 =   0,    // spring, summer, winter
            PointsToGo            =   3,    // a count
            FreeSpaces            =  17,    // by space
            FreeSecondSlots       =  29,    // by space
            ChartRows             =  41,
            Year                  =  48,    // 0 to 6
            StructureCards        =  55,
            SpecialWorkers        =  56,    // by special worker
            Seats                 =  ValueNetShape.NUM_OTHER_INPUTS_LORVANE_BASE_WITHOUT_PLAYER,

            // Of each seat
            WorkersAhead          =   0,    // by space, from the first of winter
            Messengers            =   0,    // by space of the season
            Soldatos              =   6;    // by space
    }

    /// <summary>The extended board.</summary>
    static class ExtendedBoard
    {
        public const int
            Phase                 =   0,    // by season
            PointsToGo            =   4,    // a count
            FreeSlots             =  18,    // by space, three each
            ChartRows             =  66,
            Year                  =  73,    // 0 to 6
            StructureCards        =  80,
            SpecialWorkers        =  81,    // by special worker
            NoRegionScoring       =  92,
            Seats                 =  ValueNetShape.NUM_OTHER_INPUTS_LORVANE_EXT_WITHOUT_PLAYER,

            // Of each seat
            WorkersAhead          =   0,    // by space, from the first of summer
            Messengers            =   0,    // by space of the season
            Soldatos              =  12,    // by space
            StarsAhead            =  28;    // by region
    }

    static int NumberOf(SpecificCardType structure) => structure - SpecificCardType.T_WinePress;

    static int NumberOf(WorkerType special) => special - WorkerType.Farmer;
}
