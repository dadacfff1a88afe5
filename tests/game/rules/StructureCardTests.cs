/*
 * Compares what a player owns before and after a short script, once for each structure card. Cards
 * feeds the ids to EveryCardShowsItsEffect, which deals the same rich position, puts the card in
 * place 0 and runs its ActionWhenPlaced. It then takes a Wealth snapshot, plays the script from
 * the card's row in Effects and takes another. The scripts name hand places, fields and wine or
 * grape values of that position, so the setup and the rows have to change together.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

/// <summary>Every structure card once: what its owner gains or spends where the card has a say.</summary>
public class StructureCardTests
{
    /// <summary>
    /// The numbers are differences and not totals. Wine and Grapes are sums of values, so using a
    /// wine of 4 counts -4, and Workers is the change in WorkersPerTurn.
    /// </summary>
    sealed record Effect(SpecificCardType Card, int Lira, int Score, int Cards, int Wine, int Grapes, int Workers, Action<RulesFixture> Played);

    /// <summary>
    /// Must match the order of CardHand in EveryCardShowsItsEffect.
    /// </summary>
    const int Patron = 1, Order = 3;        // places in the hand

    /// <summary>
    /// The first number is the region a star leaves, and -1 takes it from the supply; MoveStar
    /// names a region there.
    /// </summary>
    static readonly int[] Star = [-1, (int)Regions.Siena];      // pays 1 lira
    /// <summary>
    /// After the card's place come pairs of colour and value, with 0 for red and 1 for white: red
    /// wine 2 and white wine 4. That uses up the whole cellar, hence -6 in the rows that fill an
    /// order.
    /// </summary>
    static readonly int[] OrderFilled = [Order, 0, 2, 1, 4];

    /// <summary>
    /// The first group uses the card with a worker; the others trigger it through another action.
    /// Their numbers contain that action's own result: Patron alone brings 4 lira, so the inn's 5
    /// has 1 of its own, and the order alone is worth 2 points, so the veranda's 3 has 1 extra.
    /// Field 0 yields a red grape of 5 and field 1 one of 6, which makes 11 for the harvest
    /// machine. The fermentation tank turns the 5 into wine, so its grapes stay at 0.
    /// </summary>
    static readonly Effect[] Effects =
    [
        //                      lira score cards wine grapes workers
        new(T_WinePress,          1,   0,   0,   1,   -1,   0, t => Work(t).Answer(0, Star).Answer(0, 0, 1).Answer(0, false)),
        new(T_WineCave,           0,   0,   1,   2,    0,   0, t => Work(t).Answer(0, true).Answer(0, 0, 2, 1, 4)),
        new(T_Cask,               0,   0,   1,   2,    0,   0, t => Work(t).Answer(0, 0, 2)),
        new(T_WineBar,            0,   2,   0,  -2,    0,   0, t => Work(t).Answer(0, 0, 2)),
        new(T_Shop,               1,   2,  -1,  -6,    0,   0, t => Work(t).Answer(0, 0).Answer(0, Star).Answer(0, true).Answer(0, OrderFilled)),
        new(T_TradingPost,       -2,   1,   0,   0,    0,   0, t => Work(t).Answer(0, 1).Answer(0, 1).Answer(0, 2).Answer(0, true).Answer(0, Star)),
        new(T_School,             1,   0,   0,   0,    0,   1, t => Work(t)),
        new(T_Ristorante,         3,   3,   0,  -2,   -1,   0, t => Work(t).Answer(0, 0, 2).Answer(0, 0, 1)),
        new(T_GuestHouse,         0,   2,  -2,   0,    0,   0, t => Work(t).Answer(0, 1, 2)),
        new(T_Cafe,               3,   1,   0,   0,   -1,   0, t => Work(t).Answer(0, 0, 1)),
        new(T_LabelFactory,      -3,   4,  -1,  -6,    0,   0, t => Work(t).Answer(0, OrderFilled)),
        new(T_Mixer,              0,   1,   0,   4,   -4,   0, t => Work(t).Answer(0, 0).Answer(0, 0, 1, 1, 3).Answer(0, false)),

        new(T_Studio,             0,   1,   0,   0,    0,   0, t => t.Run(0, new BuildSpecificStructureAction { StructureType = StructureType.Yoke, Free = true })),
        new(T_Gazebo,             1,   0,   0,   0,    0,   0, t => t.Run(0, new TastingRoomAction()).Answer(0, Star)),
        new(T_Veranda,            0,   3,  -1,  -6,    0,   0, t => t.Run(0, new FillOrderAction()).Answer(0, OrderFilled)),
        new(T_WineParlor,         2,   2,  -1,  -6,    0,   0, t => t.Run(0, new FillOrderAction()).Answer(0, OrderFilled)),
        new(T_HarvestMachine,     0,   0,   0,   0,   11,   0, t => t.Run(0, new HarvestAction()).Answer(0, 0).Answer(0, true).Answer(0, 1)),
        new(T_FermentationTank,   0,   0,   0,   5,    0,   0, t => t.Run(0, new HarvestAction()).Answer(0, 0).Answer(0, true).Answer(0, 0, 5)),
        new(T_Inn,                5,   0,  -1,   0,    0,   0, t => PlayPatron(t)),
        new(T_TapRoom,            4,   2,  -1,  -2,    0,   0, t => PlayPatron(t).Answer(0, true).Answer(0, 0, 2)),
        new(T_Tavern,             4,   3,  -1,   0,   -2,   0, t => PlayPatron(t).Answer(0, true).Answer(0, 0, 1, 1, 1)),

        new(T_Aqueduct,           0,   0,  -1,   0,    0,   0, t => t.Run(0, new PlantAction()).Answer(0, 0, 2)),
        new(T_Patio,              2,   0,   0,   4,   -4,   0, t => t.Run(0, new MakeWineAction()).Answer(0, 0, 1, 1, 3)),
        new(T_Penthouse,          0,   1,   0,   8,   -8,   0, t => t.Run(0, new MakeWineAction()).Answer(0, 0, 4, 1, 4)),
        new(T_Charmat,            0,   0,   0,   7,   -7,   0, t => t.Run(0, new MakeWineAction { MustBeType = WineType.Sparkling }).Answer(0, 0, 4, 1, 3, 1)),
        new(T_Mercado,            0,   2,   0,  -6,    0,   0, t => DrawOrder(t, O_1Re_3W_2S_1R).Answer(0, true).Answer(0, 4, 0, 2, 1, 4)),
        new(T_Barn,               0,   1,  -2,   0,    0,   0, t => t.StartSeason(new StartFallAction()).Answer(0, true).Answer(0, 0, 1)),
        new(T_Academy,            1,   0,   0,   0,    0,   0, t => t.Run(1, new TrainWorkerAction())),
        new(T_Workshop,          -4,   0,   0,   0,    0,   0, t => t.Run(0, new BuildStructureAction()).Answer(0, (int)StructureType.Windmill)),
        new(T_BanquetHall,        1,   0,   0,   0,    0,   0, t => MoveStar(t)),
        new(T_Fountain,           1,   0,   0,   0,    0,   0, t => t.Run(1, new TastingRoomAction())),

        // Everything ages once at the end of a year: grapes by 8 values, wines by 2.
        new(T_Distiller,          0,   0,   0,   2,   16,   0, t => EndYear(t)),
        new(T_Storehouse,         0,   0,   0,   4,    8,   0, t => EndYear(t)),
        new(T_Statue,             0,   1,   0,   2,    8,   0, t => EndYear(t)),
        new(T_Dock,               0,   0,   1,   2,    8,   0, t => EndYear(t)),
        new(T_Silo,               0,   0,   1,   2,    8,   0, t => EndYear(t)),
    ];

    /// <summary>
    /// Counts 36 consecutive enum values from T_WinePress on, so a structure card added to the enum
    /// needs this number and a row in Effects.
    /// </summary>
    public static TheoryData<SpecificCardType> Cards => new(Enumerable.Range((int)T_WinePress, 36).Select(card => (SpecificCardType)card));

    [Theory]
    [MemberData(nameof(Cards))]
    public void EveryCardShowsItsEffect(SpecificCardType card)
    {
        var table = new RulesFixture(options: [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards]);
        var player = table[0];
        player.IsAI = true;                 // so that cards come at once
        // Seat 1 needs money as well, because it pays for the training that the academy reacts to.
        player.Lira = table[1].Lira = 10;
        player.CardHand = [V_Pinot, S_Patron, W_Politician, O_2Re_3W_2S_1R];
        player.Buildings[(int)StructureType.MediumCellar] = player.Buildings[(int)StructureType.LargeCellar] = true;
        // Values 1 to 4 in both colours leave room above for the harvest and for ageing by one.
        player.RedGrapes[1] = player.RedGrapes[2] = player.RedGrapes[3] = player.RedGrapes[4] = true;
        player.WhiteGrapes[1] = player.WhiteGrapes[2] = player.WhiteGrapes[3] = player.WhiteGrapes[4] = true;
        player.RedWines[2] = player.WhiteWines[4] = true;
        // The third field stays empty for the aqueduct's row, which plants the Pinot there.
        player.FieldsVine = [[V_Syrah, V_Merlot], [V_CabernetSauvignon, V_Syrah], []];

        var built = (StructureCard)table.Game.AllCards[(int)card];
        player.StructureCards[0] = built;
        // Runs before the first snapshot, so what the card gives on being placed isn't counted.
        // StopAsking clears the way for the script's own action.
        if (built.ActionWhenPlaced != null)
            table.Run(0, built.ActionWhenPlaced).StopAsking();

        var before = Wealth(player);
        // Single throws for a card without a row and also for one with two.
        var effect = Effects.Single(effect => effect.Card == card);
        effect.Played(table);
        var after = Wealth(player);
        Assert.Equal(
            (effect.Lira, effect.Score, effect.Cards, effect.Wine, effect.Grapes, effect.Workers),
            (after.Lira - before.Lira, after.Score - before.Score, after.Cards - before.Cards, after.Wine - before.Wine,
                after.Grapes - before.Grapes, after.Workers - before.Workers));
    }

    static (int Lira, int Score, int Cards, int Wine, int Grapes, int Workers) Wealth(Player player) => (
        player.Lira, (int)player.Score, player.CardHand.Count,
        Sum(player.RedWines) + Sum(player.WhiteWines) + Sum(player.BlushWines) + Sum(player.SparklingWines),
        Sum(player.RedGrapes) + Sum(player.WhiteGrapes), player.WorkersPerTurn);

    /// <summary>
    /// Adds the positions of the occupied places, 1 to 9. Place 0 is not counted.
    /// </summary>
    static int Sum(bool[] track) => Enumerable.Range(1, 9).Where(value => track[value]).Sum();

    /// <summary>
    /// Fits the cards that have an ActionWithWorker; for others it is null and can't be run.
    /// </summary>
    static RulesFixture Work(RulesFixture table) => table.Run(0, table[0].StructureCards[0]!.ActionWithWorker!);

    /// <summary>
    /// Plays the Patron and takes its first option. The fixture is returned with the turn still
    /// open, so the taproom and tavern rows can answer their card's offer.
    /// </summary>
    static RulesFixture PlayPatron(RulesFixture table) =>
        table.Run(0, new PlayVisitorAction { CardType = CardType.SummerVisitorCard }).Answer(0, Patron).Answer(0, 0);

    /// <summary>
    /// A deck of one card makes the draw certain. The order becomes the fifth card in the hand,
    /// which is why its row fills place 4, and drawing and filling cancel out to 0 cards.
    /// </summary>
    static RulesFixture DrawOrder(RulesFixture table, SpecificCardType order)
    {
        table.Game.OrderDeck = [order];
        return table.Run(0, new DrawAction { CardType = CardType.OrderCard, Amount = 1 });
    }

    /// <summary>
    /// With no star in the supply and one in Pisa, the star has to be moved. The 1 lira in the row
    /// is what Siena pays.
    /// </summary>
    static RulesFixture MoveStar(RulesFixture table)
    {
        table[0].Stars = 0;
        table.Game.StarsInRegions[(int)Regions.Pisa][table[0].Id] = 1;
        return table.Run(0, new PlaceOrMoveStarAction()).Answer(0, (int)Regions.Pisa, (int)Regions.Siena);
    }

    /// <summary>
    /// Eight grapes moving up by one give 8, and two wines give 2. The distiller's 16 and the
    /// storehouse's 4 are thus a second ageing. Run without an action then lets pending steps
    /// finish before the second snapshot.
    /// </summary>
    static RulesFixture EndYear(RulesFixture table)
    {
        ActionController.EndOfYearActions(table.Game, table[0], victoryFound: true);
        return table.Run(0);
    }
}
