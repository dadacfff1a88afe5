namespace Vineyard.Server;

/// <summary>
/// The time by which games run. It stands still while the server does, whether that is stopped or frozen with its machine, and setting
/// the machine's clock doesn't move it. Due times are told and stored by the machine's clock; with a stored game stands how far this time
/// was ahead of it, so that they can be put right.
/// </summary>
sealed class GameTime
{
    /// <summary>After a stop nobody is out of time sooner.</summary>
    public static readonly TimeSpan TimeToReturn = TimeSpan.FromMinutes(10);

    static readonly TimeSpan Unnoticed = TimeSpan.FromSeconds(1), Frozen = TimeSpan.FromSeconds(10), Week = TimeSpan.FromDays(7);

    readonly Store store;
    readonly TimeProvider time, machine;
    readonly long start;
    readonly DateTime resumed;
    readonly Lock gate = new();
    DateTime allAreBack;
    TimeSpan missed;
    (long Timestamp, DateTimeOffset Clock) beat;

    /// <param name="machine">Tells whether the server has been running.</param>
    public GameTime(Store store, TimeProvider time, TimeProvider machine)
    {
        (this.store, this.time, this.machine, start) = (store, time, machine, time.GetTimestamp());
        beat = (machine.GetTimestamp(), machine.GetUtcNow());
        var stopped = store.Rows($"SELECT value FROM settings WHERE name = 'game time'", row => (long?)row.GetInt64(0)).SingleOrDefault();
        resumed = stopped == null ? DateTime.UtcNow : new(stopped.Value, DateTimeKind.Utc);
        allAreBack = store.Count($"SELECT EXISTS (SELECT * FROM unfinished)") > 0 ? resumed + TimeToReturn : default;
        if (stopped == null)
            Keep();         // later starts write nothing: the disk may be full
    }

    public TimeSpan Ahead => Now - DateTime.UtcNow;

    /// <summary>What has been silent since then is forgotten. By the machine's clock it would be so after a week in which nobody could come.</summary>
    public DateTime AWeekAgo => Now - Week;

    public DateTime Now
    {
        get
        {
            lock (gate)
            {
                Beat();
                return resumed + time.GetElapsedTime(start) - missed;
            }
        }
    }

    /// <summary>Has to be called all the time: a server that doesn't has been frozen.</summary>
    public void Beat()
    {
        lock (gate)
        {
            var (ran, passed) = (machine.GetElapsedTime(beat.Timestamp), machine.GetUtcNow() - beat.Clock);
            beat = (machine.GetTimestamp(), machine.GetUtcNow());
            if (ran < Frozen && passed < Frozen)
                return;

            // A machine that sleeps may stop the first of the two, and this time with it.
            if (ran >= Frozen)
                missed += ran;
            allAreBack = resumed + time.GetElapsedTime(start) - missed + TimeToReturn;
        }
    }

    /// <summary>Of a server that is killed, what has passed since the last call doesn't count.</summary>
    public void Keep() => store.Run($"INSERT OR REPLACE INTO settings VALUES ('game time', {Now.Ticks})");

    /// <summary>Due times by the machine's clock of this moment.</summary>
    /// <param name="ahead">How it was when they were set.</param>
    public Dictionary<Guid, DateTime> Due(Dictionary<Guid, DateTime> times, TimeSpan ahead)
    {
        var (moved, soonest) = (ahead - Ahead, allAreBack > Now ? allAreBack - Ahead : default);
        if (moved.Duration() < Unnoticed)
            moved = default;
        return times.ToDictionary(due => due.Key, due => due.Value + moved is var at && at > soonest ? at : soonest);
    }
}
