using static korvo.Logic.QLN.Tests.RulesFixture;

namespace korvo.Logic.QLN.Tests;

public class RewardTests
{
    static readonly LorvaneOptions[] Extended = [LorvaneOptions.ExtendedBoard];

    [Fact]
    public void ANewStarPaysAndAMovedOneOnlyWithABanquetHall()
    {
        var game = new RulesFixture(options: Extended);
        game[0].Stars = 1;
        game.Run(0, new PlaceOrMoveStarAction(), new PlaceOrMoveStarAction(), new PlaceOrMoveStarAction());
        Assert.Equal("Should be placing star instead of moving", Refusal(() => game.Answer(0, [0, 2])));
        Assert.Equal("Invalid region", Refusal(() => game.Answer(0, [-1, 6])));

        game.Answer(0, [-1, (int)Regions.Pisa]);
        Assert.Equal(2, game[0].Lira);

        Assert.Equal("Need to move a star", Refusal(() => game.Answer(0, [-1, 3])));
        Assert.Equal("No star to move in this region", Refusal(() => game.Answer(0, [0, 3])));
        game.Answer(0, [(int)Regions.Pisa, (int)Regions.Siena]);
        Assert.Equal(2, game[0].Lira);

        game[0].StructureCards[0] = (StructureCard)game.Game.AllCards[(int)SpecificCardType.T_BanquetHall];
        game.Answer(0, [(int)Regions.Siena, (int)Regions.Pisa]);
        Assert.Equal(4, game[0].Lira);
        Assert.Equal([0, 0, 1, 0, 0, 0], game.Game.StarsInRegions.Select(region => region[game[0].Id]));
    }

    [Theory]
    [InlineData(Regions.Firenze, CardType.WinterVisitorCard)]
    [InlineData(Regions.Arezzo, CardType.OrderCard)]
    [InlineData(Regions.Livorno, CardType.SummerVisitorCard)]
    [InlineData(Regions.Grosseto, CardType.VineCard)]
    public void ANewStarBringsTheCardOfItsRegion(Regions region, CardType card)
    {
        var game = new RulesFixture(options: Extended);
        game[0].Stars = 1;
        game.Run(0, new PlaceOrMoveStarAction()).Answer(0, [-1, (int)region]);
        Assert.Equal(card, Assert.Single(game[0].NewCards).Key);
    }

    [Theory]
    [InlineData(32, 0)]
    [InlineData(31, 2)]
    public void AStarMayStayButBringsNothingEvenWithABanquetHall(int version, int lira)
    {
        var game = new RulesFixture(options: Extended, version: version);
        game[0].Stars = 0;
        game.Game.StarsInRegions[(int)Regions.Pisa][game[0].Id] = 6;
        game[0].StructureCards[0] = (StructureCard)game.Game.AllCards[(int)SpecificCardType.T_BanquetHall];

        game.Run(0, new PlaceOrMoveStarAction()).Answer(0, [(int)Regions.Pisa, (int)Regions.Pisa]);
        Assert.Equal((lira, 6), (game[0].Lira, game.Game.StarsInRegions[(int)Regions.Pisa][game[0].Id]));
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 1)]
    public void OpponentsTakeOrRefuseAnOfferInTurnsOfTheirOwn(int maxTimes, int rewarded)
    {
        var game = new RulesFixture(4);
        var offer = new EarnLiraAction { Amount = -1, Preconditions = { new MinLiraPrecondition { Amount = 1 } } };
        (game[1].Lira, game[2].Lira, game[3].Lira) = (1, 0, 1);     // seat 2 can't

        game.Run(0, new RewardForOpponentActionStart
        {
            OpponentAction = offer,
            FollowUpActions = { new RewardForOpponentActionEnd { ScoreAward = 3, ScoreAwardRefusal = 1, MaxTimes = maxTimes } },
        });
        game.EndTurn(0).Answer(3, true).EndTurn(3).Answer(1, true).EndTurn(1);

        Assert.Equal(3 * rewarded + 1, game[0].Score);
        Assert.Equal((0, 0), (game[1].Lira, game[3].Lira));
        Assert.Equal((false, 0, 0), (game.Game.InOpponentAction, game.Game.OpponentActionCount, game.Game.OpponentRefuseCount));
    }

    [Fact]
    public void TheInnkeeperCardTakesFromTwoDiscardPiles()
    {
        var game = new RulesFixture();
        game.Game.VineDiscard.Add(SpecificCardType.V_Pinot);
        game.Game.OrderDiscard.Add(SpecificCardType.O_4B_2S_1R);
        game.Game.WinterVisitorDiscard.Add(SpecificCardType.W_Judge);

        game.Run(0, new InnkeeperAction()).Answer(0, [2, 0]);

        Assert.Equal([SpecificCardType.W_Judge, SpecificCardType.V_Pinot], game[0].CardHand);
    }

    [Fact]
    public void ATradeGivesOneThingAndGainsAnother()
    {
        var game = new RulesFixture(options: Extended);
        game[0].Lira = 3;

        game.Run(0, new TradeOneForOneAction()).Answer(0, 1).Answer(0, 2);

        Assert.Equal((0, 1), (game[0].Lira, game[0].Score));
    }
}
