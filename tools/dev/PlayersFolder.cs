using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>An empty folder for the player's files, so that a tool leaves the developer's own options and games alone.</summary>
sealed class PlayersFolder : IDisposable
{
    public const string Variable = "VINEYARD_DATA";

    public PlayersFolder() => Environment.SetEnvironmentVariable(Variable, Path);

    public string Path { get; } = Directory.CreateTempSubdirectory("vineyard-dev-").FullName;

    public void Dispose()
    {
        SaveFiles.Settle();
        Directory.Delete(Path, recursive: true);
    }
}
