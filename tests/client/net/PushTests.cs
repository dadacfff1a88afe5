/*
 * Checks how the client takes the pushed messages of a game: numbered ones in sequence, unnumbered
 * ones at once, and what happens on gaps, repeats, damage and busy games. The test class plays the
 * holder of the games itself, so the receiver reads and moves the sequence field here, and a
 * reload is merely counted. The constructor has to put it in place before a test pushes. A push
 * goes from the server to the receiver and on to the LPManager listeners, whose numbers gather in
 * handled.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.AspNetCore.SignalR;
using Vineyard.Client.Network;

namespace Vineyard.Client.Tests.Network;

/// <summary>Pushes for a game that stands at message 7.</summary>
public sealed class PushTests : IHeldGames, IDisposable
{
    static readonly Guid GameId = Guid.NewGuid();

    readonly Visit visit = Visit.Online();
    /// <summary>
    /// Numbers in the order in which the listeners heard them; null is a message without a number.
    /// </summary>
    readonly List<int?> handled = [];
    int sequence = 7, reloads;
    bool busy;

    public PushTests()
    {
        NewMessageReceiver.Instance.Games = this;
        LPManager.Instance.AddListener<DiagnosticsNotification>(message => handled.Add(message.GameMessageNumber));
        // An answered call shows that the connection stands, so the pushes of the tests have
        // somebody to reach.
        visit.Await(Net.Social.Heartbeat());
    }

    /// <summary>
    /// Worked out anew at each reading, so a count that is to be compared later must be kept first.
    /// Each number is the first one that the client lacks.
    /// </summary>
    IEnumerable<long> Asked => visit.Calls("RequestGameMessages").Select(call => call.Request<IntegerSignal>().Integer);

    public void Dispose() => visit.Dispose();

    [Fact]
    public void AGapIsAskedForOnceAndWhatIsResentFollowsInOrder()
    {
        var gate = new TaskCompletionSource();
        // The call is already recorded while the gate holds back its answer, so the second gap
        // falls into the time of an open request.
        visit.Server.Before = call => call.Method == "RequestGameMessages" ? gate.Task : Task.CompletedTask;
        Push(8, 10, null);
        Push(11, null);
        // From 7 on, 8 fits and is handled, 10 and 11 wait for 9, and the two unnumbered messages
        // pass them: three in all.
        visit.Until(() => handled.Count == 3 && Asked.Any());
        // 8 comes a second time and is dropped; 9 closes the gap.
        Push(8, 9, 10, 11);
        visit.Until(() => sequence == 11);
        gate.SetResult();
        visit.Run();
        Assert.Equal([8, null, null, 9, 10, 11], handled);
        Assert.Equal([9], Asked);
    }

    [Fact]
    public void AResendThatIsLostIsAskedForAgainAfterTheNextGap()
    {
        foreach (var number in new[] { 10, 11 })
        {
            var before = Asked.Count();
            Push(number);
            // Nothing is resent, so the sequence stays at 7 and both gaps begin at 8. The first
            // request has to end before the next push, or it would still count as under way.
            visit.Until(() => Asked.Count() > before).Run();
        }
        Assert.Equal([8, 8], Asked);
    }

    [Fact]
    public void AGameThatIsAheadOfARestoredServerIsBuiltAnew()
    {
        visit.Server.Before = call => call.Method == "RequestGameMessages" ? throw new HubException(korvoConstants.GameHasMovedOn) : Task.CompletedTask;
        Push(10);
        visit.Until(() => reloads == 1);
    }

    [Fact]
    public void ARepeatedPushCountsOnceAndADamagedOneStopsNothing()
    {
        visit.Host.Expect("Exception in UpnackMessageThread").Expect("is damaged");
        var twice = PushBatch.Pack([Message(null)]);
        // The message has no number, so its repetition can't be told by the sequence; the same
        // packed batch is sent twice.
        visit.Server.Push(visit.Me.Id, twice);
        visit.Server.Push(visit.Me.Id, twice);
        visit.Server.Push(visit.Me.Id, new NewMessagesSignal { SerializedPackedMessages = [9, 0, 0, 0, 1, 0, 0, 0, 7] });
        // Comes after the damaged batch to show that later pushes still get through.
        Push(8);
        visit.Until(() => sequence == 8).Run();
        Assert.Equal([null, 8], handled);
        Assert.Single(visit.Host.Errors, error => error.Exception != null);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AMoveThatIsUnknownOrFailsTakesItsNumberAndTheGameIsBuiltAnew(bool unknown)
    {
        var odd = Message(8);
        if (unknown)
            odd.MessageType = "korvo.Later.Message";
        else
        {
            visit.Host.Expect("Out of wine");
            // The listener of the constructor comes first and has noted 8 before this one throws.
            // With an unknown type nobody notes it, so the test looks at the last number alone.
            LPManager.Instance.AddListener<DiagnosticsNotification>(message => _ = message.GameMessageNumber == 8 ? throw new IOException("Out of wine") : 0);
        }
        visit.Server.Push(visit.Me.Id, odd, Message(9));
        visit.Until(() => sequence == 9).Run();
        Assert.Equal((1, 9, 0), (reloads, handled[^1], Asked.Count()));
    }

    [Fact]
    public void OnlyThePushesOfABusyGameWait()
    {
        busy = true;
        // The third message belongs to a game that isn't held here: it has no sequence to fit into
        // and is handled at once, despite its 40.
        visit.Server.Push(visit.Me.Id, Message(8), Message(9), new DiagnosticsNotification { GameId = Guid.NewGuid(), GameMessageNumber = 40 });
        visit.Until(() => handled.Count > 0).Run();
        (busy, sequence) = (false, 8);      // as after a download
        // With the sequence at 8 the waiting 8 is out of date and falls away, while 9 is next.
        // Neither leaves a gap to ask about.
        visit.Run();
        Assert.Equal([40, 9], handled);
        Assert.Empty(Asked);
    }

    [Fact]
    public void OfChatsOnlyThatOfAllStaysOutOfTheLog()
    {
        // Message 8 closes the batch as an end mark: once the sequence has reached it, the chats
        // before it have been dealt with.
        visit.Server.Push(visit.Me.Id, [.. Enum.GetValues<NotifyNewChatMessage.Type>().Select(kind => new NotifyNewChatMessage { TargetType = kind }), Message(8)]);
        visit.Until(() => sequence == 8);
        Assert.Equal(3, Db.Entries.Count(entry => entry.Condition!.Contains(nameof(NotifyNewChatMessage))));
    }

    [Fact]
    public void ListenersHearTheirExactClassInTheOrderOfTheirComing()
    {
        LPManager.Instance.AddListener<korvoMessageBase>(_ => handled.Add(-1));
        LPManager.Instance.AddListener<DiagnosticsNotification>(_ => handled.Add(-2));
        // Goes past the receiver, so the number 1 is heard although the game stands at 7.
        LPManager.Instance.HandleMessage(Message(1));
        Assert.Equal([1, -2], handled);
    }

    Guid? IHeldGames.Followed => null;
    int? IHeldGames.SequenceOf(Guid game) => game == GameId ? sequence : null;
    void IHeldGames.SetSequence(Guid game, int number) => sequence = number;
    bool IHeldGames.IsBusy(Guid game) => busy && game == GameId;
    void IHeldGames.Reload(Guid game) => reloads++;

    static DiagnosticsNotification Message(int? number) => new() { GameId = GameId, GameMessageNumber = number };

    /// <summary>
    /// Sends the numbers as one batch. A lone null would be taken for the array itself, so a single
    /// unnumbered message is made with Message(null).
    /// </summary>
    void Push(params int?[] numbers) => visit.Server.Push(visit.Me.Id, [.. numbers.Select(Message)]);
}
