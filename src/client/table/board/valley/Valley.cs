using korvo.Logic.QLN;
using SkiaSharp;

namespace Vineyard.Client.Table;

/// <summary>The land behind the board. The sun stands over the season that is played, and the others lie in the evening.</summary>
public sealed class Valley : Component
{
    /// <summary>The share of the pictures' height in which the sky can be seen.</summary>
    internal const float SkyShare = 0.2f;
    const float PictureWidth = 1300, SunHeight = 44, SunSize = 300, Beyond = 1200, Setting = 660, Night = 0.35f;
    // A large turning picture is expensive to draw without a graphics card, so the sun turns slowly and in small steps.
    const float SunTurn = 2 * Times.SunTurn, StepsPerSecond = 15;

    static readonly float[] SunOverBaseBoard = [215, 315, 489, 644];

    bool extended;
    /// <summary>Where the sun stands, and where the light begins and ends, all from the middle of the window.</summary>
    Vector3 light;
    /// <summary>How much darker the evening of a year is than the dusk over a season.</summary>
    float night;
    Tween? travel;

    public required Image Sky { private get; init; }
    public required Image Sun { private get; init; }
    public required Image Land { private get; init; }
    public required SceneObject Dusk { private get; init; }

    public void Init(bool extended)
    {
        this.extended = extended;
        var name = extended ? "scenes/valley-extended" : "scenes/valley-standard";
        (Sky.Picture, Land.Picture) = (Pictures.Get(name + "-sky"), Pictures.Get(name + "-land"));
        OnSizeChanged();
    }

    public void Light(Season season, float time)
    {
        var (i, middle) = ((int)season, Sizes.Canvas.X / 2);
        var from = BoardLook.Left - 4 + BoardLook.Pitch * i - middle;
        var wanted = extended
            ? new Vector3(from + BoardLook.Pitch / 2, i == 0 ? -Beyond : from, i == 3 ? Beyond : from + BoardLook.Pitch)
            : new Vector3(SunOverBaseBoard[i] - middle, i == 3 ? 0 : -Beyond, i == 3 ? Beyond : 0);
        travel?.Stop();
        night = 0;
        Sun.Picture = Pictures.Get(season == Season.Winter ? "scenes/sun-winter" : "scenes/sun");
        if (time > 0)
            travel = Tween(time).To(() => light, Show, wanted);
        else
            Show(wanted);
    }

    /// <summary>The sun sets at the right, and the dusk follows it.</summary>
    public void Darken(float time)
    {
        travel?.Stop();
        travel = Tween(time).To(() => light, Show, new(Setting, Beyond, Beyond)).Each(done => night = Night * done);
    }

    /// <summary>The next sun rises at the left.</summary>
    public void ForgetYesterday()
    {
        travel?.Stop();
        night = 0;
        Show(new(-Setting, -Beyond, -Beyond));
    }

    /// <summary>
    /// Shows the upper part of a picture of the valley. Its seasons stay under their places: a wider window shows more, a higher one stretches it.
    /// </summary>
    internal static void Cut(Image layer, float width, float share)
    {
        var half = Math.Min(1, width / PictureWidth) / 2;
        (layer.Fit, layer.Part) = (PictureFit.Stretch, new(0.5f - half, 0, 0.5f + half, share));
    }

    /// <summary>Two plain areas and their soft edges: a gradient over the whole window would take five times as long.</summary>
    internal void DrawDusk(Painter painter)
    {
        var (from, to) = (painter.Size.X / 2 + light.Y, painter.Size.X / 2 + light.Z);
        Band(float.MinValue, from - 24, from + 6);
        Band(float.MaxValue, to + 24, to - 6);
        using var shade = painter.Paint(Palette.Dusk.WithAlpha(night));
        if (night > 0)
            painter.Canvas.DrawRect(new SKRect(-Beyond, 0, 3 * Beyond, painter.Size.Y), shade);

        void Band(float outside, float dark, float clear)
        {
            using var paint = painter.Paint(Palette.Dusk);
            paint.IsAntialias = false;
            painter.Canvas.DrawRect(new SKRect(Math.Clamp(outside, -Beyond, 3 * Beyond), 0, dark, painter.Size.Y).Standardized, paint);
            using var edge = SKShader.CreateLinearGradient(
                new(dark, 0), new(clear, 0), [Palette.Dusk.WithAlpha(1).ToSkia(), Palette.Dusk.WithAlpha(0).ToSkia()], SKShaderTileMode.Clamp);
            paint.Shader = edge;
            painter.Canvas.DrawRect(new SKRect(dark, 0, clear, painter.Size.Y).Standardized, paint);
        }
    }

    protected override void Tick()
    {
        if (Rotate.HighQuality)
            Sun.Object.Angle = -(float)(Math.Floor(Stage.Clock.DecorTime * StepsPerSecond) / StepsPerSecond / SunTurn % 1 * 360);
    }

    protected override void OnSizeChanged()
    {
        Cut(Sky, Object.Width, SkyShare);
        Cut(Land, Object.Width, 1);
        Show(light);
    }

    void Show(Vector3 value)
    {
        light = value;
        Sun.CentredAt(light.X, SunHeight * Object.Height / Sizes.Canvas.Y, SunSize, SunSize, from: 0.5f);
        Dusk.Touch();
    }
}

static class ValleyLayout
{
    public static Valley AddValley(this IElement parent)
    {
        var root = parent.Object.Add("Valley").Fill();
        var heavens = root.Add("Heavens").Fill();
        heavens.AnchorMin = new(0, 1 - Valley.SkyShare);
        heavens.Add<Clip>();
        var (sky, sun, land) = (heavens.AddImage("Sky").Fill(), heavens.AddImage("Daystar"), root.AddImage("Land").Fill());
        root.AddShape("Grain", Color.Clear).Grained(0.4f).Fill();
        var dusk = root.Add("Dusk").Fill();
        var valley = root.Add(new Valley { Sky = sky, Sun = sun, Land = land, Dusk = dusk });
        dusk.Add(new Drawing(valley.DrawDusk));
        return valley;
    }
}
