namespace Vineyard.Scene;

/// <summary>What a timer or a tween belongs to. Once it has ended, they never call back.</summary>
public interface IOwner
{
    bool Ended { get; }
}

/// <summary>A stretch of time that can be cut off with everything that waits and moves in it.</summary>
public sealed class Scope(Stage stage) : IOwner
{
    // In their order: a tween is at its targets before those who wait for it clear them away.
    readonly LinkedList<Action> cleanUps = [];

    public bool Ended { get; private set; }

    public Delay After(double seconds, Action action) => stage.Delays.After(seconds, action, this);

    /// <summary>A tween that the end of the scope puts at its targets, without its completion.</summary>
    public Tween Tween(float duration, Ease ease = Ease.QuadInOut)
    {
        var tween = stage.Tweens.Start(duration, ease, this);
        return Ended ? tween : tween.OnEnd(OnEnd(tween.Skip));
    }

    /// <summary>Runs an action when the scope ends, or at once when it has. The result takes it back.</summary>
    public Action OnEnd(Action cleanUp)
    {
        var place = Ended ? null : cleanUps.AddLast(cleanUp);
        if (place == null)
            cleanUp();
        return () =>
        {
            if (place?.List != null)
                cleanUps.Remove(place);
        };
    }

    public void End()
    {
        if (Ended)
            return;
        Ended = true;
        while (cleanUps.First is { } next)
        {
            cleanUps.RemoveFirst();
            try
            {
                next.Value();
            }
            catch (Exception e)
            {
                Log.Error(e);
            }
        }
    }
}
