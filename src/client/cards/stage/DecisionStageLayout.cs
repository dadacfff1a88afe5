/*
 * Builds the object tree of a decision stage and chooses which part of the vineyard picture lies
 * behind its scene. AddDecisionStage stacks head, scene and deal from the top down and hands the
 * pieces to a new DecisionStage. That component calls Cut when it enters and when its size
 * changes, since the cut depends on the width. AddMover fills the right end of the head, which its
 * caller empties first.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static Vineyard.Client.Cards.DecisionStage;

namespace Vineyard.Client.Cards;

/// <summary>The cut of the vineyard on which a scene stands: hills for buildings and people, land for fields, earth for crush pad and cellar.</summary>
public enum Ground { None, Hills, Land, LandAndEarth, Edge, Earth }

public static class DecisionStageLayout
{
    const float Top = 38, Height = HeadHeight + SceneHeight + DealHeight, Edge = 4;
    static readonly Vector2 Mat = new(818, 476);

    /// <summary>A stage in the middle of a parent that fills the window. It is away until it enters.</summary>
    /// <param name="wide">As wide as the window.</param>
    public static DecisionStage AddDecisionStage(this IElement parent, string name, Ground ground, bool wide = false)
    {
        const float margin = 12;
        // The stage is placed from the middle of its parent, so the distance from the top edge is
        // turned into one from the middle.
        var top = Top - Sizes.Canvas.Y / 2;
        var root = parent.Object.Add(name);
        if (wide)
            root.Across(margin, top, margin, Height, fromDown: 0.5f);
        else
            root.At(-Width / 2, top, Width, Height, from: 0.5f, fromDown: 0.5f);
        var back = root.Add("Back").Fill();
        back.Add<DrawnOnce>();
        back.AddSheet("Sheet").Fill().Shadows = Shadows.Decision;
        var window = back.Add("Ground").Across(Edge, HeadHeight, Edge, SceneHeight);
        window.Add(new Clip { Radius = 6 });
        var land = window.AddImage("Land").Fill();
        window.AddBox("Grain", Color.Clear, 0).Fill().Grained(0.45f);
        return root.Add(new DecisionStage
        {
            Land = land,
            Ground = ground,
            Title = Still("Head", 0, HeadHeight, from: 0),
            Foot = Still("Deal", HeadHeight + SceneHeight, DealHeight, from: 0.5f),
            Scene = root.Add("Scene").Across(0, HeadHeight, 0, SceneHeight),
            Right = Still("Aside", 0, HeadHeight, from: 1),
            Corner = root.Add("Corner").Across(Width / 2, 0, 0, HeadHeight),
            Tweener = root.AddRise(),
        });

        // Their things keep to one end or to the middle when a wide stage follows the window.
        SceneObject Still(string part, float y, float height, float from) =>
            root.Add(part).At(-Width * from, y, Width, height, from).With(o => o.Add<DrawnOnce>());
    }

    internal static void Cut(Image land, Ground ground, float width)
    {
        // The picture is enlarged at least 1.25 times, and more once the stage is wider than
        // 1022.5, so that it still spans the whole width.
        var filling = Math.Max(1.25f, width / Mat.X);
        // Left and top are measured on the enlarged picture. Hills and Land follow the width and
        // stay centred; the other grounds keep a fixed scale and corner.
        var (scale, left, top) = ground switch
        {
            Ground.Hills        => (filling,        Centred(filling),        40f),
            Ground.Land         => (filling * 1.2f, Centred(filling * 1.2f), 140),
            Ground.LandAndEarth => (1,              100,                     128),
            Ground.Edge         => (1.27f,          200,                     322),
            _                   => (1.66f,          330,                     500),
        };
        // Part is given in fractions of the enlarged picture. Hills at a width of 613.3: the size
        // is 1022.5 by 595 and left is 204.6, so the part runs from 0.204 to 0.796 across and from
        // 0.067 to 0.531 down. Edge comes off both sides because the window is that much narrower
        // than the stage.
        var size = Mat * scale;
        land.Picture = ground == Ground.None ? null : Pictures.Get("scenes/mat");
        (land.Fit, land.Part) = (PictureFit.Stretch, new((left + Edge) / size.X, top / size.Y, (left + width - Edge) / size.X, (top + SceneHeight) / size.Y));

        float Centred(float by) => (Mat.X * by - width) / 2;
    }

    internal static void AddMover(SceneObject head, Player player)
    {
        var colour = ShownGame.ColourOf(player.Id);
        // Ends 12 short of the right edge and starts 6 above the head.
        var awning = head.AddAwning("Mover", colour).At(Width - 176, -6, 164, 22);
        awning.AddName(Literal(player.Name), colour, 12, left: 42);
        awning.AddFace("Face", player.ImageUrl, colour, 38).CentredAt(18, 16, 38, 38);
    }
}
