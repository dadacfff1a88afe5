using Microsoft.AspNetCore.SignalR;

namespace Vineyard.Server;

/// <summary>
/// What one call has to tell, and the locks that it holds until all is told. The hub disposes of a call's services after it has
/// written the reply, so pushes follow the reply, and those of one game go out in the order of their numbers.
/// </summary>
sealed class Outbox(IHubContext<CoreHub> hub) : IAsyncDisposable
{
    static readonly Guid Everybody = Guid.AllBitsSet;

    readonly List<Letter> letters = [];
    readonly Stack<IDisposable> locks = [];

    /// <summary>Absent when the server acts by itself.</summary>
    public (Guid Account, string Connection)? Caller { get; set; }

    /// <summary>To all connections of an account.</summary>
    public void Tell(Guid account, korvoMessageBase message) => letters.Add(new(account, message, ToCaller: true, ToOthers: true));

    /// <summary>The same without the calling connection, which knows already.</summary>
    public void TellOthers(Guid account, korvoMessageBase message) => letters.Add(new(account, message, ToCaller: false, ToOthers: true));

    /// <summary>To every connection but the calling one.</summary>
    public void TellEverybody(korvoMessageBase message) => TellOthers(Everybody, message);

    public void TellCaller(korvoMessageBase message) => letters.Add(new(Caller!.Value.Account, message, ToCaller: true, ToOthers: false));

    public void Hold(IDisposable taken) => locks.Push(taken);

    /// <summary>The call has failed, so there is nothing to tell.</summary>
    public void Discard() => letters.Clear();

    public async ValueTask DisposeAsync()
    {
        try
        {
            await Task.WhenAll(letters.GroupBy(letter => letter.Account).SelectMany(Send));
        }
        finally
        {
            while (locks.TryPop(out var taken))
                taken.Dispose();
        }
    }

    IEnumerable<Task> Send(IGrouping<Guid, Letter> mail)
    {
        var (group, forOthers) = (mail.Key.ToString(), mail.Where(letter => letter.ToOthers));
        if (mail.Key == Everybody)
            return [Push(hub.Clients.AllExcept(Caller?.Connection ?? ""), forOthers)];

        return Caller is var (account, connection) && account == mail.Key
            ? [Push(hub.Clients.GroupExcept(group, connection), forOthers), Push(hub.Clients.Client(connection), mail.Where(letter => letter.ToCaller))]
            : [Push(hub.Clients.Group(group), forOthers)];
    }

    static Task Push(IClientProxy receivers, IEnumerable<Letter> mail)
    {
        var messages = mail.Select(letter => letter.Message).ToList();
        messages.ForEach(message => message.GamePrefix = GameServer.Prefix);
        return messages.Count == 0 ? Task.CompletedTask : receivers.SendAsync(PushBatch.Method, PushBatch.Pack(messages));
    }

    sealed record Letter(Guid Account, korvoMessageBase Message, bool ToCaller, bool ToOthers);
}
