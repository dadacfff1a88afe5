/*
 * Checks how selectors and sequences run their children, what they answer and which context
 * reaches the leaves. Each leaf calls Note, which records the call and answers by the leaf's sign,
 * so calls shows who ran and in what order.
 */
using korvo.BaseLogic.AI;

namespace Vineyard.Framework.Tests;

public class BehaviourTreeTests
{
    readonly List<string> calls = [];

    /// <summary>Children that succeed are +, those that fail -.</summary>
    [Theory]
    [InlineData(true, "", AIResponse.Failure, 0)]
    [InlineData(true, "-+-", AIResponse.Success, 2)]
    [InlineData(true, "--", AIResponse.Failure, 2)]
    [InlineData(false, "", AIResponse.Success, 0)]
    [InlineData(false, "+-+", AIResponse.Failure, 2)]
    [InlineData(false, "++", AIResponse.Success, 2)]
    public void ChildrenRunUntilOneSettlesTheMatter(bool selector, string children, AIResponse response, int run)
    {
        List<IAIComponent> leaves = [.. children.Select(child => Leaf($"{child}", null))];
        IAIComponent parent = selector ? new AISelector(leaves, null) : new AISequence(leaves, null);

        // Execute has to stand before calls.Count, as tuples are evaluated from left to right. A
        // selector stops at the first +, so "-+-" makes two calls.
        Assert.Equal((response, run), (parent.Execute(), calls.Count));
    }

    [Fact]
    public void AContextGoesDownToThoseWhoHaveNone()
    {
        new AISequence([Leaf("+", "own"), new AISelector([Leaf("-", null), Leaf("+", null)], null)], "shared").Execute();

        Assert.Equal(["+ own", "- shared", "+ shared"], calls);
    }

    AIAction Leaf(string sign, string? context) => new(Note, sign, context);

    AIResponse Note(object?[] arguments)
    {
        calls.Add(string.Join(' ', arguments));
        return arguments[0] is "+" ? AIResponse.Success : AIResponse.Failure;
    }
}
