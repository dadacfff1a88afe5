using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vineyard.Dev;

/// <summary>
/// A network between one client and the server that falls silent and closes nothing, as routers and sleeping machines do. After each
/// silence the client has half a minute to be of use again. It happens once in a game, and once in the menu or the queue before it.
/// </summary>
sealed class SilentLine : IBadLine
{
    [Flags]
    enum Way { None, ToServer, ToClient, Both }

    enum Fault
    {
        /// <summary>Nothing passes.</summary>
        Silence,
        /// <summary>The client is heard, but hears nothing.</summary>
        Deaf,
        /// <summary>The client hears the server's pings, but isn't heard.</summary>
        Mute,
        /// <summary>The connection breaks, and a new one is accepted and never answered.</summary>
        Unanswered,
        /// <summary>The server obeys the next turn, and its reply is lost with all that follows.</summary>
        LostReply,
        /// <summary>The next turn is held back, while new connections pass. It is delivered when the player has long gone on.</summary>
        Late,
        /// <summary>The connection breaks when its token has long been over.</summary>
        Hour,
    }

    static readonly TimeSpan Grace = TimeSpan.FromSeconds(30);

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Uri server;
    readonly Random random;
    readonly bool brief;
    readonly int longest;
    readonly Stopwatch phase = Stopwatch.StartNew();
    readonly List<Wire> wires = [];
    readonly HashSet<string> tokens = [], stale = [];
    TimeSpan length;
    Fault fault;
    Way silent;
    bool playing, inMenu, waitsForTurn, returning;

    /// <param name="brief">Nobody has long to wait.</param>
    public SilentLine(Uri server, int seed, bool brief)
    {
        (this.server, random, this.brief, longest) = (server, new(seed), brief, brief ? 5 : 20);
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}";
        _ = Task.Run(Accept);
    }

    public string Address { get; }

    /// <summary>The client is of use again after the last fault.</summary>
    public bool IsSettled => !IsSilent && !returning;

    /// <summary>This game has had its fault.</summary>
    public bool IsDone => IsSettled && !playing && !waitsForTurn;

    bool IsSilent { get; set; }

    /// <summary>The client may take one for good that the network has forgotten.</summary>
    bool HasLivingConnection
    {
        get
        {
            lock (wires)
                return wires.Exists(wire => wire.IsHub && wire.Lost == Way.None);
        }
    }

    public void Begin()
    {
        (playing, inMenu) = (true, false);
        Wait(2, longest);
    }

    public void BeginInMenu()
    {
        if (brief)
            return;
        (playing, inMenu) = (true, true);
        Wait(0, 2);
    }

    public void End()
    {
        (playing, waitsForTurn) = (false, false);
        if (IsSilent)
            Return();
    }

    public void BeforeCall()
    {
        if (waitsForTurn)
            Fall(Way.ToClient);
    }

    /// <summary>To be called all the time. Throws when the player is kept waiting for too long.</summary>
    /// <param name="works">The player could go on.</param>
    /// <param name="asked">They are thinking about a decision, for which a late turn could be taken.</param>
    public void Watch(bool works, bool asked)
    {
        works &= HasLivingConnection;
        if (returning && (works || phase.Elapsed > Grace))
        {
            returning = false;
            if (!works)
                throw new Dev.Fault(FaultKind.Stuck, $"{fault} for {length.TotalSeconds} s: half a minute after its end the player can't go on");
            Console.WriteLine($"{fault}{(inMenu ? " in the menu" : "")} for {length.TotalSeconds} s, back {phase.Elapsed.TotalSeconds:0.0} s after its end");
        }
        else if (phase.Elapsed < length || returning || waitsForTurn || IsSilent && fault == Fault.Late && !asked)
        {
            return;
        }
        else if (IsSilent)
        {
            Return();
        }
        else if (playing)
        {
            playing = false;
            fault = (Fault)random.Next(Enum.GetValues<Fault>().Length);
            if (inMenu && fault is Fault.LostReply or Fault.Late)
                fault = Fault.Deaf;         // no turn leaves there
            waitsForTurn = fault is Fault.LostReply or Fault.Late;
            if (!waitsForTurn)
                Fall(fault switch { Fault.Deaf => Way.ToClient, Fault.Mute => Way.ToServer, Fault.Hour => Way.None, _ => Way.Both });
        }
    }

    public void Dispose()
    {
        listener.Dispose();
        lock (wires)
            wires.ForEach(wire => wire.Dispose());
    }

    void Wait(int least, int most)
    {
        phase.Restart();
        length = TimeSpan.FromSeconds(random.Next(least, most));
    }

    void Fall(Way ways)
    {
        lock (wires)
        {
            (silent, waitsForTurn, IsSilent) = (fault == Fault.Late ? Way.None : ways, false, true);
            if (fault == Fault.Late)
                wires.ForEach(wire => wire.Held = new());
            if (fault is Fault.Unanswered or Fault.Hour)
                wires.ForEach(wire => wire.Dispose());
            else
                wires.ForEach(wire => wire.Lost |= ways);       // for good: the network has forgotten them
            if (fault == Fault.Hour)
                stale.UnionWith(tokens);
        }
        if (fault == Fault.Late)
            Wait(19, 28);       // by then the client has come back another way, and the server still listens to the lost line
        else
            Wait(1, fault == Fault.Hour ? 2 : longest);
    }

    void Return()
    {
        lock (wires)
        {
            (silent, IsSilent, returning) = (Way.None, false, true);
            wires.ForEach(wire => wire.Deliver());
        }
        phase.Restart();
    }

    async Task Accept()
    {
        while (true)
        {
            var near = await listener.AcceptTcpClientAsync();
            lock (wires)
            {
                var wire = new Wire(near) { Lost = silent };
                wires.Add(wire);
                _ = Relay(wire);
            }
        }
    }

    async Task Relay(Wire wire)
    {
        try
        {
            await wire.Far.ConnectAsync(server.Host, server.Port);
            var (near, far) = (wire.Near.GetStream(), wire.Far.GetStream());
            await await Task.WhenAny(Pump(wire, near, far, Way.ToServer), Pump(wire, far, near, Way.ToClient));
        }
        catch (Exception e) when (e is IOException or SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // One end is gone, and the other follows.
        }
        lock (wires)
        {
            if (wire.Held != null)
                return;         // the network still has something for the server
            wires.Remove(wire);
        }
        wire.Dispose();
    }

    async Task Pump(Wire wire, Stream from, Stream to, Way way)
    {
        var buffer = new byte[16 << 10];
        while (await from.ReadAsync(buffer) is var count)
        {
            if (way == Way.ToServer && wire.Held is { } held)
            {
                held.Write(buffer, 0, count);
                if (count == 0)
                    return;
                continue;
            }
            if ((wire.Lost & way) != 0)
                await Task.Delay(Timeout.Infinite);     // not even the end is told
            if (count == 0)
                return;
            if (way == Way.ToServer && IsStale(wire, buffer.AsSpan(0, count)))
            {
                await from.WriteAsync("HTTP/1.1 401 Unauthorized\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray());
                return;
            }
            await to.WriteAsync(buffer.AsMemory(0, count));
        }
    }

    /// <summary>Whether a request comes with a token from before the last hour.</summary>
    bool IsStale(Wire wire, ReadOnlySpan<byte> request)
    {
        var bearer = "Authorization: Bearer "u8;
        if (request.IndexOf(bearer) is not (>= 0 and var at))
            return false;
        var rest = request[(at + bearer.Length)..];
        var token = Encoding.ASCII.GetString(rest[..rest.IndexOf((byte)'\r')]);
        lock (wires)
        {
            wire.IsHub = true;
            tokens.Add(token);
            return stale.Contains(token);
        }
    }

    sealed class Wire(TcpClient near) : IDisposable
    {
        public TcpClient Near { get; } = near;
        public TcpClient Far { get; } = new() { NoDelay = true };
        public Way Lost { get; set; }
        public bool IsHub { get; set; }

        /// <summary>What the client has sent since the network began to keep it.</summary>
        public MemoryStream? Held { get; set; }

        public void Deliver()
        {
            if (Held is not { Length: > 0 } late)
                return;
            Held = new();
            try
            {
                late.WriteTo(Far.GetStream());
            }
            catch (IOException)
            {
                // The server has ended the connection, as it should.
            }
        }

        public void Dispose()
        {
            Near.Dispose();
            Far.Dispose();
        }
    }
}
