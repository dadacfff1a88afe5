/*
 * Plays knockout tournaments through KoTournament, from joining and filling up with computer
 * players to the last match. Operations report failure through a Result with an error text, which
 * the tests compare word for word. A tournament can be stored as JSON between matches and must go
 * on from there. New builds a tournament whose group already contains its owner.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Framework.Tests;

public class TournamentTests
{
    static readonly Guid Owner = Guid.NewGuid(), Guest = Guid.NewGuid();

    static KoTournament New(int size, int least = 2, PlayGroupAccessMode access = PlayGroupAccessMode.Public) =>
        new("qln", "Cup", new(Guid.NewGuid(), Owner, size, access), least, size);

    /// <summary>
    /// The winners make up the next round, and an odd player still takes a match: 5 players need 3
    /// matches, 3 need 2, and 2 need 1. A single player gets one round without matches.
    /// </summary>
    [Theory]
    [InlineData(1, "0")]
    [InlineData(2, "1")]
    [InlineData(5, "3 2 1")]
    [InlineData(8, "4 2 1")]
    public void RoundsArePlayedUntilOneIsLeftAlsoWhenStoredInBetween(int players, string matches)
    {
        var tournament = New(players, least: 1);
        tournament.FillWithAiPlayers(Owner);
        tournament.StartCompetition();
        while (tournament.CurrentMatches().Find(match => match.MatchState == MatchState.Open) is { } open)
        {
            // A tie goes to the earlier seat.
            Assert.True(tournament.RateMatch(open.Id, open.Participants.ToDictionary(player => player.Id, _ => 7)).Success);
            Assert.Equal(open.Participants[0], open.GetWinner());
            // Replaces the tournament after every match, so whatever the next round needs must
            // have been stored. The match in open belongs to the former object.
            tournament = JsonHelper.Deserialize<KoTournament>(JsonHelper.Serialize(tournament))!;
        }
        tournament.Update();

        Assert.Equal((CompetitionState.Ended, matches),
            (tournament.CompetitionState, string.Join(' ', tournament.Rounds.Select(round => round.Matches.Count))));
        var left = Assert.Single(tournament.PlayGroup.Participants, player => player.ParticipantState != ParticipantState.Eliminated);
        // With a single player there are no matches, and this check passes over an empty list.
        Assert.All(tournament.CurrentMatches(), final => Assert.Equal(left, final.GetWinner()));
    }

    [Fact]
    public void WhatFailsSaysWhyAndChangesNothing()
    {
        // One group full with its owner alone, one with room but open to friends only, and one
        // that is filled and started next.
        var (open, closed, running) = (New(1), New(4, access: PlayGroupAccessMode.Friends), New(2));
        running.Join(Guest);
        running.StartCompetition();
        // Taken before the array below is built, since building it already carries out the calls.
        var before = JsonHelper.Serialize(new[] { open, closed, running });

        (Result Result, string Error)[] tries =
        [
            (open.Join(Guid.Empty),                 "You cannot add participants with Guid.Empty"),
            (open.Join(Guest),                      "Group size is too small for adding 1 members: 1. Current member count: 1."),
            (closed.Join(Guest),                    "Competition not public"),
            (open.Leave(Owner),                     "Owner cannot leave"),
            (open.RemovePlayer(Guest, Owner),       "Only owner can remove player from competition."),
            (open.RemovePlayer(Owner, Guest),       "Player not part of competition."),
            (closed.FillWithAiPlayers(Guest),       "Only owner can fill competition with computer players."),
            (open.StartCompetition(),               "Not enough players"),
            (open.RateMatch(Guest, []),             "Competition is not running."),
            (running.ReplyInvite(Guest, false),     "Competition already started"),
            (running.StartCompetition(),            "Tournament already started"),
            (running.RateMatch(Guest, []),          $"Match with id {Guest} not found."),
            (open.PlayGroup.SetParticipantState(new(Guest, default)), "Participant korvo.BaseLogic.PlayEvents.Participant is not part of the group"),
        ];
        // The texts also show which check comes first: open is full, yet Guid.Empty is reported
        // before the size. Guest serves as an unknown match id in RateMatch.
        Assert.All(tries, tried => Assert.Equal(tried.Error, tried.Result.Error));
        Assert.Equal(before, JsonHelper.Serialize(new[] { open, closed, running }));
    }

    [Fact]
    public void AnInvitationIsAcceptedOrEndsTheMembership()
    {
        var tournament = New(4);
        tournament.PlayGroup.AddPlayers([new(Guest, ParticipantState.Invited)]);
        tournament.ReplyInvite(Guest, true);
        Assert.Equal(ParticipantState.Accepted, tournament.PlayGroup.Find(Guest)!.ParticipantState);

        tournament.ReplyInvite(Guest, false);
        // Accepting after having declined reports success, but does not bring the player back into
        // the group.
        Assert.True(tournament.ReplyInvite(Guest, true).Success);
        Assert.Null(tournament.PlayGroup.Find(Guest));
    }
}
