using Newtonsoft.Json.Linq;

namespace Vineyard.Server;

/// <summary>
/// Pushes that must not be missed. They are stored, and pushed again to every new connection until they are answered or removed. Those that
/// need no answer are pushed to one more connection alone.
/// </summary>
sealed class Notices(Store store)
{
    /// <param name="about">The game or the account that the answer will be about.</param>
    public void Send(Guid account, Guid about, korvoMessageBase notice, Outbox outbox)
    {
        notice.MessageID = Guid.NewGuid();
        store.Run($"INSERT INTO notices VALUES ({notice.MessageID}, {account}, {about}, {JsonHelper.Serialize(notice)})");
        outbox.Tell(account, notice);
    }

    /// <summary>For news that need no answer.</summary>
    public void Leave(Guid account, korvoMessageBase news, Outbox outbox) => Send(account, about: Guid.Empty, news, outbox);

    /// <summary>What a new connection has to hear.</summary>
    public List<korvoMessageBase> Of(Guid account) => store.Atomically(() =>
    {
        var notices = store.Records<JObject>($"SELECT json FROM notices WHERE account = {account} ORDER BY rowid");
        if (notices.Count > 0)
            Settle(account, about: Guid.Empty);
        return notices.Select(PushBatch.Read).OfType<korvoMessageBase>().ToList();
    });

    public void Settle(Guid account, Guid about) => store.Run($"DELETE FROM notices WHERE account = {account} AND about = {about}");

    public void Remove(Guid account, Guid id) => store.Run($"DELETE FROM notices WHERE account = {account} AND id = {id}");
}
