/*
 * Registers for the server's pushes in SetUp and keeps the ids of the invitations that wait for an
 * answer. A new one is remembered and announced; Settle drops it once the player has answered or
 * the tournament is cancelled. News reaches the page only if TournamentManager already exists and
 * shows that very tournament: Follow then fetches a fresh copy, while Leave sends the player back
 * to the list.
 */
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>Listens to the server for the tournaments, whose page is built late: invitations, and what happens in the one that is shown.</summary>
sealed class TournamentNews : qvSceneSingleton<TournamentNews>
{
    readonly HashSet<Guid> invitations = [];

    /// <summary>How many invitations wait for an answer.</summary>
    public static int Invitations => InstanceOrNull?.invitations.Count ?? 0;

    static MenuManager Menu => MenuManager.Instance;

    protected override void SetUp()
    {
        var pushes = LPManager.Instance;
        pushes.AddListener<CompetitionInvitedMessage>(Invited);
        pushes.AddListener<CompetitionCancelledMessage>(CalledOff);
        pushes.AddListener<ParticipantCompetitionInteractionMessage>(Changed);
        pushes.AddListener<StartGameStreamMessage>(_ => TournamentManager.InstanceOrNull?.Follow());
        // The invitations belong to one account, so they must not outlive its login.
        korvoIdentityManager.Instance.LoggedOut += invitations.Clear;
    }

    // The server repeats it on every connect, until it is answered.
    void Invited(CompetitionInvitedMessage invitation)
    {
        var id = invitation.CompetitionId;
        // Add returns false for an id that is already waiting, so a repeat ends here and isn't
        // announced twice.
        if (!invitations.Add(id))
            return;
        GameNews.ShowInList(id);
        NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
        ProfileRepo.Instance.Profile(invitation.Inviter).Done(host => Tell(host.DisplayName)).Fail(() => Tell(null));

        void Tell(string? host) => NotificationsManager.Instance.NewNotification(
            Term("Notifications/NotificationTournamentInvite", host ?? invitation.CompetitionName ?? "?"), Menu.Live ? ToTheList : null);

        void ToTheList()
        {
            // Asked again at the click, since the menu may have closed after the notification was
            // made.
            if (Menu.Live)
                Menu.RunningClicked(id, GamesFilter.Tournaments);
        }
    }

    void CalledOff(CompetitionCancelledMessage end)
    {
        Settle(end.CompetitionId);
        if (TournamentManager.InstanceOrNull is { } page && page.Shows(end.CompetitionId))
            page.Leave();
        else if (Menu.IsOpen(MenuTab.RunningGames))
            _ = OnlinePlayManager.Instance.GetOnlineGames();
    }

    void Changed(ParticipantCompetitionInteractionMessage news)
    {
        var own = news.ParticipantId == MenuServer.Instance.AccountId;
        if (own && news.ParticipantState != ParticipantState.Invited)
            Settle(news.CompetitionId);
        if (TournamentManager.InstanceOrNull is not { } page || !page.Shows(news.CompetitionId))
            return;

        // Whoever leaves by their own choice is on the way already.
        var sentAway = own && news.ParticipantState == ParticipantState.Canceled && !page.LoadingBlocker.Shown;
        // A public tournament can still be seen by a player who was removed, so its page is only
        // refreshed.
        if (sentAway && page.Tournament!.PlayGroup.AccessMode != PlayGroupAccessMode.Public)
            page.Leave();
        else
            page.Follow();
    }

    void Settle(Guid tournamentId)
    {
        // Remove returns false when nothing was waiting, which spares the check.
        if (invitations.Remove(tournamentId))
            NetHelpers.CheckForOpenGamesWhereItIsMyTurn();
    }
}
