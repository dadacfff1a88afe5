namespace Vineyard.Client.Menus;

/// <summary>The valley behind the menu, in the morning: the sun turns, the clouds travel. It steps back into a haze while a panel lies over it.</summary>
public sealed class MenuScenery : Component
{
    const float Haze = 1.6f;
    // A large turning picture is expensive to draw without a graphics card, so this one turns slowly and in small steps.
    const float SunTurn = 2 * Times.SunTurn, StepsPerSecond = 15;

    public static readonly Vector2 PictureSize = new(1300, 550);

    /// <summary>To be read ahead.</summary>
    public static readonly string[] PictureNames =
    [
        "menus/night", "scenes/menu-land", "scenes/menu-sky", "scenes/menu-fence", "scenes/menu-ribbon", "scenes/sun",
        "tokens/cloud-1", "tokens/cloud-2", "tokens/cloud-3", "grain",
    ];

    SceneObject? haze;

    /// <summary>Holds the sun and the clouds.</summary>
    public required SceneObject Heavens { private get; init; }
    public required SceneObject Sun { private get; init; }
    public required IReadOnlyList<CloudScroller> Clouds { private get; init; }

    protected override void Tick()
    {
        if (!Rotate.HighQuality || haze.Exists())
            return;
        var time = (float)Math.Floor(Stage.Clock.DecorTime * StepsPerSecond) / StepsPerSecond;
        Sun.Angle = -time / SunTurn * 360;
        foreach (var cloud in Clouds)
            cloud.Drift(time);
    }

    public void SetHazy(bool hazy)
    {
        if (hazy == haze.Exists())
            return;
        var time = qvPanelTweener.FastPanelSwitching ? 0 : Times.Medium;
        if (hazy)
        {
            haze = Object.AddBackdrop("Haze", Haze, Color.Clear).Faded(0).Object;
            Tween(time).Opacity(haze, 1);
        }
        else
        {
            var gone = haze!;
            haze = null;
            Tween(time).Opacity(gone, 0).OnComplete(gone.Destroy);
        }
    }

    protected override void OnSizeChanged()
    {
        // The land covers any window, and the sun stays behind its hills.
        Heavens.Scale = Math.Max(Object.Width / PictureSize.X, Object.Height / PictureSize.Y);
        Heavens.Centred(Object.Width / Heavens.Scale, PictureSize.Y);
    }
}
