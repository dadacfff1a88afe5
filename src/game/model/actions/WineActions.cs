namespace korvo.Logic.QLN;

// Grapes, wine, the cellar's ageing, sales and orders.

public sealed class AgeWinesAction() : QLNActionBase(ActionType.AgeWines);
public sealed class AgeCrushedAction() : QLNActionBase(ActionType.AgeCrushed);

public sealed class MakeWineAction() : QLNActionBase(ActionType.MakeWine)
{
    public bool Supervisor;                 // a point for each sparkling wine
    public int MinValue;
    public bool IgnoreCellar;
    public bool Bottler;                    // a point for each kind of wine
    public bool[]? BottlerMade;             // the kinds already rewarded, noted while the step runs
    public WineType MustBeType = WineType.Any;
}

public sealed class EarnWineAction() : QLNActionBase(ActionType.EarnWine)
{
    public int Value;
    public WineType WineType;
}

public sealed class DiscardWineAction() : QLNActionBase(ActionType.DiscardWine)
{
    public int Value;
    public int MinValue;
    public WineType WineType;
    public bool Taster;                     // two points when no cellar then holds a wine as valuable
}

public sealed class EarnCrushedAction() : QLNActionBase(ActionType.EarnCrushed)
{
    public int Value;
    public CrushedType CrushedType;         // Any: the player chooses
}

public sealed class DiscardCrushedAction() : QLNActionBase(ActionType.DiscardCrushed)
{
    public int Amount;
    public List<int>? Values;               // grapes fixed in advance, together with their kinds; none: ask
    public List<CrushedType>? CrushedTypes;
    public int MinValue;
}

public sealed class AgeOneWineAction() : QLNActionBase(ActionType.AgeOneWine)
{
    public WineType wineType = WineType.Any; // a wine fixed in advance; Any, or no value: ask
    public int wineValue;
    public int times;
}

public sealed class AgeSpecificWinesAction() : QLNActionBase(ActionType.AgeSpecificWines)
{
    public int MaxCount;
}

public sealed class SellGrapesAction() : QLNActionBase(ActionType.SellGrapes)
{
    public List<int>? RedGrapes;
    public List<int>? WhiteGrapes;
}

public sealed class SellWineTokenAction() : QLNActionBase(ActionType.SellWineToken)
{
    public WineType WineType;
    public int Value;
}

public sealed class FillOrderAction() : QLNActionBase(ActionType.FillOrder)
{
    public bool IgnoreTypes;                // any kind of wine stands for any other
    public OrderCard? SpecificOrder;        // none: any order in hand
}
