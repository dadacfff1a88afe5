/*
 * Builds the lobby's panel and places the parts whose position depends on what is shown.
 * AddLobbyPanel makes head, table, chat and buttons once, and ties their clicks to LobbysManager.
 * LobbyPanel calls ArrangeHeader, PutBelow and ShareLine later, whenever words, the chosen seat or
 * the visible buttons change. The ways out have no place until ShareLine has run.
 */
using static Vineyard.Client.Look.Signposts;

namespace Vineyard.Client.Online;

static class LobbyPanelLayout
{
    /// <summary>Where the chairs begin, and what the buttons take from the side column.</summary>
    public const float TableTop = 68, ButtonsHeight = 94;
    const float HeadHeight = 38, WayOut = 30;

    /// <summary>
    /// Looked up at each click rather than when the panel is built.
    /// </summary>
    static LobbysManager Manager => LobbysManager.Instance;

    /// <param name="menus">Lies over the whole page.</param>
    public static LobbyPanel AddLobbyPanel(this IElement desk, SceneObject menus)
    {
        var panel = desk.Object.Add("Lobby").Fill();
        var head = panel.AddSheet("Head").At(Left, Top, Main, HeadHeight);
        var tools = head.AddRow("Tools", 5).Fill(0, 0, 8, 0);
        (tools.Align, tools.AlignDown) = (Align.End, Align.Middle);
        var marks = tools.AddRow("Marks", LobbyMarks.Gap).Object;
        var friends = tools.AddRoundButton("Befriend", "friend", flat: true).WithTooltip(Term("Lobby/SendFriendRequests"));
        friends.Clicked += () => Manager.OnSendFriendRequestsClicked();
        var reload = tools.AddReloadButton(() => Manager.OnReloadLobbyClicked());

        // One menu serves all the seats. It is added to the layer over the page, not to the panel,
        // so that it can cover both columns.
        var menu = menus.AddSeatMenu();
        // The list is made at once: a lazy sequence would add controllers and buttons to the
        // chairs again each time it was gone through.
        var seats = panel.AddLobbyTable(TableTop).Select((chair, index) => AddSeat(chair, index, menu)).ToList();
        return panel.Add(new LobbyPanel
        {
            Title = head.AddText("Name", default, Lettering.Heading).OneLine(Align.Start),
            Kind = head.AddText("Kind", default, Lettering.QuestionNote, Palette.TextSoft).OneLine(Align.Start),
            Marks = marks, Reload = reload, FriendRequests = friends, Seats = seats, Menu = menu,
            Chat = panel.AddSheet("Sheet").InMainColumn(top: 262).AddChat("Talk", Term("Chat/Write")).Fill(12, 10, 12, 10),
            Prompt = panel.AddTooltip("Prompt", Term("Lobby/ChoosePlayerForSeat")).Hidden(),
            StartGame = panel.AddStepForward("Start", "Lobby/StartGame", "play").OnClick(() => Manager.OnCreateGameClicked()),
            Join = panel.AddStepForward("Join", "Lobby/Join", "confirm").OnClick(() => Manager.JoinLobby()),
            Close = panel.AddWayOut("Close", "Lobby/CloseLobby", "close").OnClick(() => Manager.OnCloseLobbyClicked()),
            Leave = panel.AddWayOut("Leave", "Lobby/Leave", "exit").OnClick(() => Manager.LeaveLobby()),
            Decline = panel.AddWayOut("Decline", "Lobby/Decline", "close").OnClick(() => Manager.OnDeclineInviteClicked()),
        });
    }

    /// <summary>The kind follows the name, which gives way to it and to the marks.</summary>
    public static void ArrangeHeader(Text title, Text kind, SceneObject marks)
    {
        // Each mark is counted with its gap. The width is needed for the name's limit below.
        marks.Sized(marks.Children.Count * (LobbyMarks.Size + LobbyMarks.Gap), LobbyMarks.Size);
        var kindWidth = kind.PreferredSize.X + 1;
        // The name takes its natural width, with 1 to spare, unless the marks and the kind leave
        // it less; then it is the only one to shrink.
        var width = Math.Min(title.PreferredSize.X + 1, Main - 104 - marks.Width - kindWidth);
        title.At(16, 0, width, HeadHeight);
        // The name starts at 16, so this leaves 9 between the two.
        kind.At(25 + width, 1, kindWidth, HeadHeight);
    }

    /// <param name="middle">Of a seat, from the left edge of the column.</param>
    public static void PutBelow(TooltipBox prompt, float middle)
    {
        var (width, height) = (prompt.Object.Width, prompt.Object.Height);
        // Keeps the prompt 16 from both edges of the column: one 200 wide has its middle at 116 or
        // more. It must be at least 32 narrower than the column, as Clamp throws when its limits
        // cross.
        prompt.CentredAt(Left + Math.Clamp(middle, width / 2 + 16, Main - width / 2 - 16), TableTop + ChairLayout.Height + 24, width, height);
    }

    /// <summary>The ways out share the last line of the side column.</summary>
    public static void ShareLine(IReadOnlyList<Button> buttons)
    {
        // Each share includes a gap on its right, and the one added to Side lets the last button
        // end flush with the column. Two buttons are (Side - Space.M) / 2 wide each. Max avoids a
        // division by zero when no button is visible.
        var width = (Side + Space.M) / Math.Max(buttons.Count, 1);
        foreach (var (index, button) in buttons.Index())
            button.At(SideLeft + index * width, -Foot - WayOut, width - Space.M, WayOut, fromDown: 1);
    }

    static LobbySlotController AddSeat(Chair chair, int index, SeatMenu menu)
    {
        var seat = chair.Object.Add(new LobbySlotController(index, chair, menu));
        // Found by the name that ChairLayout gives it, so the two must change together.
        var card = chair.Object.Find("Card")!;
        chair.Object.Add(new FocusRing { Radius = Radius.Plate, Distance = Stroke.Focus });
        // The whole chair takes the click, but only its card grows under the pointer; the button's
        // own colours are off.
        chair.Object.Add(new Button(seat.OnButtonClicked) { Colors = StateColors.None })
            .StateChanged += state => seat.Tween(Times.Hover, Ease.QuadOut).Scale(card, state == WidgetState.Highlighted ? 1.05f : 1);
        return seat;
    }

    /// <summary>
    /// Start and Join get the same place, so only one of them should be visible at a time.
    /// </summary>
    static Button AddStepForward(this SceneObject panel, string name, string term, string icon) =>
        panel.AddLargePill(name, Term(term), icon, Side, 40).At(SideLeft, -Foot - ButtonsHeight + Gap, Side, 40, fromDown: 1);

    static Button AddWayOut(this SceneObject panel, string name, string term, string icon) => panel.AddPill(name, Term(term), icon).IconBesideWords();
}
