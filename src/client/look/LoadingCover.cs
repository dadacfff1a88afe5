namespace Vineyard.Client.Look;

/// <summary>Keeps the pointer from a page while it waits for the server. A quick answer passes unseen.</summary>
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
            if (!value)
                Show(false);
        }
    }

    /// <summary>Over a desk, with the wheel in its main column.</summary>
    /// <param name="page">What grows pale meanwhile.</param>
    public static LoadingCover AddTo(SceneObject desk, SceneObject page)
    {
        var cover = desk.AddShape("Loading", Color.Clear).Fill().Hidden().Object;
        return cover.Add(new LoadingCover(page, cover.Add("Column").InMainColumn().AddWaiting().Centred(58, 58).Hidden().Object));
    }

    protected override void Tick() => Show(Stage.Clock.Time > since + Unnoticed);

    void Show(bool waiting)
    {
        wheel.Active = waiting;
        page.Faded(waiting ? 0.6f : 1);
    }
}
