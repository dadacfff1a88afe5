using System.Diagnostics;
using korvo.BaseLogic;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Dev;

namespace Vineyard.Client.Tests;

/// <summary>A whole client with its menu open and a real server to talk to. Its player has a stored token, unless the test wants none.</summary>
sealed class OnlineVisit : IDisposable
{
    /// <summary>Only so that a fault ends the test instead of hanging it.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    readonly List<Caller> others = [];
    readonly bool ownsServer;

    /// <param name="server">Without one it starts its own.</param>
    /// <param name="me">Without one it registers Marta.</param>
    public OnlineVisit(TestServer? server = null, Caller? me = null, bool signedIn = true, Action<Stage>? start = null)
    {
        (Server, ownsServer) = (server ?? new(), server == null);
        Me = me ?? Server.Join("Marta");
        TestServer.Wait(() => Me.DisposeAsync().AsTask());
        Server.Calls.Clear();
        Server.Requests.Clear();

        Net.Options.Value = ConnectionOptions.Of(Server.Address);
        Net.CoreHub.DrawDelays = () => [TimeSpan.Zero, TimeSpan.Zero, TimeSpan.Zero];
        var token = new { Me.Token!.AccessToken, Me.Token.RefreshToken, ExpiresOn = DateTimeOffset.UtcNow.AddHours(1), korvoId = Me.Id };
        if (signedIn) PPrefs.SetString("token", JsonHelper.Serialize(token));
        (start ?? Screens.Build)(Host.Stage);
        Until(() => GameRoads.InstanceOrNull != null);
        Net.Identity ??= new Interim(Me);
        (AIHolder.Instance.ThinksInFrame, GameRoads.Instance.DrawsAhead) = (true, false);
        Run(1);
    }

    static bool Calling => Net.CoreHub is { OpenCalls: > 0, LacksToken: false };

    public Headless Host { get; } = new() { FrameTime = 0.05f };
    public TestServer Server { get; }

    /// <summary>The player's account. <c>Connect()</c> makes it a second device.</summary>
    public Caller Me { get; }

    /// <summary>The calls that the player's account has made, by name.</summary>
    public IEnumerable<SeenCall> Calls(string method) => Server.Calls.Where(call => call.Account == Me.Id && call.Method == method);

    /// <summary>Another player, who calls the hub directly: <c>visit.Await(() => bob.Call("Heartbeat"))</c>.</summary>
    public Caller Join(string? name = null)
    {
        others.Add(Server.Join(name));
        return others[^1];
    }

    /// <summary>Runs frames until something holds. The scene's clock stands while a call is under way, so a slow machine times nothing out.</summary>
    public OnlineVisit Until(Func<bool> holds)
    {
        for (var waited = Stopwatch.StartNew(); !holds(); Thread.Sleep(Calling ? 1 : 0))
        {
            if (waited.Elapsed > Patience) throw new TimeoutException("It didn't come true\n" + OpenPromises.Describe());
            Host.Step(frameTime: Calling ? 0 : null);
        }
        return this;
    }

    /// <summary>Lets seconds of the scene pass, and all calls be answered.</summary>
    public OnlineVisit Run(double seconds = 0.6)
    {
        var end = Host.Stage.Clock.Time + seconds;
        return Until(() => Host.Stage.Clock.Time >= end && Net.CoreHub.OpenCalls == 0);
    }

    /// <summary>Clicks one element after the other, each as soon as it is there to be pressed.</summary>
    public OnlineVisit Click(params string[] names)
    {
        foreach (var name in names)
        {
            Until(() => Offered(name) != null).Host.Click(Offered(name)!);
            Run();
        }
        return this;
    }

    public SceneObject? Offered(string name) => Host.FindAll(name).Find(o => o.GetAbove<Selectable>()?.IsInteractable != false && Host.Reach(o) != null);

    public string Read(string name) => Host.Find(name).Get<Text>()!.Content;

    /// <summary>Runs frames until the client's own task has ended.</summary>
    public T Await<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public T Await<T>(Promise<T> promise) => Await(promise.AsTask());

    /// <summary>Has somebody else do something at the server. What that pushes to the client comes later: wait for it with <see cref="Until"/>.</summary>
    public T Await<T>(Func<Task<T>> work) => Await(Task.Run(work));

    /// <inheritdoc cref="Await{T}(Func{Task{T}})"/>
    public void Await(Func<Task> work) => Await(async () =>
    {
        await work();
        return true;
    });

    public void Dispose()
    {
        try
        {
            Host.Dispose();
        }
        finally
        {
            TestServer.Wait(() => Task.WhenAll(others.Append(Me).Select(caller => caller.DisposeAsync().AsTask())));
            if (ownsServer) Server.Dispose();
        }
    }

    sealed class Interim(Caller me) : INetIdentity
    {
        public Guid korvoId => me.Id;
        public Task<ValueOrError<string>> AccessTokenAsync(CancellationToken cancellation) => Task.FromResult<ValueOrError<string>>(me.Token!.AccessToken!);
        public bool CheckAccessTokenValid() => true;
        public void ClearToken() { }
        public void SpoilToken() { }
        public void Logout() { }
    }
}
