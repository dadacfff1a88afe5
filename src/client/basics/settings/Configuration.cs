/*
 * Reads configuration.json into one record, once in each client's life, when Instance is first
 * asked for.
 */
using System.Text.Json;

namespace Vineyard.Client.Basics;

/// <summary>What this build of the client is set up with: assets/configuration.json.</summary>
public sealed record Configuration(ParameterHolder Client, GameParameterHolder Game)
{
    /// <summary>
    /// The web defaults match property names in any case.
    /// </summary>
    static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip };

    /// <summary>
    /// A missing or malformed file throws to whoever asks, and the next one to ask reads it again.
    /// </summary>
    static readonly PerClient<Configuration> InForce = new(() =>
        JsonSerializer.Deserialize<Configuration>(File.ReadAllText(AssetFiles.PathOf("configuration.json")), Options)!);

    public static Configuration Instance => InForce.Value;
}
