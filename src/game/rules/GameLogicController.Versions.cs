namespace korvo.Logic.QLN;

/// <summary>A game keeps the rules version it began under.</summary>
public partial class GameLogicController
{
    /// <summary>The rules that new games are created with.</summary>
    public const int NewestVersion = 33;

    /// <summary>To be asked before a game from outside is played or shown: under other rules it would be another game.</summary>
    /// <exception cref="NotSupportedException">It has newer rules than this program.</exception>
    public static void RequireKnownRules(int? version)
    {
        if (version > NewestVersion)
            throw new NotSupportedException("The game has newer rules");
    }

    /// <summary>A game without a recorded version plays by the newest rules.</summary>
    public static bool IsMinimumVersion(Game game, int version) =>
        game.NetworkGameInfos is not { Version: not 0 } infos || infos.Version >= version;
}
