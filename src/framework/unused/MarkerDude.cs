namespace korvo.BaseLogic;

/// <summary>A greeting as a record.</summary>
public class MarkerDude
{
    public string? Hello { get; set; }
}
