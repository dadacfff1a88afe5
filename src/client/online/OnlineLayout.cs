using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

public static class OnlineLayout
{
    /// <summary>What listens to the server on the menu's behalf. A copy of the game that names no server stays offline.</summary>
    public static void AddOnline(this IElement parent)
    {
        Layers.Of(Layer.Toasts).AddToasts();
        var online = parent.Object.Add("Online");
        var server = online.Add<MenuServer>();
        online.Add<MatchmakingManager>();
        online.Add<GameNews>();
        online.Add<MissedNews>();
        online.Add<TournamentNews>();
        online.AddChatServices();
        online.Add<LobbyNews>();
        if (CoreHub.HubUrl != "")
            MenuManager.Instance.Server = server;
    }
}
