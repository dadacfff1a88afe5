using Newtonsoft.Json;

namespace Vineyard.Server;

// The store holds the numbers of both.
enum Stage { Inviting = 0, Running = 1, Ended = 2 }
enum SeatState { Invited = 0, Playing = 1, Left = 2, Archived = 3 }

/// <summary>A game as the server keeps it: what its players download, and what only the server needs.</summary>
sealed class StoredGame
{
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

    [JsonIgnore]
    public IAdditionalGameData SetUp => Record.AdditionalGameData!;

    [JsonIgnore]
    public Guid Id => SetUp.GameId;

    /// <summary>The accounts that were seated, also those who have left since.</summary>
    [JsonIgnore]
    public List<Guid> People => [.. SetUp.SortedPlayerNamePairs!.Where(seat => !seat.isAI).Select(seat => seat.Id)];

    /// <summary>A game that nobody has seen yet. Of the wishes only the rules' options count: the seed is the server's.</summary>
    public static StoredGame New(Guid id, GameType type, List<PlayerIdNamePic> seats, QLNAdditionalData wishes, int minutes, int minutesAdded)
    {
        var setUp = new QLNAdditionalData
        {
            GameId = id,
            GameType = type,
            SortedPlayerNamePairs = seats,
            RandomSeed = OnlineGame.DrawSeed(),
            Version = GameLogicController.NewestVersion,
            TurnTimeInMinutes = minutes,
            CustomGameTimeoutMode = CustomGameTimeoutMode.AI,
            RankedGameTimeMode = minutesAdded < minutes ? RankedGameTimeMode.ChessClock : RankedGameTimeMode.Linear,
            Brambling = wishes.Brambling,
            LorvaneOptions = [.. Enumerable.Range(0, (int)LorvaneOptions.COUNT).Select(option => wishes.LorvaneOptions?.ElementAtOrDefault(option) ?? false)],
            SpecialWorkers = [.. (wishes.SpecialWorkers ?? []).Where(worker => worker is >= WorkerType.Farmer and <= WorkerType.Messenger).Distinct().Take(2)],
        };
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
