using System.Collections.Concurrent;
using BelmoraNet.OAuth2;

// A process holds one root of the services at a time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Vineyard.Publisher.Tests;

/// <summary>The services on a stage without a window, and the stand-in that they talk to.</summary>
sealed class Services : IPreferences, IDisposable
{
    readonly Dictionary<string, string?> stored = [];
    readonly ConcurrentQueue<LogEntry> log = new();

    public Services()
    {
        Log.Written += log.Enqueue;
        Restart();
    }

    public Headless Host { get; } = new() { DrawsAtTheEnd = false };
    public StandIn Server { get; } = new();
    public string Folder { get; } = Directory.CreateTempSubdirectory("vineyard-publisher-").FullName;
    public CoreApplication Core { get; private set; } = null!;
    public OAuthGate Gate => Core.OAuthGate!;
    public NetworkParameters Net => Core.NetworkParameters!;
    public IEnumerable<LogEntry> Entries => log;
    public string Logged => string.Join('\n', log);
    public IEnumerable<StandIn.Request> Grants => Server.Heard.Where(request => request.IsForToken);

    public string? this[string key] { get => stored.GetValueOrDefault(key); set => stored[key] = value; }

    /// <summary>The program starts again, with what it has stored.</summary>
    public void Restart(string version = "1.0.0", string? host = null, string? secret = null)
    {
        // The old application must go before the new one is added, as two roots may not exist
        // together. On the first call, from the constructor, there is none yet.
        Core?.Object.Destroy();
        Core = CoreApplication.AddTo(Host.Stage.Root, new()
        {
            ProductName = "Vineyard", Version = version, DataFolder = Folder, Preferences = this,
                SystemLanguage = BelmoraNet.Foundation.SystemLanguage.English,
            Seal = text => "sealed " + text, Unseal = text => text.StartsWith("sealed ", StringComparison.Ordinal) ? text[7..] : null,
                OpenAddress = address => Host.OpenAddress(address),
        }, new() { RestAPIHostName = host ?? Server.Address, ClientId = StandIn.ClientId,
            ClientSecret = secret ?? StandIn.EncipheredSecret });
    }

    public void SignIn()
    {
        // The handler must be set before the token is asked for, as it supplies the login. It is
        // removed afterwards, so later requests cannot sign in through it.
        Gate.SetSSOHandler((login, succeeded, _) => login(StandIn.Login, StandIn.Password, _ => succeeded()));
        Assert.Null(PrivateToken());
        Gate.SetSSOHandler(null);
    }

    public OAuthError? PrivateToken() => Await<OAuthError?>(done => Gate.GetPrivateAccessToken(done));

    /// <summary>What a completion gets. It must be called once.</summary>
    public T Await<T>(Action<Action<T>> start)
    {
        List<T> results = [];
        start(results.Add);
        Host.Until(() => results.Count > 0);
        // Without these further frames a second call of the completion could come unnoticed after
        // the return.
        Settle();
        return Assert.Single(results);
    }

    public void Settle() => Host.Until(() => !CoreApplication.IsBusy).Step(3);

    public WebError? Run(Endpoint endpoint) => Await<WebError?>(endpoint.Execute);

    public (T? Result, WebError? Error) Run<T>(Endpoint<T> endpoint) where T : class =>
        Await<(T?, WebError?)>(done => endpoint.Execute((result, error) => done((result, error))));

    /// <summary>All but the token endpoint answers so from now on. Single quotes stand for double ones.</summary>
    public void Answers(string body, int status = 200) => Server.Script = request =>
        request.IsForToken ? null : StandIn.Reply.Text(status, body.Replace('\'', '"'));

    public T Read<T>(Endpoint<T> endpoint, string data) where T : class
    {
        // The script stays in force after this call, until the next one is set. An apostrophe
        // inside the data would become a double quote and break the JSON.
        Answers($"{{'error':false,'status':200,'data':{data}}}");
        return Run(endpoint).Result!;
    }

    public void Dispose()
    {
        // The event is static and would otherwise keep this object alive and go on filling its log
        // during later tests.
        Log.Written -= log.Enqueue;
        Server.Dispose();
        Directory.Delete(Folder, recursive: true);
        Host.Dispose();
    }
}
