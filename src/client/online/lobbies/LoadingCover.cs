namespace Vineyard.Client.Online;

/// <summary>Keeps pointer and keys from a page while it waits for the server. A quick answer passes unseen.</summary>
public sealed class LoadingCover(SceneObject page, SceneObject wheel) : Component
{
    const double Unnoticed = 0.25;

    double since;

    public bool Shown
    {
        get => Object.Active;
        set
        {
            Object.Active = value;
            since = Stage.Clock.Time;
            if (!value) Show(false);
        }
    }

    protected override void Tick() => Show(Stage.Clock.Time > since + Unnoticed);

    void Show(bool waiting)
    {
        wheel.Active = waiting;
        page.Faded(waiting ? 0.6f : 1);
    }
}
