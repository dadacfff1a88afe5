namespace korvo.Logic.Base.korvoMessaging;

/// <summary>A computer player took over a seat.</summary>
public class NotifyAiTakeOverMessage : korvoMessageBase
{
    public Guid PlayerId { get; set; }
    public bool Persistent { get; set; }

    public NotifyAiTakeOverMessage()
    {
    }

    public NotifyAiTakeOverMessage(Guid playerId) => PlayerId = playerId;
}
