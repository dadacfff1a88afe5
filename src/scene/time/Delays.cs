namespace Vineyard.Scene;

/// <summary>An action that waits for its time.</summary>
public sealed class Delay
{
    internal Delay(double due, int firstFrame, Action action) => (Due, FirstFrame, Action) = (due, firstFrame, action);

    internal double Due { get; }
    internal int FirstFrame { get; }
    internal Action Action { get; }
    internal IOwner? Owner { get; init; }
    public bool Waiting { get => field && Owner is not { Ended: true }; internal set; } = true;

    public void Cancel() => Waiting = false;
}

/// <summary>The actions that wait, in the order in which they fall due; equal ones in the order in which they were asked for.</summary>
public sealed class Delays
{
    readonly Clock clock;
    readonly PriorityQueue<Delay, (double Due, long Number)> queue = new();
    long number;

    internal Delays(Clock clock) => this.clock = clock;

    /// <summary>Runs an action after some seconds, in a later frame than this one; 0 means the next frame.</summary>
    public Delay After(double seconds, Action action, IOwner? owner = null)
    {
        var delay = new Delay(clock.Time + Math.Max(0, seconds), clock.Frame + 1, action) { Owner = owner };
        queue.Enqueue(delay, (delay.Due, number++));
        return delay;
    }

    /// <summary>When the next action falls due.</summary>
    internal double NextDue => queue.TryPeek(out var next, out _) ? next.Due : double.PositiveInfinity;

    internal void Run()
    {
        // A frame's length isn't a binary fraction: without the tolerance one second would take 61 frames of a sixtieth.
        while (queue.TryPeek(out var delay, out _) && delay.Due <= clock.Time + 1e-5 && delay.FirstFrame <= clock.Frame)
        {
            queue.Dequeue();
            if (!delay.Waiting)
                continue;
            delay.Waiting = false;
            try
            {
                delay.Action();
            }
            catch (Exception e)
            {
                Log.Error(e);
            }
        }
    }
}
