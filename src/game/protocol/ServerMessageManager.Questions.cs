/*
 * Puts the questions of the rules to the computer that plays the asked seat, if there is one.
 * Computer looks the seat up; when it gives null, the call returns at once and the question stays
 * open until an answer comes in some other way. Otherwise the matching Do method gets Table,
 * Answers and the limits of the question. As the answer is given before the call returns, the game
 * may already have moved on when the caller continues, so nothing read from it earlier should be
 * relied on.
 */
namespace korvo.Logic.QLN;

/// <summary>The questions of the rules. A computer answers from inside the call; people are asked by their own clients.</summary>
public partial class ServerMessageManager
{
    /// <summary>
    /// With no computer in the seat, the ?. skips the arguments too, so Table and Answers aren't
    /// even read. The card that raised the question isn't handed on, here or in most methods below;
    /// the computer judges by the table.
    /// </summary>
    public void InteractionSelectWineToAge(Guid playerId, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectWineToAge(Table, Answers, playerId);

    public void InteractionBuildStructure(Guid playerId, int discount, int maxValue, SpecificCardType fromcard) =>
        Computer(playerId)?.DoBuildStructure(Table, Answers, playerId, discount, maxValue);

    public void InteractionSelectBuySellField(Guid playerId, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectBuySellField(Table, Answers, playerId);

    /// <summary>
    /// Amount, kind and lowest index go along because they bound the answer; a computer that didn't
    /// know them could pick cards the question doesn't allow.
    /// </summary>
    public void InteractionSelectDiscards(Guid playerId, int amount, CardType cardType, SpecificCardType fromcard, int minimumDiscardIndex) =>
        Computer(playerId)?.DoSelectDiscards(Table, Answers, playerId, amount, cardType, minimumDiscardIndex);

    public void InteractionSelectGrapesToDiscard(Guid playerId, int amount, int minValue, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectGrapesToDiscard(Table, Answers, playerId, amount, minValue);

    public void InteractionSelectSpecificWinesToAge(Guid playerId, SpecificCardType fromCard, int maxCount) =>
        Computer(playerId)?.DoSelectSpecificWinesToAge(Table, Answers, playerId, maxCount);

    public void InteractionDestroyStructure(Guid playerId) =>
        Computer(playerId)?.DoDestroyStructure(Table, Answers, playerId);

    public void InteractionChooseWorkerType(Guid playerId, SpecificCardType fromCard) =>
        Computer(playerId)?.DoChooseWorkerType(Table, Answers, playerId);

    /// <summary>
    /// A yes-or-no question with no action behind it, so null is passed and DoOptional has to cope
    /// with it. The card type isn't handed on.
    /// </summary>
    public void InteractionOracle(Guid playerId, CardType thisType) =>
        Computer(playerId)?.DoOptional(Table, Answers, playerId, null);

    public void InteractionPlaceOrMoveStar(Guid playerId, SpecificCardType fromCard) =>
        Computer(playerId)?.DoPlaceOrMoveStar(Table, Answers, playerId);

    /// <summary>
    /// The thief is asked, not the victim, and the victim's id isn't passed on. This question
    /// brings no action of its own, so the one still to be completed is read from the table,
    /// whereas InteractionOptional gets its action as a parameter.
    /// </summary>
    public void InteractionChooseWinterOverSummer(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType fromCard, WorkerType fromWorker) =>
        Computer(stealingPlayerId)?.DoOptional(Table, Answers, stealingPlayerId, Table.RoundDescription.ActionToComplete);

    public void InteractionSelectWineTokenToSell(Guid playerId, SpecificCardType fromCard) =>
        Computer(playerId)?.DoSelectWineTokenToSell(Table, Answers, playerId);

    public void InteractionSelectCardToDraft(Guid playerId) =>
        Computer(playerId)?.DoSelectCardToDraft(Table, Answers, playerId);

    public void InteractionSelectWineToDiscard(Guid playerId, WineType wineType, int minValue, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectWineToDiscard(Table, Answers, playerId, wineType, minValue);

    public void InteractionSelectGrapeToEarn(Guid playerId, int value, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectGrapeToEarn(Table, Answers, playerId, value);

    /// <summary>
    /// The structure card isn't handed on, so the computer chooses a place without being told which
    /// card it is for.
    /// </summary>
    public void InteractionChooseStructureCardLocation(Guid playerId, StructureCard structureCard, SpecificCardType fromCard) =>
        Computer(playerId)?.DoChooseStructureCardLocation(Table, Answers, playerId);

    public void InteractionEndTurn(Guid playerId, SpecificCardType fromcard) =>
        Computer(playerId)?.DoEndTurn(Table, Answers, playerId);

    /// <summary>
    /// The card matters here, but only as a flag: true for S_Organizer, false for any other.
    /// </summary>
    public void InteractionWakeUpChart(Guid playerId, SpecificCardType fromcard) =>
        Computer(playerId)?.DoWakeUpChart(Table, Answers, playerId, fromcard == SpecificCardType.S_Organizer);

    public void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard) =>
        Computer(playerId)?.DoPlaceWorker(Table, Answers, playerId, planner);

    /// <summary>
    /// The forbidden space and index are passed with the other limits, so the computer can leave
    /// that worker out of its choice.
    /// </summary>
    public void InteractionSelectWorkerToRetrieve(
        Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, SpecificCardType fromcard, bool thisSeasonAndNormalOnly) =>
        Computer(playerId)?.DoSelectWorkerToRetrieve(Table, Answers, playerId, grandeOnly, illegalAction, illegalIndex, thisSeasonAndNormalOnly);

    public void InteractionSelectGrapesToSell(Guid playerId, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectGrapesToSell(Table, Answers, playerId);

    /// <summary>
    /// The list goes to the computer as it came. Keep its order, in case the answer names an action
    /// by its place.
    /// </summary>
    public void InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker) =>
        Computer(playerId)?.DoSelectAction(Table, Answers, playerId, actions);

    public void InteractionSelectTwoActions(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectTwoActions(Table, Answers, playerId, actions);

    public void InteractionSelectVinesToSwitch(Guid playerId, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectVinesToSwitch(Table, Answers, playerId);

    public void InteractionSelectVineToUproot(Guid playerId, int amount, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectVineToUproot(Table, Answers, playerId, amount);

    public void InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker) =>
        Computer(playerId)?.DoOptional(Table, Answers, playerId, action);

    /// <summary>
    /// Neither the card nor keepplayer reaches the computer; it takes its turn from the table
    /// alone.
    /// </summary>
    public void InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer) =>
        Computer(playerId)?.DoPlayerTurn(Table, Answers, playerId);

    /// <summary>
    /// The computer learns whether types may be ignored, but not that the question may be about one
    /// specific order.
    /// </summary>
    public void InteractionFillOrder(Guid playerId, bool ignoreTypes, SpecificCardType fromcard, OrderCard? specificOrder) =>
        Computer(playerId)?.DoFillOrder(Table, Answers, playerId, ignoreTypes);

    public void InteractionHarvestAction(Guid playerId, SpecificCardType fromcard) =>
        Computer(playerId)?.DoHarvestAction(Table, Answers, playerId);

    /// <summary>
    /// The order changes on the way: mustBeType comes last in both, but the card before it is left
    /// out.
    /// </summary>
    public void InteractionMakeWine(Guid playerId, bool ignoreCellar, int minValue, bool supervisor, SpecificCardType fromcard, WineType mustBeType) =>
        Computer(playerId)?.DoMakeWine(Table, Answers, playerId, ignoreCellar, minValue, supervisor, mustBeType);

    /// <summary>
    /// Four flags in a row, passed in the same order as they came. Swapping two of them would still
    /// compile, and the computer would then plant by the wrong permissions.
    /// </summary>
    public void InteractionPlant(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, SpecificCardType fromcard) =>
        Computer(playerId)?.DoPlant(Table, Answers, playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value);

    public void InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard) =>
        Computer(playerId)?.DoPlayVisitor(Table, Answers, playerId, cardType);

    /// <summary>
    /// The list of allowed opponents may be null and is passed on as it is, so DoSelectOpponents
    /// has to handle both cases.
    /// </summary>
    public void InteractionSelectOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard, WorkerType fromWorker, List<Guid>? allowedOpponents) =>
        Computer(playerId)?.DoSelectOpponents(Table, Answers, playerId, maxAmount, allowedOpponents);

    public void InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) =>
        Computer(playerId)?.DoSelectNumberOfOpponents(Table, Answers, playerId, maxAmount);

    public void InteractionSelectParent(Guid playerId, bool selectingMamas, SpecificCardType specificCard) =>
        Computer(playerId)?.DoSelectParent(Table, Answers, playerId, selectingMamas);

    /// <summary>
    /// The computer isn't told of innkeeperOverride.
    /// </summary>
    public void InteractionSelectBothParents(Guid playerId, SpecificCardType specificCard, bool innkeeperOverride) =>
        Computer(playerId)?.DoSelectBothParents(Table, Answers, playerId);

    /// <summary>
    /// Computers aren't asked this one either, so no answer ever comes from inside the call. In a
    /// replay, an undo message from a computer is taken as its resignation.
    /// </summary>
    public void InteractionPromptUndo(Guid playerId, SpecificCardType fromcard) { }
}
