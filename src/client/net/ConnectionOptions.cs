using System.Diagnostics.CodeAnalysis;
using korvo.BaseLogic;

namespace Vineyard.Client.Network;

/// <summary>Where the server is. Every request reads it again.</summary>
public sealed class ConnectionOptions
{
    public IdentitySettings IdentitySettings { get; set; } = new();
    public ApiSettings ApiSettings { get; set; } = new();

    /// <summary>The addresses of a server of ours, such as http://127.0.0.1:50000.</summary>
    public static ConnectionOptions Of(string server) => new()
    {
        IdentitySettings = { TokenEndpoint = server + "/connect/token", ClientId = "vineyard", AccountApi = server },
        ApiSettings = { CoreHub = server + "/core" },
    };

    /// <summary>An address that may be trusted with a token or a password: encrypted, on this device or in this house. Any other throws.</summary>
    public static Uri Checked(string address) => IsSafe(address, out var uri) ? uri : throw new ServerException($"{address} is not a secure address.");

    public static bool IsSafe(string address, [NotNullWhen(true)] out Uri? uri) => Uri.TryCreate(address, UriKind.Absolute, out uri)
        && (uri.Scheme is "https" or "wss" || uri.Scheme is "http" or "ws" && (uri.IsLoopback || HomeNetwork.Has(uri.Host)));

    /// <summary>Players put the address of a server before what is there, often with the slash that a browser shows behind it.</summary>
    internal static string Joined(string address) =>
        address.Replace(" ", "", StringComparison.Ordinal).Replace("//", "/", StringComparison.Ordinal).Replace(":/", "://", StringComparison.Ordinal).TrimEnd('/');
}

public sealed class IdentitySettings
{
    public string TokenEndpoint { get; set => field = ConnectionOptions.Joined(value); } = "";
    /// <summary>The server behind it, the same however a player writes its address. Blank when there is none.</summary>
    public string TokenGiver => Uri.TryCreate(TokenEndpoint, UriKind.Absolute, out var uri)
        ? $"{uri.Scheme}://{(uri.IsLoopback ? "localhost" : uri.IdnHost)}:{uri.Port}{uri.AbsolutePath}".ToLowerInvariant() : "";
    public string ClientId { get; set; } = "";
    public string ClientSecret { get; set; } = "";
    /// <summary>Blank: the grants name none.</summary>
    public string Scope { get; set; } = "";
    /// <summary>A command's path is appended as it stands.</summary>
    public string AccountApi { get; set => field = ConnectionOptions.Joined(value); } = "";
}

public sealed class ApiSettings
{
    public string CoreHub { get; set => field = ConnectionOptions.Joined(value); } = "";
    /// <summary>Where pictures are downloaded from. Blank: from the account API's address.</summary>
    public string Content { get; set; } = "";
}
