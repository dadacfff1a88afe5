/*
 * Wires token store, downloader, login strategy, coordinator and login manager into one set of
 * objects that share the same Store and Downloader. The constructor picks one strategy for the
 * platform, and Coordinator and LoginManager both receive that one. The order of the assignments
 * matters, because later services take earlier ones as arguments. Callers use the finished
 * services through the properties.
 */
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>Puts the identity services together. Nothing here touches the network.</summary>
public sealed class IdentityInstaller : IPrefixProvider
{
    /// <param name="playGames">On a device that signs in through its games service.</param>
    public IdentityInstaller(Options<ConnectionOptions> connection, Func<DateTimeOffset> now, IPlayGames? playGames = null)
    {
        Connection = connection;
        Store = new(Login, connection, now);
        Api = new(connection);
        Downloader = new(Store, connection);
        BySteam = new(Downloader, SteamTicket, this);
        ByGameCenter = new(Downloader, GameCenterProof, this);

        // A games service decides first, then iOS, and all else counts as a desktop. Android()
        // reads Downloader, and Desktop() also reads Api and Connection, so these must be assigned
        // by now or the strategies would be given null.
        Strategy = playGames != null ? Android(playGames) : OperatingSystem.IsIOS() ? new IosLoginStrategy() : Desktop();
        Coordinator = new(Store, Strategy, new(Downloader, Store));
        LoginManager = new(Coordinator, Strategy, Store, Login);
    }

    public Options<LoginOptions> Login { get; } = new();
    public Options<ConnectionOptions> Connection { get; }
    public TokenStore Store { get; }
    public ApiClient Api { get; }
    public TokenDownloader Downloader { get; }
    public ILoginStrategy Strategy { get; }
    public AccessTokenCoordinator Coordinator { get; }
    public LoginManager LoginManager { get; }

    // Ready for the strategies of these two platforms.
    public SteamTokenStore SteamTicket { get; } = new();
    public BySteamTokenProvider BySteam { get; }
    public GameCenterTokenStore GameCenterProof { get; } = new();
    public ByGameCenterTokenProvider ByGameCenter { get; }

    /// <summary>
    /// Looked up at each call, so the providers can be handed this object while its constructor is
    /// still running.
    /// </summary>
    public string Prefix() => ParameterHolder.Instance.Prefix;

    AndroidLoginStrategy Android(IPlayGames service)
    {
        // The strategy and its token provider must get the same store: it is the only thing made
        // here that links the two.
        var code = new AndroidTokenStore();
        return new(service, code, new(Downloader, code, this));
    }

    SteamOrEmailLoginStrategy Desktop()
    {
        // Both e-mail strategies share these credentials and this grant; only the last argument
        // differs, Api for registering accounts and Connection for the plain login.
        var credentials = new UserNameAndPasswordStore();
        var grant = new ByUserNameAndPasswordTokenProvider(Downloader, credentials);
        return new(Login, new AlwaysNewUserEmailLoginStrategy(credentials, grant, Api), new EmailLoginStrategy(credentials, grant, Connection));
    }
}
