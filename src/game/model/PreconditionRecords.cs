/*
 * Holds the tests that can guard a step as plain data; no test is carried out here. Each sealed
 * class passes its own PreconditionType to the PreconditionBase constructor and adds the settings
 * that its test needs, so a reader can choose by Type and then cast to the matching class. Steps
 * keep these records in QLNActionBase.Preconditions, a list that a clone of a step shares with its
 * source. Whoever builds a record fills its fields at once, because a later write shows in every
 * step that holds it.
 */
namespace korvo.Logic.QLN;

/// <summary>One test that guards a step. Like the steps, the records are shared by all who hold them.</summary>
public class PreconditionBase
{
    /// <summary>
    /// Has to agree with the class of the record: a MinLiraPrecondition whose Type was changed to
    /// MinScore would be cast to the wrong class by code that goes by Type.
    /// </summary>
    public PreconditionType Type;
    public bool Unblocked;                  // a failing test skips the step instead of breaking the rules
    public ActionSpaceType FromActionSpace = ActionSpaceType.NONE;

    /// <summary>
    /// Leaves Type at 0, which is CanPlayQueen and not a neutral value, so a caller of this
    /// constructor has to set Type itself.
    /// </summary>
    public PreconditionBase() { }

    /// <summary>
    /// The sealed classes come through here, which ties each of them to one Type from the moment it
    /// exists.
    /// </summary>
    protected PreconditionBase(PreconditionType type) => Type = type;
}

// What a player owns.

public sealed class MinLiraPrecondition() : PreconditionBase(PreconditionType.MinLira) { public int Amount; }
public sealed class MinScorePrecondition() : PreconditionBase(PreconditionType.MinScore) { public int Amount; }
public sealed class MinResidualPrecondition() : PreconditionBase(PreconditionType.MinResidual) { public int Amount; }
public sealed class HasMinWorkersPrecondition() : PreconditionBase(PreconditionType.HasMinWorkers) { public int Amount; }
public sealed class HasCrushedPrecondition() : PreconditionBase(PreconditionType.HasCrushed) { public int Amount; }
public sealed class HasWinePrecondition() : PreconditionBase(PreconditionType.HasWine) { public int MinValue, MinCount; }
public sealed class HasStarPrecondition() : PreconditionBase(PreconditionType.HasStar);

public sealed class HasStructurePrecondition() : PreconditionBase(PreconditionType.HasStructure)
{
    /// <summary>
    /// False by default, so a record that sets neither this nor StructureCard asks about a
    /// StructureType.
    /// </summary>
    public bool IsCard;                     // tests StructureCard instead of StructureType
    public StructureType StructureType;
    /// <summary>
    /// Has a meaning only with IsCard set. Left alone it is 0, which is the id S_Surveyor, so
    /// IsCard and this field are set together.
    /// </summary>
    public SpecificCardType StructureCard;
}

// Cards.

public sealed class DiscardPilesHaveCardsPrecondition() : PreconditionBase(PreconditionType.DiscardPilesHaveCards) { public int NumberOfPiles; }
public sealed class CanPlaySeasonalVisitorPrecondition() : PreconditionBase(PreconditionType.CanPlaySeasonalVisitor) { public CardType CardType; }
public sealed class CanPlayQueenPrecondition() : PreconditionBase(PreconditionType.CanPlayQueen);

public sealed class HasCardTypePrecondition() : PreconditionBase(PreconditionType.HasCardType)
{
    public CardType CardType;
    /// <summary>
    /// NONE has to be written out: the default of the enum is 0, the id S_Surveyor, and a record
    /// without an exception would then name that card as one.
    /// </summary>
    public SpecificCardType NotSpecificCardType = SpecificCardType.NONE;
    public int Amount;
}

public sealed class HasMinCardsPrecondition() : PreconditionBase(PreconditionType.HasMinCards)
{
    public int Amount;
    public CardType CardType;
    /// <summary>
    /// Starts at NONE for the same reason as in HasCardTypePrecondition, since id 0 is a real card.
    /// </summary>
    public SpecificCardType NotSpecificCardType = SpecificCardType.NONE;
}

// Buildings.

public sealed class CanBuildAnyStructurePrecondition() : PreconditionBase(PreconditionType.CanBuildAnyStructure) { public int Discount, MaxValue; }
public sealed class CanBuildThenPlantPrecondition() : PreconditionBase(PreconditionType.CanBuildThenPlant) { public int Discount; }
public sealed class CanBuildOrPlantPrecondition() : PreconditionBase(PreconditionType.CanBuildOrPlant);
public sealed class CanUpgradeCellarPrecondition() : PreconditionBase(PreconditionType.CanUpgradeCellar) { public int Discount; }
public sealed class HasSpaceForStructureCardPrecondition() : PreconditionBase(PreconditionType.HasSpaceForStructureCard);
public sealed class CanDestroyStructureCardPrecondition() : PreconditionBase(PreconditionType.CanDestroyStructureCard);

public sealed class CanBuildSpecificStructurePrecondition() : PreconditionBase(PreconditionType.CanBuildSpecificStructure)
{
    public int Discount;
    public StructureType StructureType;
    public bool IsStructureCard;            // tests StructureCard instead of StructureType
    /// <summary>
    /// Holds the card object itself, where HasStructurePrecondition holds only a card id. It stays
    /// null when the test is about a StructureType.
    /// </summary>
    public StructureCard? StructureCard;
}

// Fields, grapes and wine.

public sealed class CanHarvestPrecondition() : PreconditionBase(PreconditionType.CanHarvest);
public sealed class CanHarvestOrMakeWinePrecondition() : PreconditionBase(PreconditionType.CanHarvestOrMakeWine);
public sealed class CanSwitchVinesPrecondition() : PreconditionBase(PreconditionType.CanSwitchVines);
public sealed class CanUprootPrecondition() : PreconditionBase(PreconditionType.CanUproot) { public int Amount; }
public sealed class CanBuySellFieldPrecondition() : PreconditionBase(PreconditionType.CanBuySellField);
public sealed class CanSellGrapePrecondition() : PreconditionBase(PreconditionType.CanSellGrape);
public sealed class CanSellGrapeBuySellFieldPrecondition() : PreconditionBase(PreconditionType.CanSellGrapeBuySellField);
public sealed class CanTradeOneForOnePrecondition() : PreconditionBase(PreconditionType.CanTradeOneForOne);

public sealed class CanPlantSpecificVinePrecondition() : PreconditionBase(PreconditionType.CanPlantSpecificVine)
{
    public bool IgnoreFieldValue, IgnorePrerequisites, WillHaveTrellis, WillHaveIrrigation;
    /// <summary>
    /// Null until the builder sets it; the null! only silences the compiler, so a record made
    /// without a card fails when the card is first used.
    /// </summary>
    public VineCard VineCard = null!;
}

public sealed class CanPlantAnyVinePrecondition() : PreconditionBase(PreconditionType.CanPlantAnyVine)
{
    /// <summary>
    /// The same four switches as in CanPlantSpecificVinePrecondition, but with no common base
    /// class, so a new switch for planting has to be added to both.
    /// </summary>
    public bool IgnoreFieldValue, IgnorePrerequisites, WillHaveTrellis, WillHaveIrrigation;
}

public sealed class CanMakeWinePrecondition() : PreconditionBase(PreconditionType.CanMakeWine)
{
    public bool IgnoreCellar;
    public int MinValue;
    public WineType MustBeType = WineType.Any;
}

public sealed class CanFulfilSpecificOrderPrecondition() : PreconditionBase(PreconditionType.CanFulfilSpecificOrder)
{
    public bool freeAgeStep;                // one wine may fall short by one value
    public bool IgnoreTypes;
    public OrderCard Order = null!;
}

public sealed class CanFulfilAnyOrderPrecondition() : PreconditionBase(PreconditionType.CanFulfilAnyOrder)
{
    public bool IgnoreTypes;
    /// <summary>
    /// Carries the same meaning as in CanFulfilSpecificOrderPrecondition: with it, a wine of value
    /// 4 could serve where 5 is asked.
    /// </summary>
    public bool freeAgeStep;
}

// Workers and spaces.

public sealed class HasAvailableWorkerPrecondition() : PreconditionBase(PreconditionType.HasAvailableWorker);
public sealed class CanTrainPrecondition() : PreconditionBase(PreconditionType.CanTrain) { public int Discount; }

public sealed class HasRetrievableWorkerPrecondition() : PreconditionBase(PreconditionType.HasRetrievableWorker)
{
    public int Amount;
    public bool GrandeOnly;
    public bool thisSeasonAndNormalOnly;
}

public sealed class CanDoActionSpaceAfterRetrievingPrecondition() : PreconditionBase(PreconditionType.CanDoActionSpaceAfterRetrieving)
{
    /// <summary>
    /// A reference to a space object and not its ActionSpaceType, so the record is bound to that
    /// one object and must be given it before use.
    /// </summary>
    public ActionSpace actionSpace = null!;
    public int actionSpaceWorkerIndex;      // below 0: beyond the ordinary slots
}

/// <summary>
/// The Type is called CanDoActionSpaceAfterPayingLira, without the word Bonus, so a search for one
/// name does not find the other.
/// </summary>
public sealed class CanDoBonusActionAfterPayingLiraPrecondition() : PreconditionBase(PreconditionType.CanDoActionSpaceAfterPayingLira)
{
    public ActionSpace actionSpace = null!;
    public int actionSpaceWorkerIndex;      // below 0: beyond the ordinary slots
    public int amount;
    public bool fullAction;                 // the slot's whole step instead of its bonus alone
}

// Seasons and alternatives.

public sealed class IsOrIsNotSeasonPrecondition() : PreconditionBase(PreconditionType.IsOrIsNotSeason)
{
    public Season Season;
    public bool IsNot;
}

public sealed class LogicalOrPrecondition() : PreconditionBase(PreconditionType.LogicalOr)
{
    /// <summary>
    /// The entries are full records with their own Type and settings, and one of them may be
    /// another LogicalOrPrecondition, so tests can nest. Null until set.
    /// </summary>
    public List<PreconditionBase> ListOfPreconditions = null!;
}
