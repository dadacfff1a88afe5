namespace Vineyard.Client.Look;

/// <summary>A list that comes from the server. While it waits, is empty or has got no answer, a notice stands in its place.</summary>
public sealed class NoticedList(SceneObject rows, Notice notice)
{
    Words nothing;

    public void Clear()
    {
        foreach (var row in rows.Children.ToList())
            row.Destroy();
        notice.Hide();
    }

    public void Wait()
    {
        Clear();
        notice.Waiting(Term("Generic/Loading"));
    }

    public void Fail(Words why, Action tryAgain)
    {
        Clear();
        notice.NoAnswer(why, tryAgain);
    }

    public void Show<T>(IEnumerable<T> entries, Action<SceneObject, T> addRow, Words nothing)
    {
        Clear();
        this.nothing = nothing;
        foreach (var entry in entries)
            addRow(rows, entry);
        SayIfEmpty();
    }

    public void Remove(Func<SceneObject, bool> which)
    {
        foreach (var row in rows.Children.Where(which).ToList())
        {
            row.Destroy();
            SayIfEmpty();
        }
    }

    void SayIfEmpty()
    {
        if (rows.Children.Count == 0)
            notice.Empty(nothing);
    }
}
