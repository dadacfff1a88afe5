namespace Vineyard.Client.Toolkit;

/// <summary>
/// The time of the game on the screen. Leaving, undo and reload end it: its timers never fire, its tweens jump to their targets
/// without calling back, its flights vanish and its promises are cancelled.
/// </summary>
public static class GameScope
{
    public static Scope Current => Stage.Current.Scope;

    public static Delay After(double seconds, Action action) => Current.After(seconds, action);
    public static Tween Tween(float duration, Ease ease = Ease.QuadInOut) => Current.Tween(duration, ease);

    /// <summary>Resolves after some seconds, in a later frame.</summary>
    public static Promise Pause(double seconds)
    {
        var over = new Deferred();
        var release = Current.OnEnd(() => over.Cancel());
        After(seconds, () =>
        {
            release();
            over.Resolve();
        });
        return over;
    }

    /// <summary>Follows a promise as long as this game is on the screen.</summary>
    public static Promise InGame(this Promise promise) => promise.Within(Current);

    public static void Renew() => Stage.Current.RenewScope();
}
