namespace BelmoraNet.RestApi;

/// <summary>A request for one page of a list. It fetches the other pages too, one at a time.</summary>
public abstract class EndpointWithPaginatedResponse<T>(OAuthGate oauthGate, NetworkParameters networkParameters, bool mustUsePrivateScope)
    : Endpoint<PaginatedResult<T>>(oauthGate, networkParameters, mustUsePrivateScope)
{
    protected PaginatedResult<T> Page(int total, T[]? elements, Links? links) =>
        new(total, elements ?? [], _LinkSetter(links?.next), _LinkSetter(links?.prev), _LinkSetter(links?.first), _LinkSetter(links?.last));

    protected PageOperation<T>? _LinkSetter(string? url) => url == null ? null : onCompletion => _Execute(url, onCompletion);
}

/// <summary>The full addresses of a page's neighbours.</summary>
public sealed record Links(string? first, string? last, string? next, string? prev);

public delegate void PageOperation<T>(Action<PaginatedResult<T>?, WebError?>? onCompletion);

/// <summary>One page of a list, and the ways to those other pages that there are.</summary>
/// <param name="TotalElement">The length of the whole list.</param>
public record PaginatedResult<T>(int TotalElement, T[] Elements, PageOperation<T>? Next, PageOperation<T>? Prev, PageOperation<T>? First,
    PageOperation<T>? Last);
