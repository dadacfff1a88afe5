using System.Collections.Concurrent;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using korvo.Logic.Base.korvoMessaging;
using Newtonsoft.Json.Linq;

namespace Vineyard.Client.Network;

/// <summary>Hands the server's pushes to <see cref="LPManager"/>: each once, and those of a game in the order of their numbers, without a gap.</summary>
public sealed class NewMessageReceiver : qvSceneSingleton<NewMessageReceiver>
{
    /// <summary>Nothing shows that the last push of a game was lost, or that the server is back. After so many seconds of silence it is asked.</summary>
    public const double Silence = 30;

    readonly ConcurrentQueue<List<JToken>> messagesToProcess = [];
    readonly ConcurrentQueue<Exception> exceptions = [];
    readonly LogRingBuffer<Guid> receivedMessages = new(50);
    readonly List<JToken> waiting = [];
    /// <summary>The number from which a game's messages are being asked for.</summary>
    readonly Dictionary<Guid, int> asking = [];
    double lastHeard;
    bool catchingUp;

    public IHeldGames? Games { get; set; }

    /// <summary>For tools that play the part of a bad network: it gets each push, and passes on what it likes.</summary>
    public Action<NewMessagesSignal, Action<NewMessagesSignal>>? Meddle { get; set; }

    /// <summary>Called on the connection's thread, for one push after the other.</summary>
    public void Receive(NewMessagesSignal signal)
    {
        if (Meddle is { } meddle)
            meddle(signal, Unpack);
        else
            Unpack(signal);
    }

    /// <summary>Asks for what the game on the screen has missed.</summary>
    public async Promise CatchUp()
    {
        lastHeard = Now;
        if (Games?.Followed is not { } game || Games.SequenceOf(game) is not { } last)
            return;
        catchingUp = true;
        await Ask(game, last + 1);
        (catchingUp, lastHeard) = (false, Now);
    }

    protected override void SetUp() => Net.CoreHub.Connected += () => _ = CatchUp();

    protected override void Tick()
    {
        while (messagesToProcess.TryDequeue(out var batch))
            waiting.AddRange(batch);
        if (waiting.Count > 0)
            RunMessageBatch();
        while (exceptions.TryDequeue(out var exception))
            Db.LogException("Exception in UpnackMessageThread", exception);

        // Somebody who has put the sign-in panel away isn't shown it again and again.
        if (Games?.Followed == null || catchingUp || Net.CoreHub.Declined)
            lastHeard = Now;
        else if (Now - lastHeard > Silence)
            _ = CatchUp();
    }

    static double Now => Stage.Current.Clock.Time;

    void Unpack(NewMessagesSignal signal)
    {
        try
        {
            messagesToProcess.Enqueue(PushBatch.Unpack(signal));
        }
        catch (Exception e)
        {
            exceptions.Enqueue(e);
        }
    }

    void RunMessageBatch()
    {
        var (batch, gaps) = (waiting.ToList(), new HashSet<Guid>());
        waiting.Clear();
        foreach (var element in batch)
        {
            var heading = new Heading("unknown");
            try
            {
                heading = Heading.Of(element);
                if (Games?.IsBusy(heading.Game) == true)
                    waiting.Add(element);
                else if (Admit(heading, gaps))
                    Dispatch(element, heading);
            }
            catch (Exception e)
            {
                Db.LogException($"Exception while processing a LP Message of type {heading.Type}", e);
                ReloadAfter(heading);
            }
        }
        foreach (var game in gaps)
            if (Games?.SequenceOf(game) is { } last && asking.GetValueOrDefault(game) != last + 1)
            {
                Db.LogWarning($"Requesting missing messages from: {last + 1}. For Game {game}");
                _ = Ask(game, last + 1);
            }
    }

    bool Admit(Heading heading, HashSet<Guid> gaps)
    {
        // The chat of all is heard in every game, and a report with its 250 entries is to tell of the game.
        if (!heading.IsForAll)
            Db.LogAlways($"Try to process LP Message: {heading}");
        if (receivedMessages.Contains(heading.Id))
        {
            Db.LogWarning("Message received twice, discarding");
            return false;
        }
        if (heading.Number is { } number && Games?.SequenceOf(heading.Game) is { } last)
        {
            if (number <= last)
                return false;       // a download or an earlier resend has brought it
            if (number > last + 1)
            {
                Db.LogWarning($"Out of sequence message received: {number}. Expected: {last + 1}.  Discard message and request messages to be resent.");
                gaps.Add(heading.Game);
                return false;
            }
            Games.SetSequence(heading.Game, number);
            if (heading.Game == Games.Followed)
                lastHeard = Now;
        }
        receivedMessages.Enqueue(heading.Id);
        return true;
    }

    void Dispatch(JToken element, Heading heading)
    {
        if (PushBatch.Read(element) is { } message)
        {
            LPManager.Instance.HandleMessage(message);
            return;
        }
        Db.LogWarning($"Message with type {heading.Type} not found in assembly. Ignoring it.");
        ReloadAfter(heading);
    }

    void ReloadAfter(Heading lost)
    {
        if (lost.Number != null && Games?.SequenceOf(lost.Game) != null)
            Games.Reload(lost.Game);
    }

    async Task Ask(Guid game, int first)
    {
        asking[game] = first;
        var reply = await Net.GameBase.RequestGameMessages(new(first) { GameId = game });
        if (reply.IsError)
            Db.LogWarning("Missing messages can't be had: " + reply.Error);
        if (reply.Error == korvoConstants.GameHasMovedOn && Games?.SequenceOf(game) != null)
            Games.Reload(game);

        // They follow the reply, and may be lost too: the next gap is asked for again.
        if (asking.GetValueOrDefault(game) == first)
            asking.Remove(game);
    }

    /// <summary>All of a message that may be logged: the rest can be private.</summary>
    readonly record struct Heading(string Type, Guid Id = default, Guid Game = default, int? Number = null, bool IsForAll = false)
    {
        public static Heading Of(JToken element)
        {
            var type = (string)element[nameof(korvoMessageBase.MessageType)]!;
            return new(
                type,
                (Guid)element[nameof(korvoMessageBase.MessageID)]!,
                (Guid?)element[nameof(korvoMessageBase.GameId)] ?? Guid.Empty,
                (int?)element[nameof(korvoMessageBase.GameMessageNumber)],
                type == typeof(NotifyNewChatMessage).FullName && (int?)element[nameof(NotifyNewChatMessage.TargetType)] == (int)NotifyNewChatMessage.Type.Global);
        }

        public override string ToString() => $"{Type} {Id}" + (Game == Guid.Empty ? "" : $", game {Game}") + (Number == null ? "" : $", number {Number}");
    }
}
