using korvo.BaseLogic;
using Newtonsoft.Json;

namespace korvo.Logic.QLN;

/// <summary>One player's part of a game. Grapes and wines are tracks: entry v tells whether a token of value v is there, from 1 to 9.</summary>
public sealed partial class Player : IBasePlayer<Player, Statistics>, IBasePlayerBase
{
    public const int MaxResidualPayment = 5;

    /// <summary>Steps that run after every step of the key's kind.</summary>
    public Dictionary<ActionType, List<QLNActionBase>> TriggerActions = null!;

    // Where the player's workers stood when the year ended, for the history.
    public List<Worker>?[] ArchivedWorkersOnActionSpaces = null!;
    public Worker? ArchivedYokeWorker;
    public Worker?[] ArchivedWorkersOnStructureSpaces = null!;
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)]
    public List<Worker>? ArchivedTrainedWorkers;

    public Guid Id { get; set; }
    public string Name { get; set; } = null!;
    public float Score { get; set; }
    public string? ImageUrl { get; set; }
    public bool IsAI { get; set; }
    public bool DroppedOut { get; set; }
    public Statistics Stats { get; set; } = null!;
    public int ResidualPayment { get; set; }

    /// <summary>By <see cref="StructureType"/>.</summary>
    public bool[] Buildings { get; set; } = null!;

    public Worker? YokeWorker { get; set; }
    public bool[] FieldsAvailable { get; set; } = null!;
    public bool[] FieldsHarvestedThisYear { get; set; } = null!;
    public List<SpecificCardType>[] FieldsVine { get; set; } = null!;
    public bool WindmillUsed { get; set; }
    public bool TastingRoomUsed { get; set; }
    public bool[] RedGrapes { get; set; } = null!;
    public bool[] WhiteGrapes { get; set; } = null!;
    public bool[] RedWines { get; set; } = null!;
    public bool[] WhiteWines { get; set; } = null!;
    public bool[] BlushWines { get; set; } = null!;
    public bool[] SparklingWines { get; set; } = null!;
    public List<Worker> AvailableWorkers { get; set; } = null!;

    /// <summary>All workers but the grande one.</summary>
    public int WorkersPerTurn { get; set; }

    public int Lira { get; set; }
    public bool HasPassed { get; set; }
    public List<SpecificCardType> CardHand { get; set; } = null!;

    /// <summary>Cards drawn this turn. They join the hand at its end, deck by deck in the order of the first draws.</summary>
    public OrderedDictionary<CardType, List<SpecificCardType>> NewCards { get; set; } = null!;

    public ParentCardType MamaCard { get; set; }
    public ParentCardType PapaCard { get; set; }
    public List<ParentCardType> MamasToSelect { get; set; } = null!;
    public List<ParentCardType> PapasToSelect { get; set; } = null!;
    public bool TookLiraOnPapa { get; set; }
    public bool MadePapaChoice { get; set; }

    /// <summary>Stars left to place on the map.</summary>
    public int Stars { get; set; }

    /// <summary>Which of the game's two special workers the player has trained.</summary>
    public bool[] SpecialWorkers { get; set; } = null!;

    public bool OracleDraw { get; set; }
    public bool OracleAsked { get; set; }
    public bool OracleAccepted { get; set; }
    public bool AiOracleUsed { get; set; }

    /// <summary>By <see cref="ActionSpaceType"/>, counted from <see cref="ActionSpaceType.StructureSpace1"/>.</summary>
    public Worker?[] StructureWorkers { get; set; } = null!;

    /// <summary>The two places for structure cards, then the three fields.</summary>
    public StructureCard?[] StructureCards { get; set; } = null!;

    public List<SpecificCardType>? CardsToDraft { get; set; }

    /// <summary>Kinds of wine made this turn under the bottler's bonus.</summary>
    public bool[] BottlerMadeTypes { get; set; } = null!;

    public Player() { }

    public Player(Player copyFrom, bool makeai) => ValueCopyBase(copyFrom, makeai);

    public IGameStatistics BaseStatistics() => Stats;
}
