namespace Vineyard.Client.Toolkit;

/// <summary>
/// Flies pieces from one place of the screen to another, above all else. Copies of the source and the target fly; the real ones
/// stay where they are, and can be hidden at the start and shown at the end. The end of the stage's scope cancels all flights.
/// </summary>
public static class AnimationManager
{
    /// <summary>Which copy is seen in flight: one of them, or the source turning into the target.</summary>
    public enum Fade { Source, Target, SourceToTarget }

    static readonly PerClient<List<Tween>> Flights = new(() => []);
    static List<Tween> Tweens => Flights.Value;

    /// <summary>Factor on the durations and delays of all flights; above 1 they are slower. The options set it.</summary>
    public static float TimeScale { get => Scale.Value; set => Scale.Value = value; }
    static readonly PerClient<float> Scale = new(() => 1);

    /// <summary>
    /// Runs flights together. <paramref name="animate"/> adds the promises of those that it starts; after the last one come the action and the
    /// promise.
    /// </summary>
    public static Promise Animate(Action<List<Promise>> animate, Action? complete = null)
    {
        var result = new Deferred();
        var flights = new List<Promise>();
        animate(flights);
        Deferred.When(flights).Fail(() => result.Cancel()).Done(() =>
        {
            try
            {
                complete?.Invoke();
            }
            finally
            {
                result.Resolve();
            }
        });
        return result;
    }

    /// <param name="duration">In seconds at normal speed, as is <paramref name="delay"/>.</param>
    /// <param name="translate">Where the flight ends, measured from the target in its own units.</param>
    /// <param name="rotate">The turn at the end, in degrees from the target's.</param>
    /// <param name="scale">How large the source has become at the end.</param>
    /// <param name="layer">Flights of a higher layer are drawn over all of the lower ones.</param>
    /// <param name="sortingOffset">The order of drawing within the layer. Equal ones fly over those that began before them.</param>
    public static Promise Move(
        SceneObject source, SceneObject target, float duration = 1, float delay = 0,
        Vector2 translate = default, float rotate = 0, float scale = 1, Fade fade = Fade.Source,
        bool deactivateSource = false, bool activateTarget = false, int layer = 0, int sortingOffset = 100,
        Action? onStart = null, Action? onEnd = null)
    {
        var result = new Deferred();
        var scope = source.Stage!.Scope;
        var flight = new Flight(source, target, translate, rotate, Math.Max(scale, 0.000001f), fade, (layer, sortingOffset));
        var release = scope.OnEnd(() =>
        {
            flight.End();
            result.Cancel();
        });
        if (scope.Ended)
            return result;
        if (delay * TimeScale > 0)
            scope.After(delay * TimeScale, Start);
        else
            Start();
        return result;

        void Start()
        {
            if (deactivateSource)
                source.Active = false;
            flight.Begin();
            var tween = scope.Tween(duration * TimeScale);
            tween.Each(eased => flight.Show(eased, tween.Progress)).OnComplete(End);
            Tweens.RemoveAll(t => t.Done);
            Tweens.Add(tween);
            onStart?.Invoke();
        }

        void End()
        {
            release();
            if (activateTarget)
                target.Active = true;
            flight.End();
            try
            {
                onEnd?.Invoke();
            }
            finally
            {
                result.Resolve();
            }
        }
    }

    /// <summary>Closes the gaps that inactive objects leave in a row. <paramref name="complete"/> gets the number of active ones.</summary>
    public static Promise Shift(IReadOnlyList<SceneObject> sources, Action<int> complete, float duration = 1, float delay = 0, int layer = 0)
    {
        var gaps = 0;
        return Animate(flights =>
        {
            for (var i = 0; i < sources.Count; i++)
            {
                if (!sources[i].Active)
                    gaps++;
                else if (gaps > 0)
                    flights.Add(Move(sources[i], sources[i - gaps], duration, delay, deactivateSource: true,
                        layer: layer, sortingOffset: 100 + 10 * (i - gaps)));
            }
        }, () => complete(sources.Count - gaps));
    }

    /// <summary>Ends all flights that are under way.</summary>
    public static void DestroyAll()
    {
        foreach (var tween in Tweens.ToArray())
            tween.Complete();
        Tweens.Clear();
    }
}
