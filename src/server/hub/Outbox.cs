namespace Vineyard.Server;

/// <summary>
/// What one call has to tell, and the locks that it holds until all is handed to the receivers. So the pushes of one game go out in
/// the order of their numbers, and nobody waits for a slow line. The caller's own follow the reply: the hub disposes of a call's
/// services after it has written that.
/// </summary>
sealed class Outbox(Presence presence) : IAsyncDisposable
{
    static readonly Guid Everybody = Guid.AllBitsSet;

    readonly List<Letter> letters = [];
    readonly Stack<IDisposable> locks = [];
    readonly List<Guid> departed = [];
    Receiver? replied;

    /// <summary>Absent when the server acts by itself.</summary>
    public (Guid Account, string Connection)? Caller { get; set; }

    /// <summary>Ends with the calling connection, and with it whatever the call waits for.</summary>
    public CancellationToken Line { get; set; }

    /// <summary>An account that hears nothing of this.</summary>
    public Guid Deaf { get; init; }

    /// <summary>To all connections of an account.</summary>
    public void Tell(Guid account, korvoMessageBase message) => letters.Add(new(account, message, ToCaller: true, ToOthers: true));

    /// <summary>The same without the calling connection, which knows already.</summary>
    public void TellOthers(Guid account, korvoMessageBase message) => letters.Add(new(account, message, ToCaller: false, ToOthers: true));

    /// <summary>To every connection but the calling one.</summary>
    public void TellEverybody(korvoMessageBase message) => TellOthers(Everybody, message);

    public void TellCaller(korvoMessageBase message) => letters.Add(new(Caller!.Value.Account, message, ToCaller: true, ToOthers: false));

    /// <summary>The account is no more: it hears nothing of what its end brings about, nor anything later. Its other lines end.</summary>
    public void Dismiss(Guid account) => departed.Add(account);

    public void Hold(IDisposable taken) => locks.Push(taken);

    /// <summary>The call has failed, so there is nothing to tell.</summary>
    public void Discard()
    {
        letters.Clear();
        departed.Clear();
    }

    /// <summary>For a call that is done, before its reply is written.</summary>
    public void Send()
    {
        if (letters.Count + locks.Count + departed.Count > 0 && Caller is var (account, connection))
            replied = presence.Devices(account).Find(device => device.Id == connection);
        replied?.AwaitReply();
        HandOver();
    }

    public ValueTask DisposeAsync()
    {
        HandOver();
        replied?.Replied();
        return ValueTask.CompletedTask;
    }

    void HandOver()
    {
        try
        {
            departed.ForEach(account => presence.Dismiss(account, Caller?.Connection));
            departed.Clear();
            letters.RemoveAll(letter => letter.Account == Deaf);
            letters.ForEach(letter => letter.Message.GamePrefix = GameServer.Prefix);
            foreach (var mail in letters.GroupBy(letter => letter.Account))
                if (mail.Key == Everybody)
                    presence.Announce(mail.Select(letter => letter.Message), Caller?.Connection);
                else
                    Send(mail);
            letters.Clear();
        }
        finally
        {
            while (locks.TryPop(out var taken))
                taken.Dispose();
        }
    }

    void Send(IGrouping<Guid, Letter> mail)
    {
        var (toCaller, toOthers) = (Pack(mail.Where(letter => letter.ToCaller)), Pack(mail.Where(letter => letter.ToOthers)));
        foreach (var device in presence.Devices(mail.Key))
            if ((device.Id == Caller?.Connection ? toCaller : toOthers) is { } messages)
                device.Take(messages);
    }

    static Receiver.Mail? Pack(IEnumerable<Letter> mail) => mail.Select(letter => letter.Message).ToList() is { Count: > 0 } messages ? new(messages) : null;

    sealed record Letter(Guid Account, korvoMessageBase Message, bool ToCaller, bool ToOthers);
}
