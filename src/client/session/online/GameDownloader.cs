using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>For developers: makes a reported online game a local one, or shows its replay.</summary>
public static class GameDownloader
{
    public static async Task DownloadGame(Guid gameId) => SaveAsLocal(await GameByTurnstepDownloader.Download(gameId));

    public static void AddCurrentOpenGameAsLocalGame() => SaveAsLocal(GameHolder.Game.PrivateCopy());

    public static void SaveGameFromJsonToLocalDir(string json) =>
        SaveAsLocal(JsonHelper.Deserialize<Game>(json) is { MetaGameInfos: not null, Players.Count: > 0 } game
            ? game
            : throw new InvalidDataException("This is no game"));

    /// <summary>Fetches the game of a bug report from a development server.</summary>
    public static async Task AddLocalGameFromJson(Uri server, Guid bugGuid)
    {
        if (server.Scheme != Uri.UriSchemeHttps && !server.IsLoopback) throw new ArgumentException("Only https leaves this machine", nameof(server));
        using var http = new HttpClient();
        SaveGameFromJsonToLocalDir(await http.GetStringAsync(new Uri(server, $"/api/GameBug/GameAsJson?id={bugGuid}")));
    }

    public static void DeleteAllLocalGames()
    {
        SaveFiles.Settle();
        var folder = Path.GetDirectoryName(SaveFiles.GamePath("any"))!;
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }

    public static async Task ShowReplay(Guid gameId)
    {
        var messages = MessageManager.Instance;
        var replay = (await messages.Connected.ConcreteReplay(new(gameId))).Replay;
        messages.DisplayReplayGame(replay != null && replay.GameId != Guid.Empty ? replay : ReplayOf(await GameByTurnstepDownloader.Download(gameId)));
    }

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

    static void SaveAsLocal(Game game)
    {
        if (game.MetaGameInfos.GameType != GameType.Tutorial) game.MetaGameInfos.GameType = GameType.Local;
        game.Copy = false;
        game.StripGameBeforeSaving();
        SaveFiles.Write(game);
        SaveFiles.Settle();
    }
}
