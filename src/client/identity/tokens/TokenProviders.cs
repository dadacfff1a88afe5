using System.Globalization;
using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>One way to a new access token, which is stored when it has come.</summary>
public interface ITokenProvider
{
    Task<ValueOrError<string>> Retrieve(CancellationToken cancellation);
}

public interface IPrefixProvider
{
    string Prefix();
}

/// <summary>A grant of the token endpoint. Its fields go in the order in which they are given.</summary>
public abstract class GrantProvider(TokenDownloader downloader) : ITokenProvider
{
    public abstract Task<ValueOrError<string>> Retrieve(CancellationToken cancellation);

    protected virtual bool SendsScope => true;

    protected async Task<ValueOrError<string>> Grant(string type, CancellationToken cancellation, params (string Name, string? Value)[] further)
    {
        OrderedDictionary<string, string> fields = new() { ["grant_type"] = type };
        foreach (var (name, value) in further)
            fields.Add(name, value ?? "");
        if (SendsScope)
            fields.AddIfPresent("scope", downloader.Scope);
        var record = await downloader.DownloadToken(fields, cancellation);
        return record.IsError ? ValueOrError<string>.Fail(record.Error, record.Fate) : record.Value.AccessToken!;
    }
}

public sealed class ByRefreshTokenTokenProvider(TokenDownloader downloader, TokenStore store) : GrantProvider(downloader)
{
    protected override bool SendsScope => false;

    public override async Task<ValueOrError<string>> Retrieve(CancellationToken cancellation) => store.RefreshToken() is { } token
        ? await Grant("refresh_token", cancellation, ("refresh_token", token))
        : ValueOrError<string>.Fail("No valid refreshtoken", CallFate.Refused);
}

public sealed class ByUserNameAndPasswordTokenProvider(TokenDownloader downloader, UserNameAndPasswordStore store) : GrantProvider(downloader)
{
    public override Task<ValueOrError<string>> Retrieve(CancellationToken cancellation) =>
        Grant("password", cancellation, ("username", store.GetCredentials().UserName), ("password", store.GetCredentials().Password));
}

public sealed class ByAndroidTokenProvider(TokenDownloader downloader, AndroidTokenStore store, IPrefixProvider game) : GrantProvider(downloader)
{
    public override Task<ValueOrError<string>> Retrieve(CancellationToken cancellation) =>
        Grant("googleplaygames", cancellation, ("token", store.Token), ("prefix", game.Prefix()));
}

public sealed class BySteamTokenProvider(TokenDownloader downloader, SteamTokenStore store, IPrefixProvider game) : GrantProvider(downloader)
{
    /// <summary>In the working directory. Without it the grant throws.</summary>
    public string AppIdFile { get; init; } = "steam_appid.txt";

    public override async Task<ValueOrError<string>> Retrieve(CancellationToken cancellation) => await Grant("steam", cancellation,
        ("token", store.Token), ("steam_appid", await File.ReadAllTextAsync(AppIdFile, cancellation)), ("prefix", game.Prefix()));
}

public sealed class ByGameCenterTokenProvider(TokenDownloader downloader, GameCenterTokenStore store, IPrefixProvider game) : GrantProvider(downloader)
{
    readonly TokenDownloader downloader = downloader;

    public override async Task<ValueOrError<string>> Retrieve(CancellationToken cancellation)
    {
        if (downloader.Scope == null)
            Db.LogWarning("_tokenEndpointOptions.Value.IdentitySettings.Scope null");
        if (store.AppleIdentityVerificationData == null)
            Db.LogWarning("_gameCenterTokenStore.AppleIdentityVerificationData null");
        var proof = store.AppleIdentityVerificationData ?? new AppleIdentityVerificationData();
        var token = await Grant("applegamecenter", cancellation,
            ("prefix",       game.Prefix()),
            ("playerid",     proof.PlayerId),
            ("teamplayerid", proof.TeamPlayerId),
            ("bundleid",     proof.BundleId),
            ("publickeyurl", proof.PublicKeyUrl),
            ("signature",    proof.Signature),
            ("salt",         proof.Salt),
            ("timestamp",    proof.Timestamp.ToString(CultureInfo.InvariantCulture)));
        Db.LogWarning(token.IsError ? "error: " + token.Error : "success");
        return token;
    }
}
