using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

// What the player asks of the server.
public sealed partial class TournamentManager
{
    GuidSignal Id => new(Tournament!.Id);

    public void OnCreateTournamentClicked() => _ = Perform(async () =>
    {
        await MenuServer.Instance.SignIn();     // first: the tournament is named after who signs in
        return await MenuServer.Ask(Net.Tournament.CreateKoTournament(Form.Wish));
    }, reply => Init(reply.KoTournament));

    /// <summary>The rules of local and casual games. A tournament has no rules of its own.</summary>
    public static void OnSettingsClicked() => GameSettingsManager.Open();

    public void OnJoinClicked() => Change(() => Net.Tournament.JoinCompetition(Id));

    /// <summary>Players who have left a private tournament can't see it any more.</summary>
    public void OnLeaveClicked()
    {
        if (Tournament!.PlayGroup.AccessMode == PlayGroupAccessMode.Public)
            Change(() => Net.Tournament.LeaveCompetition(Id));
        else
            _ = Perform(() => MenuServer.Ask(Net.Tournament.LeaveCompetition(Id)), _ => ShowInList());
    }

    public void OnSendInvitesClicked() => Change(() =>
        Net.Tournament.InviteToCompetition(new() { CompetitionId = Tournament!.Id, Invites = [.. Participants.InviteEntries.Select(entry => entry.Id)] }));

    public void OnStartTournamentClicked() => _ = Perform(() => MenuServer.Ask(Net.Tournament.StartCompetition(Id)), _ => ShowInList());

    public void OnCancelTournamentClicked() => _ = Perform(() => MenuServer.Ask(Net.Tournament.CancelCompetition(Id)), _ =>
    {
        Tournament = null;
        Menu.PlayClicked();
    });

    public void OnCallOffClicked() => YesNoActionPanelManager.Instance.Init(
        Term(Tournament!.CompetitionState == CompetitionState.Open ? "Tournament/CallOffOpen" : "Tournament/CallOffStarted"),
        yes: OnCancelTournamentClicked, careful: true);

    public void KickPlayer(PlayerSlotEntry entry)
    {
        var request = new RemovePlayerFromCompetitionSignal { CompetitionId = Tournament!.Id, Participant = entry.Id };
        YesNoActionPanelManager.Instance.Init(
            Term("Matchmaking/KickFromLobby", entry.Name), yes: () => Change(() => Net.Tournament.RemovePlayer(request)), careful: true);
    }

    void ShowInList() => Menu.RunningClicked(Tournament!.Id, GamesFilter.Tournaments);

    /// <summary>Has the server change the tournament, and shows a fresh copy.</summary>
    void Change(Func<Task<ValueOrError<EmptySignal>>> call) => _ = Perform(async () =>
    {
        var id = Tournament!.Id;
        await MenuServer.Ask(call());
        return await RosterOf(await Fetch(id));
    }, Show);

    /// <summary>One action at a time, behind the blocker. A failure is told, and leaves the page as it was.</summary>
    async Promise Perform<T>(Func<Task<T>> calls, Action<T> done)
    {
        if (LoadingBlocker.Shown)
            return;
        var asked = opening;
        LoadingBlocker.Shown = true;
        try
        {
            var reply = await calls();
            if (asked == opening && Menu.ShowsTournament)
                done(reply);
        }
        catch (Exception e) when (e is ServerException or OperationCanceledException)
        {
            Refusals.Tell(e);
        }
        finally
        {
            if (asked == opening && !Destroyed)
                LoadingBlocker.Shown = false;
        }
    }
}
