namespace Vineyard.Client.Network;

/// <summary>Hands each message of the server to those who listen for exactly its class. A listener stays for good: register once.</summary>
public sealed class LPManager : qvSceneSingleton<LPManager>
{
    /// <summary>The client's build, for bug reports.</summary>
    public const int CurrentBundleVersion = 1;
    /// <summary>The version of the protocol.</summary>
    public const int CurrentkorvoVersion = 1;

    readonly Dictionary<Type, Action<LPManager, FeedMessageArgs>> listeners = [];

    /// <param name="Priority">It comes from a replay, not from the server.</param>
    public sealed record FeedMessageArgs(object Message, bool Priority);

    /// <summary>The game on the screen; empty in the menu.</summary>
    public Guid CurrentGameID { get; set; }
    public bool CurrentGameIsLocal { get; set; } = true;

    public void AddListener<T>(Action<T> handler) => AddListener(typeof(T), (_, args) => handler((T)args.Message));

    public void AddListener(Type messageType, Action<LPManager, FeedMessageArgs> handler) =>
        listeners[messageType] = listeners.GetValueOrDefault(messageType) + handler;

    /// <summary>A listener's exception ends the round and reaches the caller.</summary>
    public void HandleMessage(object message, bool priority = false)
    {
        if (listeners.TryGetValue(message.GetType(), out var chain))
            chain(this, new(message, priority));
        else
            Db.LogWarning($"Message type: {message.GetType().FullName} received but no listeners registered.");
    }

    /// <inheritdoc cref="SRManager.Connect"/>
    public static Promise<string> Login() => SRManager.Connect();
    /// <inheritdoc cref="SRManager.ConnectAsync"/>
    public static Task<ValueOrError<string>> LoginAsync() => SRManager.ConnectAsync();

    protected override void SetUp()
    {
        Db.Log($"LPManager awake start. CurrentBundleversion: {CurrentBundleVersion}");
        Db.Log($"LPManager awake End. CurrentBundleversion: {CurrentBundleVersion} currentkorvoversion: {CurrentkorvoVersion}");
    }

    protected override void OnDisable() => listeners.Clear();
}
