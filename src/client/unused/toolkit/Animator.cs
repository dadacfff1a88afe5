namespace Vineyard.Client.Toolkit;

/// <summary>Lets its object pulse while something is expected or under way.</summary>
public sealed class Animator(float amplitude = 1.2f) : Component
{
    readonly Pulsate pulse = new(amplitude) { Enabled = false };

    public bool Animating { get => pulse.Enabled; set => pulse.Enabled = value; }

    protected override void Wake() => Object.Add(pulse);
    protected override void OnDestroy() => pulse.Destroy();
}

/// <summary>Keeps its object still on phones.</summary>
public sealed class DestroyAnimatorOnMobile : Component
{
    protected override void Wake()
    {
        if (!PlatformHelper.OnDesktop())
            Object.Get<Animator>()?.Destroy();
    }
}

/// <summary>Destroys its object when the <see cref="Animator"/> on it has moved for the length of its animation.</summary>
public sealed class DestroyAnimator(float length) : Component
{
    protected override void Tick()
    {
        if (Object.Get<Animator>() is not { Animating: true })
            return;
        Enabled = false;
        Stage.After(length, Object.Destroy);
    }
}
