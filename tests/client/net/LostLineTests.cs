/*
 * Puts the client before a server that is slow, refuses, redirects or loses replies, and checks
 * that the line recovers without losing the sign-in or doing a thing twice. The client's hub runs
 * on a FakeTimeProvider, so limits and token lifetimes pass only when a test advances the clock.
 * Cut breaks the line from the server's side, SignOff closes it from the client's, and Call proves
 * that it works again. Upgrades and Grants count hub openings and token requests, and returns
 * counts how often the hub announced its return.
 */
using System.Net;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using Microsoft.Extensions.Time.Testing;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Network;

/// <summary>A server that is slow, silent or gone. The client's clock is the test's.</summary>
public sealed class LostLineTests : IDisposable
{
    readonly FakeTimeProvider time = new(DateTimeOffset.UtcNow);
    readonly TestServer server = new();
    readonly Visit visit;
    int returns;

    public LostLineTests()
    {
        Net.CoreHub.Time = time;
        visit = Visit.Online(server);
        // Without a pause between attempts, reconnects follow one another while the fake clock
        // stands still.
        Net.CoreHub.DrawPause = () => TimeSpan.Zero;
        Net.CoreHub.Returned += () => returns++;
    }

    int Upgrades => server.Requests.Count(request => request.Path == "/core");
    int Grants => server.Requests.Count(request => request.Path == "/connect/token");

    public void Dispose()
    {
        visit.Dispose();
        // The server was handed to the visit from here, so it is closed here, after the client
        // that uses it.
        server.Dispose();
    }

    /// <summary>
    /// False tests the first opening of a line, true the mending of a lost one.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AServerThatAcceptsAndNeverAnswersIsGivenUpAndTriedAnew(bool again)
    {
        Call();
        if (!again)
            SignOff();
        var (before, silence) = (Upgrades, new TaskCompletionSource<bool>());
        server.Intercept = _ => silence.Task;
        if (again)
            Cut();
        var call = Net.Social.Heartbeat();
        // The server logs a request before it intercepts it, so this wait ends while the attempt
        // is still hanging. Only then may the hook go and the clock move.
        visit.Until(() => Upgrades > before);
        server.Intercept = null;
        time.Advance(Net.CoreHub.OpeningLimit);

        var reply = visit.Await(call);
        // A first opening that runs out of time fails its call, which was not sent. During a
        // reconnect the call outlasts the silent attempt and succeeds on the next.
        Assert.Equal(again ? (null, default) : (CoreHub.TimedOut, CallFate.NotSent), (reply.Error, reply.Fate));
        Call();
        // Two openings in both cases: the silent one and the one that worked. Returned is raised
        // only for the mended line.
        Assert.Equal((before + 2, again ? 1 : 0), (Upgrades, returns));
        silence.SetResult(true);
    }

    [Fact]
    public void AConnectionThatWasGivenUpComesBackByItselfUntilThePlayerSignsOut()
    {
        Call();
        // Six refusals are more than the attempts of one reconnect, so the line is given up and
        // must be opened anew without any call asking for it.
        Refuse(tries: 6);
        visit.Until(() => returns == 1);
        Assert.True(Net.CoreHub.IsConnected);

        Refuse(tries: int.MaxValue);
        SignOff();
        // Taken after the sign-off. The server would now accept, so an attempt during the run
        // would raise the count.
        var before = Upgrades;
        server.Intercept = null;
        visit.Run(2);
        Assert.Equal((before, 1), (Upgrades, returns));

        void Refuse(int tries)
        {
            var first = Upgrades;
            server.Intercept = http =>
            {
                http.Response.StatusCode = 503;
                // The current request is already counted: with 6 tries the sixth gives 6 <= 6 and
                // is refused, the seventh gives 7 and passes.
                return Task.FromResult(Upgrades - first <= tries);
            };
            Cut();
            visit.Until(() => Upgrades - first >= 5);
        }
    }

    [Fact]
    public void WhenTheProgramComesBackTheServerHearsItsLostLineNoMore()
    {
        SignOff();
        // A line opened beside Net.CoreHub with the same token plays the connection that an
        // earlier run of the program left behind.
        var lost = new HubLine(CoreHub.HubUrl, visit.Me.Token!.AccessToken!, _ => { });
        visit.Await(async () =>
        {
            await lost.Open(default);
            await lost.Invoke<EmptySignal>("Heartbeat", new EmptySignal().Pack(), default);
        });
        Call();
        // The server drops the older line once the same player has opened a new one.
        visit.Until(() => !lost.IsConnected);
        Assert.True(Net.CoreHub.IsConnected);
    }

    [Fact]
    public void AfterAnHourALostConnectionIsMendedWithANewToken()
    {
        Call();
        time.Advance(TimeSpan.FromHours(1.1));
        Cut();
        Call();
        // Two openings in all, and one token request, made because the token ran out during the
        // 1.1 hours.
        Assert.Equal((2, 1), (Upgrades, Grants));
    }

    [Theory]
    [InlineData(false)]     // the stored token seems good, and is refused
    [InlineData(true)]      // each token seems to be over when it comes
    public void AClockThatIsWrongCostsOneRefreshAndNoPassword(bool ahead)
    {
        var store = korvoIdentityManager.Instance.Services.Store;
        if (ahead)
            time.Advance(TimeSpan.FromHours(2));
        else
            store.SaveToken(store.Record! with { AccessToken = "over" });
        SignOff();
        // Three openings in a row, as from one page to the next. One new token must serve them
        // all, even if by the wrong clock it looks expired on arrival.
        for (var page = 0; page < 3; page++)
        {
            Call();
            SignOff();
        }
        Assert.Equal(1, Grants);
    }

    [Fact]
    public void A401OfSomethingInBetweenSignsNobodyOut()
    {
        Call();
        var (before, token) = (Upgrades, korvoIdentityManager.Instance.Services.Store.RefreshToken());
        server.Intercept = http =>
        {
            http.Response.StatusCode = 401;
            return Task.FromResult(true);
        };
        Cut();
        // Several token requests were granted and the hub still answered 401, so the fault can't
        // lie with the token.
        visit.Until(() => Upgrades > before && Grants > 4);
        Assert.True(visit.Await(Net.Social.Heartbeat()).IsError);
        // The refresh token is untouched and no sign-in form is offered; the line returns by
        // itself once the 401s stop.
        Assert.Equal((token, null), (korvoIdentityManager.Instance.Services.Store.RefreshToken(), visit.Offered("SignIn/Login")));
        server.Intercept = null;
        visit.Until(() => returns == 1);
    }

    [Fact]
    public void WhatIsMeantForThisMachineReachesNoProxyAndFollowsNoRedirection()
    {
        using var elsewhere = new TestServer();
        var usual = HttpClient.DefaultProxy;
        // The default proxy belongs to the whole process, so the finally block must put the old
        // one back even when an assertion fails.
        HttpClient.DefaultProxy = new ProxyFor(new(server.Address), new(elsewhere.Address));
        try
        {
            Call();
            server.Intercept = http =>
            {
                (http.Response.StatusCode, http.Response.Headers.Location) = (307, elsewhere.Address + http.Request.Path);
                return Task.FromResult(true);
            };
            SignOff();
            Assert.Contains("'307'", visit.Await(Net.Social.Heartbeat()).Error);
            Assert.True(visit.Await(korvoIdentityManager.Instance.Services.Coordinator.Refresh()).IsError);
            // Checks both at once: a request sent through the proxy or along the 307 would have
            // shown up on this second server.
            Assert.Empty(elsewhere.Requests);
        }
        finally
        {
            HttpClient.DefaultProxy = usual;
        }
    }

    [Fact]
    public void AMessageWithoutAnEndClosesTheConnectionAndAnImpossibleClockIsNotBelieved()
    {
        Call();
        // 40 << 20 is 41,943,040 letters, far beyond any real reply.
        var endless = new EmptySignal { GamePrefix = new string('a', 40 << 20) };
        server.Instead = call => call.Method == "Heartbeat" ? endless : null;
        var reply = visit.Await(Net.Social.Heartbeat());
        // The request had reached the server before the line closed, so its fate is Unknown and
        // not NotSent.
        Assert.Equal((true, CallFate.Unknown), (reply.IsError, reply.Fate));
        server.Instead = null;
        Call();

        ServerTimeHolder.Instance.Time = time.GetUtcNow().UtcDateTime;
        // The impossible value must leave the good time set just before in force.
        ServerTimeHolder.Instance.Time = DateTime.MaxValue;
        Assert.Equal(time.GetUtcNow().Year, ServerTimeHolder.Instance.Time.Year);
    }

    [Fact]
    public void WhatIsAskedForAgainAfterALostReplyIsDoneOnce()
    {
        // Gives the new lobby's id, or null when the call failed.
        Guid? Open() => visit.Await(Net.Lobby.CreateLobby(new() { Name = "A table", Type = GameType.Casual, SlotCount = 3 })) is { IsError: false } made
            ? made.Value.Lobby!.Id : null;
        bool Say(string text) => !visit.Await(Net.Lobby.SendGlobalChatMessage(new(default, new() { Message = text, TimeUTC = DateTime.UtcNow }))).IsError;

        Call();
        server.LoseReply("CreateLobby");
        Assert.Null(Open());
        // The first call repeats the lost request and gets the lobby already made; the second
        // comes after a success and makes another. So the server ends with two lobbies, not three.
        Guid?[] lobbies = [Open(), Open()];       // the second is wanted
        server.LoseReply("SendGlobalChatMessage");
        // The second "Hello?" repeats a message whose reply was lost and adds no line. The last
        // one follows a successful message and counts as said again.
        Assert.Equal((false, true, true, true), (Say("Hello?"), Say("Hello?"), Say("Is anybody there?"), Say("Hello?")));
        server.LoseReply("SendGlobalChatMessage");
        // A lost reply followed by a different text is no repetition, so both lines must stand in
        // the chat.
        Assert.Equal((false, true), (Say("Still there?"), Say("Good night!")));

        var (own, chat) = visit.Await(async () =>
        {
            // Reads the result over a connection of its own, without the client under test.
            var me = await visit.Me.Connect();
            return ((await me.Call<CompactLobbyListReplySignal>("MyLobbys")).Lobbys!, (await me.Call<ChatThreadSignal>("GlobalChat")).ChatThread!);
        });
        Assert.Equal(lobbies.Order(), own.Select(lobby => (Guid?)lobby.Id).Order());
        Assert.Equal(["Hello?", "Is anybody there?", "Hello?", "Still there?", "Good night!"], chat.ChatMessages.Select(line => line.Message));
    }

    /// <summary>A setting of the process, in which other tests have other servers.</summary>
    sealed class ProxyFor(Uri host, Uri proxy) : IWebProxy
    {
        public ICredentials? Credentials { get; set; }
        public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : proxy;
        /// <summary>
        /// Only the port is compared, so other servers running in the same process are reached
        /// directly.
        /// </summary>
        public bool IsBypassed(Uri other) => other.Port != host.Port;
    }

    void Call() => Assert.Null(visit.Await(Net.Social.Heartbeat()).Error);

    void Cut()
    {
        server.Cut(visit.Me.Id);
        // Waits until the client has noticed, or the next call could still go out on the dead
        // line.
        visit.Until(() => !Net.CoreHub.IsConnected);
    }

    /// <summary>
    /// Closes the line only; the stored tokens stay, so a following Call needs no form.
    /// </summary>
    void SignOff()
    {
        var closed = SRManager.Logout();
        visit.Until(() => closed.IsCompleted);
    }
}
