/*
 * Builds the region map in both sizes, along with the signs drawn on it. AddRegionMap makes the
 * stage, the small map in the column and the large one in the stage's scene, hands them to a new
 * InfluenceMapManager and then attaches the clicks. Both maps are laid out in the units of
 * Region.MapSize times their own scale, so outlines, middles and corners of regions serve for
 * both. The other public methods make stars, flags, counts and keys for whoever draws the signs.
 */
using Vineyard.Client.Cards;
using static Vineyard.Client.Cards.DecisionStage;

namespace Vineyard.Client.Table;

static class MapLayout
{
    const float SmallScale = 157 / 104f, LargeScale = 3.36f;
    /// <summary>
    /// The total against which AddStarsLeft shows the stars in stock: two left read "2/6".
    /// </summary>
    const int AllStars = 6;

    public static void AddRegionMap(this SceneObject board, IElement column, IElement bar, SceneObject decisions)
    {
        var root = board.Add("RegionMap").Fill();
        var sheet = root.AddDecisionStage("Regions", Ground.None);
        var (small, large) = (AddSmallMap(column), AddLargeMap(sheet.Scene));
        var details = sheet.AddFlatPill("Details", Term("Region/Details")).At(Width - 172, 6, 146, 24);
        // The close button goes through InfluenceMapManager.Instance, because map is not assigned
        // until this initializer is done.
        var map = root.Add(new InfluenceMapManager
        {
            SmallMap = small,
            LargeMap = large,
            Sheet = sheet,
            Details = sheet.Scene.Add("DetailsPage").Fill().With(page => page.Add<DrawnOnce>()).Hidden(),
            DetailsButton = details,
            Close = sheet.AddClose(() => InfluenceMapManager.Instance.StopLooking()).Object,
            ViewBoard = ViewBoardButton.AddTo(bar, "MapViewBoard"),
            Shelves = (root, decisions),
        });
        small.OnClick(map.OnMapClicked).Colors = StateColors.None;
        details.Clicked += map.OnDetailsClicked;
        large.Arrow!.Clicked += map.OnArrowClicked;
        // Buttons are made from Region.All in order, so the position here is the region's index
        // throughout the manager.
        foreach (var (i, region) in large.Buttons.Index())
            region.Clicked += () => map.OnRegionClicked(i);
        sheet.Object.Add(new KeyboardPanel { Open = true });
        sheet.Object.Add(new Modal { Cancel = map.StopLooking, IsOpen = () => map.State == FocusState.Large, PassesKeys = true });
        // A stage in Full has no Cancel, unlike the one for looking, and counts as open only while
        // it is shown, so one that was set aside does not block the table.
        sheet.Object.Add(new Modal { IsOpen = () => map.State == FocusState.Full && sheet.Shown, PassesKeys = true });
    }

    /// <summary>A star in a player's colour, flat and with a number in it where it has one.</summary>
    public static IElement AddStar(this IElement parent, string name, PlayerColour colour, float size, int number = 0)
    {
        // Zero means no number: the ready image will do. With a number the star is drawn as a
        // path, so that the digit fits inside.
        if (number == 0)
            return parent.AddImage(name, "players/star", colour.Slots).Sized(size, size);
        // Ten points, 36 degrees apart, take turns between the tips and the notches, starting
        // straight up. At size 25 the centre is (12.5, 13.25), the first tip (12.5, 2.25) and the
        // first notch about (16.4, 7.9). The centre lies below the middle because a star reaches
        // further up than down.
        var points = Enumerable.Range(0, 10).Select(i => (Turn: i * MathF.PI / 5, Reach: size * (i % 2 == 0 ? 0.44f : 0.264f)))
            .Select(point => (X: size / 2 + point.Reach * MathF.Sin(point.Turn), Y: size * 0.53f - point.Reach * MathF.Cos(point.Turn)))
            .Select(point => FormattableString.Invariant($"{point.X} {point.Y}"));
        var star = parent.AddBox(name, colour.Base, 0, Palette.Ink, size * 0.055f).Sized(size, size);
        star.Path = $"M{string.Join('L', points)}Z";
        star.AddText("Number", number, Lettering.Number(size * 0.44f), colour.TextOn).Fill(0, size * 0.06f, 0, 0).Wraps = false;
        return star;
    }

    /// <summary>The sign of who alone has the most stars.</summary>
    public static SceneObject AddFlag(this IElement parent, PlayerColour colour, float scale)
    {
        var flag = parent.Object.Add("Leader").Sized(16 * scale, 18 * scale);
        flag.AddStroke("Pole", $"M{3 * scale} 0V{18 * scale}", Palette.Ink, 1.5f * scale);
        flag.AddBox("Cloth", colour.Base, 1.5f, Palette.Ink).At(3 * scale, 0, 12 * scale, 10.5f * scale)
            .AddEmblem(colour).Centred(7.5f * scale, 7.5f * scale);
        return flag;
    }

    public static Shape AddRivalCount(this IElement parent, int stars) => parent.AddBox("Rival", Palette.Paper, line: Palette.Ink).Sized(16, 16)
        .With(disc => disc.AddText("Number", stars, Lettering.RowNumber).Fill().Wraps = false);

    public static void AddKey(SceneObject key, PlayerColour colour, bool leaders)
    {
        // The third line needs 24 more, taken at the top: 184 + 80 and 208 + 56 both end at 264.
        var paper = key.AddPanel("Paper").At(490, leaders ? 184 : 208, 108, leaders ? 80 : 56);
        AddLine(paper.AddStar("Star", colour, 25, 1), "Region/YourStars", 0);
        AddLine(paper.AddRivalCount(1), "Region/BestRival", 1);
        if (leaders)
            AddLine(paper.AddFlag(colour, 1.1f), "Region/Leader", 2);

        void AddLine(IElement sign, string term, int line)
        {
            // Signs keep their own size and are centred on their line, at 16, 40 and 64.
            sign.CentredAt(16, 16 + 24 * line, sign.Object.Width, sign.Object.Height);
            paper.AddLine("Meaning", Term(term), Lettering.PlaceRule, 32, 16 + 24 * line, 72);
        }
    }

    public static void AddStarsLeft(SceneObject key, PlayerColour colour, int left)
    {
        // Measured from the lower edge: 21 up and 17 tall leaves 4 below.
        var pill = key.AddBox("StarsLeft", Palette.Paper).At(4, -21, 46, 17, fromDown: 1);
        pill.Shadows = Shadows.Token;
        pill.AddStar("Star", colour, 16).CentredAt(10, 8, 16, 16);
        pill.AddLine("Count", Literal($"{left}/{AllStars}"), Lettering.CountSmall, 19, 8.5f, 25);
    }

    static MapView AddSmallMap(IElement column)
    {
        var size = Region.MapSize * SmallScale;
        var holder = column.Object.Add("SmallMap").At(-167, 43, size.X, size.Y, from: 1);
        holder.Add(new KeyboardPanel { Open = true, Priority = -2 });
        // Hidden from the start; SetState shows it where the game has room for a map at rest.
        var root = holder.AddShape("Map", Color.Clear).Fill().WithTooltip(Term("Board/Map")).Hidden().Object;
        root.Add(new FocusRing { Radius = Radius.Panel, Distance = 6 });
        var still = root.Add("Still").Fill();
        still.Add<DrawnOnce>();
        still.AddPanel("Paper").Fill(-2);
        var sea = still.Add("Sea").Fill();
        sea.Add(new Clip { Radius = 6 });
        sea.Add<DrawnOnce>();       // the signs change with every star, the land never
        sea.AddImage("Sea", "map/Sea").Fill();
        return root.Add(new MapView(SmallScale, large: false) { Land = AddLand(sea).Fill(), Signs = still.Add("Signs").Fill(),
            Key = still.Add("Key").Fill() });
    }

    static MapView AddLargeMap(SceneObject scene)
    {
        var (size, root) = (Region.MapSize * LargeScale, scene.Add("Map").Fill());
        var sea = root.AddSceneGround("Sea");
        // The height follows from the width by the proportions of the map, so the image is not
        // stretched.
        sea.AddImage("Sea", "map/Sea").At(-4, -150, Width, Width * Region.MapSize.Y / Region.MapSize.X);
        // Land and regions need the same rectangle, or buttons and signs would lie beside the land
        // they belong to. Its upper edge is 3 above the scene.
        var land = AddLand(sea).CentredAt(0, size.Y / 2 - 3, size.X, size.Y, from: 0.5f);
        var regions = root.Add("Regions").CentredAt(0, size.Y / 2 - 3, size.X, size.Y, from: 0.5f);
        var buttons = regions.Add("Buttons").Fill();
        var signs = regions.Add("Signs").Fill();
        signs.Add<DrawnOnce>();
        var arrow = regions.AddShape("Arrow", Palette.Gold).Hidden();
        (arrow.Path, arrow.Line, arrow.LineWidth) = ("M2 8H20V2L35 12L20 22V16H2Z", Palette.Ink, 1.5f);
        arrow.Object.Add<FocusRing>();
        return root.Add(new MapView(LargeScale, large: true)
        {
            Land = land,
            Signs = signs,
            Key = root.Add("Key").Fill(),
            Buttons = [.. Region.All.Select(region => AddButton(buttons, region))],
            Arrow = arrow.Object.Add<Button>(),
        });
    }

    static SceneObject AddLand(SceneObject parent) => parent.Add("Land", land =>
    {
        foreach (var region in Region.All)
            land.AddImage(region.Name, "map/" + region.Name).Fill();
    });

    /// <summary>
    /// The root is a box of 20 around the region's middle, while outline and tick are placed
    /// relative to it.
    /// </summary>
    static RegionButton AddButton(SceneObject parent, Region region)
    {
        const float half = 10;
        var middle = region.Middle * LargeScale;
        var root = parent.Add(region.Name).CentredAt(middle.X, middle.Y, 2 * half, 2 * half);
        // Moves the border back to the corner of the map, so that the outline can keep its map
        // units and is only scaled. With the middle at (100, 200) the root starts at (90, 190) and
        // the border at (-90, -190) within it, which is the map's origin. The pivot in the upper
        // left corner keeps that point still when scaling.
        var border = root.Add("Border").With(o => o.Pivot = new(0, 1)).At(half - middle.X, half - middle.Y, Region.MapSize.X, Region.MapSize.Y)
            .Scaled(LargeScale);
        var (area, edge) = (border.AddShape("Area", Color.Clear).Fill(), border.AddBox("Edge", Color.Clear).Fill());
        area.Path = edge.Path = region.Outline;
        // Relative to the middle, so adding half gives the place inside the root.
        var corner = region.Corner * LargeScale - middle;
        var tick = root.AddTick(21).CentredAt(half + corner.X, half + corner.Y, 21, 21).Hidden();
        return root.Add(new RegionButton(area, edge, tick.Object) { Colors = StateColors.None, Interactable = false });
    }
}
