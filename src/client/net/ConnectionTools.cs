using System.Diagnostics;
using korvo.BaseLogic;
using Microsoft.AspNetCore.SignalR.Client;

namespace Vineyard.Client.Network;

/// <summary>For developers: the time of a hundred round trips to the server's echo, on a connection of their own.</summary>
public static class ConnectionBenchmark
{
    const int Trips = 100;

    public static async Task<TimeSpan> Benchmark()
    {
        var watch = Stopwatch.StartNew();
        await Signalr(new Uri(ConnectionOptions.Checked(CoreHub.HubUrl), "/benchmark").ToString());
        Db.LogAlways($"Signalr: {watch.Elapsed.TotalSeconds}");
        return watch.Elapsed;
    }

    static async Task Signalr(string address)
    {
        await using var connection = HubLine.Builder(address, null).Build();
        await connection.StartAsync().ConfigureAwait(false);        // or each trip would wait for a frame
        for (var trip = 0; trip < Trips; trip++)
        {
            var envelope = new Envelope { Guid = Guid.NewGuid(), Message = Guid.NewGuid().ToString() };
            await connection.InvokeAsync<Envelope>("Benchmark", envelope).ConfigureAwait(false);
        }
    }
}
