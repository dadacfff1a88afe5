/*
 * Describes an account twice: ApiUser has the shape of the server's JSON, with dates, gender and
 * language as text, and User has the typed values the program works with. A reply is read into
 * ApiGetUserDetailsResponse, and User.Builder converts its ApiUser into a User. A new value from
 * the server therefore needs a member in both records and a line in the builder's constructor.
 */
namespace BelmoraNet.RestApi;

public enum UserGender { MALE, FEMALE, UNSPECIFIED }
public enum UserLanguages { en, fr, de }

/// <summary>The parts of a user that come only when they are asked for.</summary>
[Flags]
public enum Extras { None = 0, Boardgames = 1, Onlinegames = 2, Features = 4, Partners = 8 }

/// <summary>An account at the publisher's, made by its <see cref="Builder"/>. What isn't known is null, or -1.</summary>
public sealed partial record User
{
    /// <summary>
    /// Private, so that code outside can get a user only through the Builder.
    /// </summary>
    User() { }

    public string? Email { get; private init; }
    public string? LoginName { get; private init; }
    public string? Password { get; private init; }
    public string? Name { get; private init; }
    public UserGender? Gender { get; private init; }
    public DateTime? Birthday { get; private init; }
    public string? Zipcode { get; private init; }
    public string? Country { get; private init; }
    public UserLanguages? Language { get; private init; }
    public string? TimeZone { get; private init; }
    /// <summary>
    /// The nullable flags have three states: null means not known, which is different from false.
    /// </summary>
    public bool? Coppa { get; private init; }
    public bool? Newsletter { get; private init; }
    public string? Avatar { get; private init; }
    public bool? SendSignUpEmail { get; private init; }
    public string? Wc { get; private init; }
    /// <summary>
    /// Starts at -1, since 0 could be taken for a real value.
    /// </summary>
    public int UserId { get; private init; } = -1;
    public bool? EmailValid { get; private init; }
    public int PostedMsgCount { get; private init; } = -1;
    public int LastPostId { get; private init; } = -1;
    public bool? Validated { get; private init; }
    public DateTime? JoinDate { get; private init; }
    public DateTime? LastVisit { get; private init; }
    /// <summary>
    /// Record equality compares these lists by reference, so two users with equal content in
    /// separate lists are not equal.
    /// </summary>
    public IReadOnlyList<string>? Features { get; private init; }
    public IReadOnlyList<BoardGame>? Boardgames { get; private init; }
    public IReadOnlyList<OnlineGame>? Onlinegames { get; private init; }
    public IReadOnlyList<Partner>? Partners { get; private init; }

    /// <summary>
    /// Replaces the text a record makes by itself, which would list all public properties, Email
    /// and Password among them. A user without an id gives "User -1".
    /// </summary>
    public override string ToString() => $"User {UserId}";

    public sealed record BoardGame(string? code, string? name, DateTime? registeredDate);
    /// <summary>
    /// The builder fills this by position. nbGames and karma are both int, so swapping them
    /// compiles without complaint and mixes up the values.
    /// </summary>
    public sealed record OnlineGame(string? game, int nbGames, int karma, float rankScore, int rank, DateTime? lastGame, string? variant);
    public sealed record Partner(int partnerId, string? partnerUserId, DateTime? createdAt);
}

public sealed class UserError(IReadOnlyList<BuilderErrors> errors) : BuildError(errors);

public sealed class ApiGetUserDetailsResponse : ApiReply<ApiGetUserDetailsResponse.Data>
{
    /// <summary>
    /// The user may be missing; the Builder's constructor then uses an empty ApiUser.
    /// </summary>
    public sealed record Data(ApiUser? user);
}

/// <summary>A user as the server describes them; a search gives only a few of these values.</summary>
public sealed record ApiUser(
    int user_id = 0, string? login_name = null, string? name = null, string? email = null, string? avatar = null,
    string? gender = null, string? birthday = null,
    string? country = null, string? zipcode = null, string? language = null, string? time_zone = null, string? join_date = null, string? last_visit = null,
    bool email_valid = false, bool validated = false, bool coppa = false, int posted_msg_count = 0, int last_post_id = 0,
    string[]? features = null, ApiUser.BoardGame[]? boardgames = null, ApiUser.OnlineGame[]? onlinegames = null, ApiUser.Partner[]? partners = null)
{
    /// <summary>
    /// The dates in these three records stay text here and become DateTime in the builder, through
    /// Wire.Date.
    /// </summary>
    public sealed record BoardGame(string? code, string? name, string? registered_date);
    public sealed record OnlineGame(string? game, int nbgames, int karma, float rankscore, int rank, string? lastgame, string? variant);
    public sealed record Partner(int partner_id, string? partner_user_id, string? created_at);
}
