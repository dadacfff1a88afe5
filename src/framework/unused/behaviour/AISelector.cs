/*
 * Acts as the "or" of a behaviour tree: children after the first success don't run, and an empty
 * list fails.
 */
namespace korvo.BaseLogic.AI;

/// <summary>Tries its children in turn until one succeeds.</summary>
public class AISelector(List<IAIComponent> selectorList, object? context) : IAIComponent
{
    public virtual object? Context { get; set; } = context;

    public virtual AIResponse Execute()
    {
        // ExecuteUnder hands this node's context to a child that has none.
        foreach (var child in selectorList)
            if (child.ExecuteUnder(this) == AIResponse.Success)
                return AIResponse.Success;
        return AIResponse.Failure;
    }
}
