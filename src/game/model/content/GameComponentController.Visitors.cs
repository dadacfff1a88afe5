using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN;

/// <summary>How visitor cards are made, and their older forms for games that began under older rules.</summary>
public static partial class GameComponentController
{
    public static void AddVisitorCardsToAllCards(List<Card> allCards, bool structureCards)
    {
        allCards.AddRange(SummerVisitors(structureCards));
        allCards.AddRange(WinterVisitors());
    }

    /// <summary>Gives a game the visitor cards of the rules version it began under.</summary>
    public static void CheckOldSharecropperLogic(Game game)
    {
        if (!RulesChange.SharecropperReturnsTheVine.In(game))
            game.AllCards[(int)S_Sharecropper] = OldSharecropper();

        if (RulesChange.UprootersReturnTheVines.In(game))
            return;
        game.AllCards[(int)S_Planter] = OldPlanter();
        game.AllCards[(int)S_Horticulturist] = OldHorticulturist();
    }

    static VisitorCard Visitor(SpecificCardType card, QLNActionBase action)
    {
        Sign(action, card);
        return new VisitorCard { CardType = card < W_Merchant ? SummerVisitor : WinterVisitor, SpecificCardType = card, Action = action };
    }

    // Players are told which card a question comes from, so every step of a visitor carries its card.
    static void Sign(QLNActionBase action, SpecificCardType card)
    {
        action.FromCard = action.FromCard == Unsigned ? NONE : card;

        foreach (var followUp in action.FollowUpActions)
            Sign(followUp, card);
        if (action is SelectActionAction choice)
            foreach (var alternative in choice.ActionsToSelectFrom)
                Sign(alternative, card);
        if (action is RewardForOpponentActionStart offer)
            Sign(offer.OpponentAction, card);
    }

    static QLNActionBase OfferToOpponents(QLNActionBase offered, RewardForOpponentActionEnd reward) =>
        new RewardForOpponentActionStart { OpponentAction = offered }.Then(reward);

    static QLNActionBase OfferToAll(QLNActionBase offered, RewardForOpponentActionEnd reward) =>
        new RewardForOpponentActionStart { OpponentAction = offered, CanDoActionSelf = true }.Then(reward);
}
