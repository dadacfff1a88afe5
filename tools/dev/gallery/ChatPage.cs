/*
 * Shows three conversations side by side, each set in its own sheet by the local function Add,
 * which returns the conversation to be filled. The first stays empty, the second takes bubbles and
 * the third seat lines. Both filled ones draw on the same names and words, those written from
 * right to left included.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Online;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>A chat that is empty, one with bubbles, and the crowded one of a table.</summary>
static class ChatPage
{
    static readonly string[] Names = ["Marta", "Bruno", "Cosima", "Teodoro", "Nadia", "Finn"];
    /// <summary>
    /// The last one holds a size tag, to show what becomes of markup in a player's words.
    /// </summary>
    static readonly string[] Said = ["Good evening.", "Who took the last spot at the harvest? I have waited for it all summer.", "<size=500%>Not I."];

    /// <summary>Their signs stand on the other side.</summary>
    static readonly (string Name, string Words)[] ToTheLeft =
    [
        ("דנה",   "שלום לכולם! מי לקח את המקום האחרון (בבציר)? חיכיתי לו 3 שנים, מאז Vineyard 2."),
        ("Marta", "مرحبا: هل نلعب Vineyard في الساعة 8:30؟ (مع 4 لاعبين.)"),
    ];

    public static void Build(SceneObject page)
    {
        // Fixed, so that the page does not change with the clock.
        var time = new DateTime(2026, 9, 26, 18, 2, 0, DateTimeKind.Utc);
        Add("Empty", 15, 220, sendButton: true);

        var bubbles = Add("Bubbles", 247, 452, sendButton: true);
        // Bubble 0 is one's own, 1 is a friend's and 2 is neither.
        for (var i = 0; i < 3; i++)
            bubbles.AddBubble(Names[i], ChatLine.Plain(Said[i]), time, own: i == 0, friend: i == 1);
        bubbles.AddBubble(Names[1], ChatLine.WithBold("Please enable <b>structures</b>."), time, own: false, friend: true);
        foreach (var (name, words) in ToTheLeft)
            bubbles.AddBubble(name, ChatLine.Plain(words), time, own: false, friend: false);
        bubbles.AddBubble(null, ChatLine.Plain(ToTheLeft[0].Words), time, own: true, friend: false);
        bubbles.AddBubble(null, ChatLine.Plain(Said[0]), time, own: true, friend: false).MarkNotSent();

        var table = Add("Table", 711, 252, sendButton: false);
        // Six names and three sayings over 12 lines: each name comes twice, both times with the
        // same words, as 3 divides 6.
        for (var i = 0; i < 12; i++)
            table.AddSeatLine(PlayerColour.Of(i % Names.Length), Names[i % Names.Length], Said[i % Said.Length], time);
        foreach (var (name, words) in ToTheLeft)
            table.AddSeatLine(PlayerColour.Of(0), name, words, time);

        Conversation Add(string name, float x, float width, bool sendButton) =>
            page.AddSheet(name).At(x, 15, width, 467).AddConversation("Talk", Term("Messages/Write"), sendButton).Fill(10);
    }
}
