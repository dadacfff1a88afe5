using System.Text;
using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>
/// Writes local games, off the main thread and in order. Whenever the program ends, a file is either the old or the new one. Another program may
/// have the same game open: what it has written since is never replaced, nor deleted.
/// </summary>
public static class SaveFiles
{
    static readonly PerClient<Task> Last = new(() => Task.CompletedTask);
    static readonly PerClient<Exception?> LastFailure = new(() => null);
    static readonly PerClient<bool> HasParted = new(() => false);
    static readonly PerClient<Dictionary<Guid, SavedFile>> Files = new(() => []);

    /// <summary>Why the last write has gone wrong; null when it hasn't.</summary>
    public static Exception? Failure { get => LastFailure.Value; internal set => LastFailure.Value = value; }

    /// <summary>A game has been played on elsewhere, and two have come of it. It holds until the player is told.</summary>
    public static bool Parted { get => HasParted.Value; internal set => HasParted.Value = value; }

    public static string GamePath(string name) => Path.Combine(UserData.Folder, "games", name + ".gam");
    public static string SummaryPath(string name) => Path.Combine(UserData.Folder, "games", "compact", name + ".gam.comp");

    /// <summary>A game that was read from a file, whatever its name is, goes back to that file.</summary>
    public static void KeepIn(Guid gameId, string file, string content) => Files.Value[gameId] = new(gameId, file) { Content = content };

    /// <summary>
    /// Writes a game and its summary, unless the file has them. If the game has been played on elsewhere, this one becomes a second game beside it.
    /// The game must not change any more.
    /// </summary>
    public static void Write(Game game)
    {
        var file = FileOf(game.Id);
        InTurn(() =>
        {
            game.Id = file.Id;
            var content = ContentOf(game);
            if (content == file.Content && Failure == null)
                return;
            using var alone = LockAll();
            if (file.HasChangedElsewhere)
            {
                file.BecomeAnother();
                Parted = true;
                game.Id = file.Id;
                content = ContentOf(game);
            }
            WriteWhole(file.Game, content);
            file.Content = content;         // before anything else may fail, or the own save would pass for another program's
            MakeNewest(file.Game);
            WriteWhole(file.Summary, JsonHelper.Serialize(new BackendGameLogicController().CreateCompactGame(game)));
        });
    }

    public static void Delete(Guid gameId)
    {
        var file = FileOf(gameId);
        InTurn(() =>
        {
            using var alone = LockAll();
            if (file.HasChangedElsewhere)
                return;
            PatientFiles.Delete(file.Game);
            PatientFiles.Delete(file.Summary);
            file.Content = "";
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

    static SavedFile FileOf(Guid gameId)
    {
        if (!Files.Value.TryGetValue(gameId, out var file))
            Files.Value[gameId] = file = new(gameId, gameId + LocalGames.Extension);
        return file;
    }

    /// <summary>As it is read again: the last letter of a name may be half of one.</summary>
    static string ContentOf(Game game) => Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(JsonHelper.Serialize(game)));

    static IDisposable LockAll() => PatientFiles.Lock(Path.Combine(Directory.CreateDirectory(UserData.Folder).FullName, "games.lock"));

    static void InTurn(Action work) => Last.Value = Last.Value.ContinueWith(_ =>
    {
        try
        {
            work();
            Failure = null;
        }
        catch (Exception e)
        {
            if (e is IOException or UnauthorizedAccessException)
                Db.LogWarning("Saving failed: " + e.Message);
            else
                Db.LogException("Saving failed: ", e);
            Failure = e;
        }
    }, TaskScheduler.Default);

    /// <summary>Where a game is kept, and what this client has last read there or written.</summary>
    sealed class SavedFile(Guid id, string name)
    {
        string name = name;

        public Guid Id { get; private set; } = id;
        /// <summary>Null for a file that this client has never seen, and empty for one that it has deleted.</summary>
        public string? Content { get; set; }

        public string Game => Path.Combine(UserData.Folder, "games", name);
        public string Summary => Path.Combine(UserData.Folder, "games", "compact", name + ".comp");
        public bool HasChangedElsewhere => Content != null && File.Exists(Game) && PatientFiles.ReadText(Game) != Content;

        public void BecomeAnother()
        {
            Id = Guid.NewGuid();
            name = Id + LocalGames.Extension;
        }
    }
}
