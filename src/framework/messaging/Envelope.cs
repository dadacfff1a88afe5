namespace korvo.BaseLogic;

/// <summary>Request and reply when the connection is measured.</summary>
public class Envelope
{
    public Guid Guid { get; set; }
    public string? Message { get; set; }
}
