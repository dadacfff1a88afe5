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
        pushes.AddListener<NotifyLobbySlotUpdatedMessage>(message =>
        {
            Page?.LobbySlotUpdated(message);
            if (message.OldPlayerId == ProfileRepo.MyId && message.NewPlayerId != ProfileRepo.MyId && message.SourceId != ProfileRepo.MyId)
                Tell("Lobby/SentAway");
        });
        pushes.AddListener<NotifyLobbyInviteUpdatedMessage>(message =>
        {
            Page?.LobbyInviteUpdated(message);
            if (message.PlayerId == ProfileRepo.MyId)
                Refresh();
        });
        pushes.AddListener<NotifyLobbyClosedMessage>(message =>
        {
            if (Page is { } page && page.CurrentLobby?.Id == message.LobbyId)
                page.LobbyClosed(message);
            else if (message.Reason is LobbyClosedReason.GameStarted or LobbyClosedReason.Autostart)
                Refresh();      // the game brings news of its own
            else
                Tell("Lobby/ClosedElsewhere");
        });
        MenuServer.Instance.NewsWanted += Refresh;
        korvoIdentityManager.Instance.LoggedOut += () => MenuManager.Instance.SetLobbysNotification(0);
    }

    static void Tell(string term)
    {
        NotificationsManager.Instance.NewNotification(Term(term));
        Refresh();
    }

    // The last pushes of an account may come after it has gone, and a call would ask for the next one.
    static void Refresh()
    {
        if (SRManager.IsOnline)
            _ = LobbysManager.UpdateLobbysInfo();
    }

    protected override void Tick() => Page?.QuitLobbyOutOfSight();
}
