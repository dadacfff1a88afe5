/*
 * Builds the list of players for the side column and the single rows in it. AddLobbyPlayerList
 * lays out the filter, the search and the scroll area and hands them to a LobbyPlayerList. That
 * component calls AddLobbyPlayer when it needs a row, for its main list as well as for the
 * invited, and LobbyPlayerController then keeps the row up to date.
 */
using korvo.BaseLogic;
using static Vineyard.Client.Look.Signposts;

namespace Vineyard.Client.Online;

static class LobbyPlayerListLayout
{
    /// <summary>Fills a sheet of the side column, below its heading.</summary>
    public static LobbyPlayerList AddLobbyPlayerList(this IElement sheet)
    {
        var root = sheet.Object.Add("Players").Fill();
        // The entries stand in the order of PlayerFilter, to which the list casts the index.
        var filter = root.AddDropdown("Filter", [Term("Lobby/OnlinePlayers"), Term("Lobby/Friends"), Term("Lobby/FilterLooking")]).At(10, 44, Side - 54, 28);
        // The list component is only made at the end, so the click finds it through the manager.
        root.AddReloadButton(() => LobbysManager.Instance.Players.LoadAllPlayers()).CentredAt(Side - 24, 58, 28, 28);
        var search = root.AddSearchField("Search", Term("Lobby/SearchName")).At(10, 78, Side - 20, 28);

        var view = root.AddScrollArea("Rows", Space.S).Fill(6, 110, 6, 10).Settles();
        var invitations = view.Content.AddSection("Invitations");
        var title = invitations.AddText("Title", default, Lettering.Button, Palette.WineRed).Sized(200, 14).OneLine(Align.Start);
        var invited = invitations.AddSection("Invited");
        invitations.Add("Separator").Sized(200, 7).AddShape("Line", Palette.SheetLine).Fill(4, 2.9f, 4, 2.9f);

        // Takes the same room as the scroll area, since the list hides the notice once there are
        // rows to see.
        var notice = root.Add("Room").Fill(0, 110, 0, 10).AddNotice();
        foreach (var words in notice.Object.AllBelow<Text>(includeInactive: true).Where(text => text.Object.Parent == notice.Object))
            words.Object.SizeDelta = words.Object.SizeDelta with { X = Side - 32 };
        return root.Add(new LobbyPlayerList
        {
            Filter = filter, Search = search, Rows = view.Content, Notice = notice, Invitations = invitations, InvitesTitle = title, InvitedRows = invited,
        });
    }

    public static LobbyPlayerController AddLobbyPlayer(this SceneObject list, LobbyPlayer player)
    {
        var tag = list.AddPerson($"Player {player.Id}", Literal(player.Name), default, Awnings.AvatarOf(null)).ShowAvatar(player.Avatar);
        var title = tag.Object.Find<Text>("Title");
        // Done only when the row is built. If Online changes, Shows refuses the old row and the
        // main list builds another.
        if (!player.Online)
            foreach (var part in new[] { title.Object, tag.Object.Find("Picture")! })
                part.Faded(0.5f);
        var button = tag.Pressable();
        // Heart and Cross have the same place at the right edge. Refresh shows at most one of
        // them, the heart only without an invitation and the cross only with one.
        return tag.Object.Add(new LobbyPlayerController(player)
        {
            Tag = tag, Button = button, Light = tag.Object.Find("Light")!, Shade = tag.Object.Find("Shade")!,
            Title = title, Note = tag.Object.Find<Text>("Note"),
            Heart = tag.AddIcon("Heart", "heart").CentredAt(-19, 0, 15, 15, 1, 0.5f).Object,
            Cross = tag.AddIcon("Cross", "close", Palette.TextFaint).CentredAt(-19, 0, 12, 12, 1, 0.5f).Object,
        }).With(row => button.Clicked += row.OnClick);
    }

    static SceneObject AddSection(this SceneObject parent, string name) =>
        parent.AddColumn(name, Space.S).With(column => column.Stretches = column.FitsHeight = true).Object;
}
