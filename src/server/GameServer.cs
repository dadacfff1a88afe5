/*
 * Builds the web application without starting it. Build reads the settings, prepares logging and
 * Kestrel, registers the services, connects the games' events to their listeners, and then lays
 * out the middleware and the endpoints. Nothing listens until the caller starts what it returns,
 * so the store and the event handlers are in place before the first request.
 */
using Microsoft.AspNetCore.Authentication.JwtBearer;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Configuration;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.DependencyInjection.Extensions;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Vineyard.Server;

/// <summary>Puts the server together.</summary>
public static class GameServer
{
    /// <summary>The game that is played here.</summary>
    public const string Prefix = korvoConstants.Prefixes.QLN;

    const string Loopback = "http://127.0.0.1:50000";
    /// <summary>
    /// 262,144 bytes, the server's general limit for the body of a request.
    /// </summary>
    const int LargestRequest = 256 << 10;

    /// <param name="more">For tests that watch the calls.</param>
    public static WebApplication Build(string[] args, TimeProvider time, Action<IServiceCollection>? more = null)
    {
        // The program's own folder is the content root, so its configuration files are found from
        // whatever folder it is started. The caller's arguments come last and win over the one put
        // before them.
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions
        {
            Args = ["--hostBuilder:reloadConfigOnChange=false", .. args],
            ContentRootPath = AppContext.BaseDirectory,
            EnvironmentName = Environments.Production,      // no other shows traces to callers
        });
        // Binding gives null when there is nothing to bind, hence the fresh Settings. The folder
        // is made absolute here, once, for all who get this instance.
        var settings = builder.Configuration.Get<Settings>() ?? new();
        settings.Data = Path.GetFullPath(settings.Data);

        builder.Logging.SetMinimumLevel(LogLevel.Warning);

        // The hub would report every refusal as an error; real failures are logged by the call's filter.
        builder.Logging.AddFilter("Microsoft.AspNetCore.SignalR.Internal.DefaultHubDispatcher", LogLevel.Critical);
        // Why it can't start is told in a sentence, without the traces of all that stops with it.
        var hasStarted = false;
        // The filter reads the captured variable at each message, so it opens when
        // ApplicationStarted sets it below.
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting.Internal.Host", level => hasStarted && level >= LogLevel.Warning);
        // The slim builder leaves HTTPS out, and this brings it back for endpoints that are
        // configured with it. Without "urls" only this machine can reach the server.
        builder.WebHost.UseKestrelHttpsConfiguration().UseUrls(builder.Configuration["urls"] ?? Loopback);
        // This runs once the container exists, which is why Visitors can be had from it.
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = LargestRequest;
            kestrel.ApplicationServices.GetRequiredService<Visitors>().Watch(kestrel);
        });
        AddServices(builder.Services.AddSingleton(settings).AddSingleton(time));
        // After the server's own registrations, so that a test's service of the same type is the
        // one handed out.
        more?.Invoke(builder.Services);

        var app = builder.Build();
        app.Lifetime.ApplicationStarted.Register(() => hasStarted = true);
        app.Services.GetRequiredService<Store>();           // opened before anybody is listened to
        app.Services.GetRequiredService<BugReports>();      // has its folder from the start, for those who copy it

        var games = app.Services.GetRequiredService<Games>();
        var news = app.Services.GetRequiredService<FriendNews>();
        // Handlers run in the order they are added: at the end of a game the news come before the
        // tournaments.
        games.Started += news.GameStarted;
        games.Ended += news.GameEnded;
        games.Ended += app.Services.GetRequiredService<Tournaments>().GameEnded;

        // Ahead of authentication, so a request over the limit is turned away before its token is
        // looked at.
        app.Services.GetRequiredService<Visitors>().Watch(app);
        app.UseAuthentication().UseAuthorization();
        app.MapAccounts();
        app.MapReports();
        app.MapPictures(Path.Combine(settings.Data, "pictures"));
        app.MapHub<CoreHub>("/core").RequireAuthorization();
        // Visitors looks for this very path to count these requests apart; change both together.
        app.MapHub<BenchmarkHub>("/benchmark");
        return app;
    }

    static void AddServices(IServiceCollection services)
    {
        services.AddAuthentication().AddJwtBearer();
        // This removes all that are registered up to here, so it must come after AddAuthentication
        // and before the hosted services at the end.
        services.RemoveAll<IHostedService>();               // the one so far would leave an unused key in the home folder
        // The options are filled when they are first needed, since Tokens comes out of the
        // finished container.
        services.AddOptions<JwtBearerOptions>(JwtBearerDefaults.AuthenticationScheme).Configure<Tokens>((options, tokens) => tokens.Configure(options));
        services.AddAuthorization();

        // Without a naming policy the properties travel under their C# names, not in camel case.
        // The filter is set for CoreHub alone.
        services.AddSignalR()
            .AddJsonProtocol(json => json.PayloadSerializerOptions.PropertyNamingPolicy = null)
            .AddHubOptions<CoreHub>(hub => hub.AddFilter<CallFilter>());
        // SignalR opens a scope for each call of a hub, so each call gets an Outbox of its own.
        services.AddScoped<Outbox>();

        services.AddSingleton<Store>().AddSingleton<Members>().AddSingleton<Presence>().AddSingleton<Chats>().AddSingleton<BugReports>();
        services.AddSingleton<Visitors>().AddSingleton<Allowances>().AddSingleton<Replies>().AddSingleton<SignIns>();
        services.AddSingleton<Accounts>().AddSingleton<Tokens>().AddSingleton<Merges>().AddSingleton<Ranking>();
        services.AddSingleton<GameStore>().AddSingleton<Games>().AddSingleton<Results>().AddSingleton<CustomGames>().AddSingleton<Queues>();
        // It takes two clocks of the same type, which the container couldn't tell apart. A test's
        // clock replaces only the first.
        services.AddSingleton(all => new GameTime(all.GetRequiredService<Store>(), all.GetRequiredService<TimeProvider>(), TimeProvider.System));
        services.AddSingleton<Profiles>().AddSingleton<Friends>().AddSingleton<FriendNews>().AddSingleton<Notices>().AddSingleton<PrivateChats>();
        services.AddSingleton<Lobbies>().AddSingleton<LobbyLists>().AddSingleton<LobbySeats>().AddSingleton<Tournaments>().AddSingleton<Departures>();
        services.AddHostedService<Computers>().AddHostedService<Caretaker>().AddHostedService<Heart>();
    }
}
