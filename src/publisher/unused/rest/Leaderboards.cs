/*
 * Asks for one page of a game's leaderboard and turns the reply into a GameLeaderboard. The
 * endpoint's constructor sets up the request; ProcessResponse later reads the body into the
 * lowercase raw records, converts them through the constructors that take a raw record, and gives
 * a page that carries the board beside its players.
 */
namespace BelmoraNet.RestApi;

/// <summary>One page of a leaderboard.</summary>
public sealed record GameLeaderboard(string? Id, string? Game, Period Period, GameLeaderboard.Player[] Players)
{
    public GameLeaderboard(ApiLeaderboardRequestGivenGameResponse.Leaderboard raw)
        : this(raw.id, raw.game, Wire.NeededMember<Period>(raw.period), raw.players.Map(player => new Player(player)) ?? []) { }

    /// <summary>
    /// The Equals a record gets by itself would compare the Players arrays by reference, so they go
    /// through Alike.AsSets instead.
    /// </summary>
    public bool Equals(GameLeaderboard? other) =>
        other != null && (Id, Game, Period) == (other.Id, other.Game, other.Period) && Alike.AsSets(Players, other.Players);
    /// <summary>
    /// Players are left out; equal boards still hash alike, because Equals demands the same Id,
    /// Game and Period.
    /// </summary>
    public override int GetHashCode() => Alike.Hash(Id, Game, Period);

    public sealed record Player(int Rank, int Id, int Score, string? Context, string? Name, string? Avatar, DateTime? When)
    {
        public Player(ApiLeaderboardRequestGivenGameResponse.Player raw)
            : this(raw.rank, raw.id, raw.score, raw.context, raw.name, raw.avatar, raw.when == null ? null : Wire.NeededDate(raw.when)) { }

        public override int GetHashCode() => Alike.Hash(Rank, Id, Score, Context, Name, Avatar, When);
    }
}

public sealed class ApiLeaderboardRequestGivenGameResponse : ApiReply<ApiLeaderboardRequestGivenGameResponse.Data>
{
    public sealed record Data(Leaderboard? leaderboard);
    public sealed record Leaderboard(Links? _links, int total, string? id, string? game, string? period, Player[]? players);
    public sealed record Player(int rank, int id, int score, string? context, string? name, string? avatar, string? when);
}

public sealed class LeaderboardRequestGivenGameEndpoint : EndpointWithPaginatedResponse<GameLeaderboard.Player>
{
    /// <summary>
    /// The enum member's name ends the path, so Period.week asks for /week and renaming a member
    /// changes the request.
    /// </summary>
    public LeaderboardRequestGivenGameEndpoint(OAuthGate gate, NetworkParameters network, string game, string leaderboard, Period period,
        int offset, int limit) : base(gate, network, Public) =>
        Get("", $"/main/v1/game/{Given(game)}/leaderboards/{Given(leaderboard)}/{period}", ("offset", offset), ("limit", limit));

    protected override GameLeaderboardPaginatedResult ProcessResponse(string body)
    {
        var raw = Wire.Needed(Wire.Read<ApiLeaderboardRequestGivenGameResponse>(body).data?.leaderboard);
        var board = new GameLeaderboard(raw);
        // The total counts the whole list, not this page. Elements is a new array, but holds the
        // same Player objects as the board.
        return new(Page(raw.total, [.. board.Players], raw._links), board);
    }

    public sealed record GameLeaderboardPaginatedResult : PaginatedResult<GameLeaderboard.Player>
    {
        /// <summary>
        /// The base record's copy constructor takes over the total, the elements and the four page
        /// operations.
        /// </summary>
        internal GameLeaderboardPaginatedResult(PaginatedResult<GameLeaderboard.Player> page, GameLeaderboard board) : base(page) => GameLeaderboard = board;

        public GameLeaderboard GameLeaderboard { get; }
    }
}
