/*
 * Checks which two special worker kinds GameComponentController.CreateSpecialWorkerTypes gives a
 * game, and how many random numbers it uses up on the way. NewGame puts the counting generator of
 * the test class into the game, so Steps shows the draws of the call under test. xUnit makes a new
 * instance of the class for each test case, so no case sees the count of another.
 */
using static korvo.Logic.QLN.WorkerType;

namespace korvo.Logic.QLN.Tests;

public class SpecialWorkerTypesTests
{
    readonly CountingRandom random = new(1);

    [Fact]
    public void WithoutTheOptionThereAreNone()
    {
        var game = NewGame(players: 3);
        game.LorvaneOptions = new bool[4];

        Assert.Equal([Normal, Normal], GameComponentController.CreateSpecialWorkerTypes(game, [Chef]));
        Assert.Equal(0, random.Steps);
    }

    [Fact]
    public void TwoPlayersDoWithoutTheInnkeeper()
    {
        var game = NewGame(players: 2);

        for (var i = 1; i <= 100; i++)
        {
            Assert.DoesNotContain(Innkeeper, GameComponentController.CreateSpecialWorkerTypes(game, null));
            // The generator lives through the whole loop, so each call must add exactly 40 steps:
            // 40 after the first, 4000 after the hundredth.
            Assert.Equal(i * 4 * 10, random.Steps);
        }
    }

    [Fact]
    public void TwoPlayersWhoRequireTheInnkeeperAreRemembered()
    {
        var game = NewGame(players: 2);
        List<WorkerType> required = [Innkeeper, Chef];

        Assert.Contains(Chef, GameComponentController.CreateSpecialWorkerTypes(game, required));
        Assert.True(game.InnkeeperOverride);
        // The method edits the caller's list: the Innkeeper is taken out and lives on only in
        // InnkeeperOverride.
        Assert.Equal([Chef], required);
    }

    [Fact]
    public void TwoRequiredKindsAreTakenAsTheyStandAfterTheUsualDraws()
    {
        Assert.Equal([Oracle, Soldato], GameComponentController.CreateSpecialWorkerTypes(NewGame(players: 3), [Oracle, Soldato]));
        // Nothing is left to chance here, yet 44 steps are used; skipping them would shift all
        // later draws from the same generator.
        Assert.Equal(44, random.Steps);
    }

    [Fact]
    public void AKindRequiredTwiceCountsOnce()
    {
        List<WorkerType> required = [Merchant, Merchant];
        var types = GameComponentController.CreateSpecialWorkerTypes(NewGame(players: 3), required);

        Assert.Single(types, Merchant);
        // The duplicate is also removed from the caller's list, and the second kind is drawn.
        Assert.Equal([Merchant], required);
    }

    [Theory]
    [InlineData("Can't have more than 2 types", Oracle, Soldato, Chef)]
    [InlineData("Only special workers can be required", Chef, Normal)]
    public void ImpossibleWishesAreRefusedBeforeAnyDraw(string message, params WorkerType[] required)
    {
        var refusal = Assert.Throws<RuleException>(() => GameComponentController.CreateSpecialWorkerTypes(NewGame(players: 3), [.. required]));

        Assert.Equal(message, refusal.Message);
        // A refused call must leave the generator where it was.
        Assert.Equal(0, random.Steps);
    }

    Game NewGame(int players) => new()
    {
        RandGenerator = random,
        LorvaneOptions = [false, true, false, false],
        PlayerGuidsSorted = [.. Enumerable.Range(0, players).Select(_ => Guid.NewGuid())],
    };
}
