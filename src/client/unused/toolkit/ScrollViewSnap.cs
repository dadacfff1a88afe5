namespace Vineyard.Client.Toolkit;

/// <summary>Makes pages of the scroll view on its object: after a drag the nearest page slides into place, a flick turns one page.</summary>
public sealed class ScrollViewSnap : Component, IBeginDrag, IEndDrag
{
    const float Arrived = 1e-4f;

    float[] points = [0];
    float? target;
    int startPage;

    public int Screens { get; init; } = 1;
    /// <summary>Share of the way that is done in a second.</summary>
    public float SnapSpeed { get; init; } = 10;
    /// <summary>A release at more units a second is a flick.</summary>
    public float InertiaCutoffMagnitude { get; init; } = 100;

    ScrollView View => Object.Get<ScrollView>()!;

    /// <summary>The pages lie side by side where the view scrolls across, else below each other.</summary>
    float Position
    {
        get => View.Horizontal ? View.HorizontalPosition : View.VerticalPosition;
        set
        {
            if (View.Horizontal)
                View.HorizontalPosition = value;
            else
                View.VerticalPosition = value;
        }
    }

    /// <summary>Where each page stands, 0 to 1.</summary>
    public IReadOnlyList<float> Points => points;

    public void UpdateScreens(int screens) =>
        points = screens < 2 ? [0] : [.. Enumerable.Range(0, screens).Select(i => i / (screens - 1f))];

    public static int FindNearest(float position, IReadOnlyList<float> points) =>
        points.Count == 0 ? 0 : Enumerable.Range(0, points.Count).MinBy(i => Math.Abs(points[i] - position));

    public void BeginDrag(PointerEvent e) => (startPage, target) = (FindNearest(Position, points), null);

    public void EndDrag(PointerEvent e)
    {
        var (position, velocity) = (Position, View.Horizontal ? View.Velocity.X : View.Velocity.Y);
        var page = FindNearest(position, points);
        if (page == startPage && View.Velocity.Length() > InertiaCutoffMagnitude)
            page += velocity < 0 ? 1 : velocity > 1 ? -1 : 0;
        if (position is <= 0 or >= 1)
            return;
        target = points[Math.Clamp(page, 0, points.Length - 1)];
        View.Velocity = Vector2.Zero;       // it would pull against the page
    }

    protected override void Start()
    {
        UpdateScreens(Screens);
        if (View.Horizontal)
            Position = 0;
    }

    protected override void Tick()
    {
        if (target is not { } page)
            return;
        Position = float.Lerp(Position, page, Math.Min(1, SnapSpeed * Stage.Clock.Delta));
        if (Math.Abs(Position - page) > Arrived)
            return;
        Position = page;
        target = null;
    }
}
