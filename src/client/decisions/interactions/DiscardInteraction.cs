/*
 * Lets the player at the screen pick cards of the hand to discard, and answers with their places
 * in the hand. Setup resets the choice, poses the stage and fills the row. Each press then toggles
 * one place and runs UpdateCards, which redraws marks, count and price together and arms the sun
 * only while the count matches exactly.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Choosing cards to discard, from a row of those of the hand that may go.</summary>
public sealed class DiscardInteraction : Interaction<DiscardInteraction>
{
    readonly List<int> selectedCards = [];
    int amountToSelect;

    public required CardRow Row { private get; init; }

    /// <param name="minimumDiscardIndex">The first place in the hand whose card may go.</param>
    public void Setup(CardType type, int amount, int minimumDiscardIndex)
    {
        amountToSelect = amount;
        selectedCards.Clear();
        Pose("discard", "Decision/TitleDiscard");
        // Index runs before the filter, so each card keeps its place in the hand: with
        // minimumDiscardIndex 2 the first card that may go is still 2, not 0.
        Row.Show(Player.CardHand.Index().Where(card => card.Index >= minimumDiscardIndex && Model(card.Item).IsOfType(type))
            .InCardOrder(card => Model(card.Item)));
        UpdateCards();
        SelectCardController.Instance.SetupWide();

        static CardRecord Model(SpecificCardType id) => ShownGame.Find<CardRecord>(id)!;
    }

    public void SelectCardToDiscard(int handIndex)
    {
        Toggle(selectedCards, handIndex);
        UpdateCards();
        Answering.LeadToTheSun();
    }

    protected override void Listen() => Row.Pressed += SelectCardToDiscard;

    void UpdateCards()
    {
        var (count, complete) = (selectedCards.Count, selectedCards.Count == amountToSelect);
        Row.Mark(selectedCards);
        View.Aside(Count(count, amountToSelect, complete));
        var gain = complete ? Foresee(new DiscardAction { Amount = amountToSelect, CardType = CardType.Any }, [.. selectedCards]) : default;
        // Up to four cards carry names, or up to three when a gain is shown. The greater of picked
        // and wanted counts, so names don't vanish while the player picks up to the amount.
        var named = Math.Max(count, amountToSelect) < (gain == default ? 5 : 4);
        Piece?[] give =
        [
            .. selectedCards.Take(12).Select(index => CardThing(Player.CardHand[index], named)),
            .. Missing(Math.Min(amountToSelect, 12) - count),
            count > amountToSelect ? WrongCount(count, amountToSelect) : null,
        ];
        ShowPrice(give, gain);
        Arm(complete, "Decision/DoDiscard", DoDiscard);
    }

    void DoDiscard() => Answer([.. selectedCards]);
}
