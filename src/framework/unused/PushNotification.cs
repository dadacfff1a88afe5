namespace korvo.BaseLogic.korvoMessaging;

/// <summary>A text for a phone, and the game it concerns.</summary>
public class PushNotification
{
    public string? Message { get; set; }
    public Guid GameId { get; set; }
}
