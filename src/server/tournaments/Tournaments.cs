/*
 * Stores each knock-out tournament as JSON in one row of a table and lets players create, join,
 * leave, fill and cancel it. Most actions run through Change, which loads the tournament, notes
 * everyone's state, applies the rule, and then saves the whole row and announces the differences.
 * Save also hands the participants to members, the index through which Of finds an account's
 * tournaments. Removal deletes the row instead, so it bypasses Change and tells the participants
 * itself.
 */
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Server;

/// <summary>Keeps knock-out tournaments and lets the right people change them. The rules are the tournament's own. Here: before the start.</summary>
sealed partial class Tournaments(
    Store store, Members members, Accounts accounts, Friends friends, Notices notices, Games games, GameStore stored, Settings settings, GameTime gameTime)
{
    const string OwnerOnly = "Only the owner can do that.", Started = "Competition already started";
    /// <summary>
    /// MostOpen counts per owner and only tournaments that haven't started. MostListed limits both
    /// the public list and one sweep of RemoveForgotten.
    /// </summary>
    const int MostPlayers = 1024, MostOpen = 10, MostListed = 50, LongestName = 48;

    /// <summary>The caller's own, and the newest public ones that can be joined.</summary>
    public KoTournamentsReplySignal Available(Guid caller)
    {
        var own = Of(caller);
        // The limit grows by the number of the caller's own, because those may be among the rows
        // and are filtered out afterwards. With 3 own, 53 rows are read, at most 3 drop out, and
        // 50 can still be listed.
        var open = store.Records<KoTournament>($"""
            SELECT json FROM tournaments WHERE ended IS NULL AND json ->> '$.CompetitionState' = {CompetitionState.Open}
            AND json ->> '$.PlayGroup.AccessMode' = {PlayGroupAccessMode.Public} ORDER BY rowid DESC LIMIT {MostListed + own.Count}
            """);
        // A lookup gives an empty sequence for a key it lacks, so neither list needs a check when
        // there are no public or no private ones.
        var lists = own.Concat(open.Where(tournament => !IsMember(tournament, caller)).Take(MostListed)).Select(WithGames).ToLookup(IsPublic);
        return new([.. lists[true]], [.. lists[false]]);
    }

    /// <summary>
    /// Doesn't look at who asks and gives null for an unknown id. Load adds the check of the
    /// caller.
    /// </summary>
    public KoTournament? Find(Guid id) => store.Records<KoTournament>($"SELECT json FROM tournaments WHERE id = {id}").SingleOrDefault();

    public KoTournament Show(Guid id, Guid caller) => WithGames(Load(id, caller));

    public List<IdNamePicTuple> Players(Guid id, Guid caller) =>
    [
        .. Load(id, caller).PlayGroup.Participants.Select(Seat)
            .Select(seat => new IdNamePicTuple { AccountId = seat.Id, DisplayName = seat.Name, ProfilePic = seat.ImageUrl }),
    ];

    public KoTournament Create(Guid owner, CreateKoTournamentSignal wish, Outbox outbox) => store.Atomically(() =>
    {
        // The lower bound of MaxPlayers follows from the other two conditions: 2 <= MinPlayers <=
        // MaxPlayers <= 1024.
        Refusal.Unless(wish.MinPlayers <= wish.MaxPlayers && wish is { MinPlayers: >= 2, MaxPlayers: <= MostPlayers },
            $"A tournament has 2 to {MostPlayers} players.");
        Refusal.Unless(Enum.IsDefined(wish.PlayGroupAccessMode), "There is no such kind of tournament.");
        // Of also yields tournaments in which the owner merely takes part, so the ownership is
        // compared as well.
        Refusal.Unless(Of(owner).Count(other => other.PlayGroup.Owner == owner && IsOpen(other)) < MostOpen, "You have too many open tournaments.");

        var name = Accounts.CleanName(wish.Name, accounts.Get(owner).Info.DisplayName!, LongestName);
        var group = new PlayGroup(Guid.NewGuid(), owner, wish.MaxPlayers, wish.PlayGroupAccessMode);
        var tournament = new KoTournament(GameServer.Prefix, name, group, wish.MinPlayers, wish.MaxPlayers);
        // Has to come before Invite, which loads the tournament from the store by its id.
        Save(tournament);
        Invite(tournament.Id, owner, wish.Invites ?? [], outbox);
        // Invite changed and saved an instance that it loaded itself, so the one made above
        // doesn't have the guests.
        return Load(tournament.Id, owner);
    });

    /// <summary>For one who is invited, to join is to accept.</summary>
    public void Join(Guid id, Guid caller, Outbox outbox) => Change(id, caller, outbox, tournament =>
    {
        friends.RequireUnblocked(caller, tournament.PlayGroup.Owner);
        // Members include those who have already accepted. They take the path of the reply too,
        // and the tournament's rule decides what comes of it.
        return IsMember(tournament, caller) ? tournament.ReplyInvite(caller, accept: true) : tournament.Join(caller);
    });

    public void Leave(Guid id, Guid caller, Outbox outbox) => Change(id, caller, outbox, tournament => tournament.Leave(caller));

    public void Invite(Guid id, Guid caller, List<Guid> guests, Outbox outbox) => Change(id, caller, outbox, tournament =>
    {
        var group = tournament.PlayGroup;
        Refusal.Unless(IsOpen(tournament), Started);
        Refusal.Unless(caller == group.Owner || group.AccessMode != PlayGroupAccessMode.OwnerOnly, OwnerOnly);
        // For someone outside the group Find gives null, which isn't Accepted either, so a
        // stranger who can see a public tournament is refused here.
        Refusal.Unless(group.Find(caller)?.ParticipantState == ParticipantState.Accepted, "Only those who take part can invite.");

        // Repeated guests and those already in are dropped without an error. If B is a member, the
        // guests A, A, B leave just A, and only A has to be a friend.
        var newcomers = guests.Distinct().Where(guest => !IsMember(tournament, guest)).ToList();
        Refusal.Unless(newcomers.TrueForAll(guest => friends.Are(caller, guest)), "You can only invite your friends.");
        foreach (var guest in newcomers)
            notices.Send(guest, id, new CompetitionInvitedMessage { CompetitionId = id, CompetitionName = tournament.Name, Inviter = caller }, outbox);
        return group.AddPlayers([.. newcomers.Select(guest => new Participant(guest, ParticipantState.Invited))]);
    });

    /// <summary>
    /// An owner who removes themselves leaves, as through Leave. For other pairs the tournament's
    /// own rule gets both ids, and its failure reaches the caller through Change.
    /// </summary>
    public void RemovePlayer(Guid id, Guid caller, Guid player, Outbox outbox) => Change(id, caller, outbox, tournament =>
        player == caller && caller == tournament.PlayGroup.Owner ? tournament.Leave(caller) : tournament.RemovePlayer(caller, player));

    public void AnswerForAll(Guid id, Guid caller, bool accept, Outbox outbox) => Change(id, caller, outbox, tournament =>
    {
        Refusal.Unless(tournament.PlayGroup.Owner == caller, OwnerOnly);
        // Invited returns a list of its own, so replies can change the participants while it is
        // gone through.
        return Result.Combine([.. Invited(tournament).Select(guest => tournament.ReplyInvite(guest.Id, accept))]);
    });

    /// <summary>The games of one that has started go on without it.</summary>
    public async Task Cancel(Guid id, Guid caller, Outbox outbox)
    {
        // The games are locked before the transaction, since its body is synchronous and can't
        // await. OpenMatches sorts the ids, so that two callers who lock several games do so in
        // the same order.
        var running = OpenMatches(Load(id, caller));
        foreach (var game in running)
            await games.Lock(game, outbox);

        store.Atomically(() =>
        {
            // Loaded again, because games may have ended while the locks were awaited.
            var tournament = Load(id, caller);
            Refusal.Unless(tournament.PlayGroup.Owner == caller, OwnerOnly);
            Refusal.Unless(tournament.CompetitionState != CompetitionState.Ended, "The tournament has ended.");
            // A game that has ended meanwhile does no harm, but a new one isn't locked. If A and B
            // were locked and only B is still open, nothing is left over; if C has begun, C
            // remains and the cancellation is refused.
            Refusal.Unless(!OpenMatches(tournament).Except(running).Any(), "A round has just begun. Please try again.");
            OpenMatches(tournament).ForEach(games.GoOnCasually);
            Remove(tournament, outbox);
        });
    }

    /// <summary>Those that nobody has joined or left for a week won't start any more.</summary>
    public void RemoveForgotten(Outbox outbox)
    {
        // Found first, since nobody else can write in a transaction.
        var since = gameTime.AWeekAgo.Ticks;
        var silent = store.Ids($"""
            SELECT id FROM tournaments WHERE ended IS NULL AND changed <= {since} AND json ->> '$.CompetitionState' = {CompetitionState.Open} LIMIT {MostListed}
            """);
        // Each row is read again under the same conditions, as somebody may have joined since the
        // first query, and Save renews the changed time. ConvertAll reads them all before the
        // first is removed. What exceeds the limit waits for a later call.
        store.Atomically(() => silent.ConvertAll(id => store.Records<KoTournament>($"SELECT json FROM tournaments WHERE id = {id} AND changed <= {since}"))
            .ForEach(still => still.FindAll(IsOpen).ForEach(tournament => Remove(tournament, outbox))));
    }

    /// <summary>In one that has started, a computer plays on for the account.</summary>
    public void LeaveAll(Guid account, Outbox outbox)
    {
        // Of returns a finished list, so rows can be deleted or rewritten inside the loop. It
        // includes tournaments with an unanswered invitation, which are left like the others.
        foreach (var tournament in Of(account).Where(IsOpen))
        {
            if (tournament.PlayGroup.Owner == account)
                Remove(tournament, outbox);
            else
                Leave(tournament.Id, account, outbox);
        }
    }

    void Remove(KoTournament tournament, Outbox outbox)
    {
        store.Run($"DELETE FROM tournaments WHERE id = {tournament.Id}");
        members.Clear(tournament.Id);
        // The participants come from the object in memory, so they can still be told although the
        // row is gone.
        foreach (var member in tournament.PlayGroup.Participants)
        {
            notices.Settle(member.Id, tournament.Id);
            outbox.TellOthers(member.Id, new CompetitionCancelledMessage { CompetitionId = tournament.Id });
        }
    }

    /// <summary>The text of a rule that fails goes to the caller.</summary>
    void Change(Guid id, Guid caller, Outbox outbox, Func<KoTournament, Result> change) => store.Atomically(() =>
    {
        var tournament = Load(id, caller);
        // Taken before the rule runs, because the rule alters this same instance.
        var before = States(tournament);
        var result = change(tournament);
        // Throws before Save, so nothing of a failed change is written.
        Refusal.Unless(result.Success, result.Error);
        Save(tournament);
        Announce(tournament, before, outbox);
    });

    /// <summary>Everybody who is in it, or was, hears whose state has changed. An invitation ends with its answer.</summary>
    void Announce(KoTournament tournament, Dictionary<Guid, ParticipantState> before, Outbox outbox)
    {
        var now = States(tournament);
        List<Guid> all = [.. before.Keys.Union(now.Keys)];
        // The union covers those who came and those who went. From A accepted, B invited to A
        // accepted, C invited, the news is about B and C: B is missing now and is reported as
        // Canceled, C as Invited.
        foreach (var player in all.Where(id => !before.TryGetValue(id, out var was) || !now.TryGetValue(id, out var state) || was != state))
        {
            var news = new ParticipantCompetitionInteractionMessage
            {
                CompetitionId = tournament.Id, ParticipantId = player, ParticipantState = now.GetValueOrDefault(player, ParticipantState.Canceled),
            };
            // A fresh invitation keeps its notice open; any other new state settles it.
            if (news.ParticipantState != ParticipantState.Invited)
                notices.Settle(player, tournament.Id);
            all.ForEach(member => outbox.Tell(member, news));
        }
    }

    /// <summary>
    /// A copy of the states, which later changes to the participants don't touch. An id that
    /// occurred twice would throw.
    /// </summary>
    static Dictionary<Guid, ParticipantState> States(KoTournament tournament) =>
        tournament.PlayGroup.Participants.ToDictionary(member => member.Id, member => member.ParticipantState);

    /// <summary>To those who aren't in it, a private tournament is as if it didn't exist.</summary>
    KoTournament Load(Guid id, Guid caller) =>
        Find(id) is { } tournament && (IsPublic(tournament) || IsMember(tournament, caller)) ? tournament : throw new Refusal("There is no such tournament.");

    /// <summary>Those in which the account is, or to which it is invited: the newest first, until a week after their end.</summary>
    List<KoTournament> Of(Guid account) => store.Records<KoTournament>($"""
        SELECT json FROM members JOIN tournaments ON id = place
        WHERE account = {account} AND (ended IS NULL OR ended > {gameTime.AWeekAgo.Ticks}) ORDER BY tournaments.rowid DESC
        """);

    void Save(KoTournament tournament)
    {
        var now = gameTime.Now.Ticks;
        // Null until the tournament has ended, which is what the queries for running ones test.
        long? ended = tournament.CompetitionState == CompetitionState.Ended ? now : null;
        // The update keeps the rowid, so the order by newest stays that of creation. The changed
        // time is renewed even if nothing else differs.
        store.Run($"""
            INSERT INTO tournaments VALUES ({tournament.Id}, {JsonHelper.Serialize(tournament)}, {ended}, {now})
            ON CONFLICT DO UPDATE SET (json, ended, changed) = (excluded.json, excluded.ended, excluded.changed)
            """);
        // Invited guests are included, so that Of finds their tournaments too.
        members.Set(tournament.Id, tournament.PlayGroup.Participants.Select(member => member.Id));
    }

    static List<Participant> Invited(KoTournament tournament) =>
        [.. tournament.PlayGroup.Participants.Where(member => member.ParticipantState == ParticipantState.Invited)];

    /// <summary>
    /// Being invited is enough; the state isn't looked at.
    /// </summary>
    static bool IsMember(KoTournament tournament, Guid account) => tournament.PlayGroup.Find(account) != null;
    static bool IsPublic(KoTournament tournament) => tournament.PlayGroup.AccessMode == PlayGroupAccessMode.Public;
    /// <summary>
    /// Open means not yet started, so that people can still come and go.
    /// </summary>
    static bool IsOpen(KoTournament tournament) => tournament.CompetitionState == CompetitionState.Open;
}
