using korvo.BaseLogic;

namespace Vineyard.Client.Online;

/// <summary>What all chats show: the lines, the newest at the foot, and below them the field to write in.</summary>
public sealed class Conversation : Component
{
    /// <summary>The server takes no longer message.</summary>
    public const int LongestMessage = 500;
    const int MostLines = 1000;
    const float Gap = 6;

    readonly List<ChatLine> lines = [];
    Vector2 arrangedFor;
    bool changed, goOnTyping;

    public required ScrollView View { get; init; }
    public required InputField Field { get; init; }
    /// <summary>The field with its button.</summary>
    public required SceneObject Answer { get; init; }
    public required Button? Send { private get; init; }
    /// <summary>Says that nobody has written yet.</summary>
    public required Text Silence { private get; init; }

    /// <summary>Return or the button was pressed, and the field has more than blanks. It keeps its text.</summary>
    public event Action<string>? Submitted;
    /// <summary>Escape has ended the typing.</summary>
    public event Action? Escaped;

    public IReadOnlyList<ChatLine> Lines => lines;

    /// <summary>
    /// Of lines that didn't seem to arrive, those stay that the history lacks: only a reply may have been lost, or they were written again.
    /// What was said earlier in the same words is another line. Both times are the server's.
    /// </summary>
    public static void Settle(List<ChatThreadMessage> unsent, IReadOnlyList<ChatThreadMessage> history) => unsent.RemoveAll(lost => history.Any(line =>
        (line.ChatThreadId, line.Sender, line.Message) == (lost.ChatThreadId, lost.Sender, lost.Message) && line.TimeUTC >= lost.TimeUTC));

    public ChatLine Add(ChatLine line)
    {
        lines.Add(line);
        if (lines.Count > MostLines)
        {
            lines[0].Object.Destroy();
            lines.RemoveAt(0);
        }
        ScrollToLatest();
        return line;
    }

    public void ClearLines()
    {
        foreach (var line in lines)
            line.Object.Destroy();
        lines.Clear();
        ScrollToLatest();
    }

    /// <summary>As soon as it is in sight.</summary>
    public void ScrollToLatest() => changed = true;

    public void BeginTyping()
    {
        Stage.Events.Selected = Field.Object;
        Field.Select();
    }

    protected override void Wake()
    {
        Field.Submitted += _ =>
        {
            goOnTyping = true;
            Submit();
        };
        Field.Ended += _ =>
        {
            var (stays, byReturn) = (Field.Live && Stage.Events.Selected == Field.Object, goOnTyping);
            goOnTyping = false;
            if (stays && byReturn)
                Field.Select();
            else if (stays)
                Escaped?.Invoke();
        };
        Send?.Clicked += () =>
        {
            Submit();
            BeginTyping();
        };
    }

    protected override void Tick()
    {
        Send?.Interactable = !string.IsNullOrWhiteSpace(Field.Content);
        if (changed || arrangedFor != View.Object.Size)
            Arrange();
    }

    void Submit()
    {
        if (!string.IsNullOrWhiteSpace(Field.Content))
            Submitted?.Invoke(Field.Content);
    }

    // Lines hang from the foot, so that a short talk stands above the field.
    void Arrange()
    {
        var (room, resized) = (View.Content.Width, arrangedFor.X != View.Object.Width);
        var taken = 0f;
        foreach (var line in Enumerable.Reverse(lines))
        {
            var height = resized || line.Object.Height == 0 ? line.Fit(room) : line.Object.Height;
            line.At(0, -taken - height, room, height, fromDown: 1);
            taken += height + Gap;
        }
        View.Content.SizeDelta = View.Content.SizeDelta with { Y = Math.Max(View.Object.Height, taken - Gap) };
        View.VerticalPosition = 0;
        Silence.Hidden(lines.Count > 0);
        (changed, arrangedFor) = (false, View.Object.Size);
    }
}
