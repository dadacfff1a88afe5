namespace korvo.Logic.QLN.AI;

/// <summary>
/// A computer player. Each operation answers the pending question of a player through exactly one answer operation of
/// the port it is given, just as a person's client would; <see cref="DoPlayerTurn"/> only hears that a turn begins.
/// </summary>
public interface IQLNAI
{
    void DoBuildStructure(Game game, IQLNMessageManager messageManager, Guid playerId, int discount, int maxValue);
    void DoEndTurn(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoFillOrder(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreTypes);
    void DoHarvestAction(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoMakeWine(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreCellar, int minValue, bool supervisor, WineType mustBeType);
    void DoOptional(Game game, IQLNMessageManager messageManager, Guid playerId, QLNActionBase? action);
    void DoPlaceWorker(Game game, IQLNMessageManager messageManager, Guid playerId, bool Planner);
    void DoPlant(
        Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value);
    void DoPlayerTurn(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoPlayVisitor(Game game, IQLNMessageManager messageManager, Guid playerId, CardType cardType);
    void DoSelectAction(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions);
    void DoSelectBuySellField(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoSelectDiscards(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, CardType cardType, int minimumDiscardIndex);
    void DoSelectGrapesToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, int minValue);
    void DoSelectGrapesToSell(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoSelectGrapeToEarn(Game game, IQLNMessageManager messageManager, Guid playerId, int value);
    void DoSelectTwoActions(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions);
    void DoSelectVinesToSwitch(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoSelectVineToUproot(Game game, IQLNMessageManager messageManager, Guid playerId, int amount);
    void DoSelectWineToAge(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoSelectWineToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, WineType wineType, int minValue);
    void DoSelectWorkerToRetrieve(Game game, IQLNMessageManager messageManager, Guid playerId, bool grandeOnly,
        ActionSpaceType illegalAction, int illegalIndex, bool thisSeasonAndNormalOnly);
    void DoWakeUpChart(Game game, IQLNMessageManager messageManager, Guid playerId, bool Organizer);
    void DoSelectOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, List<Guid>? allowedOpponents);
    void DoSelectNumberOfOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount);
    void DoSelectParent(Game game, IQLNMessageManager messageManager, Guid playerId, bool selectingMamas);
    void DoSelectBothParents(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoPlaceOrMoveStar(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoSelectWineTokenToSell(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoSelectCardToDraft(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoChooseStructureCardLocation(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoDestroyStructure(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoChooseWorkerType(Game game, IQLNMessageManager messageManager, Guid playerId);
    void DoSelectSpecificWinesToAge(Game game, IQLNMessageManager messageManager, Guid playerId, int maxCount);
}
