/*
 * Reads and changes the player's buddies and ignored people. Both lists are read through
 * PeopleEndpoint, whose flag picks the path on the way out and the array on the way back. Adding
 * and removing have a class for each list, which names the person by id in the path and again in
 * the body.
 */
namespace BelmoraNet.RestApi;

/// <summary>
/// The generated equality compares id and name, but the hash uses the id alone. The same id under
/// two names thus gives one hash and two unequal records.
/// </summary>
public sealed record BuddyOrIgnored(int Id = -1, string? Name = null)
{
    public override int GetHashCode() => Id;
    public override string ToString() => $"this : Id : \"{Id}\",  Name : \"{Name}\"";
}

public sealed class ApiGetBuddiesOrIgnoredResponse : ApiReply<ApiGetBuddiesOrIgnoredResponse.Data>
{
    /// <summary>
    /// One shape serves both lists; the endpoint's flag says which of the two arrays to take.
    /// </summary>
    public sealed record Data(int total, Links? _links, Entry[]? buddies, Entry[]? ignored);
    public sealed record Entry(int id, string? login_name);
}

/// <summary>A page of one of the player's two lists of people.</summary>
public abstract class PeopleEndpoint : EndpointWithPaginatedResponse<BuddyOrIgnored>
{
    readonly bool ignored;

    /// <summary>
    /// The constructor is private protected, so only classes of this assembly can derive from it.
    /// </summary>
    private protected PeopleEndpoint(OAuthGate gate, NetworkParameters network, bool ignored, int offset, int limit) : base(gate, network, Private)
    {
        // Kept because the reply is read later, when the constructor's argument is gone.
        this.ignored = ignored;
        var (module, list) = ignored ? (".User.Ignore", "ignore") : (".User.Buddies", "buddies");
        Get(module, $"/main/v1/user/me/{list}", ("offset", Positive(offset)), ("limit", Positive(limit)));
    }

    protected override PaginatedResult<BuddyOrIgnored> ProcessResponse(string body)
    {
        // A reply without data gives a total of 0 here, where the achievement and award lists pass
        // data through Needed.
        var data = Wire.Read<ApiGetBuddiesOrIgnoredResponse>(body).data;
        return Page(data?.total ?? 0, (ignored ? data?.ignored : data?.buddies).Map(entry => new BuddyOrIgnored(entry.id, entry.login_name)), data?._links);
    }
}

public sealed class GetBuddyEndpoint(OAuthGate gate, NetworkParameters network, int offset, int limit) : PeopleEndpoint(gate, network, false, offset, limit);

public sealed class GetIgnoredEndpoint(OAuthGate gate, NetworkParameters network, int offset, int limit) : PeopleEndpoint(gate, network, true, offset, limit);

public sealed class AddBuddyEndpoint : Endpoint
{
    public AddBuddyEndpoint(OAuthGate gate, NetworkParameters network, int buddyId) : base(gate, network, Private) =>
        Post(".User.Buddies", $"/main/v1/user/me/buddies/{buddyId}", new() { ["buddyId"] = buddyId });
}

public sealed class RemoveBuddyEndpoint : Endpoint
{
    public RemoveBuddyEndpoint(OAuthGate gate, NetworkParameters network, int buddyId) : base(gate, network, Private) =>
        Delete(".User.Buddies", $"/main/v1/user/me/buddies/{buddyId}", new() { ["buddyId"] = buddyId });
}

public sealed class AddIgnoredEndpoint : Endpoint
{
    public AddIgnoredEndpoint(OAuthGate gate, NetworkParameters network, int ignoredId) : base(gate, network, Private) =>
        Post(".User.Ignore", $"/main/v1/user/me/ignore/{ignoredId}", new() { ["ignoredId"] = ignoredId });
}

public sealed class RemoveIgnoredEndpoint : Endpoint
{
    public RemoveIgnoredEndpoint(OAuthGate gate, NetworkParameters network, int ignoredId) : base(gate, network, Private) =>
        Delete(".User.Ignore", $"/main/v1/user/me/ignore/{ignoredId}", new() { ["ignoredId"] = ignoredId });
}
