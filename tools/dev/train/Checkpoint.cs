using System.Text.Json;

namespace Vineyard.Dev;

/// <summary>All that a training needs to go on after a stop, but for the games it remembers: those are played again.</summary>
sealed record Checkpoint(Learner.State Learning, float[] Optimism)
{
    public int Games { get; set; }

    /// <summary>The parameters after the last fit; none while there are games to play.</summary>
    public float[]? Finished { get; set; }

    public static Checkpoint? Load(string folder, NetKind kind) =>
        File.Exists(PathIn(folder, kind)) ? JsonSerializer.Deserialize<Checkpoint>(File.ReadAllBytes(PathIn(folder, kind))) : null;

    // A stop in the middle leaves the last one whole.
    public void Save(string folder, NetKind kind)
    {
        var path = PathIn(folder, kind);
        File.WriteAllBytes(path + ".new", JsonSerializer.SerializeToUtf8Bytes(this));
        File.Move(path + ".new", path, overwrite: true);
    }

    static string PathIn(string folder, NetKind kind) => Path.Combine(folder, $"training_{kind.ShortName}.json");
}
