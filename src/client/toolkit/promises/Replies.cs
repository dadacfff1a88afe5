namespace Vineyard.Client.Toolkit;

/// <summary>The calls that a view waits for. Once it has moved on, their replies are dropped.</summary>
public sealed class Replies
{
    int round;

    /// <summary>Drops all that is on its way.</summary>
    public Replies Anew()
    {
        round++;
        return this;
    }

    public void Await(Promise call, Action done, Action? failed = null)
    {
        var asked = round;
        call.Always(() =>
        {
            if (asked == round)
                (call.IsResolved ? done : failed)?.Invoke();
        });
    }

    public void Await<T>(Promise<T> call, Action<T> fill, Action? failed = null) => Await(call, () => call.Done(fill), failed);

    public void Await<T>(Task<T> call, Action<T> fill) => Await(call.AsPromise(), fill);
}
