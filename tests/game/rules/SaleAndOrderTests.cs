using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

public class SaleAndOrderTests
{
    [Fact]
    public void GrapesAreSoldForALiraEachThreeValues()
    {
        var table = new RulesFixture();
        table[0].RedGrapes[3] = table[0].RedGrapes[7] = table[0].WhiteGrapes[4] = true;
        table.Run(0, new SellGrapesAction());
        Assert.Equal("Trying to sell a grape you don't have", Assert.Throws<RuleException>(() => Sell([3, 3], [])).Message);
        Assert.Equal("Trying to sell a grape you don't have", Assert.Throws<RuleException>(() => Sell([3], [5])).Message);

        Sell([3, 7], [4]);
        Assert.Equal(6, table[0].Lira);
        Assert.DoesNotContain(true, table[0].RedGrapes.Concat(table[0].WhiteGrapes));

        void Sell(List<int> reds, List<int> whites) =>
            GameLogicController.RequestCompleteIntegerList2(table.Game, table[0].Id, table.Port, reds, whites);
    }

    [Theory]
    [InlineData(WineType.Red, 1)]
    [InlineData(WineType.White, 1)]
    [InlineData(WineType.Blush, 2)]
    [InlineData(WineType.Sparkling, 4)]
    public void AWineTokenIsWorthItsKind(WineType type, int score)
    {
        var table = new RulesFixture();
        foreach (var track in new[] { table[0].RedWines, table[0].WhiteWines, table[0].BlushWines, table[0].SparklingWines })
            track[8] = true;

        table.Run(0, new SellWineTokenAction()).Answer(0, (int)type, 8);
        Assert.Equal(score, table[0].Score);
        Assert.False(table[0].HasWine(type, 8));
    }

    [Theory]
    [InlineData(false, new[] { 1, 0, 5, 1, 3 })]
    [InlineData(true,  new[] { 1, 1, 4, 0, 3 })]
    public void AnOrderTakesItsWinesAndPays(bool ignoreTypes, int[] answer)
    {
        var table = new RulesFixture();
        var player = table[0];
        player.CardHand = [V_Pinot, O_4Re_2W_3S_1R];
        player.RedWines[5] = player.RedWines[3] = player.WhiteWines[4] = player.WhiteWines[3] = true;
        player.ResidualPayment = 5;

        table.Run(0, new FillOrderAction { IgnoreTypes = ignoreTypes }).Answer(0, answer);
        Assert.Equal(2, player.TotalWines());
        Assert.False(player.HasWine((WineType)answer[1], answer[2]) || player.HasWine((WineType)answer[3], answer[4]));
        Assert.Equal((3, 5, 1), (player.Score, player.ResidualPayment, player.Stats.FilledWineOrders));
        Assert.Equal([V_Pinot], player.CardHand);
        Assert.Equal([O_4Re_2W_3S_1R], table.Game.OrderDiscard);
        Assert.Equal([O_4Re_2W_3S_1R], table.Space(ActionSpaceType.W_WineOrder).CardsPlayedForHistory);
    }

    [Theory]
    [InlineData(1, 3)]
    [InlineData(4, 5)]
    public void AnOrderRaisesTheResidualPaymentUpToFive(int before, int after)
    {
        var table = new RulesFixture();
        table[0].CardHand = [O_9Sp_5S_2R];
        table[0].SparklingWines[9] = true;
        table[0].ResidualPayment = before;

        table.Run(0, new FillOrderAction()).Answer(0, 0, 3, 9);
        Assert.Equal(after, table[0].ResidualPayment);
    }

    [Fact]
    public void InACopyAHiddenOrderIsWorthAGuess()
    {
        var table = new RulesFixture();
        table.Game.Copy = true;
        table[0].CardHand = [O_Unknown];
        table[0].SparklingWines[8] = table[0].BlushWines[6] = true;

        table.Run(0, new FillOrderAction()).Answer(0, 0, 3, 8, 2, 6);
        Assert.Equal((7, 1, 0), (table[0].Score, table[0].ResidualPayment, table[0].TotalWines()));
    }
}
