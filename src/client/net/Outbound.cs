using System.Net;

namespace Vineyard.Client.Network;

/// <summary>
/// How every request leaves this device. What may go to an address is decided by <see cref="ConnectionOptions.Checked"/>, so no
/// redirection leads to another one, and what is meant for this device, and so unencrypted, goes through no proxy.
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

    sealed class SystemProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; } = HttpClient.DefaultProxy.Credentials;

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
