namespace korvo.Logic.QLN;

/// <summary>Small words that every family of handlers speaks.</summary>
static partial class ActionController
{
    /// <summary>The game rests until this answer to the action comes in; the question to the player follows as the handler's last step.</summary>
    static void Await(QLNActionBase action, ReplyType answer, Game game)
    {
        game.RoundDescription.ActionToComplete = action;
        game.RoundDescription.ReplyType = answer;
    }

    /// <summary>Puts a step in front of all others: of several, the last one put there runs first.</summary>
    static void RunNext(QLNActionBase action, Game game) => game.RoundDescription.EnqueuedActions.Insert(0, action);

    static DrawAction Draw(CardType type) => new() { CardType = type, Amount = 1 };

    static bool HoldsCard(Game game, Player player, CardType type, int fromIndex = 0)
    {
        for (var i = fromIndex; i < player.CardHand.Count; i++)
            if (game.AllCards[(int)player.CardHand[i]].IsOfType(type))
                return true;
        return false;
    }
}
