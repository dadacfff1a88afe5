/*
 * Checks how the client opens, shares, loses and mends its connection, and how failures reach the
 * caller. Calls go out through the hubs in Net and do their work while the visit runs the host, so
 * the tests pump frames with Await, Until, Run or Step. On the other side stands a TestServer: its
 * Intercept hook acts on HTTP requests, its Before hook on hub calls, and its Requests and Calls
 * logs are what the tests count. Disconnect closes the line and empties both logs, for tests that
 * must begin without a connection.
 */
using System.Reflection;
using korvo.BaseLogic.korvoMessaging.Signals;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Time.Testing;
using Vineyard.Client.Developer;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Network;

public sealed class ConnectionTests : IDisposable
{
    readonly Visit visit = Visit.Online();

    TestServer Server => visit.Server;
    /// <summary>
    /// Counts the attempts to open the hub, including those that were turned away.
    /// </summary>
    int Upgrades => Server.Requests.Count(request => request.Path == "/core");

    public void Dispose() => visit.Dispose();

    [Fact]
    public void CallsOfOneFrameShareOneTokenRequestAndOneConnection()
    {
        Disconnect();
        var store = korvoIdentityManager.Instance.Services.Store;
        // The default ExpiresOn lies far in the past, so the stored token counts as over and has
        // to be renewed before the hub can be opened.
        store.SaveToken(store.Record! with { AccessToken = "stale", ExpiresOn = default });
        var game = Guid.NewGuid();
        var (first, second) = (Net.Social.Heartbeat(new() { GameId = game }), Net.GameBase.MyGamesCompact(new() { GameId = game }));
        Assert.False(Net.CoreHub.IsConnecting);         // nothing is done in the caller's stack

        Assert.False(visit.Await(first).IsError);
        Assert.Equal(visit.Me.Id, visit.Await(second).UserId);
        // Exactly one of each, in this order: a second token request or a second connection for
        // the second call would lengthen the list.
        Assert.Equal(["/connect/token", "/core"], Server.Requests.Select(request => request.Path));
        Assert.Equal("Bearer " + store.AccessToken(), Server.Requests.Last().Authorization);

        var (task, promise) = (visit.Calls("Heartbeat").Last().Envelope!, visit.Calls("MyGamesCompact").Last().Envelope!);
        // S must be filled in and differ between the two calls, while GameId is taken from the
        // request and stays empty where the caller gave none.
        Assert.Equal(("qln", true, Guid.Empty), (task.GamePrefix, task.S != Guid.Empty, task.GameId));
        Assert.Equal(("qln", true, game), (promise.GamePrefix, promise.S != Guid.Empty && promise.S != task.S, promise.GameId));
    }

    [Fact]
    public void ATokenThatIsRefusedIsForgotten()
    {
        Disconnect();
        TokenCleaner.InvalidateAccessToken();
        Assert.Contains("Status Code: 401", visit.Await(Net.Social.Heartbeat()).Error);
        Assert.Equal((false, false), (korvoIdentityManager.Instance.CheckAccessTokenValid(), PPrefs.HasKey("token")));

        var next = Net.Social.Heartbeat();
        // The next call does not fail for want of a token; it stays open until the player has
        // signed in through the form.
        visit.Until(() => visit.Offered("SignIn/Login") != null);
        (visit.Host.Find("SignIn/Email").Get<InputField>()!.Content, visit.Host.Find("SignIn/Password").Get<InputField>()!.Content) =
            (visit.Me.Login.Email!, visit.Me.Login.Password!);
        visit.Host.Click("SignIn/Login");
        Assert.False(visit.Await(next).IsError);
    }

    [Fact]
    public void ACallOfWhoHasJustSignedOutAsksForNobodyElse()
    {
        visit.Await(Net.Social.Heartbeat());
        Server.Calls.Clear();
        // The call is made while signed in, and the sign-out follows before a frame has run. The
        // call must end as NotSent and must not wait for the next person's token.
        var late = Net.Social.Heartbeat();
        korvoIdentityManager.Instance.Logout();
        // Waits for either outcome, so that a wrong one is reported by the assertion below and not
        // by a wait that runs out.
        visit.Until(() => late.IsCompleted || Net.CoreHub.LacksToken);
        Assert.False(Net.CoreHub.LacksToken);
        Assert.Equal(CallFate.NotSent, visit.Await(late).Fate);
        Assert.Empty(Server.Calls);
    }

    [Fact]
    public void CallsWaitWhileALostConnectionIsMendedEachTime()
    {
        visit.Await(Net.Social.Heartbeat());
        // Two rounds, because a connection that was mended once must be mendable again.
        for (var cut = 0; cut < 2; cut++)
        {
            var gate = new TaskCompletionSource<bool>();
            // Holds the reconnect open for as long as the test likes. The false set later tells
            // the server that the request was not dealt with here, so it takes its normal course;
            // true would mean the reply is already made.
            Server.Intercept = _ => gate.Task;
            Server.Cut(visit.Me.Id);
            visit.Until(() => Net.CoreHub.IsConnecting);
            var call = Net.Social.Heartbeat();
            visit.Host.Step(5);
            Assert.False(call.IsCompleted);
            gate.SetResult(false);
            Assert.False(visit.Await(call).IsError);
        }
    }

    [Fact]
    public void AfterThreeFailedReconnectsTheNextCallOpensAFreshConnection()
    {
        visit.Await(Net.Social.Heartbeat());
        // The gate keeps the first attempt pending, so that IsConnecting can be seen and a call
        // can be queued before the refusals begin.
        var (gate, before) = (new TaskCompletionSource(), Upgrades);
        Server.Intercept = async http =>
        {
            await gate.Task;
            http.Response.StatusCode = 503;
            return true;
        };
        Server.Cut(visit.Me.Id);
        visit.Until(() => Net.CoreHub.IsConnecting);
        var waiting = Net.Social.Heartbeat();
        visit.Host.Step(2);
        gate.SetResult();
        Assert.Equal(CoreHub.HubUrl + " closed", visit.Await(waiting).Error);
        // Three attempts after the cut, and the waiting call did not cause a fourth.
        Assert.Equal(before + 3, Upgrades);

        Server.Intercept = null;
        Assert.False(visit.Await(Net.Social.Heartbeat()).IsError);
    }

    [Fact]
    public void AReplyThatIsHeldBackTimesOutInBothStyles()
    {
        var (time, gate) = (new FakeTimeProvider(DateTimeOffset.UtcNow), new TaskCompletionSource());
        Net.CoreHub.Time = time;
        visit.Host.Expect("Heartbeat: Timeout").Expect("MergeKey: Timeout");
        // Opens the connection beforehand, so that the clock moved below measures the wait for a
        // reply and not the opening.
        visit.Await(Net.Social.IsAdminAccount());
        visit.Run();
        Server.Before = call => call.Method == "Heartbeat" ? gate.Task : Task.CompletedTask;
        var (task, rejected) = (Net.Social.Heartbeat(), default(string));
        Net.Social.MergeKeyAsPromise().Fail(reply => rejected = reply.Error);
        // Time may only move once the request has reached the server.
        visit.Until(() => visit.Calls("Heartbeat").Any());

        // 59 seconds must not be enough and 61 must be, which places the limit between them
        // without resting on the exact tick.
        time.Advance(TimeSpan.FromSeconds(59));
        visit.Host.Step(3);
        Assert.False(task.IsCompleted);
        time.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal("Timeout", visit.Await(task).Error);
        // MergeKey was not held by the server but its promise has to reject as well; the callback
        // runs in a later frame, hence the wait.
        visit.Until(() => rejected != null);
        Assert.Equal("Timeout", rejected);
        gate.SetResult();
    }

    [Fact]
    public void ARefusalArrivesAsTheServersOwnSentence()
    {
        Server.Before = _ => throw new HubException("Not today.");
        Assert.Equal("Not today.", visit.Await(Net.Social.Heartbeat()).Error);
        // The same refusal has two shapes: Heartbeat hands back a reply with Error set,
        // MyGamesCompact throws a ServerException with that sentence.
        Assert.Equal("Not today.", Assert.Throws<ServerException>(() => visit.Await(Net.GameBase.MyGamesCompact())).Message);
        // The hook refuses this call too, yet ReportOnline turned into a task shows an empty
        // error.
        Assert.Equal("", visit.Await(CoreHub.PromiseToTask(Net.Social.ReportOnline, new StringSignal())).Error);

        var reply = new WebReply(System.Net.HttpStatusCode.BadRequest, [.. $$"""{"Title":"{{new string('x', 5000)}}"}""".Select(letter => (byte)letter)]);
        // A title of 5000 letters comes back cut to 303, so a huge error page can't fill a
        // message.
        Assert.Equal(303, ApiClient.ProblemIn(reply).Title.Length);
    }

    /// <summary>
    /// The first address is on this machine, so plain HTTP is allowed and the connection is really
    /// tried. The second is outside the private ranges and is turned down for its scheme.
    /// </summary>
    [Theory]
    [InlineData("http://127.0.0.1:1/core", "http://127.0.0.1:1/core No connection could be made because the target machine actively refused it.")]
    [InlineData("http://192.0.2.1/core", "http://192.0.2.1/core is not a secure address.")]
    public void AnAddressThatWontDoFailsTheCall(string address, string error)
    {
        Disconnect();
        Net.Options.Value.ApiSettings.CoreHub = address;
        Assert.Equal(error, visit.Await(Net.Social.Heartbeat()).Error);
        // What the caller is told must also stand in the log, as the latest line marked as an
        // error.
        Assert.EndsWith(error, DebugViewManager.Instance!.Log.Since(0).Last(line => line.IsError).Text);
    }

    [Fact]
    public void PlainHttpCountsWhereANumberOfTheHouseIsWritten()
    {
        string[] safe =
        [
            "https://play.example.org", "wss://203.0.113.9/core", "http://localhost:50000", "http://10.0.0.1", "ws://172.31.255.255:50000/core",
            "http://192.168.1.20:50000", "http://169.254.7.7", "http://[fd00::1]:50000", "http://[fe80::1]", "http://[::ffff:192.168.1.20]",
        ];
        string[] open =
        [
            "http://play.example.org", "http://laptop:50000", "http://192.168.1.20.example.org", "http://192.168.1.20@example.org", "ws://203.0.113.9/core",
            "http://172.15.0.1", "http://172.32.0.1", "http://192.169.0.1", "http://0.0.0.0:50000", "http://[2001:db8::1]", "http://[::ffff:203.0.113.9]",
            "ftp://192.168.1.20", "192.168.1.20:50000",
        ];
        // Where keeps the order, so equality proves both halves at once: nothing of the first list
        // is missing and nothing of the second slips in.
        Assert.Equal(safe, safe.Concat(open).Where(address => ConnectionOptions.IsSafe(address, out _)));
    }

    [Fact]
    public void PresenceIsReportedAtOnceThenTwiceAMinuteAndNeverOffline()
    {
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow.AddMinutes(5));
        Disconnect();
        Net.CoreHub.Time = time;
        visit.Await(Net.Social.Heartbeat());
        // The counts add up and are not reset between steps: one report at once, still one after
        // 29 seconds, and the second at 30.
        Assert.Equal([1, 1, 2], [ReportsAfter(0), ReportsAfter(29), ReportsAfter(1)]);
        Disconnect();
        // Disconnect has emptied the log, so 0 means that ten intervals passed without a report.
        Assert.Equal(0, ReportsAfter(300));

        int ReportsAfter(int seconds)
        {
            time.Advance(TimeSpan.FromSeconds(seconds));
            return visit.Run(0.2).Calls("ReportOnline").Count();
        }
    }

    [Fact]
    public void EveryCallReachesAMethodOfTheServerThatTakesAndGivesItsRecords()
    {
        object[] hubs = [Net.GameBase, Net.Social, Net.Lobby, Net.Tournament, Net.MatchMaking, Net.Diagnostics];
        // DeclaredOnly leaves out inherited methods, so the list holds the calls that the hub
        // classes declare themselves.
        var calls = (from hub in hubs
                     from method in hub.GetType().GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                     select (hub, method)).ToList();
        // Methods whose name on the wire differs from their C# name; the rest are looked up under
        // their own name.
        var wireNames = new Dictionary<string, string> { ["RequestEndTurn"] = "EndTurn", ["MergeKeyAsPromise"] = "MergeKey", ["ReportBug"] = "StreamBug" };
        visit.Await(Net.Social.Heartbeat());
        visit.Run();
        // The refusal ends a call as soon as the server has seen it, so no request needs sensible
        // contents. The stream is let through.
        Server.Before = call => call.Method == "StreamBug" ? Task.CompletedTask : throw new HubException("Seen.");

        var wrong = new List<string>();
        foreach (var (hub, method) in calls)
        {
            var (request, reply) = (method.GetParameters()[0].ParameterType, method.ReturnType.GenericTypeArguments[0]);
            // The reply type sits one level deeper in methods that return a task: Task<Reply<T>>
            // has to be opened twice to get T, a promise only once.
            if (method.ReturnType.IsAssignableTo(typeof(Task)))
                reply = reply.GenericTypeArguments[0];
            // Emptied per method, so that a call seen earlier can't vouch for this one.
            Server.Calls.Clear();
            method.Invoke(hub, [Activator.CreateInstance(request)]);
            var seen = visit.Run(0).Calls(wireNames.GetValueOrDefault(method.Name, method.Name)).FirstOrDefault();

            // For the stream it is enough that it arrived. If it did not, seen is null, isStream
            // is false and the method lands in the list.
            var isStream = seen is { Method: "StreamBug" };
            if (!isStream && (seen?.Envelope?.GetType(), seen?.Reply) != (request, reply))
                wrong.Add(method.Name);
        }
        // Guards the reflection above: if it found fewer methods, the loop would pass without
        // testing them. Adding or removing a hub method means changing this number.
        Assert.Equal(101, calls.Count);
        Assert.True(wrong.Count == 0, string.Join(' ', wrong));
    }

    [Fact]
    public void TheFrameworksSmallHelpersWorkThoughNoScreenUsesThem()
    {
        Assert.Equal(Guid.Parse(AnalyticsManager.GetDeviceId()), Guid.Parse(AnalyticsManager.GetDeviceId()));
        var turn = korvoGameQLNHub.CreateNewEndTurnSignal(new EmptySignal { GameId = visit.Me.Id, GamePrefix = "qln" });
        Assert.Equal((visit.Me.Id, "qln", 1), (turn.GameId, turn.GamePrefix, turn.Signals!.Count));
        using var request = korvoDiagnosticsHub.CreateHttpRequest("abc", Server.Address, []);
        Assert.Equal("Bearer abc, application/json; charset=utf-8", $"{request.Headers.Authorization}, {request.Content!.Headers.ContentType}");

        visit.Await(Net.Social.Heartbeat());
        visit.Host.FrameTime = 0.25f;
        var calledBack = false;
        NetHelpers.CreateReportOnlineTask("other");
        // The value is there before the callback has run; the frames pumped below let the callback
        // follow.
        Assert.Equal((7, false), (visit.Await(korvoLobbyHub.ReturnWithDelay(7, 1, () => calledBack = true, 1)).Value, calledBack));
        visit.Until(() => visit.Calls("ReportOnline").Any(call => call.Request<StringSignal>().String == "other"));
        Assert.True(calledBack);

        Net.Options.Value.IdentitySettings.AccountApi = "http://localhost:1";
        Assert.StartsWith("BETA V 1 / ", visit.Run(0.2).Read("Beta"));
    }

    [Fact]
    public void TheBenchmarkNeedsNoToken()
    {
        visit.Await(ConnectionBenchmark.Benchmark());
        // An empty account shows that the calls came without a signed-in player, although the
        // visit has one.
        Assert.Equal(100, Server.Calls.Count(call => call is { Method: "Benchmark" } && call.Account == Guid.Empty));
    }

    /// <summary>
    /// Closes the hub but leaves the stored token record in place, so a later call can reconnect
    /// without a password. The logs are emptied only after the closing is complete, so that nothing
    /// of the old line is counted.
    /// </summary>
    void Disconnect()
    {
        var closed = SRManager.Logout();
        visit.Until(() => closed.IsCompleted);
        Server.Requests.Clear();
        Server.Calls.Clear();
    }
}
