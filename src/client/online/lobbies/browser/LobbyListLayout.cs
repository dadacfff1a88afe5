/*
 * Builds the page that lists lobbies: a sheet with the order, the reload button, the scrolled rows
 * and a foot with the switch for full lobbies and the legend, and below it the quick join.
 * AddLobbyList hands the parts to a LobbyListPanel, which calls AddLobbyRow for each lobby it
 * shows. What the player does goes to LobbysManager, from the rows by way of their
 * MiniLobbyController.
 */
using korvo.BaseLogic;
using static Vineyard.Client.Look.Signposts;
using static Vineyard.Client.Online.LobbiesLayout;

namespace Vineyard.Client.Online;

static class LobbyListLayout
{
    const float RowHeight = 44, SeatWidth = 24;

    /// <summary>
    /// The place in this list is what the dropdown reports and how Preferences.LobbySorting is
    /// read, and the name ends the term, as in Lobby/SortNewest. Moving an entry changes what a
    /// remembered number means.
    /// </summary>
    static readonly string[] Orders = ["Random", "Newest", "Oldest", "Fullest", "Emptiest"];

    /// <summary>In the order of <see cref="SlotState"/>.</summary>
    static readonly string[] SeatPictures = ["free", "player", "friend", "self", "computer"];

    static readonly (SlotState Seat, string Term)[] Legend =
    [
        (SlotState.Self,   "Lobby/Legend_Self"),
        (SlotState.Friend, "Lobby/Legend_Friend"),
        (SlotState.Player, "Lobby/Legend_Player"),
        (SlotState.AI,     "Generic/Bot"),
    ];

    static LobbysManager Manager => LobbysManager.Instance;

    public static LobbyListPanel AddLobbyList(this IElement desk)
    {
        var panel = desk.Object.Add("List").Fill();
        var sheet = panel.AddSheet("Sheet").InMainColumn();
        // A remembered number outside the list is brought to its nearest end: 7 becomes 4, and -1
        // becomes 0.
        var order = Math.Clamp(Preferences.LobbySorting.Value, 0, Orders.Length - 1);
        var sorting = sheet.AddDropdown("Order", [.. Orders.Select(name => Term($"Lobby/Sort{name}"))], order).At(Main - 178, 10, 130, 28);
        // Hooked up after the order was set, so building the page doesn't call the manager.
        sorting.Changed += index => Manager.OnSortingChanged(index);
        sheet.AddReloadButton(() => Manager.ReloadTab()).CentredAt(Main - 26, 24, 28, 28);
        var view = sheet.AddScrollArea("Rows", 5).Fill(8, 42, 8, 36).Settles();

        var foot = sheet.Object.Add("Foot").At(14, -30, Main - 28, 24, fromDown: 1);
        var hide = foot.Add("HideFull").At(0, 0, 200, 24);
        hide.AddText("Name", Term("Lobby/HideFull"), Lettering.Typed).Fill(54, 0, 0, 0).OneLine(Align.Start);
        var hideFull = hide.AddSwitch("Switch", Preferences.LobbyHideFull.On).At(0, 0, Sizes.Switch.X, Sizes.Switch.Y);
        hideFull.Changed += on => Manager.OnHideFullChanged(on);
        AddLegend(foot);

        var fastJoin = AddFastJoin(panel);
        return panel.Add(new LobbyListPanel
        {
            Title = sheet.AddHeading(default), View = view, Notice = sheet.AddNotice(), HideFull = hideFull, Sorting = sorting,
            ShowTools = shown =>
            {
                // The legend is in the foot but not in hide, so it stays when the tools go. The
                // sheet then takes the room of the quick join.
                sorting.Object.Active = hide.Active = fastJoin.Active = shown;
                sheet.InMainColumn(below: shown ? FooterRoom : 0);
            },
        });
    }

    public static MiniLobbyController AddLobbyRow(this IElement list, CompactLobby lobby)
    {
        var tag = list.AddPlate($"Lobby {lobby.Id}").Sized(Main - 34, RowHeight);
        tag.Fill = lobby.Invited ? Palette.ToneNews : Palette.Plate;
        var row = tag.Object.Add(new MiniLobbyController(lobby));
        tag.Pressable().Clicked += row.OnClick;

        // An invitation has the Decline pill 250 from the right edge, so its name gets 190 instead
        // of 280.
        tag.AddText("Name", Literal(lobby.Name).Slanted(lobby.Invited), Lettering.PanelName).At(14, 6, lobby.Invited ? 190 : 280, 18).OneLine(Align.Start);
        tag.AddText("Kind", lobby.Kind(), Lettering.Note, Palette.TextSoft).At(14, 24, 52, 14).OneLine(Align.Start);
        tag.AddRow("Marks", LobbyMarks.Gap).At(69, 23, 130, LobbyMarks.Size).Object.ShowMarks(lobby);
        // Counted from the right edge: the third seat has index 2 and starts at -156 + 48 = -108.
        // Six seats end 12 before the edge; a seventh would reach 12 beyond it.
        foreach (var (seat, id) in lobby.Slots.Index())
            tag.AddSeat($"Seat {seat + 1}", LobbySeating.GetSlotState(id)).At(-156 + seat * SeatWidth, 6, SeatWidth, 32, from: 1);
        if (lobby.Invited)
            tag.AddPill("Decline", Term("Lobby/Decline"), "close").At(-250, 8.5f, 86, Sizes.Button, from: 1).Clicked += row.OnDeclineClicked;
        return row;
    }

    /// <summary>
    /// The state's number picks the picture, so a new SlotState needs an entry in SeatPictures, or
    /// the lookup throws.
    /// </summary>
    static Image AddSeat(this IElement parent, string name, SlotState state) => parent.AddImage(name, "menus/seat-" + SeatPictures[(int)state]);

    static void AddLegend(SceneObject foot)
    {
        var legend = foot.AddRow("Legend", 4).Fill(200, 0, -6, 0);
        (legend.Align, legend.AlignDown) = (Align.End, Align.Middle);
        foreach (var (seat, term) in Legend)
        {
            legend.AddSeat("Seat", seat).Sized(16.5f, 22);
            legend.AddText("Word", Term(term), Lettering.Note, Palette.TextSoft).OneLine(Align.Start)
                .InEachLanguage(word => word.Sized(word.PreferredSize.X + 8, 22));
        }
    }

    static SceneObject AddFastJoin(SceneObject panel)
    {
        var sheet = panel.AddSheet("FastJoin").At(Left, -Foot - Footer, Main, Footer, fromDown: 1);
        sheet.AddText("How", Term("Lobby/FastJoinHow"), Lettering.Note, Palette.TextSoft).CentredAt(62, 12, 116, 14).OneLine();
        var games = sheet.AddCounter("Games", 1, min: 1, max: korvoConstants.MaxOpenGames).At(16, 22.5f, 92, Sizes.RoundButton);
        var create = sheet.AddSwitch("AlsoCreate").At(132, 16, Sizes.Switch.X, Sizes.Switch.Y);
        sheet.AddText("Also", Term("Lobby/FastJoinAlsoCreate"), Lettering.Typed).At(186, 0, 146, Footer).Align = Align.Start;
        // Both values are read at the click, which doesn't wait for the join to end.
        sheet.AddGoldPill("Join", Term("Lobby/FastJoin")).At(Main - 146, 12, 132, 32).OnClick(() => _ = Manager.FastJoin(games.Value, create.On))
            .Object.Find<Text>("Label").In(Lettering.Subheading);
        return sheet.Object;
    }
}
