namespace Vineyard.Scene;

/// <summary>What a routine yields: how long it rests.</summary>
public readonly record struct Wait
{
    internal enum Kind { Frame, EndOfFrame, Seconds }

    internal Kind Until { get; private init; }
    internal double Length { get; private init; }

    /// <summary>Until the next frame.</summary>
    public static Wait Frame => default;
    /// <summary>Until all else in this frame has run and is laid out.</summary>
    public static Wait EndOfFrame => new() { Until = Kind.EndOfFrame };
    public static Wait Seconds(double length) => new() { Until = Kind.Seconds, Length = length };
}

/// <summary>A running routine.</summary>
public sealed class Routine
{
    internal Routine(IEnumerator<Wait> steps, Component? owner) => (Steps, Owner) = (steps, owner);

    internal IEnumerator<Wait> Steps { get; }
    internal Component? Owner { get; }
    internal Wait Rest { get; set; }
    internal double Due { get; set; }
    internal int Frame { get; set; }
    public bool Done { get; internal set; }

    public void Stop() => Done = true;
}

/// <summary>Methods that run over several frames: iterators that yield their <see cref="Wait"/>s.</summary>
public sealed class Routines
{
    readonly Clock clock;
    readonly List<Routine> running = [];

    internal Routines(Clock clock) => this.clock = clock;

    /// <summary>Runs a routine, its first part at once. It ends with its owner, and when the owner is disabled.</summary>
    public Routine Run(IEnumerator<Wait> steps, Component? owner = null)
    {
        var routine = new Routine(steps, owner);
        Step(routine);
        if (!routine.Done)
            running.Add(routine);
        return routine;
    }

    internal void Step(bool endOfFrame)
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = running[i];
            if (routine.Owner is { Live: false })
                routine.Stop();
            if (routine.Done || endOfFrame != (routine.Rest.Until == Wait.Kind.EndOfFrame))
                continue;
            if (!endOfFrame && (routine.Frame == clock.Frame || routine.Due > clock.Time + 1e-5))
                continue;
            Step(routine);
        }
        running.RemoveAll(r => r.Done);
    }

    void Step(Routine routine)
    {
        try
        {
            if (!routine.Steps.MoveNext())
            {
                routine.Stop();
                return;
            }
            routine.Rest = routine.Steps.Current;
            routine.Frame = clock.Frame;
            routine.Due = clock.Time + routine.Rest.Length;
        }
        catch (Exception e)
        {
            Log.Error(e, routine.Owner);
            routine.Stop();
        }
    }
}
