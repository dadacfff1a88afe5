namespace korvo.BaseLogic;

/// <summary>The two seats of a two-player game.</summary>
public class TwoPlayerGameParameters
{
    public string? Name1 { get; set; }
    public string? Name2 { get; set; }
    public Guid Id1 { get; set; }
    public Guid Id2 { get; set; }
    public string? Pic1 { get; set; }
    public string? Pic2 { get; set; }
}
