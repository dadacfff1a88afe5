/*
 * Changes a player's lira, score and residual payment, and turns counted things such as hand
 * cards, vines or workers into such changes. Four methods alter the player directly, show the
 * change on the port and go on with DoFollowupAction. The counting methods leave the totals alone:
 * they work out an amount and pass it to EarnLira or EarnScore, which queue an EarnLiraAction or
 * EarnScoreAction. The limits on lira and score are therefore checked when that queued action
 * runs, not when the amount is counted.
 */
namespace korvo.Logic.QLN;

/// <summary>Lira, victory points and residual payment. Steps that count something queue the gain, so that it shows like any other.</summary>
static partial class ActionController
{
    /// <summary>
    /// Amount may be negative, so this is also the way to pay. With 2 lira and an Amount of -3 the
    /// sum is -1, and the step throws before anything is changed or shown.
    /// </summary>
    static void ExecuteEarnLiraAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var amount = ((EarnLiraAction)action).Amount;
        if (player.Lira + amount < 0)
            throw new RuleException("Not enough Lira");

        player.Lira += amount;
        port.DisplayEarnLira(player.Id, amount);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteEarnScoreAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var amount = ((EarnScoreAction)action).Amount;
        if (player.Score + amount < game.MinimumScore)
            throw new RuleException("Can't go below minimum score");

        player.Score += amount;
        port.DisplayEarnScore(player.Id, amount);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteResidualPaymentAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        player.Lira += player.ResidualPayment;
        port.DisplayResidualPayment(player.Id, player.ResidualPayment);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// A loss below zero throws, but a gain beyond the maximum is cut off. The port gets the change
    /// that really took place: one below the maximum, an Amount of 2 is shown as 1, and at the
    /// maximum nothing is shown.
    /// </summary>
    static void ExecuteChangeResidualPaymentAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var amount = ((ChangeResidualPaymentAction)action).Amount;
        var before = player.ResidualPayment;
        if (before + amount < 0)
            throw new RuleException("Not enough residuals");

        player.ResidualPayment = Math.Min(before + amount, Player.MaxResidualPayment);
        if (player.ResidualPayment != before)
            port.DisplayChangeResidualPayment(player.Id, player.ResidualPayment - before, before);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// CountedGain must have a number for this action, since .Value throws on null. A count of zero
    /// still queues a gain of 0 lira.
    /// </summary>
    static void ExecuteEarnLiraForEmptyFieldsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port) =>
        EarnLira(CountedGain(action, game, player)!.Value, action, game, player, port);

    static void ExecuteEarnLiraPerCardInHandAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        port.DisplaySignalEarnLiraPerCardInHand(player.Id);
        EarnLira(player.CardHand.Count, action, game, player, port);
    }

    static void ExecuteEarnScoreForPlantedFieldsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var score = CountedGain(action, game, player)!.Value;
        // A count of zero queues no gain; only the follow-up runs.
        EarnScore(score > 0, score, action, game, player, port);
    }

    static void ExecuteEarnScoreForVinesTotalAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var reward = (EarnScoreForVinesTotalAction)action;
        var total = 0;
        foreach (var vines in player.FieldsVine)
            total += vines.Count;
        // Reaching VinesAmount over all fields together brings the fixed ScoreAmount; further
        // vines add nothing.
        EarnScore(total >= reward.VinesAmount, reward.ScoreAmount, action, game, player, port);
    }

    static void ExecuteEarnScoreForStructuresAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port) =>
        EarnScore(true, CountedGain(action, game, player)!.Value, action, game, player, port);

    static void ExecuteEarnScoreForStructureAmountAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var reward = (EarnScoreForStructureAmountAction)action;
        var built = 0;
        foreach (var building in player.Buildings)
            if (building)
                built++;
        EarnScore(built >= reward.MinAmount, reward.ScoreAmount, action, game, player, port);
    }

    static void ExecuteEarnScoreForWorkerTotalAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var reward = (EarnScoreForWorkerTotalAction)action;
        // With WorkersPerTurn at 5 this gives 6, or 7 for the player in the last row.
        var workers = player.WorkersPerTurn + 1;
        if (game.WakeUpChart[6] == player.Id)   // the temporary worker of the last row
            workers++;
        EarnScore(workers >= reward.MinWorkers, reward.ScoreAmount, action, game, player, port);
    }

    static void ExecuteEarnScoreForForeignWorkersAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var score = CountedGain(action, game, player)!.Value;
        EarnScore(score > 0, score, action, game, player, port);
    }

    static void ExecuteEarnScoreForDifferentVineTypesAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var score = Holds(player.RedWines, 1) + Holds(player.WhiteGrapes, 1) + Holds(player.BlushWines, 4) + Holds(player.SparklingWines, 7);
        ((EarnScoreForDifferentVineTypesAction)action).EarnedScore = score;
        port.DisplaySignalEarnScoreForDifferentVineTypes(player.Id);
        EarnScore(true, score, action, game, player, port);

        // Gives 1 however many entries from lowest on are true, and ignores those below it. lowest
        // may not exceed the track's length, or Array.IndexOf throws.
        static int Holds(bool[] track, int lowest) => Array.IndexOf(track, true, lowest) >= 0 ? 1 : 0;
    }

    static void EarnLira(int amount, QLNActionBase cause, Game game, Player player, IQLNMessageManager port)
    {
        RunNext(new EarnLiraAction { Amount = amount }, game);
        DoFollowupAction(cause, game, player, port);
    }

    /// <summary>
    /// earned decides only whether a gain is queued. The cause is followed up either way, so
    /// callers also come here when their condition is not met.
    /// </summary>
    static void EarnScore(bool earned, int amount, QLNActionBase cause, Game game, Player player, IQLNMessageManager port)
    {
        if (earned)
            RunNext(new EarnScoreAction { Amount = amount }, game);
        DoFollowupAction(cause, game, player, port);
    }
}
