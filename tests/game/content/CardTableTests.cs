/*
 * Checks the card table as data: ids, kinds, costs, preconditions and the card each step names.
 * Most tests walk the shared AllCards list and use Steps.Of to reach the actions of a card. Two
 * build their own tables, because the content of some cards depends on the game's version or on
 * structure cards being in play.
 */
using korvo.BaseLogic;
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

public class CardTableTests
{
    /// <summary>
    /// Built once and shared by the tests here, which only read it.
    /// </summary>
    static readonly List<Card> AllCards = GameComponentController.CreateAllCards(structureCards: true);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void EveryCardStandsAtItsId(bool structureCards)
    {
        var cards = GameComponentController.CreateAllCards(structureCards);

        // A card's id is also its index, which lets code write AllCards[(int)id]. The table keeps
        // all 161 places even without structure cards.
        Assert.Equal(Enumerable.Range(0, 161), cards.Select(card => (int)card.SpecificCardType));
    }

    [Fact]
    public void TheKindOfACardFollowsFromItsId()
    {
        var kinds = AllCards.GroupBy(card => (card.GetType().Name, card.CardType)).ToDictionary(kind => kind.Key, kind => kind.Count());

        // Each + 1 is the unknown card of that kind. The sums 38, 39, 10, 37 and 37 make up the
        // 161 cards.
        Assert.Equal(new Dictionary<(string, CardType), int>
        {
            [(nameof(VisitorCard), CardType.SummerVisitorCard)] = 37 + 1,
            [(nameof(VisitorCard), CardType.WinterVisitorCard)] = 38 + 1,
            [(nameof(VineCard), CardType.VineCard)] = 9 + 1,
            [(nameof(OrderCard), CardType.OrderCard)] = 36 + 1,
            [(nameof(StructureCard), CardType.StructureCard)] = 36 + 1,
        }, kinds);
    }

    [Fact]
    public void OrdersAskForAndPayWhatTheirNamesSay()
    {
        foreach (var order in AllCards.OfType<OrderCard>().Where(card => card.SpecificCardType != O_Unknown))
        {
            // An order's name lists its wines, then its score with S and its residual payment with
            // R. Red wine is written Re to keep it apart from the payment, except in O_5R_2S_1R,
            // where the 5R is a wine.
            var wines = order.Sparkling.Select(value => $"{value}Sp")
                .Concat(order.Red.Select(value => order.SpecificCardType == O_5R_2S_1R ? $"{value}R" : $"{value}Re"))
                .Concat(order.White.Select(value => $"{value}W"))
                .Concat(order.Blush.Select(value => $"{value}B"));
            // This order pays 2 although its name says 1R. The name is matched with 1 here, and
            // the real payment is checked after the loop.
            var residual = order.SpecificCardType == O_4W_3W_2W_4S_1R ? 1 : order.ResidualPayment;
            var name = order.SpecificCardType.ToString().Split('_')[1..];

            // Both sides are sorted, because names need not list the colours in the order used
            // here.
            Assert.Equal(name.Order(), wines.Append($"{order.Score}S").Append($"{residual}R").Order());
        }
        Assert.Equal(2, ((OrderCard)AllCards[(int)O_4W_3W_2W_4S_1R]).ResidualPayment);
    }

    [Fact]
    public void StrongerVinesNeedMoreStructures()
    {
        // A total value of 2 needs a trellis, 3 needs irrigation, 4 needs both, and any other
        // value needs neither.
        foreach (var vine in AllCards.OfType<VineCard>().Where(card => card.SpecificCardType != V_Unknown))
            Assert.Equal((vine.GetTotalValue() is 2 or 4, vine.GetTotalValue() is 3 or 4), (vine.Trellis, vine.Irrigation));
    }

    [Fact]
    public void EveryCostIsCheckedBeforeItIsPaid()
    {
        var costs = AllCards.SelectMany(Steps.Of).Where(step => step is
            EarnLiraAction { Amount: < 0 } or EarnScoreAction { Amount: < 0 } or ChangeResidualPaymentAction { Amount: < 0 }).ToList();

        // Assert.All passes on an empty list, so this makes sure that costs were found.
        Assert.NotEmpty(costs);
        // The check must stand on the same step as the cost and fit its amount. Paying 3 lira
        // needs a minimum of 3. Losing 1 point needs a minimum of 1 - 5 = -4, since from there the
        // score lands on -5.
        Assert.All(costs, cost => Assert.Contains(cost.Preconditions, check => (cost, check) switch
        {
            (EarnLiraAction lira, MinLiraPrecondition min) => min.Amount == -lira.Amount,
            (EarnScoreAction score, MinScorePrecondition min) => min.Amount == -score.Amount - 5,    // scores go down to -5
            (ChangeResidualPaymentAction residual, MinResidualPrecondition min) => min.Amount == -residual.Amount,
            _ => false,
        }));
    }

    [Fact]
    public void AStepIsCheckedUnderItsOwnTerms()
    {
        // Compares a step with its matching check where it has one, and does not demand that it
        // has one; other pairs pass. If the terms differed, an action could be offered that cannot
        // be done, or be withheld although it can. For discarded wine a check for value 1 is
        // accepted as well.
        foreach (var step in AllCards.SelectMany(Steps.Of))
            foreach (var check in step.Preconditions)
                Assert.True((step, check) switch
                {
                    (BuildStructureAction build, CanBuildAnyStructurePrecondition can) => (build.Discount, build.MaxValue) == (can.Discount, can.MaxValue),
                    (TrainWorkerAction train, CanTrainPrecondition can) => train.Discount == can.Discount,
                    (UpgradeCellarAction upgrade, CanUpgradeCellarPrecondition can) => upgrade.Discount == can.Discount,
                    (MakeWineAction make, CanMakeWinePrecondition can) =>
                        (make.MustBeType, make.MinValue, make.IgnoreCellar) == (can.MustBeType, can.MinValue, can.IgnoreCellar),
                    (PlantAction plant, CanPlantAnyVinePrecondition can) =>
                        (plant.IgnorePrerequisites, plant.IgnoreFieldValue) == (can.IgnorePrerequisites, can.IgnoreFieldValue),
                    (DiscardAction discard, HasMinCardsPrecondition has) => (discard.Amount, discard.CardType) == (has.Amount, has.CardType),
                    (DiscardWineAction discard, HasWinePrecondition has) => discard.MinValue == has.MinValue || has.MinValue == 1,
                    _ => true,
                }, $"{step.FromCard}: {step.Type} and {check.Type}");
    }

    [Fact]
    public void VisitorsNameTheirCardInEveryStepButAFew()
    {
        var steps = AllCards.OfType<VisitorCard>().Where(card => card.SpecificCardType <= W_GuestSpeaker)
            .SelectMany(card => Steps.Of(card).Select(step => (Card: card.SpecificCardType, step.FromCard))).ToList();

        Assert.All(steps, step => Assert.True(step.FromCard == step.Card || step.FromCard == NONE));
        // One entry for each step without a card, in table order, so S_Broker appears twice for
        // its two steps.
        Assert.Equal(
            [
                S_Broker, S_Broker, S_Buyer, S_Handyman, S_Swindler, S_VolunteerCrew,
                W_Merchant, W_Crusher, W_Oenologist, W_CrushExpert, W_Assessor, W_UncertifiedOenologist, W_Reaper, W_Governess, W_Zymologist,
            ],
            steps.Where(step => step.FromCard == NONE).Select(step => step.Card));
    }

    [Fact]
    public void StructuresNameTheirCardWhereItIsLookedFor()
    {
        foreach (var card in AllCards.OfType<StructureCard>())
        {
            var named = Steps.Of(card).Where(step => step.FromCard == card.SpecificCardType);
            // The places where a structure keeps an action that must name it, in the order
            // Steps.Of yields them. The trigger's inner action counts separately from the trigger
            // that adds it; the cast gives null for other actions, and nulls are dropped before
            // comparing.
            var looked =
                new[] { card.ActionWithWorker, card.ActionWhenPlaced, (card.ActionWhenPlaced as AddTriggerAction)?.ActionToAdd, card.ActionWhenDestroyed };

            Assert.Equal(looked.Where(step => step != null), named);
        }
    }

    /// <summary>
    /// Up to version 24 three visitors discard the uprooted vine, from 25 to 30 two, and from 31 on
    /// none. Version 0 behaves like the newest rules, not like the oldest.
    /// </summary>
    [Theory]
    [InlineData(24, new[] { S_Planter, S_Horticulturist, S_Sharecropper })]
    [InlineData(25, new[] { S_Planter, S_Horticulturist })]
    [InlineData(30, new[] { S_Planter, S_Horticulturist })]
    [InlineData(31, new SpecificCardType[0])]
    [InlineData(0, new SpecificCardType[0])]
    public void OldGamesDiscardTheVinesTheyUproot(int version, SpecificCardType[] expected)
    {
        var game = new Game { NetworkGameInfos = new NetworkGameInfos { Version = version } };
        game.RepopulateGameAfterLoading(structureCards: false);

        var discarding = game.AllCards.Where(card => Steps.Of(card).Any(step => step is UprootAction { Discard: true }));
        var discardingFromHand = game.AllCards.Where(card => Steps.Of(card).Any(step => step is UprootAction { Discard: false }));

        Assert.Equal(expected, discarding.Select(card => card.SpecificCardType));
        // Three cards uproot in every version, so those that do not discard make up the rest: for
        // version 25 that is 3 - 2 = 1.
        Assert.Equal(3 - expected.Length, discardingFromHand.Count());
        Assert.Equal(Enumerable.Range(0, 161), game.AllCards.Select(card => (int)card.SpecificCardType));
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 4)]
    public void ThePeddlerSellsStructuresOnlyWhenTheyAreInPlay(bool structureCards, int draws)
    {
        var peddler = GameComponentController.CreateAllCards(structureCards)[(int)S_Peddler];

        // The table without structure cards has one draw fewer, so the card must be taken from a
        // table built for the game's own setting.
        Assert.Equal(draws, Steps.Of(peddler).OfType<DrawAction>().Count());
    }
}
