namespace BelmoraNet;

/// <summary>Where the publisher's servers are, and who this program is to them.</summary>
public sealed record NetworkParameters
{
    // The publisher's game host, which this game doesn't use
    public string HostName { get; init; } = "";
    public int HostPort { get; init; }
    public bool UseSSL { get; init; } = true;
    public IReadOnlyList<string> PinPublicKeys { get; init; } = [""];
    public float PingDelay { get; init; } = 10;
    public float AutoReconnectDelay { get; init; } = 6;
    public string GameType { get; init; } = "";

    public string ClientId { get; init; } = "";
    public string ClientSecret { get; init; } = "";
    /// <summary>A host, or a full base address.</summary>
    public string RestAPIHostName { get; init; } = "";
    /// <summary>Only kept: the system's store of certificates decides whom we trust.</summary>
    public IReadOnlyList<string> RestAPIPinPublicKeys { get; init; } = [""];

    public string GetApiBaseUrl() => WebCall.IsWebAddress(RestAPIHostName) ? RestAPIHostName : "https://" + RestAPIHostName;

    /// <summary>Whether secrets and tokens may go to an address: it lies on the REST host, and the way is encrypted or never leaves this machine.</summary>
    public bool Trusts(string address) =>
        Uri.TryCreate(GetApiBaseUrl(), UriKind.Absolute, out var home) && Uri.TryCreate(address, UriKind.Absolute, out var target)
        && (target.Scheme, target.IdnHost, target.Port) == (home.Scheme, home.IdnHost, home.Port) && (home.Scheme == Uri.UriSchemeHttps || home.IsLoopback);

    public override string ToString() => $"{ClientId} at {RestAPIHostName}";
}
