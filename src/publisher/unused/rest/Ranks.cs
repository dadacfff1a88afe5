/*
 * Fetches rankings, either one user's place in a game or a page of the game's whole ranking. Both
 * replies hold the same raw ApiRank, which each endpoint's ProcessResponse turns into its own
 * public record: FetchRank keeps the ranking's name, FetchGameRank drops it.
 */
namespace BelmoraNet.RestApi;

/// <summary>
/// The member names are written into the path of FetchGameRankEndpoint, so RankingType.established
/// asks for /rank/established.
/// </summary>
public enum RankingType { established, provisional }

/// <summary>A user's place in a game's ranking.</summary>
public sealed record FetchRank(int Id, string? Name, int NbGames, int Rank, int Karma, int Score, string? Ranking)
{
    public FetchRank(ApiRank raw) : this(raw.id, raw.name, raw.nbgames, raw.rank, raw.karma, raw.score, raw.ranking) { }

    public override int GetHashCode() => Alike.Hash(Id, Name, NbGames, Rank, Karma, Score, Ranking);
}

/// <summary>One row of a game's ranking.</summary>
public sealed record FetchGameRank(int Id, string? Name, int NbGames, int Karma, int Score, int Rank)
{
    /// <summary>
    /// Rank comes last here but before Karma in FetchRank. All of these are ints, so a swapped
    /// argument would still compile.
    /// </summary>
    public FetchGameRank(ApiRank raw) : this(raw.id, raw.name, raw.nbgames, raw.karma, raw.score, raw.rank) { }

    public override int GetHashCode() => Alike.Hash(Id, Name, NbGames, Karma, Score, Rank);
}

public sealed record ApiRank(int id, string? name, int nbgames, int rank, int karma, int score, string? ranking);

public sealed class ApiFetchRankResponse : ApiReply<ApiFetchRankResponse.Data>
{
    public sealed record Data(ApiRank? user);
}

public sealed class ApiFetchGameRankResponse : ApiReply<ApiFetchGameRankResponse.Data>
{
    public sealed record Data(ApiRank[]? ranks, int total, Links? _links);
}

public sealed class FetchRankEndpoint : Endpoint<FetchRank>
{
    public FetchRankEndpoint(OAuthGate gate, NetworkParameters network, int user, string gameNameOrVariant) : base(gate, network, Public) =>
        Get(".User.FetchRank", $"/main/v1/user/{user}/rank/{Given(gameNameOrVariant)}");

    /// <summary>
    /// Null until ProcessResponse has made a rank; after that it is the same object that
    /// ProcessResponse returned.
    /// </summary>
    public FetchRank? FetchRankResult { get; private set; }

    protected override FetchRank ProcessResponse(string body) => FetchRankResult = new(Wire.Needed(Wire.Read<ApiFetchRankResponse>(body).data?.user));
}

public sealed class FetchGameRankEndpoint : EndpointWithPaginatedResponse<FetchGameRank>
{
    public FetchGameRankEndpoint(OAuthGate gate, NetworkParameters network, string gameVariant, RankingType rankingType, int offset, int limit)
        : base(gate, network, Public) =>
        Get(".Game.FetchRank", $"/main/v1/game/{Given(gameVariant)}/rank/{rankingType}", ("offset", offset), ("limit", limit));

    protected override PaginatedResult<FetchGameRank> ProcessResponse(string body)
    {
        var data = Wire.Needed(Wire.Read<ApiFetchGameRankResponse>(body).data);
        // Page turns a null array into an empty one and gives a page operation only for those
        // links that aren't null.
        return Page(data.total, data.ranks.Map(raw => new FetchGameRank(raw)), data._links);
    }
}
