using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.Logging.Abstractions;

namespace Vineyard.Server.Tests;

/// <summary>What one account or address can't do to all the others.</summary>
public class LimitTests : ServerTest
{
    [Fact]
    public async Task WhoeverWritesTooMuchWaitsAWhileAndNobodyElseDoes()
    {
        await Restart("--Limits", "true");
        var (ada, bob) = (await Join(), await Join());
        for (var line = 0; line < 20; line++)
            await Say(ada);
        await Refused(CallFilter.TooMuch, Say(ada));
        await Say(bob);

        Time.Advance(TimeSpan.FromSeconds(3));
        await Say(ada);
        await Refused(CallFilter.TooMuch, Say(ada));

        static Task Say(Caller caller) => caller.Call("SendGlobalChatMessage", new ChatMessageSignal { ChatThreadMessage = new() { Message = "Cheers" } });
    }

    [Fact]
    public async Task ReportsKeepWithinTheirShareOfTheDiskAndTheGreediestLoseTheirs()
    {
        await Restart("--ReportMegabytes", "2");
        var (ada, bob) = (await Join(), await Join());
        await Upload(ada, 100_000);
        for (var report = 0; report < 4; report++)
            await Upload(bob, 700_000);
        Assert.Equal((1, 2), (Reports(ada), Reports(bob)));

        await Restart("--FreeMegabytes", int.MaxValue.ToString());
        await Refused("The server has no room for reports at the moment.", Upload(await Again(ada), 100));
        Assert.Equal(1, Reports(ada));

        int Reports(Caller caller) => Data.GetFiles($"reports/{caller.Id}/*").Length;

        Task<int> Upload(Caller caller, int size) => caller.Hub.InvokeAsync<int>(
            "StreamBug", new ReportBugSignal { ZippedJsonLocalGame = new Random(1).GetItems([.. "abcdefghijklmnop"u8], size) }.Blocks().ToAsyncEnumerable(), Patience);
    }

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
        public Task SendCoreAsync(string method, object?[] args, CancellationToken cancellationToken = default) => new TaskCompletionSource().Task;
    }
}
