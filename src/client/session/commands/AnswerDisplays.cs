using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>Applies an answer to the game on the screen. What the rules report is queued behind it.</summary>
public abstract record AnswerDisplay(Guid PlayerId) : ICommand
{
    /// <summary>It comes from this device, not from the server.</summary>
    public bool GivenHere { get; internal init; }

    public virtual Promise DoExecute()
    {
        var (messages, game, online) = (MessageManager.Instance, GameHolder.Game, !GameHolder.Current.IsLocal);
        if (online && game.MetaGameInfos.GameEnded)
            return Deferred.Resolved;       // for one who has left it, while the others play on
        try
        {
            if (online && GivenHere)
                messages.Turn.Add(this, game, Apply);
            else
                Apply();
        }
        catch when (online && !GivenHere && !GameRoads.Instance.Reloading)
        {
            messages.Resynchronize();      // what the server has accepted doesn't fit this game any more
            throw;
        }
        // No undo leads behind it.
        if (this is DisplayRequestEndTurnCommand or DisplayEndTurnCommand)
            TurnStart.Instance.Mark();
        return Deferred.Resolved;

        void Apply() => messages.CallRules(game, () => ApplyTo(game, messages));
    }

    public void ApplyTo(Game game, IQLNMessageManager port)
    {
        switch (this)
        {
            case DisplayRequestCompleteBooleanCommand c:      GameLogicController.RequestCompleteBoolean(game, PlayerId, port, c.Boolean); break;
            case DisplayRequestCompleteIntegerCommand c:      GameLogicController.RequestCompleteInteger(game, PlayerId, port, c.Integer); break;
            case DisplayRequestCompleteIntegerListCommand c:  GameLogicController.RequestCompleteIntegerList(game, PlayerId, port, [.. c.List]); break;
            case DisplayRequestCompleteIntegerList2Command c:
                GameLogicController.RequestCompleteIntegerList2(game, PlayerId, port, [.. c.List], [.. c.List2]);
                break;
            // Recorded, it only means a computer's resignation.
            case DisplayRequestPromptUndoCommand when !GivenHere && !game.Players[PlayerId].IsAI: break;
            case DisplayRequestPromptUndoCommand:             GameLogicController.RequestPromptUndo(game, PlayerId, port); break;
            case DisplaySeatLeftCommand { Surrendered: true }: GameLogicController.Surrender(game, PlayerId, port); break;
            case DisplaySeatLeftCommand:                      GameLogicController.AITakeOver(game, PlayerId, port); break;
            default:                                          GameLogicController.RequestEndTurn(game, PlayerId, port); break;
        }
    }
}

public sealed record DisplayRequestCompleteBooleanCommand(Guid PlayerId, bool Boolean) : AnswerDisplay(PlayerId);
public sealed record DisplayRequestCompleteIntegerCommand(Guid PlayerId, int Integer) : AnswerDisplay(PlayerId);
public sealed record DisplayRequestCompleteIntegerListCommand(Guid PlayerId, List<int> List) : AnswerDisplay(PlayerId);
public sealed record DisplayRequestCompleteIntegerList2Command(Guid PlayerId, List<int> List, List<int> List2) : AnswerDisplay(PlayerId);
public sealed record DisplayRequestPromptUndoCommand(Guid PlayerId) : AnswerDisplay(PlayerId);

/// <summary>The end of a turn that was played elsewhere.</summary>
public sealed record DisplayEndTurnCommand(Guid PlayerId) : AnswerDisplay(PlayerId);
public sealed record DisplayRequestEndTurnCommand(Guid PlayerId) : AnswerDisplay(PlayerId);
