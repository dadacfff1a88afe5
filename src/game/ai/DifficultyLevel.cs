namespace korvo.Logic.QLN.AI;

/// <summary>How strong a computer player is.</summary>
public enum DifficultyLevel { Easy = 0, Medium, Hard }
