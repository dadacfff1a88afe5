using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using static korvo.Logic.QLN.AI.BaseQLNAI;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// The simplest computer player: any legal answer is as good as another. Each answer costs one number of its own
/// generator; the game's is for the rules alone.
/// </summary>
public sealed class RandomAI(SubtractiveRandom random) : IQLNAI, IBaseAi
{
    public RandomAI(Game game) : this(OwnGenerator(game))
    {
    }

    public void DoPlayerTurn(Game game, IQLNMessageManager messageManager, Guid playerId)
    {
    }

    public void DoBuildStructure(Game game, IQLNMessageManager messageManager, Guid playerId, int discount, int maxValue) =>
        Answer(game, messageManager, playerId, GetAllBuildStructureActions(playerId, discount, maxValue, game));

    public void DoEndTurn(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllEndTurnActions(playerId, game));

    public void DoFillOrder(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreTypes) =>
        Answer(game, messageManager, playerId, GetAllFillOrderActions(playerId, ignoreTypes, game));

    public void DoHarvestAction(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllHarvestActionActions(playerId, game));

    public void DoMakeWine(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreCellar, int minValue, bool supervisor, WineType mustBeType) =>
        Answer(game, messageManager, playerId, GetAllMakeWineActions(playerId, ignoreCellar, minValue, supervisor, game, mustBeType));

    public void DoOptional(Game game, IQLNMessageManager messageManager, Guid playerId, QLNActionBase? action) =>
        Answer(game, messageManager, playerId, GetAllOptionalActions(playerId, action, game));

    public void DoPlaceWorker(Game game, IQLNMessageManager messageManager, Guid playerId, bool Planner) =>
        Answer(game, messageManager, playerId, GetAllPlaceWorkerActions(playerId, game, Planner));

    public void DoPlant(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) =>
        Answer(game, messageManager, playerId, GetAllPlantActions(playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value, game));

    public void DoPlayVisitor(Game game, IQLNMessageManager messageManager, Guid playerId, CardType cardType) =>
        Answer(game, messageManager, playerId, GetAllPlayVisitorActions(playerId, game, cardType));

    public void DoSelectAction(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions) =>
        Answer(game, messageManager, playerId, GetAllSelectActionActions(playerId, actions, game));

    public void DoSelectBuySellField(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllSelectBuySellFieldActions(playerId, game));

    public void DoSelectDiscards(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, CardType cardType, int minimumDiscardIndex) =>
        Answer(game, messageManager, playerId, GetAllSelectDiscardsActions(playerId, amount, cardType, game, minimumDiscardIndex));

    public void DoSelectGrapesToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, int minValue) =>
        Answer(game, messageManager, playerId, GetAllSelectGrapesToDiscardActions(playerId, amount, minValue, game));

    public void DoSelectGrapesToSell(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllSelectGrapesToSellActions(playerId, game));

    public void DoSelectGrapeToEarn(Game game, IQLNMessageManager messageManager, Guid playerId, int value) =>
        Answer(game, messageManager, playerId, GetAllSelectGrapeToEarnActions(playerId, value, game));

    public void DoSelectTwoActions(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions) =>
        Answer(game, messageManager, playerId, GetAllSelectTwoActionsActions(playerId, actions, game));

    public void DoSelectVinesToSwitch(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllSelectVinesToSwitchActions(playerId, game));

    public void DoSelectVineToUproot(Game game, IQLNMessageManager messageManager, Guid playerId, int amount) =>
        Answer(game, messageManager, playerId, GetAllSelectVineToUprootActions(playerId, game, amount));

    public void DoSelectWineToAge(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllSelectWineToAgeActions(playerId, game));

    public void DoSelectWineToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, WineType wineType, int minValue) =>
        Answer(game, messageManager, playerId, GetAllSelectWineToDiscardActions(playerId, wineType, minValue, game));

    public void DoSelectWorkerToRetrieve(Game game, IQLNMessageManager messageManager, Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, bool thisSeasonAndNormalOnly) =>
        Answer(game, messageManager, playerId, GetAllSelectWorkerToRetrieveActions(playerId, game, grandeOnly, illegalAction, illegalIndex, thisSeasonAndNormalOnly));

    public void DoWakeUpChart(Game game, IQLNMessageManager messageManager, Guid playerId, bool Organizer) =>
        Answer(game, messageManager, playerId, GetAllWakeupChartActions(playerId, game, Organizer));

    public void DoSelectOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, List<Guid>? allowedOpponents) =>
        Answer(game, messageManager, playerId, GetAllSelectOpponentsActions(playerId, game, amount, allowedOpponents));

    public void DoSelectNumberOfOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount) =>
        Answer(game, messageManager, playerId, GetAllSelectNumberOfOpponentsActions(playerId, game, amount));

    public void DoSelectParent(Game game, IQLNMessageManager messageManager, Guid playerId, bool selectingMamas) =>
        Answer(game, messageManager, playerId, GetAllSelectParentActions());

    public void DoSelectBothParents(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllSelectBothParentActions());

    public void DoPlaceOrMoveStar(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllPlaceOrMoveStarActions(playerId, game));

    public void DoSelectWineTokenToSell(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllSelectWineTokenToSellActions(playerId, game));

    public void DoSelectCardToDraft(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllSelectCardToDraftActions(playerId, game));

    public void DoChooseStructureCardLocation(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllChooseStructureCardLocationActions(playerId, game));

    public void DoDestroyStructure(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllDestroyStructureActions(playerId, game));

    public void DoChooseWorkerType(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Answer(game, messageManager, playerId, GetAllChooseWorkerTypeActions(playerId, game));

    public void DoSelectSpecificWinesToAge(Game game, IQLNMessageManager messageManager, Guid playerId, int maxCount) =>
        Answer(game, messageManager, playerId, GetAllSelectSpecificWinesToAgeActions(playerId, game, maxCount));

    void Answer(Game game, IQLNMessageManager port, Guid playerId, List<AIActionHolder> moves)
    {
        var move = OrNoLegalMoves(moves)[random.Next(moves.Count)];
        if (IsResignation(move) && !game.Copy)
            throw new InvalidOperationException("No legal moves");
        CallActualAction(playerId, move, port);
    }
}
