/*
 * Drives the card glossary through clicks, keys and direct calls on its controller, then reads
 * from the stage which card is large and which are listed. The constructor builds all screens and
 * opens the glossary with no game set, so each test starts with it open on the first card. Tests
 * that need a game's own selection put BaseGame into ShownGame.Running before they open or step
 * the list again.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Card = Vineyard.Client.Cards.Card;

namespace Vineyard.Client.Tests.Cards;

public sealed class GlossaryTests : IDisposable
{
    readonly Headless host = new();

    public GlossaryTests()
    {
        Screens.Build(host.Stage);
        host.Run(1);
        CardGlossaryController.Instance.ShowGlossary();
        host.Run(1);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Each read makes a new game, so a test that compares the order with the cards keeps one in a
    /// local. It has no structure cards, and its four options are off.
    /// </summary>
    static Game BaseGame => new() { AllCards = GameComponentController.CreateAllCards(structureCards: false), LorvaneOptions = new bool[4] };
    /// <summary>
    /// Assert.Single makes every read also check that exactly one card is shown large.
    /// </summary>
    string Shown => Assert.Single(host.Stage.Root.Find("Glossary/Card")!.Children).Name;
    /// <summary>
    /// Places that a filter leaves out stay among the children but inactive, so only active ones
    /// count.
    /// </summary>
    IEnumerable<string> Listed => host.Stage.Root.Find("Glossary/List")!.Children.Where(place => place.Active).Select(place => place.Name);

    [Fact]
    public void AClickShowsACardLarge()
    {
        Assert.Equal("V_Sangiovese", Shown);
        // The card in the list is hidden at first, so the click waits until it is there.
        host.Until(() => !host.Stage.Root.Find<Card>("List/V_Merlot/V_Merlot").Hidden).Click("List/V_Merlot");
        Assert.Equal("V_Merlot", Shown);
        Assert.Equal("5 times in the game", host.Stage.Root.Find<Text>("Glossary/Copies/Label").Content);
    }

    [Fact]
    public void AClickOnTheLargeCardOpensALookThatAnyAnswerCloses()
    {
        // Both answers run in one test, so the second round also proves that the look can be
        // opened again after it was closed.
        foreach (var close in new Action[] { () => host.Click(new Vector2(700, 200)), () => host.Type(Key.Escape) })
        {
            host.Click("Glossary/Card").Run(1);
            Assert.Equal("V_Sangiovese", Layers.Of(Layer.CardLook).Find("Card look")!.AllBelow<Card>().Single().Object.Name);
            close();
            host.Run(1);
            Assert.Null(Layers.Of(Layer.CardLook).Find("Card look"));
            Assert.Equal("V_Sangiovese", Shown);        // the glossary is still open
        }
    }

    [Fact]
    public void TheArrowsLeafThroughTheCards()
    {
        // The cards begin Sangiovese, Malvasia, Pinot. Of the two steps to the left only the
        // second moves on, which gives Malvasia.
        host.Click("List/V_Pinot");
        Press(Key.Left);        // leaves the pointer
        Press(Key.Left);
        Assert.Equal("V_Malvasia", Shown);
        Press(Key.Down);
        Assert.Equal("V_SauvignonBlanc", Shown);
        // The first step up undoes the one down, the second leaves the cards for the kinds, and
        // the step to the right then picks the first kind, the V cards.
        for (var i = 0; i < 2; i++)
            Press(Key.Up);
        Press(Key.Right);
        Assert.All(Listed, name => Assert.StartsWith("V_", name, StringComparison.Ordinal));

        void Press(Key key) => host.Type(key).Run(0.5);
    }

    [Fact]
    public void OneKindCanBeShownAlone()
    {
        Assert.Equal(156, Listed.Count());
        // The prefix check below matters because the count alone is ambiguous: 156 also exceeds
        // the 120 cards of BaseGame by 36.
        CardGlossaryController.Instance.Filter(3);
        Assert.Equal(36, Listed.Count());
        Assert.All(Listed, name => Assert.StartsWith("O_", name, StringComparison.Ordinal));
    }

    [Fact]
    public void TheListFollowsTheGameThatIsShown()
    {
        var glossary = CardGlossaryController.Instance;
        // Kind 5 has cards while no game is set but none in BaseGame. The filter outlives closing
        // and reopening, so the list comes up empty and the "None" note shows until Filter(0)
        // brings back all kinds.
        glossary.Filter(5);
        glossary.CloseGlossary();
        host.Run(1);
        ShownGame.Running = BaseGame;
        glossary.ShowGlossary();
        Assert.Empty(Listed);
        Assert.True(host.Run(1).Find("Glossary/None").ActiveInTree);
        glossary.Filter(0);
        Assert.Equal(120, Listed.Count());
    }

    [Fact]
    public void OnAVeryWideScreenTheButtonStepsThroughTheKindsOfASideList()
    {
        ShownGame.Running = BaseGame;
        (WideScreenScaleController.InstanceOrNull ?? host.Stage.Root.Add<WideScreenScaleController>()).IsWideScreen = true;
        CardGlossaryController.Instance.CloseGlossary();
        // The first entry is checked before any toggle, so all kinds are the starting state, and
        // after W the button comes round to them again. Distinct keeps the order of first
        // appearance, so "VSOW" also checks how the kinds follow one another. T is absent because
        // this game has no structures.
        foreach (var kinds in new[] { "VSOW", "V", "S", "O", "W", "VSOW" })
        {
            Assert.Equal(kinds, string.Concat(host.Stage.Root.Find("Side glossary/List")!.Children.Select(place => place.Name[0]).Distinct()));
            CardGlossaryController.Instance.ToggleGlossary();
        }
    }

    [Fact]
    public void CardsStandInTheOrderOfTheirKindsAndValues()
    {
        var game = BaseGame;
        var order = CardGlossaryController.Order(game).ToList();
        Assert.Equal(120, order.Count);
        Assert.Equal([SpecificCardType.V_Sangiovese, SpecificCardType.V_Malvasia, SpecificCardType.V_Pinot], order[..3]);
        Assert.Equal(SpecificCardType.S_Agriculturist, order[9]);
        // A card's enum value is its index in AllCards. Index 46 passes over 9 V cards and 37 S
        // cards and lands among the orders, or the cast would throw.
        Assert.Equal(2, ((korvo.Logic.QLN.OrderCard)game.AllCards[(int)order[9 + 37]]).Score);
        Assert.Equal(SpecificCardType.W_Zymologist, order[^1]);
    }
}
