namespace BelmoraNet.Foundation;

public enum SystemLanguage
{
    Afrikaans,  Arabic,        Basque,   Belarusian, Bulgarian, Catalan,    Chinese,   Czech,   Danish,     Dutch,
    English,    Estonian,      Faroese,  Finnish,    French,    German,     Greek,     Hebrew,  Hungarian,  Icelandic,
    Indonesian, Italian,       Japanese, Korean,     Latvian,   Lithuanian, Norwegian, Polish,  Portuguese, Romanian,
    Russian,    SerboCroatian, Slovak,   Slovenian,  Spanish,   Swedish,    Thai,      Turkish, Ukrainian,  Vietnamese,
    ChineseSimplified, ChineseTraditional, Unknown,
}

public static class LanguageHelper
{
    // As the publisher's server knows them: "by", "iw" and "in" are meant.
    static readonly string[] Codes =
    [
        "af", "ar", "eu", "by", "bg", "ca", "zh", "cs", "da", "nl",
        "en", "et", "fo", "fi", "fr", "de", "el", "iw", "hu", "is",
        "in", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
        "ru", "sh", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    public static string Get2LetterISOCodeFromSystemLanguage(SystemLanguage language) => Codes.ElementAtOrDefault((int)language) ?? "en";

    /// <summary>The language of a locale such as "de_AT.UTF-8".</summary>
    public static SystemLanguage Of(string locale)
    {
        var code =
            locale.Split('_', '-', '.')[0] switch { "be" => "by", "he" => "iw", "id" => "in", "nb" or "nn" => "no", "sr" or "hr" => "sh", var same => same };
        if (code == "zh")
            return SystemLanguage.ChineseSimplified;        // today's systems name a script, which the server has no code for
        return Array.IndexOf(Codes, code) is >= 0 and var number ? (SystemLanguage)number : SystemLanguage.Unknown;
    }
}
