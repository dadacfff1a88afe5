/*
 * Takes grapes, wine tokens and order cards from a player in return for lira, points or residual
 * payment. The Execute methods only register the question and ask it. The Complete methods check
 * the whole answer before they touch a track, then clear what was given and queue the gain with
 * RunNext. Tracks are bool arrays indexed by value, so a player holds at most one grape or wine of
 * a kind at each value, and an answer that names one twice must be refused. An order of unknown
 * content takes a separate path with a guessed reward.
 */
namespace korvo.Logic.QLN;

/// <summary>Selling grapes and wine tokens, and filling orders.</summary>
static partial class ActionController
{
    /// <summary>
    /// Integer division rounds the price up to the next third: values 1 to 3 bring 1 lira, 4 to 6
    /// bring 2, and 7 to 9 bring 3.
    /// </summary>
    public static int GrapePrice(int value) => (value + 2) / 3;

    public static int WineTokenScore(WineType type) => type switch
    {
        WineType.Sparkling => 4,
        WineType.Blush     => 2,
        _                  => 1,
    };

    static void ExecuteSellGrapesAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList2, game);
        Ask(game, port);
    }

    static void CompleteSellGrapesAction(Game game, Player player, IQLNMessageManager port)
    {
        List<int> reds = [.. game.RoundDescription.IntegerListReply];
        List<int> whites = [.. game.RoundDescription.IntegerListReply2];
        // Both colours are checked before either is sold, so a bad white grape doesn't cost the
        // player the red ones.
        CheckGrapesToSell(reds, player.RedGrapes);
        CheckGrapesToSell(whites, player.WhiteGrapes);

        var price = SellGrapes(reds, player.RedGrapes) + SellGrapes(whites, player.WhiteGrapes);
        port.DisplaySellGrapes(player.Id, reds, whites, price);
        RunNext(new EarnLiraAction { Amount = price }, game);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static void CheckGrapesToSell(List<int> values, bool[] track)
    {
        for (var i = 0; i < values.Count; i++)
            if (!track[values[i]] || values.IndexOf(values[i]) != i)
                throw new RuleException("Trying to sell a grape you don't have");
    }

    /// <summary>
    /// Relies on CheckGrapesToSell having passed, as it pays for each value without looking at the
    /// track.
    /// </summary>
    static int SellGrapes(List<int> values, bool[] track)
    {
        var price = 0;
        foreach (var value in values)
        {
            track[value] = false;
            price += GrapePrice(value);
        }
        return price;
    }

    static void ExecuteSellWineTokenAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    static void CompleteSellWineTokenAction(Game game, Player player, IQLNMessageManager port)
    {
        var type = (WineType)game.RoundDescription.IntegerListReply[0];
        var value = game.RoundDescription.IntegerListReply[1];
        // The wine is given up by writing to this array, so Wines has to hand out the player's own
        // track.
        var track = player.Wines(type);
        if (!track[value])
            throw new RuleException("Don't have wine");

        track[value] = false;
        RunNext(new EarnScoreAction { Amount = WineTokenScore(type) }, game);
        port.DisplayDiscardWine(player.Id, type, value);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static void ExecuteFillOrderAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var fill = (FillOrderAction)action;
        Await(fill, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    static void CompleteFillOrderAction(Game game, Player player, IQLNMessageManager port)
    {
        var fill = (FillOrderAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        // The answer starts with the order's place in the hand, followed by pairs of wine type and
        // value.
        var id = player.CardHand[answer[0]];
        if (game.AllCards[(int)id] is not OrderCard order)
            throw new RuleException("Card is not an order");
        if (fill.SpecificOrder != null && fill.SpecificOrder.SpecificCardType != id)
            throw new RuleException("This order is not on offer");
        if (id == SpecificCardType.O_Unknown)
        {
            OnlyInSimulations(game);
            FillUnknownOrder(game, player, port);
            return;
        }

        // Points at the next unused pair and is moved on by each call, so the wines must be given
        // in the order red, white, blush, sparkling. An order for two wines takes it from 1 to 5.
        var pair = 1;
        CheckWines(order.Red, WineType.Red, fill.IgnoreTypes, answer, ref pair, player);
        CheckWines(order.White, WineType.White, fill.IgnoreTypes, answer, ref pair, player);
        CheckWines(order.Blush, WineType.Blush, fill.IgnoreTypes, answer, ref pair, player);
        CheckWines(order.Sparkling, WineType.Sparkling, fill.IgnoreTypes, answer, ref pair, player);

        // Only pairs matched to a demand are removed, and only now that all of them have passed;
        // further pairs in the answer are ignored.
        for (var i = 1; i < pair; i += 2)
            player.Wines((WineType)answer[i])[answer[i + 1]] = false;
        player.Stats.FilledWineOrders++;
        RecordForHistory(game, ActionSpaceType.W_WineOrder, id, player);
        RewardOrder(order.Score, order.ResidualPayment, answer[0], game, player);
        DoFollowupAction(fill, game, player, port);
    }

    /// <summary>Holds the next wines of an answer against what an order asks of one kind.</summary>
    static void CheckWines(List<int> required, WineType type, bool ignoreTypes, List<int> answer, ref int pair, Player player)
    {
        // Demands are met by position. For minimums 3 and 5, the values 3 and 5 pass, but 5 and 3
        // fail at the second wine.
        foreach (var minimum in required)
        {
            var offered = (WineType)answer[pair];
            var value = answer[pair + 1];
            if (!ignoreTypes && offered != type)
                throw new RuleException("Wine type doesn't match order");
            if (value < minimum)
                throw new RuleException("Wine quality is not high enough");
            // No wine is removed during the checks, so HasWine alone would accept the same token
            // for two demands. IsNamedBefore rules that out.
            if (!player.HasWine(offered, value) || IsNamedBefore(answer, pair))
                throw new RuleException("Doesn't have wine");
            pair += 2;
        }
    }

    /// <summary>In a computer player's copy nobody knows what the order asks, so its worth is guessed from the wines given.</summary>
    static void FillUnknownOrder(Game game, Player player, IQLNMessageManager port)
    {
        var answer = game.RoundDescription.IntegerListReply;
        int sparkling = 0, blush = 0, values = 0;
        for (var i = 1; i < answer.Count; i += 2)
        {
            var type = (WineType)answer[i];
            GameComponentController.RemoveWine(player, type, answer[i + 1]);
            sparkling += type == WineType.Sparkling ? 1 : 0;
            blush += type == WineType.Blush ? 1 : 0;
            values += answer[i + 1];
        }
        // The cast cuts off the fraction. A blush of 5 and a red of 4 give 0.51 + 9 * 0.4 + 0.3 =
        // 4.41, so 4 points. The residual payment is taken to be 1.
        RewardOrder((int)(sparkling * 1.25 + (blush * 0.51 + (values * 0.4 + 0.3))), 1, answer[0], game, player);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    /// <summary>First the points, then the card goes to its discard pile.</summary>
    static void RewardOrder(int score, int residualPayment, int handIndex, Game game, Player player)
    {
        player.ResidualPayment = Math.Min(player.ResidualPayment + residualPayment, Player.MaxResidualPayment);
        // RunNext puts a step at the front, so the discard is queued first in order to run second.
        // handIndex stays right because earning points doesn't change the hand.
        RunNext(new DiscardAction { Amount = 1, CardType = CardType.OrderCard, handIndexes = [handIndex] }, game);
        RunNext(new EarnScoreAction { Amount = score }, game);
    }
}
