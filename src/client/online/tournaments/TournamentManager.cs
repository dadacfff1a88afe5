using korvo.BaseLogic;
using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Online;

/// <summary>
/// Shows one knock-out tournament: the form for a new one, who takes part in an open one, or its rounds. <see cref="TournamentNews"/>
/// tells it when that has changed.
/// </summary>
public sealed partial class TournamentManager : qvSceneSingleton<TournamentManager>
{
    /// <summary>Changes come in swarms. The server is asked once for all of them.</summary>
    const double Gathering = 0.3;

    /// <summary>Counts the openings, so that a reply for an earlier one is dropped.</summary>
    int opening;
    bool stale;

    public required (Text Name, Text State) Banner { private get; init; }
    /// <summary>For the host of one that has started.</summary>
    public required Button EndButton { private get; init; }
    public required TournamentForm Form { get; init; }
    public required TournamentParticipants Participants { get; init; }
    public required TournamentRounds Rounds { private get; init; }
    /// <summary>Stands in place of the participants or the rounds until their names have come.</summary>
    public required Notice Notice { private get; init; }
    public required LoadingCover LoadingBlocker { get; init; }

    /// <summary>None on the form.</summary>
    public KoTournament? Tournament { get; private set; }
    public bool IsHosting => Tournament?.PlayGroup.Owner == Me;
    public bool IsParticipant => Tournament?.PlayGroup.Find(Me) != null;

    internal static Guid Me => MenuServer.Instance.AccountId;
    static MenuManager Menu => MenuManager.Instance;

    /// <summary>Opens the page, which is built when it is first asked for.</summary>
    public static void Open(KoTournament? tournament) => ParentalLockManager.Guard(true, () =>
    {
        Menu.OpenTournamentPage();
        Instance.Init(tournament);
    });

    public void Init(KoTournament? tournament)
    {
        (Tournament, LoadingBlocker.Shown) = (tournament, false);
        opening++;
        Show(null);
        if (tournament == null)
            Form.Clear();
        else
            _ = Load(tournament);
    }

    public bool Shows(Guid tournamentId) => Menu.ShowsTournament && Tournament?.Id == tournamentId;

    /// <summary>Shows what has changed on the server, as soon as the player isn't in the middle of something.</summary>
    public void Follow()
    {
        if (stale || !Menu.ShowsTournament || Tournament == null)
            return;
        stale = true;
        After(Gathering, CatchUp);
    }

    /// <summary>The player can't see the tournament any more.</summary>
    public void Leave()
    {
        NotificationsManager.Instance.NewNotification(Term("Tournament/Gone", Tournament!.Name));
        ShowInList();
    }

    void CatchUp()
    {
        stale = false;
        if (LoadingBlocker.Shown || Notice.Object.Active || YesNoActionPanelManager.Instance.Active || Stage.Input.IsHeld(PointerButton.Left))
            Follow();
        else if (Menu.ShowsTournament && Tournament != null)
            _ = ShowAnew(Tournament.Id);
    }

    async Promise ShowAnew(Guid id)
    {
        var asked = opening;
        try
        {
            var roster = await RosterOf(await Fetch(id));
            if (asked == opening && Shows(id) && !LoadingBlocker.Shown)
                Show(roster, following: true);
        }
        catch (ServerException e)
        {
            Db.LogWarning("The tournament's page can't follow: " + e.Message, this);
        }
    }

    async Promise Load(KoTournament tournament)
    {
        var asked = opening;
        Notice.Waiting(Term("Tournament/Loading"));
        try
        {
            await MenuServer.Instance.SignIn();
            var roster = await RosterOf(tournament);
            // The list that leads here may be older than the names.
            if (!tournament.PlayGroup.Participants.Select(member => member.Id).ToHashSet().SetEquals(roster.Players.Select(player => player.AccountId)))
                roster = await RosterOf(await Fetch(tournament.Id));
            if (asked != opening)
                return;
            Show(roster);
            Participants.Object.RestForAGlance();       // its buttons lie where the list was
        }
        catch (Exception e) when (e is ServerException or OperationCanceledException)
        {
            if (asked == opening)
                Notice.NoAnswer(Refusals.Explain(e), () => Init(tournament));
        }
    }

    void Show(Roster? roster) => Show(roster, following: false);

    void Show(Roster? roster, bool following)
    {
        Tournament = roster?.Tournament ?? Tournament;
        var open = Tournament?.CompetitionState == CompetitionState.Open;
        Banner.Name.Words = (Tournament?.Name ?? Preferences.ProfileName.Value) is { Length: > 0 } name ? Literal(name) : Term("Tournament/New");
        Banner.State.Words = Tournament == null ? default : Term("Matchmaking/" + Tournament.CompetitionState);
        EndButton.Object.Active = roster != null && IsHosting && Tournament!.CompetitionState == CompetitionState.Running;
        Form.Object.Active = Tournament == null;
        Participants.Object.Active = roster != null && open;
        Rounds.Object.Active = roster != null && !open;
        Notice.Hide();
        if (roster == null)
            return;
        if (open)
            Participants.Init(roster, following);
        else
            Rounds.Init(roster, following);
    }

    static async Task<KoTournament> Fetch(Guid id) => (await MenuServer.Ask(Net.Tournament.GetKoTournament(new(id)))).KoTournament!;

    static async Task<Roster> RosterOf(KoTournament tournament)
    {
        var players = (await MenuServer.Ask(Net.Tournament.PlayersInCompetition(new(tournament.Id)))).Players ?? [];
        var invites = tournament.CompetitionState == CompetitionState.Open && tournament.PlayGroup.Find(Me) != null;
        return new(tournament, players, invites ? await Friends() : null);
    }

    // The tournament can be shown without them.
    static async Task<List<FriendInfo>?> Friends()
    {
        try
        {
            return (await Net.Social.Friends(new(Me))).Friends ?? [];
        }
        catch (ServerException)
        {
            return null;
        }
    }
}

/// <summary>A tournament with the names and pictures of its players.</summary>
/// <param name="Friends">The player's own, where they may be invited and the list has come.</param>
public sealed record Roster(KoTournament Tournament, List<IdNamePicTuple> Players, List<FriendInfo>? Friends)
{
    public IdNamePicTuple PlayerOf(Guid id) => Players.Find(player => player.AccountId == id) ?? new() { AccountId = id, DisplayName = "?" };
}
