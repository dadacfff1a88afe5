/*
 * Joins friendships, chat lines and read marks into private conversations. A thread's id is
 * calculated from the two account ids. Write checks the friendship, adds the line through Chats,
 * moves the writer's own mark and puts a notice for both sides into the outbox. Marker works out
 * how far a thread goes and how far it is read, for Threads to list and for MarkRead to limit a
 * mark.
 */
namespace Vineyard.Server;

/// <summary>The thread of two friends, and how far each has read it.</summary>
sealed class PrivateChats(Store store, Chats chats, Friends friends)
{
    /// <summary>One for each friend, also where nothing is written yet; the liveliest first.</summary>
    public List<ChatThreadWithFriendInfo> Threads(Guid caller) =>
    [
        .. friends.List(caller, caller).Where(friend => friend is { AcceptedSelf: true, AcceptedOther: true })
            .Select(friend => new ChatThreadWithFriendInfo { FriendInfo = friend, Marker = Marker(caller, Thread(caller, friend.korvoAccountID)) })
            .OrderByDescending(row => row.Marker!.LastActiveUTC).ThenBy(row => row.FriendInfo!.DisplayName, StringComparer.OrdinalIgnoreCase),
    ];

    public ChatThread Read(Guid caller, Guid other) => chats.Read(Thread(caller, other), [caller, other]);

    public string Write(Guid caller, Guid other, string? text, Outbox outbox) => store.Atomically(() =>
    {
        Refusal.Unless(friends.Are(caller, other), "You can only write to your friends.");
        var line = chats.Add(Thread(caller, other), caller, text);
        // Whoever writes has read the thread: so large a number counts as LinesShown or more, and
        // the mark goes to the total, the new line included.
        MarkRead(caller, line.ChatThreadId, long.MaxValue);

        var notice = Chats.Notice(line, NotifyNewChatMessage.Type.Player);
        outbox.Tell(other, notice);
        outbox.TellOthers(caller, notice);
        return line.ChatThreadId!;
    });

    /// <summary>The mark only moves on. Whoever has read as many lines as are ever shown has read them all.</summary>
    public void MarkRead(Guid caller, string? thread, long lines)
    {
        // The id contains those of its two accounts, so looking for the caller's is the test of
        // taking part. A null thread is refused too.
        Refusal.Unless(thread?.Contains(caller.ToString(), StringComparison.Ordinal) == true, "There is no such thread.");
        var total = Marker(caller, thread).TotalMessageCount;
        // A thread without lines gets no mark. With 1500 lines, a report of 1000 marks 1500 and
        // one of 40 marks 40; with 30 lines, a report of 40 marks 30.
        if (total > 0)
            store.Run($"""
                INSERT INTO read_marks VALUES ({caller}, {thread}, {(lines >= Chats.LinesShown ? total : Math.Clamp(lines, 0, total))})
                ON CONFLICT DO UPDATE SET number = max(number, excluded.number)
                """);
    }

    ChatThreadMarker Marker(Guid account, string thread)
    {
        // Lines count from 0, so the newest number plus one is the total: 41 gives 42. Without a
        // line the sum is null and the total 0.
        var last = chats.Read(thread, [], most: 1).ChatMessages.SingleOrDefault();
        return new()
        {
            ChatThreadId = thread,
            NewestReadMessage = store.Count($"SELECT coalesce(max(number), 0) FROM read_marks WHERE account = {account} AND thread = {thread}"),
            TotalMessageCount = last?.MessageNumber + 1 ?? 0,
            LastActiveUTC = last?.TimeUTC ?? default,
            LastActiveUser = last?.Sender ?? Guid.Empty,
        };
    }

    static string Thread(Guid one, Guid other) => SocialHelpers.CalculateChatThreadIdForTwoUsers(one, other);
}
