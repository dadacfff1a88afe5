using System.Net;

namespace Vineyard.Client.Network;

/// <summary>
/// How every request leaves this device. What may go to an address is decided by <see cref="ConnectionOptions.Checked"/>, so no
/// redirection leads to another one, and what is unencrypted, or meant for this device, goes through no proxy.
/// </summary>
public static class Outbound
{
    public static SocketsHttpHandler NewHandler() => new()
    {
        AllowAutoRedirect = false,
        UseCookies = false,
        Proxy = new SystemProxy(),
        // Networks forget a connection that rests, and the next request on it would never be answered.
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(5),
    };

    /// <summary>Whether no proxy stands before an address.</summary>
    public static bool IsDirect(Uri address) => address.IsLoopback || address.Scheme is "http" or "ws" || HttpClient.DefaultProxy.IsBypassed(address);

    sealed class SystemProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; } = HttpClient.DefaultProxy.Credentials;

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => IsDirect(host);
    }
}
