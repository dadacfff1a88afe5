namespace Vineyard.Client.Network;

public static class AnalyticsManager
{
    const string Key = "korvoanalyticsdeviceid", None = "null";

    /// <summary>Drawn at random when it is first asked for, and kept.</summary>
    public static string GetDeviceId()
    {
        if (PPrefs.GetString(Key, None) == None)
            PPrefs.SetString(Key, Guid.NewGuid().ToString());
        return PPrefs.GetString(Key, None);
    }
}
