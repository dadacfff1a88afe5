namespace Vineyard.Scene;

/// <summary>
/// Moves any number of values to their targets over some time. It stops, without its completion, when its owner ends; one
/// without an owner goes on even when what it moves is destroyed.
/// </summary>
public sealed class Tween
{
    readonly List<Action<float>> tracks = [];
    readonly int firstFrame;
    Action? completed, updated, ended;

    internal Tween(float duration, Ease ease, int firstFrame) => (Duration, Ease, this.firstFrame) = (duration, ease, firstFrame);

    internal IOwner? Owner { get; init; }
    public float Duration { get; }
    public Ease Ease { get; }
    public float Elapsed { get; private set; }
    /// <summary>Elapsed share of the time, 0 to 1, before the ease.</summary>
    public float Progress => Duration <= 0 ? 1 : Math.Clamp(Elapsed / Duration, 0, 1);
    public bool Paused { get; private set; }
    public bool Done { get; private set; }
    public bool Running => !Done && !Paused;

    /// <summary>Adds a value. It starts from where it is when the tween first moves.</summary>
    public Tween To<T>(Func<T> get, Action<T> set, T target, Func<T, T, float, T> between)
    {
        var from = default(T)!;
        var first = true;
        tracks.Add(t =>
        {
            if (first)
                (from, first) = (get(), false);
            set(t >= 1 ? target : between(from, target, t));
        });
        return this;
    }

    public Tween To(Func<float> get, Action<float> set, float target) => To(get, set, target, float.Lerp);
    public Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 target) => To(get, set, target, Vector2.Lerp);
    public Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 target) => To(get, set, target, Vector3.Lerp);
    public Tween To(Func<Quaternion> get, Action<Quaternion> set, Quaternion target) => To(get, set, target, Quaternion.Slerp);
    public Tween To(Func<Color> get, Action<Color> set, Color target) => To(get, set, target, Color.Lerp);

    /// <summary>Called with the eased progress at each step.</summary>
    public Tween Each(Action<float> step)
    {
        tracks.Add(step);
        return this;
    }

    /// <summary>Called after each step.</summary>
    public Tween OnUpdate(Action action)
    {
        updated += action;
        return this;
    }

    /// <summary>Called once, when the targets are reached, also by <see cref="Complete"/>.</summary>
    public Tween OnComplete(Action action)
    {
        completed += action;
        return this;
    }

    /// <summary>Called once however the tween ends: after the completion, or when it is stopped. For clearing up.</summary>
    public Tween OnEnd(Action action)
    {
        ended += action;
        return this;
    }

    public void Pause() => Paused = true;
    public void Resume() => Paused = false;

    /// <summary>Jumps to the end and runs the completion.</summary>
    public void Complete()
    {
        if (Done)
            return;
        Elapsed = Duration;
        Move();
        Finish();
    }

    /// <summary>Ends the tween where it is. Its completion never comes.</summary>
    public void Stop()
    {
        if (Done)
            return;
        Done = true;
        ended?.Invoke();
    }

    /// <summary>Jumps to the end without the completion.</summary>
    public void Skip()
    {
        if (Done)
            return;
        Elapsed = Duration;
        Move();
        Stop();
    }

    internal void Step(float delta, int frame)
    {
        if (Owner is { Ended: true })
            Stop();
        if (!Running)
            return;
        if (frame != firstFrame)
            Elapsed += delta;      // this frame's time had passed before the tween began
        Move();
        if (!Done && Elapsed >= Duration - 1e-5f)
            Finish();
    }

    void Move()
    {
        var t = Elapsed >= Duration - 1e-5f ? 1 : Ease.At(Progress);
        try
        {
            foreach (var track in tracks)
            {
                if (Done)
                    return;
                track(t);
            }
            if (!Done)
                updated?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error(e);
            Elapsed = Duration;         // it ends here, but those who wait for it get its end
        }
    }

    void Finish()
    {
        if (Done)
            return;
        Done = true;
        try
        {
            completed?.Invoke();
        }
        finally
        {
            ended?.Invoke();
        }
    }
}

/// <summary>The running tweens, stepped in the order in which they began.</summary>
public sealed class Tweens
{
    readonly Clock clock;
    readonly List<Tween> running = [];

    internal Tweens(Clock clock) => this.clock = clock;

    public int Count => running.Count;

    /// <summary>Begins a tween.</summary>
    public Tween Start(float duration, Ease ease = Ease.QuadInOut, IOwner? owner = null)
    {
        var tween = new Tween(duration, ease, clock.Frame) { Owner = owner };
        running.Add(tween);
        return tween;
    }

    internal void Step()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                running[i].Step(clock.Delta, clock.Frame);
            }
            catch (Exception e)
            {
                Log.Error(e);
            }
        }
        running.RemoveAll(t => t.Done);
    }
}
