namespace Vineyard.Client.Basics;

/// <summary>Absolute http and https addresses. All others could start a program of the player's.</summary>
public static class WebAddress
{
    public static bool Is(string? text) => Parse(text) != null;

    public static Uri? Parse(string? text) => Uri.TryCreate(text, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" ? uri : null;
}
