/*
 * Keeps chat lines as JSON rows, numbered from 0 within their thread. Add numbers and stores a
 * line, Read gives back the newest ones in the order they were written, and Notice wraps a line
 * for sending, which is left to the caller. Nothing is held in memory between calls, so the store
 * is the one state they share.
 */
namespace Vineyard.Server;

/// <summary>Chat threads, by their ids. Who may read and write one is for the caller to check.</summary>
sealed class Chats(Store store, Accounts accounts, TimeProvider time)
{
    public const string Global = "globalchat";
    public const int LinesShown = 1000, GlobalLinesShown = 100;
    const int LongestLine = 500;

    /// <summary>Only the text comes from the sender.</summary>
    public ChatThreadMessage Add(string thread, Guid sender, string? text)
    {
        Refusal.Unless(!string.IsNullOrWhiteSpace(text) && text.Length <= LongestLine, $"A message has 1 to {LongestLine} characters.");
        // Finding the next number and inserting the line belong together: two senders who read the
        // same maximum would get the same number.
        return store.Atomically(() =>
        {
            var line = new ChatThreadMessage
            {
                MessageNumber = store.Count($"SELECT coalesce(max(number) + 1, 0) FROM chat WHERE thread = {thread}"),
                ChatThreadId = thread,
                Message = text,
                Author = accounts.Get(sender).Info.DisplayName,
                TimeUTC = time.GetUtcNow().UtcDateTime,
                Sender = sender,
            };
            store.Run($"INSERT INTO chat VALUES ({thread}, {line.MessageNumber}, {JsonHelper.Serialize(line)})");
            if (thread == Global)       // it never ends, so only what is shown is kept
                store.Run($"DELETE FROM chat WHERE thread = {thread} AND number <= {line.MessageNumber - GlobalLinesShown}");
            return line;
        });
    }

    public ChatThread Read(string thread, List<Guid> users, int most = LinesShown)
    {
        // Descending order makes the limit keep the newest lines. Reverse then puts the oldest
        // first, so the last one gives LastActiveUTC.
        var lines = store.Records<ChatThreadMessage>($"SELECT json FROM chat WHERE thread = {thread} ORDER BY number DESC LIMIT {most}");
        lines.Reverse();
        return new() { ChatThreadId = thread, Users = users, ChatMessages = lines, LastActiveUTC = lines.LastOrDefault()?.TimeUTC ?? default };
    }

    public void Delete(string thread) => store.Run($"DELETE FROM chat WHERE thread = {thread}");

    /// <summary>All that the account has written, and its private threads.</summary>
    public void Forget(Guid account)
    {
        // An id has 36 characters, and a private thread's id is two of them in a row. The range
        // finds the account in front, as "~" sorts after hex digits and hyphens; substr from the
        // 37th character finds it behind.
        var (id, end) = (account.ToString(), account + "~");
        store.Run($"DELETE FROM chat WHERE json_extract(json, '$.Sender') = {id} OR thread BETWEEN {id} AND {end} OR substr(thread, 37) = {id}");
        store.Run($"DELETE FROM read_marks WHERE thread BETWEEN {id} AND {end} OR substr(thread, 37) = {id}");
    }

    public static NotifyNewChatMessage Notice(ChatThreadMessage line, NotifyNewChatMessage.Type kind, Guid game = default) =>
        new() { ChatThreadId = line.ChatThreadId, Msg = line, TargetType = kind, GameId = game };
}
