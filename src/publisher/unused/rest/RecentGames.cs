/*
 * Lists the signed-in user's recent games and recent opponents. Each endpoint has one constructor
 * for all games and one that puts a game into the path, and both can pass a status to filter by.
 * ProcessResponse reads the body into the lowercase raw records and converts them into RecentGame
 * or RecentOpponent, whose equality is written by hand because they hold lists.
 */
namespace BelmoraNet.RestApi;

public enum GameStatus { reserved, ended, disconnected, proposed, scheduled }

/// <summary>
/// Date stays the text that the reply gave; only the status is converted, and it may be null.
/// </summary>
public sealed record RecentGame(string? TableId, string? Date, string? Game, string? Options, GameStatus? Status, string? Variant, int Score,
    IReadOnlyList<RecentGame.OtherPlayer>? OtherPlayers)
{
    public RecentGame(ApiRecentGameResponse.Game raw) : this(raw.table_id, raw.date, raw.game, raw.options, Wire.Member<GameStatus>(raw.status),
        raw.variant, raw.score, raw.other_players.Map(other => new OtherPlayer(other))) { }

    /// <summary>
    /// The plain fields that both Equals and GetHashCode go by. A new property must be added here,
    /// or two games that differ only in it will count as equal. OtherPlayers is absent because a
    /// list would be compared by reference.
    /// </summary>
    object?[] Values => [TableId, Date, Game, Options, Status, Variant, Score];

    public bool Equals(RecentGame? other) => other != null && Values.SequenceEqual(other.Values) && Alike.AsSets(OtherPlayers, other.OtherPlayers);
    /// <summary>
    /// Hashes the plain fields only. Games that differ just in their other players share a hash,
    /// which is allowed, as Equals still tells them apart.
    /// </summary>
    public override int GetHashCode() => Alike.Hash(Values);

    public sealed record OtherPlayer(int Id, string? LoginName, string? Avatar, int Score)
    {
        public OtherPlayer(ApiRecentGameResponse.Player raw) : this(raw.id, raw.login_name, raw.avatar, raw.score) { }

        public override int GetHashCode() => Alike.Hash(Id, LoginName, Avatar, Score);
    }
}

/// <summary>
/// Built like RecentGame, with one difference: Games can't be null when made from a raw opponent,
/// as the constructor falls back to an empty list.
/// </summary>
public sealed record RecentOpponent(int Id, string? LoginName, string? Avatar, string? LastGameDate, IReadOnlyList<RecentOpponent.Game> Games)
{
    public RecentOpponent(ApiRecentOpponentsResponse.Opponent raw)
        : this(raw.id, raw.login_name, raw.avatar, raw.last_game_date, raw.games.Map(game => new Game(game)) ?? []) { }

    /// <summary>
    /// Must name each property but Games, which Equals compares separately.
    /// </summary>
    object?[] Values => [Id, LoginName, Avatar, LastGameDate];

    public bool Equals(RecentOpponent? other) => other != null && Values.SequenceEqual(other.Values) && Alike.AsSets(Games, other.Games);
    public override int GetHashCode() => Alike.Hash(Values);

    public sealed record Game(string? TableId, string? GameName, string? Date, GameStatus? Status, int OtherScore, int Score)
    {
        public Game(ApiRecentOpponentsResponse.Game raw)
            : this(raw.table_id, raw.game, raw.date, Wire.Member<GameStatus>(raw.status), raw.other_score, raw.score) { }

        public override int GetHashCode() => Alike.Hash(TableId, GameName, Date, Status, OtherScore, Score);
    }
}

public sealed class ApiRecentGameResponse : ApiReply<ApiRecentGameResponse.Data>
{
    public sealed record Data(Game[]? games);
    public sealed record Game(string? table_id, string? date, string? game, string? options, string? status, string? variant, int score,
        Player[]? other_players);
    public sealed record Player(int id, string? login_name, string? avatar, int score);
}

public sealed class ApiRecentOpponentsResponse : ApiReply<ApiRecentOpponentsResponse.Data>
{
    public sealed record Data(Opponent[]? opponents);
    public sealed record Opponent(int id, string? login_name, string? avatar, string? last_game_date, Game[]? games);
    public sealed record Game(string? table_id, string? game, string? date, string? status, int other_score, int score);
}

public sealed class RecentGamesEndpoint : Endpoint<RecentGame[]>
{
    /// <summary>
    /// The status goes into the query under its enum name; null is handed on when the caller wants
    /// no filter.
    /// </summary>
    public RecentGamesEndpoint(OAuthGate gate, NetworkParameters network, GameStatus? gameStatus = null) : base(gate, network, Private) =>
        Get(".User.RecentGames", $"/main/v1/user/me/lastgames", ("status", gameStatus));

    public RecentGamesEndpoint(OAuthGate gate, NetworkParameters network, string game, GameStatus? gameStatus = null) : base(gate, network, Private) =>
        Get(".User.RecentGames", $"/main/v1/user/me/lastgames/{Given(game, "parameter")}", ("status", gameStatus));

    /// <summary>
    /// When data is null, the ?. skips Map as well and the whole chain is null, so the caller gets
    /// an empty array rather than an error.
    /// </summary>
    protected override RecentGame[] ProcessResponse(string body) => Wire.Read<ApiRecentGameResponse>(body).data?.games.Map(raw => new RecentGame(raw)) ?? [];
}

public sealed class RecentOpponentsEndpoint : Endpoint<RecentOpponent[]>
{
    public RecentOpponentsEndpoint(OAuthGate gate, NetworkParameters network, GameStatus? gameStatus = null) : base(gate, network, Private) =>
        Get(".User.RecentOpponents", $"/main/v1/user/me/lastopponents", ("status", gameStatus));

    public RecentOpponentsEndpoint(OAuthGate gate, NetworkParameters network, string game, GameStatus? gameStatus = null) : base(gate, network, Private) =>
        Get(".User.RecentOpponents", $"/main/v1/user/me/lastopponents/{Given(game, "parameter")}", ("status", gameStatus));

    /// <summary>
    /// Falls back to an empty array in the same way as RecentGamesEndpoint.
    /// </summary>
    protected override RecentOpponent[] ProcessResponse(string body) =>
        Wire.Read<ApiRecentOpponentsResponse>(body).data?.opponents.Map(raw => new RecentOpponent(raw)) ?? [];
}
