namespace korvo.Logic.QLN;

// Buildings, cellars and structure cards.

public sealed class DestroyStructureAction() : QLNActionBase(ActionType.DestroyStructure);

public sealed class BuildStructureAction() : QLNActionBase(ActionType.BuildStructure)
{
    public int Discount;
    public int MaxValue;                    // greatest price allowed; 0 or less: no limit
    public bool IsBlackSmith;               // a point for a structure that costs 5 or 6
}

public sealed class BuildSpecificStructureAction() : QLNActionBase(ActionType.BuildSpecificStructure)
{
    public StructureType StructureType;
    public int Discount;
    public bool Free;
}

public sealed class UpgradeCellarAction() : QLNActionBase(ActionType.UpgradeCellar)
{
    public int Discount;
}

public sealed class ChooseStructureCardLocationAction() : QLNActionBase(ActionType.ChooseStructureCardLocation)
{
    public StructureCard StructureCard = null!;
}
