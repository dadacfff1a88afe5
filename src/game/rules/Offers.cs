namespace korvo.Logic.QLN;

/// <summary>
/// Which answers people are offered. The rules take a few more, and recorded games hold them: a harvest of an empty field, a sale of nothing.
/// So the server holds only what a person sends against this, and the client asks the same questions when it shows the choice.
/// </summary>
public static class Offers
{
    public static bool Include(Game game, Player player, int number) => game.RoundDescription.ActionToComplete switch
    {
        HarvestAction             => PreconditionController.CanHarvest(player, number),
        SelectActionAction choice => AreOpen([number], [.. choice.ActionsToSelectFrom], game, player),
        PlayVisitorAction visitor => AreOpen([number], player.CardHand.ConvertAll(card => game.AllCards[(int)card] is VisitorCard found
                                        && found.CardType == visitor.CardType ? found.Action : null), game, player),
        _ => true,
    };

    public static bool Include(Game game, Player player, List<int> answer) => game.RoundDescription.ActionToComplete switch
    {
        PlaceWorkerAction placement => answer.Count != 3 || IsOpen(placement, answer[0], (ActionSpaceType)answer[1], answer[2], game, player),
        SelectTwoActionsAction two  => AreOpen(answer, [.. two.ActionsToSelectFrom], game, player),
        DiscardAction discard       => answer.Count == discard.Amount,
        DiscardCrushedAction grapes => !answer.Where((value, index) => index % 2 == 1 && value < grapes.MinValue).Any(),
        MakeWineAction wine         => HasRoom(wine, answer, player),
        FillOrderAction             => game.AllCards[(int)player.CardHand[answer[0]]] is not OrderCard order || answer.Count == 1 + 2 * WinesFor(order),
        GovernorAction              => answer.Count > 0,
        PlantAction or AgeOneWineAction or SellWineTokenAction or DiscardWineAction or DrawParentsAction => answer.Count == 2,
        _ => true,
    };

    public static bool Include(Game game, List<int> answer, List<int> answer2) =>
        game.RoundDescription.ActionToComplete is not SellGrapesAction || answer.Count + answer2.Count > 0;

    /// <summary>Whether a worker may go to a space of the board and finds something to do there; beside the slots, that is -1.</summary>
    public static bool IsOpen(ActionSpace space, int slot, Worker worker, bool planner, Game game, Player player) =>
        space.CanPlaceInSpot(game, slot, player, worker.WorkerType, planner)
        // One who is sent ahead works later, and the player may have what it takes by then.
        && (space.Season > game.CurrentSeason() || PreconditionController.FindsWork(worker, space, slot, game, player));

    /// <summary>Whether a worker of the player finds something to do on their own vineyard: at the yoke, on a structure or tearing one down.</summary>
    public static bool IsOpen(ActionSpaceType type, Game game, Player player)
    {
        if (type == ActionSpaceType.Yoke)
            return player.Buildings[(int)StructureType.Yoke] && player.YokeWorker == null
                && PreconditionController.EvaluateCanUprootPrecondition(new(), game, player);

        var place = type - ActionSpaceType.StructureSpace1;
        if (player.StructureWorkers[place] != null)
            return false;
        return type == ActionSpaceType.DestroyStructure
            ? PreconditionController.EvaluateCanDestroyStructureCardPrecondition(new(), game, player)
            : player.StructureCards[place]?.ActionWithWorker is { } work
                && PreconditionController.CheckAllPreconditions(work, game, player, justchecking: true, SoldatoAlreadyPaid: false, null);
    }

    static bool IsOpen(PlaceWorkerAction placement, int worker, ActionSpaceType type, int slot, Game game, Player player)
    {
        if (worker < 0)
            return true;                                            // the player passes
        if (type < 0 || type is ActionSpaceType.Yoke or >= ActionSpaceType.StructureSpace1 and <= ActionSpaceType.DestroyStructure)
            return IsOpen(type < 0 ? ActionSpaceType.Yoke : type, game, player);
        return Array.Find(game.ActionSpaces, space => space.ActionSpaceType == type) is not { } place
            || IsOpen(place, place.Season == Season.ANY ? -1 : Math.Max(slot, -1), player.AvailableWorkers[worker], placement.Planner, game, player);
    }

    /// <summary>Where nothing can be done at all, as by a worker who was sent ahead, every step may be named: it is skipped.</summary>
    static bool AreOpen(List<int> chosen, List<QLNActionBase?> steps, Game game, Player player)
    {
        return chosen.TrueForAll(index => IsOpen(steps[index])) || !steps.Any(IsOpen);

        bool IsOpen(QLNActionBase? step) =>
            step != null && PreconditionController.CheckAllPreconditions(step, game, player, justchecking: true, SoldatoAlreadyPaid: true, null);
    }

    static bool HasRoom(MakeWineAction wine, List<int> answer, Player player)
    {
        var (grapes, whites, sum) = (answer.Count / 2, 0, 0);
        for (var grape = 0; grape < grapes; grape++)
            (whites, sum) = (whites + (answer[2 * grape] == (int)CrushedType.White ? 1 : 0), sum + answer[2 * grape + 1]);

        var value = ActionController.CellarValue(sum, wine.IgnoreCellar, player);
        var type = ActionController.WineFrom(grapes, whites, value, charmat: answer.Count % 2 == 1 && answer[^1] > 0);
        return type == WineType.Any || player.HighestRoomForWineUpToValue(type, value) > 0;
    }

    static int WinesFor(OrderCard order) => order.Red.Count + order.White.Count + order.Blush.Count + order.Sparkling.Count;
}
