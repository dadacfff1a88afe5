/*
 * Builds the page of an open tournament: the sheet of places in the main column, the friends
 * beside it, and the buttons at the foot. The controls are handed to a TournamentParticipants,
 * which fills and shows them, while the clicks go to TournamentManager. AddPlaces, OnPlace and
 * AsPlace hold the grid's measures, and TournamentParticipants uses them on each redraw, so that
 * rows and empty places match.
 */
namespace Vineyard.Client.Online;

static class TournamentParticipantsLayout
{
    const float Top = Signposts.Top + 14, Width = 229, Height = 43, Gap = 6;

    /// <summary>
    /// Read inside the click handlers, not while the page is built: the manager requires the
    /// finished participants and can't exist before them.
    /// </summary>
    static TournamentManager Manager => TournamentManager.Instance;

    public static TournamentParticipants AddTournamentParticipants(this IElement desk)
    {
        var view = desk.Object.Add("OpenTournament").Fill().Hidden();
        for (var i = 0; i < 3; i++)
            view.AddImage("Bunting", "menus/bunting").At(Signposts.Left + i * 252, 0, 252, 34);
        var places = view.AddSheet("Participants").InMainColumn(Top);
        var friends = view.AddSheet("Friends").InSideColumn(Top, below: 94);
        places.AddHeading(Term("Tournament/Participants"));

        var participants = view.Add(new TournamentParticipants
        {
            Count = places.AddProgress("Count", 0, 0).At(-136, 11, 120, 24, from: 1).OneLine(Align.End),
            Places = places.AddScrollArea("List").Fill(8, 42, 2, 8).With(AsSupply),
            FriendsTitle = friends.AddHeading(default),
            Friends = friends.AddScrollArea("List", Gap).Fill(7, 42, 1, 40).With(AsSupply),
            NoFriendsInfo = friends.AddText("Info", default, Lettering.Paragraph, Palette.TextSoft).Fill(24, 42, 24, 40).With(text => text.Balanced = true),
            Hint = friends.AddText("Hint", Term("Tournament/Hint"), Lettering.Note, Palette.TextSoft).At(16, -40, Signposts.Side - 32, 36, fromDown: 1).Object,
            Buttons = new(
                Start: AddStep("Start", "play").OnClick(() => Manager.OnStartTournamentClicked()).WithTooltip(default),
                Cancel: view.AddPill("CallOff", Term("Tournament/CallOff"), "close").IconBesideWords().Sized(Signposts.Side, 30).AboveFoot(0)
                    .OnClick(() => Manager.OnCallOffClicked()),
                Join: AddStep("Join", "plus").OnClick(() => Manager.OnJoinClicked()).WithTooltip(default),
                Leave: AddStep("Leave", "exit", gold: false).OnClick(() => Manager.OnLeaveClicked()).With(leave => leave.OnlyByStep = true),
                SendInvites: AddStep("SendInvites", "mail").OnClick(() => Manager.OnSendInvitesClicked())),
        });
        // The whole sheet takes the drop, so a row needn't be let go on a particular place.
        places.Object.Add<DropHandler>().OnDropEvent += participants.OnDragToSlots;
        friends.Object.Add<DropHandler>().OnDropEvent += participants.OnDragToFriends;
        return participants;

        // These steps share one spot, which works because Refresh shows only one of them at a
        // time. CallOff lies lower, as the host sees it together with Start.
        Button AddStep(string name, string icon, bool gold = true) =>
            view.AddLargePill(name, Term("Tournament/" + name), icon, Signposts.Side, 40, gold).AboveFoot(42);

        // Whoever is clicked goes to the other list.
        static void AsSupply(ScrollView list) => list.Content.Add<MovesUp>();
    }

    /// <summary>The numbered places, in two columns. Whoever has one lies on it.</summary>
    public static SceneObject AddPlaces(this SceneObject list, int count)
    {
        // Two places to a row, with an odd one starting a row of its own. For 7 places that is 4
        // rows of 49 less the last gap, so 190 high, and 464 wide.
        var places = list.Add("Places").Sized(2 * Width + Gap, (count + 1) / 2 * (Height + Gap) - Gap);
        for (var i = 0; i < count; i++)
        {
            var free = places.AddShape("Place " + (i + 1), Color.Clear).OnPlace(i);
            free.Radius = Radius.Plate + 1;
            free.Line = Palette.Line;
            free.LineWidth = 1.2f;
            free.LineInside = true;
            free.Dashes = [4, 3];
            free.AddText("Label", Words.Join(" ", Term("Matchmaking/Player"), i + 1), Lettering.Tooltip, Palette.TextFaint).Fill();
        }
        return places;
    }

    /// <summary>
    /// Gives only the size. A friend's row is left to its list to position, while a participant's
    /// row goes on to OnPlace.
    /// </summary>
    public static Shape AsPlace(this Shape row) => row.Sized(Width, Height);
    /// <summary>
    /// Counts from 0, left to right and then down: place 3 is in column 1 and row 1, at 235 and 49.
    /// </summary>
    public static Shape OnPlace(this Shape row, int place) => row.At(place % 2 * (Width + Gap), place / 2 * (Height + Gap), Width, Height);
}
