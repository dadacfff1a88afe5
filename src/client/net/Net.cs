namespace Vineyard.Client.Network;

/// <summary>The way to the server from anywhere: <c>await Net.Social.Profile(new(id))</c>. The first call opens the connection.</summary>
public static class Net
{
    static readonly PerClient<Options<ConnectionOptions>> Settings = new(() => new());
    static readonly PerClient<CoreHub> Hub = new(() => new());

    public static Options<ConnectionOptions> Options => Settings.Value;
    public static CoreHub CoreHub => Hub.Value;

    public static korvoGameQLNHub GameBase => new(CoreHub);
    public static korvoSocialHub Social => new(CoreHub);
    public static korvoLobbyHub Lobby => new(CoreHub);
    public static korvoTournamentHub Tournament => new(CoreHub);
    public static korvoMatchMakingHub MatchMaking => new(CoreHub);
    public static korvoDiagnosticsHub Diagnostics => new(CoreHub);

    /// <summary>All that listens to the server. It comes before whoever registers with <see cref="LPManager"/>, and sends nothing.</summary>
    public static void AddNet(this IElement parent)
    {
        var (identity, api) = (Options.Value.IdentitySettings, Options.Value.ApiSettings);        // a file that is missing stops the start
        if (Array.Find([identity.AccountApi, identity.TokenEndpoint, api.CoreHub], address => address != "" && !ConnectionOptions.IsSafe(address, out _)) is { } slip)
            UserData.News.Enqueue(Term("Errors/Address", slip));
        var net = parent.Object.Add("Net");
        net.Add<LPManager>();
        net.Add<SRManager>();
        net.Add<ServerTimeHolder>();
        net.Add<NewMessageReceiver>();
        net.Add<ReportOnlineManager>();
    }
}
