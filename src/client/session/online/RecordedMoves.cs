/*
 * Translates between the messages and signals exchanged with the server and the commands that the
 * client's queues run. The two directions aren't mirror images: more kinds of move come in than go
 * out.
 */
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN.Messages.Messages;
using korvo.Logic.QLN.Messages.Signals;

namespace Vineyard.Client.Session;

/// <summary>Moves as they come from the server and as they go to it.</summary>
static class RecordedMoves
{
    /// <summary>
    /// Null means that the message is no move: Receive then tries its other cases, and Play does
    /// nothing. A computer's takeover and a surrender become the same command and differ only in
    /// the flag.
    /// </summary>
    public static AnswerDisplay? CommandOf(korvoMessageBase message) => message switch
    {
        RequestCompleteBooleanMessage m      => new DisplayRequestCompleteBooleanCommand(m.PlayerId, m.Boolean),
        RequestCompleteIntegerMessage m      => new DisplayRequestCompleteIntegerCommand(m.PlayerId, m.Integer),
        RequestCompleteIntegerListMessage m  => new DisplayRequestCompleteIntegerListCommand(m.PlayerId, m.List),
        RequestCompleteIntegerList2Message m => new DisplayRequestCompleteIntegerList2Command(m.PlayerId, m.List, m.List2),
        RequestPromptUndoMessage m           => new DisplayRequestPromptUndoCommand(m.PlayerId),
        RequestEndTurnMessage m              => new DisplayRequestEndTurnCommand(m.PlayerId),
        NotifyEndTurnMessage m               => new DisplayEndTurnCommand(m.PlayerId),
        NotifyAiTakeOverMessage m            => new DisplaySeatLeftCommand(m.PlayerId, Surrendered: false),
        NotifySurrenderActionStreamMessage m => new DisplaySeatLeftCommand(m.SurrenderId, Surrendered: true),
        _ => null,
    };

    /// <summary>
    /// The signals name the game but no player. Whatever has no line of its own becomes an undo,
    /// even DisplayEndTurnCommand, so pass only an undo or one of the four answers listed.
    /// </summary>
    public static IkorvoSignal SignalOf(AnswerDisplay answer, Guid gameId) => answer switch
    {
        DisplayRequestCompleteBooleanCommand c      => new RequestCompleteBooleanSignal(gameId, c.Boolean),
        DisplayRequestCompleteIntegerCommand c      => new RequestCompleteIntegerSignal(gameId, c.Integer),
        DisplayRequestCompleteIntegerListCommand c  => new RequestCompleteIntegerListSignal(gameId, c.List),
        DisplayRequestCompleteIntegerList2Command c => new RequestCompleteIntegerList2Signal(gameId, c.List, c.List2),
        _                                           => new RequestPromptUndoSignal(gameId),
    };
}
