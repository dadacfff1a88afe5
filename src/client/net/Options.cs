using System.Text.Json;

namespace Vineyard.Client.Network;

/// <summary>
/// Settings from the JSON file that bears their class's name. One in the player's folder holds over the one that is shipped. Players write
/// it by hand: one that can't be read counts as empty.
/// </summary>
public sealed class Options<T> where T : class
{
    static readonly JsonSerializerOptions Strict = new(JsonSerializerOptions.Web) { RespectNullableAnnotations = true };

    public Options()
    {
        var name = typeof(T).Name + ".json";
        var file = new[] { Path.Combine(UserData.Folder, name), AssetFiles.PathOf(name) }
            .FirstOrDefault(File.Exists) ?? throw new FileNotFoundException($"File {name} not found in a Resources folder.");
        try
        {
            Value = Read(PatientFiles.ReadText(file));
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"{file} can't be read and counts as empty: {e.Message}");
            UserData.News.Enqueue(Term("Errors/OptionsBroken", file));
            Value = Read("{}");
        }

        T Read(string json) => JsonSerializer.Deserialize<T>(json, Strict) ?? throw new JsonException($"{name} is empty");
    }

    public T Value { get; set; }
}
