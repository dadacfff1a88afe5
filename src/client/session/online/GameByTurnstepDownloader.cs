using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>The server delivers a game as its set-up and its moves; the rules make the game from them.</summary>
public static class GameByTurnstepDownloader
{
    /// <summary>Downloads a game and holds it, unless it is the one on the screen.</summary>
    public static async Task<Game> GetGame(Guid gameId)
    {
        var game = await Download(gameId);
        if (gameId != GameHolder.Instance.CurrentGameGuid)
            GameHolder.Instance.SetGame(game);
        return game;
    }

    internal static async Task<Game> Download(Guid gameId)
    {
        Db.Log($"Getting Game By Turnsteps: {gameId}");
        var reply = await MessageManager.Instance.Connected.GameAsTurnSteps(new(gameId));
        return OnlineGame.Rebuild(reply.GameAsTurnSteps ?? throw new InvalidDataException($"The server has no game {gameId}"));
    }
}
