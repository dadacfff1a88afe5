namespace korvo.BaseLogic;

/// <summary>The figures of a queue.</summary>
public class MatchMakingQueueInfo
{
    public int WaitTime { get; set; }
    public int GameTime { get; set; }
}
