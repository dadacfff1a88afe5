/*
 * Checks what the page of running games lists and which calls its buttons make, with a scripted
 * server answering. A test first fills `server.Games` or sets `GamesAnswer`, `Refusal` or
 * `OlderGamesOf`, then opens the page through the visit, and last compares the listed ids, the
 * texts and `server.Calls`. Server and visit are made anew for each test, but `Preferences` are
 * static and outlive it, so the constructor sets the remembered filter.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Settings;
using Vineyard.Client.Tests.Menus;
using static Vineyard.Client.Tests.Menus.ScriptedServer;
using static Vineyard.Client.Tests.Visit;

namespace Vineyard.Client.Tests.Online;

public sealed class RunningGamesTests : IDisposable
{
    readonly ScriptedServer server = new();
    readonly Visit visit;

    public RunningGamesTests()
    {
        visit = new(server);
        Preferences.RunningGamesFilter.Value = (int)GamesFilter.Casual;
    }

    public void Dispose() => visit.Dispose();

    /// <summary>
    /// The groups stand as I, EACB, L, T, and the filter only moves its own group to the front:
    /// value 2 gives L, then IEACB, then T, and value 4 moves nothing. Among the online games the
    /// ended E leads, then A and C, where it is my turn, then B. X, ended but sent among the
    /// running games, and S must be missing.
    /// </summary>
    [Theory]
    [InlineData(0, "EACBILT")]
    [InlineData(1, "IEACBLT")]
    [InlineData(2, "LIEACBT")]
    [InlineData(3, "TIEACBL")]
    [InlineData(4, "IEACBLT")]
    public void TheRememberedSignsGamesComeFirstAndOfThoseThePlayersTurns(int filter, string order)
    {
        var games = "ABCEILXS".ToDictionary(name => name, name => server.Game(name is 'A' or 'C' ? Me : Rival, ended: name is 'E' or 'X'));
        games['S'].Players!.RemoveAt(0);        // a stranger's game
        var reply = new MyGamesCompactReplySignal([.. "ABXSC".Select(name => games[name])], [games['I']], [games['E']], default);
        var entries = ListEntry.InOrder((GamesFilter)filter, Me, [new(games['L'], "L")], reply, new([Tournament(2)], null));
        Assert.Equal(order, string.Concat(entries.Select(entry => entry is TournamentEntry ? 'T' : games.Single(game => game.Value.Id == entry.Id).Key)));
    }

    /// <summary>
    /// The first opening waits on `late`, the second is refused at once. When `late` is answered
    /// afterwards with a game, `Single` still has to find only the saved one, and the refusal has
    /// to stay in the sentence.
    /// </summary>
    [Fact]
    public void ARefusalLeavesTheSavedGamesAndALateAnswerIsDropped()
    {
        var (saved, late) = (Save(), new TaskCompletionSource<MyGamesCompactReplySignal>());
        server.GamesAnswer = late.Task;
        Menu.RunningClicked();
        server.GamesAnswer = Task.FromException<MyGamesCompactReplySignal>(new ServerException("Not today.", CallFate.Refused));
        visit.OpenRunning().Host.Until(() => Listed.Any(), seconds: 1000);
        late.SetResult(new([server.Game(Me)], [], [], default));
        visit.Host.Run(1);
        Assert.Equal((saved, "Not today."), (Listed.Single(), visit.Read("Running/Sentence")));
    }

    [Fact]
    public void DamagedRecordsHideNeitherTheOthersNorTheSavedGames()
    {
        var (saved, whole, seatless, nameless, unclear) = (Save(), server.Game(Me), server.Game(Me), server.Game(Me), server.Game(Me));
        seatless.CurrentPlayers = null!;
        nameless.Players![1] = null!;
        unclear.PlayerDueTimes = null!;
        // Bad records stand on both sides of `whole`, so reading must neither stop at the first of
        // them nor drop what follows.
        server.Games.RunningGames!.AddRange([seatless, null!, whole, nameless, unclear]);
        Preferences.RunningGamesFilter.Value = (int)GamesFilter.Casual;
        visit.OpenRunning().Host.Until(() => Listed.Count() > 1, seconds: 1000);
        Assert.Equal([whole.Id, saved], Listed);
        Assert.Single(visit.Host.FindAll("Strip/Open"));
    }

    [Fact]
    public void TheGamesCanBeLoadedAgainWhileTheServerIsSilent()
    {
        Preferences.RunningGamesFilter.Value = (int)GamesFilter.Casual;
        server.GamesAnswer = new TaskCompletionSource<MyGamesCompactReplySignal>().Task;
        Menu.RunningClicked();
        visit.Host.Run(6);
        // Without a scripted answer the server replies from `Games` again. The first request is
        // still open, so Reload must not wait for it.
        server.GamesAnswer = null;
        server.Games.RunningGames!.Add(server.Game(Me));
        visit.Click("Tools/Reload");
        Assert.Single(Listed);
    }

    /// <summary>
    /// 303 seconds are 5:03, hence 26:05:03, and 125 hours are not folded into days. Zero still
    /// counts as in time, while 0.001 hours less, 3.6 seconds, is late. Victory takes the place of
    /// Surrender only if the late player is the rival.
    /// </summary>
    [Theory]
    [InlineData(true,  26 + 303 / 3600.0, "26:05:03",    "Surrender")]
    [InlineData(false, 125,               "125:00:00",   "Surrender")]
    [InlineData(false, 0,                 "00:00:00",    "Surrender")]
    [InlineData(true,  -0.001,            "Out of time", "Surrender")]
    [InlineData(false, -0.001,            "Out of time", "Victory")]
    public void TheClockCountsBeyondADayAndOnlyALateRivalCanBeSentAway(bool mine, double hours, string shown, string button)
    {
        // The extra 0.36 milliseconds keep the case of zero above the limit and are too small to
        // lift -0.001 over it.
        server.Games.RunningGames!.Add(server.Game(mine ? Me : Rival, hours + 1e-7));
        Assert.Equal(shown, visit.OpenRunning().Read("Clock/Time"));
        Assert.Equal([button], ((string[])["Surrender", "Victory"]).Where(name => visit.Host.FindAll("Strip/" + name).Count > 0));
    }

    [Fact]
    public void AGameLeavesTheListOnlyWhenTheServerHasAgreed()
    {
        server.Games.RunningGames!.Add(server.Game(Rival, hoursLeft: -1));
        visit.OpenRunning();
        server.Refusal = new ServerException("Too early.", CallFate.Refused);
        visit.Click("Strip/Victory", "YesNoPanel/Yes");
        Assert.Equal(("Too early.", 1), (Message, Listed.Count()));

        server.Refusal = null;
        server.Calls.Clear();
        // The message of the refused attempt is closed first. A second question follows the Yes
        // and is answered with No; the three calls must then have gone out in this order.
        visit.Click("MessageBox/Button", "Strip/Victory", "YesNoPanel/Yes", "YesNoPanel/No");
        Assert.Equal(["EndGameBecauseOfDueTime", "ArchiveGame", "RemoveReplayFromAccount"], server.Calls);
        Assert.Empty(Listed);
    }

    [Fact]
    public void WhetherMissedMovesAreShownIsRemembered()
    {
        visit.OpenRunning().Click("Replay/Switch");
        Assert.False(Preferences.WatchReplay.On);
    }

    [Fact]
    public void OlderEndedGamesComeOnDemandBehindTheNewest()
    {
        var (hundred, older, running) = (Ended(100), Ended(1), server.Game(Me));
        server.Games.UnarchivedEndedGames!.AddRange(hundred);
        server.Games.RunningGames!.Add(running);
        // Gives out the older game only if asked with the id of the last of the hundred, so a
        // request from any other point makes the final comparison fail.
        server.OlderGamesOf = last => last == hundred[^1].Id ? older : [];
        visit.OpenRunning();
        // `Guid.Empty` is the id of the row with the Older button, which disappears once the older
        // game is loaded.
        Assert.Equal([.. hundred.Select(game => game.Id), Guid.Empty, running.Id], Listed);

        // Position 0 is the lower end of the list, where that row lies behind a hundred games.
        visit.Host.Find("Running/Games").Get<ScrollView>()!.VerticalPosition = 0;
        visit.Host.Run(1);
        visit.Click("OlderGames/Older");
        Assert.Equal([.. hundred.Concat(older).Select(game => game.Id), running.Id], Listed);

        List<CompactGame> Ended(int count) => [.. Enumerable.Range(0, count).Select(_ => server.Game(Rival, ended: true))];
    }

    [Fact]
    public void SignsCountTheirGamesAndTournamentsShowTheirRounds()
    {
        server.Games.RunningGames!.AddRange([server.Game(Me), server.Game(Rival), server.Game(Rival, -1)]);
        server.Games.Invites!.Add(server.Game(Rival));
        server.Games.UnarchivedEndedGames!.Add(server.Game(Rival, ended: true));
        server.Tournaments.AddRange([Tournament(5, ParticipantState.Accepted), Tournament(1, ParticipantState.Invited), Tournament(8)]);
        server.Tournaments[0].CompetitionState = CompetitionState.Running;
        server.Tournaments[0].Rounds.Add(new() { Matches = [new([new(Me, ParticipantState.Accepted)], null) { CompactGame = server.Game(Me) }] });

        visit.OpenRunning();
        Assert.Equal(["5/", "1", "2/", "1"],
            [.. ((string[])["Casual", "Tournaments"]).SelectMany(sign => new[] { visit.Read(sign + "/Count"), visit.Read(sign + "/Number") })]);
        var host = visit.Click("Signpost/Tournaments").Host;
        // Six accepted players need three rounds, 6 to 3 to 2 to 1, and so do eight. The second
        // tournament has one accepted player, since my invitation does not count, and so falls
        // short of its minimum of 2.
        Assert.Equal(["Round 1 of 3", "It can start with 2 players.", "Round 0 of 3"], host.FindAll("Head/StateNote").Select(note => note.Get<Text>()!.Content));
        Assert.Equal(["6 / 6", "1 / 16", "8 / 16"], host.FindAll("Head/Players").Select(note => note.Get<Text>()!.Content));
        Assert.Single(host.FindAll("Strip/Game"));
        Assert.DoesNotContain(host.Stage.Root.AllBelow<Text>(), text => text.IsCut);
    }

    [Fact]
    public void TheBookmarkHidesNoWordInAnyLanguage()
    {
        var game = server.Game(Rival);
        server.Games.RunningGames!.Add(game);
        Menu.RunningClicked(game.Id);
        visit.AwaitList();
        var (state, bookmark) = (visit.Host.Find("Strip/State").Get<Text>()!, visit.Host.Find("Strip/Bookmark"));
        foreach (var language in new[] { "de", "fr", "en" })
        {
            OptionsManager.Instance.ToggleLanguage(language);
            visit.Host.Run(0.5);
            Assert.False(state.IsShortened);
            // The left corner of the text object plus the right end of its words is where the
            // words stop.
            Assert.InRange(state.Object.Corner(0, 0).X + state.Area.Right, 0, bookmark.Corner(0, 0).X);
        }
    }

    /// <summary>
    /// `others` is the number of accepted strangers; `own` adds me in that state, and null leaves
    /// me out. The group is cleared first so that it holds exactly these, whatever its constructor
    /// has put in.
    /// </summary>
    static KoTournament Tournament(int others, ParticipantState? own = null)
    {
        var group = new PlayGroup(Guid.NewGuid(), Rival, 16, PlayGroupAccessMode.Public);
        group.Participants.Clear();
        group.Participants.UnionWith(Enumerable.Range(0, others).Select(_ => new Participant(Guid.NewGuid(), ParticipantState.Accepted)));
        if (own is { } state)
            group.Participants.Add(new(Me, state));
        return new("qln", "Harvest cup", group, 2, 16);
    }
}
