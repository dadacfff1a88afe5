/*
 * Turns a call on a message port into a command object that can be tried out and passed on later.
 * AIHolder hands a recorder to a computer player, applies the kept Answer to a copy of the game,
 * and then has Repeat make the same call on the real port. A recorder holds one answer: a later
 * call replaces the earlier one.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>A port that only keeps the answer that it is given.</summary>
public sealed class AnswerRecorder : QLNDummyMessageManager
{
    /// <summary>
    /// Null until one of the overrides below has been called, which AIHolder treats as a failed
    /// attempt.
    /// </summary>
    public AnswerDisplay? Answer { get; private set; }

    /// <summary>Gives a kept answer to another port.</summary>
    public static void Repeat(AnswerDisplay answer, IQLNMessageManager port)
    {
        switch (answer)
        {
            case DisplayRequestCompleteBooleanCommand c:      port.RequestCompleteBoolean(c.PlayerId, c.Boolean); break;
            case DisplayRequestCompleteIntegerCommand c:      port.RequestCompleteInteger(c.PlayerId, c.Integer); break;
            case DisplayRequestCompleteIntegerListCommand c:  port.RequestCompleteIntegerList(c.PlayerId, c.List); break;
            case DisplayRequestCompleteIntegerList2Command c: port.RequestCompleteIntegerList2(c.PlayerId, c.List, c.List2); break;
            case DisplayRequestPromptUndoCommand:             port.RequestPromptUndo(answer.PlayerId); break;
            // Whatever has no case above is repeated as the end of a turn, so a new kind of answer
            // needs a case here as well as an override below.
            default:                                          port.RequestEndTurn(answer.PlayerId); break;
        }
    }

    public override void RequestCompleteBoolean(Guid playerId, bool boolean) => Answer = new DisplayRequestCompleteBooleanCommand(playerId, boolean);
    public override void RequestCompleteInteger(Guid playerId, int integer) => Answer = new DisplayRequestCompleteIntegerCommand(playerId, integer);
    public override void RequestCompleteIntegerList(Guid playerId, List<int> list) => Answer = new DisplayRequestCompleteIntegerListCommand(playerId, list);
    public override void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2) =>
        Answer = new DisplayRequestCompleteIntegerList2Command(playerId, list, list2);
    public override void RequestEndTurn(Guid playerId) => Answer = new DisplayRequestEndTurnCommand(playerId);
    public override void RequestPromptUndo(Guid playerId) => Answer = new DisplayRequestPromptUndoCommand(playerId);
}
