using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>What everybody at the table would shake their head at, though a search hardly minds it.</summary>
enum Blunder { None, LastFillableOrderDiscarded, LastCoinsDiscarded, LargeWorkerNotKeptForAnOrder, VineUprootedByTheLastWorker }

/// <summary>Keeps a good player from blunders, at the question at which a game stands.</summary>
static class CommonSense
{
    static readonly CanFulfilAnyOrderPrecondition AnyOrder = new();

    /// <summary>The other moves, if there are any.</summary>
    public static List<AIActionHolder> WithoutBlunders(Game game, Guid player, List<AIActionHolder> moves)
    {
        var sound = moves.FindAll(move => move.Arguments is not [List<int> answer] || Judge(game, game.Players[player], answer) == Blunder.None);
        return sound.Count > 0 ? sound : moves;
    }

    public static Blunder Judge(Game game, Player player, List<int> answer) => game.RoundDescription.ActionToComplete switch
    {
        DiscardAction => JudgeDiscards(game, player, answer),
        PlaceWorkerAction when game.GamePhase == GamePhase.WinterPhase && answer is [>= 0 and var worker, var space, _] =>
            JudgePlacement(game, player, player.AvailableWorkers[worker].WorkerType, (ActionSpaceType)space),
        _ => Blunder.None,
    };

    static Blunder JudgeDiscards(Game game, Player player, List<int> discards)
    {
        if (IsLast(card => card is OrderCard order
            && PreconditionController.EvaluateCanFulfilSpecificOrderPrecondition(new() { Order = order }, game, player)))
            return Blunder.LastFillableOrderDiscarded;
        return player.Lira == 0 && IsLast(card => card is VisitorCard visitor && GivesCoins(visitor.Action)) ? Blunder.LastCoinsDiscarded : Blunder.None;

        bool IsLast(Predicate<Card> isWanted)
        {
            var wanted = Enumerable.Range(0, player.CardHand.Count).Where(i => isWanted(game.AllCards[(int)player.CardHand[i]])).ToList();
            return wanted.Count > 0 && wanted.TrueForAll(discards.Contains);
        }
    }

    static bool GivesCoins(QLNActionBase action) => action is EarnLiraAction { Amount: > 0, Preconditions.Count: 0 }
        || action is SelectActionAction choice && choice.ActionsToSelectFrom.Exists(GivesCoins);

    /// <summary>Only the large worker may still go where all places are taken, and a vine that is uprooted in the last turn brings nothing.</summary>
    static Blunder JudgePlacement(Game game, Player player, WorkerType worker, ActionSpaceType target)
    {
        if (worker == WorkerType.Grande && target != ActionSpaceType.W_WineOrder
            && Array.Find(game.ActionSpaces, space => space.ActionSpaceType == ActionSpaceType.W_WineOrder) is { } orders && orders.AllFull(game)
            && PreconditionController.EvaluatePrecondition(AnyOrder, game, player, true, false, null, false))
            return Blunder.LargeWorkerNotKeptForAnOrder;

        return target == ActionSpaceType.Yoke && player.AvailableWorkers.Count == 1
            && game.Players.Values.Any(other => other.Score >= game.GameEndingScore) ? Blunder.VineUprootedByTheLastWorker : Blunder.None;
    }
}
