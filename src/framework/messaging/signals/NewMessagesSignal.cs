namespace korvo.BaseLogic.korvoMessaging.Signals.Chat;

/// <summary>What the server pushes. Unlike all other signals it travels unpacked.</summary>
public class NewMessagesSignal : korvoBaseSignal<NewMessagesSignal>
{
    public Guid SessionId { get; set; }

    /// <summary>Written and read by <see cref="PushBatch"/>.</summary>
    public byte[]? SerializedPackedMessages { get; set; }
}
