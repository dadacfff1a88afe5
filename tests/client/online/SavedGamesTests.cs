/*
 * Checks how the page of running games treats the saves on the disk: which it lists, in what
 * order, and what becomes of the files. A test puts saves into the folder `Games`, opens the page,
 * and compares the listed ids, the message shown and the files that are left. Beside a save may
 * lie a summary under `compact`, a note under `notes` and, for damaged ones, a copy set aside
 * under `broken`, all named after the save.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using static Vineyard.Client.Tests.Visit;

namespace Vineyard.Client.Tests.Online;

public sealed class SavedGamesTests : IDisposable
{
    readonly Visit visit = new();

    public void Dispose() => visit.Dispose();

    /// <summary>
    /// Read from the disk again at each use. The order is ordinal, so capitals come first: "Sunday
    /// evening" stands before "compact/Sunday evening.comp".
    /// </summary>
    static IEnumerable<string> Files => Directory.GetFiles(Games, "*", SearchOption.AllDirectories)
        .Select(path => Path.GetRelativePath(Games, path).Replace('\\', '/')).Order(StringComparer.Ordinal);

    static void Write(string file, string text) => SaveFiles.WriteWhole(Path.Combine(Games, file), text);

    [Fact]
    public void DeadSavesGoDamagedOnesAreKeptAsideAndSummariesAreMended()
    {
        Guid[] alive = [Save("a.gam"), Save("b")];
        Save("ended.gam", game => game.MetaGameInfos.GameEnded = true);
        Save("online.gam", game => game.MetaGameInfos.GameType = GameType.Casual);
        // This save and the next differ only in their version. 1e99 makes the save count as
        // damaged, so it moves to `broken` together with its note; one above the newest version is
        // left where it is and merely not listed.
        Write("torn.gam", """{"NetworkGameInfos":{"Version":1e99},"TurnSteps":[{"Actions":[{"$type":"Rain, korvo.Logic.QLN"}]}]}""");
        Write("newer.gam", $$"""
            {"NetworkGameInfos":{"Version":{{GameLogicController.NewestVersion + 1}}},"TurnSteps":[{"Actions":[{"$type":"Rain, korvo.Logic.QLN"}]}]}
            """);
        Write("notes/torn.gam.txt", "my plan");
        Write("notes/ended.gam.txt", "");
        // A summary without content must be replaced by a usable one. That shows further down,
        // where "a.gam" itself is emptied and its game is still listed.
        Write("compact/a.gam.comp", "{}");

        visit.OpenRunning();
        Assert.Equal(alive.Order(), Listed.Order());
        Assert.Equal(["a.gam", "b", "broken/torn.gam", "broken/torn.gam.txt", "compact/a.gam.comp", "compact/b.comp", "newer.gam"], Files);

        // From now on the summaries serve, until a game is opened.
        Write("a.gam", "");
        visit.OpenRunning();
        Assert.Equal(alive.Order(), Listed.Order());
        visit.Click($"RunningGame {alive[0]}/Open").Host.Run(1);
        Assert.Equal((Term("Errors/BrokenSave").ToString(), true), (Message, Menu.IsOpen(MenuTab.RunningGames)));
        Assert.Empty(visit.Host.FindAll("LoadingScreen"));
    }

    [Fact]
    public void TheGameThatWasPlayedLastIsTheFirst()
    {
        Guid[] games = [Save("a.gam"), Save("b.gam"), Save("c.gam")];
        File.SetLastWriteTimeUtc(Path.Combine(Games, "b.gam"), DateTime.UtcNow.AddHours(1));
        File.SetLastWriteTimeUtc(Path.Combine(Games, "c.gam"), DateTime.UtcNow.AddHours(-1));
        visit.OpenRunning();
        Assert.Equal([games[1], games[0], games[2]], Listed);

        // The clock ran ahead when "b" was played.
        var played = LocalGames.LoadGameFromDisk("c");
        // The file of "b" is stamped an hour ahead, so the present time alone would not bring "c"
        // to the front; the save just written must still rank before it.
        played.Players.Values.First().Score++;
        SaveFiles.Write(played);
        visit.OpenRunning();
        Assert.Equal([games[2], games[1], games[0]], Listed);
    }

    [Fact]
    public void AFolderThatCannotBeReadIsNotCalledEmpty()
    {
        var folder = Games;
        Directory.Delete(folder, recursive: true);
        File.WriteAllText(folder, "");
        visit.OpenRunning();
        Assert.Equal(Term("Errors/GamesClosed").ToString(), visit.Read("Running/Notice/Sentence"));

        // With the file gone there is no folder either, and a missing folder does count as empty.
        File.Delete(folder);
        visit.Click("Running/Notice/Again").Until(() => visit.Read("Running/Notice/Sentence") == Term("Running/NoneFound").ToString());
    }

    [Fact]
    public void ASaveThatAnotherProgramHoldsIsNotCalledDamaged()
    {
        Guid[] both = [Save("free.gam"), Save("held.gam")];
        using (HeldFile.Open(Path.Combine(Games, "held.gam")))
        {
            visit.OpenRunning();
            Assert.Equal([both[0]], Listed);
        }
        visit.OpenRunning();
        Assert.Equal(both.Order(), Listed.Order());

        // The game is listed by now, so this time the hold is met on opening it. Neither attempt
        // may move the save to `broken`, as the list of files shows.
        using (HeldFile.Open(Path.Combine(Games, "held.gam")))
        {
            visit.Click($"RunningGame {both[1]}/Open").Host.Run(1);
            Assert.Equal(Term("Errors/SaveHeld").ToString(), Message);
        }
        Assert.Equal(["compact/free.gam.comp", "compact/held.gam.comp", "free.gam", "held.gam"], Files);
    }

    [Fact]
    public void ASaveOfAnotherNameIsPlayedSavedAndDeletedUnderThatName()
    {
        var id = Save("Sunday evening");
        Write("notes/Sunday evening.txt", "");
        Assert.Equal("Sunday evening", visit.OpenRunning().Read("Strip/State"));
        Assert.Equal(id, visit.Click("Strip/Open").AwaitGame().Id);
        visit.LeaveGame().OpenRunning();
        // Playing must write back to the name without an extension. A second file under another
        // name would show up here.
        Assert.Equal(["Sunday evening", "compact/Sunday evening.comp", "notes/Sunday evening.txt"], Files);

        visit.Click("Strip/Surrender", "YesNoPanel/Yes");
        Assert.Empty(Files);
        Assert.Equal(Term("Running/NoneFound").ToString(), visit.Read("Running/Sentence"));
    }

    [Fact]
    public void ASaveOfAnotherNameIsGoneOnceItsGameIsOver()
    {
        Save("Sunday evening");
        GameLogicController.EndPhase(visit.OpenRunning().Click("Strip/Open").AwaitGame(), MessageManager.Instance);
        visit.Until(() => visit.Offered("EndScreen/Leave") != null).Click("EndScreen/Leave").Until(() => Menu.Live);
        // Settle comes before the look into the folder, so that saving has finished when the files
        // are counted.
        SaveFiles.Settle();
        Assert.Empty(Files);
    }

    [Fact]
    public void ANameCannotLeadOutOfTheFolder()
    {
        // The save outside the folder exists and is whole, so only its name can be the reason for
        // the refusal.
        _ = Menu.ReloadGame(Save("../outside.gam"), local: true, "../outside.gam");
        visit.Host.Run(2);
        Assert.Equal(Term("Errors/BrokenSave").ToString(), Message);
    }

    [Fact]
    public void OfALongListOnlyWhatIsNearTheWindowIsBuilt()
    {
        for (var i = 0; i < 30; i++)
            Save();
        var host = visit.OpenRunning().Host.Until(() => Listed.Count() == 30, seconds: 1000).Step();
        // All thirty games count as listed although fewer than ten strips exist. Position 0 then
        // moves to the lower end, and the strip of the last game must be built and within reach
        // after a few steps.
        Assert.InRange(host.FindAll("Games/Strip").Count, 5, 9);
        host.Find("Running/Games").Get<ScrollView>()!.VerticalPosition = 0;
        Assert.NotNull(host.Step(4).Reach(host.Find($"RunningGame {Listed.Last()}/Open")));
    }
}
