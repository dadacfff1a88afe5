namespace korvo.Logic.QLN.Tests;

public class RecordTests
{
    [Theory]
    [InlineData(typeof(ActionType), 95)]
    [InlineData(typeof(PreconditionType), 40)]
    [InlineData(typeof(SpecificCardType), 163, 124)]
    [InlineData(typeof(CardType), 7)]
    [InlineData(typeof(ActionSpaceType), 33, 13, 17)]
    [InlineData(typeof(WineType), 6)]
    [InlineData(typeof(CrushedType), 4)]
    [InlineData(typeof(WorkerType), 13)]
    [InlineData(typeof(GamePhase), 6)]
    [InlineData(typeof(Season), 6)]
    [InlineData(typeof(StructureType), 9)]
    [InlineData(typeof(Regions), 8, 6)]
    [InlineData(typeof(ReplyType), 4)]
    [InlineData(typeof(ParentCardType), 37)]
    [InlineData(typeof(LorvaneOptions), 5)]
    public void NumbersHaveNoGapsAndAreSharedOnlyWithCounts(Type type, int count, params int[] shared)
    {
        // A member slipped in or taken out moves the others up to the next written number, and shows here.
        var numbers = Enum.GetValuesAsUnderlyingType(type).Cast<int>();

        Assert.Equal(Enumerable.Range(0, count).Concat(shared).Order(), numbers.Order());
    }

    [Fact]
    public void EveryStepAndConditionKnowsItsKind()
    {
        var steps = Records<QLNActionBase>();
        var conditions = Records<PreconditionBase>();

        Assert.Equal(Enum.GetValues<ActionType>().Except([ActionType.NotUsed]), steps.Select(step => step.Type).Order());
        Assert.Equal(Enum.GetValues<PreconditionType>(), conditions.Select(condition => condition.Type).Order());
        Assert.All(steps, step => Assert.StartsWith(step.Type.ToString(), step.GetType().Name));
        Assert.Equal(
            [nameof(CanDoBonusActionAfterPayingLiraPrecondition)],
            conditions.Select(condition => condition.GetType().Name).Except(Enum.GetNames<PreconditionType>().Select(name => name + "Precondition")));
    }

    [Fact]
    public void NewRecordsAskForNothingInParticular()
    {
        Assert.All(Records<QLNActionBase>(), step => Assert.Equal(
            (SpecificCardType.NONE, WorkerType.Normal, 0, 0),
            (step.FromCard, step.FromWorker, step.Preconditions.Count, step.FollowUpActions.Count)));
        Assert.All(Records<PreconditionBase>(), condition => Assert.Equal(ActionSpaceType.NONE, condition.FromActionSpace));
        Assert.Equal(
            (WineType.Any, WineType.Any, WineType.Any, SpecificCardType.NONE, SpecificCardType.NONE),
            (new MakeWineAction().MustBeType, new AgeOneWineAction().wineType, new CanMakeWinePrecondition().MustBeType,
             new HasCardTypePrecondition().NotSpecificCardType, new HasMinCardsPrecondition().NotSpecificCardType));
    }

    static List<T> Records<T>() =>
        [.. typeof(T).Assembly.GetTypes().Where(type => type.BaseType == typeof(T)).Select(type => (T)Activator.CreateInstance(type)!)];
}
