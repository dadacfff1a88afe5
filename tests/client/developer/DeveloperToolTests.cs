/*
 * Drives the developers' panel as an administrator would, against a test server that runs beside
 * the client. The constructor joins as the account the server was told is an administrator and
 * goes on once the client counts it as a developer. The tests then work mostly through Press,
 * which shows the overlay, fills in a game id if there is one, clicks the tool and waits for its
 * line in the overlay's log. Overlay, Login and the managers are shared by the whole client, so
 * the steps within a test build on each other and their order matters.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using Vineyard.Client.Developer;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Tests.Online;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Developer;

/// <summary>An administrator presses the tools of the developers' panel.</summary>
public sealed class DeveloperToolTests : IDisposable
{
    readonly TestServer server = new(null, "--Administrators", "marta@example.org");
    readonly Visit visit;

    public DeveloperToolTests()
    {
        visit = Visit.Online(server, server.Join("Marta", "marta@example.org"));
        // The join alone is not enough: the tools are pressed only once the client has learnt that
        // this account is a developer's.
        visit.Until(() => GameParameterHolder.IsDeveloper);
        OptionsManager.Instance.ChooseSpeed(4);
    }

    static DebugViewManager Overlay => DebugViewManager.Instance!;
    static LoginOptions Login => DebugViewManager.Login;

    /// <summary>
    /// The visit is a client of the server, so it goes first, while the server is still there to be
    /// left.
    /// </summary>
    public void Dispose()
    {
        visit.Dispose();
        server.Dispose();
    }

    [Fact]
    public void AReportedGameComesBackFromTheServerButOnlyToAnAdministrator()
    {
        var game = Visit.Save();
        _ = MenuManager.Instance.ReloadGame(game, local: true, game + ".gam");
        visit.AwaitTable(game);
        Press("Tools/Report", "Bug report sent.");
        Press("SaveJson", "debuggames");
        Press("SaveOpen", "is among the local ones now.");
        Press("BackToMenu");
        visit.Until(() => MenuManager.Instance.IsOpen(MenuTab.NewGame1)).Click("Bar/Running").Until(() => Visit.Listed.Any());
        // The local copy has to go before the report is fetched; otherwise the game opened at the
        // end could be the old one and would prove nothing about the server.
        Press("DeleteLocal");
        visit.Click("YesNoPanel/Yes").Until(() => !Visit.Listed.Any());

        var file = Assert.Single(Directory.GetFiles(Path.Combine(server.Folder, "reports"), "*", SearchOption.AllDirectories));
        // A Guid written with dashes has 36 characters, so the last 36 of the file name are the
        // report's id, whatever stands before them. Parse throws if they are not.
        var report = Guid.Parse(Path.GetFileNameWithoutExtension(file)[^36..]);
        visit.Host.Expect("There is no such report.");
        Press("FromReport", "There is no such report.", Guid.NewGuid());
        Press("FromReport", "is among the local ones now.", report);
        visit.Click($"RunningGame {game}/Open").AwaitTable(game);

        // The two answers follow the order of the tokens: no token at all gives 401, the token of
        // a newcomer who is no administrator gives 403.
        Assert.Equal([401, 403], new[] { null, visit.Join().Token!.AccessToken }.Select(token => TestServer.Wait(async () =>
        {
            using var http = new HttpClient { DefaultRequestHeaders = { Authorization = token == null ? null : new("Bearer", token) } };
            return (int)(await http.GetAsync($"{server.Address}/api/GameBug/GameAsJson?id={report}")).StatusCode;
        })));
    }

    [Fact]
    public void TheRunningGameOfOthersIsPlayedOnHereWatchedAndReplayed()
    {
        var (bob, cleo) = (visit.Join("Bob"), visit.Join("Cleo"));
        var game = visit.Await(async () =>
        {
            var id = await bob.Invite([new() { korvoAccountID = bob.Id }, new() { korvoAccountID = cleo.Id }]);
            await cleo.Answer(id);
            // Whose turn it is changes with each turn, so the summary is asked for again in every
            // pass and the replica is made for the player it names, Bob or Cleo.
            for (var turn = 0; turn < 6; turn++)
                await (await new Replica((await bob.Summary(id)).CurrentPlayers[0] == bob.Id ? bob : cleo, id, turn).Download()).TakeTurn();
            return id;
        });
        // Bob's copy after the six turns is the yardstick for all three ways of opening the game
        // below.
        var theirs = visit.Await(new Replica(bob, game, 1).Download).Game;

        Press("Download", "is among the local ones now.", game);
        visit.Click($"RunningGame {game}/Open").Until(() => Session.Sitting.Asked || visit.Offered("HandOver/Next") != null);
        // The downloaded copy has become a local game, so it is compared by State and not by its
        // whole JSON, as the watched one is.
        Assert.Equal((GameType.Local, State(theirs)), (GameHolder.Game.MetaGameInfos.GameType, State(GameHolder.Game)));
        Look("downloaded");

        Press("Watch", id: game);
        // The downloaded game has the same id and is still open, so waiting for the table alone
        // could be content with it. The wait therefore asks first for a game that is not local.
        visit.Until(() => !GameHolder.Instance.CurrentGameIsLocal).AwaitTable(game);
        Look("watched");
        Assert.Equal(Replica.Json(theirs), Replica.Json(GameHolder.Game));

        Press("ShowReplay", id: game);
        // The replay runs by itself; it has caught up when names, lira and hand sizes equal those
        // of Bob's copy.
        visit.Until(() => visit.Offered("Replay/Pause") != null).Until(() => State(GameHolder.Game) == State(theirs)).Run(5);
        Look("replayed");

        // Turns a game into text so that two separate objects can be compared by value. Of the
        // hand only the number of cards counts, not which cards they are.
        static string State(Game game) => JsonHelper.Serialize(game.Players.Values.Select(player => (player.Name, player.Lira, player.CardHand.Count)));
    }

    [Fact]
    public void TheToolsOfTheConnectionSayWhatCameOfThem()
    {
        Press("Heartbeat", "Heartbeat request sent");
        Press("JoinFastQueue");
        Press("LeaveFastQueue");
        // Joining and leaving use the same call and differ only in its value: true to join, false
        // to leave.
        Assert.Equal([true, false], visit.Calls("FastQueue").Select(call => call.Request<BoolSignal>().Value));
        Press("Benchmark", "Signalr: ");
        visit.Host.Expect("No tournament found.").Expect("names no Test server");
        Press("AcceptInvites", "No tournament found.");
        Press("Server/Choice", "names no Test server");
        Look("panel");
        Choose("Developer/Compact");
        Assert.False(DesktopViewManagerX.DesktopViewEnabled);
        Look("compact");
        Choose("Developer/Wide");
        Press("Tools/Minimize");
        Look("small");

        // The tool is a switch, so it is pressed twice: with False the login runs into the store's
        // error, and True has to be back before the logins below can succeed.
        Press("StoreLogin/Switch", "disable steam: False");
        Assert.Equal("Steam is disabled by DISABLESTEAMWORKS.", visit.Await(LPManager.LoginAsync()).Error);
        Press("StoreLogin/Switch", "disable steam: True");
        Press("DeleteToken", "no token");
        // A tuple is evaluated from left to right, so the key is looked for before the login runs.
        // The login succeeds without a stored token.
        Assert.Equal((false, false), (PPrefs.HasKey("token"), visit.Await(LPManager.LoginAsync()).IsError));
        Press("SpoilToken", "spoilt");
        Assert.Equal("invalid", visit.Await(LPManager.Login()));

        Press("NewAccount/Switch", "alwaysnew: True");
        Login.DebugMode = true;
        Press("Foot/SignIn");
        visit.Click("LoginScreen/Logout", "LoginScreen/Login");
        Look("login");
        visit.Click("Info/Ok");
        Assert.Equal(("Success!", false), (visit.Read("LoginScreen/Remark"), GameParameterHolder.IsDeveloper));
        // With alwaysnew on, the sign-in ends in another account than Marta's, which is also why
        // the client is no developer's any more.
        Assert.NotEqual(visit.Me.Id, korvoIdentityManager.Instance.Services.Store.Record!.korvoId);
    }

    [Fact]
    public void ThePanelMakesWayWhenAToolNeedsThePassword()
    {
        // Logged out, the heartbeat has to ask for a sign-in first. Cancelling that ends the
        // request with Cancel, and the panel stays small.
        korvoIdentityManager.Instance.Logout();
        visit.Host.Expect("Heartbeat request failed: Cancel");
        Overlay.Show();
        visit.Run().Host.Click("Tools/Heartbeat");
        visit.Click("SignIn/Cancel");
        Assert.True(Overlay.Minimized);
    }

    [Fact]
    public void AllWhoAreInvitedToTheOwnTournamentAreMadeToAccept()
    {
        var bob = visit.Join("Bob");
        visit.Befriend(bob);
        visit.Click("Bar/New game", "Ways/Tournament", "NewTournament/Create");
        var id = TournamentManager.Instance.Tournament!.Id;
        Assert.False(visit.Await(Net.Tournament.InviteToCompetition(new() { CompetitionId = id, Invites = [bob.Id] })).IsError);
        Press("AcceptInvites", "All invites accepted.");
        // Bob never answers his invitation himself; both seats, Marta's and his, are accepted
        // through the tool alone.
        Assert.Equal(["Accepted", "Accepted"],
            visit.Await(Net.Tournament.GetKoTournament(new(id))).Value.KoTournament!.PlayGroup!.Participants.Select(seat => $"{seat.ParticipantState}"));
    }

    void Press(string tool, string? logged = null, Guid? id = null)
    {
        // The number of the last line is kept before the click, so that the same text from an
        // earlier press cannot end the wait: "is among the local ones now." is awaited twice in
        // one test. An empty log counts as 0. Without a text to wait for, Press returns right
        // after the click.
        var before = Overlay.Log.Since(0).LastOrDefault()?.Number ?? 0;
        Overlay.Show();
        if (id != null)
            visit.Host.Find("Foot/GameId").Get<InputField>()!.Content = $"{id}";
        visit.Click("Developer/" + tool);
        if (logged != null)
            visit.Until(() => Overlay.Log.Since(before).Any(line => line.Text.Contains(logged, StringComparison.Ordinal)));
    }

    /// <summary>
    /// Clicks the middle of the one choice with this label. Single throws if the label is missing
    /// or there twice.
    /// </summary>
    void Choose(string label) => visit.Host.Click(visit.Host.Find("Layout/Choice").Children.Single(child => child.Name == label).Centre).Run(0.6);

    void Look(string name)
    {
        // Pictures are saved only if the variable names a folder; otherwise Look does nothing and
        // the test runs without the extra second.
        if (Environment.GetEnvironmentVariable("VINEYARD_PNG") is { } folder)
            visit.Run(1).Host.SavePng(Path.Combine(folder, name + ".png"));
    }
}
