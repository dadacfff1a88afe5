/*
 * Talks to the game server as a player's client: HTTP posts for the account and its tokens, then a
 * SignalR connection over a WebSocket for the game itself. A caller comes from Register or is
 * built around a known account. Connect signs in if there is no token yet and opens the hub, which
 * Call and the methods built on it need. What the server pushes unasked is unpacked into a channel
 * that belongs to the caller and outlasts a reconnection.
 */
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Vineyard.Dev;

/// <summary>The least that can talk to the server: an account, a token and one connection.</summary>
/// <param name="from">One of this machine's own addresses, to be somebody from elsewhere.</param>
sealed class Caller(string server, korvoAccountBase login, IPAddress? from = null) : IAsyncDisposable
{
    /// <summary>A reply that hasn't come by then won't.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>
    /// Shared by all callers and bound to no address, so accounts and tokens are fetched from the
    /// machine's usual one; only the hub's socket leaves from the given address.
    /// </summary>
    static readonly HttpClient Http = new();

    /// <summary>
    /// Unbounded, so a caller who never reads doesn't hold up the connection. It is never completed
    /// either: a reader waits on even after disposal and needs a time limit of its own.
    /// </summary>
    readonly Channel<korvoMessageBase> pushes = Channel.CreateUnbounded<korvoMessageBase>();
    HubConnection? hub;

    public korvoAccountBase Login => login;
    public Guid Id => login.korvoUserId;
    public TokenInfo? Token { get; set; }

    /// <summary>The newest rules that it says to know, from the next connection on.</summary>
    public int? Rules { get; set; }
    public HubConnection Hub => hub ?? throw new InvalidOperationException("Not connected");
    public bool IsConnected => hub?.State == HubConnectionState.Connected;
    public ChannelReader<korvoMessageBase> Pushes => pushes.Reader;

    /// <summary>Without a command, a throw-away account.</summary>
    public static async Task<Caller> Register(string server, RegisterAccountCommand? command = null)
    {
        command ??= new() { AlwaysNewUser = true };
        var reply =
            await Post<RegisterAccountReply>(server + command.Command, new StringContent(JsonHelper.Serialize(command), Encoding.UTF8, "application/json"));
        return new(server, reply.Account!);
    }

    public Task<TokenInfo> SignIn(string client = "vineyard:") =>
        Grant(new() { ["grant_type"] = "password", ["username"] = login.Email!, ["password"] = login.Password! }, client);

    /// <summary>
    /// Takes the fields as they are, so that other grants than the password can be tried. A refused
    /// one throws before the assignment and leaves the old token in place.
    /// </summary>
    public async Task<TokenInfo> Grant(Dictionary<string, string> fields, string client = "vineyard:") =>
        Token = TokenInfo.From(await Post<IdentityServerTokenAnswer>(server + "/connect/token", new FormUrlEncodedContent(fields), client));

    public async Task<Caller> Connect()
    {
        // Lets Connect be called again, which is how a changed token or changed rules reach the
        // server.
        await DisposeAsync();
        // A token that is already there is used without a look at its age.
        var token = (Token ?? await SignIn()).AccessToken;
        // Negotiation can be skipped only when WebSockets are the sole transport, so the two
        // settings belong together.
        hub = new HubConnectionBuilder()
            .WithUrl(server + "/core", options =>
            {
                (options.Transports, options.SkipNegotiation) = (HttpTransportType.WebSockets, true);
                if (token != null)
                    options.Headers["Authorization"] = "Bearer " + token;
                if (Rules is { } rules)
                    options.Headers["Rules"] = $"{rules}";
                // This socket is made by hand, so OpenSocket is given the token to set as a header
                // itself.
                if (from != null)
                    options.WebSocketFactory = async (context, cancellation) => await OpenSocket(from, context.Uri, token, cancellation);
            })
            .AddJsonProtocol(options => options.PayloadSerializerOptions.PropertyNamingPolicy = null)
            .Build();
        // Registered before the start, or pushes that arrive right after the greeting would be
        // lost. One signal holds a batch, whose elements are queued singly and in order.
        hub.On<NewMessagesSignal>(PushBatch.Method, batch => PushBatch.Unpack(batch).ForEach(element => pushes.Writer.TryWrite(PushBatch.Read(element)!)));
        await hub.StartAsync();

        // The server knows the line only some time after its greeting, but before it answers anything.
        await Call("Heartbeat");
        return this;
    }

    public async Task<TReply> Call<TReply>(string method, IkorvoSignal? request = null)
        where TReply : korvoBaseSignal<TReply>, new()
    {
        // The request travels as zipped JSON inside an EmptySignal, whatever its own type.
        var packed = new EmptySignal { C = ZipHelper.ZipText(JsonHelper.Serialize(request ?? new EmptySignal())) };
        try
        {
            // WaitAsync ends only the waiting: the call itself isn't cancelled, and a late reply
            // is dropped. Errors other than the timeout pass through unchanged.
            return (await Hub.InvokeAsync<TReply>(method, packed).WaitAsync(Patience)).Unpack();
        }
        catch (TimeoutException)
        {
            // Thrown anew to name the method, which the caught exception doesn't know.
            throw new TimeoutException($"{method} has had no reply");
        }
    }

    public Task<EmptySignal> Call(string method, IkorvoSignal? request = null) => Call<EmptySignal>(method, request);

    public async Task<TurnStepAdditionalDataTuple> Download(Guid game) =>
        (await Call<GameAsTurnStepsReplySignal>("GameAsTurnSteps", new GuidSignal(game))).GameAsTurnSteps!;

    public async Task<CompactGame> Summary(Guid game) => (await Call<CompactGameReplySignal>("CompactGame", new GuidSignal(game))).CompactGame!;

    /// <summary>A custom game; it starts when the invited have accepted.</summary>
    public async Task<Guid> Invite(IEnumerable<FriendInfo> seats, IAdditionalGameData? options = null, int minutes = 1440)
    {
        // The default of 1440 minutes gives a day for each turn.
        var wish =
            new CustomGameDescription { Invitees = [.. seats], SerializedAdditionalGameData = JsonHelper.Serialize(options), TurnTimeInMinutes = minutes };
        return (await Call<GuidSignal>("CustomGame", new CustomGameSignal(wish))).Guid;
    }

    /// <summary>
    /// The signal is given only the game and the decision, so call this on the invited player's own
    /// caller.
    /// </summary>
    public Task Answer(Guid game, bool accept = true) => Call("CustomGameReply", new CustomGameReplySignal(accept, game));

    /// <summary>
    /// Does nothing before the first connection, which Connect relies on. The field keeps the
    /// closed hub, so afterwards IsConnected is false but Hub doesn't throw.
    /// </summary>
    public ValueTask DisposeAsync() => hub?.DisposeAsync() ?? default;

    public static async Task<ClientWebSocket> OpenSocket(IPAddress from, Uri address, string? token, CancellationToken cancellation)
    {
        var socket = new ClientWebSocket();
        if (token != null)
            socket.Options.SetRequestHeader("Authorization", "Bearer " + token);
        // Serves only the handshake; the open socket keeps its connection when this is disposed.
        using var elsewhere = new HttpMessageInvoker(new SocketsHttpHandler
        {
            ConnectCallback = async (context, stop) =>
            {
                // Without an address family the socket takes IPv4 and IPv6 alike, where the system
                // has both.
                var line = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                try
                {
                    // Binding must come before connecting, since it sets the address the server
                    // sees. Port 0 lets the system choose a free one.
                    line.Bind(new IPEndPoint(from, 0));
                    await line.ConnectAsync(context.DnsEndPoint, stop);
                    return new NetworkStream(line, ownsSocket: true);
                }
                catch
                {
                    // The stream owns the socket only once it is returned, so a failed or
                    // cancelled attempt has to close it here.
                    line.Dispose();
                    throw;
                }
            },
        });
        await socket.ConnectAsync(address, elsewhere, cancellation);
        return socket;
    }

    static async Task<T> Post<T>(string address, HttpContent content, string? client = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = content };
        if (client != null)
            request.Headers.Authorization = new("Basic", Convert.ToBase64String(Encoding.UTF8.GetBytes(client)));
        using var response = await Http.SendAsync(request);
        // Read before the status is checked, because a refusal carries its reason in the body,
        // which becomes the exception's message.
        var body = await response.Content.ReadAsStringAsync();
        return response.IsSuccessStatusCode ? JsonHelper.Deserialize<T>(body)! : throw new HttpRequestException(body, null, response.StatusCode);
    }
}
