/*
 * Acts as the "and" of a behaviour tree: children after the first failure don't run, and an empty
 * list succeeds.
 */
namespace korvo.BaseLogic.AI;

/// <summary>Runs its children in turn until one fails.</summary>
public class AISequence(List<IAIComponent> sequenceList, object? context) : IAIComponent
{
    public virtual object? Context { get; set; } = context;

    public virtual AIResponse Execute()
    {
        // ExecuteUnder hands this node's context to a child that has none.
        foreach (var child in sequenceList)
            if (child.ExecuteUnder(this) == AIResponse.Failure)
                return AIResponse.Failure;
        return AIResponse.Success;
    }
}
