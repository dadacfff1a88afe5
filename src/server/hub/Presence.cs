namespace Vineyard.Server;

/// <summary>Which accounts are connected, each from any number of devices.</summary>
sealed class Presence(TimeProvider time)
{
    readonly Dictionary<Guid, int> connections = [];
    readonly Dictionary<Guid, DateTimeOffset> left = [];
    readonly DateTimeOffset start = time.GetUtcNow();

    public List<Guid> Everybody()
    {
        lock (connections)
            return [.. connections.Keys];
    }

    /// <summary>For how long the account has had no connection; null while it has one.</summary>
    public TimeSpan? Away(Guid account)
    {
        lock (connections)
            return connections.ContainsKey(account) ? null : time.GetUtcNow() - left.GetValueOrDefault(account, start);
    }

    public void Arrive(Guid account)
    {
        lock (connections)
            connections[account] = connections.GetValueOrDefault(account) + 1;
    }

    /// <summary>True when that was the account's last connection.</summary>
    public bool Leave(Guid account)
    {
        lock (connections)
        {
            left[account] = time.GetUtcNow();
            return --connections[account] == 0 && connections.Remove(account);
        }
    }
}
