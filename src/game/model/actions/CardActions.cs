namespace korvo.Logic.QLN;

// Drawing, discarding, playing and passing on cards.

public sealed class DrawParentsAction() : QLNActionBase(ActionType.DrawParents);
public sealed class DraftCardsAction() : QLNActionBase(ActionType.DraftCards);
public sealed class PassDraftCardsAction() : QLNActionBase(ActionType.PassDraftCards);

public sealed class DrawAction() : QLNActionBase(ActionType.Draw)
{
    public bool Instant;                    // straight into the hand instead of at the end of the turn
    public bool NoAnimation;
    public CardType CardType;               // Any: the player chooses for each card
    public int Amount;
    public bool NoMercado;                  // no offer to fill an order from the mercado
}

public sealed class DiscardAction() : QLNActionBase(ActionType.Discard)
{
    public CardType CardType;
    public List<int>? handIndexes;          // fixed in advance; none or empty: ask
    public int Amount;
    public bool All;                        // the whole hand, without asking
    public Guid GiftToPlayerId;             // not empty: the cards go into that player's hand
    public int MinimumDiscardIndex;
}

public sealed class ShuffleDiscardAction() : QLNActionBase(ActionType.ShuffleDiscard)
{
    public CardType CardType;
}

public sealed class TakeFromDiscardAction() : QLNActionBase(ActionType.TakeFromDiscard)
{
    public CardType CardType;
}

public sealed class PlayVisitorAction() : QLNActionBase(ActionType.PlayVisitor)
{
    public CardType CardType;
}

public sealed class StealCardAction() : QLNActionBase(ActionType.StealCard)
{
    public Guid TargetId;                   // who loses the card
    public int Index;
}

/// <summary>The oracle's extra card on the next draw.</summary>
public sealed class OracleAction() : QLNActionBase(ActionType.Oracle)
{
    public CardType CardType;
}
