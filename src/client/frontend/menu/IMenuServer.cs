using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Frontend;

/// <summary>
/// What the menu asks of online play. Without one the program is offline. Promises settle on the main thread, and are rejected with an
/// exception whose message the player may read.
/// </summary>
public interface IMenuServer
{
    /// <summary>False only when the device is known to have no network.</summary>
    bool HasNetwork { get; }
    /// <summary>A sign-in would need no question to the player.</summary>
    bool HasStoredToken { get; }
    bool IsConnected { get; }
    /// <summary>Empty until the player has signed in.</summary>
    Guid AccountId { get; }

    /// <summary>Signs in, with the panel if need be, and brings the player's own profile.</summary>
    Promise<korvoAccountInfo> SignIn();
    /// <summary>Asks for all that the badges show: friends, games that wait, messages, lobbies.</summary>
    void FetchNews();

    Promise<List<FriendInfo>> Friends();
    /// <summary>Brings the new game's id.</summary>
    Promise<Guid> CustomGame(CustomGameDescription description);
    Promise<Game> DownloadGame(Guid gameId);

    void OpenMatchmaking(bool automatchmake);
    void OpenNewTournament();
}
