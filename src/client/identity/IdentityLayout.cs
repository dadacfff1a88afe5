using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

public static class IdentityLayout
{
    /// <summary>It comes after the net, and sends nothing. The panels are built when they are first needed.</summary>
    public static void AddIdentity(this IElement parent)
    {
        var root = parent.Object.Add("Identity");
        root.Add<AccountInformationHolder>();
        root.Add<BetaMarker>();
        var identity = root.Add(new korvoIdentityManager { Services = new(Net.Options, () => Net.CoreHub.Time.GetUtcNow()) });
        identity.LoggedOut += root.Add<WebServiceHelper>().Logout;
        identity.FirstSignedIn += () => _ = CloudAssetRepository.ValidateCache();
    }
}
