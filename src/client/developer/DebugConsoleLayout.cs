/*
 * Builds the log's scroll area and, below it, a foot with two switches, a field for a game's id
 * and rows of tool buttons. AddConsole places these once and hands the view and the switches to a
 * DebugConsoleManager, which from then on calls AddLogRow for each new line of the log. The tools
 * themselves live in DebugViewManager, GameDownloader and other classes; here they are only named
 * and tied to buttons.
 */
using Vineyard.Client.Identity;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Developer.DeveloperLayout;

namespace Vineyard.Client.Developer;

/// <summary>The left sheet of the developers' panel: the log, and below it the tools for reported games and for the connection.</summary>
static class DebugConsoleLayout
{
    /// <summary>
    /// FootTop is both the end of the log and the start of the foot. The twelve tools make three
    /// rows, at 67, 100 and 133 within the foot; a fourth would start at 166, only 5 above its end.
    /// </summary>
    const float Width = 440, LogWidth = 434, Air = 4.5f, FootTop = 339, FootHeight = 171, ToolsTop = 67, ToolsPitch = 33;
    const int ToolsInARow = 4;

    /// <returns>The foot: all that goes when the panel is made small.</returns>
    public static SceneObject AddConsole(this Shape sheet, DebugViewManager manager)
    {
        var view = sheet.AddScrollArea("Rows", spacing: 0).At(6, RowsTop - 4, 460, FootTop - RowsTop);
        var foot = sheet.Object.Add("Foot").At(0, FootTop, 472, FootHeight);
        foot.AddShape("Line", Palette.SheetLine).At(Margin, 0, Width, 1.2f);
        // The manager sits on the sheet and not on the foot, as the foot goes when the panel is
        // made small. Its switches stand in the foot, which must therefore exist before this line.
        sheet.Object.Add(new DebugConsoleManager(manager.Log, view)
            { UpdateLogToggle = AddLogSwitch("Live", Margin), ScrollToBottomToggle = AddLogSwitch("Follow", 182) });

        var id = foot.AddField("GameId", Word("GameId")).At(Margin, 35, Width, Control);
        (string Name, Func<Task> Tool)[] tools =
        [
            ("Download",    async () => manager.ShowSaved(await GameDownloader.DownloadGame(Id()))),
            ("Watch",       () => manager.Watch(GameDownloader.DownloadGameWithReplay(Id()))),
            ("ShowReplay",  () => manager.Watch(GameDownloader.ShowReplay(Id()))),
            ("FromReport",  async () => manager.ShowSaved(await GameDownloader.AddLocalGameFromJson(Id()))),
            ("SaveOpen",    AtOnce(() => manager.ShowSaved(GameDownloader.AddCurrentOpenGameAsLocalGame()))),
            ("SaveCopy",    AtOnce(SaveCopy)),
            ("SaveJson",    AtOnce(SaveJson)),
            ("DeleteLocal", AtOnce(manager.AskToDeleteLocalGames)),
            ("Benchmark",   ConnectionBenchmark.Benchmark),
            ("SignIn",      AtOnce(manager.ShowLoginScreen)),
            ("SpoilToken",  AtOnce(TokenCleaner.InvalidateAccessToken)),
            ("DeleteToken", AtOnce(TokenStoreDebug.DeleteToken)),
        ];
        foreach (var (index, row) in tools.Chunk(ToolsInARow).Index())
            AddPills(foot, ToolsTop + index * ToolsPitch, Width, row);
        return foot;

        // Reads the field when a tool runs, not when the buttons are built. An empty or malformed
        // id throws here, before any download starts.
        Guid Id() => Guid.Parse(id.Content);

        static void SaveCopy() =>
            Db.LogAlways(MainGameScreenManager.InstanceOrNull?.SaveGameCopy() == true ? "The copy is among the local games." : "No local game is open.");

        static void SaveJson()
        {
            // Thrown so that the line about a written file can't appear when there was no game to
            // write.
            if (GameHolder.Instance.GetCurrentGameData() == null)
                throw new InvalidOperationException("No game is open.");
            MainGameScreenManager.SaveJsonOfGame();
            Db.LogAlways("The game is written to the folder debuggames.");
        }

        Switch AddLogSwitch(string name, float x)
        {
            foot.AddText(name + "Label", Word(name), Lettering.QuestionNote).At(x + 54, 6, 110, Sizes.Switch.Y).OneLine(Align.Start);
            return foot.AddSwitch(name, on: true).At(x, 6, Sizes.Switch.X, Sizes.Switch.Y);
        }
    }

    public static void AddLogRow(this SceneObject rows, DebugLine line)
    {
        // The shade follows the line's number and not its place in the list, so rows keep their
        // colours when the oldest one is removed.
        var row = rows.AddShape("Row", line.Number % 2 == 1 ? Palette.Cream : Color.Clear).With(paper => paper.Radius = 4);
        var text = AddLine("Line", line.Text, Lettering.CardText with { Weight = FontWeight.SemiBold }, line.IsError ? Palette.Error : Palette.Text, 8, Air);
        // The height of the text with air above and below it. The trace starts at this height, so
        // it lies outside the row until a click makes the row taller.
        var closed = text.Object.Height + 2 * Air;
        row.Sized(0, closed);
        if (line.Trace == "")
            return;
        var trace = AddLine("Trace", line.Trace, Lettering.Note with { Width = FontWidth.SemiCondensed }, Palette.TextSoft, 20, closed).Hidden();
        // Hidden(trace.Live) turns the trace over, and the Live after it tells the new state. With
        // a closed height of 25 and a trace of 60, the row grows to 89.5 and goes back to 25 at
        // the next click.
        row.OnClick(() => row.Sized(0, trace.Hidden(trace.Live).Live ? closed + trace.Object.Height + Air : closed));

        // The width is what remains right of x, 426 for the text and 414 for the trace, and the
        // height is measured for that width, so that long lines wrap and the row can be sized from
        // them.
        Text AddLine(string name, string content, Letters letters, Color colour, float x, float y) =>
            row.AddText(name, Literal(content), letters, colour).With(words => words.Align = Align.Start)
                .With(words => words.At(x, y, LogWidth - x, words.Measure(LogWidth - x).Y));
    }
}
