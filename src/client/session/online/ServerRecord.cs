using korvo.Logic.QLN;
using Vineyard.Client.Network;

namespace Vineyard.Client.Session;

/// <summary>The server's own record of the game on the screen, for when nobody knows whether a call has arrived.</summary>
static class ServerRecord
{
    const double Rest = 3;

    /// <summary>Asks for it until it comes. None when the player has left instead.</summary>
    /// <param name="prompt">What the player reads meanwhile.</param>
    public static async Task<Game?> Of(Game game, string prompt)
    {
        while (!HasLeft(game))
        {
            GameRoads.Screen?.Prompt(prompt);
            try
            {
                var theirs = await GameByTurnstepDownloader.Download(game.Id);
                return HasLeft(game) ? null : theirs;
            }
            catch (Exception e)
            {
                Db.LogWarning("The game could not be looked up: " + e.Message);
                if (HasLeft(game))
                    return null;
                if (e is NotSupportedException or ServerException { Fate: CallFate.Refused or CallFate.Unreadable }
                    or ServerException { Message: ITokens.Cancel })
                {
                    _ = GameRoads.Instance.GiveUp(Refusals.Explain(e));
                    return null;
                }
            }
            await GameRoads.Instance.Pause(Rest);
        }
        return null;
    }

    /// <summary>The player has gone, or is on the way out.</summary>
    public static bool HasLeft(Game game) =>
        GameRoads.Instance is { SkipAnimations: true } or { Leaving: true } || GameHolder.Instance.GetCurrentGameData()?.Data != game;

    /// <summary>For a command that waits for the server: whoever leaves doesn't wait with it, and the work goes on.</summary>
    public static Promise UnlessLeaving(this Promise work) => GameRoads.Instance.SkipAnimations ? Deferred.Resolved : work.InGame();
}
