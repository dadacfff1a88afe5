/*
 * Checks what the server refuses to one account or address and what it still grants to the others.
 * Callers signed in with Join use the running server until it turns them away; then a friend,
 * another account or a later time shows that the limit reaches no further than it should. Tests of
 * the server's rates restart it with --Limits before they open their connections, and let time
 * pass by moving the shared clock Time. Other tests drive Allowances, GameLocks, Store,
 * CommandLine and Receiver directly, without a call over the hub.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Vineyard.Server.Tests;

/// <summary>What one account or address can't do to all the others.</summary>
public class LimitTests : ServerTest
{
    /// <summary>
    /// The 21st line in a row is refused while Bob's first passes, so the count belongs to the
    /// writer and not to the chat.
    /// </summary>
    [Fact]
    public async Task WhoeverWritesTooMuchWaitsAWhileAndNobodyElseDoes()
    {
        await Restart("--Limits", "true");
        var (ada, bob) = (await Join(), await Join());
        for (var line = 0; line < 20; line++)
            await Say(ada);
        await Refused(CallFilter.TooMuch, Say(ada));
        await Say(bob);

        // Three seconds give back one line but not two, as an allowance of 20 a minute does when
        // it refills evenly: 60 / 20 = 3.
        Time.Advance(TimeSpan.FromSeconds(3));
        await Say(ada);
        await Refused(CallFilter.TooMuch, Say(ada));

        static Task Say(Caller caller) => caller.Call("SendGlobalChatMessage", new ChatMessageSignal { ChatThreadMessage = new() { Message = "Cheers" } });
    }

    /// <summary>A small computer may start with a wrong time, and learn the right one a minute later.</summary>
    [Fact]
    public void AClockThatIsSetBackKeepsNobodyWaiting()
    {
        // One sign-in of 20 is used, so the second can fail only through the clock. Reckoned
        // plainly, minus two hours at 20 a minute would be minus 2400 sign-ins, and the address
        // would be shut out.
        var allowances = new Allowances(Time, new());
        Assert.True(MaySignIn());
        Time.AdjustTime(Time.GetUtcNow().AddHours(-2));
        Assert.True(MaySignIn());

        bool MaySignIn() => allowances.Take("home", "sign-ins", most: 20, TimeSpan.FromMinutes(1));
    }

    /// <summary>
    /// Each call is awaited before the next, so the order of sending is fixed. An echo of a
    /// writer's own lines would show: A1 would then be the first that Ada hears.
    /// </summary>
    [Fact]
    public async Task LinesForEverybodyGoOutTogetherAndReachAllButTheirWriter()
    {
        var (ada, bob, eve) = (await Join(), await Join(), await Join());
        string[] lines = ["A1", "A2", "B1", "A3", "B2", "B3"];
        foreach (var line in lines)
            await (line[0] == 'A' ? ada : bob).Call("SendGlobalChatMessage", new ChatMessageSignal { ChatThreadMessage = new() { Message = line } });

        Assert.Equal(["B1", "B2", "B3"], await Heard(ada, 3));
        Assert.Equal(["A1", "A2", "A3"], await Heard(bob, 3));
        Assert.Equal(lines, await Heard(eve, 6));

        async Task<List<string?>> Heard(Caller caller, int count)
        {
            var heard = new List<string?>();
            while (heard.Count < count)
                heard.Add((await Hear<NotifyNewChatMessage>(caller)).Msg!.Message);
            return heard;
        }
    }

    /// <summary>The reply was lost, and the player presses again.</summary>
    [Fact]
    public async Task WhatIsAskedForTwiceUnderOneNumberIsDoneOnce()
    {
        var (ada, bob) = (await Join(), await Join());
        await Befriend(ada, bob);
        var game = (await Begin([ada, bob]))[0].Game.Id;
        var lobbies = new Dictionary<GameType, Guid>();
        foreach (var type in new[] { GameType.Casual, GameType.Ranked })
        {
            var table = new LobbySetupSignal { Type = type, SlotCount = 2, OpenForPublic = true };
            lobbies[type] = (await ada.Call<LobbyReplySignal>("CreateLobby", table)).Lobby!.Id;
            await bob.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobbies[type], -1, Guid.Empty, bob.Id, false));
        }
        var line = new ChatThreadMessage { Message = "Cheers" };
        (string Method, IkorvoSignal Wish)[] calls =
        [
            ("ChatToUser", new ChatToUserSignal(bob.Id, line)), ("ChatInGame", new ChatInGameSignal { GameId = game, ChatThreadMessage = line }),
            ("SendGlobalChatMessage", new ChatMessageSignal(default, line)), ("SendLobbyChatMessage", new ChatMessageSignal(lobbies[GameType.Casual], line)),
            ("CustomGame", new CustomGameSignal(new() { Invitees = [Seat(bob)], TurnTimeInMinutes = 60 })),
            ("CreateLobby", new LobbySetupSignal { SlotCount = 2 }), ("CreateKoTournament", new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2 }),
            ("CreateCasualGame", new GuidSignal(lobbies[GameType.Casual])), ("CreateRankedGame", new GuidSignal(lobbies[GameType.Ranked])),
        ];
        foreach (var (method, wish) in calls)
        {
            // Built once and sent twice through the hub itself, so that both requests are alike
            // down to the Guid.
            var call = new EmptySignal { C = ZipHelper.ZipText(JsonHelper.Serialize(wish)), S = Guid.NewGuid() };
            await ada.Hub.InvokeAsync(method, call, Patience);
            // Taken after the first sending, which may change the state as the second may not.
            // Whole dumps catch a second line, lobby, tournament or game alike, and the method
            // name in the pair tells which call failed.
            var once = Dump();
            await ada.Hub.InvokeAsync(method, call, Patience);
            Assert.Equal((method, once), (method, Dump()));
        }
    }

    /// <summary>The reply was lost, and the player has looked around before they press again.</summary>
    [Fact]
    public async Task WhoAsksAgainLaterGetsWhatThereIsByThen()
    {
        var (ada, bob) = (await Join(), await Join());
        var (lobby, tournament, game) = (
            Repeated<LobbyReplySignal>("CreateLobby", new LobbySetupSignal { SlotCount = 2, OpenForPublic = true }),
            Repeated<SingleKoTournamentReplySignal>("CreateKoTournament",
                new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2, PlayGroupAccessMode = PlayGroupAccessMode.Public }),
            Repeated<GuidSignal>("CustomGame", new CustomGameSignal(new() { Invitees = [Seat(bob)], TurnTimeInMinutes = 60 })));

        var table = (await lobby()).Lobby!.Id;
        await ada.Call("QuitLobby", new GuidSignal(table));
        await bob.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(table, -1, Guid.Empty, bob.Id, false));
        Assert.Equal([ada.Id, bob.Id], (await lobby()).Lobby!.Slots);
        // Ada left with QuitLobby, and a lobby's chat goes to those who watch it. She hears this
        // line because the repeated CreateLobby has made her a watcher again.
        await bob.Call("SendLobbyChatMessage", new ChatMessageSignal(table, new() { Message = "Cheers" }));
        await Hear<NotifyNewChatMessage>(ada);

        // While the tournament stands, the repeat returns it with both participants. Once it is
        // cancelled, the same request gives one with another id. The game below behaves alike when
        // it is surrendered.
        var cup = new GuidSignal((await tournament()).KoTournament!.Id);
        await bob.Call("JoinCompetition", cup);
        Assert.Equal(2, (await tournament()).KoTournament!.PlayGroup.Participants.Count);
        await ada.Call("CancelCompetition", cup);
        Assert.NotEqual(cup.Guid, (await tournament()).KoTournament!.Id);

        var first = (await game()).Guid;
        await bob.Answer(first);
        Assert.Equal(first, (await game()).Guid);
        await bob.Call("SurrenderGame", new GuidSignal(first));
        Assert.NotEqual(first, (await game()).Guid);

        Func<Task<T>> Repeated<T>(string method, IkorvoSignal wish) where T : korvoBaseSignal<T>, new()
        {
            var call = new EmptySignal { C = ZipHelper.ZipText(JsonHelper.Serialize(wish)), S = Guid.NewGuid() };
            return async () => (await ada.Hub.InvokeAsync<T>(method, call, Patience)).Unpack();
        }
    }

    /// <summary>
    /// Two limits meet here: ten invitations for one stranger, and a wider one for all that Ada
    /// sends to strangers. Taking an invitation back restores neither, and a friend falls under
    /// neither.
    /// </summary>
    [Fact]
    public async Task NeitherManyStrangersNorOneCanBeInvitedAgainAndAgainButFriendsCan()
    {
        await Restart("--Limits", "true");
        var (ada, bob, eve) = (await Join(), await Join(), await Join());
        await Befriend(ada, bob);
        await InviteAndTakeBack(eve, times: 10);
        await Refused("This player has many invitations already.", ada.Invite([Seat(eve)]));
        // With Eve's ten, 10 + 10 + 9 = 29 invitations have gone out. The next stranger has had
        // none yet, so that refusal can only come from the wider limit.
        await InviteAndTakeBack(await Join(), times: 10);
        await InviteAndTakeBack(await Join(), times: 9);
        await Refused("You have written to many strangers. Please wait a while.", ada.Invite([Seat(await Join())]));
        await ada.Invite([Seat(bob)]);
        // Eve's ten are counted by the hour, so one comes back after 60 / 10 = 6 minutes. The
        // wider limit must have room again too.
        Time.Advance(TimeSpan.FromMinutes(6));
        await ada.Invite([Seat(eve)]);

        async Task InviteAndTakeBack(Caller stranger, int times)
        {
            for (; times > 0; times--)
            {
                Time.Advance(TimeSpan.FromSeconds(1));      // an account's calls are slowed when they come too fast
                // The inviter surrenders the game she has just proposed, so none is left waiting
                // and only the number sent can stop her.
                await ada.Call("SurrenderGame", new GuidSignal(await ada.Invite([Seat(stranger)])));
            }
        }
    }

    /// <summary>
    /// Four loops take from one allowance at once. If two could use the same remainder, more would
    /// be granted than the clock allows.
    /// </summary>
    [Fact]
    public void WhoeverAsksFromManyPlacesAtOnceGetsNoMore()
    {
        var (allowances, taken, clock) = (new Allowances(TimeProvider.System, new()), 0, Stopwatch.StartNew());
        Parallel.For(0, 4, _ =>
        {
            while (clock.ElapsedMilliseconds < 500)
                if (allowances.Take("home", "requests", most: 10, TimeSpan.FromMilliseconds(100)))
                    Interlocked.Increment(ref taken);
        });
        // Ten are there at the start and one more comes every 10 ms. After 500 ms the ceiling is
        // 11 + 50 = 61, one above the exact sum. The clock is read after the loops, so a slow
        // machine only raises it.
        Assert.InRange(taken, 10, 11 + clock.ElapsedMilliseconds / 10);
    }

    /// <summary>
    /// Eleven rounds are one more than a stranger gets when invitations are taken back. Here Eve
    /// accepts each game and takes each lobby seat, then gives the seat up so that it is free for
    /// the next round.
    /// </summary>
    [Fact]
    public async Task AStrangerWhoTakesInvitationsUpCanHaveMoreThanTenInAnHour()
    {
        await Restart("--Limits", "true");
        var (ada, eve) = (await Join(), await Join());
        var lobby = (await ada.Call<LobbyReplySignal>("CreateLobby", new LobbySetupSignal { Type = GameType.Casual, SlotCount = 2 })).Lobby!.Id;
        for (var times = 0; times < 11; times++)
        {
            Time.Advance(TimeSpan.FromSeconds(1));
            await eve.Answer(await ada.Invite([Seat(eve)]));
            await ada.Call("LobbyInvite", new LobbyInviteSignal { LobbyId = lobby, PlayerId = eve.Id });
            await eve.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, -1, Guid.Empty, eve.Id, false));
            await eve.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, -1, eve.Id, Guid.Empty, false));
        }
    }

    /// <summary>
    /// What counts is how much waits for an answer, not how much was sent. Games, requests and
    /// lobby invitations each reach 20, so they don't share one count, which would be full after
    /// seven strangers.
    /// </summary>
    [Fact]
    public async Task OfStrangersOnlySoManyInvitationsAndRequestsWaitForAnAnswer()
    {
        var (ada, friend, host) = (await Join(), await Join(), await Join());
        await Befriend(ada, friend);
        var crowd = await Task.WhenAll(Enumerable.Range(0, 21).Select(_ => Join()));
        for (var stranger = 0; stranger < 20; stranger++)
        {
            await crowd[stranger].Invite([Seat(ada)]);
            Assert.True(await Ask(crowd[stranger], ada));
            await InviteToALobby(crowd[stranger]);
        }
        await Refused("This player has many invitations already.", crowd[20].Invite([Seat(ada)]));
        await Refused("This player has many invitations already.", InviteToALobby(crowd[20]));
        Assert.False(await Ask(crowd[20], ada));

        // A friend gets through though the 20 places are taken. The answer matters too: left open,
        // this invitation would make the list below 21 long.
        await ada.Answer(await friend.Invite([Seat(ada)]), accept: false);
        await InviteToALobby(friend);
        var invitations = (await ada.Call<MyGamesCompactReplySignal>("MyGamesCompact")).Invites!;
        Assert.Equal(20, invitations.Count);
        await ada.Answer(invitations[0].Id, accept: false);
        await crowd[20].Invite([Seat(ada)]);

        async Task InviteToALobby(Caller from)
        {
            var lobby = (await from.Call<LobbyReplySignal>("CreateLobby", new LobbySetupSignal { Type = GameType.Casual, SlotCount = 2 })).Lobby!.Id;
            await from.Call("LobbyInvite", new LobbyInviteSignal { LobbyId = lobby, PlayerId = ada.Id });
        }
    }

    [Fact]
    public async Task ALineHasTwoOpenUploadsAndIsCutAtTheThird()
    {
        var ada = await Join();
        // Does two jobs: the Closed handler completes it when the line ends, and both uploads and
        // test wait for it.
        var cut = new TaskCompletionSource();
        ada.Hub.Closed += _ =>
        {
            cut.SetResult();
            return Task.CompletedTask;
        };
        // SendAsync doesn't wait for the server's result. InvokeAsync would wait for an upload
        // that stays open as long as the line does.
        foreach (var _ in new int[2])
            await ada.Hub.SendAsync("StreamBug", Begin(), Patience);
        await ada.Call("Heartbeat");
        await ada.Hub.SendAsync("StreamBug", Begin(), Patience);
        await cut.Task.WaitAsync(Patience);

        async IAsyncEnumerable<byte[]> Begin()
        {
            yield return [1];
            await cut.Task;
        }
    }

    [Fact]
    public async Task WhoeverWaitsGoesWithTheirLineAndNobodyIsKeptLong()
    {
        var (locks, game) = (new GameLocks(), Guid.NewGuid());
        using var line = new CancellationTokenSource();
        // While first holds the lock, lost and next wait for it. Cancelling lost must end its own
        // wait without passing the lock on, so next still waits. Once first is disposed, next must
        // get the lock although an earlier waiter has gone.
        var first = await locks.Take(game, Patience);
        var (lost, next) = (locks.Take(game, line.Token), locks.Take(game, Patience));
        await line.CancelAsync();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => lost);
        Assert.False(next.IsCompleted);
        first.Dispose();
        (await next.WaitAsync(Patience)).Dispose();

        var allowances = new Allowances(Time, new());
        // About 1.1 trillion, and still the wait is no longer than five seconds. The L is needed:
        // as an int, 1 << 40 shifts by 40 - 32 = 8 and gives 256.
        allowances.Carried(game, 1L << 40);
        Assert.Equal(TimeSpan.FromSeconds(5), allowances.Call(game));
    }

    [Fact]
    public async Task OfTheChatOfAllOnlyTheLinesShownAreKept()
    {
        var ada = await Join();
        foreach (var thread in new[] { Chats.Global, "friends" })
            for (var line = 0; line < 110; line++)
                Service<Chats>().Add(thread, ada.Id, $"{line}");
        Assert.Equal(100 + 110, Service<Store>().Count($"SELECT count(*) FROM chat"));
        Assert.Equal("109", (await ada.Call<ChatThreadSignal>("GlobalChat")).ChatThread!.ChatMessages[^1].Message);
    }

    [Fact]
    public async Task ReportsKeepWithinTheirShareOfTheDiskAndTheGreediestLoseTheirs()
    {
        await Restart("--ReportMegabytes", "2");
        var (ada, bob) = (await Join(), await Join());
        // Three of Bob's reports and Ada's make 3 * 700,000 + 100,000 = 2,200,000 bytes, more than
        // two megabytes. Bob's own have to make way, though Ada's is the oldest.
        await Upload(ada, 100_000);
        for (var report = 0; report < 4; report++)
            await Upload(bob, 700_000);
        Assert.Equal((1, 2), (Reports(ada), Reports(bob)));

        // Asks for 2,147,483,647 free megabytes, more than the disk has, so even 100 bytes are
        // refused. Ada's earlier report has to stay.
        await Restart("--FreeMegabytes", int.MaxValue.ToString());
        await Refused("The server has no room for reports at the moment.", Upload(await Again(ada), 100));
        Assert.Equal(1, Reports(ada));

        int Reports(Caller caller) => Data.GetFiles($"reports/{caller.Id}/*").Length;

        Task<int> Upload(Caller caller, int size) => caller.Hub.InvokeAsync<int>(
            "StreamBug", new ReportBugSignal { ZippedJsonLocalGame = new Random(1).GetItems([.. "abcdefghijklmnop"u8], size) }.Blocks().ToAsyncEnumerable(), Patience);
    }

    [Fact]
    public async Task GuessesAtAPasswordEndWhereverTheyComeFromAndLeaveItsOwnerAlone()
    {
        // Both addresses share their first 64 bits, 2001:db8:1:2, and count as one home. That is
        // why anotherDevice may sign in below while the right password from a strange address is
        // refused.
        const string address = "ada@example.org", password = "a walk among the vines", home = "2001:db8:1:2::1", anotherDevice = "2001:db8:1:2:3::4";
        var ada = await Caller.Register(Address, new() { Account = new() { Email = address, Password = password } });
        await Restart("--Limits", "true", "--Proxies", "127.0.0.1", "--SignInsPerMinute", "15");
        using var http = new HttpClient { BaseAddress = new(Address) };
        var token = JsonHelper.Deserialize<IdentityServerTokenAnswer>(await (await SignIn(home, password)).Content.ReadAsStringAsync(Patience))!;

        // Ten wrong passwords from ten addresses use up what strangers have for this account. The
        // next address hasn't tried before, so it is the account's limit that refuses it, not the
        // address's own.
        for (var guess = 0; guess < 10; guess++)
            Assert.Equal(HttpStatusCode.BadRequest, (await SignIn($"192.0.2.{guess}", "a wild guess")).StatusCode);
        Assert.Equal(HttpStatusCode.TooManyRequests, (await SignIn("192.0.2.99", password)).StatusCode);
        Assert.Equal(HttpStatusCode.OK, (await SignIn(anotherDevice, password)).StatusCode);

        // Renewing a token isn't guessing. A home has one address, and as many tries.
        for (var use = 0; use < 20; use++)
            Assert.Equal(HttpStatusCode.OK, (await Send(home, new() { ["grant_type"] = "refresh_token", ["refresh_token"] = token.refresh_token! })).StatusCode);
        // The home has signed in twice, and these 13 guesses make 15, the number given to
        // --SignInsPerMinute. Had the 20 renewals counted, the first guess would already be
        // refused. The next sign-in is the 16th.
        for (var guess = 2; guess < 15; guess++)
            Assert.Equal(HttpStatusCode.BadRequest, (await SignIn($"2001:db8:1:2::{guess}", "a wild guess")).StatusCode);
        Assert.Equal(HttpStatusCode.TooManyRequests, (await SignIn(home, password)).StatusCode);
        Time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal(HttpStatusCode.OK, (await SignIn(home, password)).StatusCode);

        Task<HttpResponseMessage> SignIn(string from, string word) =>
            Send(from, new() { ["grant_type"] = "password", ["username"] = address, ["password"] = word });

        Task<HttpResponseMessage> Send(string from, Dictionary<string, string> fields)
        {
            var request = new HttpRequestMessage(HttpMethod.Post, "/connect/token") { Content = new FormUrlEncodedContent(fields) };
            request.Headers.Authorization = new("Basic", Convert.ToBase64String("vineyard:"u8));
            request.Headers.Add("X-Forwarded-For", from);
            return http.SendAsync(request, Patience);
        }
    }

    [Fact]
    public async Task AnAddressHasSoManyLinesAndNoMore()
    {
        await Restart("--Limits", "true", "--ConnectionsPerAddress", "3");
        var lines = Enumerable.Range(0, 4).Select(_ => new TcpClient()).ToList();
        foreach (var line in lines)
            await line.ConnectAsync(IPEndPoint.Parse(Address["http://".Length..]), Patience);
        // Nothing has been sent, so on an open line this read would go on waiting. Zero bytes mean
        // that the server has closed the fourth connection.
        Assert.Equal(0, await lines[3].GetStream().ReadAsync(new byte[1], Patience));

        lines.ForEach(line => line.Dispose());
        for (var patience = Patience; !await IsLetIn();)
            await Task.Delay(10, patience);

        // The server notices only after a moment that a line is gone.
        async Task<bool> IsLetIn()
        {
            try
            {
                await Join();
                return true;
            }
            catch (Exception exception) when (exception is HttpRequestException or WebSocketException)
            {
                return false;
            }
        }
    }

    /// <summary>
    /// With null the command line has no mistake: options of the web host pass, and so does
    /// --connections=7 with a small letter and an equals sign. The other rows show an unknown name,
    /// a bad number, a bad address and a missing value.
    /// </summary>
    [Theory]
    [InlineData(null, "--urls", "http://127.0.0.1:0", "--connections=7", "--Kestrel:Certificates:Default:Path", "x")]
    [InlineData("There is no option --SignInsPerMinut. See --help.", "--SignInsPerMinut", "5")]
    [InlineData("--Connections needs a number, and \"many\" is none.", "--Connections", "many")]
    [InlineData("--Proxies needs addresses such as 10.0.0.1, with commas between.", "--Proxies", "proxy")]
    [InlineData("--Data needs a value.", "--Data")]
    public void AMistakeOnTheCommandLineIsNamed(string? mistake, params string[] args) => Assert.Equal(mistake, CommandLine.Mistake(args));

    [Fact]
    public async Task ADamagedStoreIsCalledDamagedAndASecondServerKeepsOut()
    {
        // The running server holds the store in Data. The damaged one needs a directory of its
        // own, or this first message would come up instead.
        Assert.Contains("Another server works with", Assert.Throws<IOException>(() => new Store(new() { Data = Data.FullName })).Message);
        var other = Data.CreateSubdirectory("other");
        await File.WriteAllTextAsync(Path.Combine(other.FullName, "server.db"), new string('?', 10_000), Patience);
        Assert.Contains("server.db is damaged", Assert.Throws<IOException>(() => new Store(new() { Data = other.FullName })).Message);
    }

    /// <summary>The program that makes it knows nothing of the server's own way to compare names.</summary>
    [Fact]
    public async Task ABackupTakenWhileTheServerRunsIsTheWholeStore()
    {
        await Join("Zoë");
        var (store, copy) = (Path.Combine(Data.FullName, "server.db"), Path.Combine(Data.FullName, "copy.db"));
        // Without pooling the connection closes with the block. A pooled one could keep the
        // store's file open when it is replaced below.
        await using (var outsider = new SqliteConnection($"Data Source={store};Pooling=False"))
        {
            await outsider.OpenAsync(Patience);
            await using var backup = outsider.CreateCommand();
            backup.CommandText = "VACUUM INTO $copy";
            backup.Parameters.AddWithValue("$copy", copy);
            await backup.ExecuteNonQueryAsync(Patience);
        }
        var before = Dump();
        await Stop();
        File.Move(copy, store, overwrite: true);
        await Start();
        Assert.Equal(before, Dump());
        // SQLite's own upper changes only ASCII letters and would compare ZOë with ZOË. The row is
        // found only if the server's way works on the copy too.
        Assert.Equal(1, Service<Store>().Count($"SELECT count(*) FROM accounts WHERE upper(name) = upper({"ZOË"})"));
    }

    /// <summary>
    /// The pushes come in a plain loop without an await, so Take has to return even though no
    /// message is ever delivered.
    /// </summary>
    [Fact]
    public void NobodyWaitsForALineThatTakesNothingIn()
    {
        var line = new SilentLine();
        var receiver = new Receiver(line, line, NullLogger.Instance);
        for (var push = 0; push < 1000; push++)
            receiver.Take(new([new NotifyNewChatMessage()]));
        Assert.True(line.IsCut);
    }

    sealed class SilentLine : HubCallerContext, IClientProxy
    {
        public bool IsCut { get; private set; }

        public override string ConnectionId => "line";
        public override string? UserIdentifier => null;
        public override System.Security.Claims.ClaimsPrincipal? User => null;
        public override IDictionary<object, object?> Items { get; } = new Dictionary<object, object?>();
        public override IFeatureCollection Features { get; } = new FeatureCollection();
        public override CancellationToken ConnectionAborted => default;
        public override void Abort() => IsCut = true;
        /// <summary>
        /// This task never completes, as if the other side had stopped reading.
        /// </summary>
        public Task SendCoreAsync(string method, object?[] args, CancellationToken cancellationToken = default) => new TaskCompletionSource().Task;
    }
}
