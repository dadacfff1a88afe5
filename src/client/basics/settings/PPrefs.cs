using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vineyard.Client.Basics;

/// <summary>
/// What the client remembers from one run to the next, under fixed keys: see <see cref="Preferences"/>. Every change is on the disk at
/// once. Any thread may call.
/// </summary>
public static class PPrefs
{
    static readonly Lock Gate = new();
    static readonly PerClient<JsonObject> Stored = new(Read);

    static JsonObject Values => Stored.Value;
    static string StoreFile => Path.Combine(UserData.Folder, "preferences.json");

    public static int GetInt(string key, int defaultvalue = 0) => Get(key, defaultvalue);
    public static float GetFloat(string key, float defaultvalue = 0) => Get(key, defaultvalue);
    public static string GetString(string key, string defaultvalue = "") => Get(key, defaultvalue);

    public static void SetInt(string key, int value) => Set(key, value);
    public static void SetFloat(string key, float value) => Set(key, value);
    public static void SetString(string key, string value) => Set(key, value);

    public static bool HasKey(string key)
    {
        lock (Gate)
            return Values.ContainsKey(key);
    }

    public static void DeleteKey(string key)
    {
        lock (Gate)
            if (Values.Remove(key))
                Write();
    }

    public static void DeleteAll()
    {
        lock (Gate)
        {
            Values.Clear();
            Write();
        }
    }

    /// <summary>Tries again to write what couldn't be written.</summary>
    public static void Save()
    {
        lock (Gate)
            Write();
    }

    /// <summary>Forgets what is in memory and reads the file again, as the next start does.</summary>
    internal static void Reload()
    {
        lock (Gate)
            Stored.Value = Read();
    }

    internal static T Get<T>(string key, T defaultvalue)
    {
        lock (Gate)
            return Values[key] is JsonValue found && found.TryGetValue<T>(out var value) ? value : defaultvalue;
    }

    internal static void Set<T>(string key, T value)
    {
        lock (Gate)
        {
            if (Values[key] is JsonValue old && old.TryGetValue<T>(out var same) && EqualityComparer<T>.Default.Equals(same, value))
                return;
            Values[key] = JsonValue.Create(value);
            Write();
        }
    }

    static JsonObject Read()
    {
        if (!File.Exists(StoreFile))
            return [];
        if (TryRead() is { } found)
            return found;

        // The next change would write over it.
        try
        {
            File.Move(StoreFile, StoreFile + ".broken", overwrite: true);
            Db.LogError($"The preferences can't be read and start anew; the old ones are kept as {StoreFile}.broken");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogError($"The preferences can be neither read nor set aside: {e.Message}");
        }
        return [];
    }

    /// <summary>The values, or null when the file is damaged or out of reach.</summary>
    static JsonObject? TryRead()
    {
        try
        {
            if (JsonNode.Parse(File.ReadAllText(StoreFile)) is not JsonObject found)
                return null;
            // A key that stands twice, or half a letter, is found only when it is looked at.
            foreach (var (_, value) in found)
                _ = value?.ToString();
            return found;
        }
        catch (Exception e) when (e is JsonException or ArgumentException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    // The sign-in is among them.
    static void Write()
    {
        try
        {
            UserData.WritePrivately(StoreFile, JsonSerializer.SerializeToUtf8Bytes(Values));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"The preferences can't be saved: {e.Message}");
            UserData.WriteFailed = true;
        }
    }
}
