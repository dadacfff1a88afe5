/*
 * Checks how cards look and behave by dealing them onto a headless stage and reading the objects
 * that arise. Most tests get their card from Deal, which lets a frame pass before anything is
 * measured or pointed at; the others read options, translated texts or scales directly. The two
 * sweeps over whole ranges of cards also read the host's error list at their end. The constructor
 * must set the language and the reference size first, as texts and their room depend on both.
 */
using korvo.Logic.QLN;
using korvo.Logic.QLN.Tests;
using Vineyard.Client.Cards;
using Vineyard.Client.Look;
using static korvo.Logic.QLN.SpecificCardType;
using Card = Vineyard.Client.Cards.Card;

namespace Vineyard.Client.Tests.Cards;

public sealed class CardTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so no test sees another's stage,
    /// pointer or errors.
    /// </summary>
    readonly Headless host = new();

    public CardTests()
    {
        Localization.Begin(Palette.Text);
        host.Stage.Screen.Reference = Sizes.Canvas;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void EveryCardShowsWhatItsKindShowsAndNoTextLacksRoom()
    {
        var faults = new List<string>();
        // Counts through the numeric values of the enum, so the loop relies on the card ids
        // following one another. The block of unknown ids between the orders and the structures is
        // stepped over.
        for (var id = S_Surveyor; id <= T_Silo; id++)
        {
            if (id is >= V_Unknown and <= T_Unknown)
                continue;
            var card = Deal(id);
            // A part is missing if it can't be found, is switched off itself or through a parent,
            // or is a text with nothing in it. A part without a Text, such as a picture, only has
            // to be active.
            var missing = Expected(id).Where(part => card.Object.Find(part) is not { ActiveInTree: true } o || o.Get<Text>() is { Content: "" }).ToList();
            faults.AddRange(missing.Select(part => $"{id} has no {part}"));
            faults.AddRange(card.Object.AllBelow<Text>().Where(text => !HasRoom(text, card.Object)).Select(text => $"{id}: no room for \"{text.Content}\""));
            // The card must go before the next is dealt, or the stage would fill up with every
            // card of the sweep.
            card.Object.Destroy();
        }
        // Faults are gathered over all cards and compared once, so a failing run names each bad
        // card and part instead of stopping at the first.
        Assert.Empty(faults);
        Assert.Empty(host.Errors);      // a missing picture is one
    }

    /// <summary>
    /// The arms are tried from the top and compare enum values, so their order matters. Structures
    /// before T_Aqueduct show a slot and a gain, those from there up to T_Distiller a kind without
    /// a gain, and the rest both kind and gain.
    /// </summary>
    static string[] Expected(SpecificCardType id) => id switch
    {
        <= W_GuestSpeaker  => ["Title", "Season", "Rule 0"],
        <= V_Chardonnay    => ["Title", "Value", "Needs"],
        <= O_4W_4B_4S_1R   => ["Score", "Points", "Income", "Word"],
        < T_Aqueduct       => ["Title", "Price", "Rule 0", "Slot", "Gain"],
        < T_Distiller      => ["Title", "Price", "Rule 0", "Kind"],
        _                  => ["Title", "Price", "Rule 0", "Kind", "Gain"],
    };

    /// <summary>
    /// Tells whether a text fits its own box and stays within the card's left, right and bottom
    /// edges; the top edge is not compared.
    /// </summary>
    static bool HasRoom(Text text, SceneObject card)
    {
        const float lineSpace = 2;      // the line's own space above and below the letters
        // A wrapping text is measured at the width of its box, so that excess shows up as height.
        // One that does not wrap gets endless width, so that excess shows up as width.
        var needed = text.Measure(text.Wraps ? text.Object.Width : float.PositiveInfinity);
        var (low, high) = (text.Object.Corner(0, 0), text.Object.Corner(1, 1));
        return needed.X <= text.Object.Width + 0.1f && needed.Y <= text.Object.Height + lineSpace
            && low.X >= card.Corner(0, 0).X && high.X <= card.Corner(1, 1).X && low.Y >= card.Corner(0, 0).Y;
    }

    [Fact]
    public void AVisitorsTextNamesTheCoinsAndPointsThatItMoves()
    {
        // Pairs each known visitor with each of its steps and keeps the pairs whose sign is absent
        // from the card's text. A step that pays 3 coins has the amount -3, and Math.Abs turns it
        // into "(3L)". Steps of other types give an empty sign and drop out. The sign goes through
        // TextIcons.Replace because the translated text already holds the icons in their replaced
        // form.
        var faults = from card in GameComponentController.CreateAllCards(structureCards: false).OfType<korvo.Logic.QLN.VisitorCard>()
                     where card.SpecificCardType is not (S_Unknown or W_Unknown)
                     from step in Steps.Of(card)
                     let sign = step switch
                     {
                         EarnLiraAction coins                    => $"({Math.Abs(coins.Amount)}L)",
                         EarnLiraForEmptyFieldsAction coins      => $"({coins.Amount}L)",
                         EarnScoreAction points                  => $"({Math.Abs(points.Amount)}VP)",
                         EarnScoreForPlantedFieldsAction points  => $"({points.Amount}VP)",
                         _                                       => "",
                     }
                     where sign != "" && !Localization.Translate($"{card.SpecificCardType}_Text").Contains(TextIcons.Replace(sign), StringComparison.Ordinal)
                     select $"{card.SpecificCardType} lacks {sign}";
        Assert.Equal("", string.Join(", ", faults));
    }

    [Fact]
    public void AnOrderShowsItsWinesByColourAndEachWithItsValue()
    {
        // The row has seven children but four texts: "Deliver" comes first, then each picture is
        // followed by its value, here red 2, white 2 and blush 5.
        var row = Deal(O_2Re_2W_5B_5S_2R).Object.Find("Wines")!;
        Assert.Equal(["Word", "red", "Word", "white", "Word", "blush", "Word"], row.Children.Select(o => o.Name));
        Assert.Equal(["Deliver", "2", "2", "5"], row.AllBelow<Text>().Select(text => text.Content));
    }

    [Fact]
    public void ADiscountShowsBothPrices()
    {
        var shop = (StructureCardController)Deal(T_Shop);
        // The old price of 5 stays on show beside 5 - 2 = 3.
        shop.SetDiscount(2, placeable: true);
        Assert.Equal("5", shop.Object.Find<Text>("OldPrice/Cost").Content);
        Assert.Equal("3", shop.Object.Find<Text>("Discounted price/Number").Content);
        shop.SetDiscount(9, placeable: false);
        Assert.Null(shop.Object.Find("Discounted price"));
    }

    [Fact]
    public void ACardIsLargeWhileThePointerRestsOnIt()
    {
        var zoom = host.Stage.Content.Add("Zoom").Fill().Add<CardZoom>();
        var card = Deal(S_Broker);
        host.Point("S_Broker");
        // A dealt card does not enlarge until SetupData has been called on it.
        Assert.Empty(zoom.Object.Children);

        card.SetupData(handIndex: 0, pressable: true);
        // The pointer already rests on the card, so it has to leave and come back to enter it
        // anew.
        host.Point(new Vector2(1, 1)).Point("S_Broker");
        Assert.Equal("S_Broker", Assert.Single(zoom.Object.Children).Name);
        // Hiding a different card than the one enlarged must leave the large one alone.
        zoom.HideCard(S_Patron);
        Assert.Single(zoom.Object.Children);

        // The pointer has not moved, so it is the loss of interaction alone that takes the large
        // card away.
        card.SetInteraction(false);
        Assert.Empty(zoom.Object.Children);
    }

    /// <summary>Each option in pictures: "cost > gain", with numbers, and "*2" for what stands there twice.</summary>
    [Theory]
    [InlineData(S_Broker,              "coin 9 > points 3", "points 2 > coin 6")]
    [InlineData(S_Contractor,          "points 1", "build", "plant")]
    [InlineData(S_Horticulturist,      "plant", "uproot*2 vine*2 > points 3")]
    [InlineData(S_UncertifiedArchitect, "points 1 > build for 0 ≤ 3", "points 2 > build for 0")]
    [InlineData(W_Oenologist,          "age*2", "coin 3 > large-cellar")]
    [InlineData(W_Promoter,            "grape-any > points 1 +1 income", "wine-any > points 1 +1 income")]
    [InlineData(W_Laborer,             "harvest*2", "make-wine*3", "points 1 > harvest*2 make-wine*3")]
    public void OptionsSayWhatTheyCostAndBring(SpecificCardType card, params string[] expected)
    {
        // An empty side is left out along with its arrow: an option that costs nothing reads
        // "build", not " > build".
        Assert.Equal(expected, CardOption.Of(card).Select(option => new OptionSigns(option)).Select(signs =>
            string.Join(" > ", new[] { signs.Costs, signs.Gains }.Where(side => side.Count > 0).Select(side => string.Join(' ', side.Select(Describe))))));

        // Empty parts are dropped, a count shows only above 1 and a number only above 0. A price
        // shows whenever there is one, even 0: "build for 0 ≤ 3" is the icon, the price 0 and the
        // value "≤ 3".
        static string Describe(OptionSign sign) => string.Join(' ', new[]
        {
            sign.Amount, sign.Icon + (sign.Times > 1 ? $"*{sign.Times}" : ""), sign.Number > 0 ? $"{sign.Number}" : "",
            sign.Price is { } price ? $"for {price}" : "", sign.Value,
        }.Where(part => part != ""));
    }

    [Fact]
    public void EveryOptionHasPicturesAndALineThatHasRoom()
    {
        var cards = Enum.GetValues<SpecificCardType>().Where(card => CardOption.Of(card).Count > 0).ToList();
        // The fixed count keeps the loop below from passing merely because cards have lost their
        // options.
        Assert.Equal(42, cards.Count);
        foreach (var card in cards)
        {
            var options = host.Stage.Content.AddOptions(card);
            host.Step();
            foreach (var plate in options.AllBelow<LargePlate>())
            {
                Assert.NotEmpty(plate.Content.AllBelow<Image>());
                // Only the centre of each graphic is compared, and it must lie at least 10 units
                // inside the plate's left and right edges.
                Assert.All(plate.Content.AllBelow<Graphic>(),
                    part => Assert.InRange(part.Object.Centre.X, plate.Object.Corner(0, 0).X + 10, plate.Object.Corner(1, 0).X - 10));
                var line = plate.Content.Find<Text>("Text");
                Assert.True(line.PreferredSize.X <= line.Object.Width, $"{card}: {line.Content}");
                // A text equal to its own term name has not been translated.
                Assert.NotEqual(line.Words.TermName, line.Content);
            }
            options.Destroy();
        }
        Assert.Empty(host.Errors);
    }

    [Fact]
    public void WorkersKeepTheirLookOnEveryDevice()
    {
        // The ids are literals so that the outcome can be worked out by hand: 2 ^ 65539 ^ 5 =
        // 65540 for the empty player id.
        var (game, one, other) = (new Guid("00000002-0001-0003-0000-000000000005"), Guid.Empty, new Guid("00000001-0000-0000-0000-000000000000"));
        // 2 ^ (1 << 16 | 3) ^ 5 is even, and the second player adds 1.
        Assert.True(TemplateHolder.IsFemale(game, one));
        Assert.False(TemplateHolder.IsFemale(game, other));
    }

    [Fact]
    public void WhatMustBeReadIsTurnedBackBelowAMirroredFigure()
    {
        var figure = host.Stage.Content.Add("Figure");
        figure.LocalScale = new(-1, -1, 1);
        // KeepsFlip is given per axis: x is turned back to 1, while y keeps the figure's -1.
        var letter = figure.Add("Letter").Add(new Unflip { KeepsFlip = (false, true) }).Object;
        host.Step(2);
        Assert.Equal(new(1, -1, 1), letter.WorldScale);
    }

    Card Deal(SpecificCardType id)
    {
        var card = TemplateHolder.GetCard(id);
        card.Object.SetParent(host.Stage.Content);
        host.Step();
        return card;
    }
}
