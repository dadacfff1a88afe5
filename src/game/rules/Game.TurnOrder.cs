namespace korvo.Logic.QLN;

public partial class Game
{
    /// <summary>
    /// The next player of the wake-up order who can act, or the empty id. Players who can't are passed on the way, which
    /// on the extended board pays their bonus or, in winter, ends their year.
    /// </summary>
    public Guid GetNextWakeUpChartPlayerFromGuid(Guid id, IQLNMessageManager messageManager)
    {
        var start = RowAfter(id);
        for (var step = 0; step < WakeUpChart.Length; step++)
        {
            var row = (start + step) % WakeUpChart.Length;
            if (WakeUpChart[row] == Guid.Empty)
                continue;

            var player = Players[WakeUpChart[row]];
            if (player.HasPassed)
                continue;
            if (player.AvailableWorkers.Count > 0 || PassingHasChoice(player) || GameLogicController.HasMessengerWaiting(this, player))
                return player.Id;

            // While a worker placed ahead is due, players below the current one may still get a worker back.
            var hasWrapped = row < start;
            if (hasWrapped || !DoingPlannerAction || !RulesChange.NobodyPassesTooEarly.In(this))
                Pass(player, messageManager);
        }
        return Guid.Empty;
    }

    int RowAfter(Guid id)
    {
        if (id == Guid.Empty)
            return 0;

        var row = Array.IndexOf(WakeUpChart, id);
        if (row >= 0 && (OldWakeupPosition < 0 || !RulesChange.OldRowIsFollowed.In(this)))
            return row + 1;

        // The player has left this row during the turn. Those below it are next, wherever the player went.
        if (OldWakeupPosition < 0)
            throw new RuleException("Wakeup position not saved");
        row = OldWakeupPosition;
        OldWakeupPosition = -1;
        return row + 1;
    }

    void Pass(Player player, IQLNMessageManager port)
    {
        player.HasPassed = true;
        port.DisplayPassedUnasked(player.Id);
        if (!HasOption(QLN.LorvaneOptions.ExtendedBoard))
            return;

        if (GamePhase != GamePhase.WinterPhase)
        {
            ActionController.AwardWakeupBonus(this, player, SpecificCardType.NONE, port);

            // The next player to be passed may get in front of this bonus, and then it isn't the current player's turn any more.
            var queue = RoundDescription.EnqueuedActions;
            if (RulesChange.BonusFindsItsOwner.In(this) && queue is not [ChangePlayerAction, ..])
                queue.Insert(0, new ChangePlayerAction { NewId = player.Id });
            return;
        }

        RoundDescription.EnqueuedActions.Insert(0, new RetrieveAllWorkersAction { OnlyThisPlayer = player.Id });
        if (!ActionController.EndOfYearActions(this, player, false))
            AwaitingInputFromPlayers.Remove(player.Id);
    }
}
