using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Vineyard.Client.Basics;

/// <summary>The game's texts by their terms, in the language that the player has chosen. A language is a file in assets/texts.</summary>
public static partial class Localization
{
    const string Original = "en";

    static readonly PerClient<string> Place = new(() => AssetFiles.PathOf("texts"));
    static readonly PerClient<(string, Dictionary<string, string>)> InUse = new(Chosen);
    static readonly PerClient<Dictionary<string, string>> English = new(() => Read(FileOf(Original)));

    static (string Language, Dictionary<string, string> Texts) Table => InUse.Value;

    internal static string Folder { get => Place.Value; set => Place.Value = value; }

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

    /// <summary>Until the player has chosen, the game speaks the language of their system, if it has it.</summary>
    public static void Follow(string systemLanguage)
    {
        if (Preferences.Language.Value == "" && File.Exists(FileOf(systemLanguage)))
            InUse.Value = (systemLanguage, Read(FileOf(systemLanguage)));
    }

    /// <summary>Gives the scene its texts, with the pictures in them in the colour of the writing.</summary>
    public static void Begin(Color writing)
    {
        Text.Localize = term => Translate(term);
        Text.Icons = TextIcons.For(writing);
    }

    /// <summary>
    /// The text of a term, whose parts are joined. "Generic/Ok" is also found as "Ok". What a language lacks is English, and a term that
    /// is missing there too shows its name. Either is reported once.
    /// </summary>
    public static string Translate(params ReadOnlySpan<string> parts)
    {
        var term = string.Concat(parts);
        if (Find(Table.Texts, term) is { } text)
            return text;
        Db.LogMissing($"There is no text for \"{term}\" in \"{Language}\"");
        return InEnglish(term);
    }

    /// <summary>The text of a term that a language may lack, such as an address; empty then.</summary>
    public static string Optional(string term) => Has(term) ? Translate(term) : "";

    /// <summary>The noun for a number of things. French counts none as one.</summary>
    public static Words Noun(int number, string one, string many) => Term(number == 1 || number == 0 && Language == "fr" ? one : many);

    /// <summary>A time as the language writes it, by one of the standard formats such as "D".</summary>
    public static Words Time(DateTime time, string format) => Words.Written(() => time.ToString(format, Dates));

    /// <summary>
    /// What a server says. It speaks English, and its sentence is also the name of a term, in which {0} and so on stand for the numbers. One that
    /// isn't known is shown as it came.
    /// </summary>
    public static Words Said(string sentence)
    {
        List<object> numbers = [];
        var term = "Refusal/" + Number.Replace(sentence, number =>
        {
            numbers.Add(number.Value);
            return $"{{{numbers.Count - 1}}}";
        });
        return English.Value.ContainsKey(term) ? Term(term, [.. numbers]) : Literal(sentence);
    }

    /// <summary>For a reader whose language isn't known.</summary>
    public static string InEnglish(string term) => Find(English.Value, term) ?? term;

    public static IEnumerable<string> Terms => Table.Texts.Keys;

    public static bool Has(string term) => Find(Table.Texts, term) != null || Find(English.Value, term) != null;

    /// <summary>A text that is too long for the table, such as the manual: rules.de.md, or rules.md where a language has none.</summary>
    public static string Document(string name)
    {
        var own = Path.Combine(Folder, $"{name}.{Language}.md");
        return File.ReadAllText(File.Exists(own) ? own : Path.Combine(Folder, name + ".md"));
    }

    static string? Find(Dictionary<string, string> texts, string term) =>
        texts.GetValueOrDefault(term) ?? texts.GetValueOrDefault(term[(term.LastIndexOf('/') + 1)..]);

    // The program runs without the system's tables, so that games are the same everywhere. Each language brings its own.
    static DateTimeFormatInfo Dates
    {
        get
        {
            string[] months = [.. Translate("Dates/Months").Split(' '), ""];
            return new()
            {
                DayNames = Translate("Dates/Days").Split(' '),
                MonthNames = months,
                MonthGenitiveNames = months,
                ShortDatePattern = Translate("Dates/Short"),
                LongDatePattern = Translate("Dates/Long"),
                ShortTimePattern = "HH:mm",
            };
        }
    }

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

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number { get; }

    static string FileOf(string language) => Path.Combine(Folder, language + ".json");
}
