using Newtonsoft.Json.Linq;

namespace Vineyard.Server;

/// <summary>Pushes that wait for an answer. They are stored, and pushed again to every new connection until they are settled.</summary>
sealed class Notices(Store store)
{
    /// <param name="about">The game or the account that the answer will be about.</param>
    public void Send(Guid account, Guid about, korvoMessageBase notice, Outbox outbox)
    {
        notice.MessageID = Guid.NewGuid();
        store.Run($"INSERT INTO notices VALUES ({notice.MessageID}, {account}, {about}, {JsonHelper.Serialize(notice)})");
        outbox.Tell(account, notice);
    }

    public List<korvoMessageBase> Of(Guid account) =>
        [.. store.Records<JObject>($"SELECT json FROM notices WHERE account = {account} ORDER BY rowid").Select(PushBatch.Read).OfType<korvoMessageBase>()];

    public void Settle(Guid account, Guid about) => store.Run($"DELETE FROM notices WHERE account = {account} AND about = {about}");

    public void Remove(Guid account, Guid id) => store.Run($"DELETE FROM notices WHERE account = {account} AND id = {id}");
}
