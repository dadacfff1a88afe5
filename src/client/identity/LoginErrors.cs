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
    public static string Certificate => Localization.Translate("Errors/Certificate");

    /// <summary>The sentence in what the server has answered. All else is the network's or the program's talk, and no server of ours.</summary>
    public static string Readable(string error)
    {
        if (error == Cancel || error == Certificate)
            return error;
        var reply = error.TrimStart().StartsWith('{') ? Parse(error) : null;
        var sentence = (reply?["error_description"] ?? reply?["title"] ?? reply?["error"])?.ToString();
        return sentence is { Length: > 0 and <= Longest } ? Localization.Said(sentence).ToString() : NoServer;
    }

    /// <summary>Whether a token endpoint has refused a grant itself. What stands between here and there may answer for it, but not in these words.</summary>
    public static bool IsRefusal(WebReply reply) => (int)reply.Status is >= 400 and < 500 and not (408 or 429) && Parse(reply.Text)?["error"] != null;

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
