namespace korvo.BaseLogic;

/// <summary>A player's progress in one achievement.</summary>
public class AchievementTuple
{
    public string? Name { get; set; }
    public int Count { get; set; }
    public bool Unlocked { get; set; }
}

/// <summary>A player's achievements.</summary>
public class AchievementInfo
{
    /// <summary>Whatever is named here counts as reached.</summary>
    public Dictionary<string, AchievementTuple> TriggeredAchievements { get; set; } = [];

    public int GamerScore { get; set; }
}
