/*
 * Holds the data of each change the screen has to show, one immutable record per kind of event.
 * The records do no work themselves: ICommand.Execute calls DoExecute, which IDisplay implements
 * by handing the record to Showing.Show, and the command settles with the promise that returns.
 * Lists and arrays are kept by reference, so whoever builds a command must not go on changing them
 * until it has been shown. The exception to plain data is a seat-order test on
 * DisplayWakeUpChartPlacementCommand.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// What happened in the game. What each shows stands in Displays.

public sealed record DisplayAITakeoverCommand(Guid Surrenderid) : IDisplay;
/// <summary>
/// ActionSpaceType and Index together name the place; neither is checked here, so a wrong index
/// only comes to light when the command is shown.
/// </summary>
public sealed record DisplayActivatedMessengerCommand(Guid PlayerId, ActionSpaceType ActionSpaceType, int Index) : IDisplay;
public sealed record DisplayAgeCrushedCommand(Guid PlayerId, bool[] NewReds, bool[] NewWhites) : IDisplay;
public sealed record DisplayAgeSingleWineCommand(Guid PlayerId, WineType WineType, int WineValue) : IDisplay;
/// <summary>
/// Four arrays of the same type follow one another, so only their order tells the wines apart: red,
/// white, blush, sparkling. Record equality compares arrays by reference, so two commands with the
/// same contents in different arrays are not equal.
/// </summary>
public sealed record DisplayAgeWinesCommand(Guid PlayerId, bool[] RedWines, bool[] WhiteWines, bool[] BlushWines, bool[] SparklingWines) : IDisplay;
public sealed record DisplayBuildStructureCardCommand(Guid PlayerId, SpecificCardType SpecificCardType) : IDisplay;
public sealed record DisplayBuildStructureCommand(Guid PlayerId, StructureType StructureType) : IDisplay;
public sealed record DisplayBuySellFieldCommand(Guid PlayerId, int FieldId, bool Bought) : IDisplay;
public sealed record DisplayCardDrawWarningCommand(Guid PlayerId) : IDisplay;
/// <summary>
/// IDisplay, unlike IInteraction, demands no PlayerId, so a display can name its player after the
/// role, as here, or have none.
/// </summary>
public sealed record DisplayChangeCurrentPlayerCommand(Guid NewPlayerId) : IDisplay;
public sealed record DisplayChangeResidualPaymentCommand(Guid PlayerId, int Amount, int From) : IDisplay;
public sealed record DisplayChooseWorkerTypeCommand(Guid PlayerId, WorkerType WorkerType, bool UsableNow) : IDisplay;
/// <summary>
/// Carries no data, so any two instances are equal.
/// </summary>
public sealed record DisplayClearWakeUpChartCommand : IDisplay;
public sealed record DisplayDestroyStructureCommand(Guid PlayerId, int Index, SpecificCardType SpecificCardType) : IDisplay;
/// <summary>
/// Both lists are held as given, without a check that they are equally long. Equality goes by list
/// reference, not by contents.
/// </summary>
public sealed record DisplayDiscardCardsCommand(Guid PlayerId, List<SpecificCardType> CardTypes, List<int> Indexes) : IDisplay;
public sealed record DisplayDiscardCrushedCommand(Guid PlayerId, List<CrushedType> CrushedTypes, List<int> CrushedValues) : IDisplay;
public sealed record DisplayDiscardWineCommand(Guid PlayerId, WineType WineType, int Value) : IDisplay;
/// <summary>
/// Amount stands beside Newcards and is not derived from it, so the sender has to set both.
/// </summary>
public sealed record DisplayDrawCardsCommand(Guid PlayerId, CardType CardType, int Amount, List<SpecificCardType> Newcards) : IDisplay;
public sealed record DisplayDrawParentsCommand(Guid PlayerId, ParentCardType MamaCard, ParentCardType PapaCard) : IDisplay;
public sealed record DisplayEarnCrushedCommand(Guid PlayerId, CrushedType CrushedType, int Value, int ActualValue) : IDisplay;
public sealed record DisplayEarnLiraCommand(Guid PlayerId, int Amount) : IDisplay;
public sealed record DisplayEarnScoreCommand(Guid PlayerId, int Amount) : IDisplay;
public sealed record DisplayEarnWineCommand(Guid PlayerId, WineType WineType, int Value, int ActualValue) : IDisplay;
public sealed record DisplayFieldHarvestedCommand(Guid PlayerId, int FieldId) : IDisplay;
public sealed record DisplayGamePhaseCommand(GamePhase GamePhase) : IDisplay;
public sealed record DisplayGetTemporaryWorkerCommand(Guid PlayerId) : IDisplay;
public sealed record DisplayGiveTourCommand(Guid PlayerId, int Amount, bool Usetasingroom) : IDisplay;
/// <summary>
/// Tells of a wine already made, so it holds the grapes used and the resulting value and type,
/// where InteractionMakeWineCommand holds only the limits for the choice. IgnoreCellar and
/// Supervisor appear in both.
/// </summary>
public sealed record DisplayMakeWineCommand(
    Guid PlayerId, List<CrushedType> CrushedTypes, List<int> CrushedValues, int WineValue, WineType Winetype, bool IgnoreCellar, bool Supervisor) : IDisplay;
public sealed record DisplayNoLegalActionsCommand(Guid PlayerId) : IDisplay;
/// <summary>
/// Holds the action object itself, not a copy or a text of it.
/// </summary>
public sealed record DisplayOptionalActionUnavailableCommand(Guid PlayerId, QLNActionBase ImpossibleAction) : IDisplay;
public sealed record DisplayParentCardsCommand(Guid ActiveplayerId, ParentCardType Mamacard, ParentCardType Papacard) : IDisplay;
public sealed record DisplayPassedCommand(Guid PlayerId) : IDisplay;
public sealed record DisplayPassedUnaskedCommand(Guid PlayerId) : IDisplay;
/// <summary>
/// Two Guids stand side by side, the payer first and the Soldato's player second. Swapped, they
/// would still compile and show the payment the wrong way round.
/// </summary>
public sealed record DisplayPaySoldatoCommand(Guid PayingPlayerId, Guid SoldatoPlayerId, ActionSpaceType ActionSpaceType) : IDisplay;
public sealed record DisplayPlaceOrMoveStarCommand(Guid PlayerId, int FromIndex, int ToIndex) : IDisplay;
public sealed record DisplayPlacedWorkerCommand(Guid PlayerId, int Fromindex, ActionSpaceType Actiontype, int Toindex) : IDisplay;
/// <summary>
/// Repeats the four rule flags of InteractionPlantCommand in the same order and adds what was
/// chosen: the card and the field.
/// </summary>
public sealed record DisplayPlantCommand(
    Guid PlayerId, SpecificCardType CardType, int Fieldid, bool IgnoreFieldValue, bool IgnorePrerequisites, bool Agriculturist,
    bool Scorefor4Value) : IDisplay;
public sealed record DisplayPlayedVisitorCommand(Guid PlayerId, SpecificCardType SpecificCardType) : IDisplay;
public sealed record DisplayPlayerTurnEndedCommand(Guid PlayerId) : IDisplay;
public sealed record DisplayRefreshWorkersCommand(Guid PlayerId, int NormalWorkersCount) : IDisplay;
public sealed record DisplayRemoveAllWorkersCommand(Guid OnlyThisPlayer) : IDisplay;
public sealed record DisplayResidualPaymentCommand(Guid PlayerId, int ResidualPayment) : IDisplay;
public sealed record DisplayRetrieveWorkerCommand(Guid PlayerId, ActionSpaceType CurrentActionSpace, int WorkerIndex, bool ExtraWorker) : IDisplay;
public sealed record DisplaySelectActionCommand(Guid PlayerId, int Actionselected) : IDisplay;
public sealed record DisplaySelectTwoActionsCommand(Guid PlayerId, List<int> Actionsselected) : IDisplay;
public sealed record DisplaySellGrapesCommand(Guid PlayerId, List<int> RedGrapes, List<int> WhiteGrapes, int EarnedLira) : IDisplay;
public sealed record DisplaySignalEarnLiraPerCardInHandCommand(Guid PlayerId) : IDisplay;
public sealed record DisplaySignalEarnScoreForDifferentVineTypesCommand(Guid PlayerId) : IDisplay;
public sealed record DisplayStartTutorialCommand(int TutorialIndex) : IDisplay;
/// <summary>
/// The thief comes first and the victim second, the same order as in
/// InteractionChooseWinterOverSummerCommand.
/// </summary>
public sealed record DisplayStealCardCommand(Guid StealingPlayerId, Guid VictimPlayerId, SpecificCardType SpecificCardType, int Index) : IDisplay;
public sealed record DisplaySuffleDiscardCommand(CardType CardType) : IDisplay;
/// <summary>
/// The four numbers form two pairs, field and index of one vine, then field and index of the other.
/// </summary>
public sealed record DisplaySwitchVinesCommand(Guid PlayerId, int Field1, int Index1, int Field2, int Index2) : IDisplay;
public sealed record DisplayTrainWorkerCommand(Guid PlayerId, int Discount, bool UsableNow) : IDisplay;
public sealed record DisplayUpgradeCellarCommand(Guid PlayerId, bool Tolarge, int Discount) : IDisplay;
public sealed record DisplayUprootCommand(Guid PlayerId, int Vines) : IDisplay;
/// <summary>
/// The order of the list is the message: it is kept just as given, and nothing here sorts it.
/// </summary>
public sealed record DisplayVictoryCommand(List<Guid> Scoreorder) : IDisplay;
/// <summary>
/// IsLastPlayer looks one seat ahead and wraps round by the remainder. With seats A, B, C and start
/// player A, C has index 2, and (2 + 1) % 3 = 0 gives A, so C is last; with start player B it is A,
/// whose next seat is 1. The first test settles a game with one player, who would otherwise follow
/// themselves and count as last. The player must be in PlayerGuidsSorted: for a stranger IndexOf
/// gives -1 and the first seat would be tested.
/// </summary>
public sealed record DisplayWakeUpChartPlacementCommand(Guid PlayerId, int Selectedindex) : IDisplay
{
    /// <summary>The player sits just before the start player, and so chooses a row last.</summary>
    public static bool IsLastPlayer(Game game, Guid player) =>
        player != game.StartPlayer && game.PlayerGuidsSorted[(game.PlayerGuidsSorted.IndexOf(player) + 1) % game.PlayerGuidsSorted.Count] == game.StartPlayer;
}
/// <summary>
/// Has no player at all, only the worker type that came instead.
/// </summary>
public sealed record DisplayInnkeeperNotAllowedCommand(WorkerType RandomReplacement) : IDisplay;
