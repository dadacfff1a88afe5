/*
 * Builds the scene objects of one place, on the board or in a player's yard, and hands them over
 * as a BoardAction. AddPlace calls Build, which adds the picture, the covers, the click areas, the
 * pads and last the info sheet. A null season light marks a yard place, and the helpers branch on
 * it; yard places also change their layout at widths of 60 and 70. The class keeps no state: what
 * must change later is reached through PlaceParts, Pad and BoardAction. Dusk, frame, lit pads and
 * info start hidden or transparent.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

public static class BoardActionLayout
{
    /// <summary>A place in its own size, not yet put anywhere.</summary>
    public static BoardAction AddPlace(this IElement parent, Place place, PlaceShape shape)
    {
        BoardAction? action = null;
        // The lambda has to run before Add returns, since the next line hands out what it
        // assigned.
        parent.Object.Add(place.Name, root => action = Build(root.Sized(shape.Size.X, shape.Size.Y), place, shape));
        return action!;
    }

    static BoardAction Build(SceneObject root, Place place, PlaceShape shape)
    {
        // A null light stands for "in the yard" from here on, so it must stay null for those
        // places and set for the others.
        var (light, radius) = place.InYard ? (null, 5) : (BoardLook.LightOf(place.Season), Radius.Place);
        // Nothing under Picture is handed to PlaceParts, so whatever must change later belongs
        // beside it, directly under root.
        var still = root.Add("Picture").Fill();
        still.Add<DrawnOnce>();
        if (light == null)
            AddYardPicture(still, place, shape.Size.X);
        else
            AddPicture(still, place, shape, light);
        var dusk = root.AddBox("Dusk", Palette.Dusk, radius).Fill().Faded(0);
        var frame = root.AddBox("Frame", Color.Clear, radius + 1, Palette.Usable, light == null ? Stroke.Usable : Stroke.Chosen).Fill(light == null ? 0 : -1);
        var pallor = root.AddBox("Pallor", Palette.Pallor, radius).Fill().Faded(0);
        if (light != null)
            AddTitle(root, place, shape, light);
        // Stays null on yard places up to 70 wide; there AddInfo writes the title on the info
        // sheet instead.
        var yardTitle = light == null && shape.Size.X > 70
            ? root.AddText("Title", place.Title, Lettering.PlaceSmall).CentredAt(shape.Size.X - 23, 10, 40, 20) : null;

        // Must exist before the details button and the pads, which take it as their CornerOf.
        var area = root.AddWorkerButton("Place", radius).Fill();
        var details = root.AddShape("Details", Color.Clear).Fill().WithTooltip(place.ShortRule).Object
            .Add(new Button { Colors = StateColors.None, CornerOf = area });
        details.Object.Add(new FocusRing { Radius = radius });
        var sign = root.AddBox("DetailsSign", Palette.Paper, line: Palette.Line).At(-16, 3, 13, 13, from: 1).Hidden();
        sign.AddIcon("Sign", "info").Fill(1);
        var crowd = root.Add("Crowd").Fill();
        // Three pads match the slots 0 to 2 that Offer tries; a yard place has just slot 0.
        var pads = Enumerable.Range(0, light == null ? 1 : 3).Select(slot => root.AddPad($"Slot{slot}", shape, light, area)).ToArray();
        // A yard pad moves right to clear the icon: at width 80 it stands at x = 60, at 66 at x =
        // 51, and at 60 or less in the middle.
        if (light == null)
            pads[0].At(shape.Size.X > 60 ? shape.Size.X - (shape.Size.X > 70 ? 20 : 15) : shape.Size.X / 2, shape.Foot, 0, 0);
        // The pad has no size, so 8 and -4 count from its middle and the badge moves along with
        // it.
        var count = pads[0].AddBox("Count", Palette.Paper, line: Palette.Ink).CentredAt(8, -4, 12, 12).Hidden();
        count.AddText("Number", default, Lettering.PlaceBadge).Fill().Wraps = false;

        // Grounds are found by the name "Ground" that AddPad gives them, so both must change
        // together.
        var parts = new PlaceParts
        {
            Shape = shape,
            Light = light,
            Grounds = [.. pads.Select(pad => pad.Object.Find<Shape>("Ground"))],
            Dusk = dusk.Object.Get<CanvasGroup>()!,
            Pallor = pallor.Object.Get<CanvasGroup>()!,
            Frame = frame.Hidden().Object,
            DetailsSign = sign.Object,
            Crowd = crowd,
            GhostBeside = root.Add("Ghost").Faded(BoardLook.GhostOpacity).Add(new Standing(shape.BesideScale)),
            Badges = root.Add("Badges").Fill(),
            Count = count,
            YardTitle = yardTitle,
            TutorialHighlight = AddLessonLine(root, radius),
        };
        parts.ShadePads(dusk: false);
        // AddInfo runs last, after crowd, pads and badges, because its paper has to cover the
        // workers.
        return root.Add(new BoardAction { Place = place, Slots = pads, GrandeArea = area, Details = details, Info = AddInfo(root, place, shape),
            Parts = parts });
    }

    // Paper alone can't be seen in the snow.
    static SceneObject AddLessonLine(SceneObject root, float radius)
    {
        // The edge is a child of the line, so showing or hiding the returned object covers both.
        var line = root.AddBox("TutorialHighlight", Color.Clear, radius + 2, Palette.Paper, 3).Fill(-1).Hidden();
        line.AddBox("Edge", Color.Clear, radius + 3, Palette.WineRed, Stroke.Usable).Fill(-1.6f);
        return line.Object;
    }

    static void AddPicture(SceneObject still, Place place, PlaceShape shape, SeasonLight light)
    {
        still.AddBox("Paper", Palette.Paper, Radius.Place).Fill().Shadows = Shadows.Place(light);
        // The window is inset by the paper edge and the art grows back by as much, so the picture
        // keeps the full size of the place and only its rim is clipped.
        var window = still.Add("Window").Fill(Stroke.PaperEdge);
        window.Add(new Clip { Radius = Radius.Place - 1 });
        window.AddImage("Art", (shape == PlaceShape.Extended ? "spaces/extended/" : "spaces/") + place.Name).Fill(-Stroke.PaperEdge).Fit = PictureFit.Stretch;
        window.AddBox("Grain", Color.Clear, 0).Fill().Grained(0.4f);
    }

    static void AddTitle(SceneObject root, Place place, PlaceShape shape, SeasonLight light)
    {
        var (letters, top, width) = shape == PlaceShape.Extended ? (Lettering.Place, 3.5f, 98) : (Lettering.PlaceLarge, 5, 84);
        var title = root.AddText("Title", place.Title, letters, light.Deep.Mix(Palette.Ink, 0.7f)).At(7, top, width, 26);
        (title.Align, title.AlignDown) = (Align.Start, Align.Start);
    }

    static void AddYardPicture(SceneObject still, Place place, float width)
    {
        still.AddBox("Paper", Palette.FlatButton, 5, Palette.Line).Fill();
        // On narrow places a coin sits at x = 13 rather than in the middle, which leaves room for
        // the structure card centred at x = 29.
        var (x, y, size) = width > 70 ? (17, 19, 22) : (place.Icon == "coin" ? 13 : width / 2, 12.5f, 18);
        (place.Icon == "coin" ? still.AddCoin("Icon", 1, size) : still.AddIcon("Icon", place.Icon)).CentredAt(x, y, size, size);
        if (place.Type == ActionSpaceType.Gain1CoinOrStructureCard)
            still.AddIcon("Card", "structure").CentredAt(29, y, 17, 17);
    }

    /// <summary>
    /// On the board the sheet starts 26 or 48 down, so the title above it can still be read.
    /// </summary>
    static CanvasGroup AddInfo(SceneObject root, Place place, PlaceShape shape)
    {
        var info = root.Add("Info").Fill().Faded(0);
        info.Add<DrawnOnce>();
        if (place.InYard)
        {
            info.AddBox("Paper", Palette.Paper, 5, Palette.Line).Fill();
            // A wide yard place already shows its title, so the sheet gives the rule; a narrow one
            // has no title, so the sheet names it.
            info.AddText("Rule", shape.Size.X > 70 ? place.ShortRule : place.Title, Lettering.PlaceNote).Fill(2).Balanced = true;
        }
        else
        {
            // It hides the workers to their last edge.
            var note = info.AddBox("Paper", Palette.Paper, Radius.Place - 1).Fill(1, shape == PlaceShape.Extended ? 26 : 48, 1, 1);
            note.AddText("Rule", place.ShortRule, Lettering.PlaceRule).Fill(7).Balanced = true;
        }
        return info.Get<CanvasGroup>()!;
    }

    static WorkerButton AddWorkerButton(this SceneObject parent, string name, float radius, Selectable? on = null)
    {
        var area = parent.AddBox(name, Color.Clear, 0).Object;
        area.Add(new FocusRing { Radius = radius });
        // Starts shut, so a new place takes no worker; Pad.Open opens the button of a pad.
        return area.Add(new WorkerButton { Interactable = false, CornerOf = on });
    }

    /// <summary>The pad's object is the point in its middle.</summary>
    static Pad AddPad(this SceneObject place, string name, PlaceShape shape, SeasonLight? light, WorkerButton area)
    {
        var root = place.Add(name).Sized(0, 0);
        // The width counts for clicks too: Pad.Show makes the button as wide as the ground.
        var (width, height) = light != null ? (28, 12.8f) : (shape.Size.X > 70 ? 28 : 22, 9.2f);
        var ground = Ellipse("Ground", Palette.Sand, Palette.Line, 1);
        if (light != null)
            ground.Shadows = [new(0, 0.9f, 0, light.Deep.WithAlpha(0.35f))];
        // Has the same size as the ground, so it covers it exactly when Pad.Open fades it in.
        var lit = Ellipse("Lit", Palette.FreeSlot, Palette.Usable, Stroke.Usable).Faded(0);
        lit.Shadows = Shadows.GlowPad;
        return root.Add(new Pad
        {
            Ground = ground,
            Lit = lit.Object.Get<CanvasGroup>()!,
            Standing = root.Add("Worker").At(0, 2, 0, 0).Add(new Standing(shape.WorkerScale)),
            Ghost = root.Add("Ghost").At(0, -BoardLook.Floats, 0, 0).Faded(BoardLook.GhostOpacity).Add(new Standing(shape.WorkerScale)),
            Button = root.AddWorkerButton("Spot", 8, area),
            BonusHeight = shape.BonusHeight,
        });

        Shape Ellipse(string part, Color fill, Color line, float lineWidth) =>
            root.AddBox(part, fill, 0, line, lineWidth).CentredAt(0, 0, width, height).With(pad => pad.Ellipse = true);
    }
}
