using System.Net;
using Microsoft.Extensions.Time.Testing;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Network;

/// <summary>A server that is slow, silent or gone. Its clock and the client's are the test's.</summary>
public sealed class LostLineTests : IDisposable
{
    readonly FakeTimeProvider serverTime = new(DateTimeOffset.UtcNow), time = new(DateTimeOffset.UtcNow);
    readonly TestServer server;
    readonly Visit visit;
    int returns;

    public LostLineTests()
    {
        server = new(serverTime);
        visit = Visit.Online(server);
        Net.CoreHub.Time = time;
        Net.CoreHub.DrawPause = () => TimeSpan.Zero;
        Net.CoreHub.Returned += () => returns++;
    }

    int Upgrades => server.Requests.Count(request => request.Path == "/core");
    int Grants => server.Requests.Count(request => request.Path == "/connect/token");

    public void Dispose()
    {
        visit.Dispose();
        server.Dispose();
    }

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
        visit.Until(() => Upgrades > before);
        server.Intercept = null;
        time.Advance(Net.CoreHub.OpeningLimit);

        var reply = visit.Await(call);
        Assert.Equal(again ? (null, default) : (CoreHub.TimedOut, CallFate.NotSent), (reply.Error, reply.Fate));
        Call();
        Assert.Equal((before + 2, again ? 1 : 0), (Upgrades, returns));
        silence.SetResult(true);
    }

    [Fact]
    public void AConnectionThatWasGivenUpComesBackByItselfUntilThePlayerSignsOut()
    {
        Call();
        Refuse(tries: 6);
        visit.Until(() => returns == 1);
        Assert.True(Net.CoreHub.IsConnected);

        Refuse(tries: int.MaxValue);
        SignOff();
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
                return Task.FromResult(Upgrades - first <= tries);
            };
            Cut();
            visit.Until(() => Upgrades - first >= 5);
        }
    }

    [Fact]
    public void AfterAnHourALostConnectionIsMendedWithANewToken()
    {
        Call();
        time.Advance(TimeSpan.FromHours(1.1));
        serverTime.Advance(TimeSpan.FromHours(1.1));
        Cut();
        Call();
        Assert.Equal((2, 1), (Upgrades, Grants));
    }

    [Theory]
    [InlineData(-2)]        // the stored token seems good, and is refused
    [InlineData(+2)]        // each token seems to be over when it comes
    public void AClockThatIsWrongCostsOneRefreshAndNoPassword(int hours)
    {
        if (hours < 0)
            serverTime.Advance(TimeSpan.FromHours(2));
        else
            time.Advance(TimeSpan.FromHours(2));
        for (var page = 0; page < 3; page++)
        {
            Call();
            SignOff();
        }
        Assert.Equal(1, Grants);
    }

    [Fact]
    public void WhatIsMeantForThisMachineReachesNoProxyAndFollowsNoRedirection()
    {
        using var elsewhere = new TestServer();
        var usual = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new WebProxy(elsewhere.Address);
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
            Assert.Empty(elsewhere.Requests);
        }
        finally
        {
            HttpClient.DefaultProxy = usual;
        }
    }

    void Call() => Assert.Null(visit.Await(Net.Social.Heartbeat()).Error);

    void Cut()
    {
        server.Cut(visit.Me.Id);
        visit.Until(() => !Net.CoreHub.IsConnected);
    }

    void SignOff()
    {
        var closed = SRManager.Logout();
        visit.Until(() => closed.IsCompleted);
    }
}
