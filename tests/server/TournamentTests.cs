/*
 * Plays knockout tournaments through the calls of real clients and checks what the lists, the
 * pushes and the store say afterwards. The tests get their people from Join, found a tournament
 * with Create and pass its id on as a GuidSignal. What Get returns is a copy of that moment, so it
 * is fetched again after a step that changes the tournament. Long waits are made by moving the
 * fake clock that test and server share. After a restart each caller has to be replaced through
 * Again, since the address is new and the old connections are closed.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.Base.korvoMessaging;

namespace Vineyard.Server.Tests;

public class TournamentTests : ServerTest
{
    /// <summary>
    /// The upper limit stays at 8 whatever the test asks; the number given is the minimum below
    /// which StartCompetition is refused.
    /// </summary>
    static async Task<GuidSignal> Create(Caller owner, int players, PlayGroupAccessMode access)
    {
        var wish = new CreateKoTournamentSignal { MinPlayers = players, MaxPlayers = 8, PlayGroupAccessMode = access };
        return new((await owner.Call<SingleKoTournamentReplySignal>("CreateKoTournament", wish)).KoTournament!.Id);
    }

    /// <summary>
    /// A tournament that the caller may not see ends in a HubException and not in null, so Refused
    /// can take this task as it is.
    /// </summary>
    static async Task<KoTournament> Get(Caller caller, GuidSignal id) =>
        (await caller.Call<SingleKoTournamentReplySignal>("GetKoTournament", id)).KoTournament!;

    /// <summary>
    /// The server accepts only friends of the caller, so Befriend has to come first unless the
    /// refusal is wanted.
    /// </summary>
    static Task<EmptySignal> Invite(Caller caller, GuidSignal id, Caller guest) =>
        caller.Call("InviteToCompetition", new InviteToCompetitionSignal { CompetitionId = id.Guid, Invites = [guest.Id] });

    /// <summary>
    /// Five players need three rounds: two matches and a bye leave three, one match and a bye leave
    /// two, and then comes the final. That makes four surrenders, one for each open match.
    /// </summary>
    [Fact]
    public async Task FivePlayThreeRoundsAcrossARestart()
    {
        var people = await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => Join()).ToList());
        // The silent one is invited but never answers, and must count neither for the minimum nor
        // among those left at the end.
        var (id, silent) = (await Create(people[0], 4, PlayGroupAccessMode.Public), await Join());
        await Befriend(people[0], silent);
        await Invite(people[0], id, silent);
        // The owner takes part without joining, so these two make three, one short of the minimum
        // of four.
        foreach (var person in people[1..3])
            await person.Call("JoinCompetition", id);
        await Refused("Not enough players", people[0].Call("StartCompetition", id));
        foreach (var person in people[3..])
            await person.Call("JoinCompetition", id);
        await people[0].Call("StartCompetition", id);
        // Once started, a public tournament is no longer offered to somebody outside it, not even
        // with an unanswered invitation.
        Assert.Empty((await silent.Call<KoTournamentsReplySignal>("AvailableKoTournaments")).PublicTournaments!);

        await Restart();
        // Task.WhenAll keeps the order, so people[0] is still the owner.
        people = await Task.WhenAll(people.Select(Again).ToList());
        var tournament = await Get(people[0], id);
        // A surrender can open the next round, so the state is fetched anew after each one. The
        // loop ends when the current round has no open match.
        for (; tournament.CurrentMatches().Find(match => match.MatchState == MatchState.Open) is { } match; tournament = await Get(people[0], id))
        {
            // A match and its game share one id, which is why match.Id serves as a game's id
            // below.
            Assert.Equal((match.Id, id.Guid), (match.CompactGame!.Id, match.CompactGame.CompetitionId));
            var loser = people.Single(person => person.Id == match.Participants[0].Id);
            // The pushes of the first round went to the connections before the restart, and
            // waiting for them would time out. Later on, somebody may still hold an unread push of
            // an earlier round: who won in round two and now gives up the final skips it here.
            if (tournament.Rounds.Count > 1)
                while ((await Hear<StartGameStreamMessage>(loser)).GameId != match.Id)
                {
                }
            await loser.Call("SurrenderGame", new GuidSignal(match.Id));
        }

        Assert.Equal((CompetitionState.Ended, 3), (tournament.CompetitionState, tournament.Rounds.Count));
        var final = tournament.CurrentMatches().Single();
        Assert.Equal(final.Participants[1], final.GetWinner());
        // Single allows just one who isn't eliminated, so a member still listed as Invited would
        // fail here too.
        Assert.Equal(final.GetWinner(), tournament.PlayGroup.Participants.Single(member => member.ParticipantState != ParticipantState.Eliminated));
        Assert.Single((await people[0].Call<KoTournamentsReplySignal>("AvailableKoTournaments")).PublicTournaments!);
    }

    /// <summary>
    /// AcceptPendingInvites needs both an administrator and the owner: the owner alone is refused
    /// first, then the guest who is only an administrator, and at last the owner who is both
    /// succeeds.
    /// </summary>
    [Fact]
    public async Task APrivateTournamentIsItsOwnersAndItsGuests()
    {
        var (owner, guest, stranger) = (await Join(), await Join(), await Join());
        await Befriend(owner, guest);
        var id = await Create(owner, 2, PlayGroupAccessMode.Friends);
        await Invite(owner, id, guest);
        Assert.Single((await guest.Call<KoTournamentsReplySignal>("AvailableKoTournaments")).PrivateTournaments!);
        // Taken after the invitation is stored, so that a trace left by one of the refused calls
        // shows in the comparison.
        var (before, answer) = (Dump(), new ReplyCompetitionInviteSignal { CompetitionId = id.Guid, Accept = true });

        // Each call gives the stranger the same sentence, which doesn't tell that the tournament
        // exists.
        foreach (var method in "GetKoTournament PlayersInCompetition JoinCompetition LeaveCompetition StartCompetition CancelCompetition".Split())
            await Refused("There is no such tournament.", stranger.Call(method, id));
        await Refused("Only the owner can do that.", guest.Call("StartCompetition", id));
        await Refused("Only the owner can do that.", guest.Call("CancelCompetition", id));
        await Refused("Only those who take part can invite.", Invite(guest, id, stranger));
        await Refused("You can only invite your friends.", Invite(owner, id, stranger));
        await Refused("Only an administrator can do that.", owner.Call("AcceptPendingInvites", answer));
        await Refused("Owner cannot leave", owner.Call("ReplyCompetition", new ReplyCompetitionInviteSignal { CompetitionId = id.Guid }));
        // Refused compares the end of the message only, so the words before these are left open.
        await Refused("from competition.",
            guest.Call("RemovePlayer", new RemovePlayerFromCompetitionSignal { CompetitionId = id.Guid, Participant = owner.Id }));
        Assert.Equal(before, Dump());

        // One administrator is named by id and the other by email. The setting holds for this
        // start only, as each start gets its own.
        await Restart("--Administrators", $"{guest.Id}, {owner.Login.Email}");
        (owner, guest, stranger) = (await Again(owner), await Again(guest), await Again(stranger));
        Assert.Equal((true, false), ((await guest.Call<BoolSignal>("IsAdminAccount")).Value, (await stranger.Call<BoolSignal>("IsAdminAccount")).Value));
        await Refused("Only the owner can do that.", guest.Call("AcceptPendingInvites", answer));
        await owner.Call("AcceptPendingInvites", answer);
        // The guest has never answered; the acceptance comes from the administrator's call.
        Assert.All((await Get(guest, id)).PlayGroup.Participants, member => Assert.Equal(ParticipantState.Accepted, member.ParticipantState));

        await owner.Call("CancelCompetition", id);
        await Refused("There is no such tournament.", Get(guest, id));
    }

    [Fact]
    public async Task AnInvitationIsRepeatedUntilItIsAnsweredAndAllHearTheAnswer()
    {
        var (owner, guest) = (await Join(), await Join());
        await Befriend(owner, guest);
        var (first, second) = (await Create(owner, 2, PlayGroupAccessMode.Friends), await Create(owner, 2, PlayGroupAccessMode.Friends));
        await Invite(owner, first, guest);
        Assert.Equal((first.Guid, owner.Id), await Heard(guest));
        // The earlier push went to the other connection, so this one hears of the invitation only
        // if the server repeats it on connecting.
        guest = await Again(guest);
        Assert.Equal((first.Guid, owner.Id), await Heard(guest));

        await guest.Call("JoinCompetition", first);
        ParticipantCompetitionInteractionMessage answer;
        // The owner is also told of the invitation itself, with the state Invited; those pushes
        // are passed over until the answer comes.
        do
            answer = await Hear<ParticipantCompetitionInteractionMessage>(owner); while (answer.ParticipantState == ParticipantState.Invited);
        Assert.Equal((first.Guid, guest.Id, ParticipantState.Accepted), (answer.CompetitionId, answer.ParticipantId, answer.ParticipantState));

        await Invite(owner, second, guest);
        // Hear returns the first push of its class, so the answered invitation would fail the test
        // if it were repeated ahead of this one.
        Assert.Equal((second.Guid, owner.Id), await Heard(await Again(guest)));

        // The var pattern matches in any case and only gives the push a name, so the default isn't
        // reached.
        async Task<(Guid, Guid)> Heard(Caller caller) =>
            await Hear<CompetitionInvitedMessage>(caller) is var invitation ? (invitation.CompetitionId, invitation.Inviter) : default;
    }

    [Fact]
    public async Task AMatchThatBothLeaveAloneIsDecidedAndATournamentEndsWhenItsOwnerWants()
    {
        Caller[] people = [await Join(), await Join(), await Join()];
        var id = await Create(people[0], 3, PlayGroupAccessMode.Public);
        foreach (var person in people[1..])
            await person.Call("JoinCompetition", id);
        await people[0].Call("StartCompetition", id);
        var match = (await Get(people[0], id)).CurrentMatches()[0];
        // Open numbers the seats by position, so the players must stand in the order of the match
        // and not in that of people.
        Caller[] players = [.. match.Participants.Select(participant => people.Single(person => person.Id == participant.Id))];
        var table = await Open(match.Id, players);
        await Play(table, turns: 12);

        // After a day one is out of time, and after another the other is too.
        Time.Advance(TimeSpan.FromHours(47));
        // Two limits of a day make 48 hours: at 47 the match is still open, and the next step to
        // 49 passes the limit.
        Assert.Empty(Service<Tournaments>().Abandoned());
        Time.Advance(TimeSpan.FromHours(2));
        // The third player has a bye and no game in the first round, so this push can only be that
        // of the final. Waiting for it also waits until the match is decided.
        var final = await Hear<StartGameStreamMessage>(people.Except(players).Single());
        var winner = players.Single(player => player.Id == final.OwnPlayerId || player.Id == final.OtherPlayerId);
        // The higher score decides. With equal scores either player passes this check.
        Assert.Equal(table[0].Game.Players.Values.Max(player => player.ScorePlayer()), table[0].Game.Players[winner.Id].ScorePlayer());
        Assert.Equal(winner.Id, (await Get(winner, id)).Rounds[0].Matches[0].GetWinner()!.Id);

        await Refused("Only the owner can do that.", people[1].Call("CancelCompetition", id));
        await people[0].Call("CancelCompetition", id);
        await Refused("There is no such tournament.", Get(winner, id));
        var game = (await winner.Call<MyGamesCompactReplySignal>("MyGamesCompact")).RunningGames!.Single();
        // The final outlives its tournament as a casual game that belongs to no competition, and
        // the turns below show that it can still be played.
        Assert.Equal((final.GameId, GameType.Casual, Guid.Empty), (game.Id, game.GameType, game.CompetitionId));
        await Play(await Open(game.Id, winner, people.Except(players).Single()), turns: 4);
    }

    [Fact]
    public async Task AMatchThatBothLeaveAloneIsDecidedThoughTheServerStopsEveryDay()
    {
        var (owner, guest) = (await Join(), await Join());
        var id = await Create(owner, 2, PlayGroupAccessMode.Public);
        await guest.Call("JoinCompetition", id);
        await owner.Call("StartCompetition", id);
        for (var day = 0; day < 3; day++)
        {
            // AdjustTime sets the clock without firing timers, unlike Advance. Keep has to come
            // before the restart, because the next server has a GameTime of its own.
            Time.AdjustTime(Time.GetUtcNow().AddHours(20));
            Service<GameTime>().Keep();
            await Restart();
            // The clock has gone on by 20, 40 and at last 60 hours. Even the 60, though beyond two
            // days, don't count as abandoned right after a start; it takes the eleven minutes
            // below.
            Assert.Empty(Service<Tournaments>().Abandoned());
        }
        Time.AdjustTime(Time.GetUtcNow().AddMinutes(11));
        Assert.Single(Service<Tournaments>().Abandoned());
    }

    [Fact]
    public async Task OpenTournamentsEndLikeLobbiesAfterAWeekOfSilence()
    {
        var (owner, guest) = (await Join(), await Join());
        var (forgotten, lively) = (await Create(owner, 3, PlayGroupAccessMode.Public), await Create(owner, 3, PlayGroupAccessMode.Public));
        Time.Advance(TimeSpan.FromDays(6));
        await guest.Call("JoinCompetition", lively);
        // The forgotten tournament has now been silent for 7.1 days, the lively one only for the
        // 1.1 since the guest joined.
        Time.Advance(TimeSpan.FromDays(1.1));
        Assert.Equal(forgotten.Guid, (await Hear<CompetitionCancelledMessage>(owner)).CompetitionId);
        Assert.Equal(lively.Guid, (await guest.Call<KoTournamentsReplySignal>("AvailableKoTournaments")).PublicTournaments!.Single().Id);
    }

    [Fact]
    public async Task AStrangerSeesTheNewestOfManyTournamentsAndAPlayerAllTheirOwn()
    {
        var (owners, stranger) = (await Task.WhenAll(Enumerable.Range(0, 6).Select(_ => Join()).ToList()), await Join());
        GuidSignal? newest = null;
        foreach (var owner in owners)
            for (var tournament = 0; tournament < 10; tournament++)
                newest = await Create(owner, 2, PlayGroupAccessMode.Public);
        await Refused("You have too many open tournaments.", Create(owners[0], 2, PlayGroupAccessMode.Public));

        var listed = (await stranger.Call<KoTournamentsReplySignal>("AvailableKoTournaments")).PublicTournaments!;
        // Of the 60 open tournaments a stranger gets 50, the newest first. The ten of owners[0]
        // were made first and are the ones left out.
        Assert.Equal((50, newest!.Guid), (listed.Count, listed[0].Id));
        var seen = (await owners[0].Call<KoTournamentsReplySignal>("AvailableKoTournaments")).PublicTournaments!;
        // The same 50 and the owner's ten older ones make 60.
        Assert.Equal((60, 10), (seen.Count, seen.Count(tournament => tournament.PlayGroup.Owner == owners[0].Id)));
    }

    [Fact]
    public async Task AComputerPlaysOnForAnAccountThatIsGone()
    {
        Caller[] people = [await Join(), await Join(), await Join()];
        var id = await Create(people[0], 3, PlayGroupAccessMode.Public);
        foreach (var person in people[1..])
            await person.Call("JoinCompetition", id);
        await people[0].Call("StartCompetition", id);

        var matches = (await Get(people[0], id)).CurrentMatches();
        // With three players the first match has two participants and the second is the bye with
        // one.
        var (loser, winner, withBye) = (Of(matches[0].Participants[0]), Of(matches[0].Participants[1]), Of(matches[1].Participants[0]));
        // The bye's account has to go first: deleting the loser's decides the match and starts the
        // final, which must then find that account already gone.
        await withBye.Call("DeleteAccount");
        await loser.Call("DeleteAccount");

        Assert.Equal([withBye.Id], (await Get(winner, id)).CurrentMatches().Single().CompactGame!.AiPlayers);
        Assert.Equal(3, (await winner.Call<PlayersInCompetitionSignal>("PlayersInCompetition", id)).Players!.Count);

        Caller Of(Participant participant) => people.Single(person => person.Id == participant.Id);
    }
}
