using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using static korvo.Logic.QLN.StructureType;

namespace Vineyard.Client.Decisions;

/// <summary>What a building would cost a player, and what stands in the way.</summary>
public sealed record BuildOffer(int Cost, int Price, bool GivesPoint, Words WhyNot);

/// <summary>The eight buildings. What is built stands on the grass; all else lies on a plate with its price. A strip below tells of the chosen one.</summary>
public sealed class BuildingPlates
{
    const float Width = 139, Height = 103;

    static readonly StructureType[] Order = [Trellis, Yoke, Irrigation, Cottage, Windmill, TastingRoom, MediumCellar, LargeCellar];

    readonly Dictionary<StructureType, (SceneObject Built, Choosable Plate)> places = [];
    readonly SceneObject strip;

    public BuildingPlates(SceneObject scene)
    {
        foreach (var (i, building) in Order.Index())
        {
            var (x, y) = (14 + i % 4 * 148.8f, 10 + i / 4 * 113);
            var built = scene.Add($"Built{building}").At(x, y, Width, Height);
            built.Add<DrawnOnce>();
            var plate = scene.AddChoicePlate(building.ToString()).At(x, y, Width, Height);
            plate.Clicked += () => Pressed?.Invoke(building);
            places[building] = (built, plate);
        }
        scene.AddBox("Strip", Palette.Paper, 9).At(14, 240, DecisionStage.Width - 28, 29).Shadows = Shadows.Plate;
        strip = scene.Add("Info").At(14, 240, DecisionStage.Width - 28, 29);
    }

    public event Action<StructureType>? Pressed;

    /// <param name="markOf">How a building is marked that nothing stands in the way of.</param>
    public void Show(Player player, Func<StructureType, BuildOffer> offerOf, Func<StructureType, Mark> markOf)
    {
        foreach (var (building, (built, plate)) in places)
        {
            var stands = player.Buildings[(int)building];
            built.Hidden(!stands);
            plate.Faded(1).Hidden(stands);
            if (stands)
                DrawBuilt(building);
            else
                Draw(plate, building, offerOf(building), markOf(building));
        }
    }

    /// <summary>The strip: a name, and what the thing does.</summary>
    public void Tell(Words name, Words info = default)
    {
        strip.DestroyAllChildren();
        var words = info.IsEmpty ? name : Markup("<b>") + name + Markup("</b>   ") + info;
        strip.AddText("Words", words, Lettering.BuildingText, info.IsEmpty ? Palette.TextSoft : Palette.Text).Fill(8, 1.5f, 8, 1.5f).Fitted().Balanced = true;
    }

    /// <summary>The plate fades, and the building stays.</summary>
    public void Raise(StructureType building, float seconds)
    {
        var (built, plate) = places[building];
        DrawBuilt(building);
        built.Active = true;
        GameScope.Tween(seconds).Opacity(plate.Object, 0);
    }

    void DrawBuilt(StructureType building)
    {
        var built = places[building].Built;
        if (built.Children.Count > 0)
            return;
        built.AddImage("Picture", "buildings/" + building).At(Width / 2 - 44, 8, 88, 68);
        built.AddChip(Term("Build/Done", Term(building + "_Title")), Tone.Note, Width / 2, 89, "confirm");
    }

    /// <returns>How high it has become.</returns>
    static float AddReason(SceneObject plate, Words why)
    {
        const float margin = 5;
        var row = plate.AddPieces("Why", Width / 2, 0, Align.Middle, 0, Pieces.Tag(why, Tone.Shut, widest: Width - 2 * margin));
        var height = row.Find<LayoutElement>("Tag").PreferredHeight ?? 0;
        row.AnchoredPosition -= new Vector2(0, Height - margin - height / 2);
        return height;
    }

    static void Draw(Choosable plate, StructureType building, BuildOffer offer, Mark mark)
    {
        var (content, shut) = (plate.Content, !offer.WhyNot.IsEmpty);
        plate.Mark = shut ? Mark.Shut : mark;
        content.DestroyAllChildren();
        plate.Over.DestroyAllChildren();

        // Name and picture give way to a reason, which keeps to its plate.
        var why = shut ? AddReason(plate.Over, offer.WhyNot) : 0;
        plate.Over.Add("Words").Add(new FittedWords(() => Draw(plate, building, offer, mark)));
        plate.Over.AddLine("Name", Term(building + "_Title"), Lettering.PlateName, Width / 2, 89 - why,
            Width - 12, Align.Middle, shut ? Palette.TextSoft : Palette.Text);
        content.AddImage("Picture", "buildings/" + building).At(Width / 2 - 36, 8, 88, Math.Min(68, 78 - why));
        content.AddCoin("Price", offer.Price, 29).CentredAt(19, 19, 29, 29);
        if (offer.Price < offer.Cost)
            content.AddOldPrice(offer.Cost).CentredAt(19, 45, 19, 19);
        if (offer.GivesPoint)
            content.AddRosette("Point", 1, 26).CentredAt(Width - 16, 62 - why, 26, 26);       // clear of the name
    }
}
