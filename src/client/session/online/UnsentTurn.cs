using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Vineyard.Client.Network;

namespace Vineyard.Client.Session;

/// <summary>The answers of an online turn. They stay on the device, where undo can take them back, and leave it together.</summary>
public sealed class UnsentTurn
{
    /// <summary>Seconds without a reply, after which the player is told what they are waiting for.</summary>
    const float Patience = 1;

    readonly List<AnswerDisplay> answers = [];
    Game? before;       // the game as the server knows it
    int answersInSnapshot;
    bool mayHaveArrived, asking;

    public IReadOnlyList<AnswerDisplay> Answers => answers;

    /// <summary>The turn is on its way. Pushes for the game must wait, or they overtake the reply.</summary>
    public bool Sending { get; private set; }

    /// <summary>Applies an answer and keeps it.</summary>
    internal void Add(AnswerDisplay answer, Game game, Action apply)
    {
        if (answers.Count == 0)
            before = game.PrivateCopy();
        apply();
        if (answer is not DisplayRequestPromptUndoCommand)
            answers.Add(answer);
    }

    public void SnapshotTaken() => answersInSnapshot = answers.Count;
    internal void Undo() => answers.RemoveRange(answersInSnapshot, answers.Count - answersInSnapshot);

    /// <summary>The server has put something ahead of the answers: it is applied to the turn's start, and they after it, as far as they still fit.</summary>
    internal void PutAhead(Game game, Action apply)
    {
        var (again, marked) = (answers.ToList(), answersInSnapshot);
        if (again.Count > 0)
            game.Restore(before!);
        Clear();
        apply();
        TurnStart.Instance.Mark();
        foreach (var answer in again.TakeWhile(_ => !game.MetaGameInfos.GameEnded))
        {
            try
            {
                Add(answer, game, () => GameLogicController.AllOrNothing(game, () => answer.ApplyTo(game, new QLNDummyMessageManager())));
            }
            catch (RuleException)
            {
                return;
            }
            if (answers.Count == marked)
                TurnStart.Instance.Mark();
        }
    }

    /// <summary>
    /// Sends the turn, and says what is known of it. It is never sent twice blindly: when in doubt, the server's record of the game tells whether
    /// it has arrived. Whoever leaves meanwhile doesn't wait for that.
    /// </summary>
    internal async Promise Send(Game game, AnswerDisplay end)
    {
        var known = game.MetaGameInfos.CurrentMessageSequence;
        (Sending, asking) = (true, false);
        _ = SayIfSlow(game);
        try
        {
            if (mayHaveArrived && !await IsMissing(game, end.PlayerId, known, failure: null) || !await Deliver(game, end, known))
                return;
        }
        finally
        {
            Sending = false;
        }
        if (ServerRecord.HasLeft(game))
            return;
        await GameRoads.Tell("Errors/MoveNotSent").InGame();
        ActionController.Ask(game, MessageManager.Instance);
    }

    async Promise SayIfSlow(Game game)
    {
        await GameScope.Pause(Patience);
        if (Sending && !asking && !ServerRecord.HasLeft(game))
            GameRoads.Screen?.Prompt("C2ASending");
    }

    /// <summary>False when there is nothing more to do: the server has the turn or has refused it, or the player has left.</summary>
    async Task<bool> Deliver(Game game, AnswerDisplay end, int known)
    {
        var (messages, expected) = (MessageManager.Instance, known + answers.Count + 1);
        var (inDoubt, failure) = (mayHaveArrived, default(Exception));
        mayHaveArrived = true;
        try
        {
            var signal = new EndTurnSignal(answers.ConvertAll(answer => RecordedMoves.SignalOf(answer, game.Id))) { GameId = game.Id, LastKnown = known };
            var number = (await messages.Connected.RequestEndTurn(signal)).CurrentMessageSequence;
            if (ServerRecord.HasLeft(game))
            {
                FollowFromOutside(game.Id, number);
                return false;
            }
            if (number == expected)
            {
                (game.MetaGameInfos.CurrentMessageSequence, mayHaveArrived) = (expected, false);
                Clear();
                messages.TryInteraction(end);
                return false;
            }
        }
        catch (Exception e)
        {
            Db.LogWarning("The end of the turn failed: " + e.Message);
            failure = e;
        }
        if (ServerRecord.HasLeft(game))
            messages.Changed(game.Id);
        mayHaveArrived = inDoubt || failure is not ServerException { Fate: CallFate.NotSent };
        return !mayHaveArrived || await IsMissing(game, end.PlayerId, known, failure);
    }

    /// <summary>The player has left while the turn was on its way. They may have opened the game again before it arrived.</summary>
    static void FollowFromOutside(Guid gameId, int number)
    {
        var messages = MessageManager.Instance;
        if (GameHolder.Instance.GetCurrentGameData()?.Data is { } opened && opened.Id == gameId && opened.MetaGameInfos.CurrentMessageSequence < number)
            messages.Resynchronize();
        messages.Changed(gameId);
    }

    /// <summary>
    /// Asks whether the server still waits for the turn. If it has it, has refused it or has gone on without it, the game is opened as the server
    /// has it.
    /// </summary>
    async Task<bool> IsMissing(Game game, Guid player, int known, Exception? failure)
    {
        asking = true;
        if (await ServerRecord.Of(game, "C2AAsking") is not { } theirs)
            return false;
        var messages = MessageManager.Instance;
        var refused = failure is ServerException { Fate: CallFate.Refused };
        var news = theirs.TurnSteps.SelectMany(step => step.Actions).Skip(known);
        var arrived = news.Any(message => message is NotifyEndTurnMessage end && end.PlayerId == player);
        if (!arrived && !refused && OnlineGame.Awaited(theirs)?.Id == player)
            return true;
        if (arrived && failure != null)
            messages.Announce(Term("Notifications/TurnArrived"));
        else if (!arrived && refused && !theirs.MetaGameInfos.GameEnded)        // an end speaks for itself
            _ = GameRoads.Tell(Term("Errors/TurnRefused", Refusals.Explain(failure)));
        messages.Reopen(theirs);
        return false;
    }

    void Clear()
    {
        answers.Clear();
        (before, answersInSnapshot) = (null, 0);
    }
}
