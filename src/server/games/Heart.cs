using Microsoft.Extensions.Hosting;

namespace Vineyard.Server;

/// <summary>Lets the time of the games know that the server runs. It has a thread of its own, which no crowd of calls keeps waiting.</summary>
sealed class Heart(GameTime gameTime) : BackgroundService
{
    static readonly TimeSpan Rest = TimeSpan.FromSeconds(1);

    protected override Task ExecuteAsync(CancellationToken stoppingToken) => Task.Factory.StartNew(() =>
    {
        while (!stoppingToken.WaitHandle.WaitOne(Rest))
            gameTime.Beat();
    }, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
}
