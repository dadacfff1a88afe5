/*
 * Keeps each answer together with the player who gave it. Once the rules have taken an answer
 * signal, the server's type switch hands its values to the message manager to be recorded, and
 * FindTurn later compares such messages with sent signals, one by one and in order, to recognise a
 * turn it already has.
 */
using korvo.Logic.Base.korvoMessaging;

namespace korvo.Logic.QLN.Messages.Messages;

// Players' answers as a game's turn steps keep them. Their meaning lies in the question that they answer.

public class RequestCompleteBooleanMessage(Guid playerId, bool boolean) : korvoMessageBase
{
    public Guid PlayerId { get; set; } = playerId;
    public bool Boolean { get; set; } = boolean;

    public RequestCompleteBooleanMessage() : this(default, default) { }
}

public class RequestCompleteIntegerMessage(Guid playerId, int integer) : korvoMessageBase
{
    public Guid PlayerId { get; set; } = playerId;
    public int Integer { get; set; } = integer;

    public RequestCompleteIntegerMessage() : this(default, default) { }
}

public class RequestCompleteIntegerListMessage(Guid playerId, List<int> list) : korvoMessageBase
{
    public Guid PlayerId { get; set; } = playerId;
    /// <summary>
    /// Holds the caller's own list, not a copy, so later changes to that list would change the
    /// record. It must be set before IsRecorded compares it.
    /// </summary>
    public List<int> List { get; set; } = list;

    public RequestCompleteIntegerListMessage() : this(default, null!) { }
}

public class RequestCompleteIntegerList2Message(Guid playerId, List<int> list, List<int> list2) : korvoMessageBase
{
    public Guid PlayerId { get; set; } = playerId;
    public List<int> List { get; set; } = list;
    public List<int> List2 { get; set; } = list2;

    public RequestCompleteIntegerList2Message() : this(default, null!, null!) { }
}

/// <summary>
/// The server's type switch records nothing for an undo, and IsRecorded matches none.
/// </summary>
public class RequestPromptUndoMessage(Guid playerId) : korvoMessageBase
{
    public Guid PlayerId { get; set; } = playerId;

    public RequestPromptUndoMessage() : this(default) { }
}

/// <summary>Reserved: the server records an end of turn as a <see cref="NotifyEndTurnMessage"/>.</summary>
public class RequestEndTurnMessage(Guid playerId) : korvoMessageBase
{
    public Guid PlayerId { get; set; } = playerId;

    public RequestEndTurnMessage() : this(default) { }
}
