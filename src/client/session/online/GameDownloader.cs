using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Session;

/// <summary>For developers: makes a reported online game a local one, or shows its replay.</summary>
public static class GameDownloader
{
    public static async Task<Game> DownloadGame(Guid gameId) => SaveAsLocal(await GameByTurnstepDownloader.Download(gameId));

    /// <summary>Opens the game as the online game that it is. Somebody without a seat in it is shown all its moves.</summary>
    public static async Task DownloadGameWithReplay(Guid gameId)
    {
        await GameByTurnstepDownloader.Download(gameId);        // a wrong id fails here, and the screen stays as it is
        MessageManager.Instance.RequestChangeGame(gameId);
    }

    public static Game AddCurrentOpenGameAsLocalGame() =>
        SaveAsLocal(GameHolder.Instance.GetCurrentGameData()?.Data.PrivateCopy() ?? throw new InvalidOperationException("No game is open."));

    public static Game SaveGameFromJsonToLocalDir(string json) =>
        SaveAsLocal(JsonHelper.Deserialize<Game>(json) is { MetaGameInfos: not null, Players.Count: > 0 } game
            ? game
            : throw new InvalidDataException("This is no game"));

    /// <summary>Fetches the game of a bug report, which the server gives to administrators only.</summary>
    public static async Task<Game> AddLocalGameFromJson(Guid bugGuid)
    {
        var token = (await SRManager.ConnectAsync()).Value;
        using var request = new HttpRequestMessage(HttpMethod.Get, $"{WebServiceHelper.BaseUrl}api/GameBug/GameAsJson?id={bugGuid}");
        request.Headers.Authorization = new("Bearer", token);
        var reply = await Web.Send(request, CancellationToken.None);
        return reply.IsSuccess ? SaveGameFromJsonToLocalDir(reply.Text) : throw new ServerException(ApiClient.ProblemIn(reply).Title);
    }

    public static void DeleteAllLocalGames()
    {
        SaveFiles.Settle();
        var folder = Path.GetDirectoryName(SaveFiles.GamePath("any"))!;
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    public static async Task ShowReplay(Guid gameId) =>
        MessageManager.Instance.DisplayReplayGame(await KeptReplay(gameId) ?? ReplayOf(await GameByTurnstepDownloader.Download(gameId)));

    public static GameReplayData ReplayOf(Game game) => new()
    {
        GameId = game.Id,
        GameStartTime = game.MetaGameInfos.GameStartDate,
        GameEndTime = DateTime.UtcNow,
        PlayerOrder = game.PlayerGuidsSorted,
        PlayerDict = game.Players.Values.ToDictionary(player => player.Id, player => new ReplayPlayerInfo
        {
            Name = player.Name,
            ProfilePic = player.ImageUrl,
            Elo = game.NetworkGameInfos.EloMatchResults?.Find(result => result.AccountId == player.Id)?.RankingPoints ?? -1,
        }),
        TurnSteps = game.GetAllTurnSteps(),
        AdditionalGameData = game.NetworkGameInfos.AdditionalGameData,
        Version = game.NetworkGameInfos.Version,
    };

    /// <summary>The server has none of a game that is still running.</summary>
    static async Task<GameReplayData?> KeptReplay(Guid gameId) =>
        await CoreHub.PromiseToTask(Net.Social.ConcreteReplay, new GuidSignal(gameId)) is { IsError: false, Value.Replay: { } replay }
        && replay.GameId != Guid.Empty ? replay : null;

    static Game SaveAsLocal(Game game)
    {
        if (game.MetaGameInfos.GameType != GameType.Tutorial)
            game.MetaGameInfos.GameType = GameType.Local;
        game.Copy = false;
        game.StripGameBeforeSaving();
        SaveFiles.Write(game);
        SaveFiles.Settle();
        return game;
    }
}
