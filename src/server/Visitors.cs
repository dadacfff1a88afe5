/*
 * Counts the open connections and running requests of each home and turns away what goes beyond
 * the limit. One Watch wraps Kestrel's connections, the other puts Admit in front of the requests.
 * Both get a Visit from Enter and hold it as long as the work lasts; disposing it calls Leave,
 * which gives the place back.
 */
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using static Microsoft.AspNetCore.Http.StatusCodes;

namespace Vineyard.Server;

/// <summary>Who is at the door: so many connections and requests from each address, before anybody asks for their account.</summary>
sealed class Visitors(Settings settings, Allowances allowances)
{
    const int RequestsPerMinute = 600, Echoes = 4;

    /// <summary>
    /// The key's prefix keeps three counts apart: "line " for connections, "echo " for the
    /// benchmark, none for other requests. Touched only under its own lock.
    /// </summary>
    readonly Dictionary<string, int> inside = [];
    readonly List<IPAddress> proxies = [.. settings.Proxies.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(IPAddress.Parse)];

    /// <summary>A home has one address, also where each of its devices has many: of IPv6 the first half counts.</summary>
    public static string HomeOf(HttpContext http) => HomeOf(http.Connection.RemoteIpAddress);

    public void Watch(KestrelServerOptions kestrel)
    {
        // Those who have no token yet have nothing to wait for.
        (kestrel.Limits.KeepAliveTimeout, kestrel.Limits.RequestHeadersTimeout) = (TimeSpan.FromSeconds(30), TimeSpan.FromSeconds(10));
        if (!settings.Limits)
            return;
        kestrel.Limits.MaxConcurrentConnections = settings.Connections;
        kestrel.ConfigureEndpointDefaults(endpoint => endpoint.Use(next => async connection =>
        {
            var address = (connection.RemoteEndPoint as IPEndPoint)?.Address;
            // A proxy gets a visit that counts nothing, since all its callers would otherwise
            // share one limit. For others null means full: next isn't called, and the connection
            // ends.
            using var visit = IsProxy(address) ? new Visit(null, "") : Enter("line " + HomeOf(address), settings.ConnectionsPerAddress);
            if (visit != null)
                await next(connection);
        }));
    }

    public void Watch(WebApplication app)
    {
        if (proxies.Count > 0)
        {
            var forwarded = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto };
            // By default the loopback is believed; cleared, only the named proxies are. This has
            // to run before Admit, because it puts the caller's address in place of the proxy's.
            forwarded.KnownProxies.Clear();
            forwarded.KnownIPNetworks.Clear();
            proxies.ForEach(forwarded.KnownProxies.Add);
            app.UseForwardedHeaders(forwarded);
        }
        if (settings.Limits)
            app.Use(Admit);
    }

    async Task Admit(HttpContext http, RequestDelegate next)
    {
        var home = HomeOf(http);
        var isEcho = http.Request.Path.StartsWithSegments("/benchmark");
        // Held until the request ends, so a hub's WebSocket keeps its place as long as it is open.
        using var visit = isEcho ? Enter("echo " + home, Echoes) : Enter(home, settings.ConnectionsPerAddress);
        // A request that found no place takes nothing from the minute's allowance.
        if (visit != null && allowances.Take(home, "requests", RequestsPerMinute, TimeSpan.FromMinutes(1)))
            await next(http);
        else
            await AccountEndpoints.Problem(Status429TooManyRequests, CallFilter.TooMuch).ExecuteAsync(http);
    }

    /// <summary>Null when there are so many already.</summary>
    Visit? Enter(string who, int most)
    {
        // Comparing and counting share one lock, or two callers could both take the last place.
        // With a limit of 4 the fifth gets null.
        lock (inside)
        {
            var others = inside.GetValueOrDefault(who);
            if (others >= most)
                return null;
            inside[who] = others + 1;
            return new(this, who);
        }
    }

    void Leave(string who)
    {
        // Homes without visits are removed, so the dictionary doesn't grow with every address
        // seen. A Leave without its Enter would throw.
        lock (inside)
            if (--inside[who] == 0)
                inside.Remove(who);
    }

    /// <summary>
    /// A socket for both protocols reports IPv4 callers in mapped form, which wouldn't equal the
    /// plain address in the settings.
    /// </summary>
    bool IsProxy(IPAddress? address) => address != null && proxies.Contains(address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address);

    /// <summary>
    /// Mapped IPv4 must be tested before IPv6: its first eight bytes are all zero, so all such
    /// callers would become one home. An unknown address gives the empty name, which all of its
    /// kind share.
    /// </summary>
    static string HomeOf(IPAddress? address) => address switch
    {
        null => "",
        { IsIPv4MappedToIPv6: true } => address.MapToIPv4().ToString(),
        { AddressFamily: AddressFamily.InterNetworkV6 } => new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]).ToString(),
        _ => address.ToString(),
    };

    sealed class Visit(Visitors? visitors, string who) : IDisposable
    {
        public void Dispose() => visitors?.Leave(who);
    }
}
