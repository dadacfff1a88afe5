using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Logging;

namespace Vineyard.Server;

/// <summary>Which accounts are connected, each from a few devices.</summary>
sealed class Presence(IHubContext<CoreHub> hub, TimeProvider time, ILogger<Receiver> log)
{
    const int MostDevices = 10;

    readonly Dictionary<Guid, List<Receiver>> connections = [];
    readonly Dictionary<Guid, DateTimeOffset> left = [];
    readonly DateTimeOffset start = time.GetUtcNow();

    public List<Guid> Everybody()
    {
        lock (connections)
            return [.. connections.Keys];
    }

    public List<Receiver> Devices(Guid account)
    {
        lock (connections)
            return [.. connections.GetValueOrDefault(account) ?? []];
    }

    /// <summary>For how long the account has had no connection; null while it has one.</summary>
    public TimeSpan? Away(Guid account)
    {
        lock (connections)
            return connections.ContainsKey(account) ? null : time.GetUtcNow() - left.GetValueOrDefault(account, start);
    }

    /// <summary>One device too many ends the oldest connection, which may well be dead.</summary>
    public void Arrive(Guid account, HubCallerContext connection)
    {
        var device = new Receiver(connection, hub.Clients.Client(connection.ConnectionId), log);
        lock (connections)
        {
            if (!connections.TryGetValue(account, out var devices))
                connections[account] = devices = [];
            devices.Add(device);
            if (devices.Count > MostDevices)
                devices[0].Cut();
        }
    }

    /// <summary>True when that was the account's last connection.</summary>
    public bool Leave(Guid account, string connection)
    {
        lock (connections)
        {
            left[account] = time.GetUtcNow();
            var devices = connections[account];
            var device = devices.Find(device => device.Id == connection)!;
            device.End();
            devices.Remove(device);
            return devices.Count == 0 && connections.Remove(account);
        }
    }
}
