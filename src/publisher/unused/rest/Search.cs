/*
 * Searches for users by id, e-mail address, partner account or login. Each endpoint checks its own
 * arguments, then hands its criteria to Search in UserSearchEndpoint, which adds the extras and
 * paging and sets up the request. Replies have one form for all searches, so the base class also
 * reads them, turning each raw user into a UserSearchResult.
 */
namespace BelmoraNet.RestApi;

/// <summary>What a search tells about one user.</summary>
public sealed record UserSearchResult(int UserId, string? LoginName, string? Avatar, IReadOnlyList<string>? Features,
    IReadOnlyList<UserSearchResult.BoardGame>? Boardgames, IReadOnlyList<UserSearchResult.OnlineGame>? Onlinegames)
{
    public sealed record BoardGame(string? code, string? name, DateTime? registeredDate);
    public sealed record OnlineGame(string? game, int nbGames, int karma, float rankScore, int rank, DateTime? lastGame, string? variant);
}

public sealed class ApiSearchUserResponse : ApiReply<ApiSearchUserResponse.Data>
{
    public sealed record Data(int total, Links? _links, ApiUser[]? users);
}

/// <summary>All searches ask at one address and get the same kind of page.</summary>
public abstract class UserSearchEndpoint(OAuthGate gate, NetworkParameters network) : EndpointWithPaginatedResponse<UserSearchResult>(gate, network, Public)
{
    /// <summary>
    /// The Partners flag is masked out whatever the caller asks for, and "avatar" is put in front,
    /// so it is requested even with Extras.None. A search without paging leaves offset and limit at
    /// 0, which go through Positive like any other value.
    /// </summary>
    protected void Search((string, object?)[] by, Extras extras, int offset = 0, int limit = 0) => Get(".User.Search", $"/main/v1/users",
        [.. by, ("extras", GetUserDetailsEndpoint.Names(extras & ~Extras.Partners).Prepend("avatar")), ("offset", Positive(offset)),
            ("limit", Positive(limit))]);

    protected override PaginatedResult<UserSearchResult> ProcessResponse(string body)
    {
        var data = Wire.Read<ApiSearchUserResponse>(body).data;
        // A reply without data counts as nothing found: total 0, an empty array from Page and no
        // page operations.
        return Page(data?.total ?? 0, data?.users.Map(Found), data?._links);
    }

    static UserSearchResult Found(ApiUser user) => new(user.user_id, user.login_name, user.avatar, user.features,
        user.boardgames.Map(g => new UserSearchResult.BoardGame(g.code, g.name, Wire.Date(g.registered_date))),
        user.onlinegames.Map(g => new UserSearchResult.OnlineGame(g.game, g.nbgames, g.karma, g.rankscore, g.rank, Wire.Date(g.lastgame), g.variant)));
}

public sealed class SearchByIdEndpoint : UserSearchEndpoint
{
    public SearchByIdEndpoint(OAuthGate gate, NetworkParameters network, int[] ids, Extras extras, int offset, int limit) : base(gate, network)
    {
        Refuse(ids is null or [], "'ids' parameter cannot be null or empty");
        // The criterion is passed as a name and value pair; Search puts it ahead of the extras and
        // paging.
        Search([("ids", ids)], extras, offset, limit);
    }
}

public sealed class SearchByEmailEndpoint : UserSearchEndpoint
{
    public SearchByEmailEndpoint(OAuthGate gate, NetworkParameters network, string email, Extras extras) : base(gate, network)
    {
        Refuse(!EmailFormatValidator.IsValidEmail(email), "'email' parameter cannot be null or empty, and it must have a valid email format");
        Search([("email", email)], extras);
    }
}

public sealed class SearchByPartnerEndpoint : UserSearchEndpoint
{
    public SearchByPartnerEndpoint(OAuthGate gate, NetworkParameters network, int partnerId, string partnerUser, Extras extras) : base(gate, network)
    {
        Refuse(string.IsNullOrEmpty(partnerUser), "'partnerUser' cannot be null or empty");
        Search([("partner", partnerId), ("partner_user", partnerUser)], extras);
    }
}

public abstract class BaseSearchByLoginEndpoint(OAuthGate gate, NetworkParameters network) : UserSearchEndpoint(gate, network)
{
    public const string kForbiddenChars = User.Builder.kLoginNameForbbidenCharacters;

    /// <summary>
    /// Has to come before the other two checks, which read the characters or the length of each
    /// login and would fail on null.
    /// </summary>
    protected static void RefuseEmpty(params string[] logins) => Refuse(logins.Any(string.IsNullOrEmpty), "A login cannot be null or empty.");

    /// <summary>
    /// One login that is too short refuses the whole list.
    /// </summary>
    protected static void RefuseShort(int least, params string[] logins) =>
        Refuse(logins.Any(login => login.Length < least), $"A login must be {least} characters long minimum.");

    protected static void RefuseSigns(params string[] logins) =>
        Refuse(logins.Any(login => login.Any(kForbiddenChars.Contains)), "A login cannot contain item from the following set : " + kForbiddenChars);
}

public sealed class SearchByLoginEndpoint : BaseSearchByLoginEndpoint
{
    /// <summary>
    /// With 4 as the least, "ann" is refused and "anna" is searched for.
    /// </summary>
    public const int kLoginMinimalLength = 4;

    /// <summary>
    /// Wraps the login in an array, so a null login isn't a null array and is caught by RefuseEmpty
    /// instead.
    /// </summary>
    public SearchByLoginEndpoint(OAuthGate gate, NetworkParameters network, string login, Extras extras, int offset, int limit)
        : this(gate, network, [login], extras, offset, limit) { }

    public SearchByLoginEndpoint(OAuthGate gate, NetworkParameters network, string[] logins, Extras extras, int offset, int limit) : base(gate, network)
    {
        Refuse(logins is null or [], "Logins array cannot be null and must at least contain one item.");
        RefuseEmpty(logins);
        RefuseShort(kLoginMinimalLength, logins);
        RefuseSigns(logins);
        Search([("login", logins)], extras, offset, limit);
    }
}

public sealed class SearchLoginsStartingWithEndpoint : BaseSearchByLoginEndpoint
{
    /// <summary>
    /// Lower than for whole logins, as this is only the beginning of one.
    /// </summary>
    public const int kLoginMinimalLength = 2;

    public SearchLoginsStartingWithEndpoint(OAuthGate gate, NetworkParameters network, string loginStart, Extras extras, int offset, int limit)
        : base(gate, network)
    {
        RefuseEmpty(loginStart);
        RefuseSigns(loginStart);
        RefuseShort(kLoginMinimalLength, loginStart);
        // The % is added after the checks, so that it doesn't count towards the length: "a" is
        // refused, though "a%" would have two characters.
        Search([("login", loginStart + "%")], extras, offset, limit);
    }
}
