namespace Vineyard.Server;

/// <summary>Chat threads, by their ids. Who may read and write one is for the caller to check.</summary>
sealed class Chats(Store store, Accounts accounts, TimeProvider time)
{
    const int LongestLine = 500, LinesShown = 1000;

    /// <summary>Only the text comes from the sender.</summary>
    public ChatThreadMessage Add(string thread, Guid sender, string? text)
    {
        Refusal.Unless(!string.IsNullOrWhiteSpace(text) && text.Length <= LongestLine, $"A message has 1 to {LongestLine} characters.");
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
            return line;
        });
    }

    public ChatThread Read(string thread, List<Guid> users)
    {
        var lines = store.Records<ChatThreadMessage>($"SELECT json FROM chat WHERE thread = {thread} ORDER BY number DESC LIMIT {LinesShown}");
        lines.Reverse();
        return new() { ChatThreadId = thread, Users = users, ChatMessages = lines, LastActiveUTC = lines.LastOrDefault()?.TimeUTC ?? default };
    }
}
