/*
 * Matches the rows to each new list of threads by id: known rows are moved and refilled, new ones
 * added, and those left in the set at the end destroyed. A click on a row comes out as Chosen.
 */
namespace Vineyard.Client.Online;

/// <summary>A row for each thread. Rows stay as long as their threads do, and so does the focus on them.</summary>
public sealed class ThreadList(ScrollView view) : Component
{
    readonly Dictionary<string, Shape> rows = [];

    public event Action<ChatThreadInfoObject>? Chosen;

    public void Show(IEnumerable<ChatThreadInfoObject> threads, string? openId)
    {
        var gone = rows.Keys.ToHashSet();
        foreach (var (place, thread) in threads.Index())
        {
            var id = thread.ThreadId;
            if (!gone.Remove(id))
                rows[id] = view.Content.AddThreadRow(thread.ID, () => Choose(id));
            rows[id].Object.SiblingIndex = place;
            rows[id].ShowThread(thread, open: id == openId);
        }
        foreach (var id in gone)
        {
            rows[id].Object.Destroy();
            rows.Remove(id);
        }
    }

    protected override void OnEnable() => view.VerticalPosition = 1;

    void Choose(string id)
    {
        // Looked up at the click, as the row holds just the id; a thread no longer found raises
        // nothing.
        if (ChatThreadsManager.Instance.Find(id) is { } thread)
            Chosen?.Invoke(thread);
    }
}
