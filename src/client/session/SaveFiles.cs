using System.Text;
using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>Writes local games, off the main thread and in order. Whenever the program ends, a file is either the old or the new one.</summary>
public static class SaveFiles
{
    static readonly PerClient<Task> Last = new(() => Task.CompletedTask);
    static readonly PerClient<Exception?> LastFailure = new(() => null);

    /// <summary>Why a write has gone wrong since the client began; null when none has.</summary>
    public static Exception? Failure => LastFailure.Value;
    static readonly PerClient<Dictionary<Guid, string>> Files = new(() => []);

    public static string GamePath(string name) => Path.Combine(UserData.Folder, "games", name + ".gam");
    public static string SummaryPath(string name) => Path.Combine(UserData.Folder, "games", "compact", name + ".gam.comp");

    /// <summary>A game that was read from a file of another name goes back to that file.</summary>
    public static void KeepIn(Guid gameId, string file) => Files.Value[gameId] = file;

    /// <summary>Writes a game and its summary. The game must not change any more.</summary>
    public static void Write(Game game)
    {
        var paths = PathsOf(game.Id);
        InTurn(() =>
        {
            WriteWhole(paths.Game, JsonHelper.Serialize(game));
            MakeNewest(paths.Game);
            WriteWhole(paths.Summary, JsonHelper.Serialize(new BackendGameLogicController().CreateCompactGame(game)));
        });
    }

    public static void Delete(Guid gameId)
    {
        var paths = PathsOf(gameId);
        InTurn(() =>
        {
            foreach (var path in new[] { paths.Game, paths.Summary })
                PatientFiles.Delete(path);
        });
    }

    /// <summary>Returns when all that was asked for is on the disk.</summary>
    public static void Settle() => ((IAsyncResult)Last.Value).AsyncWaitHandle.WaitOne();

    /// <summary>Replaces a file in one step.</summary>
    public static void WriteWhole(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var draft = Path.Combine(Directory.CreateDirectory(Path.Combine(UserData.Folder, "drafts")).FullName, Path.GetFileName(path));
        PatientFiles.Replace(path, Encoding.UTF8.GetBytes(text), draft);
    }

    /// <summary>The game played last is the newest file, also where another was saved while the device's clock ran ahead.</summary>
    static void MakeNewest(string path)
    {
        var file = new FileInfo(path);
        var others = file.Directory!.GetFiles().Where(other => other.Name != file.Name).Select(other => other.LastWriteTimeUtc);
        if (others.DefaultIfEmpty().Max() is var last && last >= file.LastWriteTimeUtc)
            file.LastWriteTimeUtc = last.AddSeconds(2);         // the step in which some disks count
    }

    static (string Game, string Summary) PathsOf(Guid gameId) => Files.Value.TryGetValue(gameId, out var file)
        ? (Path.Combine(UserData.Folder, "games", file), Path.Combine(UserData.Folder, "games", "compact", file + ".comp"))
        : (GamePath(gameId.ToString()), SummaryPath(gameId.ToString()));

    static void InTurn(Action work) => Last.Value = Last.Value.ContinueWith(_ =>
    {
        try
        {
            work();
        }
        catch (Exception e)
        {
            if (e is IOException or UnauthorizedAccessException)
                Db.LogWarning("Saving failed: " + e.Message);
            else
                Db.LogException("Saving failed: ", e);
            LastFailure.Value = e;
        }
    }, TaskScheduler.Default);
}
