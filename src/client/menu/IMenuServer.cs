using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Client.Menus;

/// <summary>
/// What the menu asks of online play. Without one the program is offline. A call that fails throws an exception, and <c>Refusals</c> has the
/// words for it.
/// </summary>
public interface IMenuServer
{
    /// <summary>False only when the device is known to have no network.</summary>
    bool HasNetwork { get; }

    /// <summary>Whether a sign-in would need no question to the player. A token that has run out is renewed for it.</summary>
    Task<bool> HasToken();
    Task<List<FriendInfo>> Friends();
    /// <summary>Brings the new game's id.</summary>
    Task<Guid> CustomGame(CustomGameDescription description);

    /// <summary>Empty until the player has signed in.</summary>
    Guid AccountId { get; }
    /// <summary>The server's clock, in UTC.</summary>
    DateTime Time { get; }

    /// <summary>Signs in, with the panel if need be, and brings the player's own profile.</summary>
    Task<korvoAccountInfo> SignIn();
    /// <summary>Asks for all that the badges show: friends, games that wait, messages, lobbies.</summary>
    void FetchNews();

    /// <summary>Its reply also sets <see cref="Time"/>.</summary>
    Task<MyGamesCompactReplySignal> MyGamesCompact();
    /// <summary>The ended games that began before the given one, as many as a list holds.</summary>
    Task<List<CompactGame>> OlderGames(Guid gameId);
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
    void OpenMatchmaking(bool automatchmake);
}
