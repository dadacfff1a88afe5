namespace BelmoraNet.RestApi;

public sealed class GetUserDetailsEndpoint : Endpoint<User>
{
    public GetUserDetailsEndpoint(OAuthGate gate, NetworkParameters network, int userId, Extras extras) : base(gate, network, Public) =>
        Get(".User", $"/main/v1/user/{userId}", Query(extras));

    /// <summary>Of the signed-in player.</summary>
    public GetUserDetailsEndpoint(OAuthGate gate, NetworkParameters network, Extras extras) : base(gate, network, Private) =>
        Get(".User", $"/main/v1/user/me", Query(extras));

    protected override User ProcessResponse(string body) => new User.Builder(Wire.Read<ApiGetUserDetailsResponse>(body)).Build(mustValidate: false).Value!;

    /// <summary>The names of the flags that are set, in the order in which the server wants them.</summary>
    internal static string[] Names(Extras extras) =>
        [.. new[] { Extras.Partners, Extras.Boardgames, Extras.Onlinegames, Extras.Features }.Where(flag => extras.HasFlag(flag))
            .Select(flag => $"{flag}".ToLowerInvariant())];

    static (string, object?) Query(Extras extras) => ("extras", extras == Extras.None ? null : Names(extras));
}
