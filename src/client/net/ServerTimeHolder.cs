namespace Vineyard.Client.Network;

/// <summary>The clock for due times and chat: the server's, once a reply has told it; until then the device's.</summary>
public sealed class ServerTimeHolder : qvSceneSingleton<ServerTimeHolder>
{
    // Not counted in frames: a long frame is cut short, and a minimised window has none. Nor by the device's clock, which may be set.
    (long Timestamp, DateTime Time)? told;

    /// <summary>In UTC.</summary>
    public DateTime Time
    {
        get => told is var (then, time) ? time + Net.CoreHub.Time.GetElapsedTime(then) : Net.CoreHub.Time.GetUtcNow().UtcDateTime;
        set
        {
            if (value.Year is >= 2000 and < 3000)       // with any other, no time could be reckoned from it
                told = (Net.CoreHub.Time.GetTimestamp(), value.Kind == DateTimeKind.Local ? value.ToUniversalTime() : value);
            else
                Db.LogWarning($"The server's clock says {value:O}");
        }
    }
}
