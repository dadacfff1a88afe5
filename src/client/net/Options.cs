using System.Text.Json;

namespace Vineyard.Client.Network;

/// <summary>Settings from the JSON file that bears their class's name. One in the player's folder holds over the one that is shipped.</summary>
public sealed class Options<T> where T : class
{
    public Options()
    {
        var name = typeof(T).Name + ".json";
        var file = new[] { Path.Combine(UserData.Folder, name), AssetFiles.PathOf(name) }
            .FirstOrDefault(File.Exists) ?? throw new FileNotFoundException($"File {name} not found in a Resources folder.");
        Value = JsonSerializer.Deserialize<T>(PatientFiles.ReadText(file), JsonSerializerOptions.Web) ?? throw new JsonException($"{name} is empty");
    }

    public T Value { get; set; }
}
