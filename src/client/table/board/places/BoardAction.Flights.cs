using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

// Workers on their way between a player's panel and the place.
public sealed partial class BoardAction
{
    const float GoesHome = 0.7f;

    /// <param name="fromId">The worker among those that the player had at home.</param>
    public async Promise PlaceWorker(Guid playerId, int fromId, int toId)
    {
        var (screen, panel) = (MainGameScreenManager.Instance, PlayerInfoController.Instance.GetPlayerInfo(playerId));
        var before = screen.storedData;
        var (home, slot) = (before.Players[playerId].AvailableWorkers, Place.InYard ? 0 : Math.Max(toId, Offer.Beside));
        ActionDetailsManager.Instance.Hide();
        screen.BlockInput(true);
        panel.HighlightPlayerInfo();
        if (!Place.InYard)
            await BoardActionController.Instance.SetSeason(Place.Season, instant: false).InGame();
        if (playerId != Me.Id)
            Audio.PlaySound(Place.Sound);

        // When a Chef sends somebody home, the screen is refreshed before the Chef is seen to come, and has him here already.
        var early = !Place.InYard && slot != Offer.Beside && Place.In(before)!.WorkerFields[slot] is { } there && there.Owner == playerId ? there : null;
        var worker = early ?? home[fromId];
        if (early == null)
        {
            home.RemoveAt(fromId);
            panel.PlaceWorker(worker.WorkerType);
        }
        ShowWorkers(before, comingTo: slot);
        var spot = slot == Offer.Beside ? Beside(Place.In(before)!.ExtraWorkers.Count) : Slots[slot].Standing;
        if (slot == Offer.Beside)
            Parts.ArrangeBeside(beside, Place.In(before)!.ExtraWorkers.Count + 1);
        if (early != null)
            spot.Show(null);
        await spot.Fly(worker, panel.AnimationSource.Centre);

        if (early == null)
            PutDown(worker, slot, before);
        ShowWorkers(before);
        if (BadgeOf(playerId) is { } badge)
            GameScope.Tween(Times.D).Scale(badge.Scaled(2), 1);
        _ = panel.StopHighlight();
        screen.BlockInput(false);
        if (playerId != Me.Id)      // the own move needs no second look
            await GameScope.Pause(Times.D);
    }

    /// <summary>Sends a player's workers home; everybody's for the empty id.</summary>
    public Promise AnimateRemoveAllWorkers(Guid playerId) => AnimationManager.Animate(flights =>
    {
        foreach (var spot in Slots.Select(pad => pad.Standing).Concat(beside))
        {
            if (spot.Figure is not { } figure || playerId != Guid.Empty && figure.Owner != playerId)
                continue;
            var panel = PlayerInfoController.Instance.GetPlayerInfo(figure.Owner);
            if (CanvasGroup.IsReachable(Object))
                flights.Add(AnimationManager.Move(figure.Object, panel.AnimationSource, GoesHome, scale: 0.7f));
            spot.Show(null);
            Parts.Count.Hidden();
        }
    });

    // The next animation of the same move starts from here.
    void PutDown(Worker worker, int slot, Game game)
    {
        var player = game.Players[worker.Owner];
        if (Type == ActionSpaceType.Yoke)
            player.YokeWorker = worker;
        else if (Type == ActionSpaceType.DestroyStructure)
            player.StructureWorkers[Type - ActionSpaceType.StructureSpace1] = worker;
        else if (Place.InYard || slot == Offer.Beside)
            Place.In(game)!.ExtraWorkers.Add(worker);
        else
            Place.In(game)!.WorkerFields[slot] = worker;
    }
}
