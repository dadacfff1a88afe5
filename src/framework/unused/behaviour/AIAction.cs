namespace korvo.BaseLogic.AI;

/// <summary>A leaf of a behaviour tree: it calls its function with the parameter and the context.</summary>
public class AIAction(Func<object?[], AIResponse> function, object? parameter, object? context) : IAIComponent
{
    public virtual object? Context { get; set; } = context;

    public virtual AIResponse Execute() => function([parameter, Context]);
}
