using System.Collections;
using System.Globalization;
using System.Net;
using System.Text.RegularExpressions;

namespace BelmoraNet.RestApi;

/// <summary>Writes values into addresses, so that none can lead a request elsewhere.</summary>
static partial class Address
{
    // The server writes addresses too, with keys of its own choosing. Only a number tells nothing.
    [GeneratedRegex(@"(?<=[?&][^&=]*=)(?!\d+(?:&|$))[^&]+")]
    private static partial Regex Personal { get; }

    public static string Path(FormattableString path) => string.Format(CultureInfo.InvariantCulture, path.Format, [.. path.GetArguments().Select(Segment)]);

    /// <summary>A key whose value is null is left out; the values of a list are joined by commas.</summary>
    public static string Query((string Key, object? Value)[] entries)
    {
        var query = string.Join('&', entries.Where(entry => entry.Value != null).Select(entry => $"{entry.Key}={Value(entry.Value)}"));
        return query == "" ? "" : "?" + query;
    }

    /// <summary>The address without what may be personal or secret in its query.</summary>
    public static string ForTheLog(string address) => Personal.Replace(address, BelmoLogger.Masked);

    // No escaping keeps dots from climbing the path.
    static string Segment(object? value) =>
        Text(value) is "." or ".." ? throw new ArgumentException($"'{value}' cannot be part of an address") : Uri.EscapeDataString(Text(value));

    static string Value(object? value) =>
        value is IEnumerable list and not string ? string.Join(',', list.Cast<object>().Select(Value)) : WebUtility.UrlEncode(Text(value));

    static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
