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

/// <summary>A record whose builder has found faults in it.</summary>
public abstract class BuildError(IReadOnlyList<BuilderErrors> errors) : WebError("Error when building the result.", -1)
{
    public IReadOnlyList<BuilderErrors> BuildingErrors => errors;
}
