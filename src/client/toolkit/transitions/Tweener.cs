namespace Vineyard.Client.Toolkit;

/// <summary>A state's name and how long the way there takes at normal speed.</summary>
public abstract record TransitionState(string TransitionName, float TransitionTime, Ease EaseType)
{
    /// <summary>Puts an element into the state at once.</summary>
    public abstract void Apply(SceneObject o);
    /// <summary>Adds the way to the state to a tween.</summary>
    public abstract void Move(SceneObject o, Tween tween);
}

/// <summary>Starts, cancels and completes the transitions of one element.</summary>
public abstract class Tweener : Component, ITweener
{
    readonly Dictionary<string, TransitionState> states = [];
    Tween? tween;
    Action? onComplete, onCancel;
    bool completeOnCancel;

    public string CurrentTransition { get; private set; } = "";
    public bool HasTransition(string transitionname) => states.ContainsKey(transitionname);

    public void StartTransition(string transitionname, Action? onComplete = null, Action? onCancel = null, bool completeOnCancel = false)
    {
        if (!Knows(transitionname))
            return;
        if (transitionname == CurrentTransition || IsExit(transitionname) && !Object.Active)
            onComplete?.Invoke();
        else
            MoveTo(transitionname, onComplete, onCancel, completeOnCancel);
    }

    public void GoToTransition(string transitionname)
    {
        if (!Knows(transitionname))
            return;
        var state = states[transitionname];
        if (tween != null && transitionname == CurrentTransition)
        {
            tween.Complete();
            return;
        }
        CurrentTransition = transitionname;
        CancelTransition();
        state.Apply(Object);
        CurrentTransition = transitionname;     // whoever was told of the end may have asked for another one
        Jumped(transitionname);
    }

    /// <summary>Stops a running transition where it is.</summary>
    public void CancelTransition()
    {
        while (tween is { } running)        // a callback may begin another one, which gives way too
        {
            var (cancelled, completes) = (onCancel, completeOnCancel || CompletesOnCancel);
            tween = null;
            if (completes)
                running.Complete();
            else
                running.Stop();
            cancelled?.Invoke();
        }
    }

    public virtual void UpdateAllTransitions() { }

    protected static bool IsEnter(string transitionname) => transitionname.Contains("Enter", StringComparison.Ordinal);
    protected static bool IsExit(string transitionname) => transitionname.Contains("Exit", StringComparison.Ordinal);

    /// <summary>A cancelled transition always jumps to its end.</summary>
    protected virtual bool CompletesOnCancel => false;
    /// <summary>The element takes no time to get anywhere.</summary>
    protected virtual bool Jumps => false;

    /// <summary>Before the element moves.</summary>
    protected virtual void Starting(string transitionname) { }
    /// <summary>Adds more to the way there.</summary>
    protected virtual void Moving(string transitionname, Tween tween) { }
    /// <summary>After it has moved all the way.</summary>
    protected virtual void Arrived(string transitionname) { }
    /// <summary>After it was put into the state at once.</summary>
    protected virtual void Jumped(string transitionname) { }

    protected void Add(TransitionState state) => states.Add(state.TransitionName, state);

    /// <summary>Puts other states in the place of all that the element has. A running transition goes on to the new one.</summary>
    protected void Replace(Func<TransitionState, TransitionState> replacement)
    {
        foreach (var (name, state) in states.ToArray())
            states[name] = replacement(state);
        if (tween is not { } running)
            return;
        running.Stop();
        Run(states[CurrentTransition], running.Duration - running.Elapsed);
    }

    /// <summary>Moves to a state wherever the element is.</summary>
    protected void MoveTo(string transitionname, Action? onComplete, Action? onCancel = null, bool completeOnCancel = false)
    {
        CancelTransition();
        CurrentTransition = transitionname;
        (this.onComplete, this.onCancel, this.completeOnCancel) = (onComplete, onCancel, completeOnCancel);
        Starting(transitionname);
        var state = states[transitionname];
        Run(state, Jumps ? 0 : state.TransitionTime / qvTransitionQueueManager.Speed);
    }

    /// <summary>Puts the element into the state in which the scene begins.</summary>
    protected void Begin(string transitionname)
    {
        states[transitionname].Apply(Object);
        CurrentTransition = transitionname;
    }

    bool Knows(string transitionname)
    {
        if (!HasTransition(transitionname))
            Db.LogError($"{Object} has no state \"{transitionname}\"", this);
        return HasTransition(transitionname);
    }

    void Run(TransitionState state, float time)
    {
        var (started, completed, cancelled) = (Stage.Tween(time, state.EaseType), onComplete, onCancel);
        state.Move(Object, started);
        Moving(state.TransitionName, started);
        tween = started.OnComplete(() =>
        {
            if (tween == started)
                tween = null;
            if (!Destroyed)
                Arrived(state.TransitionName);
            (Destroyed ? cancelled : completed)?.Invoke();
        });
    }
}
