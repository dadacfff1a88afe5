/*
 * Implements the server's untyped game interface once for all games and leaves the game-specific
 * steps to abstract methods. Several calls are cast to TGame here and passed to a typed hook,
 * others go to a new TGameLogicController, and many of the rest are abstract. Summaries, version
 * stamps and the set-up of message managers are done here around such hooks. The class has no
 * instance fields, so a call works from its arguments.
 */
using korvo.BaseLogic.AI;

namespace korvo.BaseLogic;

/// <summary>Base of a game's server-side controller: what is the same for every game, and slots for what isn't.</summary>
public abstract class BackendGameLogicControllerBase<TGameLogicController, TGame, TAdditionalGameData, TPlayer, TStatistics>
    : IBackendGameLogicController
    where TGameLogicController : GameLogicControllerBase<TGame, TPlayer, TStatistics>, new()
    where TGame : class, IBaseGameBase, IBaseGame<TGame, TPlayer, TStatistics>
    where TAdditionalGameData : IAdditionalGameData
    where TPlayer : class, IBasePlayerBase, IBasePlayer<TPlayer, TStatistics>
    where TStatistics : class, IGameStatistics
{
    // Computer players without a level of their own play the hardest.
    const int DefaultAiStrength = 3;

    /// <summary>
    /// Players are listed in the order in which they were added, not by seat. Current players and
    /// due times go into new collections, so later changes to the game's own don't reach the
    /// summary. Without NetworkGameInfos, ReadyPlayers is null and CompetitionId is Guid.Empty.
    /// </summary>
    public CompactGame CreateCompactGame(IBaseGameBase game)
    {
        // Players who owe an input take precedence; those who have yet to end their turn count
        // when the input list is null or empty. With input [] and end turn [A, B], CurrentPlayers
        // becomes [A, B].
        var awaited = game.AwaitingInputFromPlayers is { Count: > 0 } input ? input : game.AwaitingEndTurnFromPlayers;
        return new()
        {
            Id = game.Id,
            CurrentPlayers = [.. awaited],
            GameType = game.MetaGameInfos.GameType,
            PlayerDueTimes = new(game.MetaGameInfos.PlayerDueTimes),
            Players = [.. game.BasePlayersDict().Values.Select(Seat)],
            GameEnded = game.MetaGameInfos.GameEnded,
            GameState = CreateCompactGameState(game),
            ReadyPlayers = game.NetworkGameInfos?.Ready,
            CompetitionId = game.NetworkGameInfos?.Competition ?? Guid.Empty,
        };
    }

    static PlayerIdNamePic Seat(IBasePlayerBase player) =>
        new() { Id = player.Id, ImageUrl = player.ImageUrl, Name = player.Name, isAI = player.IsAI };

    public IBaseGameBase CreateGame(CustomGameDescription gameDescription)
    {
        var game = CreateNewGame(gameDescription);
        game.MetaGameInfos.InitialBaseLogicVersion = VersionText(typeof(IBaseGameBase)) + "_server";
        game.MetaGameInfos.InitialGameLogicVersion = VersionText(typeof(TGame)) + "_server";
        return game;
    }

    static string VersionText(Type type) => type.Assembly.GetName().Version!.ToString(4);

    public IBaseGameBase CreateGame(IAdditionalGameData additionalData) => new TGameLogicController().CreateGame(additionalData);
    public IGameLogicControllerBase CreateGameLogicController() => new TGameLogicController();
    public void StartGameOnServer(IBaseGameBase game, IMessageManagerBase mm) => new TGameLogicController().StartGameBase(game, mm);

    public ServerMessageManagerBase CreateServerMessageManager(string prefix, IBaseGameBase game, IEnumerable<Guid> receivers)
    {
        var manager = CreateServerMessageManagerImpl(game, receivers);
        // Initialize runs before the values below are set, so it can't rely on them. The
        // transaction id is new for each manager, even for the same game.
        manager.Initialize(DetermineAiStrength(game));
        manager.TransactionId = Guid.NewGuid();
        manager.BlockAi = true;
        manager.GamePrefix = prefix;
        return manager;
    }

    /// <summary>
    /// Looks at the first awaited player alone: nobody awaited gives 0, a player in the map their
    /// level, and a missing map or entry DefaultAiStrength. With [A, B] awaited and a map that
    /// holds just B at level 1, A has no entry, so the result is 3. Players who have yet to end
    /// their turn aren't considered, unlike in CreateCompactGame.
    /// </summary>
    static int DetermineAiStrength(IBaseGameBase game)
    {
        var player = game.AwaitingInputFromPlayers is [var first, ..] ? first : Guid.Empty;
        if (player == Guid.Empty)
            return 0;

        return game.NetworkGameInfos?.AiPlayersLevelMap?.GetValueOrDefault(player, DefaultAiStrength) ?? DefaultAiStrength;
    }

    public void EndTurnOnServer(IBaseGameBase game, Guid playerId, IMessageManagerBase mm) =>
        ServerEndTurn((TGame)game, playerId, mm);

    public TypeSwitch EndTurnTypeSwitchOnServer(IBaseGameBase game, Guid accountId, IMessageManagerBase mm) =>
        CreateServerEndTurnTypeSwitch((TGame)game, accountId, mm);

    /// <summary>
    /// The cast picks the abstract overload that takes a TGame; without it, this method and the
    /// next would each call themselves without end.
    /// </summary>
    public IBaseAi CreateServerAI(IBaseGameBase game, int level) => CreateServerAI((TGame)game, level);
    public void RunServerAI(IBaseGameBase game, IMessageManagerBase mm, IBaseAi ai) => RunServerAI((TGame)game, mm, ai);

    /// <summary>
    /// Hands the listed players over one by one through IAITakeOver, in list order; the overload
    /// that takes a TGame isn't called.
    /// </summary>
    public void SetCasualAIPlayers(IBaseGameBase game, List<Guid> pureais, IMessageManagerBase mm)
    {
        foreach (var player in pureais)
            IAITakeOver(game, player, mm);
    }

    /// <summary>The part of the lobby filter that all games share.</summary>
    protected static bool CompareBaseGameData(
        IAdditionalGameDataFilter? filter, IAdditionalGameData? filterData, IAdditionalGameData? lobbyData) =>
        filter != null && filterData != null && lobbyData != null
        && (!filter.GameType || filterData.GameType == lobbyData.GameType);

    public abstract IGameStatistics CreateEmptyStatistics();
    public abstract ServerAchievementManagerBase CreateServerAchievementsManager();
    public abstract ICompactGameState CreateCompactGameState(IBaseGameBase game);
    public abstract IReloadMessageManager CreateReloadMessageManager(IBaseGameBase game);
    public abstract IBaseGameBase CreateNewGameForReloadByTurnSteps(IBaseGameBase game);
    public abstract void PostReloadByTurnStepsAction(IBaseGameBase oldGame, IBaseGameBase newGame);
    public abstract (IBaseGameBase Game, IAdditionalGameData Data) CreateRankedGame(
        List<MatchMakingQueueRequest> requests, IAdditionalGameData additionalGameDataFromBaseNetworkSettings);
    public abstract IAdditionalGameData FinalizeAdditionalDataForCustomGame(
        IBaseGameBase game, IAdditionalGameData descAdditionalGameData);
    public abstract Task<IAdditionalGameData> FinalizeAdditionalGameDataAsync(
        IBaseGameBase game, IAdditionalGameData additionalGameData, Func<string, Task<string>> getSettingFunc);
    public abstract void SurrenderExecuteOnServer(
        IBaseGameBase game, Guid surrenderid, ServerMessageManagerBase serverMessageManager);
    public abstract void InteractWithGameBecauseOfDueTimeExecuteOnServer(
        IBaseGameBase game, Guid callingPlayer, ServerMessageManagerBase serverMessageManager);
    public abstract void IAITakeOver(IBaseGameBase game, Guid userId, IMessageManagerBase mm);
    /// <summary>
    /// An override has to construct the manager: CreateServerMessageManager then initializes it and
    /// overwrites TransactionId, BlockAi and GamePrefix.
    /// </summary>
    protected abstract ServerMessageManagerBase CreateServerMessageManagerImpl(IBaseGameBase game, IEnumerable<Guid> receivers);
    protected abstract TypeSwitch CreateServerEndTurnTypeSwitch(TGame game, Guid accountId, IMessageManagerBase mm);
    protected abstract void ServerEndTurn(TGame game, Guid playerId, IMessageManagerBase mm);
    public abstract TGame CreateNewGame(CustomGameDescription gameDescription);
    public abstract void SetCasualAIPlayers(TGame game, List<Guid> ais, IMessageManagerBase mm);
    public abstract void RunServerAI(TGame game, IMessageManagerBase mm, IBaseAi ai);
    public abstract IBaseAi CreateServerAI(TGame game, int level);
    public abstract TAdditionalGameData GetAdditionalGameData(TGame game);
    /// <summary>
    /// An override can use CompareBaseGameData as its first test: that is false when an argument is
    /// null, and it compares the game types if the filter's GameType flag is set.
    /// </summary>
    public abstract bool CompareAdditionalGameData(
        IAdditionalGameDataFilter? filter, IAdditionalGameData? filterData, IAdditionalGameData? lobbyData);

    public virtual Task HojOneTimeAdditionalDataSeedFix(IBaseGameBase game, IAdditionalGameData addData) => Task.CompletedTask;
    /// <summary>
    /// Derived from the error code, so overriding GetSetupValidationErrorCode alone keeps both
    /// answers in step. By default the code is 0 and every set-up passes.
    /// </summary>
    public virtual bool IsSetupValid(IAdditionalGameData data, int playerCount) => GetSetupValidationErrorCode(data, playerCount) == 0;
    public virtual int GetSetupValidationErrorCode(IAdditionalGameData data, int playerCount) => 0;
}
