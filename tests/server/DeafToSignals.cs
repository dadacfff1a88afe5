using Microsoft.Extensions.Hosting;

namespace Vineyard.Server.Tests;

/// <summary>A server inside a test. By itself it would take the signals that are to end the whole run, and only stop listening.</summary>
public sealed class DeafToSignals : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
