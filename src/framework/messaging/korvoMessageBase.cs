namespace korvo.Logic.Base.korvoMessaging;

/// <summary>A message that the server pushes to clients and records in a game's turn steps.</summary>
public abstract class korvoMessageBase
{
    /// <summary>The full name of the message's class, by which a receiver finds it.</summary>
    public string MessageType { get; set; }

    public Guid GameId { get; set; }

    /// <summary>A new one for each delivery; receivers drop what they have seen.</summary>
    public Guid MessageID { get; set; }

    /// <summary>The place in the game's message sequence, from 1; null outside any game's sequence.</summary>
    public int? GameMessageNumber { get; set; }

    public string? GamePrefix { get; set; }
    public DateTime Time { get; set; }

    /// <summary>Made while the server ran a computer player.</summary>
    public bool ByServerAi { get; set; }

    public Guid TransactionId { get; set; }
    public Guid SentFromkorvoId { get; set; }

    protected korvoMessageBase() => MessageType = GetType().FullName!;
}
