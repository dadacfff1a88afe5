using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN.AI;
using korvo.Logic.QLN.Messages.Messages;

namespace korvo.Logic.QLN;

/// <summary>
/// The port of a game on the server. It records every answer; those of computers it then applies, which may lead to their
/// next question. The answers of people have been applied before they come here. No end of turn is applied here.
/// Nothing is shown on the server, and nothing of it is sent: every client runs the rules itself.
/// </summary>
public class ServerMessageManager : ServerMessageManagerBase, IComputerQuestions
{
    Game Table => (Game)Game;
    Game IComputerQuestions.Table => Table;

    /// <summary>A computer answers from inside the call; people are asked by their own clients.</summary>
    IQLNAI? IComputerQuestions.Computer(Guid playerId) =>
        ComputerMoves(playerId) ? AI as IQLNAI ?? throw new InvalidCastException("The game has no computer player") : null;

    protected override void InitializeAI(int level) => AI = new BackendGameLogicController().CreateServerAI(Table, level);

    public void RequestCompleteBoolean(Guid playerId, bool boolean)
    {
        if (Record(playerId, new RequestCompleteBooleanMessage(playerId, boolean)))
            GameLogicController.RequestCompleteBoolean(Table, playerId, this, boolean);
    }

    public void RequestCompleteInteger(Guid playerId, int integer)
    {
        if (Record(playerId, new RequestCompleteIntegerMessage(playerId, integer)))
            GameLogicController.RequestCompleteInteger(Table, playerId, this, integer);
    }

    public void RequestCompleteIntegerList(Guid playerId, List<int> list)
    {
        if (Record(playerId, new RequestCompleteIntegerListMessage(playerId, list)))
            GameLogicController.RequestCompleteIntegerList(Table, playerId, this, list);
    }

    public void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2)
    {
        if (Record(playerId, new RequestCompleteIntegerList2Message(playerId, list, list2)))
            GameLogicController.RequestCompleteIntegerList2(Table, playerId, this, list, list2);
    }

    public void RequestPromptUndo(Guid playerId)
    {
        if (Record(playerId, new RequestPromptUndoMessage(playerId)))
            GameLogicController.RequestPromptUndo(Table, playerId, this);
    }

    public virtual void DisplayRemoveAllWorkers() { }
    public virtual void DisplayInnkeeperNotAllowed(WorkerType randomReplacement) { }

    /// <summary>True when the answer has yet to be applied.</summary>
    bool Record(Guid playerId, korvoMessageBase answer)
    {
        ProcessReceivers(answer, false);
        return ComputerMoves(playerId);
    }

    bool ComputerMoves(Guid playerId) => !BlockAi && Table.Players[playerId].IsAI;
}
