/*
 * Builds the worker spaces of the standard board and of the two extended boards, with the steps
 * that their slots offer. Space calls its step function four times, so that the three slots and
 * the place for extra workers each get a step of their own; Bonus, Extra and Again then replace
 * single slots. The small methods further down pair a step with the condition under which it may
 * start. NameSpaces comes last: it walks through the finished steps and writes the type of the
 * space into their conditions, so a step that is put into a space later has to be named by a call
 * of its own.
 */
using static korvo.Logic.QLN.ActionSpaceType;
using static korvo.Logic.QLN.Season;

namespace korvo.Logic.QLN;

/// <summary>The three boards. All slots of a space offer the same step, but for the slots with a bonus.</summary>
public static partial class GameComponentController
{
    /// <summary>
    /// Slots count from 0, so a bonus on slot 1 belongs to the middle one, while slots 0 and 2 and
    /// the extra workers keep the plain step. A tour, for example, pays 2 lira on slots 0 and 2 but
    /// 3 lira on slot 1, and the bonus alone is 1 lira, the difference between the two.
    /// </summary>
    public static ActionSpace[] CreateStandardActionSpaces() => NameSpaces(
    [
        Space(Summer, S_PlayVisitorCard,          PlaySummerVisitor)        .Again(1, PlaySummerVisitor),
        Space(Summer, S_DrawVineCard,             () => Draw(Vine))         .Bonus(1, Draw(Vine, 2), alone: Draw(Vine)),
        Space(Summer, S_GiveATour,                () => GiveTour(2))        .Bonus(1, GiveTour(3), alone: Lira(1)),
        Space(Summer, S_BuildStructure,           () => BuildAny())         .Bonus(1, BuildAny(discount: 1), alone: Lira(1)),
        Space(Summer, S_SellGrapes,               SellGrapesOrTradeField)   .Extra(1, () => Score(1)),
        Space(Summer, S_PlantVines,               PlantAnyVine)             .Again(1, PlantAnyVine),

        Space(Winter, W_DrawWineOrderCard,        () => Draw(Order))        .Bonus(1, Draw(Order, 2), alone: Draw(Order)),
        Space(Winter, W_PlayVisitorCard,          PlayWinterVisitor)        .Again(1, PlayWinterVisitor),
        Space(Winter, W_HarvestField,             HarvestAnyField)          .Again(1, HarvestAnyField),
        Space(Winter, W_MakeWineTokens,           MakeTwoWines)             .Bonus(1, MakeThreeWines(), alone: MakeOneWine()),
        Space(Winter, W_TrainAWorker,             () => TrainWorker())      .Bonus(1, TrainWorker(discount: 1), alone: Lira(1)),
        Space(Winter, W_WineOrder,                FillAnyOrder)             .Extra(1, () => Score(1)),

        AnySeasonSpace(Gain1Coin, Lira(1)),
    ]);

    /// <summary>
    /// The second trade on slot 1 goes through Again here, so the player may decline it.
    /// </summary>
    public static ActionSpace[] CreateLorvaneActionSpacesWithoutStructures() => ExtendedBoard(
        TradeSpace().Again(1, TradeOne),
        FieldSpace(),
        WineSpace(),
        AnySeasonSpace(Gain1Coin, Lira(1)));

    /// <summary>
    /// Structure cards add bonuses to the shared spaces without touching the earlier ones: the
    /// field space gains slot 1 beside its slot 0, and the wine space gains slot 0 beside its slot
    /// 1. The second trade goes through Extra, so it is not wrapped as optional.
    /// </summary>
    public static ActionSpace[] CreateLorvaneActionSpacesWithStructures() => ExtendedBoard(
        TradeSpace().Extra(1, TradeOne),
        FieldSpace().Bonus(1, TradeFieldAfter(Draw(Structure)), alone: Draw(Structure)),
        WineSpace().Extra(0, () => Draw(Structure)),
        AnySeasonSpace(Gain1CoinOrStructureCard, Choose(Lira(1), Draw(Structure))));

    /// <summary>
    /// The four parameters are the spaces that differ between the extended boards. They arrive with
    /// their bonuses but unnamed, and are named here with the rest. Bonus calls on one space can be
    /// chained as long as each takes its own slot: the harvest space offers a second harvest on
    /// slot 0, a harvest and 1 lira on slot 1, and the plain harvest on slot 2.
    /// </summary>
    static ActionSpace[] ExtendedBoard(ActionSpace trade, ActionSpace field, ActionSpace wine, ActionSpace anySeason) => NameSpaces(
    [
        Space(Spring, G_DrawVineCard,             () => Draw(Vine))         .Bonus(0, Draw(Vine, 2), alone: Draw(Vine)),
        Space(Spring, G_GiveATour,                () => GiveTour(2))        .Bonus(1, GiveTour(3), alone: Lira(1)),
        Space(Spring, G_BuildStructure,           () => BuildAny())         .Bonus(1, BuildAny(discount: 1), alone: Lira(1)),
        Space(Spring, G_PlaceMoveStar,            PlaceStar)                .Again(1, PlaceStar),

        Space(Summer, S_PlayVisitorCard,          PlaySummerVisitor)        .Bonus(0, EarnAndPlay(SummerVisitor), alone: Lira(1)).Again(1, PlaySummerVisitor),
        Space(Summer, S_PlantVines,               PlantAnyVine)             .Again(0, PlantAnyVine),
        trade,
        field,

        Space(Fall,   F_DrawWineOrderCard,        () => Draw(Order))        .Bonus(0, Draw(Order, 2), alone: Draw(Order)),
        Space(Fall,   F_HarvestField,             HarvestAnyField)          .Again(0, HarvestAnyField).Extra(1, () => Lira(1)),
        Space(Fall,   F_MakeWineTokens,           MakeTwoWines)             .Bonus(0, MakeThreeWines(), alone: MakeOneWine()),
        Space(Fall,   F_BuildStructureOrGiveTour, () => BuildOrTour(0, 2))  .Bonus(0, BuildOrTour(1, 3), alone: Lira(1)),

        Space(Winter, W_PlayVisitorCard,          PlayWinterVisitor)        .Bonus(0, EarnAndPlay(WinterVisitor), alone: Lira(1)).Again(1, PlayWinterVisitor),
        Space(Winter, W_TrainAWorker,             () => TrainWorker())      .Bonus(0, TrainWorker(discount: 1), alone: Lira(1)),
        wine,
        Space(Winter, W_WineOrder,                FillAnyOrder)             .Extra(1, () => Score(1)),

        anySeason,
    ]);

    static ActionSpace TradeSpace() => Space(Summer, S_TradeOneForOne, TradeOne);
    static ActionSpace FieldSpace() => Space(Summer, S_SellFieldOnly,  TradeField).Bonus(0, TradeFieldAfter(Score(1)), alone: Score(1));
    static ActionSpace WineSpace()  => Space(Winter, W_SellWineToken,  SellWine).Extra(1, PlaceStar);

    // Spaces and their bonuses

    static ActionSpace Space(Season season, ActionSpaceType type, Func<QLNActionBase> step) => new()
    {
        ActionSpaceType = type, Season = season,
        WorkerFields = new Worker?[3], ExtraWorkers = [],
        FieldActions = [step(), step(), step()], ExtraWorkerFieldAction = step(),
        BonusOnlyActions = new QLNActionBase?[3],
    };

    /// <summary>A space without slots: every worker stands beside them.</summary>
    static ActionSpace AnySeasonSpace(ActionSpaceType type, QLNActionBase step) => new()
    {
        ActionSpaceType = type, Season = ANY,
        WorkerFields = new Worker?[3], ExtraWorkers = [],
        ExtraWorkerFieldAction = step,
    };

    /// <summary>A slot with a better step of its own.</summary>
    static ActionSpace Bonus(this ActionSpace space, int slot, QLNActionBase step, QLNActionBase alone)
    {
        // The plain step of the slot is lost here, so Extra and Again read it before they call
        // this method. Both arrays must exist: Space creates them, AnySeasonSpace does not.
        space.FieldActions[slot] = step;
        space.BonusOnlyActions![slot] = alone;
        return space;
    }

    /// <summary>A slot that adds a step.</summary>
    static ActionSpace Extra(this ActionSpace space, int slot, Func<QLNActionBase> extra) =>
        space.Bonus(slot, space.FieldActions[slot].Then(extra()), alone: extra());

    /// <summary>A slot that adds a step the player may decline.</summary>
    static ActionSpace Again(this ActionSpace space, int slot, Func<QLNActionBase> extra) =>
        space.Bonus(slot, space.FieldActions[slot].Then(Optional(extra())), alone: extra());

    // Steps with their conditions

    static QLNActionBase PlaySummerVisitor() => Play(SummerVisitor).If(CanPlay(SummerVisitor));
    static QLNActionBase PlayWinterVisitor() => Play(WinterVisitor).If(CanPlay(WinterVisitor));
    /// <summary>
    /// The condition hangs on the lira because that step starts the chain. On the visitor step it
    /// would let the lira be paid before anyone asks whether a visitor can be played.
    /// </summary>
    static QLNActionBase EarnAndPlay(CardType visitor) => Lira(1).If(CanPlay(visitor)).Then(Play(visitor));
    static PlayVisitorAction Play(CardType visitor) => new() { CardType = visitor };
    static CanPlaySeasonalVisitorPrecondition CanPlay(CardType visitor) => new() { CardType = visitor };

    static QLNActionBase GiveTour(int lira) => Lira(lira).Then(new TastingRoomAction());
    /// <summary>
    /// The step and its condition must get the same discount. With different values the space could
    /// be offered for a building the player can't pay, or refused for one that is affordable.
    /// </summary>
    static QLNActionBase BuildAny(int discount = 0) => Build(discount).If(CanBuild(discount));
    static SelectActionAction BuildOrTour(int discount, int lira) => Choose(BuildAny(discount), GiveTour(lira));
    static QLNActionBase TrainWorker(int discount = 0) => Train(discount).If(CanTrain(discount));

    static QLNActionBase PlantAnyVine() => Plant().If(CanPlant());
    static QLNActionBase HarvestAnyField() => Harvest().If(CanHarvest());
    static QLNActionBase TradeOne() => Trade().If(CanTrade());
    static QLNActionBase TradeField() => new BuySellFieldsAction().If(new CanBuySellFieldPrecondition());
    /// <summary>
    /// The bonus becomes the head of the chain and therefore carries the condition on the field;
    /// the trade itself follows it.
    /// </summary>
    static QLNActionBase TradeFieldAfter(QLNActionBase bonus) => bonus.If(new CanBuySellFieldPrecondition()).Then(new BuySellFieldsAction());
    /// <summary>
    /// Each alternative has its own condition, and the outer one covers the choice as a whole. As
    /// naming does not reach into a choice, the outer condition is the one that learns the space.
    /// </summary>
    static QLNActionBase SellGrapesOrTradeField() =>
        Choose(new SellGrapesAction().If(new CanSellGrapePrecondition()), TradeField()).If(new CanSellGrapeBuySellFieldPrecondition());

    static QLNActionBase MakeOneWine() => MakeWine().If(CanMakeWine());
    static QLNActionBase MakeTwoWines() => MakeOneWine().Then(Optional(MakeOneWine()));
    /// <summary>
    /// The third wine is nested in the optional pair, so declining the second ends the chain. That
    /// gives 1 + 2 = 3 wines at most, each with its own check.
    /// </summary>
    static QLNActionBase MakeThreeWines() => MakeOneWine().Then(Optional(MakeTwoWines()));
    static QLNActionBase SellWine() => new SellWineTokenAction().If(HasWine());
    static QLNActionBase FillAnyOrder() => FillOrder().If(CanFillOrder());

    // Conditions that ask for a price must know the space: an opponent's soldato there makes it more expensive.

    static ActionSpace[] NameSpaces(ActionSpace[] spaces)
    {
        foreach (var space in spaces)
            AddActionSpaceReferencesToPreconditions(space);
        return spaces;
    }

    public static void AddActionSpaceReferencesToPreconditions(ActionSpace actionSpace)
    {
        // AnySeasonSpace sets neither of these arrays, and a slot without a bonus has a null
        // entry, which the called method skips.
        foreach (var action in actionSpace.BonusOnlyActions ?? [])
            AddActionSpaceReferencesToActionPreconditions(action, actionSpace);
        foreach (var action in actionSpace.FieldActions ?? [])
            AddActionSpaceReferencesToActionPreconditions(action, actionSpace);
        AddActionSpaceReferencesToActionPreconditions(actionSpace.ExtraWorkerFieldAction, actionSpace);
    }

    /// <summary>Names the space in an action and all that follows it, but not in the alternatives of a choice.</summary>
    public static void AddActionSpaceReferencesToActionPreconditions(QLNActionBase? action, ActionSpace actionSpace)
    {
        if (action == null)
            return;

        foreach (var precondition in action.Preconditions)
        {
            precondition.FromActionSpace = actionSpace.ActionSpaceType;
            // The loop over Preconditions does not see the conditions inside an either-or, so they
            // are named here, one level deep.
            if (precondition is LogicalOrPrecondition either)
                foreach (var alternative in either.ListOfPreconditions)
                    alternative.FromActionSpace = actionSpace.ActionSpaceType;
        }

        // Follow-ups can have follow-ups of their own. The recursion ends at steps without any, so
        // a chain must not lead back to itself.
        foreach (var followUp in action.FollowUpActions)
            AddActionSpaceReferencesToActionPreconditions(followUp, actionSpace);
    }
}
