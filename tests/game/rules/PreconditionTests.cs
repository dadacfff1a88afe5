/*
 * Puts questions to PreconditionController about small games and checks both the answer and, where
 * a failing rule has consequences, what follows. Most cases are rows of one table: a set-up step
 * changes a fresh game, then the question is evaluated in a trial mode that only returns yes or
 * no. The separate tests cover what the rows don't set up, such as Soldato fees, game versions,
 * whole actions with their alternatives, and the mode that throws. The helpers write state
 * directly, without paying or asking the rules.
 */
using korvo.BaseLogic;
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

/// <summary>What is legal when. Each question is asked for seat 0 in a small game, and must leave no trace in it.</summary>
public class PreconditionTests
{
    /// <summary>
    /// Used for each row, so a set-up may hand out structure cards without choosing options of its
    /// own.
    /// </summary>
    static readonly LorvaneOptions[] WithStructureCards = [LorvaneOptions.StructureCards];

    /// <summary>
    /// Each row has a name, a set-up, a question and the expected answer; the name is shown on
    /// failure, and many names read on from the row above. Neighbouring rows often differ in one
    /// fact, which is the rule being tested. For training, 4 lira suffice until another player's
    /// academy makes it 5; a discount of 2 brings that to 3. The question objects are created once
    /// with the table, while the set-up runs later on its own game, so a question must not be
    /// changed by being evaluated.
    /// </summary>
    public static TheoryData<string, Action<RulesFixture>, PreconditionBase, bool> Questions { get; } = new()
    {
        { "grapes of one value count one by one", t => Grapes(t, red: [3], white: [3]), new HasCrushedPrecondition { Amount = 2 }, true },
        { "no amount means one grape", t => { }, new HasCrushedPrecondition(), false },
        { "a card that isn't counted", t => Hand(t, S_Auctioneer, W_Noble), Visitors(2), false },
        { "two visitors besides it", t => Hand(t, S_Auctioneer, W_Noble, S_Buyer), Visitors(2), true },
        { "any card, also the one with id 0", t => Hand(t, S_Surveyor), new HasMinCardsPrecondition { Amount = 1 }, true },
        { "three workers", t => { }, new HasMinWorkersPrecondition { Amount = 4 }, false },
        { "the last row has a temporary one", t => t.Game.WakeUpChart[6] = t[0].Id, new HasMinWorkersPrecondition { Amount = 4 }, true },
        { "summer comes first", t => { }, new IsOrIsNotSeasonPrecondition { Season = Season.FIRST }, true },
        { "but not on the extended board", t => t.Game.LorvaneOptions[(int)LorvaneOptions.ExtendedBoard] = true, new IsOrIsNotSeasonPrecondition { Season = Season.FIRST }, false },
        { "where spring does", t => { t.Game.LorvaneOptions[(int)LorvaneOptions.ExtendedBoard] = true; t.Game.GamePhase = GamePhase.SpringPhase; }, new IsOrIsNotSeasonPrecondition { Season = Season.FIRST }, true },
        { "a placed grande worker comes back", t => t[0].AvailableWorkers.RemoveAt(0), new HasRetrievableWorkerPrecondition { GrandeOnly = true }, true },
        { "an idle one doesn't", t => { }, new HasRetrievableWorkerPrecondition { GrandeOnly = true }, false },
        { "nobody comes back after a winter pass", t => { t.Game.GamePhase = GamePhase.WinterPhase; t[0].HasPassed = true; t[0].AvailableWorkers.Clear(); }, new HasRetrievableWorkerPrecondition(), false },
        { "five workers are enough", t => { t[0].Lira = 99; t[0].WorkersPerTurn = 5; }, new CanTrainPrecondition(), false },
        { "training costs 4", t => t[0].Lira = 4, new CanTrainPrecondition(), true },
        { "and 1 for another's academy", t => { t[0].Lira = 4; Own(t, 1, T_Academy); }, new CanTrainPrecondition(), false },
        { "less any discount", t => { t[0].Lira = 3; Own(t, 1, T_Academy); }, new CanTrainPrecondition { Discount = 2 }, true },
        { "none of nothing", t => { }, new LogicalOrPrecondition { ListOfPreconditions = [] }, false },
        { "who has passed plays no visitor", t => { Hand(t, S_Surveyor); t[0].HasPassed = true; }, Summer(), false },
        { "a visitor to play", t => Hand(t, S_Surveyor), Summer(), true },

        { "1 lira builds nothing", t => t[0].Lira = 1, new CanBuildAnyStructurePrecondition(), false },
        { "2 build a trellis", t => t[0].Lira = 2, new CanBuildAnyStructurePrecondition(), true },
        { "nothing cheap is left", t => { t[0].Lira = 99; Build(t, StructureType.Trellis, StructureType.Yoke, StructureType.Irrigation); }, new CanBuildAnyStructurePrecondition { MaxValue = 3 }, false },
        { "no large cellar without a medium one", t => t[0].Lira = 99, new CanBuildSpecificStructurePrecondition { StructureType = StructureType.LargeCellar }, false },
        { "the first upgrade is the medium cellar", t => t[0].Lira = 4, new CanUpgradeCellarPrecondition(), true },
        { "a workshop saves 1 lira", t => { t[0].Lira = 1; Own(t, 0, T_Workshop); }, new CanBuildSpecificStructurePrecondition(), true },
        { "on whatever is built", t => { t[0].Lira = 1; Own(t, 0, T_Workshop); }, new CanBuildAnyStructurePrecondition(), true },
        { "also on the cellar", t => { t[0].Lira = 3; Own(t, 0, T_Workshop); }, new CanUpgradeCellarPrecondition(), true },
        { "also before planting", t => { t[0].Lira = 1; Own(t, 0, T_Workshop); Hand(t, V_Malvasia); }, new CanBuildThenPlantPrecondition(), true },

        { "a vine that lacks its trellis", t => FillFields(t), Plant(V_Sangiovese, 3, trellis: true), false },
        { "a trellis to come", t => FillFields(t), Plant(V_Sangiovese, 3, trellis: true, willHaveTrellis: true), true },
        { "only one of two structures comes in time", t => { }, Plant(V_Sangiovese, 3, trellis: true, irrigation: true, willHaveTrellis: true, willHaveIrrigation: true), false },
        { "an aqueduct replaces both", t => Own(t, 0, T_Aqueduct), Plant(V_Sangiovese, 3, trellis: true, irrigation: true), true },
        { "no field has room", t => FillFields(t), Plant(V_Sangiovese, 7), false },
        { "but that may not matter", t => FillFields(t), Plant(V_Sangiovese, 7, ignoreValue: true), true },

        { "the cellar ends below the free place", t => { Grapes(t, red: [5]); Wines(t, WineType.Red, 1, 2, 3); }, new CanMakeWinePrecondition { MustBeType = WineType.Red }, false },
        { "a free place in reach", t => Grapes(t, red: [5]), new CanMakeWinePrecondition { MustBeType = WineType.Red }, true },
        { "three grapes sparkle", t => { Grapes(t, red: [1, 2], white: [4]); Cellars(t); }, new CanMakeWinePrecondition { MustBeType = WineType.Sparkling }, true },
        { "two don't", t => { Grapes(t, red: [3], white: [4]); Cellars(t); }, new CanMakeWinePrecondition { MustBeType = WineType.Sparkling }, false },
        { "except with a charmat tank", t => { Grapes(t, red: [3], white: [4]); Cellars(t); Own(t, 0, T_Charmat); }, new CanMakeWinePrecondition { MustBeType = WineType.Sparkling }, true },

        { "wines of one value count once", t => { Wines(t, WineType.Red, 5); Wines(t, WineType.White, 5); }, new HasWinePrecondition { MinCount = 2 }, false },
        { "wines of two values", t => { Wines(t, WineType.Red, 5); Wines(t, WineType.White, 6); }, new HasWinePrecondition { MinCount = 2 }, true },
        { "one wine for two", t => Wines(t, WineType.Red, 4), Order([3, 3]), false },
        { "better wines will do", t => Wines(t, WineType.Red, 3, 7), Order([3, 3]), true },
        { "one step short", t => Wines(t, WineType.Red, 4), Order([5]), false },
        { "one step may be given", t => Wines(t, WineType.Red, 4), Order([5], freeStep: true), true },
        { "also to spare a better wine", t => Wines(t, WineType.Red, 2, 4), Order([3, 4], freeStep: true), true },
        { "if the cellar lets the wine age", t => Wines(t, WineType.Red, 3), Order([4], freeStep: true), false },
        { "and no other entry needs it", t => Wines(t, WineType.Red, 4), Order([4, 5], freeStep: true), false },
        { "too few wines for any order", t => { Wines(t, WineType.Red, 9); Hand(t, O_4Re_3Re_3S_1R); }, new CanFulfilAnyOrderPrecondition(), false },
        { "a hidden order may be easy", t => { Wines(t, WineType.Red, 1); Hand(t, O_4Re_3Re_3S_1R, O_Unknown); }, new CanFulfilAnyOrderPrecondition(), true },
    };

    [Theory]
    [MemberData(nameof(Questions))]
    public void TellsWhetherItHolds(string situation, Action<RulesFixture> setUp, PreconditionBase question, bool holds)
    {
        // A new game for each row keeps one set-up from leaking into the next.
        var table = new RulesFixture(options: WithStructureCards);
        setUp(table);
        // Taken after the set-up, so only changes made by the evaluation itself can show up as a
        // difference.
        var before = (JsonHelper.Serialize(table.Game), JsonHelper.Serialize(question));

        // Assert.True is used for the comparison because it accepts the row's name as its message.
        Assert.True(holds == Holds(table, question), situation);
        Assert.Equal(before, (JsonHelper.Serialize(table.Game), JsonHelper.Serialize(question)));
    }

    /// <summary>
    /// The fixed true selects the trial mode, in which a failing precondition gives false and no
    /// exception; that is why no port is needed. Guard in the last test passes false instead.
    /// </summary>
    static bool Holds(RulesFixture table, PreconditionBase question, bool soldatoPaid = false, bool dontCorrectForPlacement = false) =>
        PreconditionController.EvaluatePrecondition(question, table.Game, table[0], true, soldatoPaid, null, dontCorrectForPlacement);

    /// <summary>
    /// Adds to the hand and checks no limit, so a row can list just the cards its question is
    /// about.
    /// </summary>
    static void Hand(RulesFixture table, params SpecificCardType[] cards) => table[0].CardHand.AddRange(cards);

    /// <summary>
    /// Fills the first card slot of a seat, replacing whatever is there. The seat matters: a
    /// workshop of seat 0 lowers its own prices, while an academy of seat 1 makes training dearer
    /// for seat 0.
    /// </summary>
    static void Own(RulesFixture table, int seat, SpecificCardType card) =>
        table[seat].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)card];

    /// <summary>
    /// Sets the flags without payment or prerequisites. With trellis, yoke and irrigation standing,
    /// a limit of 3 leaves nothing to build, however much lira there is.
    /// </summary>
    static void Build(RulesFixture table, params StructureType[] types)
    {
        foreach (var type in types)
            table[0].Buildings[(int)type] = true;
    }

    /// <summary>
    /// With both extensions built, cellar size can't be the reason for a no. In the sparkling rows
    /// the grapes add up to 7 either way, 1 + 2 + 4 or 3 + 4, so only their number decides.
    /// </summary>
    static void Cellars(RulesFixture table) => Build(table, StructureType.MediumCellar, StructureType.LargeCellar);

    /// <summary>
    /// Values are indexes into the two tracks, so a colour can hold one grape of each value. A red
    /// 3 and a white 3 are two separate grapes and together satisfy an amount of 2.
    /// </summary>
    static void Grapes(RulesFixture table, int[]? red = null, int[]? white = null)
    {
        foreach (var value in red ?? [])
            table[0].RedGrapes[value] = true;
        foreach (var value in white ?? [])
            table[0].WhiteGrapes[value] = true;
    }

    /// <summary>
    /// Anything but Red goes to the white track, so this suits only red and white wines. Unlike
    /// grapes, wines of equal value count once in HasWinePrecondition: a red 5 and a white 5 don't
    /// meet a minimum of 2.
    /// </summary>
    static void Wines(RulesFixture table, WineType kind, params int[] values)
    {
        var track = kind == WineType.Red ? table[0].RedWines : table[0].WhiteWines;
        foreach (var value in values)
            track[value] = true;
    }

    /// <summary>Fields of values 3, 0 and 7.</summary>
    static void FillFields(RulesFixture table)
    {
        // Syrah 2 and Malvasia 1 use 3 of field 0's 5; Merlot 3 and Cabernet 4 fill field 2
        // completely. The empty field 1 can take up to 6, so a vine of 3 has room and one of 7 has
        // none.
        table[0].FieldsVine[0].Add(V_Syrah);
        table[0].FieldsVine[0].Add(V_Malvasia);
        table[0].FieldsVine[2].Add(V_Merlot);
        table[0].FieldsVine[2].Add(V_CabernetSauvignon);
        // Guards the helper itself: with other card values, the planting rows could give the right
        // answer for the wrong reason.
        Assert.Equal((3, 0, 7), (Value(0), Value(1), Value(2)));

        int Value(int field) => table[0].TotalFieldValue(table.Game, field, false);
    }

    /// <summary>
    /// Both rows that ask this hold the same surveyor, so having passed is the only thing that
    /// turns the answer to no.
    /// </summary>
    static CanPlaySeasonalVisitorPrecondition Summer() => new() { CardType = CardType.SummerVisitorCard };

    /// <summary>
    /// The auctioneer is left out of the count: with W_Noble there is one visitor, and S_Buyer
    /// makes two. Summer and winter visitors count alike.
    /// </summary>
    static HasMinCardsPrecondition Visitors(int amount) => new() { Amount = amount, CardType = CardType.AnyVisitor, NotSpecificCardType = S_Auctioneer };

    /// <summary>
    /// Builds a vine card with freely chosen needs instead of using the real one, so value, trellis
    /// and irrigation can be varied one at a time. The promised structures don't add up: if the
    /// vine needs both and neither stands, promising both still gives no.
    /// </summary>
    static CanPlantSpecificVinePrecondition Plant(
        SpecificCardType id, int value, bool trellis = false, bool irrigation = false,
        bool willHaveTrellis = false, bool willHaveIrrigation = false, bool ignoreValue = false) => new()
    {
        VineCard = new() { SpecificCardType = id, CardType = CardType.VineCard, Red = value, Trellis = trellis, Irrigation = irrigation },
        WillHaveTrellis = willHaveTrellis,
        WillHaveIrrigation = willHaveIrrigation,
        IgnoreFieldValue = ignoreValue,
    };

    /// <summary>
    /// Each number is the least value of one red wine, and each needs a wine of its own: a single 4
    /// can't serve [3, 3], but 3 and 7 can. The free step raises one wine by one, so 4 meets [5],
    /// but not [4, 5], where it would have to serve twice. Going from 3 to 4 fails without the
    /// medium cellar.
    /// </summary>
    static CanFulfilSpecificOrderPrecondition Order(List<int> red, bool freeStep = false) => new()
    {
        Order = new() { CardType = CardType.OrderCard, Red = red, White = [], Blush = [], Sparkling = [] },
        freeAgeStep = freeStep,
    };

    /// <summary>
    /// Two opposing Soldatos add 1 lira each to the price of 3. Nothing is added if the fee has
    /// been paid already, or if the game isn't played with that special worker.
    /// </summary>
    [Theory]
    [InlineData(WorkerType.Soldato, false, 5)]
    [InlineData(WorkerType.Soldato, true, 3)]
    [InlineData(WorkerType.Politico, false, 3)]
    public void EverySoldatoOfOthersRaisesThePricesOfItsSpace(WorkerType special, bool paid, int price)
    {
        var table = new RulesFixture(3, specialWorkers: [special, WorkerType.Chef]);
        var tour = table.Space(ActionSpaceType.S_GiveATour);
        tour.WorkerFields[0] = new() { Owner = table[1].Id, WorkerType = WorkerType.Soldato };
        tour.WorkerFields[1] = new() { Owner = table[2].Id, WorkerType = WorkerType.Soldato };
        var question = new MinLiraPrecondition { Amount = 3, FromActionSpace = ActionSpaceType.S_GiveATour };

        // One lira below the price must fail and the exact price must pass, which pins the fee
        // down to the lira.
        table[0].Lira = price - 1;
        Assert.False(Holds(table, question, paid));
        table[0].Lira = price;
        Assert.True(Holds(table, question, paid));
    }

    [Fact]
    public void AFreeBuildStillNeedsTheSoldatosFee()
    {
        var table = new RulesFixture(3, specialWorkers: [WorkerType.Soldato, WorkerType.Chef]);
        table.Space(ActionSpaceType.S_BuildStructure).WorkerFields[0] = new() { Owner = table[1].Id, WorkerType = WorkerType.Soldato };
        // The discount covers any building price but not the fee: with 0 lira the answer is no,
        // with 1 it is yes.
        var question = new CanBuildSpecificStructurePrecondition { Discount = 99, FromActionSpace = ActionSpaceType.S_BuildStructure };

        Assert.False(Holds(table, question));
        table[0].Lira = 1;
        Assert.True(Holds(table, question));
    }

    [Fact]
    public void PricesInsideAVisitorCardIncludeTheFeeOfTheSpaceItIsPlayedOn()
    {
        var table = new RulesFixture(3, specialWorkers: [WorkerType.Soldato, WorkerType.Chef]);
        var space = table.Space(ActionSpaceType.S_PlayVisitorCard);
        Hand(table, S_Buyer);
        // Exactly enough to play the buyer as long as no fee is due.
        table[0].Lira = 2;
        Assert.True(PreconditionController.CheckAllPreconditions(space.ExtraWorkerFieldAction, table.Game, table[0], true, false, null));

        // The fee of 1 now leaves too little of the 2 lira for the card's own price.
        space.WorkerFields[0] = new() { Owner = table[1].Id, WorkerType = WorkerType.Soldato };
        // The fee has to be considered without being written into the shared cards, or it would
        // linger in later checks.
        var cards = JsonHelper.Serialize(table.Game.AllCards);
        Assert.False(PreconditionController.CheckAllPreconditions(space.ExtraWorkerFieldAction, table.Game, table[0], true, false, null));
        Assert.Equal(cards, JsonHelper.Serialize(table.Game.AllCards));
    }

    /// <summary>
    /// Versions 24 and 25 lie on either side of a rule change: from 25 on, the worker being placed
    /// no longer counts, unless the caller switches the correction off.
    /// </summary>
    [Theory]
    [InlineData(24, false, true)]
    [InlineData(25, false, false)]
    [InlineData(25, true, true)]
    public void AWorkerThatIsBeingPlacedIsNotAvailable(int version, bool dontCorrect, bool available)
    {
        var table = new RulesFixture(version: version);
        // Leaves one of the three workers, so whether that one counts decides the answer.
        table[0].AvailableWorkers.RemoveRange(1, 2);
        table.Game.RoundDescription.ActionToComplete = new PlaceWorkerAction();

        Assert.Equal(available, Holds(table, new HasAvailableWorkerPrecondition(), dontCorrectForPlacement: dontCorrect));
    }

    [Fact]
    public void ABonusMustStillBePossibleAfterPayingForIt()
    {
        var table = new RulesFixture();
        // The bonus itself requires 1 lira to be in hand, in addition to the 1 paid for it.
        var space = new ActionSpace { ExtraWorkerFieldAction = new EarnLiraAction { Preconditions = { new MinLiraPrecondition { Amount = 1 } } } };
        var question = new CanDoBonusActionAfterPayingLiraPrecondition { actionSpace = space, actionSpaceWorkerIndex = -1, amount = 1, fullAction = true };

        table[0].Lira = 1;
        Assert.False(Holds(table, question));
        // With 1 lira nothing is left after paying, so the bonus fails; the payment was only tried
        // out and the lira must be back.
        Assert.Equal(1, table[0].Lira);
        table[0].Lira = 2;
        Assert.True(Holds(table, question));
    }

    [Fact]
    public void AChoiceNeedsEnoughAlternatives()
    {
        var table = new RulesFixture();
        // The fixture starts with 0 lira, so a minimum of 1 makes an alternative impossible.
        // SelectActionAction needs one possible alternative, SelectTwoActionsAction two.
        QLNActionBase possible = new EarnLiraAction(), impossible = new EarnLiraAction { Preconditions = { new MinLiraPrecondition { Amount = 1 } } };

        Assert.True(MayRun(new SelectActionAction { ActionsToSelectFrom = [impossible, possible] }));
        Assert.False(MayRun(new SelectActionAction { ActionsToSelectFrom = [impossible] }));
        Assert.False(MayRun(new SelectActionAction { ActionsToSelectFrom = [] }));
        // The answer is yes even though the action's own precondition fails at 0 lira; here the
        // two possible alternatives decide.
        Assert.True(MayRun(new SelectTwoActionsAction { ActionsToSelectFrom = [possible, impossible, possible], Preconditions = impossible.Preconditions }));
        Assert.False(MayRun(new SelectTwoActionsAction { ActionsToSelectFrom = [possible, impossible] }));

        bool MayRun(QLNActionBase action) => PreconditionController.CheckAllPreconditions(action, table.Game, table[0], true, true, null);
    }

    [Fact]
    public void AnActionAboutToRunBreaksTheRulesWhenItsPreconditionFails()
    {
        var table = new RulesFixture();
        var question = new MinLiraPrecondition { Amount = 1 };
        // Outside the trial mode a failed precondition normally throws, and the message names the
        // kind of precondition.
        Assert.Equal("Precondition: MinLira Blocked!", Assert.Throws<RuleException>(() => Guard()).Message);

        // During a planner action the same failure isn't an error: the caller gets false and the
        // players are told that there are no legal actions.
        table.Game.DoingPlannerAction = true;
        Assert.False(Guard());
        Assert.Single(table.Recorder.Displayed("NoLegalActions"));

        table.Game.DoingPlannerAction = false;
        // An unblocked precondition also gives false instead of throwing, even without a planner
        // action.
        question.Unblocked = true;
        Assert.False(Guard());
        Assert.Single(table.Recorder.Displayed("NoLegalActions"));

        // The false after the player leaves the trial mode, so this call needs a real port to send
        // its notice through.
        bool Guard() => PreconditionController.EvaluatePrecondition(question, table.Game, table[0], false, true, table.Port, false);
    }
}
