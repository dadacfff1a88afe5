using System.Text.Json.Nodes;

namespace Vineyard.Client.Basics;

/// <summary>
/// What the client remembers from one run to the next, under fixed keys: see <see cref="Preferences"/>. Every change goes to the disk at
/// once. Any thread may call.
/// </summary>
public static class PPrefs
{
    static readonly PerClient<PreferenceFile> Stored = new(Open);

    public static int GetInt(string key, int defaultvalue = 0) => Get(key, defaultvalue);
    public static float GetFloat(string key, float defaultvalue = 0) => Get(key, defaultvalue);
    public static string GetString(string key, string defaultvalue = "") => Get(key, defaultvalue);

    public static void SetInt(string key, int value) => Set(key, value);
    public static void SetFloat(string key, float value) => Set(key, value);
    public static void SetString(string key, string value) => Set(key, value);

    public static bool HasKey(string key) => Stored.Value.Read(values => values.ContainsKey(key));

    public static void DeleteKey(string key)
    {
        if (HasKey(key))
            Stored.Value.Change(values => values.Remove(key));
    }

    public static void DeleteAll() => Stored.Value.Change(values => values.Clear());

    /// <summary>Returns when everything is on the disk, if it can be written.</summary>
    public static void Save()
    {
        Stored.Value.Write();
        Stored.Value.Settle();
    }

    /// <summary>Forgets what is in memory and reads the file again, as the next start does.</summary>
    internal static void Reload() => Stored.Value = Open();

    internal static T Get<T>(string key, T defaultvalue) => Stored.Value.Read(values => Find<T>(values, key, out var value) ? value : defaultvalue);

    internal static void Set<T>(string key, T value)
    {
        if (!Stored.Value.Read(values => Find<T>(values, key, out var same) && EqualityComparer<T>.Default.Equals(same, value)))
            Stored.Value.Change(values => values[key] = JsonValue.Create(value));
    }

    static PreferenceFile Open() => new(Path.Combine(UserData.Folder, "preferences.json"));

    static bool Find<T>(JsonObject values, string key, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out T value)
    {
        value = default;
        return values[key] is JsonValue found && found.TryGetValue(out value);
    }
}
