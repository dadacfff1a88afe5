namespace korvo.Logic.Base.korvoMessaging;

/// <summary>An account unlocked an achievement in the game of the given prefix.</summary>
public class NotifyAchievementUnlocked : korvoMessageBase
{
    public bool Persistent { get; set; }
    public string? GameUniqueIdentifier { get; set; }
    public string? AchievementType { get; set; }
    public Guid UserId { get; set; }
}
