using Microsoft.AspNetCore.SignalR;

namespace Vineyard.Server;

/// <summary>An echo, by which developers measure their connection. It needs no token and touches nothing, and is soon over.</summary>
sealed class BenchmarkHub : Hub
{
    static readonly TimeSpan Life = TimeSpan.FromMinutes(2);

    public override Task OnConnectedAsync()
    {
        _ = End(Context);
        return Task.CompletedTask;
    }

    public Envelope Benchmark(Envelope envelope) => envelope;

    static async Task End(HubCallerContext connection)
    {
        await Task.Delay(Life, connection.ConnectionAborted).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        connection.Abort();
    }
}
