namespace korvo.BaseLogic;

/// <summary>One unlocked achievement that waits to be stored.</summary>
public class AchievementHolder
{
    public string? AchievementName { get; set; }
    public string? GamePrefix { get; set; }
    public Guid UserId { get; set; }
}
