/*
 * Checks the moves that BaseQLNAI offers a computer player, written as text so that their order
 * counts too. For a row of Moves, AreListed builds a new table of four, lets the row arrange it,
 * puts the row's question and passes the answer through Tell. The small helpers at the end fill
 * the hand, grapes, wines and buildings of seat 0. Placing workers has tests of its own, because
 * there the number of seats differs or one table goes through several states.
 */
using korvo.BaseLogic.AI;
using static korvo.Logic.QLN.AI.BaseQLNAI;
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

/// <summary>Which answers a computer player in seat 0 may give, in their order.</summary>
public class MoveTests
{
    static readonly LorvaneOptions[] WithStructureCards = [LorvaneOptions.StructureCards];
    static readonly QLNActionBase Possible = new EarnLiraAction();
    /// <summary>
    /// Asks for 99 lira, which the player at the table doesn't have, so its index must be missing
    /// from the choices: of [Impossible, Possible, Possible] 1 and 2 remain.
    /// </summary>
    static readonly QLNActionBase Impossible = new EarnLiraAction { Preconditions = { new MinLiraPrecondition { Amount = 99 } } };

    /// <summary>
    /// A row holds the situation, the setup, the question and the expected text. Wines and grapes
    /// that share a list are pairs of colour and value, 0 for red and 1 for white. So reds 2 and 3
    /// with whites 1 and 2 give the blushes 2 + 2, 3 + 1 and 3 + 2, while 2 + 1 = 3 is too little.
    /// An order starts with the card's place in the hand: 1 0 3 0 4 fills the second card with reds
    /// 3 and 4 and keeps the 9.
    /// </summary>
    public static TheoryData<string, Action<RulesFixture>, Func<RulesFixture, List<AIActionHolder>>, string> Moves { get; } = new()
    {
        { "only grapes for the lowest free place", t => { Grapes(t, [4, 5, 7], []); Wines(t, (0, 4)); Cellars(t); }, t => Wine(t, WineType.Red, minValue: 4), "0 5, 0 7" },
        { "beyond the cellar there is nothing", t => { Grapes(t, [5], []); Wines(t, (0, 1), (0, 2), (0, 3)); }, t => Wine(t, WineType.Red), "No legal moves" },
        { "blush from both colours", t => { Grapes(t, [2, 3], [1, 2]); Cellars(t); }, t => Wine(t, WineType.Blush), "0 2 1 2, 0 3 1 1, 0 3 1 2" },
        { "sparkling from two reds and a white", t => { Grapes(t, [1, 2, 4], [2]); Cellars(t); }, t => Wine(t, WineType.Sparkling), "0 1 0 4 1 2, 0 2 0 4 1 2" },
        { "or from one red with a charmat tank", t => { Grapes(t, [6], [2]); Cellars(t); Own(t, T_Charmat); }, t => Wine(t, WineType.Sparkling), "0 6 1 2 1" },
        { "the cheapest grapes of each colour", t => Grapes(t, [2, 5], [3]), t => GetAllSelectGrapesToDiscardActions(t[0].Id, 2, 0, t.Game), "0 2 0 5, 0 2 1 3" },
        { "every set of grapes to sell", t => Grapes(t, [2], [3]), t => GetAllSelectGrapesToSellActions(t[0].Id, t.Game), "/3, 2/, 2/3" },
        { "a full colour is no choice", t => Grapes(t, [1, 2], []), t => GetAllSelectGrapeToEarnActions(t[0].Id, 2, t.Game), "True" },
        { "nothing can age", t => Wines(t, (0, 3)), t => GetAllSelectWineToAgeActions(t[0].Id, t.Game), "-1 -1" },
        { "as many wines as may age", t => Wines(t, (0, 1), (1, 2), (0, 5)), t => GetAllSelectSpecificWinesToAgeActions(t[0].Id, t.Game, 2), "1 2 0 5, 0 1 0 5, 0 1 1 2" },
        { "or all there are", t => Wines(t, (0, 1), (1, 2)), t => GetAllSelectSpecificWinesToAgeActions(t[0].Id, t.Game, 5), "0 1 1 2" },
        { "the cheapest wine of each kind", t => Wines(t, (0, 3), (0, 5), (1, 4)), t => GetAllSelectWineTokenToSellActions(t[0].Id, t.Game), "0 3, 1 4" },

        { "an order takes the cheapest wines", t => { Hand(t, V_Pinot, O_4Re_3Re_3S_1R); Wines(t, (0, 3), (0, 4), (0, 9)); }, t => GetAllFillOrderActions(t[0].Id, false, t.Game), "1 0 3 0 4" },
        { "of any kind, named as the card asks", t => { Hand(t, O_3Re_1W_2S_1R); Wines(t, (1, 2), (1, 5)); }, t => GetAllFillOrderActions(t[0].Id, true, t.Game), "0 1 5 1 2" },
        { "no way to fill it", t => { Hand(t, O_4Re_3Re_3S_1R); Wines(t, (0, 3)); }, t => GetAllFillOrderActions(t[0].Id, false, t.Game), "Resign" },
        { "a hidden order takes anything good", t => { Hand(t, O_Unknown); Wines(t, (0, 3), (0, 4), (1, 5)); }, t => GetAllFillOrderActions(t[0].Id, false, t.Game), "0 1 5, 0 0 4, 0 0 4 1 5" },

        { "what 3 lira build", t => t[0].Lira = 3, t => GetAllBuildStructureActions(t[0].Id, 0, 0, t.Game), "0, 1, 3" },
        { "the question's discount has the workshop in it", t => { t[0].Lira = 2; Own(t, T_Workshop); }, t => GetAllBuildStructureActions(t[0].Id, 1, 0, t.Game), "0, 1, 3" },
        { "nothing dearer than 2", t => t[0].Lira = 9, t => GetAllBuildStructureActions(t[0].Id, 0, 2, t.Game), "0, 1" },
        { "a vine goes where it has room", t => { Hand(t, V_Pinot); t[0].FieldsVine[0].AddRange([V_Merlot, V_Malvasia]); t[0].FieldsAvailable[1] = false; }, t => GetAllPlantActions(t[0].Id, false, true, false, false, t.Game), "0 2" },
        { "or anywhere when values don't matter", t => { Hand(t, V_Pinot); t[0].FieldsVine[0].AddRange([V_Merlot, V_Malvasia]); }, t => GetAllPlantActions(t[0].Id, true, true, false, false, t.Game), "0 0, 0 1, 0 2" },

        { "every pair of opponents, later seats first", t => { }, t => GetAllSelectOpponentsActions(t[0].Id, t.Game, 2, null), "3, 2, 1, 2 3, 1 3, 1 2" },
        { "only those who are allowed", t => { }, t => GetAllSelectOpponentsActions(t[0].Id, t.Game, 2, [t[2].Id]), "2" },
        { "no cards to discard", t => Hand(t, V_Pinot), t => GetAllSelectDiscardsActions(t[0].Id, 2, CardType.Any, t.Game, 0), "No legal moves" },
        { "cards from the third on", t => Hand(t, V_Pinot, V_Pinot, S_Buyer, V_Pinot), t => GetAllSelectDiscardsActions(t[0].Id, 1, CardType.Any, t.Game, 2), "3, 2" },
        { "possible alternatives", t => { }, t => GetAllSelectActionActions(t[0].Id, [Impossible, Possible, Possible], t.Game), "1, 2" },
        { "no possible alternative", t => { }, t => GetAllSelectActionActions(t[0].Id, [Impossible], t.Game), "Resign" },
        { "a normal worker is always a choice", t => t[0].SpecialWorkers[0] = true, t => GetAllChooseWorkerTypeActions(t[0].Id, t.Game), "0, 0" },
        { "stars from the supply go anywhere", t => { }, t => GetAllPlaceOrMoveStarActions(t[0].Id, t.Game), "-1 0, -1 1, -1 2, -1 3, -1 4, -1 5, -1 6" },
        { "a worker in a slot that is open to travelers alone", t => t.Space(ActionSpaceType.S_GiveATour).WorkerFields[2] = new() { Owner = t[0].Id }, t => GetAllSelectWorkerToRetrieveActions(t[0].Id, t.Game, false, ActionSpaceType.NONE, -1, false), $"{(int)ActionSpaceType.S_GiveATour} 0 2" },
        { "free rows", t => { }, t => GetAllWakeupChartActions(t[0].Id, t.Game, false), "0, 5, 6" },
    };

    [Theory]
    [MemberData(nameof(Moves))]
    public void AreListed(string situation, Action<RulesFixture> setUp, Func<RulesFixture, List<AIActionHolder>> ask, string moves)
    {
        // The rows are static but hold lambdas, so their changes land on this new table and not on
        // one another's. Structure cards are in play for the rows that own a tank or a workshop.
        var table = new RulesFixture(4, options: WithStructureCards);
        setUp(table);

        // The situation stands on both sides so that a failure names its row. The question goes to
        // Tell as a lambda because some rows expect an exception, which has to be caught in there.
        Assert.Equal((situation, moves), (situation, Tell(() => ask(table))));
    }

    /// <summary>Normal workers are alike, and the bonus slot alone is offered while it is free.</summary>
    [Fact]
    public void PlacementsLeaveOutWhatIsNoChoice()
    {
        // One table runs through the whole test and keeps its changes, so the order of the steps
        // matters. A placement reads as worker type, space and slot.
        var table = new RulesFixture(3, GamePhase.WinterPhase);
        Assert.Equal("2 6 1, 2 12 -1", Placements());        // nobody passes in winter while workers are left

        table[0].Lira = 4;
        // With 4 lira the space for training, number 10, joins the list, with its slot 1 alone
        // although slot 0 is free too.
        Assert.Equal("2 6 1, 2 10 1, 2 12 -1", Placements());

        var training = table.Space(ActionSpaceType.W_TrainAWorker);
        training.WorkerFields[1] = new() { Owner = table[1].Id };
        // With slot 1 taken, the listing falls back to slot 0.
        Assert.Equal("2 6 1, 2 10 0, 2 12 -1", Placements());

        training.WorkerFields[0] = new() { Owner = table[1].Id };
        // Both slots are taken now, so the space is left to worker type 0, with -1 in place of a
        // slot; type 2 is no longer offered there.
        Assert.Equal("2 6 1, 0 10 -1, 2 12 -1", Placements());

        table.Game.GamePhase = GamePhase.SummerPhase;
        Assert.Equal("2 1 1, 2 2 1, 2 3 1, 2 4 1, 2 12 -1, -1 -1 -1", Placements());

        string Placements() => Tell(() => GetAllPlaceWorkerActions(table[0].Id, table.Game, Planner: false));
    }

    [Fact]
    public void TheYokeIsAPlaceToo()
    {
        var game = new RulesFixture();
        game[0].Buildings[(int)StructureType.Yoke] = true;
        game[0].FieldsVine[0].Add(SpecificCardType.V_Pinot);
        Assert.Contains(GetAllPlaceWorkerActions(game[0].Id, game.Game, Planner: false),
            move => ((List<int>)move.Arguments![0])[1] == (int)ActionSpaceType.Yoke);
    }

    [Fact]
    public void APlannedWorkerGoesToALaterSeason()
    {
        var table = new RulesFixture(2, specialWorkers: [WorkerType.Merchant, WorkerType.Chef]);
        table.Give(0, WorkerType.Merchant);

        // Spaces 6 to 11, and for each of them worker types 2 and 3 in turn: 2 6 0, 3 6 0, 2 7 0
        // and so on. Space 12, which the test above finds open in both seasons, is not among them.
        Assert.Equal(
            string.Join(", ", Enumerable.Range(6, 6).Select(space => $"2 {space} 0, 3 {space} 0")),
            Tell(() => GetAllPlaceWorkerActions(table[0].Id, table.Game, Planner: true)));
    }

    /// <summary>
    /// Parts moves by commas, arguments by slashes and list entries by blanks. An empty list leaves
    /// nothing, so /3 means no red grape and white 3. An InvalidOperationException becomes its
    /// message, which is how a row can expect "No legal moves".
    /// </summary>
    static string Tell(Func<List<AIActionHolder>> ask)
    {
        try
        {
            return string.Join(", ", ask().Select(move => IsResignation(move) ? "Resign" : string.Join("/", move.Arguments!.Select(Text))));
        }
        catch (InvalidOperationException exception)
        {
            return exception.Message;
        }

        static string Text(object value) => value is List<int> list ? string.Join(" ", list) : $"{value}";
    }

    static List<AIActionHolder> Wine(RulesFixture table, WineType type, int minValue = 0) =>
        GetAllMakeWineActions(table[0].Id, false, minValue, false, table.Game, type);

    static void Hand(RulesFixture table, params SpecificCardType[] cards) => table[0].CardHand.AddRange(cards);

    static void Own(RulesFixture table, SpecificCardType card) =>
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)card];

    /// <summary>
    /// Opens the higher values: without these cellars a red grape of 5 finds no place once reds 1
    /// to 3 are filled.
    /// </summary>
    static void Cellars(RulesFixture table) =>
        table[0].Buildings[(int)StructureType.MediumCellar] = table[0].Buildings[(int)StructureType.LargeCellar] = true;

    static void Grapes(RulesFixture table, int[] red, int[] white)
    {
        foreach (var value in red)
            table[0].RedGrapes[value] = true;
        foreach (var value in white)
            table[0].WhiteGrapes[value] = true;
    }

    /// <summary>
    /// Kind 0 is red and another number white, matching the first number of the pairs in the
    /// expected texts.
    /// </summary>
    static void Wines(RulesFixture table, params (int Kind, int Value)[] wines)
    {
        foreach (var (kind, value) in wines)
            (kind == 0 ? table[0].RedWines : table[0].WhiteWines)[value] = true;
    }
}
