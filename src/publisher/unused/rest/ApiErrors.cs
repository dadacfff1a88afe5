/*
 * Describes error replies that add details to ApiResponseError, with member names as on the wire.
 * RemoveAwardsEndpoint reads the first kind in its _ParseError.
 */
namespace BelmoraNet.RestApi;

public sealed class ApiResponseRemoveAwardError : ApiResponseError
{
    public Details? error_details { get; init; }

    public sealed record Details(string[]? not_owned_awards, string[]? invalid_awards);
}

public sealed class ApiResponseLinkUnlinkMultipleError : ApiResponseError
{
    public Details? error_details { get; init; }

    public sealed record Details(AddDetails[]? add, RemoveDetails[]? remove);
    public record RemoveDetails(int partner, string? partner_user, string? error_code, string? error_description);
    /// <summary>
    /// Has the four values of a failed removal and adds the conflict, which is why RemoveDetails
    /// isn't sealed.
    /// </summary>
    public sealed record AddDetails(int partner, string? partner_user, string? error_code, string? error_description, Conflict? error_details)
        : RemoveDetails(partner, partner_user, error_code, error_description);
    public sealed record Conflict(int conflict_id, string? conflict_login);
}

/// <summary>A request without the kind of token that it needs.</summary>
public sealed class ApiScopeException(string? message = null) : Exception(message);
