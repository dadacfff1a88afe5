/*
 * Turns the questions of the rules into calls of Decide: a default method pairs its GameState with
 * a lambda that lists the legal moves through the GetAll methods of BaseQLNAI. Limits such as a
 * discount or a minimum value travel only inside that lambda, so Decide knows them just by the
 * moves it gets. The list is built when Decide calls the lambda, from the game as it stands then,
 * and not at all if it never does. An implementer has to supply Decide and DoOptional, which have
 * no default body.
 */
using korvo.BaseLogic.AI;
using static korvo.Logic.QLN.AI.BaseQLNAI;

namespace korvo.Logic.QLN.AI;

/// <summary>What a player is asked to decide.</summary>
public enum GameState
{
    BuildStructure, EndTurn, FillOrder, HarvestAction, MakeWine, Optional, PlaceWorker, SelectOpponents, SelectNumberOfOpponents,
    Plant, PlayVisitor, SelectAction, SelectBuySellField, SelectDiscards, SelectGrapesToDiscard, SelectGrapesToSell, SelectGrapeToEarn,
    SelectTwoActions, SelectVinesToSwitch, SelectVineToUproot, SelectWineToAge, SelectWineToDiscard, SelectWorkerToRetrieve,
    SelectMama, SelectPapa, SelectBothParents, WakeUpChart, PlaceOrMoveStar, SelectWineTokenToSell, SelectCardToDraft,
    ChooseStructureCardLocation, ChooseWorkerType, DestroyStructure, SelectSpecificWinesToAge,
}

/// <summary>
/// A computer player. Each operation answers the pending question of a player through exactly one answer operation of
/// the port it is given, just as a person's client would; <see cref="DoPlayerTurn"/> only hears that a turn begins.
/// </summary>
public interface IQLNAI
{
    /// <summary>Answers a question with a legal move. All questions of the rules come down to this one.</summary>
    /// <param name="moves">Lists them. There may be thousands, so ask only when needed.</param>
    void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves);

    /// <summary>
    /// The empty default sends nothing through the port, so a player with nothing to prepare can
    /// leave it out.
    /// </summary>
    void DoPlayerTurn(Game game, IQLNMessageManager messageManager, Guid playerId) { }

    /// <summary>
    /// An answer made up without the list would have to respect discount and maxValue by itself,
    /// and Decide isn't told them.
    /// </summary>
    void DoBuildStructure(Game game, IQLNMessageManager messageManager, Guid playerId, int discount, int maxValue) =>
        Decide(game, messageManager, playerId, GameState.BuildStructure, () => GetAllBuildStructureActions(playerId, discount, maxValue, game));

    /// <summary>
    /// UctAI answers this state with RequestEndTurn before it looks at the moves, so there the list
    /// is never built.
    /// </summary>
    void DoEndTurn(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.EndTurn, () => GetAllEndTurnActions(playerId, game));

    void DoFillOrder(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreTypes) =>
        Decide(game, messageManager, playerId, GameState.FillOrder, () => GetAllFillOrderActions(playerId, ignoreTypes, game));

    void DoHarvestAction(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.HarvestAction, () => GetAllHarvestActionActions(playerId, game));

    /// <summary>
    /// The lister takes mustBeType after game, not in the order used here.
    /// </summary>
    void DoMakeWine(
        Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreCellar, int minValue, bool supervisor, WineType mustBeType) =>
        Decide(game, messageManager, playerId, GameState.MakeWine, () => GetAllMakeWineActions(playerId, ignoreCellar, minValue, supervisor, game, mustBeType));

    /// <summary>
    /// Decide has no parameter for the action in question, so an implementer must weigh it here.
    /// The action may be null: UctAI then says yes at once.
    /// </summary>
    void DoOptional(Game game, IQLNMessageManager messageManager, Guid playerId, QLNActionBase? action);

    /// <summary>
    /// Planner shapes the move list but isn't passed to Decide, so OpeningBook reads the same fact
    /// from RoundDescription.ActionToComplete. In a search this is one of the two states at which
    /// UctAI scores a line when it opens a new node.
    /// </summary>
    void DoPlaceWorker(Game game, IQLNMessageManager messageManager, Guid playerId, bool Planner) =>
        Decide(game, messageManager, playerId, GameState.PlaceWorker, () => GetAllPlaceWorkerActions(playerId, game, Planner));

    /// <summary>
    /// Four flags in a row share one type, so a swapped pair would compile and quietly list the
    /// wrong plantings. Keep their order the same here, in the lister and at the caller.
    /// </summary>
    void DoPlant(Game game, IQLNMessageManager messageManager, Guid playerId, bool ignoreFieldValue,
        bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) =>
        Decide(game, messageManager, playerId, GameState.Plant,
            () => GetAllPlantActions(playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value, game));

    /// <summary>
    /// The state is the same for each kind of visitor card, so a player that wants to treat the
    /// kinds apart must override this method or look at the moves.
    /// </summary>
    void DoPlayVisitor(Game game, IQLNMessageManager messageManager, Guid playerId, CardType cardType) =>
        Decide(game, messageManager, playerId, GameState.PlayVisitor, () => GetAllPlayVisitorActions(playerId, game, cardType));

    /// <summary>
    /// The lambda holds the caller's list itself, not a copy, so the list must stay unchanged until
    /// Decide has asked for the moves.
    /// </summary>
    void DoSelectAction(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions) =>
        Decide(game, messageManager, playerId, GameState.SelectAction, () => GetAllSelectActionActions(playerId, actions, game));

    void DoSelectBuySellField(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectBuySellField, () => GetAllSelectBuySellFieldActions(playerId, game));

    void DoSelectDiscards(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, CardType cardType, int minimumDiscardIndex) =>
        Decide(game, messageManager, playerId, GameState.SelectDiscards,
            () => GetAllSelectDiscardsActions(playerId, amount, cardType, game, minimumDiscardIndex));

    /// <summary>
    /// amount and minValue are neighbours of one type, so only their order tells them apart in the
    /// lister.
    /// </summary>
    void DoSelectGrapesToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, int minValue) =>
        Decide(game, messageManager, playerId, GameState.SelectGrapesToDiscard, () => GetAllSelectGrapesToDiscardActions(playerId, amount, minValue, game));

    void DoSelectGrapesToSell(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectGrapesToSell, () => GetAllSelectGrapesToSellActions(playerId, game));

    void DoSelectGrapeToEarn(Game game, IQLNMessageManager messageManager, Guid playerId, int value) =>
        Decide(game, messageManager, playerId, GameState.SelectGrapeToEarn, () => GetAllSelectGrapeToEarnActions(playerId, value, game));

    /// <summary>
    /// The question gets a single answer, so one move has to stand for both actions together.
    /// </summary>
    void DoSelectTwoActions(Game game, IQLNMessageManager messageManager, Guid playerId, List<QLNActionBase> actions) =>
        Decide(game, messageManager, playerId, GameState.SelectTwoActions, () => GetAllSelectTwoActionsActions(playerId, actions, game));

    void DoSelectVinesToSwitch(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectVinesToSwitch, () => GetAllSelectVinesToSwitchActions(playerId, game));

    void DoSelectVineToUproot(Game game, IQLNMessageManager messageManager, Guid playerId, int amount) =>
        Decide(game, messageManager, playerId, GameState.SelectVineToUproot, () => GetAllSelectVineToUprootActions(playerId, game, amount));

    void DoSelectWineToAge(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectWineToAge, () => GetAllSelectWineToAgeActions(playerId, game));

    void DoSelectWineToDiscard(Game game, IQLNMessageManager messageManager, Guid playerId, WineType wineType, int minValue) =>
        Decide(game, messageManager, playerId, GameState.SelectWineToDiscard, () => GetAllSelectWineToDiscardActions(playerId, wineType, minValue, game));

    /// <summary>
    /// The limits reach the lister unchanged, after game. The two flags are both bool, so swapping
    /// them would compile.
    /// </summary>
    void DoSelectWorkerToRetrieve(Game game, IQLNMessageManager messageManager, Guid playerId, bool grandeOnly,
        ActionSpaceType illegalAction, int illegalIndex, bool thisSeasonAndNormalOnly) =>
        Decide(game, messageManager, playerId, GameState.SelectWorkerToRetrieve,
            () => GetAllSelectWorkerToRetrieveActions(playerId, game, grandeOnly, illegalAction, illegalIndex, thisSeasonAndNormalOnly));

    /// <summary>
    /// UctAI also scores a line when a new node meets this state, so asking the question under
    /// another GameState would change how far its lines run.
    /// </summary>
    void DoWakeUpChart(Game game, IQLNMessageManager messageManager, Guid playerId, bool Organizer) =>
        Decide(game, messageManager, playerId, GameState.WakeUpChart, () => GetAllWakeupChartActions(playerId, game, Organizer));

    /// <summary>
    /// allowedOpponents may be null and is handed on as it is, so the lister has to deal with that
    /// case.
    /// </summary>
    void DoSelectOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount, List<Guid>? allowedOpponents) =>
        Decide(game, messageManager, playerId, GameState.SelectOpponents, () => GetAllSelectOpponentsActions(playerId, game, amount, allowedOpponents));

    void DoSelectNumberOfOpponents(Game game, IQLNMessageManager messageManager, Guid playerId, int amount) =>
        Decide(game, messageManager, playerId, GameState.SelectNumberOfOpponents, () => GetAllSelectNumberOfOpponentsActions(playerId, game, amount));

    /// <summary>
    /// The lister takes no arguments and serves mamas and papas alike; only the state tells Decide
    /// which is being chosen. With selectingMamas true it is SelectMama, otherwise SelectPapa.
    /// </summary>
    void DoSelectParent(Game game, IQLNMessageManager messageManager, Guid playerId, bool selectingMamas) =>
        Decide(game, messageManager, playerId, selectingMamas ? GameState.SelectMama : GameState.SelectPapa, GetAllSelectParentActions);

    /// <summary>
    /// Passes the method itself as the lister, since it needs neither the player nor the game.
    /// </summary>
    void DoSelectBothParents(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectBothParents, GetAllSelectBothParentActions);

    void DoPlaceOrMoveStar(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.PlaceOrMoveStar, () => GetAllPlaceOrMoveStarActions(playerId, game));

    void DoSelectWineTokenToSell(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectWineTokenToSell, () => GetAllSelectWineTokenToSellActions(playerId, game));

    void DoSelectCardToDraft(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.SelectCardToDraft, () => GetAllSelectCardToDraftActions(playerId, game));

    void DoChooseStructureCardLocation(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.ChooseStructureCardLocation, () => GetAllChooseStructureCardLocationActions(playerId, game));

    void DoDestroyStructure(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.DestroyStructure, () => GetAllDestroyStructureActions(playerId, game));

    void DoChooseWorkerType(Game game, IQLNMessageManager messageManager, Guid playerId) =>
        Decide(game, messageManager, playerId, GameState.ChooseWorkerType, () => GetAllChooseWorkerTypeActions(playerId, game));

    /// <summary>
    /// One move has to name the whole set of wines, since the question gets a single answer.
    /// </summary>
    void DoSelectSpecificWinesToAge(Game game, IQLNMessageManager messageManager, Guid playerId, int maxCount) =>
        Decide(game, messageManager, playerId, GameState.SelectSpecificWinesToAge, () => GetAllSelectSpecificWinesToAgeActions(playerId, game, maxCount));
}
