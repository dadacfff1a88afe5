/*
 * Describes each summer visitor as a tree of steps. Choose lists alternatives, Then adds what
 * follows a step, If ties a step to its conditions, and Optional marks what may be declined. A
 * condition on the first step of a path can also cover what the path needs later, so that nobody
 * pays for a step that can't follow: S_Stonemason asks for 8 lira and for something to build
 * before it takes the money. SummerVisitors makes the list, while the Old methods build variants
 * of three of its cards under the same ids, and the card table has one place for each id.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN;

/// <summary>The 37 summer visitors.</summary>
public static partial class GameComponentController
{
    /// <summary>
    /// The order follows the ids, and CreateSummerVisitorDeck deals the range from S_Surveyor to
    /// S_WeddingParty, one of each. A price is a negative amount with a matching minimum, so
    /// Lira(-9) asks for 9 lira. Points may fall below zero, but no price takes them under -5:
    /// Score(-1) asks for -4, Score(-2) for -3 and Score(-3) for -2. S_Auctioneer, S_Entertainer
    /// and S_Peddler leave themselves out, through besides, when they count the cards to discard.
    /// The flag changes the steps of S_Peddler alone, so the length and the places stay the same.
    /// </summary>
    static Card[] SummerVisitors(bool structureCards) =>
    [
        Visitor(S_Surveyor, Choose(
            new EarnLiraForEmptyFieldsAction { Amount = 2 },
            new EarnScoreForPlantedFieldsAction { Amount = 1 })),

        Visitor(S_Broker, Choose(
            Lira(-9).If(MinLira(9)).Then(Anonymous(Score(3))),
            Score(-2).If(MinScore(-3)).Then(Anonymous(Lira(6))))),

        Visitor(S_WineCritic, Choose(
            Draw(WinterVisitor, 2),
            DiscardWine(minValue: 7).If(HasWine(minValue: 7)).Then(Score(4)))),

        Visitor(S_Blacksmith,
            new BuildStructureAction { Discount = 2, IsBlackSmith = true }.If(CanBuild(discount: 2))),

        Visitor(S_Contractor, Choose(
            Score(1).If(new CanBuildOrPlantPrecondition()).Then(Choose(
                Build().If(CanBuild()),
                Plant().If(CanPlant()))),
            Build().If(CanBuild()).Then(Choose(
                Score(1),
                Plant().If(CanPlant()))),
            Plant().If(CanPlant()).Then(Choose(
                Score(1),
                Build().If(CanBuild()))))),

        Visitor(S_TourGuide, Choose(
            Lira(4),
            Harvest().If(CanHarvest()))),

        Visitor(S_NoviceGuide, Choose(
            Lira(3),
            MakeWine().If(CanMakeWine()).Then(Optional(MakeWine()).If(CanMakeWine())))),

        Visitor(S_UncertifiedBroker, Choose(
            Score(-3).If(MinScore(-2)).Then(Lira(9)),
            Lira(-6).If(MinLira(6)).Then(Score(2)))),

        Visitor(S_Planter, Choose(
            Lira(1).If(CanPlant()).Then(Plant().Then(Optional(Plant()).If(CanPlant()))),
            new UprootAction { Amount = 1 }.If(new CanUprootPrecondition()).Then(Discard(Vine, 1), Score(2)))),

        Visitor(S_Buyer, Choose(
            Lira(-2).If(MinLira(2)).Then(new EarnCrushedAction { Value = 1, CrushedType = CrushedType.Any }),
            Anonymous(DiscardGrapes(1)).If(HasGrapes(1)).Then(Score(1), Lira(2)))),

        Visitor(S_Landscaper, Choose(
            Draw(Vine).Then(Optional(Plant()).If(CanPlant())),
            new SwitchVinesAction().If(new CanSwitchVinesPrecondition()))),

        Visitor(S_Architect, Choose(
            Build(discount: 3).If(CanBuild(discount: 3)),
            new EarnScoreForStructuresAction { ExactValue = 4, ScoreAmount = 1 })),

        Visitor(S_UncertifiedArchitect, Choose(
            Score(-1).If(MinScore(-4), CanBuild(Free, maxValue: 3)).Then(Build(Free, maxValue: 3)),
            Score(-2).If(MinScore(-3), CanBuild(Free)).Then(Build(Free)))),

        Visitor(S_Patron, Choose(
            Lira(4),
            Draw(Order).Then(Draw(WinterVisitor)))),

        Visitor(S_Auctioneer, Choose(
            Discard(AnyCard, 2).If(HasCards(AnyCard, 2, besides: S_Auctioneer)).Then(Lira(4)),
            Discard(AnyCard, 4).If(HasCards(AnyCard, 4, besides: S_Auctioneer)).Then(Score(3)))),

        Visitor(S_Entertainer, Choose(
            Lira(-4).If(MinLira(4)).Then(Draw(WinterVisitor, 3)),
            Discard(AnyVisitor, 3).If(HasWine(), HasCards(AnyVisitor, 3, besides: S_Entertainer)).Then(DiscardWine(), Score(3)))),

        Visitor(S_Vendor, new VendorAction()),

        Visitor(S_Handyman, OfferToAll(
            Anonymous(Build(discount: 2)).If(CanBuild(discount: 2)),
            new RewardForOpponentActionEnd { ScoreAward = 1 })),

        Visitor(S_Horticulturist, Choose(
            new PlantAction { IgnorePrerequisites = true }.If(new CanPlantAnyVinePrecondition { IgnorePrerequisites = true }),
            new UprootAction { Amount = 2 }.If(new CanUprootPrecondition { Amount = 2 }).Then(Discard(Vine, 2), Score(3)))),

        Visitor(S_Peddler,
            structureCards ? Peddler().Then(Draw(Structure)) : Peddler()),

        Visitor(S_Banker, new BankerAction()),

        Visitor(S_Overseer,
            Build().If(new CanBuildThenPlantPrecondition()).Then(new PlantAction { Scorefor4Value = true })),

        Visitor(S_Sharecropper, Choose(
            new PlantAction { IgnorePrerequisites = true }.If(new CanPlantAnyVinePrecondition { IgnorePrerequisites = true }),
            new UprootAction { Amount = 1 }.If(new CanUprootPrecondition()).Then(Discard(Vine, 1), Score(2)))),

        Visitor(S_Grower,
            Plant().If(CanPlant()).Then(new EarnScoreForVinesTotalAction { VinesAmount = 6, ScoreAmount = 2 })),

        Visitor(S_Negotiator, Choose(
            DiscardGrapes(1).If(HasGrapes(1)).Then(Residual(1)),
            DiscardWine().If(HasWine()).Then(Residual(2)))),

        Visitor(S_Cultivator,
            new PlantAction { IgnoreFieldValue = true }.If(new CanPlantAnyVinePrecondition { IgnoreFieldValue = true })),

        Visitor(S_Homesteader, Choose(
            Build(discount: 3).If(CanBuild(discount: 3)),
            Plant().If(CanPlant()).Then(Optional(Plant()).If(CanPlant())),
            Score(-1).If(MinScore(-4), new CanBuildThenPlantPrecondition { Discount = 3 }).Then(
                Build(discount: 3),
                Plant().Then(Optional(Plant()).If(CanPlant()))))),

        Visitor(S_Planner,
            new PlaceWorkerAction { Planner = true }.If(
                new HasAvailableWorkerPrecondition(),
                new IsOrIsNotSeasonPrecondition { Season = Season.Winter, IsNot = true })),

        Visitor(S_Agriculturist,
            new PlantAction { Agriculturist = true }.If(CanPlant())),

        Visitor(S_Swindler, OfferToOpponents(
            Anonymous(Lira(-2)).If(MinLira(2)),
            new RewardForOpponentActionEnd { LiraAward = 2, ScoreAwardRefusal = 1 })),

        Visitor(S_Producer,
            Lira(-2).If(new HasRetrievableWorkerPrecondition { Amount = 2 }, MinLira(2)).Then(
                new RetrieveWorkerAction(),
                Optional(new RetrieveWorkerAction()).If(new HasRetrievableWorkerPrecondition { Amount = 2 }))),

        Visitor(S_Organizer,
            new WakeUpChartAction().Then(new PlaceWorkerAction { MustPass = true })),

        Visitor(S_Sponsor, Choose(
            Draw(Vine, 2),
            Lira(3),
            Score(-1).If(MinScore(-4)).Then(Draw(Vine, 2), Lira(3)))),

        Visitor(S_Artisan, Choose(
            Lira(3),
            Build(discount: 1).If(CanBuild(discount: 1)),
            Plant().If(CanPlant()).Then(Optional(Plant()).If(CanPlant())))),

        Visitor(S_Stonemason,
            Lira(-8).If(MinLira(8), CanBuild(Free)).Then(
                Build(Free),
                Optional(Build(Free)).If(CanBuild(Free)))),

        Visitor(S_VolunteerCrew, OfferToAll(
            Anonymous(Plant()).If(CanPlant()),
            new RewardForOpponentActionEnd { LiraAward = 2 })),

        Visitor(S_WeddingParty,
            new WeddingPartyAction().If(MinLira(2))),
    ];

    /// <summary>
    /// Trades two cards for one of each of four kinds. The condition stands on the discard, the
    /// first step, and does not count S_Peddler itself, so the visitor can't be part of its own
    /// price. With structure cards the caller adds a fifth draw behind these four. Each call builds
    /// a new chain, so that addition does not reach a chain made by another call.
    /// </summary>
    static QLNActionBase Peddler() =>
        Discard(AnyCard, 2).If(HasCards(AnyCard, 2, besides: S_Peddler)).Then(
            Draw(Order), Draw(Vine), Draw(SummerVisitor), Draw(WinterVisitor));

    // Uprooted vines once went to the discard pile; now they come back to the hand, from which vine cards are discarded.

    static VisitorCard OldPlanter() => Visitor(S_Planter, Choose(
        Lira(1).If(CanPlant()).Then(Plant().Then(Optional(Plant()).If(CanPlant()))),
        new UprootAction { Amount = 1, Discard = true }.If(new CanUprootPrecondition()).Then(Score(2))));

    /// <summary>
    /// Differs from the entry in SummerVisitors only in its second alternative. There two vines are
    /// uprooted, two vine cards are discarded and 3 points follow; here Discard = true on the
    /// uprooting takes the place of the separate discard, and the points come right after it. The
    /// Amount of 2 stands in the step and in its condition, and the two have to stay equal.
    /// </summary>
    static VisitorCard OldHorticulturist() => Visitor(S_Horticulturist, Choose(
        new PlantAction { IgnorePrerequisites = true }.If(new CanPlantAnyVinePrecondition { IgnorePrerequisites = true }),
        new UprootAction { Amount = 2, Discard = true }.If(new CanUprootPrecondition { Amount = 2 }).Then(Score(3))));

    /// <summary>
    /// The same difference for one vine and 2 points. The condition names no Amount, unlike the one
    /// for two vines, and so rests on the default of CanUprootPrecondition. S_Planter and
    /// S_Sharecropper do this in both of their forms, so a change of that default would reach all
    /// four.
    /// </summary>
    static VisitorCard OldSharecropper() => Visitor(S_Sharecropper, Choose(
        new PlantAction { IgnorePrerequisites = true }.If(new CanPlantAnyVinePrecondition { IgnorePrerequisites = true }),
        new UprootAction { Amount = 1, Discard = true }.If(new CanUprootPrecondition()).Then(Score(2))));
}
