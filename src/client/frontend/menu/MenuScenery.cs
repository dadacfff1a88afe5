namespace Vineyard.Client.Frontend;

/// <summary>The valley behind the menu, in the morning: the sun turns, the clouds travel. It steps back into a haze while a panel lies over it.</summary>
public sealed class MenuScenery : Component
{
    const float Haze = 1.6f, CloudTime = 90, CloudRoom = 200;
    // A large turning picture is dear to draw without a graphics card, so this one turns slowly and in small steps.
    const float SunTurn = 2 * Times.SunTurn, StepsPerSecond = 15;

    public static readonly Vector2 PictureSize = new(1300, 550);

    /// <summary>To be read ahead.</summary>
    public static readonly string[] PictureNames =
        ["menus/night", "scenes/menu-land", "scenes/menu-sky", "scenes/menu-fence", "scenes/menu-ribbon", "scenes/sun", "tokens/cloud-1", "tokens/cloud-2", "tokens/cloud-3", "grain"];

    readonly List<(SceneObject Cloud, float Start)> clouds = [];
    SceneObject valley = null!, heavens = null!, sun = null!;
    SceneObject? haze;

    protected override void Wake()
    {
        valley = Object.Add("Valley").Fill();
        AddLayer("Sky", "menu-sky");
        heavens = valley.Add("Heavens");
        var aboveTheHills = heavens.Add("Dawn").At(-410, 0, 441, 225, from: 0.5f);
        aboveTheHills.Add<Clip>();
        sun = aboveTheHills.AddImage("Sun", "scenes/sun").At(0, -24.5f, 441, 441).Object;
        AddCloud(1, 55, 40, 124, 46);
        AddCloud(2, 609, 12, 158, 60);
        AddCloud(3, 826, 92, 102, 42);
        AddLayer("Land", "menu-land");
        QualityManager.Instance.Add(valley.AddShape("Grain", Color.Clear).Grained(0.6f).Fill());
    }

    protected override void Tick()
    {
        if (!Rotate.HighQuality || haze.Exists()) return;
        var time = (float)Math.Floor(Stage.Clock.DecorTime * StepsPerSecond) / StepsPerSecond;
        sun.Angle = -time / SunTurn * 360;
        var way = heavens.Width + 2 * CloudRoom;
        foreach (var (cloud, start) in clouds)
            cloud.AnchoredPosition = cloud.AnchoredPosition with { X = (start + CloudRoom + time / CloudTime * way) % way - CloudRoom };
    }

    public void SetHazy(bool hazy)
    {
        if (hazy == haze.Exists()) return;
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
        heavens.Scale = Math.Max(Object.Width / PictureSize.X, Object.Height / PictureSize.Y);
        heavens.Centred(Object.Width / heavens.Scale, PictureSize.Y);
    }

    void AddLayer(string name, string picture) => valley.AddImage(name, "scenes/" + picture).Fill().Fit = PictureFit.Cover;

    void AddCloud(int number, float x, float y, float width, float height)
    {
        var cloud = heavens.AddImage("Cloud " + number, "tokens/cloud-" + number).At(x, y, width, height).Object;
        clouds.Add((cloud, cloud.AnchoredPosition.X));
    }
}
