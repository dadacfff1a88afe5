/*
 * Builds the parts that banners over the table are made of. AddBanner covers the table, with a
 * blurred veil or an outdoor scene, and lays a band of landscape across the middle; its Content
 * takes what the banner shows. AddFence sets the players side by side on such a content, and
 * counts on it being as high as the band, since rails, posts and seats are placed by Height.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

public static class GameOverlaysLayout
{
    internal const float Height = 246;
    /// <summary>
    /// From the middle of one seat to the next; seats are 136 wide, which leaves 18 between them.
    /// </summary>
    const float Edge = 5, Pitch = 154;

    public static GameOverlaysManager AddGameOverlays(this IElement parent) => parent.Object.Add("Overlays").Fill().Add<GameOverlaysManager>();

    /// <summary>The table blurred, and on it a band of the valley that opens from its middle.</summary>
    /// <param name="indoors">The parlour hides the table, so the valley lies behind the band.</param>
    internal static (SceneObject Banner, SceneObject Behind, SceneObject Band, SceneObject Content) AddBanner(this SceneObject parent, bool indoors)
    {
        var banner = parent.Add("Banner").Fill();
        var behind = banner.Add("Behind").Fill();
        if (indoors)
            behind.AddOutdoors();
        else
            behind.AddBackdrop("Veil").CatchesPointer = true;
        banner.AddWayToTheMenu("BannerMenu");
        // Anchored to both sides at half height, the band follows the width of the banner and
        // keeps its own height around the middle.
        var band = banner.Add("Band");
        (band.AnchorMin, band.AnchorMax, band.SizeDelta) = (new(0, 0.5f), new(1, 0.5f), new(0, Height));
        band.Add<Clip>();

        var width = parent.Width;
        // The land has a fixed size around the middle, so a band that changes its height uncovers
        // or clips the picture and doesn't squeeze it.
        var land = band.Add("Land").Centred(width, Height);
        land.Add<DrawnOnce>();
        land.Add<Clip>();
        Valley.Cut(land.AddImage("Sky", "scenes/valley-extended-sky").At(0, 0, width, 550 * Valley.SkyShare), width, Valley.SkyShare);
        land.AddImage("Sun", "scenes/sun").CentredAt(0, 70, 300, 300, from: 0.5f);
        // The whole picture counts as 550 high, of which the band shows 246, a share of about
        // 0.45.
        Valley.Cut(land.AddImage("Hills", "scenes/valley-extended-land").At(0, 0, width, Height), width, Height / 550);
        land.AddShape("Upper edge", Palette.Paper).At(0, 0, width, Edge);
        land.AddShape("Lower edge", Palette.Paper).At(0, Height - Edge, width, Edge);
        return (banner, behind, band, band.Add("Content").Centred(width, Height));
    }

    static void AddOutdoors(this SceneObject banner)
    {
        var (width, outdoors) = (banner.Width, banner.Add("Outdoors").Fill());
        // Sky and land have to come from the same valley, so both names are built from this one.
        var valley = GameHolder.Game.HasOption(LorvaneOptions.ExtendedBoard) ? "scenes/valley-extended" : "scenes/valley-standard";
        outdoors.Add<DrawnOnce>();
        Valley.Cut(outdoors.AddImage("Sky", valley + "-sky").At(0, 0, width, banner.Height * Valley.SkyShare), width, Valley.SkyShare);
        Valley.Cut(outdoors.AddImage("Land", valley + "-land").Fill(), width, 1);
        // Catches the pointer as the backdrop does in the other case, so that presses don't reach
        // the table.
        outdoors.AddShape("Veil", Palette.Veil).Fill().CatchesPointer = true;
    }

    /// <summary>Each player behind a post of the fence.</summary>
    internal static SceneObject[] AddFence(this SceneObject content, (Player Player, PlayerColour Colour)[] players)
    {
        // The rails reach beyond the content by Edge on both sides, which puts their outlined ends
        // outside the band's clip.
        foreach (var y in new[] { 173, 201 })
            content.AddWood("Rail").At(-Edge, y, content.Width + 2 * Edge, 9);
        return [.. players.Select((seat, i) =>
        {
            // Spreads the seats evenly around the middle: three stand at -154, 0 and 154, two at
            // -77 and 77. Dividing by 2f keeps the half that an even number needs.
            var x = (i - (players.Length - 1) / 2f) * Pitch;
            // The post is 246 - 145 - 5 = 96 high and so ends where the lower edge of the band
            // begins.
            content.AddWood("Post").At(x - 11, 145, 22, Height - 145 - Edge, from: 0.5f);
            var stand = content.Add($"Seat{i}").At(x - 68, 0, 136, Height, from: 0.5f);
            stand.Add<DrawnOnce>();
            stand.AddFace("Face", seat.Player.ImageUrl, seat.Colour, 116).CentredAt(68, 97, 116, 116);
            stand.AddAwning("Awning", seat.Colour, hang: 11).At(0, 151, 136, 30)
                .AddName(Literal(seat.Player.Name), seat.Colour, 17, align: Align.Middle);
            return stand;
        })];
    }

    static Shape AddWood(this SceneObject parent, string name) =>
        parent.AddShape(name, Fill.Down(Palette.WoodLight, Palette.Wood)).With(wood => (wood.Line, wood.LineWidth) = (Palette.Ink, Stroke.Ink));
}
