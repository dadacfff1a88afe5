namespace BelmoraNet.Foundation.States;

public enum TransitionType { Normal, WithDuration }

public sealed class ActionState(string name, Action? enter, Action? update, Action? exit)
{
    public string Name => name;
    public Action? ActionEnter { get; set; } = enter;
    public Action? ActionUpdate { get; set; } = update;
    public Action? ActionExit { get; set; } = exit;
}

/// <param name="ActionStateStart">Null for a transition from any other state.</param>
public sealed record Transition(ActionState? ActionStateStart, ActionState ActionStateEnd, Func<bool>? Condition,
    TransitionType TransitionType = TransitionType.Normal, float TransitionDuration = 0);

/// <summary>Named states and guarded transitions. Its owner sets the first state and calls <see cref="Update"/> once a frame.</summary>
public sealed class StateMachine(string name)
{
    List<ActionState> states = [];
    List<Transition> transitions = [];
    float timeInState;

    public string FSMName => name;
    public IReadOnlyList<ActionState> States => states;
    public ActionState? CurrentState { get; set; }
    /// <summary>The start that the last transition names.</summary>
    public ActionState? PreviousState { get; private set; }
    /// <summary>True while a state's update runs for the first time after a transition.</summary>
    public bool FirstUpdate { get; private set; }
    public bool Enabled { get; set; } = true;
    public bool IsDebug { get; set; }
    public Action? OnStateChanged { get; set; }

    public ActionState AddActionState(string stateName, Action? actionEnter = null, Action? actionUpdate = null, Action? actionExit = null)
    {
        states.Add(new(stateName, actionEnter, actionUpdate, actionExit));
        return states[^1];
    }

    public Transition AddTransition(ActionState end, Func<bool> condition) => Add(new(null, end, condition));
    public Transition AddTransition(ActionState start, ActionState end, Func<bool> condition) => Add(new(start, end, condition));
    public Transition AddTransition(ActionState start, ActionState end, float duration) => Add(new(start, end, null, TransitionType.WithDuration, duration));

    /// <summary>Runs the state, then fires the first transition that holds.</summary>
    /// <param name="seconds">Since the last update. The machine reads no clock: transitions with a duration count these.</param>
    public void Update(float seconds = 0)
    {
        if (!Enabled || CurrentState == null)
            return;
        CurrentState.ActionUpdate?.Invoke();
        (FirstUpdate, timeInState) = (false, timeInState + seconds);
        if (transitions.Find(Holds) is not { } fired)
            return;

        if (IsDebug)
            Log.Info($"FSM {FSMName} : {CurrentState.Name} -> {fired.ActionStateEnd.Name}");
        CurrentState.ActionExit?.Invoke();
        (PreviousState, CurrentState, FirstUpdate, timeInState) = (fired.ActionStateStart, fired.ActionStateEnd, true, 0);
        OnStateChanged?.Invoke();
        CurrentState?.ActionEnter?.Invoke();
    }

    /// <summary>Forgets states and transitions, but not where it is.</summary>
    public void Reset() => (states, transitions) = ([], []);

    bool Holds(Transition way) => (way.ActionStateStart == null ? way.ActionStateEnd != CurrentState : way.ActionStateStart == CurrentState)
        && (way.Condition?.Invoke() ?? timeInState >= way.TransitionDuration);

    Transition Add(Transition transition)
    {
        transitions.Add(transition);
        return transition;
    }
}
