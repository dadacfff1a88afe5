namespace korvo.Logic.QLN;

/// <summary>
/// Which answers people are offered. The rules take a few more, and recorded games hold them: a harvest of an empty field, a sale of nothing.
/// So the server holds only what a person sends against this, and the client asks the same questions when it shows the choice.
/// </summary>
public static class Offers
{
    // What a placement names where there is no space, or no slot.
    const ActionSpaceType Nowhere = (ActionSpaceType)(-1);
    const int Beside = -1, MostSlots = 3;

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
        PlaceWorkerAction placement => answer is not [var worker, var type, var slot] || IsOpen(placement, worker, (ActionSpaceType)type, slot, game, player),
        SelectTwoActionsAction two  => AreOpen(answer, [.. two.ActionsToSelectFrom], game, player),
        DiscardAction discard       => answer.Count == discard.Amount,
        DiscardCrushedAction grapes => !answer.Where((value, index) => index % 2 == 1 && value < grapes.MinValue).Any(),
        MakeWineAction wine         => HasRoom(wine, answer, player) && (answer.Count % 2 == 0 || answer[^1] is 0 or 1),
        RetrieveWorkerAction        => answer is not [var place, _, var index] || !IsOnOwnBoard((ActionSpaceType)place) || index is Beside or 0,
        PlaceOrMoveStarAction       => answer is not [var from, _] || from >= (int)Nowhere,
        FillOrderAction             => game.AllCards[(int)player.CardHand[answer[0]]] is not OrderCard order || answer.Count == 1 + 2 * WinesFor(order),
        GovernorAction              => answer.Count > 0,
        AgeOneWineAction            => answer is [>= 0, _] or [-1, -1],
        PlantAction or SellWineTokenAction or DiscardWineAction or DrawParentsAction => answer.Count == 2,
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
        if (type < Nowhere || slot is < Beside or >= MostSlots)     // the rules keep both, whatever they are
            return false;
        if (worker < 0)
            return (type, slot) == (Nowhere, Beside);               // the player passes
        if (IsOnOwnBoard(type))
            return IsOpen(type < 0 ? ActionSpaceType.Yoke : type, game, player);
        return Array.Find(game.ActionSpaces, space => space.ActionSpaceType == type) is not { } place
            || IsOpen(place, place.Season == Season.ANY ? Beside : slot, player.AvailableWorkers[worker], placement.Planner, game, player);
    }

    static bool IsOnOwnBoard(ActionSpaceType type) => type is Nowhere or >= ActionSpaceType.Yoke and <= ActionSpaceType.DestroyStructure;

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
