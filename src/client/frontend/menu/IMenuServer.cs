using korvo.BaseLogic;
using Vineyard.Client.Online;

namespace Vineyard.Client.Frontend;

/// <summary>
/// What the menu asks of online play. Without one the program is offline. A call that fails throws an exception whose message the
/// player may read.
/// </summary>
public interface IMenuServer : IRunningGamesServer
{
    /// <summary>False only when the device is known to have no network.</summary>
    bool HasNetwork { get; }

    /// <summary>Whether a sign-in would need no question to the player. A token that has run out is renewed for it.</summary>
    Task<bool> HasToken();
    Task<List<FriendInfo>> Friends();
    /// <summary>Brings the new game's id.</summary>
    Task<Guid> CustomGame(CustomGameDescription description);
    /// <summary>A picture of the maker's collection; null where there is none.</summary>
    Task<Picture?> Download(string key);

    void OpenMatchmaking(bool automatchmake);
}
