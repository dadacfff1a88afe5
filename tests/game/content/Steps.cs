namespace korvo.Logic.QLN.Tests;

/// <summary>Walks the steps of cards and spaces.</summary>
static class Steps
{
    /// <summary>A step with everything that hangs on it: what follows, what it offers and what it chooses from.</summary>
    public static IEnumerable<QLNActionBase> All(QLNActionBase? step)
    {
        if (step == null)
            return [];

        IEnumerable<QLNActionBase> offered = step switch
        {
            SelectActionAction choice => choice.ActionsToSelectFrom,
            RewardForOpponentActionStart offer => [offer.OpponentAction],
            AddTriggerAction trigger => [trigger.ActionToAdd],
            _ => [],
        };
        return offered.Concat(step.FollowUpActions).SelectMany(All).Prepend(step);
    }

    public static IEnumerable<QLNActionBase> Of(Card card) => card switch
    {
        VisitorCard visitor => All(visitor.Action),
        StructureCard structure => All(structure.ActionWithWorker).Concat(All(structure.ActionWhenPlaced)).Concat(All(structure.ActionWhenDestroyed)),
        _ => [],
    };
}
