using System.Net;

namespace korvo.BaseLogic;

/// <summary>The addresses that each house gives to its own machines. Nothing that is sent to them crosses the internet.</summary>
public static class HomeNetwork
{
    static readonly IPNetwork[] Ranges =
        Array.ConvertAll(["10.0.0.0/8", "172.16.0.0/12", "192.168.0.0/16", "169.254.0.0/16", "fc00::/7", "fe80::/10"], IPNetwork.Parse);

    /// <summary>A name never counts: it could lead anywhere.</summary>
    public static bool Has(string host) => IPAddress.TryParse(host, out var address) && Has(address);

    public static bool Has(IPAddress address) => Array.Exists(Ranges, range => range.Contains(address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address));
}
