using System.Diagnostics;
using System.Runtime.CompilerServices;
using korvo.BaseLogic;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Dev;

namespace Vineyard.Client.Tests;

/// <summary>A whole client whose menu is open: by itself, or <see cref="Online"/> with a real server to talk to.</summary>
sealed partial class Visit : IDisposable
{
    readonly List<Caller> others = [];
    readonly TestServer? server;
    readonly Caller? me;
    readonly bool ownsServer;

    /// <param name="farSide">What answers the menu. Without it the menu has no server.</param>
    public Visit(IMenuServer? farSide = null)
    {
        Begin(() =>
        {
            Start(Screens.Build);
            Menu.Server = farSide;
            Run(1);
        });
    }

    Visit(TestServer? server, Caller? me, bool signedIn, Action<Stage> start)
    {
        (this.server, ownsServer) = (server ?? new(), server == null);
        this.me = me ?? Server.Join("Marta");
        TestServer.Wait(() => Me.DisposeAsync().AsTask());
        Server.Calls.Clear();
        Server.Requests.Clear();

        Net.Options.Value = ConnectionOptions.Of(Server.Address);
        Net.CoreHub.DrawDelays = () => [TimeSpan.Zero, TimeSpan.Zero, TimeSpan.Zero];
        var token = new { Me.Token!.AccessToken, Me.Token.RefreshToken, ExpiresOn = DateTimeOffset.UtcNow.AddHours(1), korvoId = Me.Id };
        if (signedIn)
            PPrefs.SetString("token", JsonHelper.Serialize(token));
        Begin(() =>
        {
            Start(start);
            Run(1);
        });
    }

    /// <summary>A client whose player has an account on a real server, and a stored token unless the test wants none.</summary>
    /// <param name="server">Without one it starts its own.</param>
    /// <param name="me">Without one it registers Marta.</param>
    public static Visit Online(TestServer? server = null, Caller? me = null, bool signedIn = true, Action<Stage>? start = null) =>
        new(server, me, signedIn, start ?? Screens.Build);

    Task? othersCall;

    bool Calling => othersCall is { IsCompleted: false } || Net.CoreHub is { OpenCalls: > 0, LacksToken: false };

    public Headless Host { get; } = new() { FrameTime = 0.05f };
    public TestServer Server => server ?? throw new InvalidOperationException("This visit isn't online");

    /// <summary>The player's account. <c>Connect()</c> makes it a second device.</summary>
    public Caller Me => me ?? throw new InvalidOperationException("This visit isn't online");

    /// <summary>The calls that the player's account has made, by name.</summary>
    public IEnumerable<SeenCall> Calls(string method) => Server.Calls.Where(call => call.Account == Me.Id && call.Method == method);

    /// <summary>Another player, who calls the hub directly: <c>visit.Await(() => bob.Call("Heartbeat"))</c>.</summary>
    public Caller Join(string? name = null)
    {
        others.Add(Server.Join(name));
        return others[^1];
    }

    /// <summary>Runs frames until something holds. The scene's clock stands while a call is under way, so a slow machine times nothing out.</summary>
    public Visit Until(Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string wish = "")
    {
        for (var waited = Stopwatch.StartNew(); !holds(); Thread.Sleep(Calling ? 1 : 0))
        {
            if (waited.Elapsed > Caller.Patience)
                throw new TimeoutException($"It didn't come true: {wish}\n{OpenPromises.Describe()}");
            Host.Step(frameTime: Calling ? 0 : null);
        }
        return this;
    }

    /// <summary>Lets seconds of the scene pass, and all calls be answered.</summary>
    public Visit Run(double seconds = 0.6)
    {
        var end = Host.Stage.Clock.Time + seconds;
        return Until(() => Host.Stage.Clock.Time >= end && Net.CoreHub.OpenCalls == 0);
    }

    /// <summary>Clicks one element after the other, online each as soon as it is there to be pressed.</summary>
    public Visit Click(params string[] names)
    {
        foreach (var name in names)
        {
            if (server == null)
                Host.Click(name);
            else
                Until(() => Offered(name) != null, $"{name} is offered").Host.Click(Offered(name)!);
            Run();
        }
        return this;
    }

    public SceneObject? Offered(string name) => Host.FindAll(name).Find(o => o.GetAbove<Selectable>()?.IsInteractable != false && Host.Reach(o) != null);

    public string Read(string name) => Host.Find(name).Get<Text>()!.Content;

    /// <summary>Runs frames until the client's own task has ended.</summary>
    public T Await<T>(Task<T> task, [CallerArgumentExpression(nameof(task))] string wish = "")
    {
        Until(() => task.IsCompleted, wish);
        return task.GetAwaiter().GetResult();
    }

    public T Await<T>(Promise<T> promise, [CallerArgumentExpression(nameof(promise))] string wish = "") => Await(promise.AsTask(), wish);

    /// <summary>Has somebody else do something at the server. What that pushes to the client comes later: wait for it with <see cref="Until"/>.</summary>
    public T Await<T>(Func<Task<T>> work, [CallerArgumentExpression(nameof(work))] string wish = "")
    {
        var call = Task.Run(work);
        othersCall = call;
        return Await(call, wish);
    }

    /// <inheritdoc cref="Await{T}(Func{Task{T}}, string)"/>
    public void Await(Func<Task> work, [CallerArgumentExpression(nameof(work))] string wish = "") => Await(async () =>
    {
        await work();
        return true;
    }, wish);

    public void Dispose()
    {
        try
        {
            SaveFiles.Settle();
            Host.Dispose();
        }
        finally
        {
            if (me != null)
                TestServer.Wait(() => Task.WhenAll(others.Append(me).Select(caller => caller.DisposeAsync().AsTask())));
            if (ownsServer)
                Server.Dispose();
        }
    }

    /// <summary>Nobody disposes of a visit that has failed here, and its client would stand in the way of all later tests.</summary>
    void Begin(Action steps)
    {
        try
        {
            steps();
        }
        catch
        {
            Host.Dispose();
            throw;
        }
    }

    void Start(Action<Stage> start)
    {
        start(Host.Stage);
        Until(() => GameRoads.InstanceOrNull != null);
        (AIHolder.Instance.ThinksInFrame, GameRoads.Instance.DrawsAhead) = (true, false);
    }
}
