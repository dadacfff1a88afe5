using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Client.Online;

/// <summary>What the list of running games asks of online play. A call that fails throws an exception whose message the player may read.</summary>
public interface IRunningGamesServer
{
    /// <summary>Empty until the player has signed in.</summary>
    Guid AccountId { get; }
    /// <summary>The server's clock, in UTC.</summary>
    DateTime Time { get; }

    /// <summary>Signs in, with the panel if need be, and brings the player's own profile.</summary>
    Task<korvoAccountInfo> SignIn();
    /// <summary>Asks for all that the badges show: friends, games that wait, messages, lobbies.</summary>
    void FetchNews();

    /// <summary>Its reply also sets <see cref="Time"/> and <see cref="AccountId"/>.</summary>
    Task<MyGamesCompactReplySignal> MyGamesCompact();
    Task<KoTournamentsReplySignal> AvailableKoTournaments();
    Task<CompactGame> CompactGame(Guid gameId);
    Task SurrenderGame(Guid gameId);
    Task ArchiveGame(Guid gameId);
    Task RemoveReplayFromAccount(Guid gameId);
    Task EndGameBecauseOfDueTime(Guid gameId);
    Task CustomGameReply(Guid gameId, bool accept);
    Task ReplyToTournament(Guid tournamentId, bool accept);

    /// <summary>Shows a tournament's screen; with null that of a new one.</summary>
    void OpenTournament(KoTournament? tournament);
}
