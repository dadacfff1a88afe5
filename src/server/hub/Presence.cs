namespace Vineyard.Server;

/// <summary>Which accounts are connected, each from any number of devices.</summary>
sealed class Presence
{
    readonly Dictionary<Guid, int> connections = [];

    public void Arrive(Guid account)
    {
        lock (connections)
            connections[account] = connections.GetValueOrDefault(account) + 1;
    }

    /// <summary>True when that was the account's last connection.</summary>
    public bool Leave(Guid account)
    {
        lock (connections)
            return --connections[account] == 0 && connections.Remove(account);
    }
}
