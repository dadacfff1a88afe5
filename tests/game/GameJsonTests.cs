/*
 * Guards the saved form of games: the names under which classes are stored, and the way of a whole
 * game through JSON and back. The first test compares the list in Tags with the records that
 * JsonHelper knows from the game's own assembly. The second builds a game for each board in
 * Boards, writes it, reads it and writes it again. They complement each other, since the second
 * would still pass after a class was renamed, while texts written earlier could no longer be read.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN.Tests;

public class GameJsonTests
{
    // Saved games, turn steps and peers name these classes. Add to the list, but never rename.
    const string Tags = """
        AddTriggerAction AgeCrushedAction AgeOneWineAction AgeSpecificWinesAction AgeWinesAction BankerAction
        BuildSpecificStructureAction BuildStructureAction BuySellFieldsAction CaravanAction ChangePlayerAction
        ChangeResidualPaymentAction CheckVictoryAction ChooseStructureCardLocationAction
        ChooseWinterOverSummerAction ChooseWorkerTypeAction ContinueAction DestroyStructureAction
        DiscardAction DiscardCrushedAction DiscardWineAction DraftCardsAction DrawAction DrawParentsAction
        EarnCrushedAction EarnLiraAction EarnLiraForEmptyFieldsAction EarnLiraPerCardInHandAction
        EarnScoreAction EarnScoreForDifferentVineTypesAction EarnScoreForForeignWorkersAction
        EarnScoreForPlantedFieldsAction EarnScoreForStructureAmountAction EarnScoreForStructuresAction
        EarnScoreForVinesTotalAction EarnScoreForWorkerTotalAction EarnScorePerWineOfTypeAction EarnWineAction
        EndTurnAction FillOrderAction GainScoreForPlantedFieldsAction GovernorAction GuestSpeakerAction
        HandymanAction HarvestAction InnkeeperAction InnkeeperWorkerAction MakeWineAction ManagerAction
        MentorAction MotivatorAction OptionalAction OracleAction OrganizerAction PassDraftCardsAction
        PlaceOrMoveStarAction PlaceWorkerAction PlantAction PlayVisitorAction PlayerTurnAction
        PoliticianAction PromptUndoAction QueenAction RemoveTriggerAction ResidualPaymentAction
        RetrieveAllWorkersAction RetrieveWorkerAction RewardForOpponentActionEnd RewardForOpponentActionStart
        ScoringAndEndGameAction SelectActionAction SelectTwoActionsAction SellGrapesAction SellWineTokenAction
        ShuffleDiscardAction StartEndOfYearAction StartFallAction StartGameAction StartSpringAction
        StartSummerAction StartWinterAction StealCardAction SwindlerAction SwitchVinesAction
        TakeFromDiscardAction TastingRoomAction TradeOneForOneAction TrainWorkerAction UpgradeCellarAction
        UprootAction VendorAction VolunteerCrewAction WakeUpChartAction WeddingPartyAction

        CanBuildAnyStructurePrecondition CanBuildOrPlantPrecondition CanBuildSpecificStructurePrecondition
        CanBuildThenPlantPrecondition CanBuySellFieldPrecondition CanDestroyStructureCardPrecondition
        CanDoActionSpaceAfterRetrievingPrecondition CanDoBonusActionAfterPayingLiraPrecondition
        CanFulfilAnyOrderPrecondition CanFulfilSpecificOrderPrecondition CanHarvestOrMakeWinePrecondition
        CanHarvestPrecondition CanMakeWinePrecondition CanPlantAnyVinePrecondition
        CanPlantSpecificVinePrecondition CanPlayQueenPrecondition CanPlaySeasonalVisitorPrecondition
        CanSellGrapeBuySellFieldPrecondition CanSellGrapePrecondition CanSwitchVinesPrecondition
        CanTradeOneForOnePrecondition CanTrainPrecondition CanUpgradeCellarPrecondition CanUprootPrecondition
        DiscardPilesHaveCardsPrecondition HasAvailableWorkerPrecondition HasCardTypePrecondition
        HasCrushedPrecondition HasMinCardsPrecondition HasMinWorkersPrecondition
        HasRetrievableWorkerPrecondition HasSpaceForStructureCardPrecondition HasStarPrecondition
        HasStructurePrecondition HasWinePrecondition IsOrIsNotSeasonPrecondition LogicalOrPrecondition
        MinLiraPrecondition MinResidualPrecondition MinScorePrecondition

        Card CompactGameState Game OrderCard PreconditionBase QLNActionBase QLNAdditionalData
        QLNAdditionalDataFilter Statistics StructureCard VineCard VisitorCard

        korvo.Logic.QLN.Messages.Messages.RequestCompleteBooleanMessage
        korvo.Logic.QLN.Messages.Messages.RequestCompleteIntegerMessage
        korvo.Logic.QLN.Messages.Messages.RequestCompleteIntegerListMessage
        korvo.Logic.QLN.Messages.Messages.RequestCompleteIntegerList2Message
        korvo.Logic.QLN.Messages.Messages.RequestEndTurnMessage
        korvo.Logic.QLN.Messages.Messages.RequestPromptUndoMessage
        """;

    /// <summary>
    /// A new record class fails here until its name stands in Tags. A renamed one shows up on both
    /// sides, as a name without a class and a class without a name.
    /// </summary>
    [Fact]
    public void SavedGamesFindTheirClasses()
    {
        // Narrows KnownRecords to the assembly of Game, so records from other assemblies need no
        // entry in Tags.
        var thisGame = typeof(Game).Assembly;

        // A null separator splits at any white space, and empty entries are dropped, so the layout
        // of Tags doesn't matter. Both sides are sorted, so neither does its order, but a name
        // listed twice would fail. VineCard stands there by its short name, whereas
        // RequestEndTurnMessage matches only with korvo.Logic.QLN.Messages.Messages in front.
        Assert.Equal(
            Tags.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Order(),
            JsonHelper.KnownRecords.Where(type => type.Assembly == thisGame).Select(TagName).Order());
    }

    // Most stand in one namespace; the tag of any other one is listed in full.
    static string TagName(Type type) => type.Namespace == "korvo.Logic.QLN" ? type.Name : type.FullName!;

    /// <summary>
    /// Each array is one row and reaches the test whole, as its single argument. The controller is
    /// asked again on every access, as nothing is kept here.
    /// </summary>
    public static TheoryData<ActionSpace[]> Boards => new(
        GameComponentController.CreateStandardActionSpaces(),
        GameComponentController.CreateLorvaneActionSpacesWithoutStructures(),
        GameComponentController.CreateLorvaneActionSpacesWithStructures());

    [Theory]
    [MemberData(nameof(Boards))]
    public void AGameComesBackAsItWasSaved(ActionSpace[] board)
    {
        // Structure cards are asked for so that their class takes part as well.
        var cards = GameComponentController.CreateAllCards(structureCards: true);
        // Taking the action of every visitor card covers their classes without naming them. The
        // list is typed by the base class, so the reader has to learn the concrete class of each
        // item from the text. The actions are the very objects that the cards hold, so the game
        // reaches them in two ways.
        List<QLNActionBase> queue = [.. cards.OfType<VisitorCard>().Select(card => card.Action)];
        // This precondition refers to a space that the game also holds in ActionSpaces. The card
        // that owns the first action changes along with it.
        queue[0].Preconditions.Add(new CanDoActionSpaceAfterRetrievingPrecondition { actionSpace = board[0] });
        // The game is assembled directly and never played. The random generator and the additional
        // data are set so that they go through the text too.
        var game = new Game
        {
            AllCards = cards,
            ActionSpaces = board,
            RandGenerator = new(3),
            RoundDescription = new() { EnqueuedActions = queue },
            NetworkGameInfos = new() { AdditionalGameData = new QLNAdditionalData { RandomSeed = 3 } },
        };

        var text = JsonHelper.Serialize(game);
        var read = JsonHelper.Deserialize<Game>(text)!;

        // Texts are compared instead of objects: a written value that is lost or altered in
        // reading makes the second text differ from the first.
        Assert.Equal(text, JsonHelper.Serialize(read));
        // The texts would also agree if both had left out the same thing. The classes are
        // therefore compared with the queue as it was before writing, item by item and in order.
        Assert.Equal(queue.Select(action => action.GetType()), read.RoundDescription.EnqueuedActions.Select(action => action.GetType()));
    }
}
