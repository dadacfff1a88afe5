/*
 * Makes online games and answers what lists and lobbies ask about them. A custom game, a ranked
 * game and a reload all end in GameLogicController.CreateNewGame, and a ranked game gets there by
 * way of the custom path and its seat check. Most questions about a running game go through
 * Current first, which works on the very object passed in, so even a question may change the game.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>The side of an online game that decides. It holds no state. Here: making games, and what lists and lobbies ask.</summary>
public partial class BackendGameLogicController : BackendGameLogicControllerBase<GameLogicController, Game, QLNAdditionalData, Player, Statistics>
{
    public override Game CreateNewGame(CustomGameDescription gameDescription)
    {
        // The pattern fails for null as well as for a short list: null, no seat or one seat
        // throws, two or more go on with seats known to be non-null.
        if (gameDescription.SortedPlayerNamePairs is not { Count: >= 2 } seats)
            throw new RuleException("you need at least 2 players for QLN");

        var data = (QLNAdditionalData)gameDescription.AdditionalGameData!;
        return GameLogicController.CreateNewGame(gameDescription.GameType, gameDescription.GameId, gameDescription.TurnTimeInMinutes, seats, data);
    }

    public override (IBaseGameBase Game, IAdditionalGameData Data) CreateRankedGame(
        List<MatchMakingQueueRequest> requests, IAdditionalGameData additionalGameDataFromBaseNetworkSettings)
    {
        // This is the caller's own object, not a copy. The seed and timeout mode are written into
        // it, and the same object is handed back beside the game, so a caller must not share one
        // set-up between two games.
        var data = (QLNAdditionalData)additionalGameDataFromBaseNetworkSettings;
        // The seed has to be in the set-up before CreateNewGame gets it further down.
        data.RandomSeed = OnlineGame.DrawSeed();
        data.CustomGameTimeoutMode = CustomGameTimeoutMode.AI;

        // The seats keep the order of the queue's requests; nothing is sorted or shuffled here.
        var seats = requests.Select(request => request.UserInfo)
            .Select(account => new PlayerIdNamePic { Id = account.korvoId, ImageUrl = account.ProfilePicUrl, Name = account.DisplayName });
        // This runs the override above, so fewer than two requests end in its RuleException.
        var game = CreateNewGame(new CustomGameDescription
        {
            GameId = Guid.NewGuid(),
            GameType = GameType.Ranked,
            SortedPlayerNamePairs = [.. seats],
            AdditionalGameData = data,
            RankedGameTimeMode = RankedGameTimeMode.ChessClock,
            TurnTimeInMinutes = data.TurnTimeInMinutes,
        });
        return (game, data);
    }

    public override IBaseGameBase CreateNewGameForReloadByTurnSteps(IBaseGameBase game)
    {
        // The old game's set-up is passed on with its seed, seats and turn time, so the new game
        // starts from what the old one started from. No turn steps are applied here.
        var data = SetUpOf(game);
        return GameLogicController.CreateNewGame(game.MetaGameInfos.GameType, game.Id, data.TurnTimeInMinutes, data.SortedPlayerNamePairs!, data);
    }

    public override IReloadMessageManager CreateReloadMessageManager(IBaseGameBase game) => new ReloadMessageManager { Game = Current(game) };
    public override void PostReloadByTurnStepsAction(IBaseGameBase oldGame, IBaseGameBase newGame) { }

    /// <summary>
    /// The seed is copied from the game into the description's set-up, so that a rebuild from this
    /// set-up uses the seed the game holds. The object passed in is changed and returned.
    /// </summary>
    public override IAdditionalGameData FinalizeAdditionalDataForCustomGame(IBaseGameBase game, IAdditionalGameData descAdditionalGameData)
    {
        ((QLNAdditionalData)descAdditionalGameData).RandomSeed = Current(game).RandomSeed;
        descAdditionalGameData.CustomGameTimeoutMode = CustomGameTimeoutMode.AI;
        return descAdditionalGameData;
    }

    public override Task<IAdditionalGameData> FinalizeAdditionalGameDataAsync(
        IBaseGameBase game, IAdditionalGameData additionalGameData, Func<string, Task<string>> getSettingFunc)
    {
        // Called for its effect on the game alone; the result is dropped. The set-up goes back
        // unchanged, and getSettingFunc isn't used.
        Current(game);
        return Task.FromResult(additionalGameData);
    }

    public override QLNAdditionalData GetAdditionalGameData(Game game)
    {
        var data = SetUpOf(Current(game));
        // Only these three values are filled in; seats, clocks and turn time stay at their
        // defaults.
        return new() { RandomSeed = data.RandomSeed, Brambling = data.Brambling, LorvaneOptions = data.LorvaneOptions };
    }

    public override ICompactGameState CreateCompactGameState(IBaseGameBase game)
    {
        var table = Current(game);
        return new CompactGameState
        {
            Players = new(table.PlayerGuidsSorted.Select(id => KeyValuePair.Create(id, new CompactPlayerState { Score = table.Players[id].Score }))),
            RoundIndex = table.CurrentRoundIndex,
            LorvaneOptions = [.. table.LorvaneOptions],
        };
    }

    /// <summary>Whether a lobby's set-up is as the searcher's own in all that the filter names.</summary>
    public override bool CompareAdditionalGameData(IAdditionalGameDataFilter? filter, IAdditionalGameData? filterData, IAdditionalGameData? lobbyData)
    {
        // This has to pass before the casts below, which take all three objects to be non-null.
        if (!CompareBaseGameData(filter, filterData, lobbyData))
            return false;

        var (named, wanted, lobby) = ((QLNAdditionalDataFilter)filter!, (QLNAdditionalData)filterData!, (QLNAdditionalData)lobbyData!);
        // What the filter doesn't name counts as a match. With named options [false, true], wanted
        // [true, true] fits a lobby with [false, true], as index 0 is skipped. Workers are
        // compared one way only: wanted {A} fits a lobby with {A, B}, but wanted {A, B} doesn't
        // fit {A}.
        return (!named.Brambling || wanted.Brambling == lobby.Brambling)
            && (named.LorvaneOptions ?? []).Index().All(option => !option.Item || Has(wanted, option.Index) == Has(lobby, option.Index))
            && (!named.SpecialWorkers || !(wanted.SpecialWorkers ?? []).Except(lobby.SpecialWorkers ?? []).Any());

        // A missing list or an index past its end counts as an option that is off, so [true] and
        // [true, false] are alike.
        static bool Has(QLNAdditionalData data, int option) => data.LorvaneOptions?.ElementAtOrDefault(option) ?? false;
    }

    public override IGameStatistics CreateEmptyStatistics() => new Statistics();
    public override ServerAchievementManagerBase CreateServerAchievementsManager() => new ServerAchievementsManager();

    static QLNAdditionalData SetUpOf(IBaseGameBase game) => (QLNAdditionalData)game.NetworkGameInfos.AdditionalGameData!;

    /// <summary>The game in today's layout, however old it is.</summary>
    static Game Current(IBaseGameBase game)
    {
        GameLogicController.InitializeLorvaneVariables((Game)game);
        return (Game)game;
    }
}
