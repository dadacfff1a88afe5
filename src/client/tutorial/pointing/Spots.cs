using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using static Vineyard.Client.Tutorial.Show;
using static Vineyard.Client.Tutorial.Side;
using static Vineyard.Client.Tutorial.Spot;

namespace Vineyard.Client.Tutorial;

/// <summary>The things of the table that lessons point at.</summary>
static class Spots
{
    public static readonly Spot
        Workers        = PicturesOf(Find("Own/Crew")),
        Coins          = Find("Own/Coins"),
        Points         = Find("Own/Points", Below),
        Income         = Find("Own/Income", Below),
        StartingPlayer = Find("Own/first-player", Below),
        Unfolded       = Find("Unfolded/Sheet"),
        Sun            = Find("Bar/Sun", Right),
        Undo           = Find("Bar/Undo"),
        Pass           = Find("Bar/Pass", Above),
        MenuButton     = Find("MenuButton", Right),
        InfoButton     = Find("InfoButton", Below),
        PlanButton     = Find("PlanButton", Below),
        ParentsButton  = Find("ParentsButton", Below),
        Chart          = Find("WakeUp/Chart"),
        SmallMap       = Find("SmallMap"),
        StarsLeft      = Find("SmallMap/StarsLeft"),
        LargeMap       = Find("Regions/Back"),
        AllFields      = Find("Mat/Field0", Below) + Find("Mat/Field1") + Find("Mat/Field2"),
        CrushPad       = Find("Mat/CrushPad", Above),
        Cards          = new("Hand", () => Hand.Cards.Select(card => card.Object)),
        // What lies open on the table and is being talked about: no bubble covers it.
        Sheets         = Where("Stages", o => o.Get<DecisionStage>() is { Shown: true })
                           + Find("ActionDetails/Sheet") + Find("WorkerSelector/Bubble") + Find("Plan/Mat");

    /// <summary>The pictures on a surface that is wider than they are.</summary>
    static Spot PicturesOf(Spot surface) =>
        surface with { Elements = () => surface.Elements().SelectMany(all => all!.Children).Where(picture => picture.Get<Image>() != null) };

    public static Spot Place(ActionSpaceType type, Side side = Right) => new($"{type}", () => [Board.GetAction(type)?.Object], side);

    public static Spot InHand(SpecificCardType id, Side side) =>
        new($"{id}", () => Hand.Cards.Where(card => card.SpecificType == id).Select(card => card.Object), side);

    /// <summary>A grape or wine on the plan, by its kind and value.</summary>
    public static Spot Bead(string kind, int value, Side side = Around) => Find($"Mat/{kind} {value}", side);

    /// <summary>A time of the large wake-up chart, from 1.</summary>
    public static Spot Time(int time, Side side) => Find($"Chart/Row{time - 1}/Sign", side);

    /// <summary>The post of a time, with the rooster and the name of who gets up then.</summary>
    public static Spot Sleeper(int time) => Find($"Chart/Row{time - 1}/Post") + Find($"Chart/Row{time - 1}/Rooster");

    public static Spot Rule(string row) => Find($"Lesson rules/{row}");

    public static Spot Structure(int place) => Find($"Own/Structure{place}", Above);
}
