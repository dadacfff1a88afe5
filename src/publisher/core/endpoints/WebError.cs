namespace BelmoraNet.RestApi;

/// <summary>Why a request has failed. The status is -1 where nobody gave one.</summary>
public class WebError
{
    public WebError() { }
    public WebError(string error, int status) => (this.error, this.status) = (error, status);

    public string error { get; set; } = "";
    public int status { get; set; } = -1;

    public OAuthError? GetOAuthError => this as OAuthError;
    public T? ToChildError<T>() where T : WebError => this as T;
}

/// <summary>A refusal in the server's own words.</summary>
public class ApiResponseError : WebError
{
    public string? error_description { get; init; }
    public string? error_code { get; init; }
}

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
    public sealed record AddDetails(int partner, string? partner_user, string? error_code, string? error_description, Conflict? error_details)
        : RemoveDetails(partner, partner_user, error_code, error_description);
    public sealed record Conflict(int conflict_id, string? conflict_login);
}

/// <summary>A record whose builder has found faults in it.</summary>
public abstract class BuildError(IReadOnlyList<BuilderErrors> errors) : WebError("Error when building the result.", -1)
{
    public IReadOnlyList<BuilderErrors> BuildingErrors => errors;
}

/// <summary>A request without the kind of token that it needs.</summary>
public sealed class ApiScopeException(string? message = null) : Exception(message);
