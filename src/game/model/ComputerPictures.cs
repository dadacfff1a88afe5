namespace korvo.Logic.QLN;

/// <summary>The pictures of computer players, by level. Stored games hold both spellings; they show the same picture.</summary>
public static class ComputerPictures
{
    const string LocalKey = "AI_";

    /// <summary>For a seat that a local game begins with.</summary>
    public static string Local(int level) => $"{LocalKey}{level}";

    /// <summary>For a seat of an online game, or one that a person has left.</summary>
    public static string Online(int level) => $"ai_{level}";

    public static bool IsLocal(string? picture) => picture?.StartsWith(LocalKey, StringComparison.Ordinal) == true;
}
