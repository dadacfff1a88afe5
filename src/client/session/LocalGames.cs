using korvo.BaseLogic;
using korvo.Logic.QLN;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vineyard.Client.Session;

/// <summary>A saved game as the list knows it: its summary, and the file that holds it.</summary>
public sealed record LocalGame(CompactGame Summary, string File)
{
    public string Name => File.EndsWith(LocalGames.Extension, StringComparison.Ordinal) ? File[..^LocalGames.Extension.Length] : File;
}

/// <summary>The saved games in the player's folder. Each has a small summary beside it, so that listing them parses none.</summary>
public static class LocalGames
{
    public const string Extension = ".gam";

    static readonly Lock Gate = new();
    static readonly PerClient<bool> Closed = new(() => false);

    /// <summary>The folder can't be read, so nobody knows which games there are.</summary>
    public static bool OutOfReach => Closed.Value;

    static string Folder => Path.Combine(UserData.Folder, "games");

    /// <summary>
    /// Reads the saves on the pool, the last played first. A missing summary is written, a game that has ended or isn't local is deleted, and
    /// one that is damaged is moved to "broken". One that another program holds is left out this time.
    /// </summary>
    public static Task<List<LocalGame>> ReadAllGames(int most = int.MaxValue)
    {
        var folder = Folder;
        return Task.Run(() =>
        {
            SaveFiles.Settle();
            lock (Gate)
                return Files(folder).Select(file => Read(folder, file)).OfType<LocalGame>().DistinctBy(game => game.Summary.Id).Take(most).ToList();
        });
    }

    /// <summary>Reads a whole game, which is from now on saved to the same file. It throws for one that can't be played.</summary>
    /// <param name="name">A plain file name; ".gam" may be left out.</param>
    public static Game LoadGameFromDisk(string name)
    {
        if (name != Path.GetFileName(name) || name.Contains('\\', StringComparison.Ordinal))
            throw new InvalidDataException("Not the name of a saved game: " + name);
        SaveFiles.Settle();
        var file = File.Exists(Path.Combine(Folder, name)) ? name : name + Extension;
        var content = PatientFiles.ReadText(Path.Combine(Folder, file));
        var game = FromJson(content);
        if (game.MetaGameInfos is not { GameEnded: false, GameType: GameType.Local })
            throw new InvalidDataException(file + " holds no running local game");
        SaveFiles.KeepIn(game.Id, file, content);
        return game;
    }

    /// <summary>The game in a save's text, ready to be shown.</summary>
    public static Game FromJson(string json)
    {
        Game game;
        try
        {
            game = JsonHelper.Deserialize<Game>(json) ?? throw new InvalidDataException("The file is empty");
        }
        catch (JsonException)
        {
            GameLogicController.RequireKnownRules(VersionIn(json));     // it may hold records that this program doesn't know
            throw;
        }
        GameLogicController.RequireKnownRules(game.NetworkGameInfos?.Version);
        try
        {
            DisplayReloadGameV2Command.Prepare(game);
        }
        catch (Exception e) when (e is NullReferenceException or ArgumentException or IndexOutOfRangeException)
        {
            throw new InvalidDataException("Parts of the game are missing", e);
        }
        return game;
    }

    static int? VersionIn(string json)
    {
        try
        {
            var version = (JsonHelper.Deserialize<JObject>(json)?.SelectToken("NetworkGameInfos.Version") as JValue)?.Value;
            return version is long number and >= 0 and <= int.MaxValue ? (int)number : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Deletes a save with its summary and its notes.</summary>
    public static bool Delete(LocalGame game)
    {
        lock (Gate)
            return Delete(Folder, game.File);
    }

    static List<string> Files(string folder)
    {
        List<string> files = [];
        Closed.Value = Path.Exists(folder)
            && !Try(() => files.AddRange(new DirectoryInfo(folder).GetFiles().OrderByDescending(file => file.LastWriteTimeUtc).Select(file => file.Name)));
        return files;
    }

    static LocalGame? Read(string folder, string file)
    {
        Db.Log("File: " + file);
        try
        {
            var summary = ReadSummary(SummaryPath(folder, file)) ?? CreateCompactGameFile(folder, file);
            if (summary is { GameEnded: false, GameType: GameType.Local })
                return new(summary, file);
            Delete(folder, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"{file} can't be read now: {e.Message}");
        }
        catch (NotSupportedException)
        {
            Db.LogWarning($"{file} comes from a newer version and waits for the update");
        }
        catch (Exception e)         // whatever a damaged file makes the parser throw
        {
            Db.LogWarning($"Error in local game, remove it: {e.Message} ({file} is kept in the folder \"broken\")");
            SetAside(folder, file);
        }
        return null;
    }

    static CompactGame? ReadSummary(string path)
    {
        try
        {
            return File.Exists(path) && JsonHelper.Deserialize<CompactGame>(PatientFiles.ReadText(path)) is
                { Players: [_, ..] seats, CurrentPlayers: not null, AiPlayers: not null, GameState: CompactGameState { Players: not null } } summary
                && seats.TrueForAll(seat => seat != null) ? summary : null;
        }
        catch (Exception e)
        {
            Db.LogWarning($"The summary {Path.GetFileName(path)} is written anew: {e.Message}");
            return null;
        }
    }

    static CompactGame CreateCompactGameFile(string folder, string file)
    {
        var summary = new BackendGameLogicController().CreateCompactGame(FromJson(PatientFiles.ReadText(Path.Combine(folder, file))));
        Try(() => SaveFiles.WriteWhole(SummaryPath(folder, file), JsonHelper.Serialize(summary)));
        return summary;
    }

    static bool Delete(string folder, string file) => Try(() =>
    {
        foreach (var path in (string[])[Path.Combine(folder, file), SummaryPath(folder, file), NotesPath(folder, file)])
            PatientFiles.Delete(path);
    });

    static void SetAside(string folder, string file) => Try(() =>
    {
        var aside = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "broken")).FullName, file);
        while (File.Exists(aside))
            aside += ".again";
        File.Move(Path.Combine(folder, file), aside);
        if (File.Exists(NotesPath(folder, file)))
            File.Move(NotesPath(folder, file), aside + ".txt", overwrite: true);
        Delete(folder, file);
    });

    static string SummaryPath(string folder, string file) => Path.Combine(folder, "compact", file + ".comp");
    static string NotesPath(string folder, string file) => Path.Combine(folder, "notes", file + ".txt");

    static bool Try(Action onTheDisk)
    {
        try
        {
            onTheDisk();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning("The folder of saved games: " + e.Message);
            return false;
        }
    }
}
