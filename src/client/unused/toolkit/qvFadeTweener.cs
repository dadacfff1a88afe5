namespace Vineyard.Client.Toolkit;

/// <summary>A named opacity.</summary>
public sealed record qvFadeData(string TransitionName, float Alpha, float TransitionTime, Ease EaseType)
    : TransitionState(TransitionName, TransitionTime, EaseType)
{
    public override void Apply(SceneObject o) => o.GetOrAdd<CanvasGroup>().Opacity = Alpha;
    public override void Move(SceneObject o, Tween tween) => tween.Opacity(o, Alpha);
}

/// <summary>Fades an element by the names of its states. It neither hides nor deactivates anything.</summary>
public sealed class qvFadeTweener : Tweener
{
    public qvFadeTweener State(string name, float alpha, float time = 0.5f, Ease ease = Ease.QuadInOut)
    {
        Add(new qvFadeData(name, alpha, time, ease));
        return this;
    }

    /// <summary>The state in which the scene begins.</summary>
    public qvFadeTweener BeginAt(string name)
    {
        Begin(name);
        return this;
    }
}
