/*
 * Builds the lobbies page: a desk with its signpost, the panels, the side sheet and a cover for
 * waiting, all handed to one LobbysManager. The controls are made before that manager is, so their
 * handlers go through Manager when they fire and not through a captured reference. From then on
 * the manager decides which panels are seen; the code here only passes clicks and changes on to
 * it.
 */
using Vineyard.Client.Menus;
using static Vineyard.Client.Look.Signposts;

namespace Vineyard.Client.Online;

/// <summary>The place "Lobbies": a signpost, and the panels of which each sign shows some.</summary>
public static class LobbiesLayout
{
    /// <summary>A low sheet at the foot of a column, and what it takes from the sheet above.</summary>
    public const float Footer = 56, FooterRoom = Footer + 10;

    /// <summary>
    /// Name serves twice: as the sign's own name and as the end of its term, so "Mine" needs a text
    /// under "Lobby/TabMine".
    /// </summary>
    static readonly (LobbysManager.Tab Tab, string Name, string Icon)[] Signs =
    [
        (LobbysManager.Tab.GlobalChat,   "Chat",   "chat"),
        (LobbysManager.Tab.BrowseLobbys, "Browse", "search"),
        (LobbysManager.Tab.CreateLobby,  "Create", "plus"),
        (LobbysManager.Tab.MyLobbys,     "Mine",   "friend"),
    ];

    /// <summary>
    /// Read anew at each use, since at the time the handlers are attached there may be no instance
    /// yet.
    /// </summary>
    static LobbysManager Manager => LobbysManager.Instance;

    public static LobbysManager AddLobbies(this SceneObject page)
    {
        var desk = page.AddDesk();
        // Behind all else, so that it takes no keys from it.
        desk.Add("Keys").Add(new Modal { IsOpen = () => Manager.CurrentLobby != null, Cancel = () => Manager.ReloadTab(), PassesKeys = true });
        var post = desk.AddSignpost(Term("Lobby/Title"), "lobbies");
        var panels = desk.Add("Panels").Fill();

        var chat = panels.Add("GlobalChat").Fill();
        var talk = chat.AddSheet("Sheet").InMainColumn();
        talk.AddHeading(Term("Lobby/TabChat"));
        var list = panels.AddLobbyList();
        var form = panels.AddCreateLobbyForm();
        var table = panels.AddLobbyPanel(menus: page.In(Layer.GameMenu));

        var side = panels.AddSheet("Side");
        var choice = side.AddChoice("Choice", [Term("Lobby/Settings"), Term("Lobby/InvitePlayers")]).At(10, 10, Side - 20, Sizes.Button);
        // Index 1 is the second label above, the invitations. LobbySideSheet.Show sets the same
        // indices, so a change of order has to be made in both places.
        choice.Changed += chosen => Manager.ShowInvites(chosen == 1);
        var players = side.AddLobbyPlayerList();
        var settings = side.AddLobbySettings();

        // The initializer runs from top to bottom before page.Add does, so signs, notice, switch
        // and cover exist by the time the manager joins the page.
        return page.Add(new LobbysManager
        {
            Signs = [.. Signs.Select(sign => AddSign(post, sign.Tab, sign.Name, sign.Icon))],
            Notice = desk.Add("Paper").InWideColumn().AddNoticeSheet(),
            GlobalChatPanel = chat,
            GlobalChat = talk.AddChat("Talk", Term("Chat/WriteAll")).Fill(12, 44, 12, 12),
            LookingForGame = AddLookingForGame(chat),
            List = list,
            Form = form,
            Table = table,
            Side = new(side, side.AddHeading(default), choice, players.Object, settings.Object),
            Players = players,
            Settings = settings,
            Cover = AddCover(desk, panels),
        });
    }

    public static Button AddReloadButton(this IElement parent, Action reload) =>
        parent.AddRoundButton("Reload", "reload", flat: true).WithTooltip(Term("Lobby/Reload")).OnClick(reload);

    static Sign AddSign(Signpost post, LobbysManager.Tab tab, string name, string icon)
    {
        var sign = post.AddSign(name, Term($"Lobby/Tab{name}"), icon);
        // The open sign answers too: it leads from a lobby back to its list.
        sign.Group!.MayBeEmpty = true;
        // A press on a closed sign arrives with on true. A press on the open one switches it off
        // and leaves none on, which loads its tab again. A sign that goes off because another came
        // on is passed over, or its old tab would be asked for as well.
        sign.Changed += on =>
        {
            if (on || !sign.Group.AnyOn)
                Manager.GoToTab(tab);
        };
        return sign;
    }

    static Switch AddLookingForGame(SceneObject panel)
    {
        // Measured from the bottom edge: the sheet starts Foot + 56 above it and, being 56 high,
        // ends at Foot.
        var sheet = panel.AddSheet("Looking").At(SideLeft, -Foot - Footer, Side, Footer, fromDown: 1);
        sheet.AddText("Name", Term("Lobby/LookingForGame"), Lettering.PanelName).At(14, 6, 176, 18).OneLine(Align.Start);
        sheet.AddText("Note", Term("Lobby/LookingForGameInfo"), Lettering.Note, Palette.TextSoft).At(14, 23, 172, 26).Align = Align.Start;
        return sheet.AddSwitch("Switch").AtRightEnd(12).With(looking => looking.Changed += on => Manager.OnLookingForGameChanged(on));
    }

    /// <summary>
    /// The modal sits on the cover's own object and so is active just while the cover is.
    /// Cancelling then leads back through the menus, which lets the player leave without waiting
    /// for the answer.
    /// </summary>
    static LoadingCover AddCover(SceneObject desk, SceneObject panels) =>
        LoadingCover.AddTo(desk, panels).With(cover => cover.Object.Add(new Modal { Cancel = () => MenuManager.Instance.Back() }));
}
