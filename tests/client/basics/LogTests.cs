/*
 * Checks both logs of the client: the entries that Db keeps in memory, and the files that LogFile
 * writes. One test reads the client's source instead of running it, to keep all logging on the way
 * through Db. Db and ParameterHolder are shared by the whole process, so what a test changes there
 * must be put back.
 */
using System.Text.RegularExpressions;
using korvo.BaseLogic;

namespace Vineyard.Client.Tests.Basics;

public class LogTests
{
    [Fact]
    public void TheNewestEntriesAreKeptAndRepeatsAreFolded()
    {
        using var host = new Headless(10, 10).Expect("again");
        for (var i = 0; i < 250; i++)
            Db.LogWarning($"line {i}");
        for (var i = 0; i < 5; i++)
            Db.LogError("again", this);
        var entries = Db.Entries;
        Assert.Equal((250, "line 1", "Warning"), (entries.Count, entries[0].Condition, entries[0].Type));
        Assert.Equal($"Object: {GetType().FullName}: again", entries[^1].Condition);
        Assert.Matches(@"^Error \(repeated 5 times until [^()]+\)$", entries[^1].Type);
    }

    [Fact]
    public void TheClientHasNoOtherDoorToTheLog() => Assert.Empty(
        from file in Directory.GetFiles(ArrowTests.Client, "*.cs", SearchOption.AllDirectories)
        where Regex.IsMatch(File.ReadAllText(file), @"(?<![\w.])Log\.(Info|Warning|Error|Missing)\(")
        select $"{Path.GetFileName(file)} writes to the scene's log: use Db");

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void InformationIsForDebugBuilds(bool debug)
    {
        var before = ParameterHolder.Instance.DebugBuild;
        ParameterHolder.Instance.DebugBuild = debug;
        Db.Log($"debug {debug}");
        // Restored before the assertion, so that a failure can't leave the changed flag to later
        // tests.
        ParameterHolder.Instance.DebugBuild = before;
        Assert.Equal(debug, Db.Entries.Exists(entry => entry.Condition == $"debug {debug}"));
    }

    [Fact]
    public void TheFilesStayBoundedAndACrashIsWrittenWithWhatLedToIt()
    {
        var folder = Directory.CreateDirectory(Path.Combine(UserData.Folder, "log-test"));
        var file = new LogFile(folder.FullName, limit: 1000);
        for (var i = 0; i < 500; i++)
            file.Append($"line {i}");
        file.WriteCrash(new InvalidDataException("sour"), Enumerable.Range(0, 250).Select(i => new ConsoleLogEntry { Condition = $"step {i}" }));
        // A log of 1100 bytes or more drops out of this list and fails the comparison. All 250
        // steps would exceed that too, so the crash file can only hold the latest.
        Assert.Equal(["crash.log", "vineyard.log", "vineyard.old.log"], folder.GetFiles().Where(f => f.Length < 1100).Select(f => f.Name).Order());
        Assert.Matches("(?s)sour.*step 249", File.ReadAllText(Path.Combine(folder.FullName, "crash.log")));
    }
}
