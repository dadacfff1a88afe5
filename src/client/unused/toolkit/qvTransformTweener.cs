namespace Vineyard.Client.Toolkit;

/// <summary>A named place, turn and size in space. What is drawn is the place and the turn in the plane.</summary>
public sealed record qvTransformData(string TransitionName, float TransitionTime, Ease EaseType) : TransitionState(TransitionName, TransitionTime, EaseType)
{
    public Vector3 LocalPosition { get; init; }
    public Quaternion LocalRotation { get; init; } = Quaternion.Identity;
    public Vector3 LocalScale { get; init; } = Vector3.One;

    public override void Apply(SceneObject o) => (o.LocalPosition, o.LocalRotation, o.LocalScale) = (LocalPosition, LocalRotation, LocalScale);
    public override void Move(SceneObject o, Tween tween) => tween.LocalPosition(o, LocalPosition).Rotation(o, LocalRotation).Scale(o, LocalScale);
}

/// <summary>Moves pieces of the scene by the names of their states. A new transition first completes the running one.</summary>
public sealed class qvTransformTweener : Tweener
{
    public qvTransformTweener State(qvTransformData state)
    {
        Add(state);
        return this;
    }

    /// <summary>The state in which the scene begins. With "Exit" the piece is inactive after the first frame.</summary>
    public qvTransformTweener BeginAt(string name)
    {
        Begin(name);
        return this;
    }

    /// <summary>Moves to a state even if the piece is there or on its way.</summary>
    public void ForceTransition(string transitionname, Action? onComplete = null)
    {
        if (HasTransition(transitionname))
            MoveTo(transitionname, onComplete);
    }

    protected override bool CompletesOnCancel => true;

    protected override void Start()
    {
        if (CurrentTransition == "Exit")
            Object.Active = false;
    }

    protected override void Starting(string transitionname)
    {
        if (IsEnter(transitionname))
            Object.Active = true;
    }

    protected override void Arrived(string transitionname)
    {
        if (IsExit(transitionname) && IsExit(CurrentTransition))
            Object.Active = false;     // unless it has jumped elsewhere
    }
}
