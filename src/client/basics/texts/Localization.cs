using System.Globalization;
using System.Text.Json;

namespace Vineyard.Client.Basics;

/// <summary>The game's texts by their terms, in the language that the player has chosen. A language is a file in assets/texts.</summary>
public static class Localization
{
    const string Original = "en";

    static readonly string Folder = AssetFiles.PathOf("texts");
    static readonly PerClient<(string, Dictionary<string, string>)> InUse = new(Chosen);

    static (string Language, Dictionary<string, string> Texts) Table => InUse.Value;

    /// <summary>The languages that there are, each with its own name for itself.</summary>
    public static IReadOnlyList<(string Code, string Name)> Languages =>
        [.. Directory.GetFiles(Folder, "*.json").Order().Select(file => (Path.GetFileNameWithoutExtension(file), Read(file)["Options/ThisLanguage"]))];

    /// <summary>The code of the language, such as "en". All texts on the screen follow a change at once.</summary>
    public static string Language
    {
        get => Table.Language;
        set
        {
            InUse.Value = (value, Read(FileOf(value)));
            Preferences.Language.Value = value;
            if (Stage.Exists)
                Text.Relocalize(Stage.Current);
        }
    }

    /// <summary>Gives the scene its texts, with the pictures in them in the colour of the writing.</summary>
    public static void Begin(Color writing)
    {
        Text.Localize = term => Translate(term);
        Text.Icons = TextIcons.For(writing);
    }

    /// <summary>
    /// The text of a term, whose parts are joined. "Generic/Ok" is also found as "Ok". A missing term shows its name and is
    /// reported once.
    /// </summary>
    public static string Translate(params ReadOnlySpan<string> parts)
    {
        var term = string.Concat(parts);
        if (Table.Texts.TryGetValue(term, out var text) || Table.Texts.TryGetValue(term[(term.LastIndexOf('/') + 1)..], out text))
            return text;
        Db.LogMissing($"There is no text for \"{term}\"");
        return term;
    }

    /// <summary>The text of a term that a language may lack, such as an address; empty then.</summary>
    public static string Optional(string term) => Has(term) ? Translate(term) : "";

    /// <summary>For a reader whose language isn't known.</summary>
    public static string InEnglish(string term) => Language == Original ? Translate(term) : Read(FileOf(Original)).GetValueOrDefault(term, term);

    public static IEnumerable<string> Terms => Table.Texts.Keys;

    public static bool Has(string term) => Table.Texts.ContainsKey(term) || Table.Texts.ContainsKey(term[(term.LastIndexOf('/') + 1)..]);

    static (string, Dictionary<string, string>) Chosen()
    {
        var language = Preferences.Language.Value;
        if (!File.Exists(FileOf(language)))
            language = Original;
        return (language, Read(FileOf(language)));
    }

    static Dictionary<string, string> Read(string file)
    {
        using var table = JsonDocument.Parse(File.ReadAllBytes(file));
        var texts = new Dictionary<string, string>();
        foreach (var text in table.RootElement.EnumerateObject())
            texts[text.Name] = WithBuild(TextIcons.Replace(text.Value.GetString()!));
        return texts;
    }

    static string WithBuild(string text) => !text.Contains("{build_", StringComparison.Ordinal) ? text : text
        .Replace("{build_version}", ParameterHolder.Version, StringComparison.Ordinal)
        .Replace("{build_time}", ParameterHolder.BuildTime.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture), StringComparison.Ordinal);

    static string FileOf(string language) => Path.Combine(Folder, language + ".json");
}
