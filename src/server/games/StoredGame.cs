using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vineyard.Server;

// The store holds the numbers of both.
enum Stage { Inviting = 0, Running = 1, Ended = 2 }
enum SeatState { Invited = 0, Playing = 1, Left = 2, Archived = 3 }

/// <summary>A game as the server keeps it: what its players download, and what only the server needs.</summary>
sealed class StoredGame
{
    public const int MostSeats = 6, ComputerLevels = 3;

    /// <summary>By level, as the clients know them.</summary>
    static readonly string[] ComputerNames = ReadComputerNames();

    public TurnStepAdditionalDataTuple Record { get; set; } = new();
    public Stage Stage { get; set; }
    public Guid Creator { get; set; }

    /// <summary>The tournament that the game belongs to, if any.</summary>
    public Guid Competition { get; set; }

    /// <summary>The level of each computer seat. One that is taken over plays at the highest.</summary>
    public Dictionary<Guid, int> Levels { get; set; } = [];

    public DateTime Began { get; set; }
    public DateTime Ended { get; set; }

    /// <summary>From 0 for the last; known at the end.</summary>
    public Dictionary<Guid, int> Positions { get; set; } = [];

    /// <summary>It has ended, and nobody has won.</summary>
    public bool TooShort { get; set; }

    [JsonIgnore]
    public IAdditionalGameData SetUp => Record.AdditionalGameData!;

    [JsonIgnore]
    public Guid Id => SetUp.GameId;

    /// <summary>The accounts that were seated, also those who have left since.</summary>
    [JsonIgnore]
    public List<Guid> People => [.. SetUp.SortedPlayerNamePairs!.Where(seat => !seat.isAI).Select(seat => seat.Id)];

    /// <summary>Of an ended game; of several the earliest seat.</summary>
    [JsonIgnore]
    public Guid Winner => TooShort ? Guid.Empty : SetUp.SortedPlayerNamePairs!.MaxBy(seat => Positions[seat.Id])!.Id;

    /// <summary>A game that nobody has seen yet. Of the wishes only the rules' options count: the seed is the server's.</summary>
    public static StoredGame New(Guid id, GameType type, List<PlayerIdNamePic> seats, IAdditionalGameData? wishes, int minutes, int minutesAdded)
    {
        var setUp = Options(wishes, type);
        (setUp.GameId, setUp.SortedPlayerNamePairs, setUp.RandomSeed, setUp.Version) = (id, seats, OnlineGame.DrawSeed(), GameLogicController.NewestVersion);
        (setUp.TurnTimeInMinutes, setUp.CustomGameTimeoutMode) = (minutes, CustomGameTimeoutMode.AI);
        setUp.RankedGameTimeMode = minutesAdded < minutes ? RankedGameTimeMode.ChessClock : RankedGameTimeMode.Linear;
        return new()
        {
            Record = new()
            {
                AdditionalGameData = setUp,
                Version = setUp.Version,
                RankedGameTimeMode = setUp.RankedGameTimeMode,
                AdditionalTimePerTurnInMinutes = minutesAdded,
                PureAIPlayers = [.. seats.Where(seat => seat.isAI).Select(seat => seat.Id)],
                ReadyPlayers = [.. seats.Select(seat => seat.Id)],
            },
        };
    }

    /// <summary>Before it starts. An option that those rules don't have yet must be taken out here.</summary>
    public void PlayBy(int version) => (SetUp.Version, Record.Version) = (version, version);

    /// <summary>The rules' options in a set-up, as far as there are such, and nothing else of it.</summary>
    public static QLNAdditionalData Options(IAdditionalGameData? setUp, GameType type)
    {
        var wishes = setUp as QLNAdditionalData ?? new();
        return new()
        {
            GameType = type,
            Brambling = wishes.Brambling,
            LorvaneOptions = [.. Enumerable.Range(0, (int)LorvaneOptions.COUNT).Select(option => wishes.LorvaneOptions?.ElementAtOrDefault(option) ?? false)],
            SpecialWorkers = [.. (wishes.SpecialWorkers ?? []).Where(worker => worker is >= WorkerType.Farmer and <= WorkerType.Messenger).Distinct().Take(2)],
        };
    }

    /// <summary>A computer's seat. It has a name by its level, and a number if that is taken.</summary>
    public static PlayerIdNamePic Computer(Guid id, int level, int namesakes = 0) =>
        new() { Id = id, Name = ComputerNames[level] + (namesakes > 0 ? $" {namesakes + 1}" : ""), ImageUrl = ComputerPictures.Online(level), isAI = true };

    static string[] ReadComputerNames()
    {
        using var configuration = new StreamReader(typeof(StoredGame).Assembly.GetManifestResourceStream("configuration.json")!);
        return JObject.Parse(configuration.ReadToEnd())["client"]!["aiNames"]!.ToObject<string[]>()!;
    }

    public Game Rebuild()
    {
        var game = OnlineGame.Rebuild(Record);
        (game.NetworkGameInfos.AiPlayersLevelMap, game.NetworkGameInfos.Competition) = (Levels, Competition);
        return game;
    }

    public GameReplayData Replay() => new()
    {
        GameId = Id,
        GameType = SetUp.GameType,
        GameStartTime = Began,
        GameEndTime = Ended,
        Version = Record.Version,
        AdditionalGameData = SetUp,
        TurnSteps = Record.TurnSteps,
        PlayerOrder = SetUp.SortedPlayerNamePairs!.ConvertAll(seat => seat.Id),
        PlayerDict = SetUp.SortedPlayerNamePairs.ToDictionary(seat => seat.Id, seat => new ReplayPlayerInfo
        {
            Name = seat.Name,
            ProfilePic = seat.ImageUrl,
            Rank = Positions[seat.Id],
            Elo = Record.EloMatchResults?.Find(result => result.AccountId == seat.Id)?.RankingPoints ?? -1,
        }),
    };
}
