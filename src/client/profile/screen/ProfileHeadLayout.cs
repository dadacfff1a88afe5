/*
 * Builds the objects of the head at fixed places and hands them to a new ProfileHead, which fills
 * them later. AddProfileHead lays out everything, with AddGrapes, AddName, AddLine and InLine for
 * the parts that repeat or need several steps. The parts for the own account and those for
 * another's share the same places at the right, and ProfileHead shows one set or the other.
 * NameBand then runs each frame and switches the name between its look at rest and its look while
 * typing.
 */
namespace Vineyard.Client.Profile;

/// <summary>The pergola, the picture in the frame of its rank, the name on a band, the rank at the left, two pills at the right.</summary>
static class ProfileHeadLayout
{
    const float Left = Signposts.Left, Right = Left + Signposts.Wide, Middle = Left + Signposts.Wide / 2, PillWidth = 164;
    const int Pairs = 5, LongestName = 24;

    public static ProfileHead AddProfileHead(this SceneObject parent)
    {
        var head = parent.Add("Head").Fill();
        // Both posts are 14 wide and stand 14 in from their edge: one begins at Left + 14, the
        // other at Right - 28. The third number is the room left free on the right, hence the
        // subtraction from the canvas width.
        foreach (var x in (float[])[Left + 14, Right - 28])
            head.AddShape("Post", Palette.Wood).Fill(x, 4, Sizes.Canvas.X - x - 14, Sizes.MenuBar - 4)
                .With(post => (post.Radius, post.Line, post.LineWidth, post.CatchesPointer) = (3, Palette.Ink, 1.4f, false));
        // The list must run from the middle outwards, since ShowResults colours the first pairs in
        // it.
        var ornaments = Enumerable.Range(0, Pairs).Select(pair => (Image[])[AddGrapes(head, "left", -1, pair), AddGrapes(head, "right", 1, pair)]).ToList();
        head.AddImage("Pergola", "menus/pergola").At(Left, 2, Signposts.Wide, 40);

        var avatar = head.AddAvatarElement().CentredAt(Middle, 72, 88, 88);
        var frame = head.AddImage("Frame").At(Middle - 60, 12, 120, 120);
        var twigs = (Left: head.AddImage("Left").At(Middle - 170, 114, 80, 40), Right: head.AddImage("Right").At(Middle + 90, 114, 80, 40));
        var marks = (head.AddImage("Badge").CentredAt(Middle - 48, 104, 26, 26), head.AddImage("Corner").CentredAt(Middle - 44, 34, 26, 26));
        var picture = head.AddRoundButton("ChangePicture", "edit").CentredAt(Middle + 48, 104, 23, 23).WithTooltip(Term("Profile/ChangePicture"))
            .OnClick(ProfileManagerBase.ShowProfilePicPicker);
        var (name, pencil) = AddName(head);

        var rank = head.AddStrip("Rank").At(Left, 84, 196, Strips.Height);
        var lines = rank.AddColumn("Lines").Fill(76, 0, 6, 0);
        (lines.Stretches, lines.AlignDown) = (true, Align.Middle);

        var account = head.AddPill("Account", Term("Account/Menu"), "settings").InLine(0).OnClick(ProfileManagerBase.AccountManagementClicked);
        var logOut = head.AddPill("LogOut", Term("Account/LogOut"), "exit").InLine(1).OnClick(ProfileManagerBase.AskToLogOut);
        var back = head.AddPill("BackToOwn", Term("Profile/BackToOwn")).InLine(1).OnClick(() => ProfileManagerBase.Instance.LoadOwnProfile());
        // The avatar is 24 wide around 16 and so reaches from 4 to 28; the label begins at 34 to
        // stay clear of it. ProfileHead.Show finds this avatar under the button and gives it the
        // player's own picture.
        back.Object.Find<Text>("Label").Fill(34, 0, 8, 0).OneLine(Align.Start).Fitted().Object.Parent!.AddAvatarElement().CentredAt(16, 15, 24, 24);

        return head.Add(new ProfileHead
        {
            Avatar = avatar,
            NameField = name,
            Friendship = head.AddFriendButtons(PillWidth, onSheet: false).At(Right - PillWidth, 90, PillWidth, FriendButtonsLayout.Height),
            Marks = marks,
            Rank = (rank.AddImage("Sign").At(8, 7, 60, 60), frame, twigs.Left, twigs.Right),
            RankName = AddLine(lines, "Title", Lettering.Subheading, Palette.Text),
            Rating = AddLine(lines, "Rating", Lettering.Typed, Palette.TextSoft),
            Seen = AddLine(lines, "Seen", Lettering.Note, Palette.TextSoft),
            Ornaments = ornaments,
            OnlyOwn = [picture.Object, pencil.Object, account.Object, logOut.Object],
            BackToOwn = back,
        });
    }

    /// <summary>
    /// The distance is that of the centre, and 21 is half the width of 42. Pair 0 is centred 92
    /// from the middle, pair 4 at 92 + 4 * 57 = 320, mirrored by the direction.
    /// </summary>
    static Image AddGrapes(SceneObject head, string side, int direction, int pair) =>
        head.AddImage($"Grapes {side} {pair}", "menus/ornament-" + side).At(Middle + direction * (92 + pair * 57) - 21, 17, 42, 45.5f);

    static (InputField Field, Image Pencil) AddName(SceneObject head)
    {
        var band = head.AddShape("Name", Palette.Paper).At(Middle - 92, 126, 184, 32);
        band.Radius = Radius.Pill;
        band.Shadows = Shadows.Button;
        band.LineWidth = Stroke.Usable;
        band.LineInside = true;
        // The band is 184 wide, so the room for typing ends at 156, just before the pencil, which
        // begins at 158.5. The clip cuts off a longer text there.
        var room = band.Object.Add("Room").Fill(14, 0, 28, 0);
        room.Add<Clip>();
        var field = new InputField
        {
            Label = room.AddText("Text", default, Lettering.Question).Fill(2, 0, 2, 0), MaxLength = LongestName, Colors = StateColors.None,
        };
        // A field writes from the left. At rest the name stands in the middle, and has room whatever its length.
        var atRest = band.AddText("Shown", default, Lettering.Question).Fill(27, 0, 27, 0).OneLine();
        var pencil = band.AddIcon("Pencil", "edit", Palette.TextSoft).CentredAt(165, 16, 13, 13).WithTooltip(Term("Profile/ChangeName"));
        pencil.CatchesPointer = true;
        band.Object.Add(field);
        band.Object.Add(new NameBand(field, band, room, atRest));
        return (field, pencil);
    }

    static Text AddLine(Stack lines, string name, Letters letters, Color colour) =>
        lines.AddText(name, default, letters, colour).Sized(0, 18.5f).OneLine(Align.Start).Fitted();

    static Button InLine(this Button pill, int line) => pill.At(Right - PillWidth, 90 + line * 38, PillWidth, FriendButtonsLayout.Height).IconBesideWords();

    sealed class NameBand(InputField field, Shape band, SceneObject room, Text atRest) : Component
    {
        /// <summary>
        /// The text last copied to the name at rest. Comparing it each frame also catches names set
        /// without an event, and spares setting the words when nothing has changed.
        /// </summary>
        string? shown;

        protected override void EndOfFrame()
        {
            // The room holds the label that the field writes to, so it is faded and not
            // deactivated. Only one of the two texts is seen at a time.
            room.Faded(field.Typing ? 1 : 0);
            atRest.Object.Active = !field.Typing;
            if (shown != field.Content)
            {
                atRest.Words = Literal(shown = field.Content);
                atRest.Whole();
            }
            band.Line = field.Typing || field.State == WidgetState.Selected ? Palette.Ink2 : (Fill?)null;
        }
    }
}
