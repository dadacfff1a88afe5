/*
 * Builds the page of messages: the signpost, the list of friends, the sheet of the open thread and
 * the notices. AddMessages makes the whole once and passes the parts to MessagesPage, which
 * decides what is seen. Rows are made in two steps: AddThreadRow creates an empty one, and
 * ShowThread fills it from a thread and can do so again after a change. The two are tied by the
 * names of the row's children, so a renamed child must be renamed in both.
 */
namespace Vineyard.Client.Online;

/// <summary>The dovecote, the sheet of the friends and that of the open thread.</summary>
public static class MessagesLayout
{
    /// <summary>
    /// The thread gets what the list and the gap leave of the full width, so a wider list narrows
    /// it.
    /// </summary>
    const float ListWidth = 262, ThreadWidth = Signposts.Wide - ListWidth - Signposts.Gap, RowHeight = 46;

    public static MessagesPage AddMessages(this SceneObject page)
    {
        var desk = page.AddDesk();
        var post = desk.AddSignpost(Term("Messages/Title"), "messages");
        post.AddImage("Arm", "menus/arm").At(26, 70, 160, 48);
        post.AddImage("Dovecote", "menus/dovecote").At(40, 80, 160, 170).Fit = PictureFit.Inside;

        var paper = desk.Add("Paper").InWideColumn();
        var content = paper.Add("Content").Fill();
        var rows = content.AddSheet("Threads").Fill(0, 0, Signposts.Wide - ListWidth, 0).AddScrollArea("Rows", spacing: 7).Fill(6, 6, 2, 6);
        rows.Content.SizeDelta = rows.Content.SizeDelta with { X = -4 };
        // Content and Notice are siblings on the paper, because the page hides Content while a
        // notice stands in its place.
        return page.Add(new MessagesPage
        {
            Content = content,
            Rows = rows.Object.Add(new ThreadList(rows)),
            Sheet = AddThreadSheet(content),
            Notice = paper.AddNoticeSheet(),
        });
    }

    public static Shape AddThreadRow(this SceneObject list, Guid friend, Action chosen)
    {
        // The friend's id keeps the names of the rows apart.
        var row = list.AddPlate($"Thread {friend}").Sized(200, RowHeight);
        row.AddAvatar("Picture", Awnings.AvatarOf(null)).CentredAt(26, 0, 38, 38, fromDown: 0.5f);
        row.AddText("Name", default, Lettering.PanelName).OneLine(Align.Start);
        row.AddText("Date", default, Lettering.Note, Palette.TextSoft).Fill(53, 16, 32, 0).OneLine(Align.Start);
        var disc = row.AddDisc("Unread", Palette.Red, Palette.Ink, 1.2f).CentredAt(-19, 0, 20, 20, 1, 0.5f);
        disc.AddIcon("Icon", "mail", Palette.Paper).Centred(11.5f, 11.5f);
        row.Pressable().OnClick(chosen);
        return row;
    }

    /// <summary>
    /// Every value is set in both directions, so a row that was open or unread loses those marks
    /// when it is shown again.
    /// </summary>
    public static void ShowThread(this Shape row, ChatThreadInfoObject thread, bool open)
    {
        var date = row.Object.Find<Text>("Date").Words = ChatLine.Local(thread.LastActiveUTC, "D");
        row.ShowAvatar(thread.Friend.ProfilePicUrl);
        // With a date the name gives up the lowest 14 of the row; without one it has the full
        // height and no gap is left below.
        row.Object.Find<Text>("Name").Fill(53, 0, 32, date.IsEmpty ? 0 : 14).Words = Literal(thread.Friend.DisplayName);
        row.Object.Find("Unread")!.Hidden(!thread.HasNewMessages);
        // Open goes before unread: an open thread has the chosen colour even while it has new
        // messages.
        row.Fill = open ? Palette.ChosenPlate : thread.HasNewMessages ? Palette.ToneNews : Palette.Plate;
        (row.Line, row.LineWidth) = (open ? Palette.Chosen : (Fill?)null, 2);
    }

    static ThreadSheet AddThreadSheet(SceneObject content)
    {
        // The left inset equals the list's width and the gap, so the sheet begins just beside the
        // list.
        var sheet = content.AddSheet("Thread").Fill(Signposts.Wide - ThreadWidth, 0, 0, 0);
        var head = sheet.Object.Add("Head").At(0, 0, ThreadWidth, 51);
        head.AddAvatar("Picture", Awnings.AvatarOf(null)).CentredAt(30, 26, 32, 32);
        head.AddShape("Line", Palette.SheetLine).At(14, 49.4f, ThreadWidth - 28, 1.2f);
        // The talk starts at 52, under the head of 51. Its insets of 12 make it 24 narrower than
        // the sheet, the width the read-only note uses too.
        var talk = sheet.AddConversation("Talk", Term("Messages/Write")).Fill(12, 52, 12, 12);
        // The read-only note takes the lowest 28 of the talk, the very place of the field.
        return sheet.Object.Add(new ThreadSheet
        {
            Head = head,
            FriendName = head.AddText("Name", default, Lettering.Heading).At(54, 14, ThreadWidth - 70, 24).OneLine(Align.Start),
            Talk = talk,
            ReadOnlyNote = talk.AddText("ReadOnly", Term("Messages/ReadOnly"), Lettering.Paragraph, Palette.TextSoft)
                .At(0, -28, ThreadWidth - 24, 28, fromDown: 1),
            Notice = sheet.AddNotice(),
        });
    }
}
