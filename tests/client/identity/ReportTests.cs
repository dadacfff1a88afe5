/*
 * Sends bug reports through the client's panels and reads what the server stored. A test opens the
 * report panel from a menu, a toast or ReportBugManager.Show; Send then types, presses the button
 * and leaves it to Answer to return the message box's text. Arrived unpacks the stored file, and
 * as it insists on exactly one, a test may let only one report through before reading it.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using Microsoft.AspNetCore.SignalR;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Tests.Identity;

public sealed class ReportTests : IDisposable
{
    readonly Visit visit = Visit.Online();

    public void Dispose() => visit.Dispose();

    ReportBugSignal Arrived => new ReportBugSignal
    {
        C = File.ReadAllBytes(Assert.Single(Directory.GetFiles(Path.Combine(visit.Server.Folder, "reports"), "*", SearchOption.AllDirectories))),
    }.Unpack();

    [Fact]
    public void AReportFromALocalGameCarriesThatGame()
    {
        var id = Visit.Save();
        _ = MenuManager.Instance.ReloadGame(id, local: true, id + ".gam");
        visit.Until(() => GameHolder.Instance.GetCurrentGameData() != null && MessageManager.Instance.Idle).Run(2);
        MainGameScreenManager.Instance.ToMenuView();
        visit.Click("InGameMenu/Report");
        Assert.Equal("Thank you. Your report has arrived.", Send("The vine is upside down"));
        Assert.Equal(("The vine is upside down", id, "qln"), (Arrived.BugReport, Arrived.GameId, Arrived.Prefix));
        Assert.Contains(Arrived.Log!, entry => entry.Condition!.EndsWith(ParameterHolder.Version + ParameterHolder.Commit, StringComparison.Ordinal));
        Assert.Equal(id, JsonHelper.Deserialize<Game>(ZipHelper.UnzipText(Arrived.ZippedJsonLocalGame!))!.Id);
        SaveFiles.Settle();
    }

    [Theory]
    [InlineData(8192, new[] { 4096, 4096 })]
    [InlineData(8193, new[] { 4096, 4096, 1 })]
    public void AReportTravelsInBlocks(int packed, int[] blocks)
    {
        // The search tries the 1000 text lengths below the wanted size, 7192 to 8191 for 8192,
        // until Pack gives exactly that size; First throws if none does. The fixed seed keeps the
        // text the same from run to run.
        var noise = Convert.ToBase64String(new Random(1).GetItems<byte>([.. Enumerable.Range(0, 256).Select(value => (byte)value)], packed));
        var report = Enumerable.Range(packed - 1000, 1000).Select(length => new ReportBugSignal { BugReport = noise[..length] })
            .First(report => report.Pack().C!.Length == packed);
        Assert.False(visit.Await(Net.Diagnostics.ReportBug(report)).IsError);
        // A full last block is not followed by an empty one: 8192 bytes make two blocks of 4096,
        // and one byte more makes a third of length 1.
        Assert.Equal(blocks, visit.Server.Blocks);
        Assert.Equal(report.BugReport, Arrived.BugReport);
    }

    [Fact]
    public void AReportThatDoesNotArriveSaysWhyAndKeepsItsText()
    {
        const string failed = "The report could not be sent. Reason: ";
        // Only the upload is refused, and the HubException's message reaches the player as the
        // reason.
        visit.Server.Before = call => call.Method == "StreamBug" ? throw new HubException("Not today.") : Task.CompletedTask;
        visit.Click("Bar/Options", "Documents/ReportProblem");
        Assert.Equal(failed + "Not today.", Send("Kept"));

        korvoIdentityManager.Instance.Logout();
        visit.Click("Documents/ReportProblem", "Report/Send", "YesNoPanel/No");
        Assert.Equal(failed + "User cancel", Answer());

        Net.Options.Value = ConnectionOptions.Of("http://127.0.0.1:1");
        visit.Click("Documents/ReportProblem").Until(() => visit.Read("Report/Note") == Term("Report/NoLogin").ToString());
        // The text of the first attempt must outlive a refused upload, a cancelled login and a
        // lost server.
        Assert.Equal("Kept", visit.Host.Find("Report/Words").Get<InputField>()!.Content);
        Assert.Equal(failed + LoginErrors.NoServer, Send(""));
    }

    [Fact]
    public void AFailedCommandOffersAReportThatTellsOfIt()
    {
        visit.Host.Expect("Sour grapes");
        MessageManager.Instance.TryDisplay(new Failing());
        visit.Run(1).Click("Toasts/Toast");
        Send("");
        Assert.Contains(Arrived.Log!, entry => entry.Condition!.Contains("Sour grapes", StringComparison.Ordinal));
    }

    [Fact]
    public void NoHiddenWordMakesAPlayerADeveloper()
    {
        ParameterHolder.Instance.DebugBuild = false;
        // The first text is answered on the spot and stores no report, or else Arrived would find
        // two files. The second travels as plain words, with no game attached.
        ReportBugManager.Show(@"\wimbrest");
        Assert.Equal("Debuglog: True", Send(""));
        ReportBugManager.Show("zoltexmo");
        Send("");
        Assert.Equal(("zoltexmo", null, false), (Arrived.BugReport, Arrived.ZippedJsonLocalGame, MenuManager.Instance.AutoMatchMake));
    }

    [Fact]
    public void ALongTextIsBrokenIntoLinesThatTheCaretCanReach()
    {
        ReportBugManager.Show();
        // The numbers 100 to 249 with their spaces take 599 characters; 60 letters follow without
        // a gap, so a long unbroken run is covered too.
        var words = string.Join(' ', Enumerable.Range(100, 150)) + new string('w', 60);
        visit.Run().Host.Type(words);
        var field = visit.Host.Find("Report/Words").Get<InputField>()!;
        var lines = field.Label.Content.Split('\n');
        Assert.Equal(5, lines.Length);
        // The label shows the end of the text in five lines. Joined, they must match it exactly,
        // so breaking adds newlines and loses nothing.
        Assert.EndsWith(string.Concat(lines), words);
        Assert.All(lines, line => Assert.InRange(field.Label.WidthOf(line.TrimEnd()), 1, field.Label.Object.Width));

        for (var up = 0; up < 30; up++)
            visit.Host.Type(Key.Up);
        Assert.StartsWith("100 101", field.Label.Content);
        var second = field.Label.Content.Split('\n')[1];
        // The click lands one unit inside the left edge, on the second visible line, so the typed
        // mark must stand right before that line.
        visit.Host.Click(field.Label.Object.Centre + new Vector2(1 - field.Label.Object.Width / 2, 15)).Type("!");
        Assert.Contains("!" + second, field.Content);
    }

    sealed class Failing : ICommand
    {
        public Promise DoExecute() => throw new InvalidOperationException("Sour grapes");
    }

    string? Send(string typed)
    {
        visit.Run().Host.Type(typed);
        visit.Click("Report/Send");
        return Answer();
    }

    string? Answer()
    {
        visit.Until(() => Visit.Message != null);
        // The text is read before the click on the button that answers the box.
        var message = Visit.Message;
        visit.Click("MessageBox/Button");
        return message;
    }
}
