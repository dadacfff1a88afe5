/*
 * Marks the end of a player's turn: ServerMessageManagerBase.RequestEndTurn records it in the
 * current turn step, after which some games open a new one.
 */
namespace korvo.Logic.Base.korvoMessaging;

/// <summary>A player ended the turn.</summary>
public class NotifyEndTurnMessage : korvoMessageBase
{
    public Guid PlayerId { get; set; }
    public bool Persistent { get; set; }

    public NotifyEndTurnMessage()
    {
    }

    public NotifyEndTurnMessage(Guid playerId) => PlayerId = playerId;
}
