/*
 * Asks the publisher's server for showcase products: a list of games, a list for an interstitial,
 * or one banner. Each endpoint's constructor sets up its GET request, and ProcessResponse later
 * turns the body into ShowcaseProduct objects. The two list endpoints share one reply type and its
 * Read method, while the banner has a reply type of its own.
 */
namespace BelmoraNet.RestApi;

public sealed class ApiShowcaseInterstitialOrGamesResponse : ApiReply<ApiShowcaseInterstitialOrGamesResponse.Data>
{
    public sealed record Data(ApiShowcaseProduct[]? products);

    /// <summary>
    /// The data must be there, but its list may be missing: that gives an empty array, not null.
    /// </summary>
    internal static ShowcaseProduct[] Read(string body) =>
        Wire.Needed(Wire.Read<ApiShowcaseInterstitialOrGamesResponse>(body).data).products.Map(raw => new ShowcaseProduct(raw)) ?? [];
}

public sealed class ApiShowcaseBannerResponse : ApiReply<ApiShowcaseBannerResponse.Data>
{
    public sealed record Data(ApiShowcaseProduct? product);
}

public sealed class RequestGamesEndpoint : Endpoint<ShowcaseProduct[]>
{
    /// <summary>
    /// The channel's enum name goes into the path as it is, so Channel.steam asks under
    /// "/main/v3/showcase/games/steam/". Renaming a member changes the request.
    /// </summary>
    public RequestGamesEndpoint(OAuthGate gate, NetworkParameters network, Channel channel, string lang, GameProductTag? tag = null)
        : base(gate, network, Public) =>
        Get(".Showcase.Games", $"/main/v3/showcase/games/{channel}/{Given(lang)}", ("tag", tag));

    protected override ShowcaseProduct[] ProcessResponse(string body) => ApiShowcaseInterstitialOrGamesResponse.Read(body);
}

public sealed class RequestInterstitialEndpoint : Endpoint<ShowcaseProduct[]>
{
    public RequestInterstitialEndpoint(OAuthGate gate, NetworkParameters network, Channel channel, string lang) : base(gate, network, Public) =>
        Get(".Showcase.Interstitial", $"/main/v3/showcase/interstitial/{channel}/{Given(lang)}");

    protected override ShowcaseProduct[] ProcessResponse(string body) => ApiShowcaseInterstitialOrGamesResponse.Read(body);
}

public sealed class RequestBannerEndpoint : Endpoint<ShowcaseProduct>
{
    public RequestBannerEndpoint(OAuthGate gate, NetworkParameters network, Channel channel, string lang) : base(gate, network, Public) =>
        Get(".Showcase.Banner", $"/main/v3/showcase/banner/{channel}/{Given(lang)}");

    /// <summary>
    /// Missing data and a missing product both reach Wire.Needed as null, so here, unlike in the
    /// lists, there is no empty result.
    /// </summary>
    protected override ShowcaseProduct ProcessResponse(string body) => new(Wire.Needed(Wire.Read<ApiShowcaseBannerResponse>(body).data?.product));
}
