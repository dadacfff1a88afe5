/*
 * Runs building, cellar, demolition and tasting room actions directly for seat 0, without placing
 * a worker first. Table opens a game with the extended board and structure cards and sets the
 * purse, and Card fetches the cards that a test lays out in advance. Run starts an action, Answer
 * supplies the building, card or place it asks for, and the checks compare purse, score and board.
 * Where two actions follow each other, StopAsking comes between them to drop the question still
 * open.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

public class StructureActionTests
{
    static RulesFixture Table(int lira)
    {
        var table = new RulesFixture(options: [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards]);
        table[0].Lira = lira;
        return table;
    }

    /// <summary>
    /// AllCards is indexed by the card's enum value. The cast throws for an id that is no structure
    /// card.
    /// </summary>
    static StructureCard Card(RulesFixture table, SpecificCardType id) => (StructureCard)table.Game.AllCards[(int)id];

    /// <summary>
    /// The action's discount and the workshop's 1 lira add up: the windmill costs 5 - 1 - 1 = 3. A
    /// discount of 99 stops at 0 and pays nothing back. The blacksmith's point depends on the
    /// building and not on the price paid, so the tasting room scores even for free.
    /// </summary>
    [Theory]
    [InlineData(StructureType.Windmill,    0, false, 5, 1)]
    [InlineData(StructureType.Windmill,    1, true,  3, 1)]
    [InlineData(StructureType.Trellis,     0, false, 2, 0)]
    [InlineData(StructureType.TastingRoom, 99, false, 0, 1)]
    public void ABuildingCostsItsPriceLessAllDiscounts(StructureType structure, int discount, bool workshop, int price, int blacksmith)
    {
        // The purse holds exactly the price, so a lira too much or too little shows at once.
        var table = Table(lira: price);
        if (workshop)
            table[0].StructureCards[0] = Card(table, T_Workshop);

        table.Run(0, new BuildStructureAction { Discount = discount, IsBlackSmith = true }).Answer(0, (int)structure);
        Assert.True(table[0].Buildings[(int)structure]);
        Assert.Equal((0, blacksmith), (table[0].Lira, table[0].Score));
    }

    [Fact]
    public void AStructureCardIsPlacedThenPaidThenScoresThenActs()
    {
        var table = Table(lira: 10);
        table[0].StructureCards[0] = Card(table, T_Cafe);
        table[0].StructureCards[1] = Card(table, T_Shop);
        table[0].FieldsVine[0] = [V_Pinot];
        table[0].CardHand = [T_Studio];

        table.Run(0, new BuildStructureAction { IsBlackSmith = true }).Answer(0, (int)T_Studio);
        // Nothing is paid while the place is still open. The question comes up because the cafe
        // and the shop fill places 0 and 1; with fewer cards the place is taken without asking.
        Assert.Equal(("ChooseStructureCardLocation", 10), (table.Recorder.Question, table[0].Lira));

        table.Answer(0, 3);
        // Payment is reported as DisplayEarnLira too, so the list proves that the price is taken
        // before either score.
        Assert.Equal(["DisplayEarnLira", "DisplayEarnScore", "DisplayEarnScore"],
            table.Recorder.Calls.Select(call => call.Operation).Where(operation => operation.StartsWith("DisplayEarn", StringComparison.Ordinal)));
        // The studio costs 10 - 5 = 5 lira, and the two scores make 2 points.
        Assert.Equal((5, 2), (table[0].Lira, table[0].Score));
        Assert.Equal(T_Studio, table[0].StructureCards[3]!.SpecificCardType);
        Assert.Empty(table[0].CardHand);

        // From now on the studio pays for every building.
        table.StopAsking().Run(0, new BuildSpecificStructureAction { StructureType = StructureType.Yoke });
        // The yoke costs 2 lira and brings the studio's point. This action has no blacksmith flag,
        // so nothing else scores.
        Assert.Equal((3, 3), (table[0].Lira, table[0].Score));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void ACardTakesTheNextFreePlaceWithoutAQuestion(int taken, int place)
    {
        var table = Table(lira: 3);
        for (var slot = 0; slot < taken; slot++)
            table[0].StructureCards[slot] = Card(table, T_Shop);
        table[0].CardHand = [T_Cafe];

        table.Run(0, new BuildStructureAction()).Answer(0, (int)T_Cafe);
        Assert.Equal(T_Cafe, table[0].StructureCards[place]!.SpecificCardType);
    }

    /// <summary>
    /// Without a medium cellar the upgrade builds that one for 4 lira, otherwise the large one for
    /// 6. The last row pays 6 - 2 - 1 = 3.
    /// </summary>
    [Theory]
    [InlineData(false, 0, false, 4)]
    [InlineData(true,  0, false, 6)]
    [InlineData(true,  2, true,  3)]
    public void TheCellarGrowsStepByStep(bool medium, int discount, bool workshop, int price)
    {
        var table = Table(lira: 6);
        table[0].Buildings[(int)StructureType.MediumCellar] = medium;
        if (workshop)
            table[0].StructureCards[0] = Card(table, T_Workshop);

        table.Run(0, new UpgradeCellarAction { Discount = discount });
        Assert.Equal(6 - price, table[0].Lira);
        // The medium cellar stands in either case; the large one appears just where the medium one
        // stood before.
        Assert.Equal((true, medium), (table[0].Buildings[(int)StructureType.MediumCellar], table[0].Buildings[(int)StructureType.LargeCellar]));
    }

    [Fact]
    public void ADestroyedCardTakesItsEffectAlong()
    {
        var table = Table(lira: 0);
        table[0].StructureCards[1] = Card(table, T_Studio);
        // ActionWhenPlaced runs first, as the card was laid out by hand. Without it there might be
        // no effect to lose, and the missing point below would prove nothing.
        table.Run(0, Card(table, T_Studio).ActionWhenPlaced!, new DestroyStructureAction()).Answer(0, 1);
        Assert.Null(table[0].StructureCards[1]);
        Assert.Equal([T_Studio], table.Game.StructureDiscard);

        table.StopAsking().Run(0, new BuildSpecificStructureAction { StructureType = StructureType.Yoke, Free = true });
        Assert.Equal(0, table[0].Score);
        Assert.Empty(table.Recorder.Displayed("BuildStructure"));
    }

    [Fact]
    public void TheGazeboBringsOneStar()
    {
        var table = Table(lira: 0);
        table[0].Stars = 6;
        // The -1 takes the star from the supply instead of moving it from a region. Six stars are
        // left to place, so "EndTurn" shows that the action stops after one.
        table.Run(0, Card(table, T_Gazebo).ActionWhenPlaced!, new TastingRoomAction()).Answer(0, -1, (int)Regions.Siena);
        Assert.Equal("EndTurn", table.Recorder.Question);
    }
}
