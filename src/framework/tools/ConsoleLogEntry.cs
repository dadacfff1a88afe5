namespace korvo.BaseLogic;

/// <summary>One line of the program's log, as bug reports carry it.</summary>
public class ConsoleLogEntry
{
    public DateTime Time { get; set; }
    public string? Condition { get; set; }
    public string? Trace { get; set; }
    public string? Type { get; set; }
}
