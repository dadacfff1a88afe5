/*
 * Builds the strip of one tournament among the running games. AddRunningTournament fills the upper
 * half with name, places and state, and ends it with reply pills while an invitation waits, or
 * else with a pill that opens the tournament. If the player has a game in it, a dashed line and
 * that game's row follow in a lower half of the same size. An answer goes through Reply, which
 * sends it and then loads the list again. The strip itself is not altered by an answer here.
 */
using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Client.Online;

/// <summary>The strip of a tournament. Its head opens it; the player's own game stands below.</summary>
static class RunningTournamentLayout
{
    /// <summary>
    /// Everything is read from the entry once, while the strip is built; later changes of the entry
    /// don't reach it.
    /// </summary>
    public static void AddRunningTournament(this SceneObject place, TournamentEntry entry)
    {
        var (tournament, user) = (entry.Tournament, OnlinePlayManager.User);
        var game = entry.GameOf(user);
        var strip = place.AddStrip("Strip").Fill();
        strip.Object.Add<DrawnOnce>();
        // The tone follows the tournament, the waiting mark the player's game. Without a game
        // there is nothing urgent, so the mark stays off.
        strip.ShowTone(entry.WaitsFor(user) ? Palette.ToneNews : Palette.Paper, waits: game != null && RunningGameLayout.IsUrgent(game));

        var head = AddHalf(strip, "Head", 0);
        head.AddPlaque().AddIcon("Icon", "trophy").Centred(34, 34);
        AddLines(head, "Name", RunningGameLayout.WordsLeft, 200, Literal(tournament.Name), Lettering.Heading, Palette.Text,
            Words.Join(" · ", Term("Matchmaking/KnockoutTournament"), Term("Matchmaking/2PlayerGames")));
        head.AddIcon("People", "friend").CentredAt(300, 37, 24, 24);
        head.AddText("Players", Literal($"{entry.Accepted} / {entry.Places}"), Lettering.Heading).At(318, 0, 100, Strips.Height).OneLine(Align.Start);
        // A state without a case of its own takes the plain text colour. Its words come from its
        // name, so each state needs a term under "Matchmaking/".
        var colour = tournament.CompetitionState switch
        {
            CompetitionState.Open => Palette.FrostDeep,
            CompetitionState.Ended => Palette.Gain,
            _ => Palette.Text,
        };
        // With no rounds the note names the least number of players instead. Otherwise it takes
        // the rounds listed so far and the entry's count: 2 listed and a count of 4 give the term
        // 2 and 4.
        AddLines(head, "State", 440, 190, Term("Matchmaking/" + tournament.CompetitionState), Lettering.PanelName, colour,
            entry.Rounds == 0 ? Term("Tournament/TooFew", tournament.MinPlayerCount) : Term("Matchmaking/RoundOf", tournament.Rounds.Count, entry.Rounds));

        head.Pressable().Clicked += Open;
        // The head opens the tournament in both cases, so somebody invited can look at it before
        // answering.
        if (entry.WaitsFor(user))
            head.AddReplyPills(accept => _ = Reply(tournament.Id, accept));
        else
            head.AddFlatPill("Show", Term("Running/Show"), "view").InLine(0.5f).Clicked += Open;
        if (game == null)
            return;
        // The line is inset by 11 at both ends, hence the 22. The path repeats that width, so the
        // two must change together.
        strip.AddShape("Line", Color.Clear).At(11, Strips.Height, Signposts.Wide - 22, 1)
            .With(line => (line.Path, line.Line, line.Dashes, line.CatchesPointer) = ($"M0 0H{Signposts.Wide - 22}", Palette.Line, [4, 4], false));
        AddHalf(strip, "Game", Strips.Height).AddGameRow(game);

        void Open() => OnlinePlayManager.Server!.OpenTournament(tournament);
    }

    /// <summary>
    /// The list is asked for only after the sending has been awaited, so that it can already
    /// reflect the answer.
    /// </summary>
    static async Promise Reply(Guid tournamentId, bool accept)
    {
        // An invitation that has lapsed is refused, and then the list is out of date.
        await RunningGame.Sent(OnlinePlayManager.Server!.ReplyToTournament(tournamentId, accept));
        await OnlinePlayManager.Instance.GetOnlineGames();
    }

    static Shape AddHalf(Shape strip, string name, float y) =>
        strip.AddShape(name, Color.Clear).At(0, y, Signposts.Wide, Strips.Height).With(half => half.Radius = Strips.Round);

    /// <summary>
    /// The title takes 16 to 38 and the note 39 to 55, so they don't overlap. The suffix keeps
    /// their names apart within one head, as in "State" and "StateNote".
    /// </summary>
    static void AddLines(IElement head, string name, float x, float width, Words title, Letters letters, Color colour, Words below)
    {
        head.AddText(name, title, letters, colour).At(x, 16, width, 22).OneLine(Align.Start);
        head.AddText(name + "Note", below, Lettering.Remark, Palette.TextSoft).At(x, 39, width, 16).OneLine(Align.Start);
    }
}
