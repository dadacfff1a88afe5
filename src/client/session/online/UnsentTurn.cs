using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>The answers of an online turn. They stay on the device, where undo can take them back, and leave it together.</summary>
public sealed class UnsentTurn
{
    /// <summary>Seconds without a reply, after which the player is told what they are waiting for.</summary>
    const float Patience = 1;

    readonly List<AnswerDisplay> answers = [];
    Game? before;       // the game as the server knows it
    int answersInSnapshot;
    bool mayHaveArrived;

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

    /// <summary>Sends the turn. It is never sent twice blindly: when in doubt, the server's record of the game tells whether it arrived.</summary>
    internal async Promise Send(Game game, AnswerDisplay end)
    {
        var (messages, known) = (MessageManager.Instance, game.MetaGameInfos.CurrentMessageSequence);
        Sending = true;
        _ = SayIfSlow(game);
        try
        {
            if (mayHaveArrived && await Arrived(game, end.PlayerId, known))
                return;
            if (!mayHaveArrived)
            {
                var expected = known + answers.Count + 1;
                if (await Deliver(game) == expected)
                {
                    (game.MetaGameInfos.CurrentMessageSequence, mayHaveArrived) = (expected, false);
                    Clear();
                    if (IsShown(game))
                        messages.TryInteraction(end);
                    return;
                }
                if (await Arrived(game, end.PlayerId, known))
                    return;
            }
        }
        finally
        {
            Sending = false;
        }
        if (!IsShown(game))
            return;
        await GameRoads.Tell("Errors/MoveNotSent").InGame();
        ActionController.AskAgain(game, messages);
    }

    async Promise SayIfSlow(Game game)
    {
        await GameScope.Pause(Patience);
        if (Sending && IsShown(game))
            GameRoads.Screen?.Prompt("C2ASending");
    }

    static bool IsShown(Game game) => GameHolder.Instance.GetCurrentGameData()?.Data == game;

    /// <summary>The number of the server's last message afterwards; none when no reply came.</summary>
    async Task<int?> Deliver(Game game)
    {
        mayHaveArrived = true;
        try
        {
            var signal = new EndTurnSignal(answers.ConvertAll(answer => RecordedMoves.SignalOf(answer, game.Id))) { GameId = game.Id };
            return (await MessageManager.Instance.Connected.RequestEndTurn(signal)).CurrentMessageSequence;
        }
        catch (Exception e)
        {
            Db.LogWarning("The end of the turn failed: " + e.Message);
            return null;
        }
    }

    /// <summary>If the server has the turn, or no longer waits for it, the game is opened as the server has it.</summary>
    async Task<bool> Arrived(Game game, Guid player, int known)
    {
        try
        {
            var theirs = await GameByTurnstepDownloader.Download(game.Id);
            var news = theirs.TurnSteps.SelectMany(step => step.Actions).Skip(known);
            mayHaveArrived = false;
            if (OnlineGame.Awaited(theirs)?.Id == player && !news.Any(message => message is NotifyEndTurnMessage))
                return false;
            if (IsShown(game))
                MessageManager.Instance.Reopen(theirs);
            return true;
        }
        catch (Exception e)
        {
            Db.LogWarning("The game could not be looked up: " + e.Message);
            return false;
        }
    }

    void Clear()
    {
        answers.Clear();
        (before, answersInSnapshot) = (null, 0);
    }
}
