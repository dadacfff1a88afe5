using System.Globalization;

// A namespace of their own: where it is used, these take the place of the standard operations of the same names.
namespace BelmoraNet.Foundation.Extensions;

/// <summary>Questions to lists that may be missing or empty.</summary>
public static class ListExtension
{
    public static T? First<T>(this List<T>? list) => list is [var first, ..] ? first : default;
    public static T? Last<T>(this List<T>? list) => list is [.., var last] ? last : default;
    public static int? Max(this List<int?>? list) => Enumerable.Max(list ?? []);
    /// <summary>Never less than -1.</summary>
    public static int Max(this List<int>? list) => (list ?? []).Aggregate(-1, Math.Max);
    /// <summary>Wraps around where it gets too large.</summary>
    public static int Sum(this List<int>? list) => (list ?? []).Aggregate(0, (sum, value) => sum + value);
}

public static class IEnumerableExtension
{
    public static T? First<T>(this IEnumerable<T> sequence) => sequence.FirstOrDefault();
    public static List<T> ToList<T>(this IEnumerable<T> sequence) => [.. sequence];
}

public static class TransformExtension
{
    public static void RemoveAllChildren(this SceneObject parent)
    {
        foreach (var child in parent.Children.ToArray())
            child.Destroy();
    }
}

public static class DateTimeExtension
{
    /// <param name="unixTimeStamp">In milliseconds.</param>
    public static DateTime UnixTimeStampToDateTime(this DateTime _, double unixTimeStamp) => DateTime.UnixEpoch.AddMilliseconds(unixTimeStamp).ToLocalTime();
}

public static class TimeSpanExtension
{
    static readonly (string Name, long Seconds)[] Units = [("week", 604800), ("day", 86400), ("hour", 3600), ("minute", 60), ("second", 1)];

    /// <summary>"2 weeks, 1 day, 5 seconds"</summary>
    /// <param name="format">What stands between the parts.</param>
    public static string ToStringExtended(this TimeSpan span, string format = ", ")
    {
        var (left, parts) = ((long)Math.Round(span.TotalMilliseconds) / 1000, new List<string>());
        foreach (var (name, seconds) in Units)
        {
            (var count, left) = Math.DivRem(left, seconds);
            if (count > 0)
                parts.Add($"{count} {name}{(count > 1 ? "s" : "")}");
        }
        return string.Join(format, parts);
    }
}

public static class Format
{
    public static string HexStringFromUInt64(ulong i) => i.ToString("x", CultureInfo.InvariantCulture);
    public static string HexStringFromString(string str) => HexStringFromUInt64(ulong.Parse(str, CultureInfo.InvariantCulture));
}
