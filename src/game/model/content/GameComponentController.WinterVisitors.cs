/*
 * Builds the winter visitor cards, each as a tree of steps with the conditions for taking them.
 * WinterVisitors writes every tree in the shared words, with a few helpers below for steps that
 * recur or need unusual settings. Each tree goes through Visitor, which signs its steps with the
 * card and wraps it, and AddVisitorCardsToAllCards appends the result after the summer visitors.
 * Nothing is played here: the trees only describe what may be done. Since the words change and
 * return the action they are given, each tree needs steps of its own.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN;

/// <summary>The 38 winter visitors.</summary>
public static partial class GameComponentController
{
    /// <summary>
    /// AddVisitorCardsToAllCards keeps this order, and CheckOldSharecropperLogic looks cards up by
    /// their SpecificCardType number, so a list used that way needs its entries in step with the
    /// enum. Visitor takes a card below W_Merchant for a summer visitor, so a new winter card needs
    /// a number from there on. Mind the brackets: in W_Promoter, Then stands behind Choose, so the
    /// point and the residual follow either discard, while in W_Marketer the lira follows only the
    /// draw. A discount or minimum must be the same in a step and its condition, as with the 4 of
    /// W_Judge.
    /// </summary>
    static Card[] WinterVisitors() =>
    [
        Visitor(W_Merchant, Choose(
            Lira(-3).If(MinLira(3)).Then(
                new EarnCrushedAction { Value = 1, CrushedType = CrushedType.White },
                new EarnCrushedAction { Value = 1, CrushedType = CrushedType.Red }),
            Anonymous(FillOrder()).If(CanFillOrder()).Then(Score(1)))),

        Visitor(W_Crusher, Choose(
            Lira(3).Then(Draw(SummerVisitor)),
            Draw(Order).Then(
                Optional(MakeWine()).If(CanMakeWine()).Then(
                    Anonymous(Optional(MakeWine())).If(CanMakeWine()))))),

        Visitor(W_Judge, Choose(
            Draw(SummerVisitor, 2),
            DiscardWine(minValue: 4).If(HasWine(minValue: 4)).Then(Score(3)))),

        Visitor(W_Oenologist, Choose(
            AgeWines().Then(Anonymous(AgeWines())),
            Lira(-3).If(CanUpgradeCellar(Free), MinLira(3)).Then(UpgradeCellar(Free)))),

        Visitor(W_Marketer, Choose(
            Draw(SummerVisitor, 2).Then(Lira(1)),
            FillOrder().If(CanFillOrder()).Then(Score(1)))),

        Visitor(W_CrushExpert, Choose(
            Draw(Order).Then(Lira(3)),
            MakeWine().If(CanMakeWine()).Then(
                Optional(MakeWine()).If(CanMakeWine()),
                Anonymous(Optional(MakeWine())).If(CanMakeWine())))),

        Visitor(W_UncertifiedTeacher, Choose(
            Score(-1).If(MinScore(-4), CanTrain(discount: 4)).Then(Train(discount: 4)),
            new EarnScoreForForeignWorkersAction { MinWorkerAmount = 6, ScoreAmount = 1 })),

        Visitor(W_Teacher, Choose(
            MakeWine().If(CanMakeWine()).Then(Optional(MakeWine()).If(CanMakeWine())),
            Train(discount: 2).If(CanTrain(discount: 2)))),

        Visitor(W_Benefactor, Choose(
            Draw(Vine).Then(Draw(SummerVisitor)),
            Discard(AnyVisitor, 2).If(HasCards(AnyVisitor, 2, besides: W_Benefactor)).Then(Score(2)))),

        Visitor(W_Assessor, Choose(
            new EarnLiraPerCardInHandAction(),
            Anonymous(new DiscardAction { All = true }).Then(Score(2)))),

        Visitor(W_Queen,
            new QueenAction().If(new CanPlayQueenPrecondition())),

        Visitor(W_Harvester,
            Harvest().If(CanHarvest()).Then(
                Optional(Harvest()).If(CanHarvest()),
                Choose(Lira(2), Score(1)))),

        Visitor(W_Professor, Choose(
            Train(discount: 2).If(CanTrain(discount: 2)),
            new EarnScoreForWorkerTotalAction { MinWorkers = 6, ScoreAmount = 2 }.If(new HasMinWorkersPrecondition { Amount = 6 }))),

        Visitor(W_MasterVintner, Choose(
            UpgradeCellar(discount: 2).If(CanUpgradeCellar(discount: 2)),
            new AgeOneWineAction().If(new CanFulfilAnyOrderPrecondition { freeAgeStep = true }).Then(FillOrder()))),

        Visitor(W_UncertifiedOenologist, Choose(
            AgeWines().Then(Anonymous(AgeWines())),
            Score(-1).If(MinScore(-4), CanUpgradeCellar(Free)).Then(UpgradeCellar(Free)))),

        Visitor(W_Promoter, Choose(
            DiscardGrapes(1).If(HasGrapes(1)),
            DiscardWine().If(HasWine(minValue: 1))).Then(Score(1), Residual(1))),

        Visitor(W_Mentor, OfferToAll(
            MakeWine().If(CanMakeWine()).Then(Optional(MakeWine()).If(CanMakeWine())),
            new RewardForOpponentActionEnd { GreenOrYellowAward = 1 })),

        Visitor(W_HarvestExpert,
            Harvest().If(CanHarvest()).Then(Choose(
                Draw(Vine),
                new BuildSpecificStructureAction { StructureType = StructureType.Yoke, Discount = 1 }.If(
                    new CanBuildSpecificStructurePrecondition { StructureType = StructureType.Yoke, Discount = 1 })))),

        Visitor(W_Innkeeper,
            new InnkeeperAction().If(new DiscardPilesHaveCardsPrecondition { NumberOfPiles = 2 })),

        Visitor(W_JackOfAllTrades, Choose(
            Harvest().If(CanHarvest()).Then(Choose(
                MakeWine().If(CanMakeWine()).Then(Optional(MakeWine()).If(CanMakeWine())),
                FillOrder().If(CanFillOrder()))),
            MakeWine().If(CanMakeWine()).Then(
                Optional(MakeWine()).If(CanMakeWine()),
                Choose(
                    Harvest().If(CanHarvest()),
                    FillOrder().If(CanFillOrder()))),
            FillOrder().If(CanFillOrder()).Then(Choose(
                Harvest().If(CanHarvest()),
                MakeWine().If(CanMakeWine()).Then(Optional(MakeWine()).If(CanMakeWine())))))
            .If(new CanHarvestOrMakeWinePrecondition())),

        Visitor(W_Politician, new PoliticianAction()),

        Visitor(W_Supervisor,
            new MakeWineAction { Supervisor = true }.If(CanMakeWine()).Then(
                Optional(new MakeWineAction { Supervisor = true }).If(CanMakeWine()))),

        Visitor(W_Scholar, Choose(
            Draw(Order, 2),
            Train(discount: 1).If(CanTrain(discount: 1)),
            Score(-1).If(MinScore(-4), CanTrain(discount: 1)).Then(
                Draw(Order, 2),
                Train(discount: 1).If(CanTrain(discount: 1))))),

        Visitor(W_Reaper,
            Harvest().If(CanHarvest()).Then(
                Optional(Harvest()).If(CanHarvest()).Then(
                    Optional(Harvest()).If(CanHarvest()).Then(Anonymous(Score(2)))))),

        Visitor(W_Motivator, OfferToAll(
            new RetrieveWorkerAction { GrandeOnly = true }.If(new HasRetrievableWorkerPrecondition { GrandeOnly = true }),
            new RewardForOpponentActionEnd { ScoreAward = 1 })),

        Visitor(W_Bottler,
            Bottle().If(CanMakeWine()).Then(
                Optional(Bottle()).If(CanMakeWine()).Then(
                    Optional(Bottle()).If(CanMakeWine())))),

        Visitor(W_Craftsman, Choose(
            Draw(Order).Then(Choose(
                UpgradeCellar().If(CanUpgradeCellar()),
                Score(1))),
            UpgradeCellar().If(CanUpgradeCellar()).Then(Choose(
                Draw(Order),
                Score(1))),
            Score(1).Then(Choose(
                Draw(Order),
                UpgradeCellar().If(CanUpgradeCellar()))))),

        Visitor(W_Exporter, Choose(
            MakeWine().If(CanMakeWine()).Then(Optional(MakeWine()).If(CanMakeWine())),
            FillOrder().If(CanFillOrder()),
            DiscardGrapes(1).If(HasGrapes(1)).Then(Score(2)))),

        Visitor(W_Laborer, Choose(
            Harvest().If(CanHarvest()).Then(Optional(Harvest()).If(CanHarvest())),
            MakeWine().If(CanMakeWine()).Then(TwoMoreWines()),
            Score(-1).If(MinScore(-4), CanHarvest()).Then(Choose(
                Harvest().Then(
                    Optional(Harvest()).If(CanHarvest()),
                    MakeWine().Then(TwoMoreWines())),
                MakeWine().If(CanMakeWine()).Then(
                    TwoMoreWines(),
                    Harvest().Then(Optional(Harvest()).If(CanHarvest()))))))),

        Visitor(W_Designer,
            Build().If(CanBuild()).Then(new EarnScoreForStructureAmountAction { MinAmount = 6, ScoreAmount = 2 })),

        Visitor(W_Governess, Choose(
            new TrainWorkerAction { Discount = 1, UsableNow = true }.If(CanTrain(discount: 1)),
            DiscardWine().If(HasWine()).Then(Anonymous(Score(2))))),

        Visitor(W_Manager,
            new ManagerAction().If(new IsOrIsNotSeasonPrecondition { Season = Season.FIRST, IsNot = true })),

        Visitor(W_Zymologist,
            MakeWineBeyondCellar().If(CanMakeWineBeyondCellar()).Then(
                Anonymous(Optional(MakeWineBeyondCellar())).If(CanMakeWineBeyondCellar()))),

        Visitor(W_Noble, Choose(
            Lira(-1).If(MinLira(1)).Then(Residual(1)),
            Residual(-2).If(new MinResidualPrecondition { Amount = 2 }).Then(Score(2)))),

        Visitor(W_Governor, new GovernorAction()),

        Visitor(W_Taster,
            new DiscardWineAction { WineType = WineType.Any, Taster = true }.If(HasWine()).Then(Lira(4))),

        Visitor(W_Caravan, new CaravanAction()),

        Visitor(W_GuestSpeaker, OfferToAll(
            Train(discount: 3).If(CanTrain(discount: 3)),
            new RewardForOpponentActionEnd { ScoreAward = 1 })),
    ];

    /// <summary>
    /// The second of these wines is a follow-up of the first, not its neighbour, so it is reached
    /// by way of the first. W_CrushExpert writes its two extra wines side by side instead. Both are
    /// optional and each has a CanMakeWine of its own, because the wine before it may have used up
    /// what the next one needs. After the MakeWine that W_Laborer puts in front, a player can thus
    /// come to three wines: one, then up to two more.
    /// </summary>
    static QLNActionBase TwoMoreWines() =>
        Optional(MakeWine()).If(CanMakeWine()).Then(Optional(MakeWine()).If(CanMakeWine()));

    /// <summary>
    /// Each call makes a new array of four flags, all false. W_Bottler calls this three times, so
    /// its steps begin with three separate arrays, and a flag set in one doesn't show in the others
    /// unless the code that plays the steps carries it over. An array kept in a static field would
    /// be one object for every card made, and so for every game that has the card.
    /// </summary>
    static MakeWineAction Bottle() => new() { Bottler = true, BottlerMade = new bool[4] };

    /// <summary>
    /// W_Zymologist uses this for both of its wines, calling it anew each time because Optional and
    /// Anonymous mark the action they are given, and only the second wine is to be marked.
    /// MustBeType isn't set here, so it keeps the default of its class, whereas MakeWine sets it to
    /// WineType.Any.
    /// </summary>
    static MakeWineAction MakeWineBeyondCellar() => new() { MinValue = 4, IgnoreCellar = true };
    /// <summary>
    /// Must carry the same MinValue and IgnoreCellar as the step above. With a lower minimum here,
    /// say 3, the condition could let through a player whose best wine the step then refuses.
    /// </summary>
    static CanMakeWinePrecondition CanMakeWineBeyondCellar() => new() { MinValue = 4, IgnoreCellar = true };
}
