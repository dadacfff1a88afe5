/*
 * Drives a running server through its clients to check what becomes of an account: registration,
 * tokens and their expiry, consent, merging, deletion, and what a restart makes of the store. A
 * test registers Callers, lets them call the hub or ask for tokens, and compares answers, pushes
 * or the stored rows. Where no call leads to the wanted state, it writes to the store itself, or
 * to the file while the server is stopped. After Restart a Caller has to go through Again before
 * its next call. The tests move the clock themselves, so times can be compared exactly.
 */
using System.Buffers.Text;
using System.Net;
using System.Runtime.CompilerServices;
using System.Text;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Vineyard.Server.Tests;

public class AccountTests : ServerTest
{
    const string Password = "a walk among the vines";

    /// <summary>
    /// A null address is passed on as it is, so that the server's own refusal can be tested.
    /// </summary>
    Task<Caller> Register(string? email, string? password = Password) =>
        Caller.Register(Address, new() { Account = new() { Email = email, Password = password } });

    /// <summary>
    /// Needs a caller that already has a token. The new tokens end up in the caller: Again connects
    /// with them long after the first access token has run out.
    /// </summary>
    static Task<TokenInfo> Refresh(Caller caller) => caller.Grant(new() { ["grant_type"] = "refresh_token", ["refresh_token"] = caller.Token!.RefreshToken! });

    /// <summary>
    /// ThrowsAsync takes exactly this exception type and none derived from it. The words are only a
    /// part of the message, so they need not repeat all of it.
    /// </summary>
    static async Task Denied(string words, Task request) => Assert.Contains(words, (await Assert.ThrowsAsync<HttpRequestException>(() => request)).Message);

    [Fact]
    public async Task AnAccountOutlastsTheServerAndItsSecretsAreNeitherStoredNorLogged()
    {
        // Trace lets through every level of logging, so the search for secrets further down sees
        // as much as the server can log.
        await Restart("--Logging:LogLevel:Default", "Trace");
        var ada = await Register("Ada@example.org");
        var token = await ada.SignIn();
        // An access token lasts one hour. Both sides are compared in whole seconds, so a fraction
        // lost on the way doesn't matter.
        Assert.Equal((ada.Id, Time.GetUtcNow().AddHours(1).ToUnixTimeSeconds()), (token.korvoId, new DateTimeOffset(token.ExpiresOn).ToUnixTimeSeconds()));

        await Restart("--Logging:LogLevel:Default", "Trace");
        ada = await Again(ada);
        await ada.Call("ReportOnline", new StringSignal("qln"));
        var profile = (await ada.Call<AccountInfoSignal>("MyProfile")).AccountInfo!;
        Assert.Equal((ada.Id, Time.GetUtcNow().UtcDateTime), (profile.korvoId, profile.GamesInfo.LastOnlineSpecificGameUTC["qln"]));
        await Refresh(ada);

        // Joins the store's contents and the log, so that one search covers both. The address,
        // stored in small letters though registered with a capital, and the path of the token
        // request must be found first; otherwise an empty dump or log would pass the search for
        // secrets.
        var kept = Dump() + string.Concat(Logged);
        Assert.Contains("ada@example.org", kept);
        Assert.Contains("/connect/token", kept);
        // Of the access token only the third part is looked for, the signature. Without it the
        // other two parts prove nothing.
        Assert.All([Password, token.AccessToken!.Split('.')[2], token.RefreshToken!], secret => Assert.DoesNotContain(secret, kept));
        // .NET can't read a Unix file mode on Windows. Elsewhere only the owner may read and write
        // the store.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(Data.FullName, "server.db")));
    }

    [Fact]
    public async Task WhatIsNoAccountOrNoProofIsTurnedAway()
    {
        var ada = await Register("ada@example.org");
        // Each refusal that follows must leave the store exactly as it is here.
        var before = Dump();

        // The blank and the capitals don't make it a new address.
        await Denied("has an account already", Register(" ADA@example.org"));
        await Denied("no e-mail address", Register("Ada <bob@example.org>"));
        await Denied("no e-mail address", Register(null));
        await Denied("A password needs", Register("bob@example.org", "short"));
        await Denied("is wrong", ada.Grant(new() { ["grant_type"] = "password", ["username"] = "ada@example.org", ["password"] = "another one" }));
        await Denied("is wrong", ada.Grant(new() { ["grant_type"] = "password", ["username"] = "' OR 1=1 --", ["password"] = Password }));
        await Denied("invalid_grant", ada.Grant(new() { ["grant_type"] = "refresh_token", ["refresh_token"] = "made up" }));
        await Denied("invalid_client",
            ada.Grant(new() { ["grant_type"] = "password", ["username"] = "ada@example.org", ["password"] = Password }, "vineyard:x"));
        foreach (var platform in new[] { "googleplaygames", "steam", "applegamecenter" })
            await Denied("unsupported_grant_type", ada.Grant(new() { ["grant_type"] = platform, ["token"] = "x" }));
        Assert.Equal(before, Dump());

        await Restart("--Limits", "true", "--SignInsPerMinute", "1");
        // The sequence is lazy, so WhenAll starts the ten registrations as it goes through it,
        // without waiting between them. Record turns a failure into a value; otherwise WhenAll
        // would throw instead of returning the list to search.
        var tries = Enumerable.Range(0, 10).Select(_ => Record.ExceptionAsync(() => Caller.Register(Address)).AsTask());
        Assert.Contains(await Task.WhenAll(tries), failure => failure is HttpRequestException { StatusCode: HttpStatusCode.TooManyRequests });
    }

    /// <summary>
    /// Takes the present store back to an older layout by hand, with a lobby, a tournament and two
    /// names that differ only in case, and expects the next start to bring it up to date without
    /// losing any of them.
    /// </summary>
    [Fact]
    public async Task AStoreFromBeforeNamesWereComparedInEveryAlphabetStillOpens()
    {
        var (ada, bob) = (await Join("Ádá"), await Join());
        await bob.Call("CreateLobby", new LobbySetupSignal { SlotCount = 2 });
        await Befriend(ada, bob);
        await ada.Call("CreateKoTournament", new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2, Invites = [bob.Id] });
        var store = Service<Store>();
        // Written past the server's own check. SQLite folds the case of ASCII letters only, so its
        // NOCASE would hold the accented letters of the two names apart.
        store.Run($"UPDATE accounts SET name = 'ÁDÁ' WHERE id = {bob.Id}");
        // Indexes that SQLite makes by itself have no SQL text and can't be dropped, so the LIKE
        // passes over them. The four that are named here stay.
        var indexes = store.Rows($"""
            SELECT name FROM sqlite_master WHERE type = 'index' AND sql LIKE 'CREATE%'
            AND name NOT IN ('accounts_by_rating', 'seats_by_game', 'friends_by_other', 'notices_by_account')
            """, row => row.GetString(0));
        // The view and the indexes have to go before the columns, because SQLite refuses to drop a
        // column that one of them still uses.
        store.Run($"DROP VIEW unfinished");
        // Run makes a parameter of each hole in its string, but SQL allows none in place of a
        // name. The factory puts the index's name into the text itself.
        indexes.ForEach(index => store.Run(FormattableStringFactory.Create($"DROP INDEX {index}")));
        store.Run($"DROP TABLE members");
        store.Run($"DROP TABLE packed_messages");
        store.Run($"ALTER TABLE games DROP COLUMN ahead");
        store.Run($"ALTER TABLE tournaments DROP COLUMN changed");
        store.Run($"ALTER TABLE refresh_tokens DROP COLUMN home");
        // With this number the next start takes the store for one of layout 2 and upgrades it.
        store.Run($"PRAGMA user_version = 2");

        await Restart();
        bob = await Again(bob);
        // Ada is left out of the search, so only Bob's name can be the one found, and only if case
        // is ignored for accented letters too.
        Assert.True(Service<Accounts>().IsTaken("ádá", except: ada.Id));
        // Both must still be listed for Bob, although the members table was dropped before the
        // restart.
        Assert.Single((await bob.Call<CompactLobbyListReplySignal>("MyLobbys")).Lobbys!);
        Assert.Single((await bob.Call<KoTournamentsReplySignal>("AvailableKoTournaments")).PrivateTournaments!);
        Assert.Equal(0, Service<Store>().Count($"SELECT count(*) FROM sqlite_master WHERE sql LIKE '%->%'"));      // or older systems can't back it up
    }

    [Fact]
    public async Task AServerThatIsOlderThanItsStoreTouchesNoNewerGameAndPassesOverUnknownNotices()
    {
        var (ada, bob) = (await Join(), await Join());
        var unknown = new JObject { ["MessageType"] = "korvo.Messages.NotifyRain" };
        // Stores a notice of a type that doesn't exist. The Heartbeat on a new connection shows
        // that it holds up nothing that comes after it.
        Service<Store>().Run($"INSERT INTO notices VALUES ({Guid.NewGuid()}, {ada.Id}, {bob.Id}, {unknown.ToString()})");
        await (await Again(ada)).Call("Heartbeat");

        await Begin([ada, bob]);
        // One version above the newest that this server knows is enough to make the next start
        // fail.
        Service<Store>().Run($"UPDATE games SET setup = json_set(setup, '$.Record.Version', {GameLogicController.NewestVersion + 1})");
        await Stop();
        Assert.Contains("newer rules", (await Assert.ThrowsAsync<IOException>(() => Start())).Message);

        // The server is stopped, so there is no Store to ask and the file is opened directly.
        // Without pooling, disposing the connection really closes the file.
        await using var file = new SqliteConnection($"Data Source={Path.Combine(Data.FullName, "server.db")};Pooling=false");
        file.Open();
        using var end = new SqliteCommand("UPDATE games SET stage = 2", file);
        end.ExecuteNonQuery();
        await Start();          // one that has ended asks nothing of the rules
    }

    [Fact]
    public async Task AnAdministratorsAddressIsNobodyElsesWhenTheyHaveGone()
    {
        await Restart("--Administrators", "boss@example.org");
        var (boss, ada) = (Account("Boss@example.org"), Account("ada@example.org"));
        foreach (var login in new[] { boss, ada })
            await (await Again(await Caller.Register(Address, login))).Call("DeleteAccount");
        // Once deleted, Ada's address can be registered again, but the administrator's can't. Its
        // capital letter doesn't matter, though the option spells it without one.
        await Caller.Register(Address, ada);
        await Assert.ThrowsAsync<HttpRequestException>(() => Caller.Register(Address, boss));

        static RegisterAccountCommand Account(string address) => new() { Account = new() { Email = address, Password = "a long password" } };
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task AnAccountGoesThoughItsProgramIsClosedAndOneThatCannotGoStillHears(bool closes)
    {
        var (ada, bob) = (await Join("Ada"), await Join("Bob"));
        var game = (await Begin([ada, bob]))[0].Game.Id;
        var invitation = await ada.Invite([Seat(ada), Seat(bob)]);
        Task end;
        // Holds the game's lock until the end of the block, so the deletion starts but has to
        // wait. Meanwhile either Ada's connection closes or Bob's answer begins another game with
        // her. Only then does the deletion go on, and meets what has changed.
        await using (var thinking = new Outbox(null!))
        {
            await Service<Games>().Lock(game, thinking);
            end = ada.Call("DeleteAccount");
            // Gives the request time to reach the server and wait at the lock.
            await Task.Delay(100, Patience);
            await (closes ? ada.DisposeAsync().AsTask() : bob.Answer(invitation));
        }
        // The connection that would bring the answer is closed, so the test watches the account
        // instead of awaiting the call.
        if (closes)
        {
            await Until(() => !Service<Accounts>().Exists(ada.Id));
            return;
        }
        await Refused("A game has just begun. Please try again.", end);
        // The invitation's id is also that of the game it became. A push about that game shows
        // that the refused deletion hasn't cut Ada off.
        await ada.Call("RequestGameMessages", new IntegerSignal(1) { GameId = invitation });
        Assert.Equal(invitation, (await Hear<NotifyGameTurnTimeInfo>(ada)).GameId);
    }

    [Fact]
    public async Task OnlyASoundTokenOpensTheHub()
    {
        var (ada, bob) = (await Join(), await Join());
        var (own, other) = (ada.Token!.AccessToken!.Split('.'), bob.Token!.AccessToken!.Split('.'));
        var unsigned = Base64Url.EncodeToString(Encoding.UTF8.GetBytes("""{"alg":"none","typ":"JWT"}"""));

        // The third puts Bob's claims between Ada's header and signature, so the signature no
        // longer fits. The fourth claims to need no signature and has none.
        foreach (var forged in new[] { null, "invalid", $"{own[0]}.{other[1]}.{own[2]}", $"{unsigned}.{other[1]}." })
            await Unauthorized(forged);

        // The token still opens the hub after 59 minutes, and no longer after exactly 60.
        Time.Advance(TimeSpan.FromMinutes(59));
        await Again(ada);
        Time.Advance(TimeSpan.FromMinutes(1));
        await Unauthorized(ada.Token.AccessToken);

        // A refresh token lasts 90 days from its last use.
        for (var use = 0; use < 2; use++)
        {
            Time.AdjustTime(Time.GetUtcNow().AddDays(89));    // without the minutes between, in which the server would look around
            await Refresh(ada);
            await Again(ada);
        }
        // Ada's token was used every 89 days. Bob's has lain unused for 178, so it has run out.
        await Denied("invalid_grant", Refresh(bob));

        // Puts the token into a new Caller, so that Ada's own tokens stay as they are.
        async Task Unauthorized(string? token) => Assert.Contains("'401'",
            (await Assert.ThrowsAnyAsync<Exception>(() => Again(new(Address, ada.Login) { Token = new() { AccessToken = token } }))).Message);
    }

    [Fact]
    public async Task AServerWhoseClockIsAYearAheadSignsNobodyOutAndItsStartWritesNothing()
    {
        var ada = await Join();
        var before = KeptTime();
        Time.AdjustTime(Time.GetUtcNow().AddYears(1));
        await Restart();
        // The start alone must not move the kept time to the wrong clock's. Single also fails if
        // the row is missing.
        Assert.Equal(before, KeptTime());
        await Join();
        // By the clock this token is a year old, far beyond its 90 days, and still it is taken.
        await Refresh(new(Address, ada.Login) { Token = ada.Token });

        long KeptTime() => Service<Store>().Rows($"SELECT value FROM settings WHERE name = 'game time'", row => row.GetInt64(0)).Single();
    }

    [Fact]
    public async Task ConsentIsAskedForAndNeverWithdrawnByAFalse()
    {
        var ada = await Join();
        Assert.True((await Hear<NotifyNotSignedPrivacyAgreement>(ada)).MissingPrivacy);

        await ada.Call("SignPrivacyPolicy", new SignPrivacyPolicySignal { AcceptPrivacyPolicy = true });
        // Here AcceptPrivacyPolicy is false because it isn't set. The consent given one call
        // earlier must hold all the same, so only the terms are missing in the end.
        await ada.Call("SignPrivacyPolicy", new SignPrivacyPolicySignal { AcceptEula = true });
        var missing = await Hear<NotifyNotSignedPrivacyAgreement>(await Again(ada));
        Assert.Equal((false, false, true), (missing.MissingEula, missing.MissingPrivacy, missing.MissingTerms));
    }

    [Fact]
    public async Task AMergeTakesOverTheResultsAndEndsTheOtherAccount()
    {
        var (old, ada, bob) = (await Join("Old-timer"), await Join(), await Join());
        await old.Call("InsertLocalAiStatistics", new InsertLocalAiStatisticsSignal { AiLevel = 2, AiCount = 1, Won = true, Score = 24 });
        await ada.Call("InsertLocalAiStatistics", new InsertLocalAiStatisticsSignal { AiLevel = 2, AiCount = 1, Score = 12 });
        var game = (await Begin([old, bob]))[0].Game.Id;
        var key = await old.Call<StringSignal>("MergeKey");
        // The hyphen is taken out of the name, so the only one left stands before the nine random
        // characters.
        Assert.Matches("^Oldtimer-[A-Z2-9]{9}$", key.String);

        // The refusal doesn't use up the key: the same one works as soon as Bob's surrender has
        // ended the game.
        await Refused("still has games to finish.", ada.Call("MergeAccountIntoThisAccount", key));
        await bob.Call("SurrenderGame", new GuidSignal(game));
        await ada.Call("MergeAccountIntoThisAccount", key);

        var statistics = await ada.Call<StatisticsReplySignal>("Statistics", new StatisticsSignal { UserId = ada.Id, Game = "qln" });
        var row = (await ada.Call<LocalAiStatisticsReplySignal>("LocalAiStatistics", new GuidAndPrefixSignal(ada.Id, "qln"))).LocalAiStatistics!.Single();
        Assert.Equal((1, "Noob"), (statistics.GameStatistics!.WonFriendlyMatches, statistics.UnlockedAchievements!.Single()));
        // Games and wins are added up, 1 + 1 and 1 + 0, but of the scores 24 and 12 the higher one
        // stays.
        Assert.Equal((2, 1, 24), (row.Games, row.Won, row.Highscore));
        Assert.Equal(game, (await ada.Call<ReplaysSignal>("Replays", new GuidAndPrefixSignal(ada.Id, "qln"))).Replays!.Single().GameId);

        // The key has done its work with the first merge, and the old account can neither connect
        // nor refresh its token.
        await Refused("not the key of another account.", bob.Call("MergeAccountIntoThisAccount", key));
        await Assert.ThrowsAnyAsync<Exception>(() => Again(old));
        await Denied("invalid_grant", Refresh(old));
    }

    [Fact]
    public async Task AMergeKeyIsBriefAndCanNotBeGuessedAtLength()
    {
        var (ada, thief) = (await Join(), await Join());
        var key = await ada.Call<StringSignal>("MergeKey");
        for (var guess = 0; guess < 5; guess++)
            await Refused("another account.", thief.Call("MergeAccountIntoThisAccount", new StringSignal($"Vintner-AAAAAAAA{guess}")));
        // After five wrong guesses even the right key is refused, with another message than a
        // wrong one gets.
        await Refused("try again later.", thief.Call("MergeAccountIntoThisAccount", key));

        // After 15 minutes the thief may try again, as the changed message shows, but by then the
        // key has run out. Ada gets a different one when she asks anew.
        Time.Advance(TimeSpan.FromMinutes(15));
        await Refused("another account.", thief.Call("MergeAccountIntoThisAccount", key));
        Assert.NotEqual(key.String, (await ada.Call<StringSignal>("MergeKey")).String);
    }
}
