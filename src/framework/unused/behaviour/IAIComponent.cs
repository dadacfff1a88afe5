namespace korvo.BaseLogic.AI;

/// <summary>What came of running a node of a behaviour tree.</summary>
public enum AIResponse { Success = 0, Failure }

/// <summary>A piece of a behaviour tree, for computer players that follow rules in place of a search.</summary>
public interface IAIComponent
{
    /// <summary>What the piece works on. One without it is given its parent's before it runs.</summary>
    object? Context { get; set; }

    AIResponse Execute();
}

static class AIComponentExtensions
{
    public static AIResponse ExecuteUnder(this IAIComponent child, IAIComponent parent)
    {
        if (child.Context == null && parent.Context != null)
            child.Context = parent.Context;
        return child.Execute();
    }
}
