/*
 * Drives a running game server the way its clients do, to check how players get into games (by
 * invitation, ranked or fast queue, lobby or tournament) and what remains when a game ends. A test
 * usually lets callers join, sends named calls with signals, waits with Hear for the messages
 * pushed to the other side, and then asks the server again for its state. Where no call leads to a
 * state, the test reaches through Service into accounts, queues or the store. Time stands still
 * until a test moves it: Advance lets the server's periodic work run, AdjustTime changes the clock
 * without it. A caller that was disposed or lived through a restart must come back through Again
 * before it is used further.
 */
using System.Runtime.CompilerServices;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Server.Tests;

/// <summary>How people come to a game, and what it leaves behind.</summary>
public class MeetingTests : ServerTest
{
    /// <summary>
    /// Reduces one reply to three counts, so that a test can compare a player's whole situation
    /// with a tuple: (1, 0, 0) is one running game, no invitation and no ended game that is still
    /// unarchived. It also checks that the reply is about the caller.
    /// </summary>
    static async Task<(int Running, int Invites, int Ended)> Lists(Caller caller)
    {
        var lists = await caller.Call<MyGamesCompactReplySignal>("MyGamesCompact");
        Assert.Equal(caller.Id, lists.UserId);
        return (lists.RunningGames!.Count, lists.Invites!.Count, lists.UnarchivedEndedGames!.Count);
    }

    /// <summary>
    /// Counts the games still being sought for the caller in either queue. Both numbers come from a
    /// single reply, so they belong to the same moment.
    /// </summary>
    static async Task<(int Ranked, int Fast)> Waits(Caller caller)
    {
        var requests = await caller.Call<MatchMakingRequestInfoSignal>("MatchMakingRequestInfo", new StringSignal("qln"));
        return (requests.MatchMakingQueueRequest!.RequestedGamesCount, requests.FastQueueMatchMakingRequest!.RequestedGamesCount);
    }

    /// <summary>
    /// Follows an invitation for three from creation to play. The order of answers matters: Bob
    /// accepts first, so that the server can be questioned while Eve alone is outstanding.
    /// </summary>
    [Fact]
    public async Task ACustomGameKeepsItsCardsSecretUntilAllHaveAccepted()
    {
        var (ada, bob, eve) = (await Join("Ada"), await Join(), await Join());
        // The seed would let a player work out the cards beforehand, and Grande is the other value
        // that must not come back: the invitation below shows seed 0 and only Chef, while
        // Brambling passes unchanged.
        var wish = new QLNAdditionalData { RandomSeed = 7, Brambling = true, SpecialWorkers = [WorkerType.Grande, WorkerType.Chef] };
        var id = await ada.Invite([Seat(bob), Seat(ada), Seat(eve)], wish);

        var invitation = await Hear<NotifyCustomTwoPlayerGameCreated>(bob);
        Assert.Equal((id, "Ada", "qln"), (invitation.GameId, invitation.CreatorName, invitation.GamePrefix));
        Assert.True(invitation.AdditionalGameData is QLNAdditionalData { RandomSeed: 0, Brambling: true, SpecialWorkers: [WorkerType.Chef] });
        // The creator already has the game among the running ones, while for Bob it is still only
        // an invitation.
        Assert.Equal([(1, 0, 0), (0, 1, 0)], [await Lists(ada), await Lists(bob)]);
        // An unanswered invitation counts as something the player has to do, which is why the
        // number falls from 1 to 0 as soon as Bob accepts, though the game has not begun.
        Assert.Equal(1, (await bob.Call<IntegerSignal>("MyRunningGamesWithMyTurnCount")).Integer);

        await bob.Answer(id);
        Assert.Equal(0, (await bob.Call<IntegerSignal>("MyRunningGamesWithMyTurnCount")).Integer);
        Assert.True((await Hear<NotifyCustomTwoplayerGameAnswerStremMessage>(ada)).Answer);
        // Before the start, CurrentPlayers holds those whose answer is outstanding. Ada is not
        // among them, as her own invitation counts as her consent.
        Assert.Equal([eve.Id], (await ada.Summary(id)).CurrentPlayers);
        // The refusal covers both one who has not answered and one who has: neither reading nor
        // playing is possible until the last acceptance.
        await Refused(Games.NotStarted, eve.Download(id));
        await Refused(Games.NotStarted, bob.Call("EndTurn", new EndTurnSignal([]) { GameId = id }));

        await eve.Answer(id);
        var table = await Open(id, bob, ada, eve);
        // Seats follow the order of the invitation, Bob before Ada, and not who created the game
        // or who answered first.
        Assert.Equal([bob.Id, ada.Id, eve.Id], table[0].Game.PlayerGuidsSorted);
        // The wished seed is not the one played with, otherwise the creator would know the cards.
        Assert.NotEqual(7, table[0].Game.RandomSeed);
        // Whoever is awaited has one game to play and is led to it; the others get 0 and null.
        // Naming the current game in the request leaves it out of the search, so with a single
        // game nobody gets a next one.
        foreach (var replica in table)
        {
            Assert.Equal(replica.IsAwaited ? 1 : 0, (await replica.Caller.Call<IntegerSignal>("MyRunningGamesWithMyTurnCount")).Integer);
            Assert.Equal(replica.IsAwaited ? id : null, (await replica.Caller.Call<CompactGameReplySignal>("GetNextGame", new GuidSignal())).CompactGame?.Id);
            Assert.Null((await replica.Caller.Call<CompactGameReplySignal>("GetNextGame", new GuidSignal(id))).CompactGame);
        }
    }

    /// <summary>A rule that is forgotten on the way is missed by nobody: the game is played without it.</summary>
    [Fact]
    public void EverySwitchOfASetUpReachesTheGame()
    {
        // The switches are found by reflection, so a bool property added to the set-up later is
        // tested without a change here. Each is turned on alone and must make the new game differ
        // from one with default options.
        var switches = typeof(QLNAdditionalData).GetProperties().Where(member => member.PropertyType == typeof(bool));
        Assert.All(switches, member =>
        {
            var wish = new QLNAdditionalData();
            member.SetValue(wish, true);
            Assert.NotEqual(GameBy(new()), GameBy(wish));
        });

        // Builds a game from the wish and returns it as JSON for comparison. The two player ids
        // are constants, so that they add no difference of their own between two calls.
        static string GameBy(QLNAdditionalData wish) => RandomGame.Json(Games.Rules.CreateNewGame(new CustomGameDescription
        {
            AdditionalGameData = StoredGame.Options(wish, GameType.Casual),
            SortedPlayerNamePairs = [new() { Id = new(1, 0, 0, new byte[8]) }, new() { Id = new(2, 0, 0, new byte[8]) }],
        }));
    }

    /// <summary>
    /// Takes a dump before the first invitation and expects the same one after games were declined,
    /// withdrawn, timed out or refused. Anything left behind by one of these ways makes the final
    /// comparison fail.
    /// </summary>
    [Fact]
    public async Task ACustomGameThatIsNotWantedLeavesNoTrace()
    {
        var (ada, bob) = (await Join(), await Join());
        var before = Dump();

        await bob.Answer(await ada.Invite([Seat(bob)]), accept: false);
        var refusal = await Hear<NotifyCustomTwoplayerGameAnswerStremMessage>(ada);
        Assert.False(refusal.Answer);
        // The refusal is a kept notice, which goes when its receiver removes it by MessageID.
        // Without this call it would still be there in the second dump.
        await ada.Call("RemovePersistedNotification", new RemovePersistedNotificationSignal(refusal.MessageID));
        // Surrendering a game that nobody has accepted yet withdraws the invitation.
        await ada.Call("SurrenderGame", new GuidSignal(await ada.Invite([Seat(bob)])));
        // With one minute to answer, the first claim comes too early and is refused; after the
        // clock has moved by two minutes the same call ends the invitation.
        var unanswered = new GuidSignal(await ada.Invite([Seat(bob)], minutes: 1));
        await Refused("No other player is out of time.", ada.Call("EndGameBecauseOfDueTime", unanswered));
        Time.Advance(TimeSpan.FromMinutes(2));
        await ada.Call("EndGameBecauseOfDueTime", unanswered);
        // These four break one rule each: a turn of 0 minutes, too few players, the same player
        // twice, and an account that does not exist. None may store anything before it is refused.
        await Refused("A turn takes from a minute to two weeks.", ada.Invite([Seat(bob)], minutes: 0));
        await Refused("A game has 2 to 6 players.", ada.Invite([]));
        await Refused("Nobody can take two seats.", ada.Invite([Seat(bob), Seat(bob)]));
        await Refused("There is no such player.", ada.Invite([new() { korvoAccountID = Guid.NewGuid() }]));
        Assert.Equal(before, Dump());

        await Befriend(ada, bob);
        // Fills Ada up to the limit exactly. One more invitation is no error: the call returns the
        // empty id, and the reason follows as a separate message.
        for (var game = 0; game < korvoConstants.MaxOpenGames; game++)
            await ada.Invite([Seat(bob)]);
        Assert.Equal(Guid.Empty, await ada.Invite([Seat(bob)]));
        Assert.Equal(LimitCodes.Games, (await Hear<NotifyLimitReachedMessage>(ada)).ErrorCode);
    }

    /// <summary>
    /// Takes a ranked game from the queue through a restart to its rating, statistics, achievements
    /// and ranking, and lastly out of the loser's lists.
    /// </summary>
    [Fact]
    public async Task ARankedGameIsFoundAndRated()
    {
        var (ada, bob) = (await Join("Ada"), await Join("Bob"));
        // Bob gets an established rank directly in his account, while Ada keeps that of a
        // newcomer. Her later result depends on these numbers.
        Service<Accounts>().Change(bob.Id, account =>
            account.Rank = new() { HiddenRating = 1250, Uncertainty = 350, PublicRating = 200, RankName = "Rank01" });
        await ada.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 3 });
        await Hear<MatchMakingQueueJoinedStreamMessage>(ada);

        // The restart shows that waiting requests are stored: Ada's three are still there
        // afterwards. Both callers are replaced, since their connections ended with the old
        // server.
        await Restart();
        (ada, bob) = (await Again(ada), await Again(bob));
        Assert.Equal((3, 0), await Waits(ada));
        await bob.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        var found = await Hear<MatchMakedGameCreatedStreamMessage>(ada);
        Assert.Equal((bob.Id, false, found.GameId), (found.OtherPlayerInfo!.korvoId, found.FastQueue, (await Hear<StartGameStreamMessage>(bob)).GameId));
        // One pairing uses up one request on each side: 3 - 1 = 2 for Ada and 1 - 1 = 0 for Bob.
        // Cancelling then drops Ada's remaining two together.
        Assert.Equal([(2, 0), (0, 0)], [await Waits(ada), await Waits(bob)]);
        await ada.Call("CancelMatchMaking", new CancelMatchMakingSignal { GamePrefix = "qln" });
        Assert.Equal((0, 0), await Waits(ada));

        var record = await ada.Download(found.GameId);
        // Both values are minutes: a ranked game allows 1440, a full day, and adds 480, eight
        // hours, per turn.
        Assert.Equal((1440, 480), (record.AdditionalGameData!.TurnTimeInMinutes, record.AdditionalTimePerTurnInMinutes));

        // A ranked game given up in its first year is not rated, so a year must be completed
        // before Bob surrenders.
        await PlayAYear(found.GameId, ada, bob);
        await bob.Call("SurrenderGame", new GuidSignal(found.GameId));
        var rating = (await Hear<NotifyEndOfGameRanking>(ada)).EloRanks!.Single(result => result.AccountId == ada.Id);
        var statistics = await bob.Call<StatisticsReplySignal>("Statistics", new StatisticsSignal { UserId = ada.Id, Game = "qln" });
        Assert.Equal((0, 392, "Rank02"), (rating.RankingPointsOld, rating.RankingPoints, rating.RankName));
        Assert.Equal(350, Service<Accounts>().Find(bob.Id)!.Rank!.Uncertainty);      // giving up shows nothing of how well they play
        // The same 392 must appear in the statistics as in the message about the end of the game,
        // and the match counts as ranked, not as friendly.
        Assert.True(statistics.GameStatistics is Statistics { PlayedMatches: 1, WonMatches: 1, PlayedFriendlyMatches: 0, CurrentELOScore: 392 });
        Assert.Equal(["Noob", "DavidGoliath"], statistics.UnlockedAchievements);
        Assert.Empty((await bob.Call<AchievementsInfoSignal>("MyAchievementsForGame")).AchievementInfo!.TriggeredAchievements);

        var ranking = (await bob.Call<RankingReplySignal>("Ranking", new GuidSignal(bob.Id))).RankingInfo!;
        Assert.Equal([("Ada", 1, 0), ("Bob", 2, 1)], ranking.Top10!.Select(entry => (entry.DisplayName!, entry.Rank, entry.LostMatches)));
        Assert.Equal((2, "Rank00"), (ranking.MyRank, ranking.MyRankName));

        // Archiving and removing the replay affect Bob only: the ended game stays in Ada's list,
        // while his lists and replays become empty.
        await bob.Call("ArchiveGame", new GuidSignal(found.GameId));
        await bob.Call("RemoveReplayFromAccount", new RemoveReplayFromAccountSignal("qln", found.GameId));
        Assert.Equal([(0, 0, 1), (0, 0, 0)], [await Lists(ada), await Lists(bob)]);
        Assert.Empty((await bob.Call<ReplaysSignal>("Replays", new GuidAndPrefixSignal(bob.Id, "qln"))).Replays!);
    }

    /// <summary>
    /// Five of the eight players share the rating 500, so their places depend on how ties are
    /// broken. The 620 comes first, the five take places 2 to 6, and 90 and 0 follow as 7 and 8.
    /// </summary>
    [Fact]
    public async Task TheOwnPlaceInTheRankingIsThatOfTheOwnRow()
    {
        var players = new List<Caller>();
        foreach (var rating in new[] { 500, 620, 500, 90, 500, 500, 0, 500 })
        {
            players.Add(await Join());
            Service<Accounts>().Change(players[^1].Id, account =>
                (account.Rank.PublicRating, account.Statistics) = (rating, new Statistics { PlayedMatches = 1 }));
        }
        var places = new List<int>();
        foreach (var player in players)
        {
            var ranking = (await player.Call<RankingReplySignal>("Ranking", new GuidSignal(player.Id))).RankingInfo!;
            // The own place and the row in the segment must break ties in the same way; otherwise
            // a player with 500 could be told one place and see another.
            Assert.Equal(ranking.MySegment!.Single(row => row.AccountId == player.Id).Rank, ranking.MyRank);
            places.Add(ranking.MyRank);
        }
        // Sorted, the places must be exactly 1 to 8. Two players sharing a place, or a gap after a
        // tie, would break this.
        Assert.Equal(Enumerable.Range(1, players.Count), places.Order());
    }

    /// <summary>
    /// Cleo does not play. She is Ada's friend and so shows what outsiders are told about a game
    /// without a winner.
    /// </summary>
    [Fact]
    public async Task ARankedGameThatEndsInItsFirstYearIsNobodysWinOrLoss()
    {
        var (ada, bob, cleo) = (await Join("Ada"), await Join("Bob"), await Join("Cleo"));
        await Befriend(ada, cleo);
        foreach (var player in new[] { ada, bob })
            await player.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        var game = (await Hear<StartGameStreamMessage>(ada)).GameId;
        // Four turns are few enough to stay within the first year, which makes the later surrender
        // too early to count.
        await Play(await Open(game, ada, bob), turns: 4);

        await bob.Call("SurrenderGame", new GuidSignal(game));
        var ranking = await Hear<NotifyEndOfGameRanking>(ada);
        // There are no new ratings and no winner: both players, including the one who did not
        // surrender, are listed among the others.
        Assert.True(ranking is { UnrankedBecauseTooShort: true, EloRanks: [], WinnerPlayers: [], OtherPlayers.Count: 2 });
        Assert.Equal(Guid.Empty, (await Hear<NotifyGameWithFriendsEnded>(cleo)).WinnerId);
        foreach (var player in new[] { ada, bob })
        {
            var results = await cleo.Call<StatisticsReplySignal>("Statistics", new StatisticsSignal { UserId = player.Id, Game = "qln" });
            Assert.True(results.GameStatistics is Statistics { PlayedMatches: 0, PlayedFriendlyMatches: 0, CurrentELOScore: 0 });
            Assert.Empty(results.UnlockedAchievements!);
        }
        Assert.Empty((await ada.Call<RankingReplySignal>("Ranking", new GuidSignal(ada.Id))).RankingInfo!.Top10!);
        // The game is not rated, yet it is over and appears in Ada's list of ended games like
        // another.
        Assert.Equal((0, 0, 1), await Lists(ada));
    }

    /// <summary>
    /// Covers two ways in which a game ends during an absence, a declined invitation and a missed
    /// turn. The message must be waiting at the return, and nothing may be kept once it has been
    /// delivered.
    /// </summary>
    [Fact]
    public async Task WhoIsAwayHearsOnceThatAGameIsOverForThem()
    {
        var (ada, bob, cleo) = (await Join("Ada"), await Join("Bob"), await Join("Cleo"));
        var declined = await ada.Invite([Seat(ada), Seat(bob), Seat(cleo)]);
        await cleo.Answer(declined);
        // Ada has to be gone before Bob declines, since the message would otherwise reach her at
        // once and nothing would have to be kept.
        await ada.DisposeAsync();
        await bob.Answer(declined, accept: false);
        ada = await Again(ada);
        Assert.Equal((declined, false), ((await Hear<NotifyCustomTwoplayerGameAnswerStremMessage>(ada)) is var news ? (news.GameId, news.Answer) : default));

        var table = await Begin([ada, bob, cleo], minutes: 1);
        // The player whose turn it is goes away and lets the minute pass. Another player must then
        // claim the end, as the claim is about somebody else's time.
        var late = table.Single(replica => replica.IsAwaited).Caller;
        await late.DisposeAsync();
        Time.Advance(TimeSpan.FromMinutes(2));
        await table.First(replica => replica.Caller != late).Caller.Call("EndGameBecauseOfDueTime", new GuidSignal(table[0].Game.Id));
        late = await Again(late);
        Assert.Equal(table[0].Game.Id, (await Hear<NotifyEndGameBecauseOfTimeOutStreamMessage>(late)).GameId);
        Assert.Equal((0, 0, 1), await Lists(late));

        // With no notice left in store, a further connection has nothing to deliver a second time.
        foreach (var player in new[] { ada, late })
            Assert.Empty(Service<Notices>().Of(player.Id));
    }

    /// <summary>
    /// One game is really played to its end, and the rest are copied from it in the database, which
    /// spares starting and ending each of them.
    /// </summary>
    [Fact]
    public async Task OfManyEndedGamesTheNewestAreListedAndTheOthersOnDemand()
    {
        var (ada, bob) = (await Join(), await Join());
        var first = await ada.Invite([Seat(bob)]);
        await bob.Answer(first);
        await bob.Call("SurrenderGame", new GuidSignal(first));
        var (store, ended) = (Service<Store>(), new List<Guid> { first });
        for (var game = 0; game < korvoConstants.EndedGamesAtOnce + 20; game++)
        {
            var copy = Guid.NewGuid();
            // A copy needs its new id twice, in the id column and as text within the summary's
            // JSON. The other columns are taken over, so the copies differ in nothing else.
            store.Run($"""
                INSERT INTO games SELECT {copy}, stage, setup, json_set(summary, '$.Id', {copy.ToString()}), awaited, computer, ahead
                FROM games WHERE id = {first}
                """);
            store.Run($"INSERT INTO seats (account, game, state) VALUES ({ada.Id}, {copy}, {SeatState.Playing})");
            // Inserting at the front keeps the expected list newest first, with the game really
            // played at its very end.
            ended.Insert(0, copy);
        }

        var newest = (await ada.Call<MyGamesCompactReplySignal>("MyGamesCompact")).UnarchivedEndedGames!.ConvertAll(game => game.Id);
        Assert.Equal(ended[..korvoConstants.EndedGamesAtOnce], newest);
        // The last id of the first page serves as the mark for the next. What remains is the 20
        // surplus copies and the first game, 21 in all, without overlap or gap.
        var older = (await ada.Call<MyGamesCompactReplySignal>("OlderGamesCompact", new GuidSignal(newest[^1]))).UnarchivedEndedGames!;
        Assert.Equal(ended[korvoConstants.EndedGamesAtOnce..], older.Select(game => game.Id));
    }

    /// <summary>
    /// Ada waits in both queues and then fills up with games, so that Bob, who would be her rival,
    /// finds her without room.
    /// </summary>
    [Fact]
    public async Task WhoWaitsIsPairedOnceThereIsRoom()
    {
        var (ada, bob, eve) = (await Join(), await Join(), await Join());
        await Befriend(ada, eve);
        await ada.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        await ada.Call("FastQueue", new BoolSignal(true));
        var games = new List<Guid>();
        while (games.Count < korvoConstants.MaxOpenGames)
            games.Add(await ada.Invite([Seat(eve)]));

        await bob.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        await bob.Call("FastQueue", new BoolSignal(true));
        Assert.Equal(LimitCodes.Games, (await Hear<NotifyLimitReachedMessage>(ada)).ErrorCode);
        // The queues treat a full player differently: Ada keeps her ranked request but loses her
        // place in the fast queue. Bob keeps both, as he was not paired.
        Assert.Equal([(1, 0), (1, 1)], [await Waits(ada), await Waits(bob)]);

        // A declined invitation makes room for one game. The pairing itself comes with the
        // server's periodic look at the queue, hence the minute.
        await eve.Answer(games[0], accept: false);
        Time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(ada.Id, (await Hear<MatchMakedGameCreatedStreamMessage>(bob)).OtherPlayerInfo!.korvoId);
        // Only the ranked requests were used up. Bob still waits in the fast queue, because Ada is
        // no longer in it.
        Assert.Equal([(0, 0), (0, 1)], [await Waits(ada), await Waits(bob)]);
    }

    /// <summary>
    /// Distinguishes a week in which the server was stopped from a week in which it ran: only the
    /// second counts as absence.
    /// </summary>
    [Fact]
    public async Task WhoHasBeenAwayForAWeekIsNobodysRival()
    {
        var gone = await Join();
        await gone.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        await gone.DisposeAsync();
        // The server notices a lost connection a little later. Stopping it before that would leave
        // no absence on record to measure.
        await Until(() => Service<Presence>().Away(gone.Id) != null);

        await Stop();
        Time.AdjustTime(Time.GetUtcNow().AddDays(7));
        await Start();
        Service<Queues>().PairWaiting(new(null!));
        Assert.Equal(1, Wanted(gone));      // while the server stood still, nobody could come

        Time.AdjustTime(Time.GetUtcNow().AddDays(7));       // without the minutes between, in which the server would look around
        // Ada arrives before the periodic look has removed the old request. Both numbers staying
        // at 1 shows that pairing itself passes over somebody away for a week; the minute after
        // that clears the request.
        var ada = await Join();
        await ada.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        Assert.Equal((1, 1), (Wanted(ada), Wanted(gone)));
        Time.Advance(TimeSpan.FromMinutes(1));
        await Until(() => Wanted(gone) == 0);

        int Wanted(Caller player) => Service<Queues>().RequestsOf(player.Id).MatchMakingQueueRequest!.RequestedGamesCount;
    }

    /// <summary>It counted the weeks by the machine's clock, which ran on whenever the server stood still.</summary>
    [Fact]
    public async Task WhatAnOlderServerHasKeptIsForgottenInAWeekToo()
    {
        var (host, store) = (await Join(), Service<Store>());
        await host.Call("CreateLobby", new LobbySetupSignal { Type = GameType.Casual, SlotCount = 2 });
        foreach (var name in new[] { "over", "open" })
            await host.Call("CreateKoTournament", new CreateKoTournamentSignal { Name = name, MinPlayers = 2, MaxPlayers = 2 });
        // Puts the store into the state of the older server, with times taken from the machine's
        // clock, and then applies the step that converts them. The step is plain SQL text, so it
        // is wrapped as a formattable string without arguments.
        store.Run($"UPDATE tournaments SET ended = {DateTime.UtcNow.AddDays(-50).Ticks} WHERE json ->> '$.Name' = 'over'");
        store.Run($"UPDATE settings SET value = {DateTime.UtcNow.AddDays(-100).Ticks} WHERE name = 'game time'");
        store.Run(FormattableStringFactory.Create(Schema.Steps[12]));

        await Restart();
        var listed = await (await Again(host)).Call<KoTournamentsReplySignal>("AvailableKoTournaments");
        // Single over both lists proves two things: the tournament that ended long ago is gone,
        // and the open one was kept although its old times lie far from the game's clock.
        Assert.Equal("open", listed.PublicTournaments!.Concat(listed.PrivateTournaments!).Single().Name);
        Time.Advance(TimeSpan.FromDays(8));
        await Until(() => Service<Store>().Count($"SELECT (SELECT count(*) FROM lobbies) + (SELECT count(*) FROM tournaments WHERE ended IS NULL)") == 0);
    }

    /// <summary>
    /// A lobby, a tournament and a queue request must survive eight days of standstill, but not
    /// eight days of running time with short stops in between.
    /// </summary>
    [Fact]
    public async Task NothingIsForgottenWhileTheServerStandsStillButAllInTheEndThoughItOftenStops()
    {
        var host = await Join();
        await host.Call("CreateLobby", new LobbySetupSignal { Type = GameType.Casual, SlotCount = 2, OpenForPublic = true });
        await host.Call("CreateKoTournament", new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2 });
        await host.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });

        await Pause(TimeSpan.FromDays(8));
        await LookAround();
        await LookAround();         // the first one is over then
        Assert.Equal((1, 1, 1), Open());

        // Each round runs 23 hours and stops for one, which makes 8 x 23 = 184 hours of running
        // time, more than the 168 of a week. If a stop set the count back, nothing would ever be
        // forgotten.
        for (var day = 0; day < 8; day++)
        {
            Time.AdjustTime(Time.GetUtcNow().AddHours(23));
            await Pause(TimeSpan.FromHours(1));
        }
        await LookAround();
        await Until(() => Open() == (0, 0, 0));

        // The game time is stored before the stop, so the hours run so far are not lost, and the
        // clock moves only while no server is there to count.
        async Task Pause(TimeSpan length)
        {
            Service<GameTime>().Keep();
            await Stop();
            Time.AdjustTime(Time.GetUtcNow() + length);
            await Start();
        }

        // Advancing by a minute sets off one periodic round, which runs on its own. A changed
        // stored time is the sign that the round has got as far as writing it, not that it has
        // finished.
        async Task LookAround()
        {
            var before = KeptTime();
            Time.Advance(TimeSpan.FromMinutes(1));
            await Until(() => KeptTime() != before);
        }

        long KeptTime() => Service<Store>().Rows($"SELECT value FROM settings WHERE name = 'game time'", row => row.GetInt64(0)).Single();

        (int, int, int) Open() =>
            (Count($"SELECT count(*) FROM lobbies"), Count($"SELECT count(*) FROM tournaments"), Count($"SELECT count(*) FROM queue"));

        int Count(FormattableString sql) => Service<Store>().Count(sql);
    }

    /// <summary>
    /// Checks that a place in the fast queue lives no longer than the connection, that asking twice
    /// gives one place only, and that the resulting game has the short time limits.
    /// </summary>
    [Fact]
    public async Task TheFastQueuePairsOnlyThoseWhoAreStillThere()
    {
        var (gone, ada, bob) = (await Join(), await Join(), await Join());
        await gone.Call("FastQueue", new BoolSignal(true));
        await gone.DisposeAsync();
        await Until(() => !HasAPlace());
        Service<Queues>().JoinFast(gone.Id, new(null!));        // a call that outlasts its connection
        Assert.False(HasAPlace());

        await ada.Call("FastQueue", new BoolSignal(true));
        await ada.Call("FastQueue", new BoolSignal(true));
        Assert.Equal((0, 1), await Waits(ada));
        await bob.Call("FastQueue", new BoolSignal(true));
        var found = await Hear<MatchMakedGameCreatedStreamMessage>(bob);
        Assert.Equal((ada.Id, true, (0, 0)), (found.OtherPlayerInfo!.korvoId, found.FastQueue, await Waits(ada)));

        // Each turn gives time back, up to the full ten minutes.
        var table = await Open(found.GameId, ada, bob);
        await Play(table, turns: 6);
        var record = await ada.Download(found.GameId);
        // A fast game starts from 10 minutes and gives back 1 per turn. After six turns, each
        // quota must lie between these two values.
        Assert.Equal((10, 1), (record.AdditionalGameData!.TurnTimeInMinutes, record.AdditionalTimePerTurnInMinutes));
        Assert.All(record.PlayerTurnTimeQuotas!.Values, quota => Assert.InRange(quota.TotalMinutes, 1, 10));

        bool HasAPlace() => Service<Queues>().RequestsOf(gone.Id).FastQueueMatchMakingRequest!.RequestedGamesCount > 0;
    }

    /// <summary>
    /// Ada and Bob wait first and could be paired at once but for the block. Cleo, next in line,
    /// must get Ada, and Dan must get Bob: the blocked pair delays neither those two nor the ones
    /// behind them.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task NobodyIsPairedWithWhomTheyHaveBlockedAndNobodyWaitsForThat(bool fast)
    {
        var (ada, bob, cleo, dan) = (await Join(), await Join(), await Join(), await Join());
        // The block goes by the other player's id and needs no friend request beforehand.
        await ada.Call("AnswerFriendRequest", new AnswerFriendRequestSignal { FriendRequestId = bob.Id, Block = true });
        foreach (var player in new[] { ada, bob, cleo, dan })
            await (fast ? player.Call("FastQueue", new BoolSignal(true)) : player.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 }));
        Assert.Equal([cleo.Id, dan.Id], [await RivalOf(ada), await RivalOf(bob)]);

        static async Task<Guid> RivalOf(Caller caller) => (await Hear<MatchMakedGameCreatedStreamMessage>(caller)).OtherPlayerInfo!.korvoId;
    }

    /// <summary>
    /// Old joins once with the newest rules and is connected again with a version one lower. The
    /// ways into a game are then refused and leave the dump unchanged, while the ways out stay
    /// open.
    /// </summary>
    [Fact]
    public async Task AnOlderProgramEntersNoGameOfNewerRulesButMayDeclineAndLeave()
    {
        var (ada, old) = (await Join(), await Join());
        await Befriend(ada, old);
        old.Rules = GameLogicController.NewestVersion - 1;
        await old.Connect();
        var table = new LobbySetupSignal { Type = GameType.Casual, SlotCount = 3, OpenForPublic = true };
        var lobby = (await ada.Call<LobbyReplySignal>("CreateLobby", table)).Lobby!.Id;
        await ada.Call("LobbyInvite", new LobbyInviteSignal(lobby, old.Id, false));
        var cup = new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2, Invites = [old.Id] };
        var tournament = (await ada.Call<SingleKoTournamentReplySignal>("CreateKoTournament", cup)).KoTournament!.Id;
        var game = await ada.Invite([Seat(old)]);
        var before = Dump();

        // The calls are started while the array is being filled, so they may overlap; the loop
        // only collects their refusals. The dump is compared after the last one has been answered.
        foreach (var entry in new[]
        {
            old.Call<LobbyReplySignal>("CreateLobby", table), Sit(old.Id), old.Answer(game), old.Invite([Seat(ada)]), Answer(accept: true),
            old.Call("JoinCompetition", new GuidSignal(tournament)), old.Call<SingleKoTournamentReplySignal>("CreateKoTournament", cup),
            old.Call("FastQueue", new BoolSignal(true)), old.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 }),
        })
            await Refused("This server has newer rules. Please update first.", entry);
        Assert.Equal(before, Dump());

        await old.Answer(game, accept: false);
        await old.Call("LobbyInvite", new LobbyInviteSignal(lobby, old.Id, true));
        await Answer(accept: false);
        await old.Call("FastQueue", new BoolSignal(false));

        Task Sit(Guid player) => old.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, -1, Guid.Empty, player, false));
        Task Answer(bool accept) => old.Call("ReplyCompetition", new ReplyCompetitionInviteSignal { CompetitionId = tournament, Accept = accept });
    }

    /// <summary>The server has been updated since they came, and one of them has not.</summary>
    [Fact]
    public async Task WhoWaitedBeforeTheServersUpdateIsGivenAGameThatTheirProgramKnows()
    {
        const int older = GameLogicController.NewestVersion - 1;
        // Both players come with the newest rules and get into four waiting states: a lobby, a
        // tournament, the ranked queue and an invitation. Only then is one of them set back, since
        // an older program would be refused at these entrances.
        var (ada, old) = (await Join(), await Join());
        var table = new LobbySetupSignal { Type = GameType.Casual, SlotCount = 2, OpenForPublic = true };
        var lobby = (await ada.Call<LobbyReplySignal>("CreateLobby", table)).Lobby!.Id;
        await old.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, -1, Guid.Empty, old.Id, false));
        var cup = new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2, PlayGroupAccessMode = PlayGroupAccessMode.Public };
        var tournament = new GuidSignal((await ada.Call<SingleKoTournamentReplySignal>("CreateKoTournament", cup)).KoTournament!.Id);
        await old.Call("JoinCompetition", tournament);
        await old.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        var invitation = await ada.Invite([Seat(old)]);
        Service<Accounts>().Change(old.Id, account => account.Rules = older);
        // The stored invitation has to be set back as well, because it was created under the
        // newest rules. The account's version alone would not change it.
        var invited = Service<GameStore>().Load(invitation);
        invited.PlayBy(older);
        Service<GameStore>().Save(invited, await ada.Summary(invitation), awaited: null, []);
        old.Rules = older;
        await old.Connect();

        await ada.Call<GuidSignal>("CreateCasualGame", new GuidSignal(lobby));
        await ada.Call("StartCompetition", tournament);
        await ada.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        await old.Answer(invitation);
        var games = (await old.Call<MyGamesCompactReplySignal>("MyGamesCompact")).RunningGames!;
        // The four are the lobby's game, the tournament's, the one from the queue and the accepted
        // invitation. Each must carry the older version and stand a few turns of play.
        Assert.Equal(4, games.Count);
        foreach (var game in games)
        {
            Assert.Equal(older, (await old.Download(game.Id)).Version);
            await Play(await Open(game.Id, ada, old), turns: 4);
        }

        // From now on theirs is no older.
        old.Rules = GameLogicController.NewestVersion;
        await old.Connect();
        foreach (var player in new[] { ada, old })
            await player.Call("FastQueue", new BoolSignal(true));
        Assert.Equal(old.Rules, (await old.Download((await Hear<MatchMakedGameCreatedStreamMessage>(old)).GameId)).Version);
    }

    /// <summary>
    /// The rows lie on both sides of the limit: 4 orders and 5 summer with 4 winter visitors earn
    /// nothing beyond Noob, while 5 of each earn two more.
    /// </summary>
    [Theory]
    [InlineData(4, 5, 4, "Noob")]
    [InlineData(5, 5, 5, "Noob OrderMaker Tourist")]
    public async Task AchievementsAreEarnedWithinOneGameAndOnce(int orders, int summer, int winter, string earned)
    {
        var (ada, bob) = (await Join(), await Join());
        var game = (await Begin([ada, bob]))[0].Game;
        game.Players[ada.Id].Stats = new() { FilledWineOrders = orders, SummerVisitorsPlayed = summer, WinterVisitorsPlayed = winter };
        GameLogicController.EndPhase(game, new QLNDummyMessageManager());
        // Counting the same game twice stands for a repeated evaluation, which must not add to
        // what has been earned.
        for (var times = 0; times < 2; times++)
            Service<Results>().Count(game, [ada.Id, bob.Id], new(null!));

        Assert.Equal(earned.Split(),
            (await bob.Call<AchievementsInfoSignal>("Achievements", new GuidSignal(ada.Id))).AchievementInfo!.TriggeredAchievements.Keys);
        ada = await Again(ada);
        foreach (var missed in earned.Split())
            Assert.Equal(missed, (await Hear<NotifyAchievementUnlocked>(ada)).AchievementType);
    }

    [Fact]
    public async Task AChatLineIsStampedByTheServer()
    {
        // A JSON reader that turns strings of this shape into dates would hand the line back
        // altered, for instance in another time zone. It has to arrive as the very text that was
        // sent.
        const string LooksLikeADate = "2020-01-02T03:04:05+01:00";
        var (ada, bob) = (await Join("Ada"), await Join());
        var id = (await Begin([ada, bob]))[0].Game.Id;
        foreach (var text in new[] { "Hello", LooksLikeADate })
            await Say(text);
        await Refused("characters.", Say(new('a', 501)));

        // Takes the notice for the first line off the list, so that the next one heard belongs to
        // the line that looks like a date.
        await Hear<NotifyNewChatMessage>(bob);
        var notice = await Hear<NotifyNewChatMessage>(bob);
        var thread = (await bob.Call<ChatThreadSignal>("RequestChatThreadForGame", new GuidSignal(id))).ChatThread!;
        Assert.Equal((id, NotifyNewChatMessage.Type.Game, id.ToString()), (notice.GameId, notice.TargetType, thread.ChatThreadId));
        // Numbers start at 0, so the second line is number 1 and not the 9 that was sent. Name and
        // id are Ada's own, and the time can be compared exactly because nothing moves the test
        // clock in between.
        Assert.All([notice.Msg!, thread.ChatMessages[1]], line => Assert.Equal(
            (1L, LooksLikeADate, "Ada", ada.Id, Time.GetUtcNow().UtcDateTime), (line.MessageNumber, line.Message, line.Author, line.Sender, line.TimeUTC)));

        // Sends each line with Bob's name and id and a wrong number, to show that the server
        // replaces what the client claims and keeps only the text.
        Task Say(string text) =>
            ada.Call("ChatInGame",
                new ChatInGameSignal { GameId = id, ChatThreadMessage = new() { Message = text, Author = "Bob", Sender = bob.Id, MessageNumber = 9 } });
    }
}
