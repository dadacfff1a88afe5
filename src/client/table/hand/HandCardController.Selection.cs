using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Card = Vineyard.Client.Cards.Card;

namespace Vineyard.Client.Table;

// Choosing cards from the hand. A selection lasts until the next refresh.
public sealed partial class HandCardController
{
    readonly List<Card> selected = [], viableCards = [];
    Action? selectAction;
    int amountToSelect;

    /// <summary>The chosen cards, the oldest first.</summary>
    public IReadOnlyList<Card> SelectedCard => selected;

    /// <summary>Which of the cards that can be chosen is the chosen one, from 1, and how many there are.</summary>
    public (int Number, int Count) Browsing => (selected.Count == 0 ? 0 : viableCards.IndexOf(selected[0]) + 1, viableCards.Count);

    /// <summary>Lets the player choose cards of a kind. Where one is asked for, the first is chosen at once.</summary>
    /// <param name="action">Runs after each change of the selection.</param>
    /// <param name="playable">Those that go before the others for that.</param>
    public void ActivateCards(CardType type, Action action, int selectamount, Predicate<Card>? playable = null) =>
        Activate(card => ShownGame.Find<CardRecord>(card.SpecificType)!.IsOfType(type), action, selectamount, playable);

    /// <summary>Asks for one card of a kind: the sun answers with its place in the hand.</summary>
    public void ActivateCards(CardType type) => ActivateCards(type, () => Answering.Arm(null, () => Answering.Send(selected[0].HandIndex)), 1);

    public void ActivateVineCards(Action action, Predicate<Card> playable) => ActivateCards(CardType.VineCard, action, 1, playable);
    public void ActivateSpecificCard(SpecificCardType type, Action action) => Activate(card => card.SpecificType == type, action, 1);

    public void ActivateVisitorCards(CardType season)
    {
        ActivateCards(season, VisitorSelection, 1, visitor => ObstacleTo(visitor).IsEmpty);
        if (OpenOffer.Instance.Question == null || !EndTurnButton.Instance.Active)
            return;
        // One that may be left out is only shown: whoever presses the sun out of habit, to end the turn, plays nobody.
        EndTurnButton.Instance.Deactivate();
        SelectCardController.Instance.OfferCard(() =>
        {
            VisitorSelection();
            Answering.LeadToTheSun();
        });
        SelectCardController.Instance.SetHighlight(false);
    }

    public void SelectCard(Card card, Action? followUpAction)
    {
        if (!selected.Contains(card))
        {
            selected.Add(card);
            if (selected.Count > amountToSelect)
                selected.RemoveAt(0);
            _ = ArrangeCards(instant: false);
        }
        followUpAction?.Invoke();       // also for a chosen card: the decision may have let go of it meanwhile
    }

    public void SelectPrev() => Browse(-1);
    public void SelectNext() => Browse(1);

    public void CardSelection(bool shiftLeft) => _ = CardSelectionWithPromise(shiftLeft);

    /// <summary>Shows the chosen card on the card screen.</summary>
    public Promise CardSelectionWithPromise(bool shiftLeft) => selected is [var card, ..]
        ? SelectCardController.Instance.Setup(card.SpecificType, card.Type, isSelection: viableCards.Count > 1, shiftLeft: shiftLeft)
        : Deferred.Resolved;

    /// <summary>Offers the chosen visitor to be played, or says why it can't be.</summary>
    public void VisitorSelection()
    {
        if (selected is not [var card, ..])
            return;
        var screen = SelectCardController.Instance;
        WarningController.Instance.Init();
        CardSelection(shiftLeft: false);

        var obstacle = ObstacleTo(card);
        screen.SetHighlight(true, fits: obstacle.IsEmpty);
        if (!obstacle.IsEmpty)
        {
            WarningController.Instance.ShowWarning(isLeft: true, "Warning_PlayCard", obstacle);
            EndTurnButton.Instance.Deactivate();
            return;
        }
        Answering.Arm("CardScreen/PlayCard", () =>
        {
            Answering.Send(card.HandIndex);
            ForgetSelection();
            screen.CompleteSelection();
            // A visitor that asks nothing more makes way for what it does.
            if (CardOption.Of(card.SpecificType).Count == 0)
                _ = screen.Clear(instant: false);
        });
    }

    /// <summary>Offers the chosen cards to be discarded, once they are as many as asked for.</summary>
    public void Discard()
    {
        if (selected.Count == amountToSelect)
            Answering.Arm("Decision/DoDiscard", () => Answering.Send(selected.ConvertAll(card => card.HandIndex)));
        else
            EndTurnButton.Instance.Deactivate();
    }

    static Words ObstacleTo(Card visitor) => Obstacles.Of(ShownGame.Find<VisitorRecord>(visitor.SpecificType)!.Action);

    void Activate(Func<Card, bool> matches, Action action, int amount, Predicate<Card>? playable = null)
    {
        (amountToSelect, selectAction) = (amount, action);
        viableCards.Clear();
        viableCards.AddRange(cards.Where(matches));
        foreach (var card in viableCards)
            card.Object.Get<HandCard>()!.Offer(() =>
            {
                Pick(card);
                Answering.LeadToTheSun();
            });
        if (amount == 1 && selected.Count == 0 && viableCards.Count > 0)
            SelectCard(viableCards.Find(playable ?? (_ => true)) ?? viableCards[0], action);
    }

    void Browse(int step)
    {
        if (viableCards.Count > 1)
            Pick(viableCards[Mathx.Mod(Browsing.Number - 1 + step, viableCards.Count)]);
    }

    void Pick(Card card)
    {
        if (!selected.Contains(card))
            Audio.PlaySound("ChangeCard");
        SelectCard(card, selectAction);
    }

    /// <summary>No card can be chosen any more.</summary>
    public void ForgetSelection()
    {
        foreach (var card in viableCards)
            card.Object.Get<HandCard>()?.Offer(null);
        viableCards.Clear();
        selected.Clear();
    }
}
