/*
 * Checks how grapes become wine and how wines are placed, aged, discarded and rewarded, all for
 * seat 0. Table builds a game with the wanted cellar and version, Own and Harvest lay out
 * structures and grapes, and Run starts the action under test, which Answer completes. Grapes and
 * wines are arrays indexed by value, so a full place is simply true. Answers name them as pairs of
 * colour or kind and value, with 0 for red.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

public class WineActionTests
{
    /// <summary>
    /// The order matters, because Table compares with &gt;=: a large cellar includes the medium
    /// one, as it does on the board.
    /// </summary>
    const int None = 0, Medium = 1, Large = 2;

    static RulesFixture Table(int cellar = Large, int version = GameLogicController.NewestVersion)
    {
        var table = new RulesFixture(options: [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards], version: version);
        table[0].Buildings[(int)StructureType.MediumCellar] = cellar >= Medium;
        table[0].Buildings[(int)StructureType.LargeCellar] = cellar >= Large;
        return table;
    }

    static void Own(RulesFixture table, params SpecificCardType[] structures)
    {
        for (var slot = 0; slot < structures.Length; slot++)
            table[0].StructureCards[slot] = (StructureCard)table.Game.AllCards[(int)structures[slot]];
    }

    static void Harvest(RulesFixture table, int[] grapes)
    {
        // Reads pairs of colour and value. An odd number at the end is skipped, so a test can pass
        // the same array here and as an answer that carries an extra choice.
        for (var i = 0; i + 1 < grapes.Length; i += 2)
            (grapes[i] == 0 ? table[0].RedGrapes : table[0].WhiteGrapes)[grapes[i + 1]] = true;
    }

    /// <summary>
    /// The sum is capped by the cellar and by the track: red 5 and white 4 make a 9, but only a 6
    /// with a medium cellar, and 8 and 3 stop at 9. Two reds and a white make a sparkling 8. For
    /// one red and one white of 4, the fifth number decides between sparkling (1) and blush (0).
    /// </summary>
    [Theory]
    [InlineData(Large,  new[] { 0, 5 },             WineType.Red,       5)]
    [InlineData(None,   new[] { 1, 5 },             WineType.White,     3)]
    [InlineData(Large,  new[] { 0, 5, 1, 4 },       WineType.Blush,     9)]
    [InlineData(Medium, new[] { 0, 5, 1, 4 },       WineType.Blush,     6)]
    [InlineData(Large,  new[] { 0, 8, 1, 3 },       WineType.Blush,     9)]
    [InlineData(Large,  new[] { 0, 3, 0, 2, 1, 3 }, WineType.Sparkling, 8)]
    [InlineData(Large,  new[] { 0, 4, 1, 4, 1 },    WineType.Sparkling, 8)]
    [InlineData(Large,  new[] { 0, 4, 1, 4, 0 },    WineType.Blush,     8)]
    public void GrapesBecomeTheWineTheyAddUpTo(int cellar, int[] grapes, WineType type, int value)
    {
        var table = Table(cellar);
        Own(table, T_Charmat);
        Harvest(table, grapes);

        table.Run(0, new MakeWineAction()).Answer(0, grapes);
        Assert.True(table[0].HasWine(type, value));
        Assert.Equal(1, table[0].TotalWines());
        Assert.DoesNotContain(true, table[0].RedGrapes.Concat(table[0].WhiteGrapes));
    }

    [Fact]
    public void TheBonusOfTheSecondPlaceIsAThirdWineWhichIsToldFromTheFirstOn()
    {
        var table = Table().StopAsking();
        // The space belongs to fall, so the phase is set before the worker is placed.
        table.Game.GamePhase = GamePhase.FallPhase;
        Harvest(table, [0, 1, 0, 2, 0, 3, 0, 4]);
        table.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.F_MakeWineTokens);

        Assert.Equal(2, WinesToCome());
        // Tuple members are evaluated from left to right, so the answer is given before the wines
        // are counted. The count leaves out the wine being asked about or offered: accepting the
        // second wine doesn't change it, and once the third is offered it is 0.
        Assert.Equal(1, (table.Answer(0, 0, 1), WinesToCome()).Item2);
        Assert.Equal(1, (table.Answer(0, true), WinesToCome()).Item2);
        Assert.Equal(0, (table.Answer(0, 0, 2), WinesToCome()).Item2);

        int WinesToCome() => ActionController.WinesToCome(table.Game, table[0]);
    }

    [Theory]
    [InlineData(Medium, "Can't make sparkling less than 7", new[] { 0, 3, 0, 2, 1, 3 }, WineType.Sparkling, 8)]
    [InlineData(None,   "Can't make blush less than 4",     new[] { 0, 5, 1, 4 },       WineType.Blush,     9)]
    public void ASmallCellarLimitsWhatCanBeMadeUnlessACardWaivesIt(int cellar, string refusal, int[] grapes, WineType type, int value)
    {
        var table = Table(cellar);
        Harvest(table, grapes);

        table.Run(0, new MakeWineAction());
        Assert.Equal(refusal, RulesFixture.Refusal(() => table.Answer(0, grapes)));

        // The grapes are harvested only once, so this also proves that the refused answer used
        // none of them. StopAsking clears the open question before the action is started again.
        table.StopAsking().Run(0, new MakeWineAction { IgnoreCellar = true }).Answer(0, grapes);
        Assert.True(table[0].HasWine(type, value));
    }

    [Theory]
    [InlineData(31, 3)]
    [InlineData(30, 5)]
    public void AWineTakesTheNextFreePlaceBelow(int version, int shown)
    {
        var table = Table(version: version);
        table[0].RedWines[5] = table[0].RedWines[4] = true;
        Harvest(table, [0, 5]);

        table.Run(0, new MakeWineAction()).Answer(0, 0, 5);
        Assert.True(table[0].RedWines[3]);
        // With 5 and 4 taken, the wine lands on 3 under both versions. Only the value displayed
        // differs: 31 shows where it landed, 30 the sum of the grapes.
        Assert.Equal(shown, table.Recorder.Displayed("MakeWine").Single()[3]);
    }

    [Theory]
    [InlineData(31, 0)]
    [InlineData(30, 1)]
    public void ThePenthousePaysForWhereTheWineLands(int version, int score)
    {
        var table = Table(version: version);
        Own(table, T_Penthouse);
        // The 7 is taken, so the new wine drops to 6. Under 31 that is too low for the Penthouse
        // to pay, while 30 still rewards the grapes' 7.
        table[0].RedWines[7] = true;
        Harvest(table, [0, 7]);

        table.Run(0, new MakeWineAction()).Answer(0, 0, 7);
        Assert.Equal(score, table[0].Score);
    }

    [Fact]
    public void AFullTrackTakesNoTokenAndTheGameGoesOn()
    {
        var table = Table();
        // Sparkling wines start at 7, so with 7 and 8 taken there is no lower place for another 8.
        // The red grapes are filled from 1, the lowest value, to 9.
        table[0].SparklingWines[7] = table[0].SparklingWines[8] = true;
        table[0].RedGrapes.AsSpan(1).Fill(true);

        table.Run(0, new EarnWineAction { Value = 8, WineType = WineType.Sparkling }, new EarnCrushedAction { Value = 12, CrushedType = CrushedType.Red });
        Assert.Empty(table.Recorder.Displayed("EarnWine"));
        Assert.Empty(table.Recorder.Displayed("EarnCrushed"));
        Assert.Equal("EndTurn", table.Recorder.Question);
    }

    [Fact]
    public void StructuresAndVisitorsRewardASparklingWine()
    {
        var table = Table();
        Own(table, T_Patio, T_Penthouse);
        Harvest(table, [0, 3, 0, 2, 1, 3]);

        table.Run(0, new MakeWineAction { Supervisor = true, Bottler = true, BottlerMade = new bool[4] }).Answer(0, 0, 3, 0, 2, 1, 3);
        // Two structures and two visitor flags pay for the one sparkling wine of 8. The list below
        // fixes their order too: all rewards are displayed before the wine and the used grapes.
        Assert.Equal((3, 2), (table[0].Score, table[0].Lira));
        Assert.Equal(["DisplayEarnScore", "DisplayEarnLira", "DisplayEarnScore", "DisplayEarnScore", "DisplayEarnWine", "DisplayDiscardCrushed"],
            table.Recorder.Calls.Select(call => call.Operation).Where(operation => operation.Contains("Earn") || operation.Contains("Discard")));
    }

    [Theory]
    [InlineData(31, 2)]
    [InlineData(7,  2)]
    public void TheBottlerPaysEachKindOnce(int version, int score)
    {
        var table = Table(version: version);
        Harvest(table, [0, 1, 0, 2, 1, 3]);
        var card = (VisitorCard)table.Game.AllCards[(int)W_Bottler];

        // Makes a red, a second red and a white, accepting the offer between them. The second red
        // pays nothing, which leaves 2 points for three wines.
        table.Run(0, card.Action).Answer(0, 0, 1).Answer(0, true).Answer(0, 0, 2).Answer(0, true).Answer(0, 1, 3);
        Assert.Equal(score, table[0].Score);

        // Nothing is written on the card, which copies of the game share.
        var steps = new[] { card.Action, card.Action.FollowUpActions[0], card.Action.FollowUpActions[0].FollowUpActions[0] };
        Assert.All(steps, step => Assert.DoesNotContain(true, ((MakeWineAction)step).BottlerMade!));
    }

    /// <summary>
    /// A wine moves up only if the next place is free and within the cellar. With a medium cellar 6
    /// can't move and so blocks 5; with a large one 7 moves first and makes room for 6 and then 5.
    /// </summary>
    [Theory]
    [InlineData(Large,  new[] { 5, 6, 7 }, new[] { 6, 7, 8 })]
    [InlineData(Medium, new[] { 5, 6 },    new[] { 5, 6 })]
    [InlineData(None,   new[] { 1, 3 },    new[] { 2, 3 })]
    [InlineData(Large,  new[] { 8, 9 },    new[] { 8, 9 })]
    public void WinesAgeAsFarAsTheCellarGoes(int cellar, int[] before, int[] after)
    {
        var table = Table(cellar);
        foreach (var value in before)
            table[0].RedWines[value] = true;

        table.Run(0, new AgeWinesAction());
        Assert.Equal(after, Enumerable.Range(1, 9).Where(value => table[0].RedWines[value]));
    }

    /// <summary>
    /// Under 32 both orders give 4 and 5, as the higher wine moves first. Under 31 the answer's
    /// order is followed: 3 finds 4 occupied and stays, then 4 moves to 5, leaving 3 and 5.
    /// </summary>
    [Theory]
    [InlineData(32, new[] { 0, 3, 0, 4 }, new[] { 4, 5 })]
    [InlineData(32, new[] { 0, 4, 0, 3 }, new[] { 4, 5 })]
    [InlineData(31, new[] { 0, 3, 0, 4 }, new[] { 3, 5 })]      // the order of the answer once counted
    public void ChosenNeighboursAgeTogether(int version, int[] answer, int[] after)
    {
        var table = Table(version: version);
        table[0].RedWines[3] = table[0].RedWines[4] = true;

        table.Run(0, new AgeSpecificWinesAction { MaxCount = 2 }).Answer(0, answer);
        Assert.Equal(after, Enumerable.Range(1, 9).Where(value => table[0].RedWines[value]));
    }

    [Theory]
    [InlineData(31, 8, 1, 0)]       // an opponent holds a better one
    [InlineData(31, 6, 1, 2)]
    [InlineData(31, 6, 8, 0)]       // one's own cellar counts too
    [InlineData(7,  6, 8, 2)]       // it once didn't
    public void TheTasterRewardsTheFinestWine(int version, int opponents, int own, int score)
    {
        var table = Table(version: version);
        // The opponent's wine is white and the one given up is red, so values are compared across
        // kinds. Seat 0 always has the 7 it gives up, besides its other wine.
        table[1].WhiteWines[opponents] = table[0].RedWines[own] = table[0].RedWines[7] = true;

        table.Run(0, new DiscardWineAction { WineType = WineType.Any, Taster = true }).Answer(0, 0, 7);
        Assert.Equal(score, table[0].Score);
    }

    [Fact]
    public void TheCafeAsksForOneGrape()
    {
        var table = Table();
        Harvest(table, [0, 1, 1, 1]);
        var cafe = ((StructureCard)table.Game.AllCards[(int)T_Cafe]).ActionWithWorker!;

        table.Run(0, cafe).Answer(0, 0, 1);
        Assert.Equal((3, 1), (table[0].Lira, table[0].Score));
        // One grape was asked for and paid, yet the action on the card must keep its Amount of 0,
        // since games share the card.
        Assert.Equal(0, ((DiscardCrushedAction)cafe).Amount);
    }
}
