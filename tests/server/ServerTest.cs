using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Time.Testing;
using SQLitePCL;

namespace Vineyard.Server.Tests;

/// <summary>A test with the real server inside it, on a port and a folder of its own. An error in the server's log fails it.</summary>
public abstract class ServerTest : IAsyncLifetime
{
    readonly ConcurrentBag<Caller> callers = [];
    readonly ConcurrentQueue<string> errors = [];
    WebApplication app = null!;

    protected DirectoryInfo Data { get; } = Directory.CreateTempSubdirectory("vineyard-server-");
    protected FakeTimeProvider Time { get; } = new(DateTimeOffset.UtcNow);
    protected ConcurrentQueue<string> Logged { get; } = [];
    protected string Address { get; private set; } = "http://127.0.0.1:0";

    /// <summary>Only so that a fault ends the test instead of hanging it. Each wait takes its own, so a loop that polls takes it once.</summary>
    protected static CancellationToken Patience => new CancellationTokenSource(Caller.Patience).Token;

    public async ValueTask InitializeAsync() => await Start();

    public async ValueTask DisposeAsync()
    {
        var searched = SearchedThrough();
        await Stop();
        Data.Delete(recursive: true);
        GC.SuppressFinalize(this);
        Assert.Empty(errors);
        Assert.Empty(searched);
    }

    /// <summary>The address changes: another test may have taken the old port.</summary>
    protected async Task Restart(params string[] settings)
    {
        await Stop();
        await Start(settings);
    }

    private protected T Service<T>() where T : notnull => app.Services.GetRequiredService<T>();

    private protected async Task<Caller> Join(string? name = null) =>
        await Keep(await Caller.Register(Address, new() { AlwaysNewUser = true, DisplayName = name })).Connect();

    /// <summary>The same account with the same token, on one more connection.</summary>
    private protected Task<Caller> Again(Caller caller) => Keep(new(Address, caller.Login) { Token = caller.Token }).Connect();

    private protected static async Task<bool> Ask(Caller caller, Caller other) =>
        (await caller.Call<BoolSignal>("PublishFriendRequest", new FriendInfoSignal(Seat(other)))).Value;

    /// <summary>Two who ask each other are friends.</summary>
    private protected static async Task Befriend(Caller one, Caller other) => Assert.True(await Ask(one, other) && await Ask(other, one));

    private protected static FriendInfo Seat(Caller person) => new() { korvoAccountID = person.Id };

    private protected static FriendInfo Computer(int level = 0) => new() { IsAI = true, AiLevel = level };

    /// <summary>A started casual game of these people, and each one's copy of it.</summary>
    private protected static async Task<Replica[]> Begin(Caller[] people, QLNAdditionalData? options = null, int minutes = 1440, FriendInfo[]? seats = null)
    {
        var id = await people[0].Invite(seats ?? [.. people.Select(Seat)], options, minutes);
        foreach (var guest in people[1..])
            await guest.Answer(id);
        return await Open(id, people);
    }

    private protected static Task<Replica[]> Open(Guid game, params Caller[] people) =>
        Task.WhenAll(people.Select((person, seat) => new Replica(person, game, seat).Download()));

    /// <summary>So many turns of people, or the game to its end. Everybody still seated has then heard all of them.</summary>
    private protected static async Task Play(Replica[] table, int turns = int.MaxValue)
    {
        for (; ; turns--)
        {
            var seated = Array.FindAll(table, replica => !replica.IsOver);
            var newest = table.Max(replica => replica.Number);
            foreach (var replica in seated)
                while (!replica.IsOver && (replica.Number < newest || OnlineGame.Awaited(replica.Game)!.IsAI))
                    await replica.Listen(Patience);

            if (turns == 0 || Array.Find(seated, replica => replica.IsAwaited) is not { } mover)
                return;
            await mover.TakeTurn();
            Assert.True(mover.IsLoaded, "The reply's number is not that of the turn's end");
        }
    }

    /// <summary>A ranked game that ends earlier counts for nobody.</summary>
    private protected static async Task PlayAYear(Guid game, params Caller[] people)
    {
        for (var table = await Open(game, people); table[0].Game.CurrentRoundIndex == 0;)
            await Play(table, turns: 1);
    }

    /// <summary>The next push of that class; others before it are dropped.</summary>
    private protected static async Task<T> Hear<T>(Caller caller) where T : korvoMessageBase
    {
        try
        {
            for (var patience = Patience; ;)
                if (await caller.Pushes.ReadAsync(patience) is T message)
                    return message;
        }
        catch (OperationCanceledException)
        {
            throw new TimeoutException($"No {typeof(T).Name} has come");
        }
    }

    protected static async Task Until(Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string wish = "")
    {
        for (var patience = Patience; !holds(); await Task.Delay(10))
            Assert.False(patience.IsCancellationRequested, "It didn't come true: " + wish);
    }

    protected static async Task Refused(string sentence, Task call) => Assert.EndsWith(sentence, (await Assert.ThrowsAsync<HubException>(() => call)).Message);

    /// <summary>Waits for an error in the log that is meant.</summary>
    protected async Task ExpectError(string words)
    {
        string? error = null;
        await Until(() => errors.TryDequeue(out error));
        Assert.Contains(words, error);
    }

    /// <summary>Every row of the store but the one that changes by itself.</summary>
    protected string Dump()
    {
        var store = Service<Store>();
        var rows = from table in store.Rows($"SELECT name FROM sqlite_master WHERE type = 'table'", row => row.GetString(0))
                   from row in store.Rows(FormattableStringFactory.Create($"SELECT * FROM {table}"), row =>
                       string.Join('|',
                           Enumerable.Range(0, row.FieldCount).Select(column => row[column] is byte[] bytes ? Convert.ToBase64String(bytes) : row[column])))
                   select row;
        return string.Join('\n', rows.Where(row => !row.StartsWith("game time", StringComparison.Ordinal)));
    }

    protected async Task Start(params string[] settings)
    {
        app = GameServer.Build(
        [
            "--urls", "http://127.0.0.1:0", "--data", Data.FullName, "--SignInsPerMinute", "1000", "--Limits", "false", "--PasswordRounds", "1",
            "--Logging:Console:LogLevel:Default", "None", .. settings,
        ], Time, services => services.AddSingleton<IHostLifetime, DeafToSignals>());
        Service<ILoggerFactory>().AddProvider(new Listener(this));
        await app.StartAsync(Patience);
        Address = app.Urls.Single();
    }

    protected async Task Stop()
    {
        foreach (var caller in callers)
            await caller.DisposeAsync();
        await app.StopAsync(Patience);
        await app.DisposeAsync();
    }

    /// <summary>What is read from one end to the other while nobody's turn can be stored: it would take longer with every game and player.</summary>
    List<string> SearchedThrough()
    {
        const int PlansOfTriggersToo = 1008;
        using var connection = new SqliteConnection($"Data Source={Path.Combine(Data.FullName, "server.db")};Pooling=False;Foreign Keys=True");
        connection.Open();
        connection.CreateFunction("upper", (string? text) => text, isDeterministic: true);
        _ = raw.sqlite3_db_config(connection.Handle, PlansOfTriggersToo, 1, out _);
        return
        [
            .. from statement in Service<Store>().Statements
               from step in Plan(statement)
               where step.StartsWith("SCAN", StringComparison.Ordinal) && !IsShort(step)
               select $"{step}: {statement}",
        ];

        // The queue holds only those who wait for a rival, and the others are lists that come with the statement.
        static bool IsShort(string step) => step.Contains("VIRTUAL TABLE") || step is "SCAN queue" or "SCAN CONSTANT ROW";

        List<string> Plan(string statement)
        {
            var steps = new List<string>();
            if (raw.sqlite3_prepare_v2(connection.Handle, "EXPLAIN QUERY PLAN " + statement, out var plan) == raw.SQLITE_OK)
                while (raw.sqlite3_step(plan) == raw.SQLITE_ROW)
                    steps.Add(raw.sqlite3_column_text(plan, 3).utf8_to_string() ?? "");
            plan?.Dispose();
            return steps;
        }
    }

    Caller Keep(Caller caller)
    {
        callers.Add(caller);
        return caller;
    }

    sealed class Listener(ServerTest test) : ILoggerProvider, ILogger
    {
        public ILogger CreateLogger(string categoryName) => this;
        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;
        public bool IsEnabled(LogLevel logLevel) => true;
        public void Dispose() { }

        public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
        {
            var line = $"{formatter(state, exception)} {exception}";
            test.Logged.Enqueue(line);
            if (logLevel >= LogLevel.Error)
                test.errors.Enqueue(line);
        }
    }
}
