using korvo.BaseLogic;
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

/// <summary>Answers that break a rule: each is told its own text and leaves no trace in the game.</summary>
public class RefusedAnswerTests
{
    sealed record Wrong(string Text, QLNActionBase Action, int[] Answer, Action<Player>? Given = null)
    {
        public override string ToString() => $"{Action.Type} [{string.Join(", ", Answer)}]: {Text}";
    }

    static readonly SpecificCardType[] Hand = [V_Pinot, S_Planter, W_Judge, O_4Re_2W_3S_1R, T_Cafe, T_Statue, V_Merlot, S_Broker];

    static readonly Wrong[] Table =
    [
        new("Must discard newly acquired card",                     new DiscardAction { MinimumDiscardIndex = 3 }, [4, 2]),
        new("Wrong card Type",                                      new DiscardAction { CardType = CardType.VineCard }, [0, 1]),
        new("Can't discard the same card twice",                    new DiscardAction(), [7, 7]),
        new("Cardindex 8 out of bounds 8",                          new PlayVisitorAction { CardType = CardType.SummerVisitorCard }, [8]),
        new("Card is not a visitor",                                new PlayVisitorAction { CardType = CardType.SummerVisitorCard }, [0]),
        new("Cant play this card type",                             new PlayVisitorAction { CardType = CardType.WinterVisitorCard }, [1]),
        new("This card should only exist in simulations",           new PlayVisitorAction { CardType = CardType.SummerVisitorCard }, [8], p => p.CardHand.Add(S_Unknown)),
        new("Shouldn't be using this logic for simple M&P",         new DrawParentsAction(), [0, 0]),

        new("Can't plant in sold field",                            new PlantAction(), [0, 1], p => p.FieldsAvailable[1] = false),
        new("Card is not a vine",                                   new PlantAction(), [1, 0]),
        new("Exceeds total field value",                            new PlantAction(), [0, 0], p => p.FieldsVine[0] = [V_Chardonnay]),
        new("Needs trellis",                                        new PlantAction(), [0, 0]),
        new("Needs irrigation",                                     new PlantAction(), [6, 0]),
        new("This card should only exist in simulations",           new PlantAction(), [8, 0], p => p.CardHand.Add(V_Unknown)),
        new("Can't plant on field with structure",                  new PlantAction { IgnorePrerequisites = true }, [0, 1], p => p.StructureCards[3] = new()),
        new("Wrong number of vines",                                new UprootAction { Amount = 2 }, [0, 0], p => p.FieldsVine[0] = [V_Pinot, V_Syrah]),
        new("Can't uproot the same vine twice",                     new UprootAction { Amount = 2 }, [0, 0, 0, 0], p => p.FieldsVine[0] = [V_Pinot, V_Syrah]),
        new("Don't recognize return format",                        new SwitchVinesAction(), [0, 0, 1]),
        new("Can't switch two vines in same field",                 new SwitchVinesAction(), [0, 0, 0, 1], p => p.FieldsVine[0] = [V_Pinot, V_Syrah]),
        new("Moving card exceeds field value",                      new SwitchVinesAction(), [0, 1, 1, 0], p => (p.FieldsVine[0], p.FieldsVine[1]) = ([V_Syrah, V_Malvasia], [V_Chardonnay])),
        new("Field has been sold",                                  new HarvestAction(), [2], p => p.FieldsAvailable[2] = false),
        new("Field already harvested",                              new HarvestAction(), [0], p => p.FieldsHarvestedThisYear[0] = true),
        new("Can't sell field with vines",                          new BuySellFieldsAction(), [0], p => p.FieldsVine[0] = [V_Pinot]),
        new("Can't sell field with structure",                      new BuySellFieldsAction(), [1], p => p.StructureCards[3] = new()),
        new("Can't afford field",                                   new BuySellFieldsAction(), [2], p => (p.FieldsAvailable[2], p.Lira) = (false, 6)),

        new("Wrong format",                                         new MakeWineAction(), [0, 4, 1, 4, 1]),
        new("Unknown grape type",                                   new MakeWineAction(), [2, 4]),
        new("Don't have grape",                                     new MakeWineAction(), [0, 4, 0, 4, 1, 4]),
        new("Can't make wine with 0 grapes",                        new MakeWineAction(), []),
        new("Can't make wine with this combination of grapes",      new MakeWineAction(), [0, 4, 0, 3]),
        new("Can't make blush less than 4",                         new MakeWineAction { IgnoreCellar = true }, [0, 1, 1, 2]),
        new("Can't make sparkling less than 7",                     new MakeWineAction { IgnoreCellar = true }, [0, 1, 0, 3, 1, 2]),
        new("Must make type Blush",                                 new MakeWineAction { MustBeType = WineType.Blush }, [0, 3]),
        new("Can't make wine less than 4",                          new MakeWineAction { MinValue = 4, IgnoreCellar = true }, [0, 4], p => p.RedWines[4] = true),
        new("Unknown wine type",                                    new DiscardWineAction(), [4, 3]),
        new("Don't have wine",                                      new DiscardWineAction(), [0, 3]),
        new("Wrong wine type",                                      new DiscardWineAction { WineType = WineType.Red }, [1, 6]),
        new("Wine quality is not high enough",                      new DiscardWineAction { WineType = WineType.Any, MinValue = 7 }, [1, 6]),
        new("Wrong return format",                                  new DiscardCrushedAction { Amount = 2 }, [0, 4]),
        new("Don't have grape",                                     new DiscardCrushedAction { Amount = 2 }, [0, 4, 0, 4]),
        new("Doesn't have wine",                                    new AgeOneWineAction(), [0, 6]),
        new("wrong format for list reply",                          new AgeSpecificWinesAction { MaxCount = 2 }, [1, 6, 0]),
        new("only allowed to age 1 wines",                          new AgeSpecificWinesAction { MaxCount = 1 }, [1, 6, 0, 2]),
        new("Doesn't have wine",                                    new AgeSpecificWinesAction { MaxCount = 2 }, [0, 2, 0, 2]),

        new("Unknown wine type",                                    new SellWineTokenAction(), [5, 3]),
        new("Don't have wine",                                      new SellWineTokenAction(), [0, 3]),
        new("Card is not an order",                                 new FillOrderAction(), [0, 0, 6]),
        new("This order is not on offer",                           new FillOrderAction { SpecificOrder = new() { SpecificCardType = O_5R_2S_1R } }, [3, 0, 5, 1, 6]),
        new("This card should only exist in simulations",           new FillOrderAction(), [8, 0, 6], p => p.CardHand.Add(O_Unknown)),
        new("Wine type doesn't match order",                        new FillOrderAction(), [3, 1, 6, 0, 5]),
        new("Wine quality is not high enough",                      new FillOrderAction(), [3, 0, 2, 1, 6]),
        new("Doesn't have wine",                                    new FillOrderAction { IgnoreTypes = true }, [3, 1, 6, 1, 6]),

        new("Negative discount should not reach this state",        new BuildStructureAction { Discount = -1 }, [0]),
        new("Already has structure",                                new BuildStructureAction(), [(int)StructureType.Yoke], p => p.Buildings[(int)StructureType.Yoke] = true),
        new("Can't afford structure",                               new BuildStructureAction { Discount = 1 }, [(int)StructureType.Windmill], p => p.Lira = 3),
        new("Can't build structure this expensive",                 new BuildStructureAction { MaxValue = 4 }, [(int)StructureType.Windmill]),
        new("Needs medium cellar",                                  new BuildStructureAction(), [(int)StructureType.LargeCellar]),
        new("Can't afford structure",                               new BuildStructureAction(), [(int)T_Statue], p => p.Lira = 8),
        new("Can't build structure this expensive",                 new BuildStructureAction { MaxValue = 8 }, [(int)T_Statue]),
        new("Player has no place to put card",                      new BuildStructureAction(), [(int)T_Cafe], p => Array.Fill(p.StructureCards, new())),
        new("Don't have structure card",                            new BuildStructureAction(), [(int)T_Inn]),
        new("Already a structure here",                             new ChooseStructureCardLocationAction(), [1], p => p.StructureCards[1] = new()),
        new("Can't build on sold field",                            new ChooseStructureCardLocationAction(), [2], p => p.FieldsAvailable[0] = false),
        new("Can't build on field with vines",                      new ChooseStructureCardLocationAction(), [4], p => p.FieldsVine[2] = [V_Pinot]),
        new("No structure card to destroy",                         new DestroyStructureAction(), [0]),
        new("Can't destroy a structure with a worker on it",        new DestroyStructureAction(), [0], p => (p.StructureCards[0], p.StructureWorkers[0]) = (new(), new())),

        new("Can't pick yourself",                                  new GovernorAction(), [1, 0]),
        new("Can't select the same opponent twice",                 new GovernorAction(), [1, 1]),
        new("Wrong number of opponents selected",                   new GovernorAction(), [1, 2, 3, 4]),
        new("Can't give to yourself",                               new WeddingPartyAction { MaxAmount = 3 }, [0, 1]),
        new("Wrong number of opponents selected",                   new WeddingPartyAction { MaxAmount = 2 }, [1, 2, 3]),
        new("Wrong number of opponents selected",                   new WeddingPartyAction { MaxAmount = 2 }, []),
        new("Can't select the same opponent twice",                 new WeddingPartyAction { MaxAmount = 2 }, [1, 1]),
    ];

    public static TheoryData<int, string> Cases()
    {
        var cases = new TheoryData<int, string>();
        for (var i = 0; i < Table.Length; i++)
            cases.Add(i, Table[i].ToString());
        return cases;
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void AWrongAnswerIsToldWhyAndChangesNothing(int index, string answer)
    {
        var wrong = Table[index];
        var table = new RulesFixture(seats: 5, options: [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards]);
        var player = table[0];
        player.Lira = 20;
        player.CardHand = [.. Hand];
        foreach (var grapes in new[] { player.RedGrapes, player.WhiteGrapes })
            grapes[1] = grapes[2] = grapes[3] = grapes[4] = true;
        player.RedWines[2] = player.RedWines[5] = player.WhiteWines[6] = true;
        wrong.Given?.Invoke(player);

        var round = table.Game.RoundDescription;
        round.ActionToComplete = wrong.Action;
        round.ReplyType = ReplyType.IntegerList;
        round.IntegerListReply = [.. wrong.Answer];
        round.IntegerReply = wrong.Answer is [var only] ? only : 0;
        var before = JsonHelper.Serialize(table.Game);

        var refusal = Assert.Throws<RuleException>(() => ActionController.CompleteAction(table.Game, player, table.Port));
        Assert.Equal(wrong.Text, refusal.Message);
        Assert.True(before == JsonHelper.Serialize(table.Game), answer + " left a trace");
    }
}
