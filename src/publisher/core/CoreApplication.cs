using BelmoraDigital.CrossPromo.Plugin.Manager;

namespace BelmoraNet;

/// <summary>The root of the publisher's services: what all of them share. The first one that wakes stays, as long as its stage.</summary>
public sealed class CoreApplication : Component
{
    const string Module = "CoreApplication";

    static readonly PerClient<CoreApplication?> Registered = new(() => null);
    static readonly PerClient<bool> Quitting = new(() => false);

    public required PublisherHost Host { get; init; }
    /// <summary>The settings as they are shipped: their secret is enciphered. Only the gate's copy holds the plain one.</summary>
    public NetworkParameters? NetworkParameters { get; init; }

    public static CoreApplication? Instance
    {
        get
        {
            if (!IsRunning)
                BelmoLogger.Error(Module, "Missing CoreApplication Instance");
            return Registered.Value;
        }
    }

    /// <summary>There is an instance. To ask is no error.</summary>
    public static bool IsRunning => Registered.Value != null;
    /// <summary>A request or a picture is under way on another thread. Code that steps the frames by hand waits for this.</summary>
    public static bool IsBusy => Background.Any;
    public static bool IsQuitting { get => Quitting.Value; set => Quitting.Value = value; }

    public string Language { get; set; } = "en";
    public Channel Channel { get; } = OperatingSystem.IsIOS() ? Channel.appstore : OperatingSystem.IsAndroid() ? Channel.googleplay : Channel.steam;
    public CoreApplicationDelegate? CoreApplicationDelegate => Object.Get<CoreApplicationDelegate>();
    public SceneTransitionManager? SceneTransitionManager => Object.Get<SceneTransitionManager>();
    public EventManager? EventManager => Object.Get<EventManager>();
    public AnalyticsManager? AnalyticsManager => Object.Get<AnalyticsManager>();
    /// <summary>Null when the settings are missing or their secret can't be read.</summary>
    public OAuthGate? OAuthGate { get; private set; }

    /// <summary>For what can't do without it.</summary>
    internal static CoreApplication Running => Instance ?? throw new InvalidOperationException("Missing CoreApplication Instance");

    /// <summary>Adds the root with all its managers.</summary>
    public static CoreApplication AddTo(SceneObject parent, PublisherHost host, NetworkParameters? settings)
    {
        var core = new CoreApplication { Host = host, NetworkParameters = settings };
        parent.Add("Publisher", root =>
        {
            foreach (var part in (Component[])[core, new CoreApplicationDelegate(), new EventManager(), new SceneTransitionManager(), new AnalyticsManager()])
                root.Add(part);
        });
        return core;
    }

    /// <summary>What the client's secret is enciphered under. It stands in no file: the program puts it together from what it is to the publisher.</summary>
    public static string PassPhraseOf(string productName, string clientId) => $"{Module}:{clientId}@{productName}";

    public static string GetUserAgent()
    {
        var platform = OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
        var engine = typeof(Stage).Assembly.GetName();
        return $"{Running.Host.ProductName}/{Running.Host.Version} {platform}/ {engine.Name}/{engine.Version!.ToString(3)}";
    }

    protected override void Wake()
    {
        if (IsRunning)
        {
            Object.Destroy();
            return;
        }
        (Registered.Value, IsQuitting) = (this, false);
        BelmoLogger.Initialize(Host.IsDebugBuild);
        Language = LanguageHelper.Get2LetterISOCodeFromSystemLanguage(Host.SystemLanguage);
        if (NetworkParameters == null)
        {
            const string missing = "NetworkParameters must be set for CoreApplication to work";
            BelmoLogger.Error(Module, missing);
            throw new ArgumentNullException(null, missing);
        }
        if (StringCipher.TryDecrypt(NetworkParameters.ClientSecret, PassPhraseOf(Host.ProductName, NetworkParameters.ClientId)) is not { } secret)
        {
            BelmoLogger.Error(Module, "The client secret can't be deciphered");
            return;
        }
        OAuthGate = new(NetworkParameters with { ClientSecret = secret });
        BelmoLogger.Debug(Module, "Initialized");
    }

    protected override void OnAppQuit() => IsQuitting = true;

    protected override void OnDestroy()
    {
        if (Registered.Value == this)
            Registered.Value = null;
    }
}

/// <summary>Stands beside the root: the place where a program adds services of its own.</summary>
public class CoreApplicationDelegate : Component;
