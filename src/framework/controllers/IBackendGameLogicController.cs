/*
 * Lets a server run a game without knowing its classes, since games, their data and message
 * managers pass as interfaces or base classes. A game is first created from a description,
 * additional data or match-making requests, then started and moved on by turns, surrenders and
 * time-outs. These later calls take a message manager as their output port, which
 * CreateServerMessageManager can supply. BackendGameLogicControllerBase implements the shared part
 * and leaves the rest to each game.
 */
using korvo.BaseLogic.AI;

namespace korvo.BaseLogic;

/// <summary>A game as its server handles it: creation, turns, computer players, time-outs and summaries.</summary>
public interface IBackendGameLogicController
{
    IGameStatistics CreateEmptyStatistics();
    ServerAchievementManagerBase CreateServerAchievementsManager();
    CompactGame CreateCompactGame(IBaseGameBase game);
    ICompactGameState CreateCompactGameState(IBaseGameBase game);
    IBaseGameBase CreateGame(CustomGameDescription gameDescription);
    void EndTurnOnServer(IBaseGameBase game, Guid playerId, IMessageManagerBase mm);

    /// <summary>Applies the answers of one player's turn, each by its class.</summary>
    TypeSwitch EndTurnTypeSwitchOnServer(IBaseGameBase game, Guid accountId, IMessageManagerBase mm);

    /// <summary>
    /// The base class takes the AI strength from the first player whose input is awaited at the
    /// time of the call, so the game's waiting list must be current by then.
    /// </summary>
    ServerMessageManagerBase CreateServerMessageManager(string prefix, IBaseGameBase game, IEnumerable<Guid> receivers);
    (IBaseGameBase Game, IAdditionalGameData Data) CreateRankedGame(
        List<MatchMakingQueueRequest> requests, IAdditionalGameData additionalGameDataFromBaseNetworkSettings);
    void StartGameOnServer(IBaseGameBase game, IMessageManagerBase mm);
    IAdditionalGameData FinalizeAdditionalDataForCustomGame(IBaseGameBase game, IAdditionalGameData descAdditionalGameData);
    Task<IAdditionalGameData> FinalizeAdditionalGameDataAsync(
        IBaseGameBase game, IAdditionalGameData additionalGameData, Func<string, Task<string>> getSettingFunc);
    void SetCasualAIPlayers(IBaseGameBase game, List<Guid> pureais, IMessageManagerBase mm);
    void SurrenderExecuteOnServer(IBaseGameBase game, Guid surrenderid, ServerMessageManagerBase serverMessageManager);
    void InteractWithGameBecauseOfDueTimeExecuteOnServer(
        IBaseGameBase game, Guid callingPlayer, ServerMessageManagerBase serverMessageManager);
    void IAITakeOver(IBaseGameBase game, Guid userId, IMessageManagerBase mm);
    IReloadMessageManager CreateReloadMessageManager(IBaseGameBase game);
    /// <summary>
    /// The level is given here; RunServerAI then takes the finished AI and no level.
    /// </summary>
    IBaseAi CreateServerAI(IBaseGameBase game, int level);
    void RunServerAI(IBaseGameBase game, IMessageManagerBase mm, IBaseAi ai);

    /// <summary>A fresh game to replay the given game's turn steps into.</summary>
    IBaseGameBase CreateNewGameForReloadByTurnSteps(IBaseGameBase game);

    void PostReloadByTurnStepsAction(IBaseGameBase oldGame, IBaseGameBase newGame);
    /// <summary>
    /// In the base class this overload leaves the initial version fields of the game untouched,
    /// unlike the one that takes a description.
    /// </summary>
    IBaseGameBase CreateGame(IAdditionalGameData additionalData);
    IGameLogicControllerBase CreateGameLogicController();
    Task HojOneTimeAdditionalDataSeedFix(IBaseGameBase game, IAdditionalGameData addData);
    bool CompareAdditionalGameData(
        IAdditionalGameDataFilter? filter, IAdditionalGameData? filterData, IAdditionalGameData? lobbyData);
    /// <summary>
    /// The base class answers true exactly when GetSetupValidationErrorCode gives 0.
    /// </summary>
    bool IsSetupValid(IAdditionalGameData data, int playerCount);

    /// <summary>0 for a valid set-up.</summary>
    int GetSetupValidationErrorCode(IAdditionalGameData data, int playerCount);
}
