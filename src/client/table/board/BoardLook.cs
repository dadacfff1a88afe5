using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The measures and small pieces that the parts of the board share.</summary>
static class BoardLook
{
    /// <summary>Where the places stand on the canvas of 16:9.</summary>
    public const float Left = 182.5f, Top = 101, Width = 613.3f, Pitch = 155.3f;
    /// <summary>What would be put down by a click floats over its place.</summary>
    public const float Floats = 4, GhostOpacity = 0.78f;

    public static SeasonLight LightOf(Season season) => season switch
    {
        Season.Spring => SeasonLight.Spring,
        Season.Summer => SeasonLight.Summer,
        Season.Fall   => SeasonLight.Autumn,
        _             => SeasonLight.Winter,
    };

    public static Words NameOf(Season season) => Term(season == Season.Fall ? "Autumn" : season.ToString());
    public static string IconOf(Season season) => season == Season.Fall ? "autumn" : season.ToString().ToLowerInvariant();

    /// <summary>Something that is gained. Coins and points carry their number.</summary>
    public static Image AddGift(this IElement parent, string name, string icon, float size, int number = 1) => icon switch
    {
        "coin"          => parent.AddCoin(name, number, size),
        "victory-point" => parent.AddRosette(name, number, size * 1.1f),
        _               => parent.AddIcon(name, icon).Sized(size, size),
    };

    /// <summary>A gift as a token that can lie on any ground.</summary>
    public static SceneObject AddBonus(this IElement parent, string name, string icon, float size)
    {
        var token = parent.Object.Add(name).Sized(size, size);
        var itself = icon is "coin" or "victory-point";
        token.Add<DrawnOnce>();
        if (icon != "victory-point")
            token.AddBox("Disc", Palette.Paper, line: itself ? null : Palette.Ink, lineWidth: size * 0.055f).Fill().Shadows = Shadows.Token;
        var gift = token.AddGift("Gift", icon, size * (itself ? 1.08f : 0.8f));
        gift.Centred(gift.Object.Width, gift.Object.Height);
        return token;
    }

    /// <summary>A rooster whose feet stand at a place.</summary>
    public static Image AddRooster(this IElement parent, string name, float x, float y, float size) =>
        parent.AddImage(name).At(x - size * 0.53f, y - size * 0.95f, size, size);

    /// <summary>Gives a rooster a player's colour. For the empty id it isn't there.</summary>
    public static void ShowRooster(this Image rooster, Guid player)
    {
        rooster.Object.DestroyAllChildren();
        rooster.Picture = null;
        if (player == Guid.Empty)
            return;
        var (colour, size) = (ShownGame.ColourOf(player), rooster.Object.Width);
        rooster.Picture = Pictures.Get("players/rooster", colour.Slots);
        rooster.AddEmblem(colour).CentredAt(size * 0.5f, size * 0.6f, size * 0.3f, size * 0.3f);
    }

    public static Shape AddTimber(this IElement parent, string name, float radius) => parent.AddBox(name, Palette.TimberFill, radius, Palette.Ink, Stroke.Ink);

    public static Shape AddLock(this IElement parent, float size) =>
        parent.AddBox("Lock", Palette.Ink2).With(disc => disc.AddIcon("Sign", "lock", Palette.Paper).Fill(size * 0.2f));

    /// <summary>The round button at the upper right corner of what is only looked at.</summary>
    public static Button AddClose(this IElement sheet, Action close) =>
        sheet.AddRoundButton("Close", "close").CentredAt(-5, 5, 28, 28, from: 1).OnClick(close);

    /// <summary>Has an element enter and exit where it stands.</summary>
    public static qvPanelTweener AddFade(this IElement element, float time) =>
        element.Object.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, time).State("Exit", _ => { }, time).BeginAt("Exit");

    /// <summary>Covers the window behind a small panel, which a click on it closes.</summary>
    public static SceneObject AddClickAway(this IElement parent, Color color, Action close) =>
        parent.AddShape("Blocker", color).Fill().OnClick(close).With(button => button.Colors = StateColors.None).Object;

    /// <summary>A plain ground for a stage's scene.</summary>
    internal static SceneObject AddSceneGround(this IElement scene, string name = "Ground")
    {
        var ground = scene.Object.Add(name).Fill(4, 0, 4, 0);
        ground.Add<DrawnOnce>();
        ground.Add(new Clip { Radius = 6 });
        return ground;
    }
}
