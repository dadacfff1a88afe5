/*
 * Supplies the vocabulary from which the effects of cards are put together as trees. Some words
 * make a step, others a condition, and If, Then, Optional, Anonymous and Choose join them. All of
 * these but Choose change the action they are given and return that same object, so a chain goes
 * on describing its first step, and an action put into two trees would be shared by both. Once a
 * visitor's tree is complete, Sign replaces each Unsigned with NONE.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN;

/// <summary>The words in which cards and spaces are written. Each call makes new records.</summary>
public static partial class GameComponentController
{
    const CardType AnyCard = CardType.Any;
    const CardType Vine = CardType.VineCard;
    const CardType Order = CardType.OrderCard;
    const CardType SummerVisitor = CardType.SummerVisitorCard;
    const CardType WinterVisitor = CardType.WinterVisitorCard;
    const CardType AnyVisitor = CardType.AnyVisitor;
    const CardType Structure = CardType.StructureCard;

    // A discount that no price exceeds.
    const int Free = 99;

    // Stands in FromCard of an anonymous step until its card is signed.
    const SpecificCardType Unsigned = (SpecificCardType)(-1);

    // How steps go together

    static QLNActionBase If(this QLNActionBase action, params ReadOnlySpan<PreconditionBase> preconditions)
    {
        // Adds to the conditions already there, so a second If on the same step keeps those of the
        // first.
        action.Preconditions.AddRange(preconditions);
        return action;
    }

    static QLNActionBase Then(this QLNActionBase action, params ReadOnlySpan<QLNActionBase> followUps)
    {
        // Then(a, b) hangs both steps from this action, side by side, whereas Then(a.Then(b))
        // hangs b from a.
        action.FollowUpActions.AddRange(followUps);
        return action;
    }

    static QLNActionBase Optional(QLNActionBase action)
    {
        action.Optional = true;
        return action;
    }

    /// <summary>A step that doesn't name the card it comes from.</summary>
    static QLNActionBase Anonymous(QLNActionBase action)
    {
        // Marks this step alone: its follow-ups still get the card unless they are marked too. A
        // tree may be signed only once, since a second pass would find NONE instead of Unsigned
        // and write the card in.
        action.FromCard = Unsigned;
        return action;
    }

    /// <summary>
    /// The alternatives are kept apart from FollowUpActions, which is why Sign has to walk both
    /// lists.
    /// </summary>
    static SelectActionAction Choose(params ReadOnlySpan<QLNActionBase> actions) => new() { ActionsToSelectFrom = [.. actions] };

    // Steps

    static EarnLiraAction Lira(int amount) => new() { Amount = amount };
    static EarnScoreAction Score(int amount) => new() { Amount = amount };
    static ChangeResidualPaymentAction Residual(int amount) => new() { Amount = amount };
    static DrawAction Draw(CardType cardType, int amount = 1) => new() { CardType = cardType, Amount = amount };
    static DiscardAction Discard(CardType cardType, int amount) => new() { CardType = cardType, Amount = amount };
    static BuildStructureAction Build(int discount = 0, int maxValue = 0) => new() { Discount = discount, MaxValue = maxValue };
    static UpgradeCellarAction UpgradeCellar(int discount = 0) => new() { Discount = discount };
    static TrainWorkerAction Train(int discount = 0) => new() { Discount = discount };
    static PlantAction Plant() => new();
    static HarvestAction Harvest() => new();
    static DiscardCrushedAction DiscardGrapes(int amount) => new() { Amount = amount };
    static MakeWineAction MakeWine(WineType type = WineType.Any) => new() { MustBeType = type };
    static AgeWinesAction AgeWines() => new();
    static DiscardWineAction DiscardWine(int minValue = 0) => new() { MinValue = minValue, WineType = WineType.Any };
    static FillOrderAction FillOrder() => new();
    static PlaceOrMoveStarAction PlaceStar() => new();
    static TradeOneForOneAction Trade() => new();

    // Conditions

    static MinLiraPrecondition MinLira(int amount) => new() { Amount = amount };
    /// <summary>
    /// The limit may lie below zero: under MinScore(-4), a player at -4 who pays Score(-1) comes to
    /// -5.
    /// </summary>
    static MinScorePrecondition MinScore(int amount) => new() { Amount = amount };
    static HasMinCardsPrecondition HasCards(CardType cardType, int amount, SpecificCardType besides = NONE) =>
        new() { CardType = cardType, Amount = amount, NotSpecificCardType = besides };
    static CanBuildAnyStructurePrecondition CanBuild(int discount = 0, int maxValue = 0) => new() { Discount = discount, MaxValue = maxValue };
    static CanUpgradeCellarPrecondition CanUpgradeCellar(int discount = 0) => new() { Discount = discount };
    static CanTrainPrecondition CanTrain(int discount = 0) => new() { Discount = discount };
    static CanPlantAnyVinePrecondition CanPlant() => new();
    static CanHarvestPrecondition CanHarvest() => new();
    static HasCrushedPrecondition HasGrapes(int amount = 0) => new() { Amount = amount };
    static CanMakeWinePrecondition CanMakeWine(WineType type = WineType.Any) => new() { MustBeType = type };
    static HasWinePrecondition HasWine(int minValue = 0) => new() { MinValue = minValue };
    static CanFulfilAnyOrderPrecondition CanFillOrder() => new();
    static CanTradeOneForOnePrecondition CanTrade() => new();
}
