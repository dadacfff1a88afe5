namespace Vineyard.Server;

/// <summary>How much each account or address may still do. What is used up comes back little by little.</summary>
sealed class Allowances(TimeProvider time, Settings settings)
{
    // Of an account, and of all kinds. What is long counts as several, one for each so many bytes. However long it was, the next call has its turn.
    const int CallsAtOnce = 50, MostOwed = 100, LengthOfACall = 16 << 10;

    static readonly TimeSpan OneCall = TimeSpan.FromSeconds(1) / 20;

    // When the whole of each allowance is there again. What isn't listed is untouched.
    readonly Dictionary<(string Who, string What), DateTimeOffset> whole = [];
    int sweepAt = 1000;

    /// <summary>Uses up one of so many. False, and nothing is used up, when none is left.</summary>
    public bool Take(string who, string what, int most, TimeSpan period) => !settings.Limits || Use(who, what, period / most, period) <= TimeSpan.Zero;

    /// <summary>It had no cost after all.</summary>
    public void GiveBack(string who, string what, int most, TimeSpan period)
    {
        lock (whole)
            if (whole.TryGetValue((who, what), out var until))
                whole[(who, what)] = until - period / most;
    }

    /// <summary>How long a call of the account has to wait. Whoever wants much is served more slowly.</summary>
    public TimeSpan Call(Guid account) => Call(account, 1);

    /// <summary>The account's next call waits for what the last one has carried.</summary>
    public void Carried(Guid account, long bytes) => Call(account, bytes / LengthOfACall);

    TimeSpan Call(Guid account, long count) =>
        settings.Limits ? Use(account.ToString(), "calls", count * OneCall, CallsAtOnce * OneCall, MostOwed * OneCall) : TimeSpan.Zero;

    /// <param name="debt">Up to so much is used although it isn't there yet.</param>
    TimeSpan Use(string who, string what, TimeSpan cost, TimeSpan period, TimeSpan debt = default)
    {
        lock (whole)
        {
            var now = time.GetUtcNow();         // earlier, and what others have used meanwhile would look like a clock set back
            var until = whole.GetValueOrDefault((who, what), now);
            var isDue = until > now && until <= now + period + debt;       // nobody owes more: the clock has been set back
            until = (isDue ? until : now) + cost;
            var missing = until - now - period;
            if (debt > TimeSpan.Zero && missing > debt)
                (until, missing) = (now + period + debt, debt);
            if (missing <= debt)
                whole[(who, what)] = until;
            if (whole.Count >= sweepAt)
                Sweep(now);
            return missing;
        }
    }

    void Sweep(DateTimeOffset now)
    {
        foreach (var (key, until) in whole)
            if (until <= now)
                whole.Remove(key);
        sweepAt = Math.Max(1000, 2 * whole.Count);
    }
}
