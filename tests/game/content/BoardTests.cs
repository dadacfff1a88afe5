/*
 * Checks the three boards that GameComponentController builds: where the bonuses lie, and whether
 * the conditions of each space's actions know the space they belong to.
 */
namespace korvo.Logic.QLN.Tests;

public class BoardTests
{
    /// <summary>
    /// The text has one word per space in board order, naming the slots with a bonus: 01 means
    /// slots 0 and 1, and - means the space has no bonus list. Double blanks only group the words
    /// and are dropped when splitting.
    /// </summary>
    public static TheoryData<ActionSpace[], string> Boards => new()
    {
        { GameComponentController.CreateStandardActionSpaces(),                 "1 1 1 1 1 1  1 1 1 1 1 1  -" },
        { GameComponentController.CreateLorvaneActionSpacesWithoutStructures(), "0 1 1 1  01 0 1 0   0 01 0 0  01 0 1 1   -" },
        { GameComponentController.CreateLorvaneActionSpacesWithStructures(),    "0 1 1 1  01 0 1 01  0 01 0 0  01 0 01 1  -" },
    };

    [Theory]
    [MemberData(nameof(Boards), DisableDiscoveryEnumeration = true)]
    public void BonusesLieOnTheirSlots(ActionSpace[] board, string expected)
    {
        var slots = board.Select(space => space.BonusOnlyActions is { } bonuses
            ? string.Concat(Enumerable.Range(0, 3).Where(slot => bonuses[slot] != null))
            : "-");

        Assert.Equal(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries), slots);
    }

    [Theory]
    [MemberData(nameof(Boards), DisableDiscoveryEnumeration = true)]
    public void ConditionsKnowTheirSpaceExceptInsideAChoice(ActionSpace[] board, string _)
    {
        foreach (var space in board)
        {
            QLNActionBase?[] steps = [space.ExtraWorkerFieldAction, .. space.FieldActions ?? [], .. space.BonusOnlyActions ?? []];
            // Steps reached through follow-ups alone must name their space. Steps found only by
            // Steps.All, such as those within a choice, must say NONE.
            var onTheWay = steps.SelectMany(InARow).ToHashSet();

            foreach (var step in steps.SelectMany(Steps.All))
                Assert.All(step.Preconditions, condition =>
                    Assert.Equal(onTheWay.Contains(step) ? space.ActionSpaceType : ActionSpaceType.NONE, condition.FromActionSpace));
        }
    }

    /// <summary>
    /// Yields a step before its follow-ups, at any depth; null yields nothing, which lets empty
    /// slots pass through.
    /// </summary>
    static IEnumerable<QLNActionBase> InARow(QLNActionBase? step) => step == null ? [] : step.FollowUpActions.SelectMany(InARow).Prepend(step);
}
