namespace Vineyard.Client.Network;

/// <summary>The clock for due times and chat: the server's, once a reply has told it; until then the device's.</summary>
public sealed class ServerTimeHolder : qvSceneSingleton<ServerTimeHolder>
{
    // Not counted in frames: a long frame is cut short, and a minimised window has none.
    TimeSpan ahead;

    /// <summary>In UTC.</summary>
    public DateTime Time
    {
        get => Device + ahead;
        set
        {
            if (value.Year is >= 2000 and < 3000)       // with any other, no time could be reckoned from it
                ahead = (value.Kind == DateTimeKind.Local ? value.ToUniversalTime() : value) - Device;
            else
                Db.LogWarning($"The server's clock says {value:O}");
        }
    }

    static DateTime Device => Net.CoreHub.Time.GetUtcNow().UtcDateTime;
}
