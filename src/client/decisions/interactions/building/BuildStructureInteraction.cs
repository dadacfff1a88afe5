/*
 * Lets a player put up a building or a structure card of the hand, and shows such a building move
 * on the same stage. Setup resets the choice, poses the stage and, if there is room, opens the
 * hand's structure cards. Presses then change selectedBuilding or cardSelected, and UpdateUI
 * redraws plates, card and deal from these fields. Prices and most reasons against building come
 * from OfferAt, and Offer arms the sun only where there is no reason. OfferAtOnce skips this
 * choosing and hands a press straight to a callback.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Building one of the eight buildings, or in its place a structure of the hand.</summary>
public sealed class BuildStructureInteraction : Interaction<BuildStructureInteraction>
{
    /// <summary>No building costs more: such a discount is a gift.</summary>
    const int Gift = 9;

    StructureType? selectedBuilding;
    /// <summary>
    /// The hand card offered beside the stage. It stays set when the card is let go, so
    /// cardSelected, not this, tells whether it is the choice. Choosing a building sets
    /// cardSelected to false, and choosing the card sets selectedBuilding to null.
    /// </summary>
    SpecificCardType? card;
    int discount, maxValue;
    bool blackSmith, cardSelected;
    Action<StructureType>? atOnce;

    public required BuildingPlates Plates { private get; init; }

    public void Setup(SpecificCardType fromCard, int discount, int maxValue) => SetupWithPromise(fromCard, discount, maxValue);

    /// <summary>Resolves when the card screen is open.</summary>
    /// <param name="maxValue">The highest cost allowed; 0 for any.</param>
    public Promise SetupWithPromise(SpecificCardType fromCard, int discount, int maxValue)
    {
        (this.discount, this.maxValue, blackSmith) = (discount, maxValue, fromCard == SpecificCardType.S_Blacksmith);
        // The view serves one decision after another. An atOnce left from OfferAtOnce would take
        // the presses instead of SelectBuilding.
        selectedBuilding = null;
        card = null;
        cardSelected = false;
        atOnce = null;
        Pose("build", "Actions/S_BuildStructure");
        // Find gives null for a card that is no structure, so the tag shows only when the hand
        // holds one and there is no place for it.
        var homeless = !Player.HasRoomForStructureCard() && Player.CardHand.Exists(id => ShownGame.Find<StructureCard>(id) != null);
        View.Aside(
            homeless ? Tag(Term("Build/NoPlace"), Tone.Shut) : null,
            maxValue > 0 ? Tag(Term("Build/TooDear", maxValue), Tone.Note) : null,
            discount >= Gift ? Tag(Term("Build/Free"), Tone.Good) : discount > 0 ? Tag(Term("Build/Less", Coins(discount)), Tone.Good) : null);

        Promise? opened = null;
        if (Player.HasRoomForStructureCard())
            HandCardController.Instance.ActivateCards(CardType.StructureCard, () =>
            {
                opened = HandCardController.Instance.CardSelectionWithPromise(shiftLeft: true);
                SelectHandCard();
            }, 1);
        // The promise is set only if the callback has run before ActivateCards returns. Otherwise
        // the buildings are offered alone and the board is dimmed.
        if (opened != null)
        {
            if (OpenOffer.Instance.Question != null)
                OnStructureCardClicked();       // lets go of it: a press on the sun out of habit, to end the turn, builds nothing
            return opened;
        }
        UpdateUI();
        return DimBoard();
    }

    public void SelectBuilding(StructureType building)
    {
        (selectedBuilding, cardSelected) = (building == selectedBuilding ? null : building, false);
        UpdateUI();
        Answering.LeadToTheSun();
    }

    /// <summary>The card beside the stage is chosen, or let go.</summary>
    public void OnStructureCardClicked()
    {
        if (!View.Shown)
            return;
        (selectedBuilding, cardSelected) = (null, !cardSelected);
        UpdateUI();
        Answering.LeadToTheSun();
    }

    public Promise AnimateBuildStructure(Guid playerId, StructureType structure) => Animate(playerId, new("build", "Actions/S_BuildStructure")
    {
        Draw = () =>
        {
            // The discount isn't passed in, so it is worked out from the payment that waits first
            // in the queue: cost 5 and 3 paid give 2, and a building of cost 6 then shows 4. With
            // no such payment, the full cost comes off and the building shows 0.
            var less = CostOf(structure) - PaidNext(playerId);
            Plates.Show(Player, building => new(CostOf(building), Math.Max(0, CostOf(building) - less), GivesPoint: false, WhyNot: default), _ => Mark.Plain);
            Plates.Tell(Term(structure + "_Title"), Term(structure + "_Info"));
            Tell("Decision/Builds", ThingOf(structure));
        },
        Changes = [() => Plates.Raise(structure, Step)],
        Store = () => Player.Buildings[(int)structure] = true,
    });

    /// <summary>Offers the buildings alone, and tells the first one that is pressed.</summary>
    internal void OfferAtOnce(int discount, Action<StructureType> pressed)
    {
        (this.discount, maxValue, blackSmith, atOnce) = (discount, 0, false, pressed);
        Pose("build", "Actions/S_BuildStructure");
        Plates.Show(Player, OfferOf, _ => Mark.May);
        Plates.Tell(Term("NoBuildingSelected"));
        View.OneClick();
        DimBoard();
    }

    /// <summary>
    /// The callback is looked up at each press, so one subscription serves both ways of choosing.
    /// </summary>
    protected override void Listen() => Plates.Pressed += building => (atOnce ?? SelectBuilding)(building);

    /// <summary>A building is paid for as soon as it stands.</summary>
    static int PaidNext(Guid player) =>
        Messages.GetQueuedDisplays() is [DisplayEarnLiraCommand { Amount: < 0 } paid, ..] && paid.PlayerId == player ? -paid.Amount : 0;

    static int CostOf(StructureType building) => GameComponentController.GetStructureCost(building);
    static Words Coins(int coins) => Term($"Icons/{coins}L");
    static Piece ThingOf(StructureType building) => Thing(Art("buildings/" + building, 44, 34), Term(building + "_Title"));

    void SelectHandCard()
    {
        selectedBuilding = null;
        card = HandCardController.Instance.SelectedCard[0].SpecificType;
        cardSelected = true;
        var screen = SelectCardController.Instance;
        screen.OfferCard(OnStructureCardClicked, Term("Build/OrThisCard"));
        screen.SetDiscount(discount, 0, maxValue);
        screen.SetNotEnoughLira(Player.Lira < OfferOf(card.Value).Price);
        UpdateUI();
    }

    void UpdateUI()
    {
        Plates.Show(Player, OfferOf, building => building == selectedBuilding ? Mark.Chosen : Mark.May);
        // Runs even while a building is chosen, so that the card loses its highlight.
        if (card is { } shown)
            SelectCardController.Instance.SetHighlight(cardSelected, fits: OfferOf(shown).WhyNot.IsEmpty);

        if (selectedBuilding is { } building)
        {
            Plates.Tell(Term(building + "_Title"), Term(building + "_Info"));
            Offer(OfferOf(building), ThingOf(building), (int)building);
        }
        else if (cardSelected && card is { } structure)
        {
            Plates.Tell(Term(structure + "_Title"), Term("Generic/Named", Term(StructureCardController.KindOf(structure).Term), Term(structure + "_Text")));
            Offer(OfferOf(structure), StructureThing(structure), (int)structure);
        }
        else
        {
            Plates.Tell(Term("NoBuildingSelected"));
            View.Deal([], []);
            Disarm();
        }
    }

    /// <param name="answer">The rules tell a structure from a building by its number.</param>
    void Offer(BuildOffer offer, Piece thing, int answer)
    {
        var purse = Term("Build/HaveCoins", Player.Lira);
        Piece[] give = [offer.Price == 0 ? Thing(Coin(0), Term("Build/Free"), purse) : CoinsThing(offer.Price, purse)];
        if (offer.WhyNot.IsEmpty)
            View.Deal(give, [thing, .. Gains(BonusOf(offer, answer), offer.GivesPoint ? Term("S_Blacksmith_Title") : default)]);
        else
            View.NoDeal(give, Tag(offer.WhyNot, Tone.Bad));
        Arm(offer.WhyNot.IsEmpty, "Decision/DoBuild", () => Answer(answer));
    }

    Purse BonusOf(BuildOffer offer, int answer)
    {
        // The forecast has the price already taken off, while the deal shows the price on its own
        // side, so it is added back. Price 4 and a change of -3 leave a bonus of 1.
        var change = ForeseeNumber(new BuildStructureAction { Discount = discount, MaxValue = maxValue, IsBlackSmith = blackSmith }, answer);
        return change with { Coins = change.Coins + offer.Price };
    }

    BuildOffer OfferOf(SpecificCardType structure) => OfferAt(ShownGame.Find<StructureCard>(structure)!.Cost);

    /// <summary>
    /// A missing medium cellar replaces any reason of cost.
    /// </summary>
    BuildOffer OfferOf(StructureType building) => building == StructureType.LargeCellar && !Player.Buildings[(int)StructureType.MediumCellar]
        ? OfferAt(CostOf(building)) with { WhyNot = Term("Cellar/NeedsMedium") }
        : OfferAt(CostOf(building));

    BuildOffer OfferAt(int cost)
    {
        var tooDear = maxValue > 0 && cost > maxValue;
        // A gift over the limit shows its full cost, not 0, since it can't be had. Otherwise cost
        // 5 with discount 2 gives 3, and a discount above the cost gives 0.
        var price = tooDear && discount >= Gift ? cost : Math.Max(0, cost - discount);
        // The limit is named before a lack of coins. With price 3 and 1 lira in hand, the second
        // reason tells of 2 missing.
        var why = tooDear ? Term("Build/TooDear", maxValue) : price > Player.Lira ? Term("Cards/TooExpensive", price - Player.Lira) : default;
        return new(cost, price, blackSmith && cost is 5 or 6, why);
    }
}
