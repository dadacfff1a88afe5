using System.Runtime.InteropServices;

namespace BelmoraNet.Utils;

/// <summary>A text that only this device knows: the pass phrase of the player's stored token.</summary>
public static class UniqueId
{
    const string Key = "key";

    // Its bytes are shuffled into other letters. None is D8 to DF, which would give half a surrogate pair.
    const string FixedText = "château·côteau·vendémiaire·cave";

    /// <param name="userAgent">Of an earlier version, for the identifier as it was then.</param>
    public static string GetUniqueId(string? userAgent = null) => Shuffle(BaseText(), (userAgent ?? CoreApplication.GetUserAgent()).Sum(unit => unit));

    static string BaseText()
    {
        var host = CoreApplication.Running.Host;
        if (host.Preferences[Key] is { } stored && host.Unseal(stored) is { } known)
            return known;
        var text = Shuffle(Guid.NewGuid().ToString("N") + FixedText, Random.Shared.Next());
        host.Preferences[Key] = host.Seal(text);
        return text;
    }

    static string Shuffle(string text, int seed)
    {
        var (units, random) = (text.ToCharArray(), new Random(seed));
        var bytes = MemoryMarshal.AsBytes(units.AsSpan());
        for (var i = bytes.Length - 1; i > 0; i--)
        {
            var j = random.Next(i);
            (bytes[i], bytes[j]) = (bytes[j], bytes[i]);
        }
        return new string(units).Replace('\0', '\u0001');
    }
}
