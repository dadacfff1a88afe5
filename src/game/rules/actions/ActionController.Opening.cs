/*
 * Runs the card draft and the dealing or choosing of a mama and a papa. A step that needs an
 * answer has two halves: the Execute method registers it with Await and asks, and the Complete
 * method reads the reply from game.RoundDescription and follows up ActionToComplete. Where nothing
 * is left to choose, no question is asked. What the parents give is not paid out here but inserted
 * at the front of EnqueuedActions, so positions in that queue matter.
 */
namespace korvo.Logic.QLN;

/// <summary>What players begin with: the draft and the parents.</summary>
static partial class ActionController
{
    static void ExecuteDraftCardsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        // A single card is no choice, so index 0 is filled in as the reply and the step completes
        // at once. Await has to come first, because the completing half takes its action from
        // RoundDescription.
        if (player.CardsToDraft!.Count == 1)
        {
            game.RoundDescription.IntegerReply = 0;
            CompleteAction(game, player, port);
        }
        else
            Ask(game, port);
    }

    static void CompleteDraftCardsAction(Game game, Player player, IQLNMessageManager port)
    {
        var index = game.RoundDescription.IntegerReply;
        // A bad index throws here, before the draft or the hand has changed.
        var card = player.CardsToDraft![index];
        player.CardsToDraft.RemoveAt(index);
        player.CardHand.Add(card);

        port.DisplayDrawCards(player.Id, game.AllCards[(int)card].CardType, 1, [card]);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static void ExecutePassDraftCardsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        if (player.CardsToDraft is not { Count: > 0 })
            throw new RuleException("No cards to pass");

        // Every player receives the cards of the next seat.
        var seats = game.PlayerGuidsSorted;
        // Held aside because the first pass of the loop overwrites it. If seats A, B and C hold a,
        // b and c, they end with b, c and a.
        var first = game.Players[seats[0]].CardsToDraft;
        for (var i = 0; i < seats.Count - 1; i++)
            game.Players[seats[i]].CardsToDraft = game.Players[seats[i + 1]].CardsToDraft;
        game.Players[seats[^1]].CardsToDraft = first;
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteDrawParentsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList, game);
        if (game.AdvancedMamasPapas)
        {
            for (var i = 0; i < 2; i++)
            {
                player.MamasToSelect.Add(TakeTop(game.MamaDeck));
                player.PapasToSelect.Add(TakeTop(game.PapaDeck));
            }
            Ask(game, port);
            return;
        }

        var mama = TakeTop(game.MamaDeck);
        var papa = TakeTop(game.PapaDeck);
        port.DisplayParentCards(player.Id, mama, papa, game.InnkeeperOverride);
        TakeParents(mama, papa, game, player);
        port.DisplayDrawParents(player.Id, mama, papa, game.InnkeeperOverride);
        DoFollowupAction(action, game, player, port);
    }

    static void CompleteDrawParentsAction(Game game, Player player, IQLNMessageManager port)
    {
        if (!game.AdvancedMamasPapas)
            throw new RuleException("Shouldn't be using this logic for simple M&P");

        var answer = game.RoundDescription.IntegerListReply;
        var mama = player.MamasToSelect[answer[0]];
        var papa = player.PapasToSelect[answer[1]];

        // The step ends before the mama's cards are seen. Older rules let it end before the papa's choice, and so another mama could be tried.
        var gifts = TakeParents(mama, papa, game, player);
        // TakeParents must have run by now, as the index counts from its gifts at the front. With
        // two steps from the mama and one from the papa, gifts is 3 and the older rule inserts at
        // 2, just before the papa's last step.
        game.RoundDescription.EnqueuedActions.Insert(
            RulesChange.ParentsBeforeTheirCards.In(game) ? 0 : gifts - 1, new EndTurnAction { KeepPlayer = true });
        port.DisplayDrawParents(player.Id, mama, papa, game.InnkeeperOverride);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    /// <summary>Queues what the parents give, the mama's first, and tells how many steps that takes.</summary>
    static int TakeParents(ParentCardType mama, ParentCardType papa, Game game, Player player)
    {
        player.MamaCard = mama;
        player.PapaCard = papa;
        var fromMama = GameComponentController.CreateParentCard(mama).StartupActions;
        var fromPapa = GameComponentController.CreateParentCard(papa).StartupActions;
        // Both go in at index 0, so the papa's must be inserted first to end up behind the mama's.
        game.RoundDescription.EnqueuedActions.InsertRange(0, fromPapa);
        game.RoundDescription.EnqueuedActions.InsertRange(0, fromMama);
        return fromMama.Count + fromPapa.Count;
    }

    static ParentCardType TakeTop(List<ParentCardType> deck)
    {
        // The top is the end of the list. An empty deck throws.
        var card = deck[^1];
        deck.RemoveAt(deck.Count - 1);
        return card;
    }
}
