/*
 * Holds the data of one achievement without any logic; texts may be null, and numbers start at
 * zero.
 */
namespace korvo.BaseLogic;

public class Achievement
{
    public string? Name { get; set; }

    /// <summary>The score that it is worth.</summary>
    public int Value { get; set; }

    public string? Description { get; set; }
    public string? ImageUrl { get; set; }
    public bool ServerOnly { get; set; }
    public int TargetCount { get; set; }
}
