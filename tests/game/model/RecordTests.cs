/*
 * Finds the step and condition classes by reflection and checks that each has its own kind, a
 * matching name and neutral defaults. A class added later is tested without any change here,
 * provided that it derives directly from the base and can be made without arguments.
 */
namespace korvo.Logic.QLN.Tests;

public class RecordTests
{
    [Fact]
    public void EveryStepAndConditionKnowsItsKind()
    {
        var steps = Records<QLNActionBase>();
        var conditions = Records<PreconditionBase>();

        // Both sides are in enum order, so a kind without a class fails, and so does a kind
        // claimed by two classes.
        Assert.Equal(Enum.GetValues<ActionType>().Except([ActionType.NotUsed]), steps.Select(step => step.Type).Order());
        Assert.Equal(Enum.GetValues<PreconditionType>(), conditions.Select(condition => condition.Type).Order());
        Assert.All(steps, step => Assert.StartsWith(step.Type.ToString(), step.GetType().Name));
        // What remains are the classes not named after a kind; a new condition has to follow the
        // naming pattern or be added to this list.
        Assert.Equal(
            [nameof(CanDoBonusActionAfterPayingLiraPrecondition)],
            conditions.Select(condition => condition.GetType().Name).Except(Enum.GetNames<PreconditionType>().Select(name => name + "Precondition")));
    }

    [Fact]
    public void NewRecordsAskForNothingInParticular()
    {
        // The zero counts also require that both lists exist in a new step.
        Assert.All(Records<QLNActionBase>(), step => Assert.Equal(
            (SpecificCardType.NONE, WorkerType.Normal, 0, 0),
            (step.FromCard, step.FromWorker, step.Preconditions.Count, step.FollowUpActions.Count)));
        Assert.All(Records<PreconditionBase>(), condition => Assert.Equal(ActionSpaceType.NONE, condition.FromActionSpace));
        Assert.Equal(
            (WineType.Any, WineType.Any, WineType.Any, SpecificCardType.NONE, SpecificCardType.NONE),
            (new MakeWineAction().MustBeType, new AgeOneWineAction().wineType, new CanMakeWinePrecondition().MustBeType,
             new HasCardTypePrecondition().NotSpecificCardType, new HasMinCardsPrecondition().NotSpecificCardType));
    }

    /// <summary>
    /// Only direct subclasses are taken. An abstract one, or one without a public parameterless
    /// constructor, would make CreateInstance throw.
    /// </summary>
    static List<T> Records<T>() =>
        [.. typeof(T).Assembly.GetTypes().Where(type => type.BaseType == typeof(T)).Select(type => (T)Activator.CreateInstance(type)!)];
}
