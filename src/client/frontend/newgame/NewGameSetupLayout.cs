/*
 * Builds the page where players are seated before a game, and the pieces that it is made of.
 * AddNewGameSetup lays out the desk and gives the manager an empty list and an empty area for the
 * stalls; AddPoolTag and AddStall make what goes into them. Taps on tags and stalls go to the
 * manager's PlayerClicked and SeatClicked, while drags go through PlayerDragHandler. AddLiftedTag
 * makes the loose tag that the manager flies between pool and stall. Nothing here keeps track of
 * who sits where.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>Six market stalls at the left; at the right those who may be invited, the rules, and Play.</summary>
public static class NewGameSetupLayout
{
    const float SideLeft = 594, SideWidth = 356;

    /// <summary>
    /// Looked up at each tap rather than kept, so the handlers of tags and stalls reach the manager
    /// that is current then.
    /// </summary>
    static NewGameSetupManager Setup => NewGameSetupManager.Instance;

    public static NewGameSetupManager AddNewGameSetup(this SceneObject page)
    {
        var desk = page.Add("Desk").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        desk.AddHeadline("Title", Term("NewGame/WhoPlays"), 32).CentredAt(292, 34, 400, 52);

        var invite = desk.AddSheet("Invite").At(SideLeft, 30, SideWidth, 282);
        invite.AddText("Heading", Term("NewGame/Invite"), Lettering.Heading).At(18, 10, 100, 22).Align = Align.Start;
        var list = invite.AddScrollArea("Pool", 9).Fill(10, 34, 4, 8);

        var friendless = invite.Object.Add("No friends").At(28, 140, SideWidth - 56, 128).Hidden();
        friendless.AddText("Sentence", Term("NewGame/NoFriends"), Lettering.Body).Fill(0, 0, 0, 48).Balanced = true;
        // Unlike the taps on tags and stalls, this handler is bound to the MenuManager that exists
        // while the page is being built.
        friendless.AddPill("Lobbies", Term("MainMenu/Lobbies"), "friend").CentredAt(0, -16, 140, Sizes.Button, from: 0.5f, fromDown: 1).Clicked +=
            MenuManager.Instance.LobbysClicked;

        var rules = desk.AddSheet("Rules").At(SideLeft, 324, SideWidth, 56);
        rules.AddText("Heading", Term("NewGame/Rules"), Lettering.Subheading).At(18, 6, 200, 20).Align = Align.Start;
        rules.AddFlatPill("Change", Term("NewGame/RulesChange")).At(-98, 13, 84, 30, from: 1).Clicked += NewGameSetupManager.OnSettingsClicked;

        var setup = page.Add(new NewGameSetupManager
        {
            PlayerContainer = list,
            Notice = invite.AddNotice().With(notice => notice.Object.AnchoredPosition -= new Vector2(0, 12)),
            Friendless = friendless,
            Hint = invite.AddText("Hint", default, Lettering.Note, Palette.TextSoft).Fill(110, 12, 18, 250).OneLine(Align.End),
            Rules = rules.AddText("Summary", default, Lettering.Remark, Palette.TextSoft).At(18, 25, SideWidth - 122, 24).Fitted()
                .With(summary => summary.Align = Align.Start),
            PlayButton = desk.AddLargePill("Play", Term("NewGame/Play"), "play", SideWidth, 52).At(SideLeft, 393, SideWidth, 52),
            Stalls = desk.Add("Stalls").At(30, 66, 524, 360),
        });
        // Wired after the initializer, since both handlers are methods of the manager that it
        // creates.
        setup.PlayButton.Clicked += setup.PlayClicked;
        setup.PlayButton.Object.Add(new ClickArea(setup.PalePlayClicked));
        return setup;
    }

    public static Button AddPoolTag(this SceneObject list, MenuPlayer player)
    {
        // The first test that holds names the tag: a computer with AIId 2 becomes "Computer 2",
        // and only somebody who is neither the user, a computer nor local is named by the friend's
        // account.
        var name = player.IsUser ? "You" : player.AI ? $"Computer {player.AIId}" : player.Local ? "Guest" : "Friend " + player.FriendInfo?.korvoAccountID;
        var tag = list.AddPerson(name, player.ShownName, player.Note, Awnings.AvatarOf(null)).ShowAvatar(player.Picture);
        tag.AddImage("Sign").CentredAt(-19, 0, 13.5f, 13.5f, 1, 0.5f);
        var drag = tag.Object.Add(new PlayerDragHandler(() => player));
        return tag.Pressable().OnClick(() =>
        {
            // A click that comes while the tag is being dragged is dropped, or the same gesture
            // would both move the player and count as a tap.
            if (!drag.Dragging)
                Setup.PlayerClicked(player);
        });
    }

    /// <summary>
    /// Relies on the image "Sign" that AddPoolTag puts on the tag, so the name has to match in both
    /// methods.
    /// </summary>
    public static void ShowSeated(this SceneObject tag, bool seated) =>
        tag.Find<Image>("Sign").Picture = seated ? Icons.Picture("confirm", Palette.Complete) : Icons.Picture("plus", Palette.TextFaint);

    /// <summary>A tag in the air.</summary>
    public static SceneObject AddLiftedTag(this IElement layer, MenuPlayer player)
    {
        // The caller owns this tag and has to destroy it, as the manager's Fly does when its tween
        // ends.
        var tag = layer.AddPerson("Lifted", player.ShownName, player.Note, Awnings.AvatarOf(null), Color.White).ShowAvatar(player.Picture)
            .Centred(210, Sizes.Tag).Turned(-4);
        tag.Line = Palette.Chosen;
        tag.LineWidth = Stroke.Chosen;
        tag.Shadows = Shadows.CardLifted;
        // Lets the pointer through to what lies beneath, so the tag in the air doesn't cover the
        // stall under it.
        tag.Object.Add(new CanvasGroup { BlocksPointer = false });
        tag.Object.Add<DrawnOnce>();
        return tag.Object;
    }

    /// <summary>
    /// Seats count from 0, in two rows of three. Seat 4 gets column 4 % 3 = 1 and row 4 / 3 = 1, so
    /// it lies at 182, 192 and is named "Seat 5". Six stalls fill the area of 524 by 360 exactly: 2
    /// * 182 + 160 and 192 + 168. A seventh would fall below it.
    /// </summary>
    public static PlayerDropHandler AddStall(this SceneObject stalls, int seat)
    {
        var root = stalls.AddShape($"Seat {seat + 1}", Color.Clear).At(seat % 3 * 182, seat / 3 * 192, 160, 168);
        root.Object.Add<DrawnOnce>();
        var free = root.AddImage("Free", "menus/stall-free").At(8, 22, 144, 108);
        var taken = root.AddImage("Taken", "menus/stall-taken").At(8, 22, 144, 108);
        taken.Object.Add<Clip>();
        var person = taken.AddImage("Person").At(19, 2, 106, 106);
        var glow = root.AddDisc("Glow", Fill.Round(Palette.UsableGlow, Palette.UsableGlow.WithAlpha(0))).CentredAt(80, 80, 130, 100);
        var plus = free.AddShape("Plus", Palette.Paper.WithAlpha(0.75f)).CentredAt(72, 60, 40, 40).With(disc => disc.Ellipse = true);
        plus.AddIcon("Sign", "plus", Palette.WoodDeep).Centred(20, 20);
        // Added after the free and the taken picture, so the stall is drawn in front of whoever
        // stands in it.
        root.AddImage("Stall", "menus/stall").At(-10, 0, 180, 176);

        var colour = PlayerColour.Of(seat);
        root.AddAwning("Awning", colour, hang: 12).At(-7, 0, 174, 20);
        var medal = root.AddShape("Medal", Palette.Paper).CentredAt(80, 10, 17, 17);
        (medal.Ellipse, medal.Line, medal.LineWidth) = (true, Palette.Ink, 1.4f);
        // Has no size of its own and sits at 8.5, the middle of the medal that is 17 wide.
        medal.AddShape("Emblem", colour.Dark).At(8.5f, 8.5f, 0, 0).Scaled(0.8f).Path = colour.EmblemPath;

        var label = root.AddText("Label", default, Lettering.Button, Palette.TextOnDark).At(20, 138, 120, 24);
        (label.Edge, label.EdgeWidth) = (Palette.WoodDeep, 0.12f);
        var card = root.AddNameTag("NameCard").At(12, 137, 136, 25);
        var away = root.AddDisc("Away", Palette.Paper.WithAlpha(0.75f)).CentredAt(134, 42, 20, 20);
        away.AddIcon("Sign", "close", Palette.WoodDeep).Centred(9, 9);

        // The button has no state colours; the handler of StateChanged below shows the state on
        // the small discs instead.
        var button = root.Object.Add(new Button { Colors = StateColors.None });
        root.Object.Add(new FocusRing { Radius = Radius.Place, Distance = 10 });
        var stall = root.Object.Add(new PlayerDropHandler
        {
            SlotIndex = seat,
            Free = [free.Object, label.Object],
            Plus = plus.Object,
            Taken = [taken.Object, card.Object, away.Object],
            Person = person,
            Glow = glow.Object,
            Label = label,
            NameCard = (card.AddText("Name", default, Lettering.Button).OneLine().Fitted(),
                card.AddText("Note", default, Lettering.Label, Palette.TextSoft).Fill(10, 12, 10, 0).OneLine()),
        });
        // Both discs are set whether the stall is free or taken, so the one that comes into view
        // later already has the right fill: see-through at rest or disabled, solid in the other
        // states.
        button.StateChanged += state =>
            away.Fill = plus.Fill = state is WidgetState.Normal or WidgetState.Disabled ? Palette.Paper.WithAlpha(0.75f) : Palette.Paper;
        // Asks for the content when it is needed, because the stall is still empty here and its
        // player changes later. A pool tag, by contrast, hands over the same player each time.
        var drag = root.Object.Add(new PlayerDragHandler(() => stall.Content));
        button.Clicked += () =>
        {
            if (!drag.Dragging)
                Setup.SeatClicked(seat);
        };
        return stall;
    }

    /// <summary>A tag of paper, nailed to the counter at both ends. It is read, not written on.</summary>
    static Shape AddNameTag(this IElement counter, string name)
    {
        var tag = counter.AddShape(name, Palette.Cream);
        // Drawn for exactly 136 by 25, the size that AddStall gives the tag, with 5 cut off each
        // corner. Another size there needs another path here.
        tag.Path = "M5 0H131L136 5V20L131 25H5L0 20V5Z";
        tag.Shadows = Shadows.Token;
        // The nails sit 7 from either end, at 7 and 136 - 7 = 129, and at half the height, 12.5.
        foreach (var x in (float[])[7, 129])
            tag.AddDisc("Nail", Palette.WoodDeep).CentredAt(x, 12.5f, 3, 3);
        return tag;
    }
}
