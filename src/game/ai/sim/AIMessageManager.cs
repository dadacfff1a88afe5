namespace korvo.Logic.QLN.AI;

/// <summary>
/// The port of a game that a computer player plays by itself: each question goes to the player, each answer to the
/// rules. Ordinary placements wait until <see cref="DoNextAction"/> asks for them, so that such a game can be played on
/// step by step.
/// </summary>
public partial class AIMessageManager : QLNDummyMessageManager
{
    readonly Queue<Guid> placeWorkerActions = new();

    public Game game { get; set; } = null!;
    public IQLNAI Ai { get; set; } = null!;

    /// <summary>Tells the course of the game on the console.</summary>
    public bool verbose { get; set; }

    public void ClearQueue() => placeWorkerActions.Clear();

    /// <summary>Has the waiting placement answered, and the game played on from there to the next one.</summary>
    public void DoNextAction()
    {
        if (placeWorkerActions.Count != 1)
            throw new InvalidOperationException("Wrong queuing");

        Trace("InteractionPlaceWorker. ");
        Ai.DoPlaceWorker(game, this, placeWorkerActions.Dequeue(), false);
    }

    public override void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard)
    {
        if (planner)
            Ai.DoPlaceWorker(game, this, playerId, true);
        else
            placeWorkerActions.Enqueue(playerId);
    }

    public override void InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer)
    {
        if (keepplayer)
            return;
        if (verbose)
            PrintGame();
        Trace();
        Ai.DoPlayerTurn(game, this, playerId);
    }

    public override void InteractionSelectWineToAge(Guid playerId, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoSelectWineToAge(game, this, playerId);
    }

    public override void InteractionBuildStructure(Guid playerId, int discount, int maxValue, SpecificCardType fromcard)
    {
        Trace($"{Name(playerId)} discount: {discount}");
        Ai.DoBuildStructure(game, this, playerId, discount, maxValue);
    }

    public override void InteractionSelectBuySellField(Guid playerId, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoSelectBuySellField(game, this, playerId);
    }

    public override void InteractionSelectDiscards(Guid playerId, int amount, CardType cardType, SpecificCardType fromcard, int minimumDiscardIndex)
    {
        Trace($"{Name(playerId)} amount: {amount} cardType: {cardType}");
        Ai.DoSelectDiscards(game, this, playerId, amount, cardType, minimumDiscardIndex);
    }

    public override void InteractionSelectGrapesToDiscard(Guid playerId, int amount, int minValue, SpecificCardType fromcard)
    {
        Trace($"{Name(playerId)} amount: {amount} minValue: {minValue}");
        Ai.DoSelectGrapesToDiscard(game, this, playerId, amount, minValue);
    }

    public override void InteractionSelectSpecificWinesToAge(Guid playerId, SpecificCardType fromCard, int maxCount)
    {
        Trace($"{Name(playerId)} maxCount: {maxCount}", "InteractionAgeSpecificWines. ");
        Ai.DoSelectSpecificWinesToAge(game, this, playerId, maxCount);
    }

    public override void InteractionDestroyStructure(Guid playerId)
    {
        Trace($"{Name(playerId)}");
        Ai.DoDestroyStructure(game, this, playerId);
    }

    public override void InteractionChooseWorkerType(Guid playerId, SpecificCardType fromCard)
    {
        Trace($"{Name(playerId)}");
        Ai.DoChooseWorkerType(game, this, playerId);
    }

    public override void InteractionOracle(Guid playerId, CardType thisType)
    {
        Trace($"{Name(playerId)}");
        Ai.DoOptional(game, this, playerId, null);
    }

    public override void InteractionPlaceOrMoveStar(Guid playerId, SpecificCardType fromCard)
    {
        Trace($"{Name(playerId)}");
        Ai.DoPlaceOrMoveStar(game, this, playerId);
    }

    public override void InteractionChooseWinterOverSummer(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType fromCard, WorkerType fromWorker)
    {
        Trace($"{Name(stealingPlayerId)}");
        Ai.DoOptional(game, this, stealingPlayerId, game.RoundDescription.ActionToComplete);
    }

    public override void InteractionSelectWineTokenToSell(Guid playerId, SpecificCardType fromCard)
    {
        Trace($"{Name(playerId)}");
        Ai.DoSelectWineTokenToSell(game, this, playerId);
    }

    public override void InteractionSelectCardToDraft(Guid playerId)
    {
        Trace($"{Name(playerId)}");
        Ai.DoSelectCardToDraft(game, this, playerId);
    }

    public override void InteractionSelectWineToDiscard(Guid playerId, WineType wineType, int minValue, SpecificCardType fromcard)
    {
        Trace($"{Name(playerId)} wineType: {wineType} minValue: {minValue}");
        Ai.DoSelectWineToDiscard(game, this, playerId, wineType, minValue);
    }

    public override void InteractionSelectGrapeToEarn(Guid playerId, int value, SpecificCardType fromcard)
    {
        Trace($"{Name(playerId)} value: {value}");
        Ai.DoSelectGrapeToEarn(game, this, playerId, value);
    }

    public override void InteractionChooseStructureCardLocation(Guid playerId, StructureCard structureCard, SpecificCardType fromCard)
    {
        Trace($"{Name(playerId)}");
        Ai.DoChooseStructureCardLocation(game, this, playerId);
    }

    public override void InteractionEndTurn(Guid playerId, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoEndTurn(game, this, playerId);
    }

    public override void InteractionWakeUpChart(Guid playerId, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoWakeUpChart(game, this, playerId, fromcard == SpecificCardType.S_Organizer);
    }

    public override void InteractionSelectWorkerToRetrieve(
        Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, SpecificCardType fromcard, bool thisSeasonAndNormalOnly)
    {
        Trace();
        Ai.DoSelectWorkerToRetrieve(game, this, playerId, grandeOnly, illegalAction, illegalIndex, thisSeasonAndNormalOnly);
    }

    public override void InteractionSelectGrapesToSell(Guid playerId, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoSelectGrapesToSell(game, this, playerId);
    }

    public override void InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker)
    {
        Trace($"{Name(playerId)} {actions.ConvertAll(action => action.Type)}");
        Ai.DoSelectAction(game, this, playerId, actions);
    }

    public override void InteractionSelectTwoActions(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard)
    {
        Trace($"{Name(playerId)} {actions.ConvertAll(action => action.Type)}");
        Ai.DoSelectTwoActions(game, this, playerId, actions);
    }

    public override void InteractionSelectVinesToSwitch(Guid playerId, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoSelectVinesToSwitch(game, this, playerId);
    }

    public override void InteractionSelectVineToUproot(Guid playerId, int amount, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoSelectVineToUproot(game, this, playerId, amount);
    }

    public override void InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker)
    {
        Trace($"{Name(playerId)} {action}");
        Ai.DoOptional(game, this, playerId, ((OptionalAction)action).Action);
    }

    public override void InteractionFillOrder(Guid playerId, bool ignoreTypes, SpecificCardType fromcard, OrderCard? specificOrder)
    {
        Trace($"{Name(playerId)} ignoreTypes: {ignoreTypes}");
        Ai.DoFillOrder(game, this, playerId, ignoreTypes);
    }

    public override void InteractionHarvestAction(Guid playerId, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoHarvestAction(game, this, playerId);
    }

    public override void InteractionMakeWine(Guid playerId, bool ignoreCellar, int minValue, bool supervisor, SpecificCardType fromcard, WineType mustBeType)
    {
        Trace($"{Name(playerId)} ignoreCellar: {ignoreCellar} minValue: {minValue} supervisor: {supervisor}");
        Ai.DoMakeWine(game, this, playerId, ignoreCellar, minValue, supervisor, mustBeType);
    }

    public override void InteractionPlant(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, SpecificCardType fromcard)
    {
        Trace($"{Name(playerId)} ignoreFieldValue: {ignoreFieldValue} ignorePrerequisites: {ignorePrerequisites} "
            + $"agriculturist: {agriculturist} scorefor4Value: {scorefor4Value}");
        Ai.DoPlant(game, this, playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value);
    }

    public override void InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard)
    {
        Trace();
        Ai.DoPlayVisitor(game, this, playerId, cardType);
    }

    public override void InteractionSelectOpponents(
        Guid playerId, int maxAmount, SpecificCardType fromcard, WorkerType fromWorker, List<Guid>? allowedOpponents)
    {
        Trace($"{maxAmount} Opponents {Name(playerId)}", "InteractionSelect ");
        Ai.DoSelectOpponents(game, this, playerId, maxAmount, allowedOpponents);
    }

    public override void InteractionSelectParent(Guid playerId, bool selectingMamas, SpecificCardType specificCard)
    {
        Trace($"{(selectingMamas ? game.Players[playerId].MamasToSelect : game.Players[playerId].PapasToSelect)}");
        Ai.DoSelectParent(game, this, playerId, selectingMamas);
    }

    public override void InteractionSelectBothParents(Guid playerId, SpecificCardType specificCard, bool innkeeperOverride)
    {
        Trace("InteractionSelectParent. ");
        Ai.DoSelectBothParents(game, this, playerId);
    }

    public override void InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) =>
        throw new InvalidOperationException("This shouldn't be used anymore");

    public override void InteractionPromptUndo(Guid playerId, SpecificCardType fromcard) =>
        throw new InvalidOperationException("Should not be called for AI");

    public override void RequestCompleteBoolean(Guid playerId, bool boolean)
    {
        Trace($"{Name(playerId)} boolean: {boolean}");
        GameLogicController.RequestCompleteBoolean(game, playerId, this, boolean);
    }

    public override void RequestCompleteInteger(Guid playerId, int integer)
    {
        Trace($"{Name(playerId)} integer: {integer}");
        GameLogicController.RequestCompleteInteger(game, playerId, this, integer);
    }

    public override void RequestCompleteIntegerList(Guid playerId, List<int> list)
    {
        Trace($"{Name(playerId)} list: {list}");
        GameLogicController.RequestCompleteIntegerList(game, playerId, this, list);
    }

    public override void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2)
    {
        Trace($"{Name(playerId)} list: {list} list2: {list2}");
        GameLogicController.RequestCompleteIntegerList2(game, playerId, this, list, list2);
    }

    public override void RequestEndTurn(Guid playerId)
    {
        Trace();
        GameLogicController.RequestEndTurn(game, playerId, this);
    }

    public override void RequestPromptUndo(Guid playerId)
    {
        Trace();
        GameLogicController.RequestPromptUndo(game, playerId, this);
    }
}
