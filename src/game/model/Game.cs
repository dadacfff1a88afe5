using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.Base.korvoMessaging;

namespace korvo.Logic.QLN;

/// <summary>The whole state of one match. The rules live in controllers that take a game; here are only queries and copies.</summary>
public sealed partial class Game : IBaseGame<Game, Player, Statistics>, IBaseGameBase
{
    /// <summary>In a worker placement it calls the rules' test hook.</summary>
    public static readonly int CHEAT_FLAG = -999;

    /// <summary>What each card does, by card id. Copies share the table; sent and saved games go without it.</summary>
    public List<Card> AllCards { get; set; } = null!;

    // Piles: the last entry is the top.
    public List<SpecificCardType> VineDeck { get; set; } = null!;
    public List<SpecificCardType> VineDiscard { get; set; } = null!;
    public List<SpecificCardType> SummerVisitorDeck { get; set; } = null!;
    public List<SpecificCardType> SummerVisitorDiscard { get; set; } = null!;
    public List<SpecificCardType> OrderDeck { get; set; } = null!;
    public List<SpecificCardType> OrderDiscard { get; set; } = null!;
    public List<SpecificCardType> WinterVisitorDeck { get; set; } = null!;
    public List<SpecificCardType> WinterVisitorDiscard { get; set; } = null!;

    public ActionSpace[] ActionSpaces { get; set; } = null!;

    /// <summary>The player on each of the seven rows; an empty id for a free row.</summary>
    public Guid[] WakeUpChart { get; set; } = null!;

    public int MinimumScore { get; set; }
    public int GameEndingScore { get; set; }

    /// <summary>Ordinary worker slots in use on each space.</summary>
    public int MaxWorkersPerAction { get; set; }

    public Guid StartPlayer { get; set; }
    public List<ParentCardType> MamaDeck { get; set; } = null!;
    public List<ParentCardType> PapaDeck { get; set; } = null!;
    public bool AdvancedMamasPapas { get; set; }

    /// <summary>The current year, from 0.</summary>
    public int CurrentRoundIndex { get; set; }

    /// <summary>Workers that were placed ahead of the season are being resolved.</summary>
    public bool DoingPlannerAction { get; set; }

    public List<Worker> NewlyTrainedWorkers { get; set; } = null!;
    public bool HaveGivenDrawWarning { get; set; }
    public ActionSpaceType LastActionSpaceVisited { get; set; }

    /// <summary>The slot of the last placement; beyond the ordinary slots -1 less the extra workers already there.</summary>
    public int LastActionSpaceIndex { get; set; }

    // An offer to all opponents that is being resolved.
    public int OpponentActionCount { get; set; }
    public int OpponentRefuseCount { get; set; }
    public bool InOpponentAction { get; set; }
    public Guid GiftingPlayer { get; set; }

    public int RandomSeed { get; set; }
    public Guid WorkerplacementPlayer { get; set; }

    /// <summary>The stars of each player in each region.</summary>
    public Dictionary<Guid, int>[] StarsInRegions { get; set; } = null!;

    /// <summary>By <see cref="QLN.LorvaneOptions"/>.</summary>
    public bool[] LorvaneOptions { get; set; } = null!;

    public WorkerType[] SpecialWorkerTypes { get; set; } = null!;

    /// <summary>Only with structure cards.</summary>
    public List<SpecificCardType>? StructureDeck { get; set; }
    public List<SpecificCardType>? StructureDiscard { get; set; }

    /// <summary>Next year's rows, taken by players who passed in winter.</summary>
    public Guid[] PassedPlayersWakeUpChart { get; set; } = null!;

    public List<History> HistoryList { get; set; } = null!;
    public int CurrentWorkerPlacementOrderForHistory { get; set; }
    public int OldWakeupPosition { get; set; }

    /// <summary>A game of two that asked for the innkeeper, whom such games otherwise leave out.</summary>
    public bool InnkeeperOverride { get; set; }

    public int GameMessageCount { get; set; }
    public MetaGameInfos MetaGameInfos { get; set; } = null!;
    public NetworkGameInfos NetworkGameInfos { get; set; } = null!;
    public Guid Id { get; set; }
    public List<TurnStep> TurnSteps { get; set; } = null!;
    public List<korvoMessageBase>? GameSteps { get; set; }
    public Guid CurrentPlayer { get; set; }
    public List<Guid> AwaitingInputFromPlayers { get; set; } = null!;
    public List<Guid> AwaitingEndTurnFromPlayers { get; set; } = null!;
    public List<Guid> PlayerGuidsSorted { get; set; } = null!;
    public Game? PreviousState { get; set; }

    /// <summary>In seat order.</summary>
    public OrderedDictionary<Guid, Player> Players { get; set; } = null!;

    public Guid TIdPre { get; set; }
    public Guid TIdPost { get; set; }
    public List<ActionBase> UndoActionsBase { get; set; } = null!;
    public ActiveRoundDescription RoundDescription { get; set; } = null!;
    public GamePhase GamePhase { get; set; }
    public SubtractiveRandom RandGenerator { get; set; } = null!;

    /// <summary>A copy keeps no history of its own.</summary>
    public bool Copy { get; set; }

    public Dictionary<Guid, List<AIActionHolder>>? StoredOfflineActions { get; set; }
    public IBackendLogger? backendLogger { get; set; }

    public Game() { }

    public Game(Game copyFrom, bool deleteAllCards, bool allplayerai)
    {
        ValueCopyBase(copyFrom, deleteAllCards, allplayerai);
        RandomSeed = copyFrom.RandomSeed;
    }

    /// <summary>A game that was saved before there was the option is played without it.</summary>
    public bool HasOption(LorvaneOptions option) => (int)option < LorvaneOptions.Length && LorvaneOptions[(int)option];

    /// <summary>No season before the first year begins.</summary>
    public Season CurrentSeason() => GamePhase == GamePhase.EndPhase ? Season.Winter : (Season)((int)GamePhase - 1);

    /// <summary>Whether a player without workers still gets a turn, to choose how to pass.</summary>
    public bool PassingHasChoice(Player player)
    {
        if (!HasOption(QLN.LorvaneOptions.ExtendedBoard))
            return false;

        return GamePhase switch
        {
            GamePhase.SpringPhase or GamePhase.FallPhase => WakeUpChart[4] == player.Id,
            GamePhase.SummerPhase => WakeUpChart[6] == player.Id,
            GamePhase.WinterPhase => WakeUpChart[6] != player.Id || PassedPlayersWakeUpChart[0] != Guid.Empty,
            _ => false,
        };
    }

    public void StripGameForSending()
    {
        HistoryList = [];
        AllCards = null!;
    }

    public void StripGameBeforeSaving() => AllCards = null!;

    public List<TurnStep> GetAllTurnSteps() => [.. TurnSteps];

    public OrderedDictionary<Guid, IBasePlayerBase> BasePlayersDict()
    {
        var players = new OrderedDictionary<Guid, IBasePlayerBase>(Players.Count);
        foreach (var (id, player) in Players)
            players.Add(id, player);
        return players;
    }

    public IBackendLogger? GetBackendLogger() => backendLogger;

    public void SetBackendLogger(IBackendLogger? logger) => backendLogger = logger;
}
