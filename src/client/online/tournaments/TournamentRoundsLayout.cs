/*
 * Draws the rounds of a started tournament as columns from left to right. AddTournamentRounds
 * makes the scroll area once; AddTrellis then replaces its whole content for each roster: posts
 * and signs first, then the games with a vine from each winner to their seat in the next round,
 * and at last the champion's sheet. TopOf and RowOf turn a game and a seat into heights, so cards
 * and vines agree. They rely on the order within the rounds handed in, which
 * TournamentRounds.Untangled arranges.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Client.Online;

static class TournamentRoundsLayout
{
    /// <summary>
    /// Pitch leaves 39 between columns for the vines, and Closest leaves 8 between the cards of the
    /// fullest column.
    /// </summary>
    const float Margin = 8, Pitch = 199, Width = 160, Height = 72, Closest = 80, Top = 76, Room = 400, Foot = 16, LongestPost = 700;

    public static TournamentRounds AddTournamentRounds(this IElement desk)
    {
        // Starts Margin further left, which Left adds again, so the first column lines up with
        // Signposts.Left.
        var view = desk.AddScrollArea("Rounds").Fill(Signposts.Left - Margin, 0, 0, Sizes.MenuBar).Hidden();
        view.Horizontal = true;
        view.Content.Get<Stack>()!.Margin = 0;
        view.Content.AnchorMax = new(0, 1);
        return view.Object.Add(new TournamentRounds(view));
    }

    /// <summary>A post for each round, also for those to come, with its games; and at the end the winner's sheet.</summary>
    public static SceneObject AddTrellis(this ScrollView view, Roster roster, List<List<Match>> rounds)
    {
        var posts = Math.Max(rounds.Count, new TournamentEntry(roster.Tournament).Rounds);
        // There is a champion only once the tournament has ended and its last round holds exactly
        // one game; otherwise this stays null and no sheet is drawn.
        var champion = roster.Tournament.CompetitionState == CompetitionState.Ended && rounds is [.., [var final]] ? final.GetWinner() : null;
        // The first round sets the height: 8 games need 640, while 4 would need 320 and get the
        // least, 400. With no rounds yet it is 400 too.
        var room = Math.Max(Room, Closest * (rounds.FirstOrDefault()?.Count ?? 0));
        // The champion takes one more column. The content is at least as high as the view, so the
        // posts reach its foot.
        var (width, height) = (Left(champion == null ? posts - 1 : posts) + Width + Signposts.Right - 1, Math.Max(view.Object.Height, Top + room + Foot));
        view.Content.SizeDelta = new(width, height);
        var trellis = view.Content.DestroyAllChildren().Add("Trellis").Sized(width, height);
        // Added before the games, so that posts and vines lie beneath the cards.
        var behind = trellis.Add("Posts").Fill();

        for (var round = 0; round < posts; round++)
        {
            AddPost(behind, Left(round), 54, height);
            var sign = behind.AddPlaque("Round " + (round + 1)).At(Left(round) + 24, 30, Width - 48, 32);
            sign.AddText("Label", Term("Tournament/Round", round + 1), Lettering.Subheading, round < rounds.Count ? Palette.Text : Palette.TextSoft).Fill();
        }
        foreach (var (round, matches) in rounds.Index())
            foreach (var match in matches)
            {
                AddMatch(trellis, roster, match).At(Left(round), TopOf(round, match), Width, Height);
                // A game without a winner yet has no vine.
                if (match.GetWinner() is not { } winner || RowOf(round, winner) is not { } from)
                    continue;
                // From the final the vine runs level into the champion's sheet, which is centred
                // on the same height. Elsewhere it needs the winner's seat in the next round, and
                // is left out while that round or seat isn't there.
                if ((round == rounds.Count - 1 && champion != null ? from : RowOf(round + 1, winner)) is { } to)
                    AddVine(behind, new(Left(round) + Width - 2, from), new(Left(round + 1) + 2, to));
            }
        if (champion != null)
        {
            var top = Top + room / 2 - 100;
            AddPost(behind, Left(posts), top + 4, height);
            AddChampion(trellis, roster.PlayerOf(champion.Id)).At(Left(posts), top, Width, 190);
        }
        return trellis;

        // Every game of a round gets an equal share of the room and stands in its middle. With a
        // room of 400, four games have their middles at 126, 226, 326 and 426, and two games at
        // 176 and 376, halfway between the pairs that feed them.
        float TopOf(int round, Match match) => Top + room * (rounds[round].IndexOf(match) + 0.5f) / rounds[round].Count - Height / 2;

        // The height of the player's row in that round, or null if the round doesn't exist or they
        // have no game in it.
        float? RowOf(int round, Participant player) => rounds.ElementAtOrDefault(round)?.Find(match => match.Participants.Contains(player)) is { } game
            ? TopOf(round, game) + Middle(game.Participants.IndexOf(player)) : null;
    }

    static float Left(int round) => Margin + round * Pitch;
    /// <summary>
    /// Seats 0 and 1 lie at 20 and 52, evenly about the middle of a card that is 72 high.
    /// </summary>
    static float Middle(int seat) => 20 + 32 * seat;

    static Shape AddMatch(SceneObject trellis, Roster roster, Match match)
    {
        var strip = Walkable(trellis.AddStrip("Match " + match.Id));
        var winner = match.GetWinner();
        foreach (var (seat, participant) in match.Participants.Index())
        {
            var (player, won) = (roster.PlayerOf(participant.Id), participant.Equals(winner));
            // TournamentRounds.Init looks for this name, and for "Champion", to scroll to them, so
            // the names must stay in step.
            var row = strip.AddShape("Player " + participant.Id, participant.Id == TournamentManager.Me ? Palette.ToneSelf : Color.Clear)
                .At(4, Middle(seat) - 15.5f, Width - 8, 31).With(plate => plate.Radius = Radius.Plate);
            // Only losers fade; until the game is decided both players stay clear.
            var person = row.Object.Add("Person").Fill().Faded(won || winner == null ? 1 : 0.55f);
            AddFace(person, player).CentredAt(18, 15.5f, 26, 26);
            person.AddText("Name", Literal(player.DisplayName), won ? Lettering.PanelName : Lettering.Option)
                .Fill(38, 0, won ? 28 : 6, 0).OneLine(Align.Start);
            if (won)
                row.AddIcon("Winner", "trophy").CentredAt(-16, 15.5f, 18, 18, from: 1);
        }
        // A lone participant has seat 0, so the note fills the empty seat 1.
        if (match.Participants.Count == 1)
            strip.AddText("Bye", Term("Tournament/FreePlace"), Lettering.Remark, Palette.TextFaint).At(42, Middle(1) - 12, 110, 24).OneLine(Align.Start);
        return strip;
    }

    static Shape AddChampion(SceneObject trellis, IdNamePicTuple player)
    {
        var sheet = Walkable(trellis.AddSheet("Champion"));
        AddFace(sheet, player).CentredAt(Width / 2, 62, 92, 92);
        sheet.AddIcon("Cup", "trophy").CentredAt(Width / 2 + 40, 92, 44, 44);
        sheet.AddText("Words", Term("Tournament/Winner", player.DisplayName), Lettering.SmallQuestion).At(10, 122, Width - 20, 56).Fitted().Balanced = true;
        return sheet;
    }

    static Shape AddFace(IElement parent, IdNamePicTuple player) =>
        parent.AddAvatar("Picture", Awnings.AvatarOf(player.ProfilePic)).ShowAvatar(player.ProfilePic);

    /// <summary>There is nothing to press, but the view follows the keys from game to game.</summary>
    static Shape Walkable(Shape paper)
    {
        paper.Object.Add<DrawnOnce>();
        paper.Object.Add(new Selectable { Colors = StateColors.None });
        paper.Object.Add(new FocusRing { Radius = paper.Radius });
        return paper;
    }

    // The picture stretches only so far. Above it the post is plain wood.
    static void AddPost(SceneObject parent, float left, float top, float foot)
    {
        // With a top of 54 and a foot of 1000 the picture starts at 300, and the pole covers 54 to
        // 324, so that 24 overlap and hide the seam. Up to a foot of 754 no pole is needed.
        var pictured = Math.Max(top, foot - LongestPost);
        if (pictured > top)
            parent.AddShape("Pole", Palette.Wood).At(left + Width / 2 - 8, top, 16, pictured - top + 24)
                .With(pole => (pole.Line, pole.LineWidth, pole.CatchesPointer) = (Palette.Ink, 1.4f, false));
        parent.AddImage("Post", "menus/signpost").At(left + Width / 2 - 10, pictured, 20, Math.Max(440, foot - pictured)).Fit = PictureFit.Stretch;
    }

    static void AddVine(SceneObject parent, Vector2 from, Vector2 to)
    {
        // Heights grow downwards, so the vine climbs when its end has the smaller Y. The box is
        // spanned by absolute sizes, and start and end say at which edge of it the path begins and
        // stops.
        var (size, up) = (Vector2.Abs(to - from), to.Y < from.Y);
        var (start, end) = up ? (size.Y, 0f) : (0, size.Y);
        var vine = parent.Add("Vine").At(from.X, Math.Min(from.Y, to.Y), size.X, size.Y);
        // Both control points keep the height of their own end, so the vine leaves and arrives
        // level. Invariant formatting is needed because a decimal comma from the player's culture
        // would spoil the path.
        var path = FormattableString.Invariant($"M0 {start}C{size.X / 2 + 8} {start} {size.X / 2 - 8} {end} {size.X} {end}");
        // The thinner wood is drawn over the ink, which leaves an outline of 1.3 on either side. A
        // level vine has no height, so its shape gets at least 1.
        foreach (var (colour, thickness) in new[] { (Palette.Ink, 6), (Palette.Wood, 3.4f) })
            vine.AddShape("Stem", Color.Clear).At(0, 0, size.X, Math.Max(1, size.Y))
                .With(stem => (stem.Path, stem.Line, stem.LineWidth, stem.CatchesPointer) = (path, colour, thickness, false));
        // Mirrors the leaves' offsets and angles, so they sit alike on climbing and falling vines.
        var side = up ? -1 : 1;
        vine.AddImage("Leaf", "menus/leaf").CentredAt(8 * side, -5, 22, 21, 0.5f, 0.5f).Object.Angle = -62 * side;
        vine.AddImage("Leaf", "menus/leaf").CentredAt(-8 * side, 8, 18, 17, 0.5f, 0.5f).Object.Angle = 96 * side;
    }
}
