namespace korvo.BaseLogic;

/// <summary>Results against so many computer players of one level. Rows for the same opponents are equal.</summary>
public class LocalAiStatistics : IEquatable<LocalAiStatistics>
{
    public int AiLevel { get; set; }
    public int AiCount { get; set; }
    public int Games { get; set; }
    public int Won { get; set; }
    public int Highscore { get; set; }

    public bool Equals(LocalAiStatistics? other) => other?.GetType() == GetType() && other.AiLevel == AiLevel && other.AiCount == AiCount;
    public override bool Equals(object? obj) => Equals(obj as LocalAiStatistics);
    public override int GetHashCode() => unchecked(AiLevel * 397) ^ AiCount;
}
