using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

public static class LoginErrors
{
    /// <summary>The player has closed the panel, or signed out meanwhile. It needs no message.</summary>
    public const string Cancel = ITokens.Cancel;

    const int Longest = 300;

    public static string NoServer => Localization.Translate("Errors/ServerNotReachable");

    /// <summary>The sentence in what a server has answered; of a whole page, only that something went wrong.</summary>
    public static string Readable(string error)
    {
        if (error.TrimStart().StartsWith('{') && Parse(error) is { } reply)
            error = (reply["error_description"] ?? reply["title"] ?? reply["error"])?.ToString() ?? "";
        return error.Length is 0 or > Longest || error.TrimStart().StartsWith('<') ? Localization.Translate("Errors/General") : Localization.Said(error).ToString();
    }

    static JObject? Parse(string text)
    {
        try
        {
            return JObject.Parse(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
