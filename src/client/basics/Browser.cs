namespace Vineyard.Client.Basics;

/// <summary>The one door to the player's browser. The system would start a program for any other kind of address, so only web addresses pass.</summary>
public static class Browser
{
    public static bool IsAddress(string? text) => Parse(text) != null;

    /// <returns>False for what is no absolute http or https address.</returns>
    public static bool Open(string? address)
    {
        if (Parse(address) is not { } page)
        {
            Db.LogWarning("Not a web address: " + address);
            return false;
        }
        Stage.Current.Window.OpenAddress(page.AbsoluteUri);
        return true;
    }

    static Uri? Parse(string? text) => Uri.TryCreate(text, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" ? uri : null;
}
