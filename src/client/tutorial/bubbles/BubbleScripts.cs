/*
 * Holds the three expansion lessons as tables of steps, from which Of picks one by chapter. A row
 * gives the step's name, then its line (term number, place, size, flags, texts to make room for,
 * place in the compact layout), then mask, arrow and deed. Masks carry over to later rows until
 * one names another, so removing a row can change what is lit in those after it. The same holds
 * for the table: deeds leave the game, the props and the open views as the next rows expect them.
 * Rows without Click go on when their deed is done, and OnlyCompact rows give the compact board
 * time to turn.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Decisions;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.ActionSpaceType;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Tutorial.BubbleScript;
using static Vineyard.Client.Tutorial.BubbleSize;
using static Vineyard.Client.Tutorial.Location;
using static Vineyard.Client.Tutorial.Said;
using static Vineyard.Client.Tutorial.Show;
using static Vineyard.Client.Tutorial.Spot;
using static Vineyard.Client.Tutorial.Spots;

namespace Vineyard.Client.Tutorial;

/// <summary>The lessons on the expansion, step by step: name, words, mask, arrow, deed. The deeds are in the file beside this one.</summary>
static partial class BubbleScripts
{
    /// <summary>
    /// Has to stand above the tables. Static fields are initialised in the order of the text, so a
    /// table written before it would end in null instead of this step. It says nothing, so the
    /// lesson doesn't go on by itself from here. One instance serves all three tables, which works
    /// because its deed looks up the current Lesson only when it runs.
    /// </summary>
    static readonly BubbleScript EndOfChapter = new(nameof(EndOfChapter), Does: Now(() => Lesson.EndOfChapter()));

    /// <summary>
    /// Setup puts a red wine at index 2, which SellWineActionDemo2 sells near the end. The pair
    /// after the flags is a first term and a count: (507, 3) makes room for 507, 508 and 509 at
    /// once, so the bubble needn't grow while PlaceToken and GainBonus append theirs. The rooster
    /// is laid only after the chart has opened, because he is made from a picture found on it. Over
    /// the lesson the learner gains 1 coin for the star and pays 3 in the trade, and gets 1 point
    /// from the trade and 1 from the wine.
    /// </summary>
    static readonly BubbleScript[] ExtendedBoard =
    [
        new("Setup", Does: Now(() => Learner.RedWines[SoldWine] = true)),
        new("WakeUpChart",          new(500,  Center,       L,   Click), Chart,
            Does: () => WakeUp.SetExtendedWithPromise(true).InGame().Then(Lay(bright: Props.WalkingRooster))),
        new("StartingPlayer",       new(501,  Center,       L,   Click), Pointer: Time(1, Side.Below), Does: ClearProps),
        new("InfoButton",           new(502,  Top,          L,   Click), InfoButton, Does: () => WakeUp.SetExtendedWithPromise(false)) { Pulses = true },
        new("InfoOverlay",          new(null, BottomEdge,   L,   Click | Append), Hide, Does: Now(() => Board.SetInfoShown(true))),
        new("AutoConfirmMode",      new(503,  BottomHalf,   L,   Click), MenuButton, Does: ShowAutoConfirm),
        new("EndOfYearActions",     new(504,  Center,       L,   Click), Nothing, Does: ClearProps),
        new("InfluenceTokens",      new(505,  Right,        M,   Click | More, (505, 2)), StarsLeft) { Pulses = true },
        new("RegionMap",            new(506,  Right,        M,   Click | Append), LargeMap, Does: () => Map.SetState(FocusState.Large)),
        new("InfluenceAction",      new(507,  BottomRight,  XXL, Click | More, (507, 3), BottomOut), Place(G_PlaceMoveStar),
            Does: () => Map.SetState(FocusState.Small)),
        new("PlaceToken",           new(508,  BottomEdge,   XXL, Click | More | Append, (507, 3)), Hide, Find("Regions/Buttons/Siena", Side.Below), PlaceStar),
        new("GainBonus",            new(509,  BottomEdge,   XXL, Click | Append), Pointer: Coins, Does: () => Earn(coins: 1)),
        new("MoveToken",            new(510,  BottomEdge,   XXL, Click)),
        new("RegionScoring",        new(511,  BottomEdge,   XXL, Click), Does: Now(() => Map.OnDetailsClicked())),
        new("DisableRegionScoring", new(512,  BottomEdge,   XXL, Click)),
        new("GoToSummer",           new(null, BottomEdge,   XXL), Does: () => LeaveMap(Season.Summer)) { OnlyCompact = true },
        new("TradeAction",          new(513,  BottomOutFar, L,   Click | More, (513, 2), BottomRight), Place(S_TradeOneForOne)),
        new("TradeActionDemo1",     new(514,  BottomEdge,   L,   Click | Append), Hide, Find("TradeLira", Side.Below),
            () => Questions.ShowTradeChoice(buy: false)),
        new("TradeActionDemo2",     new(null, BottomEdge,   L,   Append), Pointer: Coins, Does: () => Earn(coins: -3)),
        new("TradeActionDemo3",     new(null, BottomEdge,   L,   Click | Append), Pointer: Find("TradeVP", Side.Below),
            Does: () => Questions.ShowTradeChoice(buy: true)),
        new("TradeActionDemo4",     new(null, BottomEdge,   L,   Append), Pointer: Points, Does: () => Earn(points: 1)),
        new("GoToWinter",           new(null, BottomRight,  L), Does: LeaveTrade) { OnlyCompact = true },
        new("SellWineAction",       new(515,  BottomOutFar, XXL, Click | More, (515, 2)), Place(W_SellWineToken, Side.Left)),
        new("SellWineActionDemo1",  new(516,  BottomEdge,   XXL, Click | Append), Hide, Find("Wines/RedWine2", Side.Below), OfferWine),
        new("SellWineActionDemo2",  new(null, BottomEdge,   XXL, Append), Does: SellWine),
        new("GameOverScore",        new(517,  Center,       L,   Click), Points),
        new("Outro",                new(518,  Center,       M,   Click), Nothing),
        EndOfChapter,
    ];

    /// <summary>
    /// The rules sheet is a dark prop that serves three rows, until MamaPapaButton clears it. The
    /// two demos show the same slot 1 of the build action in different views. A1 to A3 go through
    /// the action's details, and A3 relies on A2 having opened them, since it reads
    /// Details.BoardAction. B1 closes the details and the selector, and B2 then opens the selector
    /// straight from the board. In both, the arrow points at the first of the game's special worker
    /// types. Train closes the choice that OfferTraining opened and marks both special workers as
    /// trained.
    /// </summary>
    static readonly BubbleScript[] SpecialWorkers =
    [
        new("Setup", Does: Now(HireSpecialWorkers)),
        new("SettingsToggle",           new(600,  SettingsToggle,    L, Click | More, (600, 2)), Rule("Option 1"),
            Does: Lay(dark: Props.Rules(LorvaneOptions.SpecialWorkers))),
        new("SettingsSpecialWorkers",   new(601,  SettingsDropdowns, L, Click | More | Append, (600, 2)), Rule("Workers") + Rule("Pair")),
        new("SettingsInnkeeper",        new(602,  SettingsDropdowns, L, Click | Append)),
        new("MamaPapaButton",           new(603,  Top,        L, Click), ParentsButton, Does: ClearProps) { Pulses = true },
        new("GoToMamaPapaScreen",       new(null, Top,        L, Append), Hide, Does: () => ParentController.Instance.ShowOwnParentsWithPromise()),
        new("MamaPapaScreen",           new(null, Top,        L, Click | Append), Find("Parents/Special workers")),
        new("TrainSpecialWorker",       new(604,  TopEdge,    L, Click), Hide, Does: OfferTraining),
        new("WorkerLimit",              new(605,  Center,     L, Click), Workers, Does: Now(Train)),
        new("PlaceSpecialWorkerDemoA1", new(606,  TopOut,     L, Click), Place(G_BuildStructure), Find("G_BuildStructure/DetailsSign", Side.Right),
            Now(OpenBuildForWorkers)),
        new("PlaceSpecialWorkerDemoA2", new(null, TopOut,     L, Click | Append), Hide, BuildSpot("ActionDetails"), Now(() => Build.ShowActionDetails())),
        new("PlaceSpecialWorkerDemoA3", new(null, TopOut,     L, Click | Append), Pointer: TrainedWorker,
            Does: Now(() => Details.BoardAction!.SelectSlotWithSelector(1))),
        new("PlaceSpecialWorkerDemoB1", new(607,  BottomHalf, M, Click), Place(G_BuildStructure), BuildSpot("Places"), Now(CloseChoosers)),
        new("PlaceSpecialWorkerDemoB2", new(null, BottomHalf, M, Click | Append), Find("WorkerSelector/Bubble"),
            TrainedWorker, Now(() => Build.SelectSlotWithSelector(1))),
        new("SpecialWorkerRules",       new(608,  Center,     L, Click), Nothing, Does: () => GameScreen.UpdateHUDInfos()),
        new("Outro",                    new(609,  Center,     S, Click)),
        EndOfChapter,
    ];

    /// <summary>
    /// The learner starts with 8 coins and the Ristorante in hand. BuildStructureCardDemo4 takes
    /// both, adds 1 point and puts the card on place 0, and DestroyStructureCardDemo2 empties that
    /// place again. The last rows fill places 0, 1 and 2 through Present, whose large card replaces
    /// the one before. StructureCardActionDemo has to follow StructureCardAction directly, as it
    /// sends a worker to that card. Location.StructureCards is written in full because the bare
    /// name means this table. GoToPersonalPlan opens the plan and BuildStructureCardDemo1 closes
    /// it, so the rows between them can point at the fields.
    /// </summary>
    static readonly BubbleScript[] StructureCards =
    [
        new("Setup", Does: Now(DealRistorante)),
        new("SettingsToggle",            new(700,  SettingsToggle, L,    Click | More, (700, 2)), Rule("Option 2"),
            Does: Lay(dark: Props.Rules(LorvaneOptions.StructureCards))),
        new("GoToPersonalPlan",          new(null, SettingsToggle, L,    More | Append, (700, 2)), Nothing, Does: () => ClearProps().Then(OpenPlan)),
        new("StructureCardSlots",        new(701,  Right,          L,    Click | Append), AllFields + Find("Mat/FreePlace")),
        new("BuildStructureCardDemo1",   new(702,  BottomOutFar,   XXXL, Click), Place(G_BuildStructure), Does: Now(ClosePlan)),
        new("BuildStructureCardDemo2",   new(null, BottomOutFar,   XXXL, Append), Nothing,
            Does: () => BuildStructureInteraction.Instance.SetupWithPromise(SpecificCardType.NONE, 0, 0)),
        new("BuildStructureCardDemo3",   new(null, BottomOutFar,   XXXL, Click | Append), Find("Shown card", Side.Right)),
        new("BuildStructureCardDemo4",   new(null, Center,         XXXL, Click | Append), Structure(0) + Unfolded + Coins + Points, Structure(0),
            BuildRistorante),
        new("DestroyStructureCardDemo1", new(703,  Right,          L,    Click | More, (703, 2)), Place(DestroyStructure, Side.Left), Does: Now(Fold)),
        new("DestroyStructureCardDemo2", new(704,  Right,          L,    Click | Append), Structure(0).From(Side.Left), Does: () => Stand(null, 0)),
        new("DrawStructureCards",        new(705,  TopHalf,        S,    Click), Nothing),
        new("GoToWakeUpChart",           new(null, TopHalf,        S), Does: () => WakeUp.SetExtendedWithPromise(true)) { OnlyCompact = true },
        new("DrawWakeUpChart",           new(706,  TopHalf,        S,    Click), Time(4, Side.Below) + Sleeper(4), Time(4, Side.Below)),
        new("GoToRegionMap",             new(null, TopHalf,        S), Does: () => Map.SetState(FocusState.Large)) { OnlyCompact = true },
        new("DrawRegionMap",             new(707,  TopHalf,        S,    Click), LargeMap, Find("Regions/Buttons/Lucca")),
        new("GoToSummer",                new(null, TopHalf,        S), Nothing, Does: () => LeaveMap(Season.Summer)) { OnlyCompact = true },
        new("DrawTrade",                 new(708,  TopHalf,        S,    Click), Place(S_TradeOneForOne)),
        new("DrawBuySellField",          new(709,  TopHalf,        S,    Click), Place(S_SellFieldOnly)),
        new("GoToWinter",                new(null, TopHalf,        S), Nothing, Does: () => TurnTo(Season.Winter)) { OnlyCompact = true },
        new("DrawSellWine",              new(710,  TopHalf,        S,    Click), Place(W_SellWineToken, Side.Left)),
        new("DrawGainLira",              new(711,  Right,          M,    Click), Place(Gain1CoinOrStructureCard, Side.Left)),
        new("StructureCardAction",       new(712,  Location.StructureCards, L, Click), Structure(0) + Unfolded, Find("Lesson card/Slot"),
            () => Present(T_Ristorante, 0)),
        new("StructureCardActionDemo",   new(null, Location.StructureCards, L, Append), Pointer: Find("Lesson card/Slot"), Does: SendWorkerToTheCard),
        new("StructureCardEffect",       new(713,  Location.StructureCards, S, Click), Structure(1) + Unfolded, Structure(1),
            () => Present(T_FermentationTank, 1)),
        new("StructureCardIncome",       new(714,  Location.StructureCards, S, Click), Structure(2) + Unfolded, Structure(2), () => Present(T_Distiller, 2)),
        new("Outro",                     new(715,  Center,         S,    Click), Nothing, Does: () => ClearProps().Then(Fold)),
        EndOfChapter,
    ];

    /// <summary>
    /// Returns the shared table itself and no copy, so a caller that changed it would change the
    /// lesson for later starts too. The earlier chapters, such as WinterAndEndOfYear, get an empty
    /// array, because StartTutorial hands them to the other manager. A new chapter on the expansion
    /// needs its own arm here, or it would have no steps.
    /// </summary>
    public static BubbleScript[] Of(TutorialManager2.Chapter chapter) => chapter switch
    {
        TutorialManager2.Chapter.ExtendedBoard  => ExtendedBoard,
        TutorialManager2.Chapter.SpecialWorkers => SpecialWorkers,
        TutorialManager2.Chapter.StructureCards => StructureCards,
        _                                       => [],
    };
}
