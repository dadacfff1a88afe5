using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.Tests;

/// <summary>What the framework does for every game on its server.</summary>
public class ServerControllerTests
{
    readonly Server server = new();
    readonly RulesFixture game = new(seats: 3);

    Guid Id(int seat) => game[seat].Id;

    [Fact]
    public void ASummaryNamesWhoIsWaitedFor()
    {
        game[1].IsAI = true;
        game.Game.NetworkGameInfos.Competition = Guid.NewGuid();
        game.Game.AwaitingEndTurnFromPlayers = [Id(2)];
        var summary = server.CreateCompactGame(game.Game);

        Assert.Equal([Id(2)], summary.CurrentPlayers);
        Assert.Equal([(Id(0), "Seat 1", false), (Id(1), "Seat 2", true), (Id(2), "Seat 3", false)], summary.Players!.Select(seat => (seat.Id, seat.Name!, seat.isAI)));
        Assert.Equal((game.Game.Id, GameType.Casual, 3), (summary.Id, summary.GameType, summary.PlayerDueTimes.Count));
        Assert.Same(game.Game.NetworkGameInfos.Ready, summary.ReadyPlayers);
        Assert.Equal(game.Game.NetworkGameInfos.Competition, summary.CompetitionId);

        game.Game.AwaitingInputFromPlayers = [Id(0), Id(1)];
        game.Game.NetworkGameInfos = null!;
        summary = server.CreateCompactGame(game.Game);

        Assert.Equal([Id(0), Id(1)], summary.CurrentPlayers);
        Assert.Equal((null, Guid.Empty), (summary.ReadyPlayers, summary.CompetitionId));
    }

    public static TheoryData<int?, Dictionary<Guid, int>?, int> Levels => new()
    {
        { null, [], 0 },                                                // nobody is waited for
        { 0, [], 3 },
        { 0, new() { [new Guid(1, 0, 0, new byte[8])] = 1 }, 1 },
        { 1, new() { [new Guid(1, 0, 0, new byte[8])] = 1 }, 3 },
        { 0, null, 3 },
    };

    [Theory]
    [MemberData(nameof(Levels), DisableDiscoveryEnumeration = true)]
    public void TheComputerPlaysAtTheLevelOfWhoIsWaitedFor(int? seat, Dictionary<Guid, int>? levels, int expected)
    {
        game[0].IsAI = true;
        game.Game.AwaitingInputFromPlayers = seat is { } awaited ? [Id(awaited)] : [];
        game.Game.NetworkGameInfos.AiPlayersLevelMap = levels!;
        var manager = (Manager)server.CreateServerMessageManager("qln", game.Game, []);

        Assert.Equal((expected, "qln", true), (manager.Level, manager.GamePrefix, manager.BlockAi));
        Assert.NotEqual(Guid.Empty, manager.TransactionId);
    }

    [Fact]
    public void WithoutComputerPlayersNoneIsStarted() =>
        Assert.Null(((Manager)server.CreateServerMessageManager("qln", game.Game, [])).Level);

    [Theory]
    [InlineData(false, GameType.Ranked, true)]
    [InlineData(true, GameType.Ranked, false)]
    [InlineData(true, GameType.Casual, true)]
    public void ALobbySearchComparesTheKindOfGameOnRequest(bool compare, GameType lobby, bool expected)
    {
        var filter = new QLNAdditionalDataFilter { GameType = compare };
        var (own, other) = (new QLNAdditionalData { GameType = GameType.Casual }, new QLNAdditionalData { GameType = lobby });

        Assert.Equal(expected, server.CompareAdditionalGameData(filter, own, other));
        Assert.False(server.CompareAdditionalGameData(null, own, other));
        Assert.False(server.CompareAdditionalGameData(filter, null, other));
        Assert.False(server.CompareAdditionalGameData(filter, own, null));
    }

    [Fact]
    public void AGameTellsThatItsServerMadeIt()
    {
        var infos = server.CreateGame(new CustomGameDescription()).MetaGameInfos;

        Assert.Matches(@"^\d+\.\d+\.\d+\.\d+_server$", infos.InitialBaseLogicVersion);
        Assert.Matches(@"^\d+\.\d+\.\d+\.\d+_server$", infos.InitialGameLogicVersion);
    }

    sealed class Manager : ServerMessageManagerBase
    {
        public int? Level { get; private set; }

        protected override void InitializeAI(int level) => Level = level;
    }

    sealed class Server : BackendGameLogicControllerBase<GameLogicController, Game, QLNAdditionalData, Player, Statistics>
    {
        public override ICompactGameState CreateCompactGameState(IBaseGameBase game) => new CompactGameState();
        public override Game CreateNewGame(CustomGameDescription gameDescription) => new RulesFixture().Game;
        protected override ServerMessageManagerBase CreateServerMessageManagerImpl(IBaseGameBase game, IEnumerable<Guid> receivers) => new Manager { Game = game };
        public override bool CompareAdditionalGameData(IAdditionalGameDataFilter? filter, IAdditionalGameData? filterData, IAdditionalGameData? lobbyData) =>
            CompareBaseGameData(filter, filterData, lobbyData);

        public override IGameStatistics CreateEmptyStatistics() => throw new NotSupportedException();
        public override ServerAchievementManagerBase CreateServerAchievementsManager() => throw new NotSupportedException();
        public override IReloadMessageManager CreateReloadMessageManager(IBaseGameBase game) => throw new NotSupportedException();
        public override IBaseGameBase CreateNewGameForReloadByTurnSteps(IBaseGameBase game) => throw new NotSupportedException();
        public override void PostReloadByTurnStepsAction(IBaseGameBase oldGame, IBaseGameBase newGame) => throw new NotSupportedException();
        public override (IBaseGameBase Game, IAdditionalGameData Data) CreateRankedGame(List<MatchMakingQueueRequest> requests, IAdditionalGameData additionalGameDataFromBaseNetworkSettings) => throw new NotSupportedException();
        public override IAdditionalGameData FinalizeAdditionalDataForCustomGame(IBaseGameBase game, IAdditionalGameData descAdditionalGameData) => throw new NotSupportedException();
        public override Task<IAdditionalGameData> FinalizeAdditionalGameDataAsync(IBaseGameBase game, IAdditionalGameData additionalGameData, Func<string, Task<string>> getSettingFunc) => throw new NotSupportedException();
        public override void SurrenderExecuteOnServer(IBaseGameBase game, Guid surrenderid, ServerMessageManagerBase serverMessageManager) => throw new NotSupportedException();
        public override void InteractWithGameBecauseOfDueTimeExecuteOnServer(IBaseGameBase game, Guid callingPlayer, ServerMessageManagerBase serverMessageManager) => throw new NotSupportedException();
        public override void IAITakeOver(IBaseGameBase game, Guid userId, IMessageManagerBase mm) => throw new NotSupportedException();
        protected override TypeSwitch CreateServerEndTurnTypeSwitch(Game game, Guid accountId, IMessageManagerBase mm) => throw new NotSupportedException();
        protected override void ServerEndTurn(Game game, Guid playerId, IMessageManagerBase mm) => throw new NotSupportedException();
        public override void SetCasualAIPlayers(Game game, List<Guid> ais, IMessageManagerBase mm) => throw new NotSupportedException();
        public override void RunServerAI(Game game, IMessageManagerBase mm, IBaseAi ai) => throw new NotSupportedException();
        public override IBaseAi CreateServerAI(Game game, int level) => throw new NotSupportedException();
        public override QLNAdditionalData GetAdditionalGameData(Game game) => throw new NotSupportedException();
    }
}
