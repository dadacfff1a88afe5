namespace Vineyard.Client.Basics;

/// <summary>
/// Names in the order in which a reader looks for them: capitals and accents don't count. The program runs without the system's tables,
/// which differ from machine to machine.
/// </summary>
public static class Alphabet
{
    const string Accented = "àáâãäåçèéêëìíîïñòóôõöøùúûüýÿ", Bare = "aaaaaaceeeeiiiinoooooouuuuyy";

    public static readonly IComparer<string?> Order = Comparer<string?>.Create((one, other) => string.CompareOrdinal(KeyOf(one), KeyOf(other)));

    public static string KeyOf(string? name) => string.Concat((name ?? "").ToLowerInvariant().Select(letter => letter switch
    {
        'ß' => "ss",
        'œ' => "oe",
        'æ' => "ae",
        _ => Accented.IndexOf(letter, StringComparison.Ordinal) is >= 0 and var place ? Bare[place].ToString() : letter.ToString(),
    }));
}
