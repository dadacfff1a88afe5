namespace Vineyard.Client.Profile;

/// <summary>What this room keeps for the whole run. It comes after connection and identity, builds no screen and sends nothing.</summary>
public static class ProfileServices
{
    public static void AddProfileServices(this IElement parent)
    {
        var services = parent.Object.Add("Profiles");
        services.Add<ProfileRepo>();
        services.Add<ProfilePicsRepo>();
        services.Add<MiniProfileManager>();
        services.Add<SmallProfileManager>();
        services.Add<AchievementsManager>();
        services.Add<FriendNews>();
    }
}
