namespace Vineyard.Server;

/// <summary>Who has to do with a lobby or a tournament. So a player's own are found without reading all.</summary>
sealed class Members(Store store)
{
    public void Set(Guid place, IEnumerable<Guid> accounts)
    {
        var ids = JsonHelper.Serialize(accounts.Select(id => id.ToString().ToUpperInvariant()));
        store.Run($"DELETE FROM members WHERE place = {place} AND account NOT IN (SELECT value FROM json_each({ids}))");
        store.Run($"INSERT OR IGNORE INTO members SELECT value, {place} FROM json_each({ids})");
    }

    public void Clear(Guid place) => store.Run($"DELETE FROM members WHERE place = {place}");
}
