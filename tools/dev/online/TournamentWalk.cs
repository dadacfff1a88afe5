/*
 * Drives four remote clients through a knockout tournament of two rounds, from its creation to the
 * winner, and keeps pictures on the way. PlayForTheCup clicks and waits from outside, while
 * AwaitTournament and PlayRound are orders that a ScriptedClient carries out for its own player.
 * The tournament's id links the two: the host's client reports it, and the clicks in the list and
 * the orders to play use it.
 */
using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>The tournament's stretch of the walk through all screens where people meet. Everything is done by pointer and keys.</summary>
static class TournamentWalk
{
    /// <summary>The list is asked for when it opens.</summary>
    public const string ToTheList = "Bar/New game|Bar/Running|Running/Tournaments";

    /// <summary>One opens a tournament and invites two friends, and a stranger joins. They play both rounds.</summary>
    public static async Task PlayForTheCup(RemoteClient host, RemoteClient friend, RemoteClient other, RemoteClient stranger)
    {
        RemoteClient[] all = [host, friend, other, stranger];
        await host.Click("Bar/New game|Ways/Tournament|Public/Switch");
        await host.Keep("tournament-new");
        await host.Click("MaxPlayers/Minus|MaxPlayers/Minus|NewTournament/Create");
        var id = await host.Do(nameof(ScriptedClient.AwaitTournament));
        // With the id in the name, a click can't land on the row of another tournament.
        var strip = $"RunningTournament {id}";

        await host.Click($"Friends/Player {friend.Id}|SendInvites");
        await host.Await("CallOff");
        await stranger.Click($"{ToTheList}|{strip}/Show|OpenTournament/Join");
        await stranger.Await("OpenTournament/Leave");
        await host.Click($"{ToTheList}|{strip}/Show|Friends/Player {other.Id}");
        await host.Keep("tournament-invitations");
        await host.Click("SendInvites");
        await host.Await("CallOff");
        foreach (var guest in new[] { friend, other })
        {
            await guest.Click($"{ToTheList}|{strip}/Accept");
            await guest.Await($"{strip}/Show");
        }
        await host.Click($"{ToTheList}|{strip}/Show");
        await host.AwaitTerm("Generic/Count", 4, 16);
        await host.Keep("tournament-participants");
        await host.Click("OpenTournament/Start");
        await host.AwaitTerm("Matchmaking/RoundOf", 1, 2);
        await host.Keep("running-tournaments");
        await host.Click($"{strip}/Show");
        await host.Await("Trellis");
        await host.Keep("tournament-first-round");

        // One round follows the other because PlayRound doesn't wait for a round to begin, but
        // within a round the players go together, since opponents need each other's moves. All
        // four get both orders, and whoever has no open game returns at once.
        foreach (var round in new[] { 1, 2 })
            await Task.WhenAll(all.Select(player => player.Do(nameof(ScriptedClient.PlayRound), id, round)));

        await host.Click(ToTheList);
        await host.AwaitTerm("Matchmaking/RoundOf", 2, 2);
        await host.Click($"{strip}/Show");
        await host.AwaitTerm("Tournament/Winner");
        await host.Keep("tournament-rounds");
    }
}

partial class ScriptedClient
{
    public Guid AwaitTournament()
    {
        Until(() => TournamentManager.Instance.Tournament != null, "No tournament opens");
        return TournamentManager.Instance.Tournament!.Id;
    }

    /// <summary>Plays the player's game of a round, if they have one. The first seat gives up on the way.</summary>
    public void PlayRound(Guid tournament, int round)
    {
        var (rounds, me) = (Finish(Net.Tournament.GetKoTournament(new(tournament))).Value.KoTournament!.Rounds, MenuServer.Instance.AccountId);
        // Rounds count from 1: round 2 needs two entries and is read from index 1.
        if (rounds.Count < round)
            throw new Fault(FaultKind.Stuck, $"Round {round} hasn't begun");
        // Having no match, as after a loss in round 1, and having one that isn't open both end the
        // order without a game.
        if (rounds[round - 1].Matches.Find(game => game.Participants.Exists(seat => seat.Id == me)) is not { MatchState: MatchState.Open } match)
            return;
        Click($"{TournamentWalk.ToTheList}|RunningTournament {tournament}/Game/Open");
        Until(() => GameHolder.Instance.CurrentGameGuid == match.Id, "The game doesn't open");
        // Both opponents go by the server's order of seats, so just one of them surrenders, once
        // more than two answers are given.
        Play(match.Id, match.Participants[0].Id == me ? Temper.SurrendersSoon : Temper.Calm);
    }
}
