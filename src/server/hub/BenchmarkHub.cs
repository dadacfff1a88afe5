using Microsoft.AspNetCore.SignalR;

namespace Vineyard.Server;

/// <summary>An echo, by which developers measure their connection. It needs no token and touches nothing.</summary>
sealed class BenchmarkHub : Hub
{
    public Envelope Benchmark(Envelope envelope) => envelope;
}
