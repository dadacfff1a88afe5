using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Logging;

namespace Vineyard.Server;

/// <summary>Which accounts are connected, each from a few devices.</summary>
sealed class Presence(IHubContext<CoreHub> hub, TimeProvider time, ILogger<Receiver> log)
{
    const int MostDevices = 10;

    static readonly TimeSpan BetweenAnnouncements = TimeSpan.FromSeconds(1);

    readonly Dictionary<Guid, List<Receiver>> connections = [];
    readonly Dictionary<Guid, DateTimeOffset> left = [];
    readonly DateTimeOffset start = time.GetUtcNow();

    // Each costs a push to every connection, so those that come in quick succession go out together.
    readonly List<(korvoMessageBase Message, string? Sender)> announcements = [];
    bool isAnnouncing;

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

    /// <summary>
    /// A program that comes back goes by what it is told now, so its lost connection ends: a slow network may still hold calls of it. One device
    /// too many ends the oldest connection, which may well be dead.
    /// </summary>
    public void Arrive(Guid account, HubCallerContext connection)
    {
        var device = new Receiver(connection, hub.Clients.Client(connection.ConnectionId), log);
        lock (connections)
        {
            if (!connections.TryGetValue(account, out var devices))
                connections[account] = devices = [];
            devices.FindAll(other => other.Program != "" && other.Program == device.Program).ForEach(lost => lost.Cut());
            devices.Add(device);
            if (devices.Count > MostDevices)
                devices[0].Cut();
        }
    }

    /// <summary>Nothing more goes out to the account. The connection that has asked for its end still gets the reply.</summary>
    public void Dismiss(Guid account, string? caller)
    {
        lock (connections)
            if (connections.Remove(account, out var devices))
                devices.FindAll(device => device.Id != caller).ForEach(device => device.Cut());
    }

    /// <summary>True when that was the account's last connection.</summary>
    public bool Leave(Guid account, string connection)
    {
        lock (connections)
        {
            if (!connections.TryGetValue(account, out var devices) || devices.Find(device => device.Id == connection) is not { } device)
                return false;       // dismissed
            left[account] = time.GetUtcNow();
            device.End();
            devices.Remove(device);
            return devices.Count == 0 && connections.Remove(account);
        }
    }

    /// <summary>Tells every connection but the sender's, within a second.</summary>
    public void Announce(IEnumerable<korvoMessageBase> messages, string? sender)
    {
        lock (announcements)
        {
            announcements.AddRange(messages.Select(message => (message, sender)));
            if (isAnnouncing)
                return;
            isAnnouncing = true;
        }
        _ = Task.Run(Announce);
    }

    async Task Announce()
    {
        while (TakeAnnouncements() is { Count: > 0 } news)
        {
            var (senders, all) = (news.Select(line => line.Sender).ToHashSet(), new Receiver.Mail(news.ConvertAll(line => line.Message)));
            foreach (var device in Everybody().SelectMany(Devices))
                if (!senders.Contains(device.Id))
                    device.Take(all);
                else if (news.FindAll(line => line.Sender != device.Id) is { Count: > 0 } others)
                    device.Take(new(others.ConvertAll(line => line.Message)));
            await Task.Delay(BetweenAnnouncements);
        }
    }

    List<(korvoMessageBase Message, string? Sender)> TakeAnnouncements()
    {
        lock (announcements)
        {
            var news = announcements.ToList();
            announcements.Clear();
            isAnnouncing = news.Count > 0;
            return news;
        }
    }
}
