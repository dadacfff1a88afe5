/*
 * Carries a player's answers to the server, each with the game it belongs to. ApplyTurn first
 * checks that every signal is an answer, then that its choice is on offer, and only then passes it
 * to the rules through a type switch on the signal's class. A new kind of answer therefore needs a
 * place in IsAnswer and a case in that switch.
 */
using korvo.BaseLogic.korvoMessaging.Signals;

namespace korvo.Logic.QLN.Messages.Signals;

// Players' answers on their way to the server. They name no player: the server knows who calls.

public class RequestCompleteBooleanSignal : korvoBaseSignal<RequestCompleteBooleanSignal>
{
    public bool Boolean { get; set; }

    public RequestCompleteBooleanSignal() { }
    public RequestCompleteBooleanSignal(Guid gameId, bool boolean) => (GameId, Boolean) = (gameId, boolean);
}

public class RequestCompleteIntegerSignal : korvoBaseSignal<RequestCompleteIntegerSignal>
{
    public int Integer { get; set; }

    public RequestCompleteIntegerSignal() { }
    public RequestCompleteIntegerSignal(Guid gameId, int integer) => (GameId, Integer) = (gameId, integer);
}

public class RequestCompleteIntegerListSignal : korvoBaseSignal<RequestCompleteIntegerListSignal>
{
    /// <summary>
    /// IsAnswer refuses a list that is still null, and one of more than 64 entries: 64 pass, 65
    /// don't.
    /// </summary>
    public List<int> List { get; set; } = null!;

    public RequestCompleteIntegerListSignal() { }
    public RequestCompleteIntegerListSignal(Guid gameId, List<int> list) => (GameId, List) = (gameId, list);
}

public class RequestCompleteIntegerList2Signal : korvoBaseSignal<RequestCompleteIntegerList2Signal>
{
    public List<int> List { get; set; } = null!;
    public List<int> List2 { get; set; } = null!;

    public RequestCompleteIntegerList2Signal() { }
    public RequestCompleteIntegerList2Signal(Guid gameId, List<int> list, List<int> list2) => (GameId, List, List2) = (gameId, list, list2);
}

/// <summary>
/// Accepted as an answer but without effect on the server, and a turn that contains one is never
/// found again by FindTurn.
/// </summary>
public class RequestPromptUndoSignal : korvoBaseSignal<RequestPromptUndoSignal>
{
    public RequestPromptUndoSignal() { }
    public RequestPromptUndoSignal(Guid gameId) => GameId = gameId;
}

/// <summary>Reserved: a turn ends with the <see cref="EndTurnSignal"/> that carries its answers.</summary>
public class RequestEndTurnSignal : korvoBaseSignal<RequestEndTurnSignal>
{
    public RequestEndTurnSignal() { }
    public RequestEndTurnSignal(Guid gameId) => GameId = gameId;
}
