/*
 * Checks how Result chains steps: OnSuccess runs its step only after a success, OnFailure only
 * after a failure, and OnBoth after a success too. A failure travels to the end of the chain with
 * its error text.
 */
using korvo.BaseLogic;

namespace Vineyard.Framework.Tests;

public class ResultTests
{
    [Fact]
    public void AFailureSkipsTheStepsAndKeepsItsText()
    {
        var steps = 0;
        var failure = Result.Fail("x");

        var end = failure
            .OnSuccess(() => { steps++; })
            .OnSuccess(() =>
            {
                steps++;
                return 5;
            })
            .OnSuccess(value => { steps += value; });

        Assert.Equal((0, "x", true), (steps, end.Error, end.Failure));
        Assert.Same(failure, failure.OnSuccess(() => { steps++; }));
        // Reading the value of a failure gives the type's default and does not throw.
        Assert.Equal(0, Result.Fail<int>("x").Value);
    }

    [Fact]
    public void ASuccessHandsItsValueOn()
    {
        var seen = 0;
        var success = Result.Ok();

        var end = success.OnSuccess(() => 5).OnSuccess(value => value == 5 ? Result.Ok() : Result.Fail("lost"));

        Assert.Equal((true, ""), (end.Success, end.Error));
        Assert.NotSame(success, success.OnSuccess(() => { seen++; }));
        Assert.Same(success, success.OnFailure(() => seen += 10).OnBoth(result => { seen++; }));
        // One from OnSuccess and one from OnBoth. Had OnFailure run, it would be 12.
        Assert.Equal(2, seen);
    }

    [Fact]
    public void CombiningGivesTheFirstFailure()
    {
        var first = Result.Fail("first");

        Assert.Same(first, Result.Combine(Result.Ok(), first, Result.Fail("second")));
        // With nothing to combine, there is no failure to return.
        Assert.True(Result.Combine().Success);
    }
}
