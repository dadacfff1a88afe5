/*
 * Moves the game from one player's turn to the next and, at the end of a year, either starts
 * another year or leads to the final scoring. A step normally finishes with DoFollowupAction,
 * which goes on with the queue; ending a turn instead stops to ask the player and resumes in
 * CompleteEndTurnAction. The steps share the round's queue and two lists, one of players awaited
 * for input and one for the end of a turn. AwaitInput puts a player on the input list and
 * CloseTurn takes them off, which must happen before someone else can be awaited.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>A turn from the change of player to its end, and the end of a year.</summary>
static partial class ActionController
{
    static void ExecuteChangePlayerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var change = (ChangePlayerAction)action;
        var next = change.NewId != Guid.Empty ? change.NewId : game.GetNextWakeUpChartPlayerFromGuid(Guid.Empty, port);
        // The three steps of such a turn are dropped and the change itself is skipped, so
        // CurrentPlayer, the clocks and the waiting list stay untouched and the queue goes on
        // behind the EndTurnAction.
        if (IsIdleAtTheBarn(game, game.Players[next]))
        {
            game.RoundDescription.EnqueuedActions.RemoveRange(0, 3);
            DoFollowupAction(action, game, player, port);
            return;
        }

        // The outgoing player's time is settled while CurrentPlayer still names them. Guid.Empty
        // means that there is nobody to settle for.
        if (game.CurrentPlayer != Guid.Empty)
            TurnTimeHelper.SetPlayerTimeQuota(game, game.CurrentPlayer);
        if (change.AddToWaitingForPlayer)
            AwaitInput(game, next);

        game.CurrentPlayer = next;
        TurnTimeHelper.SetPlayerDueTime(game, next);
        port.DisplayChangeCurrentPlayer(next);
        DoFollowupAction(action, game, game.Players[next], port);
    }

    /// <summary>The turn that begins consists of the barn's offer, and its owner lacks the cards for it.</summary>
    static bool IsIdleAtTheBarn(Game game, Player player) =>
        game.RoundDescription.EnqueuedActions is [PlayerTurnAction, DiscardAction { FromCard: SpecificCardType.T_Barn } offer, EndTurnAction, ..]
        && RulesChange.NoIdleTurnAtTheBarn.In(game)
        && !PreconditionController.CheckAllPreconditions(offer, game, player, true, true, null);

    static void ExecutePlayerTurnAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        game.RoundDescription.Clear(false);
        // A player brought in with AddToWaitingForPlayer is already awaited and got a due time
        // with the change, so the clock is not set again.
        if (!game.AwaitingInputFromPlayers.Contains(player.Id))
        {
            TurnTimeHelper.SetPlayerDueTime(game, player.Id);
            AwaitInput(game, player.Id);
        }
        port.InteractionPlayerTurn(player.Id, action.FromCard, false);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>The game waits for one player at a time.</summary>
    internal static void AwaitInput(Game game, Guid player)
    {
        if (game.AwaitingInputFromPlayers.Contains(player))
            return;
        if (game.AwaitingInputFromPlayers.Count > 0)
            throw new RuleException("Waiting for multiple players");
        game.AwaitingInputFromPlayers.Add(player);
    }

    static void ExecuteEndTurnAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var awaited = game.AwaitingEndTurnFromPlayers;
        // The list may be empty or still hold this same player. After the check it is rebuilt with
        // exactly one entry.
        if (awaited.Count > 1 || awaited.Count == 1 && awaited[0] != player.Id)
            throw new RuleException("Awaiting from multiple players");
        awaited.Clear();
        awaited.Add(player.Id);
        Ask(game, port);
    }

    static void CompleteEndTurnAction(Game game, Player player, IQLNMessageManager port)
    {
        if (!game.AwaitingEndTurnFromPlayers.Contains(player.Id))
            throw new RuleException($"Not awaiting endturn from {player.Id}");

        var end = (EndTurnAction)game.RoundDescription.ActionToComplete!;
        // KeepPlayer can only be switched off here, when the queue leads to another player or is
        // empty. A step that did not ask to keep the player never gains it.
        end.KeepPlayer &= GoesOnWith(player, game.RoundDescription.EnqueuedActions);

        game.AwaitingEndTurnFromPlayers.Remove(player.Id);
        if (!end.KeepPlayer)
            CloseTurn(game, player, port);
        // Runs for kept turns too, so an EndTurnAction with KeepPlayer brings new cards into the
        // hand in the middle of a turn.
        TakeNewCards(player, port);
        if (end.KeepPlayer)
            port.InteractionPlayerTurn(player.Id, SpecificCardType.NONE, true);
        DoFollowupAction(end, game, player, port);
    }

    /// <summary>A change of player ends the turn, unless it is only for a payment and comes back.</summary>
    static bool GoesOnWith(Player player, List<QLNActionBase> queue)
    {
        if (queue is not [ChangePlayerAction, ..])
            return queue.Count > 0;
        // For player A, [change to B, earn lira, change to A] gives true. [change to B, earn
        // score, EndTurnAction, change to A] stops at the end of turn and gives false.
        for (var i = 1; i < queue.Count && queue[i] is not (PlayerTurnAction or EndTurnAction); i++)
            if (queue[i] is ChangePlayerAction change && change.NewId == player.Id)
                return true;
        return false;
    }

    static void CloseTurn(Game game, Player player, IQLNMessageManager port)
    {
        game.AwaitingInputFromPlayers.Remove(player.Id);
        TurnTimeHelper.SetPlayerTimeQuota(game, player.Id);
        port.DisplayPlayerTurnEnded(player.Id);

        game.DoingPlannerAction = GameLogicController.IsWorkerPlacedEarlyNext(game);
        player.OracleDraw = false;
        Array.Clear(player.BottlerMadeTypes);
    }

    /// <summary>Cards drawn during a turn reach the hand at its end.</summary>
    static void TakeNewCards(Player player, IQLNMessageManager port)
    {
        if (player.NewCards.Count == 0)
            return;
        foreach (var (cardType, cards) in player.NewCards)
        {
            player.CardHand.AddRange(cards);
            port.DisplayDrawCards(player.Id, cardType, cards.Count, [.. cards]);
        }
        player.NewCards.Clear();
    }

    static void ExecuteCheckVictoryAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        if (HasWinner(game))
            game.RoundDescription.EnqueuedActions.Add(new ScoringAndEndGameAction());
        else
        {
            // The index moves only when the game goes on. Either way the next step joins the end
            // of the queue, behind anything still waiting.
            game.CurrentRoundIndex++;
            game.RoundDescription.EnqueuedActions.Add(new StartSpringAction());
        }
        DoFollowupAction(action, game, player, port);
    }

    static bool HasWinner(Game game)
    {
        foreach (var id in game.PlayerGuidsSorted)
            if (game.Players[id].Score >= game.GameEndingScore)
                return true;
        return false;
    }

    static void ExecuteScoringAndEndGameAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port) =>
        GameLogicController.EndPhase(game, port);
}
