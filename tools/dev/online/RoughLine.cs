/*
 * Relays TCP between one client and the server through a loopback port, and spoils it at random
 * between Begin and End. BeforeCall draws a fate, and the pump whose direction it concerns drops
 * what it reads next and cuts all connections. A timer cuts them too, while Meddle spoils pushes
 * on their way to the client's handler. These run on different threads and share the fate.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;

namespace Vineyard.Dev;

/// <summary>A bad network between one client and the server: it breaks, loses requests and replies, and drops, repeats and delays pushes.</summary>
sealed class RoughLine : IBadLine
{
    /// <summary>
    /// With ReplyLost the request has gone through, so the server may have acted on it though the
    /// client sees a failure.
    /// </summary>
    enum Fate { Passes, RequestLost, ReplyLost }

    readonly TcpListener listener;
    readonly ConcurrentDictionary<TcpClient, bool> open = [];
    readonly Uri server;
    readonly Random random;
    readonly Timer breaker;
    volatile Fate fate;
    volatile bool rough;

    /// <param name="folder">That of the player, who finds the server at the same address when their client has been killed.</param>
    public RoughLine(Uri server, int seed, string folder)
    {
        (this.server, random) = (server, new(seed));
        var port = Path.Combine(folder, "port");
        // Port 0 lets the system choose, and the number is known only once the listener has
        // started.
        listener = new(IPAddress.Loopback, File.Exists(port) ? int.Parse(File.ReadAllText(port)) : 0);
        listener.Start();
        File.WriteAllText(port, $"{((IPEndPoint)listener.LocalEndpoint).Port}");
        Address = $"http://{listener.LocalEndpoint}";
        breaker = new(_ => Cut(when: OneIn(8)), null, 1000, 1000);
        _ = Task.Run(Accept);
    }

    public string Address { get; }

    public void Begin() => rough = true;
    public void End() => (rough, fate) = (false, Fate.Passes);

    /// <summary>
    /// One in 25 loses the request, 24/25 * 1/25 or 3.84 % the reply, and about 92 % pass.
    /// </summary>
    public void BeforeCall() => fate = OneIn(25) ? Fate.RequestLost : OneIn(25) ? Fate.ReplyLost : Fate.Passes;

    public void Meddle(NewMessagesSignal push, Action<NewMessagesSignal> deliver)
    {
        if (OneIn(25))
            return;
        // A delayed push can be overtaken by later ones. While the line isn't rough OneIn is
        // false, so each is delivered once and immediately.
        if (!OneIn(10))
            deliver(push);
        else
            Task.Delay(Random.Shared.Next(400)).ContinueWith(_ => deliver(push), TaskScheduler.Default);
        if (OneIn(10))
            Task.Delay(Random.Shared.Next(400)).ContinueWith(_ => deliver(push), TaskScheduler.Default);
    }

    public void Dispose()
    {
        breaker.Dispose();
        listener.Dispose();
        Cut(when: true);
    }

    bool OneIn(int count)
    {
        // Random isn't thread-safe, and the timer draws on a thread of its own.
        lock (random)
            return rough && random.Next(count) == 0;
    }

    void Cut(bool when)
    {
        if (!when)
            return;
        // Reset before the cut, so that a retry isn't lost to the same fate.
        fate = Fate.Passes;
        foreach (var end in open.Keys)
            end.Dispose();
    }

    async Task Accept()
    {
        while (true)
            _ = Relay(await listener.AcceptTcpClientAsync());
    }

    async Task Relay(TcpClient near)
    {
        using TcpClient client = near, far = new();
        open[near] = near.NoDelay = far.NoDelay = true;
        try
        {
            await far.ConnectAsync(server.Host, server.Port);
            // The first await gives the pump that ended first, the second throws its error if it
            // has one. Leaving the method then closes both ends, which stops the other pump.
            await await Task.WhenAny(Pump(near.GetStream(), far.GetStream(), Fate.RequestLost), Pump(far.GetStream(), near.GetStream(), Fate.ReplyLost));
        }
        catch (Exception e) when (e is IOException or SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // One end is gone, and the other follows.
        }
        open.TryRemove(near, out _);
    }

    async Task Pump(Stream from, Stream to, Fate losing)
    {
        var buffer = new byte[16 << 10];
        while (await from.ReadAsync(buffer) is > 0 and var count)
        {
            if (fate == losing)
            {
                Cut(when: true);
                return;
            }
            await to.WriteAsync(buffer.AsMemory(0, count));
        }
    }
}
