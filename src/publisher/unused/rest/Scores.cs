/*
 * Publishes a user's score to a leaderboard and reads back where the user stands. A caller fills a
 * LeaderboardScoringInfo through its Builder and hands it to a publishing endpoint, where Written
 * makes the body and throws an ArgumentException if the info is null or its score is still -1.
 * Replies take the opposite way: ApiStanding fills a Builder, and that makes the info. Publishing
 * for all periods gives three standings, the other endpoints one.
 */
namespace BelmoraNet.RestApi;

public enum Period { day, week, ever }

/// <summary>One user's standing on a leaderboard. What isn't known is -1 or null.</summary>
public sealed class LeaderboardScoringInfo
{
    /// <summary>
    /// Private, so that an info comes only from a Builder, by way of Create, Read or OfPeriod. It
    /// copies the values, so later changes to the builder don't reach it.
    /// </summary>
    LeaderboardScoringInfo(Builder from) => (Score, Context, Rank, When, IsNew) = (from.GetScore, from.GetContext, from.GetRank, from.GetWhen, from.GetIsNew);

    public int Score { get; }
    public string? Context { get; }
    public int Rank { get; }
    public DateTime? When { get; }
    public bool? IsNew { get; }

    /// <summary>
    /// Calls the constructor directly, so Validate and its limit on the context aren't applied to
    /// what the service sends. IsNew stays null on this way.
    /// </summary>
    internal static LeaderboardScoringInfo Read(string body) => new(new Builder(Wire.Read<ApiLeaderboardGetRankAndScoreResponse>(body)));

    /// <summary>
    /// Used for the reply about all periods, and the one place here that fills in IsNew.
    /// </summary>
    internal static LeaderboardScoringInfo OfPeriod(ApiStanding? raw) => new(new Builder(Wire.Needed(raw)).IsNew(raw!.isNew));

    /// <summary>The body that publishes a score.</summary>
    internal static Table Written(LeaderboardScoringInfo? info) => info is { Score: not -1 }
        ? new() { ["score"] = info.Score, ["context"] = info.Context == "" ? null : info.Context }
        : throw new ArgumentException("A score must be specified to call this endpoint");

    public sealed class Builder : Builder<LeaderboardScoringInfo>
    {
        public Builder() { }
        public Builder(ApiLeaderboardGetRankAndScoreResponse raw) : this(Wire.Needed(raw.data?.user)) { }
        /// <summary>
        /// A null date stays null, for a standing without one; only a date that is there gets
        /// parsed.
        /// </summary>
        internal Builder(ApiStanding raw) => Score(raw.score).Context(raw.context).Rank(raw.rank).When(raw.when == null ? null : Wire.NeededDate(raw.when));

        /// <summary>
        /// Starts at -1, meaning no score yet. Zero is a real score: Written accepts 0 and refuses
        /// -1.
        /// </summary>
        public int GetScore { get; private set; } = -1;
        public string? GetContext { get; private set; }
        public int GetRank { get; private set; } = -1;
        public DateTime? GetWhen { get; private set; }
        public bool? GetIsNew { get; private set; }

        /// <summary>
        /// The setters return the builder itself, so that calls can be chained as in the
        /// constructor above.
        /// </summary>
        public Builder Score(int value)
        {
            GetScore = value;
            return this;
        }
        public Builder Context(string? value)
        {
            GetContext = value;
            return this;
        }
        public Builder Rank(int value)
        {
            GetRank = value;
            return this;
        }
        public Builder When(DateTime? value)
        {
            GetWhen = value;
            return this;
        }
        public Builder IsNew(bool? value)
        {
            GetIsNew = value;
            return this;
        }

        /// <summary>
        /// Null means no errors. A context of 200 characters passes and one of 201 doesn't; a null
        /// context passes too, since comparing a null length with 200 gives false.
        /// </summary>
        public override IReadOnlyList<BuilderErrors>? Validate() =>
            GetContext?.Length > 200 ? [new("Context", "\"context\" length must not exceed 200 characters")] : null;

        protected override LeaderboardScoringInfo Create() => new(this);
    }
}

public sealed class LeaderboardScoringInfoError(IReadOnlyList<BuilderErrors> errors) : BuildError(errors);

public sealed record ApiStanding(int rank, int score, string? context, string? when, bool isNew);

public sealed class ApiLeaderboardGetRankAndScoreResponse : ApiReply<ApiLeaderboardGetRankAndScoreResponse.Data>
{
    public sealed record Data(ApiStanding? user);
}

public sealed class ApiLeaderboardGetRankAndScoreAllPeriodResponse : ApiReply<ApiLeaderboardGetRankAndScoreAllPeriodResponse.Data>
{
    public sealed record Data(Periods? user);
    public sealed record Periods(ApiStanding? day, ApiStanding? week, ApiStanding? ever);
}

public sealed class LeaderboardPublishScoreForOnePeriodEndpoint : Endpoint<LeaderboardScoringInfo>
{
    /// <summary>
    /// Written runs before Put is called, so a missing score throws from the constructor and no
    /// request is set up.
    /// </summary>
    public LeaderboardPublishScoreForOnePeriodEndpoint(OAuthGate gate, NetworkParameters network, string game, string leaderboard, Period period,
        LeaderboardScoringInfo userRankAndScore) : base(gate, network, Private) =>
        Put(".User.Scores", $"/main/v1/user/me/scores/{game}/{leaderboard}/{period}", LeaderboardScoringInfo.Written(userRankAndScore));

    protected override LeaderboardScoringInfo ProcessResponse(string body) => LeaderboardScoringInfo.Read(body);
}

public sealed class LeaderboardPublishScoreForAllPeriodEndpoint : Endpoint<LeaderboardPublishScoreForAllPeriodEndpoint.Result>
{
    public LeaderboardPublishScoreForAllPeriodEndpoint(OAuthGate gate, NetworkParameters network, string game, string leaderboard,
        LeaderboardScoringInfo userRankAndScore) : base(gate, network, Private) =>
        Put(".User.Scores", $"/main/v1/user/me/scores/{game}/{leaderboard}", LeaderboardScoringInfo.Written(userRankAndScore));

    protected override Result ProcessResponse(string body)
    {
        // Deconstruction goes by the order in which Periods declares its members. All three have
        // the same type, so reordering them there would swap the leaderboards without a compile
        // error.
        var (day, week, ever) = Wire.Needed(Wire.Read<ApiLeaderboardGetRankAndScoreAllPeriodResponse>(body).data?.user);
        // Each period goes through Wire.Needed in OfPeriod, so all three are demanded, not just
        // the object around them.
        return new(LeaderboardScoringInfo.OfPeriod(day), LeaderboardScoringInfo.OfPeriod(week), LeaderboardScoringInfo.OfPeriod(ever));
    }

    public sealed record Result(LeaderboardScoringInfo DailyLeaderboard, LeaderboardScoringInfo WeeklyLeaderboard, LeaderboardScoringInfo ForeverLeaderboard);
}

public sealed class LeaderboardGetRankAndScoreEndpoint : Endpoint<LeaderboardScoringInfo>
{
    public LeaderboardGetRankAndScoreEndpoint(OAuthGate gate, NetworkParameters network, int userId, string game, string leaderboard, Period period)
        : base(gate, network, Public)
    {
        Get(".User.Scores", $"/main/v1/user/{userId}/scores/{game}/{leaderboard}/{period}");
        // Keeps the arguments by name as they were given, where the path has them only as text.
        Parameters = new() { ["userId"] = userId, ["game"] = game, ["leaderboard"] = leaderboard, ["period"] = period };
    }

    protected override LeaderboardScoringInfo ProcessResponse(string body) => LeaderboardScoringInfo.Read(body);
}
