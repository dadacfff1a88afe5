namespace korvo.Logic.QLN;

/// <summary>
/// Keeps players out of questions without a legal answer: a choice with nothing to choose, or a step that follows from
/// another one and has become impossible meanwhile. Such a step is left out.
/// </summary>
static partial class ActionController
{
    static bool HasAnswer(QLNActionBase action, Game game, Player player) => action switch
    {
        SelectActionAction or SelectTwoActionsAction => PreconditionController.CheckAllPreconditions(action, game, player, true, true, null),
        // The mercado's offer is made at the draw; the oracle may have had that very order discarded since.
        FillOrderAction { SpecificOrder: { } order } when !player.CardHand.Contains(order.SpecificCardType) => false,
        _ => action.Preconditions.Count > 0     // the step has been tested for what it needs
            || NeedOf(action) is not { } need
            || PreconditionController.EvaluatePrecondition(need, game, player, true, true, null, false),
    };

    static PreconditionBase? NeedOf(QLNActionBase action) => action switch
    {
        BuildStructureAction build      => new CanBuildAnyStructurePrecondition { Discount = build.Discount, MaxValue = build.MaxValue },
        BuySellFieldsAction             => new CanBuySellFieldPrecondition(),
        DiscardCrushedAction discard    => new HasCrushedPrecondition { Amount = discard.Amount },
        DiscardWineAction discard       => new HasWinePrecondition { MinValue = discard.MinValue },
        FillOrderAction order           => order.SpecificOrder == null
                                            ? new CanFulfilAnyOrderPrecondition { IgnoreTypes = order.IgnoreTypes }
                                            : new CanFulfilSpecificOrderPrecondition { IgnoreTypes = order.IgnoreTypes, Order = order.SpecificOrder },
        HarvestAction                   => new CanHarvestPrecondition(),
        MakeWineAction wine             => new CanMakeWinePrecondition { IgnoreCellar = wine.IgnoreCellar, MinValue = wine.MinValue, MustBeType = wine.MustBeType },
        PlantAction plant               => new CanPlantAnyVinePrecondition { IgnoreFieldValue = plant.IgnoreFieldValue, IgnorePrerequisites = plant.IgnorePrerequisites },
        PlayVisitorAction visitor       => new CanPlaySeasonalVisitorPrecondition { CardType = visitor.CardType },
        SellGrapesAction                => new CanSellGrapePrecondition(),
        SellWineTokenAction             => new HasWinePrecondition(),
        SwitchVinesAction               => new CanSwitchVinesPrecondition(),
        UprootAction uproot             => new CanUprootPrecondition { Amount = uproot.Amount },
        _ => null,
    };
}
