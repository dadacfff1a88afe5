using korvo.BaseLogic;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>An empty folder for the player's files, so that a tool leaves the developer's own options and games alone.</summary>
sealed class PlayersFolder : IDisposable
{
    public const string Variable = "VINEYARD_DATA";
    /// <summary>The language of all clients, also of those in processes of their own.</summary>
    public const string LanguageOption = "--language", LanguageVariable = "VINEYARD_DEV_LANGUAGE";

    public PlayersFolder() => Use(Path);

    public string Path { get; } = Directory.CreateTempSubdirectory("vineyard-dev-").FullName;

    /// <summary>The next client lives there. It finds no server unless it is given one, not even the developer's own on this machine.</summary>
    public static void Use(string path)
    {
        var options = System.IO.Path.Combine(Directory.CreateDirectory(path).FullName, "ConnectionOptions.json");
        File.WriteAllText(options, JsonHelper.Serialize(ConnectionOptions.Of("http://127.0.0.1:1")));
        Scene.ClientLife.Folder = path;
        if (Environment.GetEnvironmentVariable(LanguageVariable) is { Length: > 0 } language)
            Localization.Language = language;
    }

    public void Dispose()
    {
        SaveFiles.Settle();
        Directory.Delete(Path, recursive: true);
    }
}
