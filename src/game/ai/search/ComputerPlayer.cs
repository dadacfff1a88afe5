using korvo.BaseLogic.AI;
using static korvo.Logic.QLN.AI.BaseQLNAI;

namespace korvo.Logic.QLN.AI;

/// <summary>Turns every question of the rules into one: which of these moves?</summary>
public abstract class ComputerPlayer : IQLNAI, IBaseAi
{
    /// <summary>Answers a question with a legal move.</summary>
    /// <param name="moves">Lists them. There may be thousands, so ask only when needed.</param>
    protected abstract void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves);

    /// <summary>For a player that leaves some of its decisions to this one.</summary>
    internal void StandIn(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves) =>
        Decide(game, port, playerId, state, moves);

    protected static void Answer(Game game, Guid playerId, AIActionHolder move, IQLNMessageManager port)
    {
        if (IsResignation(move) && !game.Copy)
            throw new InvalidOperationException("No legal moves");
        CallActualAction(playerId, move, port);
    }

    public void DoPlayerTurn(Game game, IQLNMessageManager messageManager, Guid playerId)
    {
    }

    public void DoBuildStructure(Game game, IQLNMessageManager messageManager, Guid playerId, int discount, int maxValue) =>
        Decide(game, messageManager, playerId, GameState.BuildStructure, () => GetAllBuildStructureActions(playerId, discount, maxValue, game));

    public void DoEndTurn(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.EndTurn, () => GetAllEndTurnActions(playerId, game));

    public void DoFillOrder(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreTypes) =>
        Decide(game, messageManager, playerId, GameState.FillOrder, () => GetAllFillOrderActions(playerId, ignoreTypes, game));

    public void DoHarvestAction(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.HarvestAction, () => GetAllHarvestActionActions(playerId, game));

    public void DoMakeWine(
        Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreCellar, int minValue, bool supervisor, WineType mustBeType) =>
        Decide(game, messageManager, playerId, GameState.MakeWine, () => GetAllMakeWineActions(playerId, ignoreCellar, minValue, supervisor, game, mustBeType));

    public virtual void DoOptional(Game game, IQLNMessageManager messageManager, Guid playerId, QLNActionBase? action) =>
        Decide(game, messageManager, playerId, GameState.Optional, () => GetAllOptionalActions(playerId, action, game));

    public void DoPlaceWorker(Game game, IQLNMessageManager messageManager, Guid playerId, bool Planner) =>
        Decide(game, messageManager, playerId, GameState.PlaceWorker, () => GetAllPlaceWorkerActions(playerId, game, Planner));

    public void DoPlant(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreFieldValue,
        bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) =>
        Decide(game, messageManager, playerId, GameState.Plant,
            () => GetAllPlantActions(playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value, game));

    public void DoPlayVisitor(Game game, IQLNMessageManager messageManager, Guid playerId, CardType cardType) =>
        Decide(game, messageManager, playerId, GameState.PlayVisitor, () => GetAllPlayVisitorActions(playerId, game, cardType));

    public void DoSelectAction(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions) =>
        Decide(game, messageManager, playerId, GameState.SelectAction, () => GetAllSelectActionActions(playerId, actions, game));

    public void DoSelectBuySellField(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectBuySellField, () => GetAllSelectBuySellFieldActions(playerId, game));

    public void DoSelectDiscards(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, CardType cardType, int minimumDiscardIndex) =>
        Decide(game, messageManager, playerId, GameState.SelectDiscards,
            () => GetAllSelectDiscardsActions(playerId, amount, cardType, game, minimumDiscardIndex));

    public void DoSelectGrapesToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, int minValue) =>
        Decide(game, messageManager, playerId, GameState.SelectGrapesToDiscard, () => GetAllSelectGrapesToDiscardActions(playerId, amount, minValue, game));

    public void DoSelectGrapesToSell(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectGrapesToSell, () => GetAllSelectGrapesToSellActions(playerId, game));

    public void DoSelectGrapeToEarn(Game game, IQLNMessageManager messageManager, Guid playerId, int value) =>
        Decide(game, messageManager, playerId, GameState.SelectGrapeToEarn, () => GetAllSelectGrapeToEarnActions(playerId, value, game));

    public void DoSelectTwoActions(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions) =>
        Decide(game, messageManager, playerId, GameState.SelectTwoActions, () => GetAllSelectTwoActionsActions(playerId, actions, game));

    public void DoSelectVinesToSwitch(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectVinesToSwitch, () => GetAllSelectVinesToSwitchActions(playerId, game));

    public void DoSelectVineToUproot(Game game, IQLNMessageManager messageManager, Guid playerId, int amount) =>
        Decide(game, messageManager, playerId, GameState.SelectVineToUproot, () => GetAllSelectVineToUprootActions(playerId, game, amount));

    public void DoSelectWineToAge(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectWineToAge, () => GetAllSelectWineToAgeActions(playerId, game));

    public void DoSelectWineToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, WineType wineType, int minValue) =>
        Decide(game, messageManager, playerId, GameState.SelectWineToDiscard, () => GetAllSelectWineToDiscardActions(playerId, wineType, minValue, game));

    public void DoSelectWorkerToRetrieve(Game game, IQLNMessageManager messageManager, Guid playerId, bool grandeOnly,
        ActionSpaceType illegalAction, int illegalIndex, bool thisSeasonAndNormalOnly) =>
        Decide(game, messageManager, playerId, GameState.SelectWorkerToRetrieve,
            () => GetAllSelectWorkerToRetrieveActions(playerId, game, grandeOnly, illegalAction, illegalIndex, thisSeasonAndNormalOnly));

    public void DoWakeUpChart(Game game, IQLNMessageManager messageManager, Guid playerId, bool Organizer) =>
        Decide(game, messageManager, playerId, GameState.WakeUpChart, () => GetAllWakeupChartActions(playerId, game, Organizer));

    public void DoSelectOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, List<Guid>? allowedOpponents) =>
        Decide(game, messageManager, playerId, GameState.SelectOpponents, () => GetAllSelectOpponentsActions(playerId, game, amount, allowedOpponents));

    public void DoSelectNumberOfOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount) =>
        Decide(game, messageManager, playerId, GameState.SelectNumberOfOpponents, () => GetAllSelectNumberOfOpponentsActions(playerId, game, amount));

    public void DoSelectParent(Game game, IQLNMessageManager messageManager, Guid playerId, bool selectingMamas) =>
        Decide(game, messageManager, playerId, selectingMamas ? GameState.SelectMama : GameState.SelectPapa, GetAllSelectParentActions);

    public void DoSelectBothParents(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectBothParents, GetAllSelectBothParentActions);

    public void DoPlaceOrMoveStar(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.PlaceOrMoveStar, () => GetAllPlaceOrMoveStarActions(playerId, game));

    public void DoSelectWineTokenToSell(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectWineTokenToSell, () => GetAllSelectWineTokenToSellActions(playerId, game));

    public void DoSelectCardToDraft(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectCardToDraft, () => GetAllSelectCardToDraftActions(playerId, game));

    public void DoChooseStructureCardLocation(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.ChooseStructureCardLocation, () => GetAllChooseStructureCardLocationActions(playerId, game));

    public void DoDestroyStructure(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.DestroyStructure, () => GetAllDestroyStructureActions(playerId, game));

    public void DoChooseWorkerType(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.ChooseWorkerType, () => GetAllChooseWorkerTypeActions(playerId, game));

    public void DoSelectSpecificWinesToAge(Game game, IQLNMessageManager messageManager, Guid playerId, int maxCount) =>
        Decide(game, messageManager, playerId, GameState.SelectSpecificWinesToAge, () => GetAllSelectSpecificWinesToAgeActions(playerId, game, maxCount));
}
