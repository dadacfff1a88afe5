using System.Collections.Concurrent;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Time.Testing;
using Vineyard.Dev;
using Vineyard.Server;
using Vineyard.Server.Tests;

namespace Vineyard.Client.Tests;

/// <summary>A call of the hub as it arrived.</summary>
sealed record SeenCall(Guid Account, string Method, IkorvoSignal? Envelope, Type Reply)
{
    public T Request<T>() => JsonHelper.Deserialize<T>(ZipHelper.UnzipText(Envelope!.C!))!;
}

/// <summary>The real server on loopback, with a folder of its own. A test can see what it is asked, and spoil its answers.</summary>
sealed class TestServer : IHubFilter, IStartupFilter, IDisposable
{
    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("vineyard-server-");
    readonly ConcurrentDictionary<string, (HubCallerContext Context, IHubCallerClients Clients)> connections = [];
    readonly WebApplication app;
    readonly string client;

    /// <param name="settings">As on the server's command line.</param>
    public TestServer(TimeProvider? time = null, params string[] settings)
    {
        app = GameServer.Build(
            [
                "--urls", "http://127.0.0.1:0", "--data", data.FullName, "--Limits", "false", "--PasswordRounds", "1",
                "--Logging:Console:LogLevel:Default", "None", "--Logging:Console:LogLevel:Vineyard", "Error", .. settings,
            ],
            time ?? TimeProvider.System,
            services => services.AddSingleton<IStartupFilter>(this).AddSingleton<IHostLifetime, DeafToSignals>()
                .Configure<HubOptions>(hubs => hubs.AddFilter(this)));
        Wait(() => app.StartAsync());
        Address = app.Urls.Single();
        client = "vineyard:" + app.Configuration["ClientSecret"];
    }

    public string Address { get; }
    public string Folder => data.FullName;

    public ConcurrentQueue<SeenCall> Calls { get; } = [];
    /// <summary>Each HTTP request: its path and its "Authorization".</summary>
    public ConcurrentQueue<(string Path, string Authorization)> Requests { get; } = [];

    /// <summary>The sizes of the blocks that have been uploaded.</summary>
    public ConcurrentQueue<int> Blocks { get; } = [];

    /// <summary>Runs before each call. It may wait, or refuse with a <see cref="HubException"/>.</summary>
    public Func<SeenCall, Task>? Before { get; set; }
    /// <summary>What it returns is the reply, and the call has no effect. With null the server answers.</summary>
    public Func<SeenCall, IkorvoSignal?>? Instead { get; set; }
    /// <summary>Runs when a call has taken effect, before its reply.</summary>
    public Func<SeenCall, Task>? After { get; set; }
    /// <summary>Runs before each HTTP request. True: it has answered in the server's place.</summary>
    public Func<HttpContext, Task<bool>>? Intercept { get; set; }

    /// <summary>Runs what talks to the server away from the scene's thread, and waits for it. The scene stands still meanwhile.</summary>
    public static T Wait<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
    /// <inheritdoc cref="Wait{T}"/>
    public static void Wait(Func<Task> work) => Task.Run(work).GetAwaiter().GetResult();

    /// <summary>Lets time pass for the server. What that wakes goes on where it is woken, so it isn't the scene's thread.</summary>
    public static void Pass(FakeTimeProvider time, double minutes) => Wait(() =>
    {
        time.Advance(TimeSpan.FromMinutes(minutes));
        return Task.CompletedTask;
    });

    /// <summary>A new, connected player who has agreed to everything and has no screen.</summary>
    public Caller Join(string? name = null, string? email = null) => Wait(async () =>
    {
        var login = email == null ? null : new korvoAccountBase { Email = email, Password = "ripe grapes 77" };
        var caller = await Caller.Register(Address, new() { AlwaysNewUser = login == null, Account = login, DisplayName = name });
        await caller.SignIn(client);
        await caller.Connect();
        await caller.Call("SignPrivacyPolicy", new SignPrivacyPolicySignal { AcceptEula = true, AcceptPrivacyPolicy = true, AcceptTermsOfUse = true });
        return caller;
    });

    /// <summary>Breaks an account's connections, as a network does.</summary>
    public void Cut(Guid account)
    {
        foreach (var (context, _) in Of(account))
        {
            try
            {
                context.GetHttpContext()!.Abort();
            }
            catch (ObjectDisposedException)
            {
                // It has just ended by itself.
            }
        }
    }

    /// <summary>The next call of that name takes effect, and its reply is lost with the connection.</summary>
    public void LoseReply(string method) => After = call =>
    {
        if (call.Method == method)
        {
            After = null;
            Cut(call.Account);
        }
        return Task.CompletedTask;
    };

    /// <summary>Pushes made-up messages to an account's connections.</summary>
    public void Push(Guid account, params korvoMessageBase[] messages) => Push(account, PushBatch.Pack(messages));

    /// <inheritdoc cref="Push(Guid, korvoMessageBase[])"/>
    public void Push(Guid account, NewMessagesSignal batch)
    {
        foreach (var (_, clients) in Of(account))
            Wait(() => clients.Caller.SendAsync(PushBatch.Method, batch));
    }

    public void Dispose()
    {
        foreach (var (context, _) in connections.Values)
            context.Abort();
        Wait(async () =>
        {
            await app.StopAsync();
            await app.DisposeAsync();
        });
        data.Delete(recursive: true);
    }

    Action<IApplicationBuilder> IStartupFilter.Configure(Action<IApplicationBuilder> next) => builder => next(builder.Use(async (http, pass) =>
    {
        Requests.Enqueue((http.Request.Path, http.Request.Headers.Authorization.ToString()));
        if (Intercept is not { } intercept || !await intercept(http))
            await pass(http);
    }));

    async ValueTask<object?> IHubFilter.InvokeMethodAsync(HubInvocationContext invocation, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        var returned = invocation.HubMethod.ReturnType;
        var call = new SeenCall(AccountOf(invocation.Context), invocation.HubMethodName, invocation.HubMethodArguments[0] as IkorvoSignal,
            returned.IsAssignableTo(typeof(Task)) ? returned.GenericTypeArguments[0] : returned);
        Calls.Enqueue(call);
        if (Before is { } before)
            await before(call);
        if (Instead?.Invoke(call) is { } other)
        {
            other.C ??= ZipHelper.ZipText(JsonHelper.Serialize(other));
            return other;
        }
        if (invocation is { HubMethodArguments: [IAsyncEnumerable<byte[]> upload] })
            invocation = new(invocation.Context, invocation.ServiceProvider, invocation.Hub, invocation.HubMethod, [Counted(upload)]);
        var reply = await next(invocation);
        if (After is { } after)
            await after(call);
        return reply;
    }

    Task IHubFilter.OnConnectedAsync(HubLifetimeContext lifetime, Func<HubLifetimeContext, Task> next)
    {
        connections[lifetime.Context.ConnectionId] = (lifetime.Context, lifetime.Hub.Clients);
        return next(lifetime);
    }

    Task IHubFilter.OnDisconnectedAsync(HubLifetimeContext lifetime, Exception? exception, Func<HubLifetimeContext, Exception?, Task> next)
    {
        connections.TryRemove(lifetime.Context.ConnectionId, out _);
        return next(lifetime, exception);
    }

    async IAsyncEnumerable<byte[]> Counted(IAsyncEnumerable<byte[]> upload)
    {
        await foreach (var block in upload)
        {
            Blocks.Enqueue(block.Length);
            yield return block;
        }
    }

    static Guid AccountOf(HubCallerContext context) => Guid.TryParse(context.User?.FindFirst("korvouserid")?.Value, out var id) ? id : Guid.Empty;

    List<(HubCallerContext Context, IHubCallerClients Clients)> Of(Guid account) => [.. connections.Values.Where(open => AccountOf(open.Context) == account)];
}
