/*
 * Changes what is attached to a user: accounts at partners, or online features. Each endpoint
 * checks its two lists in the constructor and sends both in a single PATCH, as a table with the
 * keys "add" and "remove".
 */
namespace BelmoraNet.RestApi;

/// <summary>An account at a partner's service.</summary>
public sealed record PartnerAccount(int PartnerId = 0, string? PartnerUser = null)
{
    public override int GetHashCode() => Alike.Hash(PartnerId, PartnerUser);
}

public sealed class LinkUnlinkMultipleEndpoint : Endpoint
{
    public LinkUnlinkMultipleEndpoint(OAuthGate gate, NetworkParameters network, PartnerAccount[] add, PartnerAccount[] remove) : base(gate, network, Private)
    {
        // Checked before Map touches the arrays. Empty arrays pass, even both at once, unlike in
        // the features endpoint below.
        Refuse(add == null || remove == null, "'add' and 'remove' array cannot be null, give instead an empty array if you want to ommit this parameter");
        Patch(".User.LinkUnlinkMultiple", $"/main/v1/user/me/link", new() { ["add"] = add.Map(Written), ["remove"] = remove.Map(Written) });
    }

    protected override ApiResponseError? _ParseError(string body) => Wire.TryRead<ApiResponseLinkUnlinkMultipleError>(body);

    /// <summary>
    /// Gives the account the field names of the request: PartnerAccount(3, "ann") becomes partner =
    /// 3, partner_user = "ann".
    /// </summary>
    static object Written(PartnerAccount account) => new { partner = account.PartnerId, partner_user = account.PartnerUser };
}

public sealed class OnlineFeatureAddRemoveMultipleEndpoint : Endpoint
{
    public OnlineFeatureAddRemoveMultipleEndpoint(OAuthGate gate, NetworkParameters network, int userId, string[]? featuresToAdd, string[]? featuresToRemove)
        : base(gate, network, Public) => Patch(".User.OnlineFeatures", $"/main/v1/user/{userId}/features", Body(featuresToAdd, featuresToRemove));

    /// <summary>
    /// Without a user id the path says "me", and the private scope is asked for instead of the
    /// public one.
    /// </summary>
    public OnlineFeatureAddRemoveMultipleEndpoint(OAuthGate gate, NetworkParameters network, string[]? featuresToAdd, string[]? featuresToRemove)
        : base(gate, network, Private) => Patch(".User.OnlineFeatures", $"/main/v1/user/me/features", Body(featuresToAdd, featuresToRemove));

    static Table Body(string[]? add, string[]? remove)
    {
        // Null and empty count alike here, so null with [] is refused, while ["a"] with [] passes
        // and sends "remove" as null.
        Refuse(add is null or [] && remove is null or [], "'featuresToAdd' and 'featuresToRemove' arguments are both optional, but both cannot be omitted");
        return new() { ["add"] = add is [] ? null : add, ["remove"] = remove is [] ? null : remove };
    }
}
