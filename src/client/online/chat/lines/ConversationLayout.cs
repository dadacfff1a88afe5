/*
 * Builds the scene objects of a chat and hands them to a Conversation, which does the work.
 * AddConversation makes the list, the field and, if wanted, the button. AddBubble and AddSeatLine
 * prepare words and time, let AddLine make the row and enter it in the talk, and then add a tail
 * or an emblem to its paper. Rows get neither size nor place here: Conversation measures and
 * arranges them in a later tick.
 */
namespace Vineyard.Client.Online;

/// <summary>A chat and its two kinds of lines. It has no paper of its own.</summary>
public static class ConversationLayout
{
    /// <summary>
    /// The height is also the side of the square button, and the list's lower edge is reckoned from
    /// it.
    /// </summary>
    const float FieldHeight = 28, Corner = 10;

    public static Conversation AddConversation(this IElement parent, string name, Words hint, bool sendButton = true)
    {
        var root = parent.Object.Add(name);
        // The list ends 36 above the foot: 28 for the field and 8 of air. Without a button the
        // negative inset lets it reach past the right edge by the bar's width and 2.
        var view = root.AddScrollArea("Lines").Fill(0, 0, sendButton ? 0 : -ScrollAreas.BarWidth - 2, FieldHeight + 8);
        // Conversation places the lines itself, from the foot upwards; an active stack would place
        // them too.
        view.Content.Get<Stack>()!.Enabled = false;
        var answer = root.Add("Answer").Fill();
        var field = answer.AddField("Text", hint).With(field => field.MaxLength = Conversation.LongestMessage);
        // Anchored along the lower edge, the field follows the width of its parent. With a button
        // it is 35 narrower, 28 for the button and 7 between them.
        field.Object.AnchorMin = Vector2.Zero;
        field.Object.AnchorMax = new(1, 0);
        field.Object.Pivot = Vector2.Zero;
        (field.Object.AnchoredPosition, field.Object.SizeDelta) = (Vector2.Zero, new(sendButton ? -FieldHeight - 7 : 0, FieldHeight));
        return root.Add(new Conversation
        {
            View = view,
            Answer = answer,
            Field = field,
            Send = sendButton ? AddSend(answer) : null,
            Silence = root.AddText("Silence", Term("Chat/Nobody"), Lettering.Paragraph, Palette.TextSoft).Fill(0, 0, 0, FieldHeight),
        });
    }

    /// <summary>A speech bubble; the player's own stand at the right.</summary>
    /// <param name="author">Nothing in a talk of two.</param>
    public static ChatLine AddBubble(this Conversation talk, string? author, Words words, DateTime timeUtc, bool own, bool friend)
    {
        // Without an author the words stand alone, with no name and no separator.
        var said = string.IsNullOrEmpty(author) ? words
            : Term("Generic/Named", ChatLine.Bold(ChatLine.Plain(author)).In(Palette.Author), words);
        var line = talk.AddLine(said, ChatLine.Local(timeUtc, "f"), own ? ChatLine.Side.Right : ChatLine.Side.Left, 12, out var paper);
        // The tail sits at the lower corner and reaches 6 beyond the paper, the margin that
        // ChatLine.Fit leaves at that side.
        paper.AddShape("Tail").At(0, 0, 0, 0, from: own ? 1 : 0, fromDown: 1)
            .With(tail => (tail.Path, tail.CatchesPointer) = (own ? "M-10 0h16l-6 -12Z" : "M10 0h-16l6 -12Z", false));
        // The tone also colours the tail, which it finds by name, so it must be set after the tail
        // is added. Own lines go before friends.
        line.Tone = own ? Palette.ToneSelf : friend ? Palette.ToneFriend : Palette.Plate;
        return line;
    }

    /// <summary>A row in the colour of a seat, with its emblem.</summary>
    public static ChatLine AddSeatLine(this Conversation talk, PlayerColour colour, string author, string text, DateTime timeUtc)
    {
        // An unset time gives no words at all, or empty brackets would be left.
        var time = timeUtc == default ? default : Literal("(") + ChatLine.Local(timeUtc, "g") + Literal(")");
        // The disc ends at 24 (centre 15, half of 18), so an indent of 31 keeps the words 7 clear
        // of it.
        var line = talk.AddLine(Term("Generic/Named", ChatLine.Bold(ChatLine.Plain(author)), ChatLine.Plain(text)), time, ChatLine.Side.Both, 31, out var paper);
        var disc = paper.AddDisc("Seat", colour.Base, Palette.Ink, 1.1f).CentredAt(15, 15, 18, 18);
        disc.AddShape("Emblem", colour.TextOn).At(9, 9, 0, 0).Scaled(0.85f).Path = colour.EmblemPath;
        line.Tone = Palette.Paper.Mix(colour.Base, 0.16f);
        return line;
    }

    static ChatLine AddLine(this Conversation talk, Words words, Words time, ChatLine.Side side, float indent, out Shape paper)
    {
        // A height of 0 tells Conversation.Arrange that the line has not been measured yet.
        var row = talk.View.Content.Add("Line").Sized(0, 0);
        paper = row.AddShape("Paper");
        (paper.Radius, paper.CatchesPointer) = (Corner, false);
        return talk.Add(row.Add(new ChatLine
        {
            Paper = paper,
            Body = paper.AddText("Body", words, Lettering.Chat).With(text => (text.Align, text.AlignDown) = (Align.Start, Align.Start)),
            Time = paper.AddText("Time", time, Lettering.ChatTime, Palette.TextSoft).OneLine(Align.Start),
            Stands = side,
            Indent = indent,
        }));
    }

    static Button AddSend(SceneObject answer)
    {
        // Placed from the lower right corner, level with the field. Its click is wired in
        // Conversation.Wake, not here.
        var button = answer.AddRaised("Send", Palette.Gold, flat: false, out var content).At(-FieldHeight, -FieldHeight, FieldHeight, FieldHeight, 1, 1);
        content.AddIcon("Icon", "send").Fill(6.5f);
        return button.WithTooltip(Term("Messages/Send"));
    }
}
