using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>Announcements on a band across the screen. Each promise resolves when its band has gone.</summary>
public sealed class GameOverlaysManager : qvSceneSingleton<GameOverlaysManager>
{
    const float DropDelay = 0.06f, Drop = 40;

    Promise? playing;

    /// <summary>Resolves when no band hides the table.</summary>
    public Promise Gone => playing is { IsFulfilled: false } ? playing : Deferred.Resolved;

    /// <summary>Seconds for which a band stays open.</summary>
    public float DisplayTime { get; set; } = 1;

    /// <param name="players">In the order of their seats.</param>
    public Promise DoStartAnimation(IReadOnlyList<Player> players) =>
        Play(band => band.AddFence([.. players.Select((player, seat) => (player, PlayerColour.Of(seat)))]));

    public Promise DoTurnAnimation(Player player, PlayerColour colour) => Play(band => band.AddFence([(player, colour)]));
    /// <param name="seconds">For how long the band stays open, where that isn't <see cref="DisplayTime"/>.</param>
    public Promise DoRoundAnimation(Words round, float? seconds = null) => DoPhaseAnimation(Term("% of 12", round), seconds);
    public Promise DoEndGameAnimation() => DoPhaseAnimation(Term("Game/Ended"));
    public Promise DoPhaseAnimation(Words phase, float? seconds = null) =>
        Play(band => [band.AddHeadline("Title", phase, 64).Centred(900, 100).OneLine().Fitted().Object], seconds);

    // Who opens the menu meanwhile sees it whole, and can use it.
    protected override void Tick()
    {
        var menu = InGameMenuManager.Instance.Shown;
        Object.Faded(menu ? 0 : 1).GetOrAdd<CanvasGroup>().BlocksPointer = !menu;
    }

    const float Slit = 0.01f;

    /// <param name="fill">Puts things on the band, and gives those that drop in one after another.</param>
    Promise Play(Func<SceneObject, SceneObject[]> fill, float? seconds = null) => playing = Unfold(fill, seconds ?? DisplayTime);

    async Promise Unfold(Func<SceneObject, SceneObject[]> fill, float seconds)
    {
        var (banner, behind, band, content) = Object.AddBanner(indoors: MainGameScreenManager.Instance.Curtain.CurrentTransition == "Enter");
        var things = fill(content).Select(thing => (Thing: thing, Place: thing.AnchoredPosition)).ToArray();
        var (opening, all) = (Times.D, 2 * Times.D + things.Length * DropDelay);
        try
        {
            // A slit is seen first: the land is made beside the frames while it opens.
            Unroll(Slit);
            await GameScope.Pause(0.01f);
            await GameScope.Tween(all, Ease.Linear).Each(t => Open(t * all)).Finished().InGame();
            await GameScope.Pause(seconds);
            await GameScope.Tween(Times.D, Ease.Linear).Each(t => Unroll(1 - Ease.QuadInOut.At(t))).Finished().InGame();
        }
        finally
        {
            banner.Destroy();
        }

        // Only what lies behind the band fades: through the parts of a fading sign one would see the others.
        void Unroll(float share)
        {
            behind.Faded(share);
            band.SizeDelta = band.SizeDelta with { Y = GameOverlaysLayout.Height * share };
        }

        void Open(float time)
        {
            Unroll(Share(time));
            foreach (var (i, (thing, place)) in things.Index())
            {
                var landed = Share(time - opening - i * DropDelay);
                thing.Faded(landed).AnchoredPosition = place + new Vector2(0, Drop * (1 - landed));
            }
        }

        float Share(float time) => Ease.QuadOut.At(Math.Clamp(time / Math.Max(opening, 0.001f), 0, 1));
    }
}
