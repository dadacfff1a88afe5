/*
 * Pins the shuffled piles for seed 1 and the number of random steps they take. Peers and recorded
 * games build their piles separately from the same seed, so a changed order or one extra step
 * would give them different games.
 */
namespace korvo.Logic.QLN.Tests;

public class DeckTests
{
    /// <summary>
    /// The test framework creates the class anew for each test, so the steps start at 0 every time.
    /// </summary>
    readonly CountingRandom random = new(1);
    readonly Game game;

    public DeckTests() => game = new Game { RandGenerator = random };

    [Fact]
    public void EveryPeerBuildsTheSamePiles()
    {
        // The piles share one generator, so building them in another order would change each of
        // them.
        game.OrderDeck = GameComponentController.CreateOrderDeck(game);
        game.VineDeck = GameComponentController.CreateVineDeck(game);
        game.SummerVisitorDeck = GameComponentController.CreateSummerVisitorDeck(game);
        game.WinterVisitorDeck = GameComponentController.CreateWinterVisitorDeck(game);
        game.MamaDeck = GameComponentController.CreateMamaDeck(game);
        game.PapaDeck = GameComponentController.CreatePapaDeck(game);
        Assert.Equal(189, random.Steps);

        game.StructureDeck = GameComponentController.CreateStructureDeck(game);
        // The structure pile takes one step for each of its 36 cards, and so does reshuffling the
        // 36 orders below.
        Assert.Equal(189 + 36, random.Steps);

        Assert.Equal([104, 97, 118], Top(game.OrderDeck));
        Assert.Equal([79, 76, 81], Top(game.VineDeck));
        Assert.Equal([16, 0, 36], Top(game.SummerVisitorDeck));
        Assert.Equal([42, 38, 56], Top(game.WinterVisitorDeck));
        Assert.Equal([16, 9, 8], Top(game.MamaDeck));
        Assert.Equal([34, 28, 31], Top(game.PapaDeck));
        Assert.Equal([152, 141, 136], Top(game.StructureDeck));

        GameComponentController.ShuffleDeck(game, CardType.OrderCard);
        Assert.Equal(189 + 36 + 36, random.Steps);
        Assert.Equal([86, 112, 106], Top(game.OrderDeck));
    }

    [Fact]
    public void OnlyPilesAreShuffled()
    {
        var refusal = Assert.Throws<RuleException>(() => GameComponentController.ShuffleDeck(game, CardType.AnyVisitor));

        Assert.Equal("Unknown card type", refusal.Message);
        // The refusal must come before any random step, or later draws would shift.
        Assert.Equal(0, random.Steps);
    }

    /// <summary>
    /// Gives the last three entries as plain ids, in list order.
    /// </summary>
    static IEnumerable<int> Top<T>(List<T> pile) where T : Enum => pile.TakeLast(3).Select(card => Convert.ToInt32(card));
}
