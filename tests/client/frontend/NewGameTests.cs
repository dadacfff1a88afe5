/*
 * Drives the screen on which the stalls of a new game are filled, for local play and for games
 * with friends, and follows the game through start, leaving and continuing. Taps and drags go
 * through the headless host, and the result is read back from Setup, often as the six letters of
 * Seated: W for the person, P, O and A for computers 1 to 3, G for a guest, a dash for an empty
 * stall. The constructor opens the stalls, so each test begins with the person alone on the first.
 * The scripted server supplies the friends and the refusals.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Tests.Menus;
using static Vineyard.Client.Tests.Visit;

namespace Vineyard.Client.Tests.Frontend;

public sealed class NewGameTests : IDisposable
{
    readonly ScriptedServer server = new();
    readonly Visit visit;

    public NewGameTests() => visit = new Visit(server).OpenSeats();

    public void Dispose() => visit.Dispose();

    /// <summary>The first letter of who stands at each stall.</summary>
    static string Seated => string.Concat(Setup.GetMenuPlayers().Select(player => player?.Name[0] ?? '-'));

    /// <summary>
    /// A tap in the pool seats somebody on the first free stall, a tap on a taken stall empties it,
    /// and one on an empty stall brings the next from the pool. Seats 1, 3, 1 thus give "------",
    /// "--W---", "P-W---". Play needs the person and at least one other, so "-PA---" cannot start.
    /// At a full table a further tap from the pool changes nothing.
    /// </summary>
    [Theory]
    [InlineData("W-----", false)]
    [InlineData("WP----", true,  "Pool/Computer 1")]
    [InlineData("WGG---", true,  "Pool/Guest", "Pool/Guest")]
    [InlineData("W-G---", true,  "Pool/Guest", "Pool/Guest", "Seat 2")]
    [InlineData("-PA---", false, "Pool/Computer 1", "Pool/Computer 3", "Pool/You")]
    [InlineData("WO----", true,  "Seat 1", "Pool/You", "Pool/Computer 2")]
    [InlineData("W-P-O-", true,  "Seat 3", "Seat 5")]
    [InlineData("WPOAGG", true,  "Seat 2", "Seat 3", "Seat 4", "Seat 5", "Seat 6")]
    [InlineData("P-W---", true,  "Seat 1", "Seat 3", "Seat 1")]
    [InlineData("WGGGGG", true,  "Pool/Guest", "Pool/Guest", "Pool/Guest", "Pool/Guest", "Pool/Guest", "Pool/Computer 1")]
    public void TapsSeatAndSendAway(string seated, bool playable, params string[] taps)
    {
        visit.Click(taps);
        Assert.Equal((seated, playable), (Seated, Setup.PlayButton.Interactable));
    }

    /// <summary>
    /// Each row begins at "WP----", as Computer 1 is seated first. Three quick taps on Computer 1
    /// seat three more of him, but the second of two quick taps on the same stall, or on You, is
    /// dropped: it would undo the first.
    /// </summary>
    [Theory]
    [InlineData("WPPPP-", "Pool/Computer 1", "Pool/Computer 1", "Pool/Computer 1")]
    [InlineData("WPOA--", "Seat 3", "Seat 4")]
    [InlineData("W-----", "Seat 2", "Seat 2")]
    [InlineData("WPO---", "Seat 3", "Seat 3")]
    [InlineData("-P----", "Pool/You", "Pool/You")]
    public void QuickTapsAllCountButTheSecondHalfOfADoubleClick(string seated, params string[] taps)
    {
        var host = visit.Click("Pool/Computer 1").Host;
        foreach (var tap in taps)
            host.Click(tap).Run(0.1);
        host.Run(1);
        Assert.Equal(seated, Seated);
    }

    /// <summary>
    /// Again from "WP----". A drop on a taken stall sends its holder away, so the person dragged
    /// onto Seat 2 leaves "-W----". A drop outside the stalls empties the stall the drag came from,
    /// and does nothing if it came from the pool.
    /// </summary>
    [Theory]
    [InlineData("Seat 1",          "Seat 1",      "WP----")]
    [InlineData("Seat 2",          "Seat 2",      "WP----")]
    [InlineData("Seat 2",          "Seat 6",      "W----P")]
    [InlineData("Seat 1",          "Seat 2",      "-W----")]
    [InlineData("Seat 1",          "Seats/Title", "-P----")]
    [InlineData("Pool/You",        "Seat 4",      "-P-W--")]
    [InlineData("Pool/Computer 2", "Seat 2",      "WO----")]
    [InlineData("Pool/Guest",      "Seat 5",      "WP--G-")]
    [InlineData("Pool/Guest",      "Seats/Title", "WP----")]
    public void ADragLosesAndDoublesNobody(string from, string to, string seated)
    {
        var host = visit.Click("Pool/Computer 1").Host;
        // The small move to the left after the press turns it into a drag before the pointer goes
        // to its goal.
        host.Point(from).Press().Point(host.Place(from) - new Vector2(30, 0)).Point(to).Release().Run(0.6);
        // The pool keeps its five entries, You, three computers and Guest, whoever is seated.
        Assert.Equal((seated, 5), (Seated, Setup.Pool.Count()));
        Assert.Empty(host.FindAll("Lifted"));
    }

    [Fact]
    public void ADoubleClickOnLocalGameInvitesNobody()
    {
        var host = visit.Click("Bar/New game").Host;
        // After the first click the same spot belongs to Computer 2 on the next screen, as the
        // last click shows. The second half of the double click must not seat him.
        var place = host.Place("Ways/Local") + new Vector2(0, 20);
        host.Click(place).Run(0.1).Click(place).Run(1);
        Assert.Equal("W-----", Seated);
        host.Click(place).Run(1);
        Assert.Equal("WO----", Seated);
    }

    [Fact]
    public void RulesThatNeedTheExtendedBoardComeAndGoWithIt()
    {
        visit.Click("Rules/Change", "Option 2/Switch");
        Assert.Equal([true, false, true, false], Menu.CreateAdditionalGameData().LorvaneOptions!);
        visit.Click("Option 1/Switch", "Option 3/Switch", "SpecialWorkerB/List", "Entry 3");
        Assert.Equal([WorkerType.Chef], Menu.CreateAdditionalGameData().SpecialWorkers);

        // Without Option 0 the first three entries are false and the last is true, although
        // Options 1 to 3 had been switched before.
        visit.Click("Option 0/Switch");
        Assert.Equal([false, false, false, true], Menu.CreateAdditionalGameData().LorvaneOptions!);
        Assert.All(["Option 3/Switch", "SpecialWorkerA/List"], name => Assert.False(visit.Host.Find(name).Get<Selectable>()!.IsInteractable));
        Assert.Equal("Base game", visit.Click("RulesPanel/Done").Read("Rules/Summary"));
    }

    [Fact]
    public void AFixedSeedDealsTheSameAndMixedSeatsKeepTheirLevels()
    {
        (Menu.FixedSeed, Preferences.Shuffle.On, MessageManager.Instance.Enabled) = (7, true, false);
        List<DisplayStartGameCommand> starts = [];
        // The commands are caught as they are queued. This happens within StartLocalPlay, since
        // starts[^1] is read right after it.
        MessageManager.Instance.Queued += (command, _) => starts.Add((DisplayStartGameCommand)command);
        for (var game = 0; game < 12; game++)
        {
            Menu.StartLocalPlay([.. Setup.Pool]);
            // The seats are shuffled, so a computer's level is looked up by name in the pool and
            // must be found at the seat it was dealt.
            foreach (var (seat, player) in starts[^1].PlayerIdNamePics.Index().Where(seat => seat.Item.isAI))
                Assert.Equal(Setup.Pool.Single(offered => offered.Name == player.Name).AIId, AIHolder.Instance.SelectedAIIndex[seat]);
        }
        Assert.All(starts, start =>
            Assert.Equal((7, 3, 2), (((QLNAdditionalData)start.AdditionalGameData).RandomSeed, start.AiPlayers.Length, start.LocalPlayers.Length)));
        // The fixed seed must not fix the seats as well. Five people can sit in 120 orders, so
        // twelve honest shuffles all but never agree.
        Assert.NotEqual(1, starts.DistinctBy(start => string.Concat(start.PlayerIdNamePics.Select(seat => seat.Name))).Count());
    }

    [Fact]
    public void AGameThatWasLeftGoesOnAsItWasWhateverThePersonIsCalled()
    {
        // Computers carry their level in brackets, as in "Aldo (Hard)". A person with such a name
        // must still be taken for a person when the game goes on.
        Preferences.ProfileName.Value = "Aldo (the elder)";
        // Play is clicked twice on the same spot; the single file at the end shows that only one
        // game was started.
        visit.OpenSeats().Click("Pool/Computer 2").Host.Click("Seats/Play").Click(visit.Host.Place("Seats/Play"));
        var before = Session.Sitting.StateOf(visit.AwaitGame());
        visit.LeaveGame().Host.Until(() => visit.Host.FindAll("New game/Continue").Count > 0, seconds: 1000);
        // Another level is chosen for seat 1 in the meantime. The continued game must bring back
        // its own, 2.
        MenuManager.SetSelectedAI(1, 1);

        var game = visit.Click("New game/Continue").AwaitGame();
        Assert.Equal(before, Session.Sitting.StateOf(game));
        Assert.Equal((game.PlayerGuidsSorted[0], 2), (GameHolder.Current.LocalPlayers.Single(), AIHolder.Instance.SelectedAIIndex[1]));
        Assert.Single(Directory.GetFiles(Games));
    }

    [Fact]
    public void TwinsAreNumberedAndEverybodyKeepsTheFaceOfHisStall()
    {
        visit.Click("Pool/Guest", "Pool/Computer 3", "Pool/Guest", "Pool/Computer 3");
        // The pictures are read before the start, while the stalls are still on screen.
        var stalls = Enumerable.Range(1, 5).Select(seat => visit.Host.Find($"Seat {seat}").Get<PlayerDropHandler>()!.Shown!.Picture).ToList();
        var game = visit.Click("Seats/Play").AwaitGame();
        var players = game.PlayerGuidsSorted.ConvertAll(id => game.Players[id]);

        // The number goes between the name and the level: "Aldo 2 (Hard)".
        Assert.Equal(["Winemaker", "Guest", "Aldo (Hard)", "Guest 2", "Aldo 2 (Hard)"], players.Select(player => player.Name));
        Assert.Equal(stalls, players.Select(player => player.ImageUrl));
        Assert.Equal((4, 3), (stalls.Distinct().Count(), AIHolder.Instance.SelectedAIIndex[4]));
    }

    [Fact]
    public void FriendsScrollAndTakeAnySeatButTheOwnOne()
    {
        server.FriendList.AddRange("ABCDEFMZ".Select(letter => Friend(letter == 'M' ? "Marta" : $"{letter}", mutual: letter != 'Z')));
        var host = visit.Click("Bar/New game", "Ways/Casual", "Pool/Computer 0").Host;
        // Z is no mutual friend and is left out, so the person, one computer and seven friends
        // make nine. A computer alone is not enough to play with here.
        Assert.Equal(("MA----", false, 9), (Seated, Setup.PlayButton.Interactable, Setup.Pool.Count()));

        var (list, first) = (host.Find("Pool").Get<ScrollView>()!, host.Place("Pool"));
        host.Drag(first, first + new Vector2(5, 90)).Run(1);
        Assert.Equal(("MA----", true), (Seated, list.VerticalPosition < 0.7f));

        // B to F are clicked in turn. B, C, D and E take stalls 3 to 6; F finds none free and gets
        // the computer's, which gives "MFBCDE".
        foreach (var friend in Setup.Pool.Skip(3).Take(5).ToList())
        {
            Setup.PlayerClicked(friend);
            host.Run(0.6);
        }
        Assert.Equal(("MFBCDE", true), (Seated, Setup.PlayButton.Interactable));
    }

    [Fact]
    public void WhoHasNoFriendsIsLedToTheLobbies()
    {
        visit.Click("Bar/New game", "Ways/Casual", "No friends/Lobbies");
        Assert.True(Menu.IsOpen(MenuTab.Lobbys));
        server.FriendList.Add(Friend("Bruno"));
        Assert.Empty(visit.Click("Bar/New game", "Ways/Casual").Host.FindAll("No friends/Lobbies"));
    }

    [Fact]
    public void AServerThatFailsOrKeepsSilentIsToldOf()
    {
        server.Refusal = new ServerException("The gate is shut.", CallFate.Refused);
        Assert.Equal("The gate is shut.", visit.Click("Bar/New game", "Ways/Casual").Read("Invite/Sentence"));
        Assert.True(((Deferred)Setup.InitCustomGameWithPromise()).IsRejected);
        visit.Run();

        server.Refusal = null;
        server.FriendList.Add(Friend("Bruno"));
        // Once the server answers again, the friends load and a game is asked for, but nothing
        // confirms it. After 16 seconds the loading screen must have given way to a message.
        visit.Click("Invite/Again", "Friend " + server.FriendList[0].korvoAccountID, "Seats/Play").Host.Run(16);
        Assert.Equal(Term("Menu/GameNotKnown").ToString(), Message);
        Assert.Empty(visit.Host.FindAll("LoadingScreen"));
    }

    /// <summary>
    /// Makes a friend whom the person has accepted; mutual says whether the friend has accepted
    /// too.
    /// </summary>
    static FriendInfo Friend(string name, bool mutual = true) => new()
    {
        korvoAccountID = Guid.NewGuid(), DisplayName = name, AcceptedSelf = true, AcceptedOther = mutual,
        GamesInfo = { LastOnlineSpecificGameUTC = { ["qln"] = default } },
    };
}
