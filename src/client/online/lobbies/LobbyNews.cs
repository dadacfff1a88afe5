using korvo.BaseLogic.korvoMessaging.Messages;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>Listens to the server for the lobbies, whose page is built late and sleeps most of the time.</summary>
sealed class LobbyNews : Component
{
    static LobbysManager? Page => LobbysManager.InstanceOrNull;

    protected override void Wake()
    {
        var pushes = LPManager.Instance;
        pushes.AddListener<NotifyLobbyGameSettingsUpdatedMessage>(message => Page?.LobbyGameSettingsUpdated(message));
        pushes.AddListener<NotifyLobbySlotUpdatedMessage>(message => Page?.LobbySlotUpdated(message));
        pushes.AddListener<NotifyLobbyInviteUpdatedMessage>(message =>
        {
            Page?.LobbyInviteUpdated(message);
            if (message.PlayerId == ProfileRepo.MyId)
                _ = LobbysManager.UpdateLobbysInfo();
        });
        pushes.AddListener<NotifyLobbyClosedMessage>(message =>
        {
            if (Page is { } page && page.CurrentLobby?.Id == message.LobbyId)
                page.LobbyClosed(message);
            else
                _ = LobbysManager.UpdateLobbysInfo();
        });
        MenuServer.Instance.NewsWanted += () => _ = LobbysManager.UpdateLobbysInfo();
        korvoIdentityManager.Instance.LoggedOut += () => MenuManager.Instance.SetLobbysNotification(0);
    }

    protected override void Tick() => Page?.QuitLobbyOutOfSight();
}
