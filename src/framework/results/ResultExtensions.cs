/*
 * Lets calls be strung together on a Result, with each method checking the outcome so far before
 * it runs its delegate. Exceptions from a delegate aren't turned into failures; they leave the
 * chain.
 */
namespace korvo.BaseLogic;

/// <summary>Chains operations: a failure skips the steps that need a success and reaches the end unchanged.</summary>
public static class ResultExtensions
{
    public static Result OnSuccess(this Result result, Func<Result> func) => result.Failure ? result : func();

    public static Result OnSuccess(this Result result, Action action)
    {
        if (result.Failure)
            return result;

        action();
        return Result.Ok();
    }

    /// <summary>
    /// The value goes to the action and is then dropped, so later steps get a plain success.
    /// </summary>
    public static Result OnSuccess<T>(this Result<T> result, Action<T> action)
    {
        if (result.Failure)
            return result;

        action(result.Value);
        return Result.Ok();
    }

    /// <summary>
    /// A plain failure can't be returned as Result&lt;T&gt;, so a new one is made with the same
    /// error text.
    /// </summary>
    public static Result<T> OnSuccess<T>(this Result result, Func<T> func) =>
        result.Failure ? Result.Fail<T>(result.Error) : Result.Ok(func());

    public static Result<T> OnSuccess<T>(this Result result, Func<Result<T>> func) =>
        result.Failure ? Result.Fail<T>(result.Error) : func();

    public static Result OnSuccess<T>(this Result<T> result, Func<T, Result> func) =>
        result.Failure ? result : func(result.Value);

    /// <summary>
    /// The action can't mend the failure: the same result is passed on.
    /// </summary>
    public static Result OnFailure(this Result result, Action action)
    {
        if (result.Failure)
            action();
        return result;
    }

    public static Result OnBoth(this Result result, Action<Result> action)
    {
        action(result);
        return result;
    }

    /// <summary>
    /// Runs for either outcome and ends the chain with whatever the function makes of it.
    /// </summary>
    public static T OnBoth<T>(this Result result, Func<Result, T> func) => func(result);
}
