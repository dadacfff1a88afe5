/*
 * Fetches achievements of a game, singly by id or tag or as a filtered page. A reply is first read
 * into the Json records, whose member names are those of the wire, and then converted by the
 * constructor of Achievement, which turns status, unicity and type into enums. Both single
 * endpoints share ApiGetAchievementResponse.Read; the list endpoint converts entry by entry and
 * passes the result to Page with the total and the links.
 */
namespace BelmoraNet.RestApi;

// Null stands for a value that the reply didn't give.
public enum AchievementStatus { New, Active, Retired, Null }
/// <summary>
/// Member names are part of the protocol, since Named looks them up from the reply's text. They
/// need the form that it makes: one capital, then small letters.
/// </summary>
public enum AchievementUnicity { All, First, Float, Null }
/// <summary>
/// Also sent as a filter by GetAchievementListEndpoint, in lower case: Officer goes out as
/// "officer".
/// </summary>
public enum AchievementType { Normal, Officer, Event, Community, Null }

/// <summary>One entry of a game's catalogue at the publisher's. The game's own achievements are the game server's business.</summary>
public sealed record Achievement(int Id, string? Tag, AchievementStatus Status, AchievementUnicity Unicity, string? Game, AchievementType Type,
    bool Secret, int Treasure, int Category, string? Picture, string? Ribbon, Achievement.Text[] Texts)
{
    /// <summary>
    /// Where Map gives null for the texts, an empty array takes its place.
    /// </summary>
    public Achievement(JsonAchievement raw) : this(raw.id, raw.tag, Named<AchievementStatus>(raw.status), Named<AchievementUnicity>(raw.unicity), raw.game,
        Named<AchievementType>(raw.type), raw.secret, raw.treasure, raw.category, raw.picture, raw.ribbon,
        raw.texts.Map(text => new Text(text.lang, text.name, text.description)) ?? []) { }

    /// <summary>
    /// Leaves out Texts, which Equals compares separately. The hash ignores them too, which is
    /// allowed: equal achievements still get equal hashes.
    /// </summary>
    object?[] Values => [Id, Tag, Status, Unicity, Game, Type, Secret, Treasure, Category, Picture, Ribbon];

    /// <summary>
    /// Replaces the generated equality, which would compare the Texts arrays by reference. Here
    /// texts in the order en, fr equal the same ones in the order fr, en.
    /// </summary>
    public bool Equals(Achievement? other) => other != null && Values.SequenceEqual(other.Values) && Alike.AsSets(Texts, other.Texts);
    public override int GetHashCode() => Alike.Hash(Values);

    /// <summary>
    /// Brings text into the form of the member names: "active" and "ACTIVE" both become "Active",
    /// and null becomes "Null". An empty string has no first letter and goes on to NeededMember as
    /// it is.
    /// </summary>
    static T Named<T>(string? text) where T : struct, Enum =>
        Wire.NeededMember<T>(text is [var first, .. var rest] ? char.ToUpperInvariant(first) + rest.ToLowerInvariant() : text ?? "Null");

    public sealed record Text(string? Lang, string? Name, string? Description)
    {
        public override int GetHashCode() => Alike.Hash(Lang, Name, Description);
    }
}

public sealed record JsonAchievement(int id, string? tag, string? status, string? unicity, string? game, string? type,
    bool secret, int treasure, int category, string? picture, string? ribbon, JsonAchievement.Text[]? texts)
{
    public sealed record Text(string? lang, string? name, string? description);
}

public sealed class ApiGetAchievementResponse : ApiReply<ApiGetAchievementResponse.Data>
{
    public sealed record Data(JsonAchievement? achievement);

    /// <summary>
    /// Needed receives null both when data is missing and when data holds no achievement.
    /// </summary>
    internal static Achievement Read(string body) => new(Wire.Needed(Wire.Read<ApiGetAchievementResponse>(body).data?.achievement));
}

public sealed class ApiGetAchievementListResponse : ApiReply<ApiGetAchievementListResponse.Data>
{
    public sealed record Data(JsonAchievement[]? achievements, int total, Links? _links);
}

public sealed class GetAchievementByIdEndpoint : Endpoint<Achievement>
{
    public GetAchievementByIdEndpoint(OAuthGate gate, NetworkParameters network, string game, int id) : base(gate, network, Public) =>
        Get(".User.Achievement", $"/main/v1/game/{Given(game)}/achievement/{id}");

    protected override Achievement ProcessResponse(string body) => ApiGetAchievementResponse.Read(body);
}

/// <summary>
/// The tag stands at the same place in the path as the id does in GetAchievementByIdEndpoint.
/// </summary>
public sealed class GetAchievementByTagEndpoint : Endpoint<Achievement>
{
    public GetAchievementByTagEndpoint(OAuthGate gate, NetworkParameters network, string game, string tag) : base(gate, network, Public) =>
        Get(".User.Achievement", $"/main/v1/game/{Given(game)}/achievement/{Given(tag)}");

    protected override Achievement ProcessResponse(string body) => ApiGetAchievementResponse.Read(body);
}

public sealed class GetAchievementListEndpoint : EndpointWithPaginatedResponse<Achievement>
{
    public GetAchievementListEndpoint(OAuthGate gate, NetworkParameters network, string game, int offset, int limit)
        : this(gate, network, null, game, null, offset, limit) { }

    public GetAchievementListEndpoint(OAuthGate gate, NetworkParameters network, int category, string game, int offset, int limit)
        : this(gate, network, category, game, null, offset, limit) { }

    public GetAchievementListEndpoint(OAuthGate gate, NetworkParameters network, string game, AchievementType type, int offset, int limit)
        : this(gate, network, null, game, type, offset, limit) { }

    /// <summary>
    /// The other constructors end here, with null for each filter that they don't take.
    /// </summary>
    public GetAchievementListEndpoint(OAuthGate gate, NetworkParameters network, int? category, string game, AchievementType? type, int offset, int limit)
        : base(gate, network, Public)
    {
        Get(".User.Achievement", $"/main/v1/game/{Given(game, "parameter")}/achievements",
            ("type", type?.ToString().ToLowerInvariant()), ("category", category), ("offset", offset), ("limit", limit));
        // A null type passes and means no filter. Only the member Null is refused, as it stands
        // for a value missing from a reply.
        Refuse(type == AchievementType.Null, "'type' parameter value cannot be 'Null'");
    }

    protected override PaginatedResult<Achievement> ProcessResponse(string body)
    {
        var data = Wire.Needed(Wire.Read<ApiGetAchievementListResponse>(body).data);
        return Page(data.total, data.achievements.Map(raw => new Achievement(raw)), data._links);
    }
}
