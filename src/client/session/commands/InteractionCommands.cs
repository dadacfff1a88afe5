using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// The decisions. What a person is shown for each stands in PersonQuestions; a computer is asked by the rules, through PendingQuestion.

public sealed record InteractionBuildStructureCommand(Guid PlayerId, int Discount, int MaxValue, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionChooseStructureCardLocationCommand(Guid PlayerId, StructureCard StructureCard, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionChooseWinterOverSummerCommand(
    Guid StealingPlayerId, Guid VictimPlayerId, SpecificCardType Fromcard, WorkerType FromWorkerType) : IInteraction
{
    public Guid PlayerId => StealingPlayerId;
}
public sealed record InteractionChooseWorkerTypeCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionDestroyStructureCommand(Guid PlayerId) : IInteraction;
public sealed record InteractionEndTurnCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionFillOrderCommand(Guid PlayerId, bool IgnoreTypes, SpecificCardType Fromcard, OrderCard? SpecificOrder) : IInteraction;
public sealed record InteractionHarvestActionCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionMakeWineCommand(
    Guid PlayerId, bool IgnoreCellar, int MinValue, bool Supervisor, SpecificCardType Fromcard, WineType MustBeType) : IInteraction;
public sealed record InteractionOptionalCommand(Guid PlayerId, QLNActionBase Action, SpecificCardType Fromcard, WorkerType FromWorker) : IInteraction;
public sealed record InteractionOracleCommand(Guid PlayerId, CardType ThisType) : IInteraction;
public sealed record InteractionPlaceOrMoveStarCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionPlaceWorkerCommand(Guid PlayerId, bool Planner, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionPlantCommand(
    Guid PlayerId, bool IgnoreFieldValue, bool IgnorePrerequisites, bool Agriculturist, bool Scorefor4Value, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionPlayVisitorCommand(Guid PlayerId, CardType CardType, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionPlayerTurnCommand(Guid PlayerId, SpecificCardType Fromcard, bool Keepplayer) : IInteraction;
public sealed record InteractionPromptUndoCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectActionCommand(
    Guid PlayerId, List<QLNActionBase> Actions, SpecificCardType Fromcard, WorkerType FromWorker) : IInteraction;
public sealed record InteractionSelectBothParentsCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectBuySellFieldCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectCardToDraftCommand(Guid PlayerId) : IInteraction;
public sealed record InteractionSelectDiscardsCommand(
    Guid PlayerId, int Amount, CardType CardType, SpecificCardType Fromcard, int MinimumDiscardIndex) : IInteraction;
public sealed record InteractionSelectGrapeToEarnCommand(Guid PlayerId, int Value, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectGrapesToDiscardCommand(Guid PlayerId, int Amount, int MinValue, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectGrapesToSellCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectNumberOfOpponentsCommand(Guid PlayerId, int MaxAmount, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectOpponentsCommand(
    Guid PlayerId, int Amount, SpecificCardType Fromcard, WorkerType FromWorker, List<Guid>? AllowedOpponents) : IInteraction;
public sealed record InteractionSelectParentCommand(Guid PlayerId, bool SelectingMamas, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectSpecificWinesToAgeCommand(Guid PlayerId, SpecificCardType Fromcard, int MaxCount) : IInteraction;
public sealed record InteractionSelectTwoActionsCommand(Guid PlayerId, List<QLNActionBase> Actions, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectVineToUprootCommand(Guid PlayerId, int Amount, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectVinesToSwitchCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectWineToAgeCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectWineToDiscardCommand(Guid PlayerId, WineType WineType, int MinValue, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectWineTokenToSellCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectWorkerToRetrieveCommand(
    Guid PlayerId, bool GrandeOnly, ActionSpaceType IllegalAction, int IllegalIndex, SpecificCardType Fromcard, bool ThisSeasonAndNormalOnly) : IInteraction;
public sealed record InteractionWakeUpChartCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
