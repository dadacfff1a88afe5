/*
 * Receives what the rules announce in a simulated game and turns it into console text. Nearly all
 * Display methods only hand their arguments to one of the two Trace overloads, which put the
 * operation's name in front and write nothing unless verbose is set. PrintGame stands apart: it
 * describes the whole position whatever verbose says, using Print, Field and Workers. Names come
 * from the game this object holds, so that must be the game being announced.
 */
using System.Runtime.CompilerServices;
using System.Text;

namespace korvo.Logic.QLN.AI;

// What a simulated game tells on the console when asked to.
partial class AIMessageManager
{
    /// <summary>
    /// Tokens ends each value with a blank, which is why no space stands before newWhites.
    /// </summary>
    public virtual void DisplayAgeCrushed(Guid playerId, bool[] newReds, bool[] newWhites) =>
        Trace($"{Name(playerId)} newReds: {Tokens(newReds)}newWhites: {Tokens(newWhites)}");
    public virtual void DisplayAgeSingleWine(Guid playerId, WineType wineType, int wineValue) =>
        Trace($"{Name(playerId)} wineType: {wineType} wineValue: {wineValue}");
    /// <summary>
    /// Blush values are read from 4 and sparkling ones from 7, as in Print; lower entries would be
    /// left out even if set.
    /// </summary>
    public virtual void DisplayAgeWines(Guid playerId, bool[] redWines, bool[] whiteWines, bool[] blushWines, bool[] sparklingWines) =>
        Trace($"{Name(playerId)} redWines: {Tokens(redWines)}whiteWines: {Tokens(whiteWines)}"
            + $"blushWines: {Tokens(blushWines, 4)}sparkWines: {Tokens(sparklingWines, 7)}");
    /// <summary>
    /// Writes the bare Guid, so unlike the lines that use Name this needs no entry in game.Players.
    /// </summary>
    public virtual void DisplayAITakeover(Guid surrenderid) => Trace($"surrenderid: {surrenderid}");
    public virtual void DisplayBuildStructure(Guid playerId, StructureType structureType) =>
        Trace($"{Name(playerId)} structureType: {structureType}");
    public virtual void DisplayBuySellField(Guid playerId, int fieldId, bool bought) =>
        Trace($"{Name(playerId)} fieldId: {fieldId} bought: {bought}");
    public virtual void DisplayChangeCurrentPlayer(Guid newPlayerId) => Trace($"{Name(newPlayerId)}");
    public virtual void DisplayChangeResidualPayment(Guid playerId, int amount, int from) =>
        Trace($"{Name(playerId)} amount: {amount} from: {from}");
    /// <summary>
    /// Trace without text writes just the operation, here "DisplayClearWakeUpChart. ". The methods
    /// below that use the same form don't tell the player either.
    /// </summary>
    public virtual void DisplayClearWakeUpChart() => Trace();
    public virtual void DisplayGetTemporaryWorker(Guid playerId) => Trace();
    public virtual void DisplayPassed(Guid playerId) => Trace();
    public virtual void DisplayPassedUnasked(Guid playerId) => Trace();
    public virtual void DisplayUproot(Guid playerId, int vines) => Trace($"{Name(playerId)} vines: {vines}");
    public virtual void DisplayBuildStructureCard(Guid playerId, SpecificCardType structure) => Trace($"{Name(playerId)} {structure}");
    public virtual void DisplayPlayerTurnEnded(Guid playerId) => Trace();
    public virtual void DisplayRemoveAllWorkers(Guid onlyThisPlayer) => Trace();
    public virtual void DisplaySignalEarnLiraPerCardInHand(Guid playerId) => Trace();
    public virtual void DisplaySignalEarnScoreForDifferentVineTypes(Guid playerId) => Trace();
    public virtual void DisplayDiscardCards(Guid playerId, List<SpecificCardType> cardTypes, List<int> indexes) =>
        Trace($"{Name(playerId)} cardTypes: {cardTypes}");
    /// <summary>
    /// Grapes joins the two lists by position, so they must run in step. The player isn't named in
    /// this line.
    /// </summary>
    public virtual void DisplayDiscardCrushed(Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues) =>
        Trace($"{Grapes(crushedTypes, crushedValues)}");
    public virtual void DisplayDiscardWine(Guid playerId, WineType wineType, int value) =>
        Trace($"{Name(playerId)} wineType: {wineType} value: {value}");
    public virtual void DisplayDrawCards(Guid playerId, CardType cardType, int amount, List<SpecificCardType> newcards) =>
        Trace($"{Name(playerId)} cardType: {cardType} amount: {amount} newcards: {newcards}");
    /// <summary>
    /// innkeeperOverride has no place in the text, so two calls that differ only in it trace alike.
    /// </summary>
    public virtual void DisplayDrawParents(Guid playerId, ParentCardType mamaCard, ParentCardType papaCard, bool innkeeperOverride) =>
        Trace($"{Name(playerId)} mamaCard: {mamaCard} papaCard: {papaCard}");
    /// <summary>
    /// Writes both value and actualValue, so a trace shows where the two differ.
    /// </summary>
    public virtual void DisplayEarnCrushed(Guid playerId, CrushedType crushedType, int value, int actualValue) =>
        Trace($"{Name(playerId)} crushedType: {crushedType} value: {value} actualValue: {actualValue}");
    /// <summary>
    /// A player named P1 and an amount of 2 give "DisplayEarnLira. P1 amount: 2".
    /// </summary>
    public virtual void DisplayEarnLira(Guid playerId, int amount) => Trace($"{Name(playerId)} amount: {amount}");
    public virtual void DisplayEarnScore(Guid playerId, int amount) => Trace($"{Name(playerId)} amount: {amount}");
    public virtual void DisplayEarnWine(Guid playerId, WineType wineType, int value, int actualValue) =>
        Trace($"{Name(playerId)} wineType: {wineType} value: {value} actualValue: {actualValue}");
    public virtual void DisplayFieldHarvested(Guid playerId, int fieldId) => Trace($"{Name(playerId)} fieldId: {fieldId}");
    public virtual void DisplayGamePhase(GamePhase gamePhase) => Trace($"gamePhase: {gamePhase}");
    public virtual void DisplayGiveTour(Guid playerId, int amount, bool usetasingroom) =>
        Trace($"{Name(playerId)} amount: {amount} usetasingroom: {usetasingroom}");
    public virtual void DisplayMakeWine(
        Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues, int wineValue, WineType winetype, bool ignoreCellar, bool supervisor) =>
        Trace($"{Name(playerId)} crushedTypes: {crushedTypes} crushedValues: {crushedValues} wineValue: {wineValue} "
            + $"winetype: {winetype} ignoreCellar: {ignoreCellar} supervisor: {supervisor}");
    public virtual void DisplayParentCards(Guid activeplayerId, ParentCardType mamacard, ParentCardType papacard, bool innkeeperOverride) =>
        Trace($"{Name(activeplayerId)} mamacard: {mamacard} papacard: {papacard}");
    public virtual void DisplayPlacedWorker(Guid playerId, int fromindex, ActionSpaceType actiontype, int toindex) =>
        Trace($"{Name(playerId)} fromindex: {fromindex} actiontype: {actiontype} toindex: {toindex}");
    public virtual void DisplayPlant(
        Guid playerId, SpecificCardType cardType, int fieldid, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) =>
        Trace($"{Name(playerId)} cardType: {cardType} fieldid: {fieldid} ignoreFieldValue: {ignoreFieldValue} "
            + $"ignorePrerequisites: {ignorePrerequisites} agriculturist: {agriculturist} scorefor4Value: {scorefor4Value}");
    public virtual void DisplayPlayedVisitor(Guid playerId, SpecificCardType specificCardType) =>
        Trace($"{Name(playerId)} specificCardType: {specificCardType}");
    public virtual void DisplayRefreshWorkers(Guid playerId, int normalWorkersCount) =>
        Trace($"{Name(playerId)} normalWorkersCount: {normalWorkersCount}");
    public virtual void DisplayResidualPayment(Guid playerId, int residualPayment) =>
        Trace($"{Name(playerId)} residualPayment: {residualPayment}");
    public virtual void DisplayRetrieveWorker(Guid playerId, ActionSpaceType currentActionSpace, int workerIndex, bool extraWorker) =>
        Trace($"{Name(playerId)} currentActionSpace: {currentActionSpace} workerIndex: {workerIndex} extraWorker: {extraWorker}");
    /// <summary>
    /// Only the number is written; the actions to choose from and the card behind them are left
    /// out.
    /// </summary>
    public virtual void DisplaySelectAction(Guid playerId, int actionselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) =>
        Trace($"{Name(playerId)} actionselected: {actionselected}");
    public virtual void DisplaySelectTwoActions(
        Guid playerId, List<int> actionsselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) =>
        Trace($"{Name(playerId)} actionsselected: {actionsselected}");
    public virtual void DisplaySellGrapes(Guid playerId, List<int> redGrapes, List<int> whiteGrapes, int earnedLira) =>
        Trace($"{Name(playerId)}  earnedLira: {earnedLira} redGrapes: {redGrapes}whiteGrapes: {whiteGrapes}");
    public virtual void DisplayStartTutorial(int tutorialIndex) => Trace($"tutorialIndex: {tutorialIndex}");
    public virtual void DisplaySuffleDiscard(CardType cardType) => Trace($"cardType: {cardType}");
    public virtual void DisplaySwitchVines(Guid playerId, int field1, int index1, int field2, int index2) =>
        Trace($"{Name(playerId)} field1: {field1} index1: {index1} field2: {field2} index2: {index2}");
    public virtual void DisplayTrainWorker(Guid playerId, int discount, bool usableNow) =>
        Trace($"{Name(playerId)} discount: {discount} usableNow: {usableNow}");
    public virtual void DisplayUpgradeCellar(Guid playerId, bool tolarge, int discount) =>
        Trace($"{Name(playerId)} tolarge: {tolarge} discount: {discount}");
    public virtual void DisplayVictory(List<Guid> scoreorder) => Trace($"scoreorder: {scoreorder.ConvertAll(Name)}");
    public virtual void DisplayWakeUpChartPlacement(Guid playerId, int selectedindex) =>
        Trace($"{Name(playerId)} selectedindex: {selectedindex}");
    /// <summary>
    /// The label replaces the operation together with its ". ", so it brings its own trailing blank
    /// to keep the name apart.
    /// </summary>
    public virtual void DisplayOptionalActionUnavailable(Guid playerId, QLNActionBase impossibleAction) =>
        Trace($"{Name(playerId)} {impossibleAction.Type}", "DisplayOptionalActionUnavailable ");
    public virtual void DisplayPlaceOrMoveStar(Guid playerId, int fromIndex, int toIndex) =>
        Trace($"{Name(playerId)} fromIndex: {fromIndex} toIndex: {toIndex}");
    public virtual void DisplayActivatedMessenger(Guid playerId, ActionSpaceType actionSpaceType, int index) =>
        Trace($"{Name(playerId)} actionType: {actionSpaceType} index: {index}");
    /// <summary>
    /// usableNow isn't written here, unlike in DisplayTrainWorker.
    /// </summary>
    public virtual void DisplayChooseWorkerType(Guid playerId, WorkerType workerType, bool usableNow) =>
        Trace($"{Name(playerId)} type: {workerType}");
    public virtual void DisplayDestroyStructure(Guid playerId, int index, SpecificCardType specificCardType) =>
        Trace($"{Name(playerId)} index: {index}");

    /// <summary>
    /// Throws whatever verbose says. In a search the exception ends up in the catch of BestMove,
    /// which then answers with a random move, so a simulated game must not get here.
    /// </summary>
    public virtual void DisplayCardDrawWarning(Guid playerId) =>
        throw new InvalidOperationException("Should not be called for AI");

    /// <summary>
    /// The empty bodies from here on accept the call and stay silent even when verbose is set.
    /// </summary>
    public virtual void DisplayNoLegalActions(Guid playerId) { }
    public virtual void DisplayStealCard(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType specificCardType, int cardIndex) { }
    public virtual void DisplayPaySoldato(Guid payingPlayerId, Guid soldatoPlayerId, ActionSpaceType actionSpaceType) { }
    public virtual void DisplayInnkeeperNotAllowed(WorkerType randomReplacement) { }

    /// <summary>Writes the board and the players.</summary>
    public void PrintGame()
    {
        // The whole text is gathered first and written in one go at the end.
        var text = new StringBuilder($"Round {game.CurrentRoundIndex}\n");
        // In summer and winter the spaces of another season are left out, except those marked ANY;
        // in other phases all are listed. Of the slots only the first MaxWorkersPerAction are
        // shown, and the workers beside them follow the plus sign.
        foreach (var space in game.ActionSpaces)
            if (game.GamePhase is not (GamePhase.SummerPhase or GamePhase.WinterPhase)
                || space.Season == Season.ANY || space.Season == game.CurrentSeason())
                text.AppendLine($"{ActionSpace.GetActionSpaceTypeString(space.ActionSpaceType)}: "
                    + $"{Workers(space.WorkerFields.Take(game.MaxWorkersPerAction))} + {Workers(space.ExtraWorkers)}");
        foreach (var player in game.Players.Values)
            Print(player, text);
        TraceText.Write(text.ToString());
    }

    /// <summary>
    /// Adds to the caller's text and writes nothing itself, so the players come out together with
    /// the board.
    /// </summary>
    void Print(Player player, StringBuilder text)
    {
        text.AppendLine($"{player.Name} score: {player.Score} lira: {player.Lira} residual: {player.ResidualPayment} "
            + $"workers: {Workers(player.AvailableWorkers)}{(player.HasPassed ? " passed" : "")}");
        // Asks Field for 0 to 2, so FieldsAvailable needs at least three entries.
        text.AppendLine($"  fields: {string.Join(' ', Enumerable.Range(0, 3).Select(field => Field(player, field)))}");
        text.AppendLine($"  grapes: red {Tokens(player.RedGrapes)}white {Tokens(player.WhiteGrapes)}");
        text.AppendLine($"  wines: red {Tokens(player.RedWines)}white {Tokens(player.WhiteWines)}"
            + $"blush {Tokens(player.BlushWines, 4)}sparkling {Tokens(player.SparklingWines, 7)}");
        // Reads the first eight entries of Buildings, whose index is the StructureType; the same
        // limit of 8 divides structures from cards in MoveText. The yoke worker is wrapped in a
        // list so that Workers can show an empty yoke as "-".
        text.AppendLine($"  buildings: {string.Join(' ', Enumerable.Range(0, 8).Where(i => player.Buildings[i]).Select(i => (StructureType)i))} "
            + $"yoke: {Workers([player.YokeWorker])}");
        // In a copy made for a search the hands of other players can hold the hidden cards set by
        // HideUnknownCards, so these needn't be real ones.
        text.AppendLine($"  hand: {string.Join(' ', player.CardHand)}");
    }

    /// <summary>
    /// Gives "(---)" for a field that isn't available. With 3 red and 4 white, harvested this year,
    /// it gives "(3+4)H".
    /// </summary>
    string Field(Player player, int field) => !player.FieldsAvailable[field]
        ? "(---)"
        : $"({player.TotalFieldColorValue(game, field, CrushedType.Red)}+{player.TotalFieldColorValue(game, field, CrushedType.White)})"
            + (player.FieldsHarvestedThisYear[field] ? "H" : "");

    /// <summary>
    /// Null marks an empty place and becomes "-", so positions stay visible: an empty slot followed
    /// by a Grande of P1 gives "- P1:Grande".
    /// </summary>
    string Workers(IEnumerable<Worker?> workers) =>
        string.Join(' ', workers.Select(worker => worker == null ? "-" : $"{Name(worker.Owner)}:{worker.WorkerType}"));

    /// <summary>
    /// Needs the id of a player in this game; the Guid.Empty of a vacant wake-up row would not do.
    /// </summary>
    string Name(Guid playerId) => game.Players[playerId].Name;

    /// <summary>
    /// Lists the indexes that are set, up to 9, so track needs at least 10 entries, and by default
    /// index 0 is skipped. Range takes a count as its second argument: from 7 it is 10 - 7 = 3,
    /// which covers 7, 8 and 9.
    /// </summary>
    static string Tokens(bool[] track, int from = 1) =>
        string.Concat(Enumerable.Range(from, 10 - from).Where(value => track[value]).Select(value => $"{value} "));

    /// <summary>
    /// Zip stops at the shorter list, so a surplus kind or value goes unwritten. Red with 3 and
    /// White with 5 give "Red(3) White(5) ".
    /// </summary>
    static string Grapes(List<CrushedType> kinds, List<int> values) =>
        string.Concat(kinds.Zip(values, (kind, value) => $"{kind}({value}) "));

    /// <summary>
    /// Serves the calls without text. CallerMemberName fills in the name of the calling method, so
    /// the callers leave operation out. The first argument is a label that takes the place of that
    /// name, not text to add after it.
    /// </summary>
    void Trace(string? label = null, [CallerMemberName] string operation = "")
    {
        if (verbose)
            TraceText.Write(label ?? operation + ". ");
    }

    /// <summary>
    /// Interpolated strings land here, as C# prefers a handler type to string for them. The
    /// attribute hands this object to the constructor of TraceText. A handler may skip the
    /// expressions in the braces, so these must have no effect that the game relies on.
    /// </summary>
    void Trace([InterpolatedStringHandlerArgument("")] ref TraceText text, string? label = null, [CallerMemberName] string operation = "")
    {
        // The + binds tighter than ??, so the ". " belongs to the operation only and a label is
        // written as given. The text follows in both cases.
        if (verbose)
            TraceText.Write((label ?? operation + ". ") + text.ToString());
    }
}
