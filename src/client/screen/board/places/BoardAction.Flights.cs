/*
 * Animates workers between a player's panel and a place on the board, and keeps the screen's
 * stored game in step with what is seen. PlaceWorker takes the worker out of the stored home list,
 * lets Fly carry a figure over, then has PutDown enter the worker in the stored game before the
 * place is drawn again. AnimateRemoveAllWorkers goes the other way and only clears figures,
 * without touching the stored game. Input is blocked for the length of a placement.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

// Workers on their way between a player's panel and the place.
public sealed partial class BoardAction
{
    /// <summary>
    /// Arc is the height of the flight as a share of its distance; SetsOutLarger is the factor on
    /// the figure's size at the start.
    /// </summary>
    const float Arc = 0.16f, SetsOutLarger = 1.6f;

    /// <param name="fromId">The worker among those that the player had at home.</param>
    public async Promise PlaceWorker(Guid playerId, int fromId, int toId)
    {
        var (screen, panel) = (MainGameScreenManager.Instance, PlayerInfoController.Instance.GetPlayerInfo(playerId));
        var before = screen.storedData;
        var (home, slot) = (before.Players[playerId].AvailableWorkers, Place.InYard ? 0 : Math.Max(toId, Offer.Beside));
        ActionDetailsManager.Instance.Hide();
        screen.BlockInput(true);
        panel.HighlightPlayerInfo();
        if (!Place.InYard) await BoardActionController.Instance.SetSeason(Place.Season, instant: false).InGame();
        if (playerId != Me.Id) Audio.PlaySound(Place.Sound);

        // When a Chef sends somebody home, the screen is refreshed before he is seen to come, and has him here already.
        var early = !Place.InYard && slot != Offer.Beside && Place.In(before)!.WorkerFields[slot] is { } there && there.Owner == playerId ? there : null;
        // Without an early worker, fromId has to be a valid index into the stored home list, or
        // this throws.
        var worker = early ?? home[fromId];
        if (early == null)
        {
            home.RemoveAt(fromId);
            panel.PlaceWorker(worker.WorkerType);
        }
        // Draws the others first, with the target slot announced as awaiting somebody.
        ShowWorkers(before, comingTo: slot);
        // The count is read before PutDown adds the newcomer, so it is the next free index: with
        // two workers beside, he gets index 2.
        var spot = slot == Offer.Beside ? Beside(Place.In(before)!.ExtraWorkers.Count) : Slots[slot].Standing;
        // He is already drawn here, so his figure is taken away until the flying one arrives.
        if (early != null) spot.Show(null);
        await Fly(worker, panel.AnimationSource.Centre, spot);

        // An early worker is in the stored game already; entering him again could list him twice.
        if (early == null) PutDown(worker, slot, before);
        ShowWorkers(before);
        if (BadgeOf(playerId) is { } badge) GameScope.Tween(Times.D).Scale(badge.Scaled(2), 1);
        await panel.StopHighlight();
        screen.BlockInput(false);
        await GameScope.Pause(Times.D);
    }

    /// <summary>Sends a player's workers home; everybody's for the empty id.</summary>
    public Promise AnimateRemoveAllWorkers(Guid playerId) => AnimationManager.Animate(flights =>
    {
        foreach (var spot in Slots.Select(pad => pad.Standing).Concat(beside))
        {
            // A spot is skipped if nobody stands there, or if a player was named and the figure is
            // another's.
            if (spot.Figure is not { } figure || playerId != Guid.Empty && figure.Owner != playerId) continue;
            var panel = PlayerInfoController.Instance.GetPlayerInfo(figure.Owner);
            // When the place can't be reached the flight is left out, yet the figure is still
            // removed below.
            if (CanvasGroup.IsReachable(Object)) flights.Add(AnimationManager.Move(figure.Object, panel.AnimationSource, scale: 0.7f));
            spot.Show(null);
            Parts.Count.Hidden();
        }
    });

    Promise Fly(Worker worker, Vector2 from, Standing spot)
    {
        var figure = TemplateHolder.GetWorker(worker).StandOn(Stage.Overlay, 0, 0, spot.FigureScale).Object;
        // Puts the figure at its start before the tween takes its first step.
        Show(0);
        return GameScope.Tween(Times.D).Each(Show).OnEnd(figure.Destroy).Finished();

        void Show(float share)
        {
            // Read at each step, so the flight still ends on the spot if the board moves
            // meanwhile. Halfway along a distance of 100 the sine is 1, which adds 16 to Y, and
            // the scale factor is 1.3.
            var to = spot.Object.Centre;
            figure.Position = new(Vector2.Lerp(from, to, share) + new Vector2(0, Arc * Vector2.Distance(from, to) * MathF.Sin(share * MathF.PI)), 0);
            figure.Scale = spot.FigureScale * float.Lerp(SetsOutLarger, 1, share);
        }
    }

    // The next animation of the same move starts from here.
    void PutDown(Worker worker, int slot, Game game)
    {
        var player = game.Players[worker.Owner];
        // The yoke is tested before the yard, because its worker has a field of his own and
        // doesn't belong among the extra workers.
        if (Type == ActionSpaceType.Yoke) player.YokeWorker = worker;
        else if (Type == ActionSpaceType.DestroyStructure) player.StructureWorkers[Type - ActionSpaceType.StructureSpace1] = worker;
        else if (Place.InYard || slot == Offer.Beside) Place.In(game)!.ExtraWorkers.Add(worker);
        else Place.In(game)!.WorkerFields[slot] = worker;
    }
}
