/*
 * Lists, adds and removes the awards of a user. Award serves both directions: GetAwardsEndpoint
 * builds it from the reply's entries, and callers fill it to say what to add or remove. Both
 * changes share AddAwardsEndpoint.Body, which checks the array and writes each award as a table.
 * Throughout, -1 marks a number that isn't given, and an award needs an id or a tag before it can
 * be sent.
 */
using System.Globalization;

namespace BelmoraNet.RestApi;

/// <summary>An achievement that a user holds, named by its id or its tag. What isn't given is -1 or null.</summary>
public sealed class Award
{
    public Award() : this(-1, null, -1, -1, null) { }
    public Award(int id, int tableId, int infoId, DateTime? awardedUTC) : this(id, null, tableId, infoId, awardedUTC) { }
    public Award(string? tag, int tableId, int infoId, DateTime? awardedUTC) : this(-1, tag, tableId, infoId, awardedUTC) { }

    public Award(int id, string? tag, int tableId, int infoId, DateTime? awardedUTC)
    {
        // Id and tag travel in the same field, so a tag has to differ from a number: "123" throws,
        // "a123" passes. An empty tag throws as well, because All is true for no characters; null
        // is let through.
        if (tag?.All(char.IsDigit) == true)
            throw new ArgumentException("The \"tag\" parameter must not be only composed by digit characters");
        (Id, Tag, TableId, InfoId, AwardedUTC) = (id, tag, tableId, infoId, awardedUTC);
    }

    public int Id { get; }
    public string? Tag { get; }
    public int TableId { get; }
    public int InfoId { get; }
    public DateTime? AwardedUTC { get; }

    internal bool IsNamed => Id != -1 || Tag != null;
    /// <summary>
    /// Equals compares these by position. The hash ignores position: id 5 with table 3 collides
    /// with id 3 with table 5, and Equals tells them apart.
    /// </summary>
    object?[] Values => [Id, Tag, TableId, InfoId, AwardedUTC];

    /// <summary>One with neither id nor tag equals none, not even itself.</summary>
    public override bool Equals(object? obj) => IsNamed && obj is Award other && Values.SequenceEqual(other.Values);
    public override int GetHashCode() => Alike.Hash(Values);

    public override string ToString() =>
        $"Achievement : \n\tid : {Id}\n\ttag : {Tag}\n\ttableId : {TableId}\n\tinfoId : {InfoId}"
        + $"\n\tAwardedUTC : {AwardedUTC?.ToString(CultureInfo.InvariantCulture) ?? "?"}";
}

public sealed class ApiGetAwardListResponse : ApiReply<ApiGetAwardListResponse.Data>
{
    public sealed record Data(int total, Links? _links, Award[]? awards);
    /// <summary>
    /// An entry as the wire has it, with the date still as text; ProcessResponse converts it into
    /// the outer Award.
    /// </summary>
    public sealed record Award(int id, string? tag, int table_id, int info_id, string? awarded_utc);
}

public sealed class GetAwardsEndpoint : EndpointWithPaginatedResponse<Award>
{
    /// <summary>Null and negative numbers filter nothing.</summary>
    public GetAwardsEndpoint(OAuthGate gate, NetworkParameters network, int userId, string? game, string? type, int category, int offset, int limit)
        : base(gate, network, Public)
    {
        // Null is the way to leave a filter out, so an empty string is refused and not taken for
        // one.
        Refuse(game == "" || type == "", "\"game\" and \"type\" parameters can not be empty if specified");
        Get(".User.Award", $"/main/v1/user/{userId}/awards",
            ("game", game), ("type", type), ("category", Set(category)), ("offset", Set(offset)), ("limit", Set(limit)));

        // Zero is kept as a real value: 0 stays 0, while -1 becomes null.
        static int? Set(int number) => number >= 0 ? number : null;
    }

    protected override PaginatedResult<Award> ProcessResponse(string body)
    {
        var data = Wire.Needed(Wire.Read<ApiGetAwardListResponse>(body).data);
        // The rule for tags holds for replies too: an entry whose tag is all digits throws in the
        // constructor of Award.
        return Page(data.total, data.awards.Map(raw => new Award(raw.id, raw.tag, raw.table_id, raw.info_id, Wire.NeededDate(raw.awarded_utc))), data._links);
    }
}

public sealed class AddAwardsEndpoint : Endpoint
{
    public AddAwardsEndpoint(OAuthGate gate, NetworkParameters network, Award[] achievements) : base(gate, network, Private) =>
        Post(".User.Award", $"/main/v1/user/me/awards", Body(achievements));

    /// <summary>
    /// Also used by RemoveAwardsEndpoint. Runs while the arguments of Post or Delete are worked
    /// out, so a bad array is found before either is called.
    /// </summary>
    internal static Table Body(Award[] awards)
    {
        const string parameter = "The \"achievements\" parameter (Achievements[] achievements)";
        Refuse(awards == null, parameter + " must not be null");
        Refuse(awards is [], parameter + " must at least contain one item");
        return new() { ["achievements"] = awards.Map(Written) };
    }

    /// <summary>
    /// Id 7 with table 2 and info -1 gives achievement 7 and table_id 2, without info_id.
    /// AwardedUTC isn't sent.
    /// </summary>
    static Table Written(Award award)
    {
        Refuse(!award.IsNamed, "An instance of Achievement has neither an Id nor a Tag, and thus can not be used.");
        // The id wins where both are given.
        var entry = new Table { ["achievement"] = award.Id != -1 ? award.Id : award.Tag };
        if (award.TableId != -1)
            entry["table_id"] = award.TableId;
        if (award.InfoId != -1)
            entry["info_id"] = award.InfoId;
        return entry;
    }
}

public sealed class RemoveAwardsEndpoint : Endpoint
{
    public RemoveAwardsEndpoint(OAuthGate gate, NetworkParameters network, Award[] achievements) : base(gate, network, Private) =>
        Delete(".User.Award", $"/main/v1/user/me/awards", AddAwardsEndpoint.Body(achievements));

    /// <summary>
    /// Reads the error as the kind that lists the awards not owned and those invalid.
    /// </summary>
    protected override ApiResponseError? _ParseError(string body) => Wire.TryRead<ApiResponseRemoveAwardError>(body);
}
