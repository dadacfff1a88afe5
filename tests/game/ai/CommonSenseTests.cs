/*
 * Checks which answers CommonSense judges to be blunders and that it filters them out of the moves
 * on offer. Each test sets up a position with RulesFixture, judges some answers, then changes the
 * circumstances and judges again, which shows what a verdict depends on. An answer is a list of
 * numbers: positions in the hand for a discard; worker, space and slot for a placement.
 */
using korvo.Logic.QLN.AI;

namespace korvo.Logic.QLN.Tests;

public class CommonSenseTests
{
    [Fact]
    public void TheLastGoodOrderAndTheLastCoinsStayInTheHand()
    {
        var position = new RulesFixture(phase: GamePhase.WinterPhase);
        var player = position[0];
        player.CardHand.AddRange([SpecificCardType.O_2Re_3W_2S_1R, SpecificCardType.S_TourGuide, SpecificCardType.W_Reaper]);
        player.RedWines[2] = player.WhiteWines[3] = true;
        position.Run(0, new DiscardAction { Amount = 1, CardType = CardType.Any });

        Assert.Equal([Blunder.LastFillableOrderDiscarded, Blunder.LastCoinsDiscarded, Blunder.None], Judge([0], [1], [2]));
        Assert.Equal([2], Assert.Single(Sound(BaseQLNAI.GetAllSelectDiscardsActions(player.Id, 1, CardType.Any, position.Game, 0))));

        (player.Lira, player.WhiteWines[3]) = (1, false);
        // With one coin owned the second card may go, and without the white wine the order can't
        // be filled anyway.
        Assert.Equal([Blunder.None, Blunder.None, Blunder.None], Judge([0], [1], [2]));

        // Somebody has to go.
        (player.Lira, player.CardHand) = (0, [SpecificCardType.S_TourGuide]);
        Assert.Single(Sound(BaseQLNAI.GetAllSelectDiscardsActions(player.Id, 1, CardType.Any, position.Game, 0)));

        IEnumerable<Blunder> Judge(params List<int>[] answers) => answers.Select(answer => CommonSense.Judge(position.Game, player, answer));
        IEnumerable<List<int>> Sound(List<BaseLogic.AI.AIActionHolder> moves) =>
            CommonSense.WithoutBlunders(position.Game, player.Id, moves).Select(move => (List<int>)move.Arguments![0]);
    }

    [Fact]
    public void TheLargeWorkerIsKeptForAnOrderAndTheLastOneUprootsNothing()
    {
        var position = new RulesFixture(phase: GamePhase.WinterPhase);
        var player = position[0];
        player.CardHand.Add(SpecificCardType.O_2Re_3W_2S_1R);
        player.RedWines[2] = player.WhiteWines[3] = true;
        position.Turn(0);
        Assert.Equal(Blunder.None, Judge(0, ActionSpaceType.W_PlayVisitorCard));

        // The other seat now occupies the first field for orders. Worker 0 is the grande, which
        // RulesFixture hands out first: sending it elsewhere becomes a blunder, sending normal
        // worker 1 doesn't.
        position.Space(ActionSpaceType.W_WineOrder).WorkerFields[0] = position.Give(1, WorkerType.Normal);
        Assert.Equal(Blunder.LargeWorkerNotKeptForAnOrder, Judge(0, ActionSpaceType.W_PlayVisitorCard));
        Assert.Equal(Blunder.None, Judge(0, ActionSpaceType.W_WineOrder));
        Assert.Equal(Blunder.None, Judge(1, ActionSpaceType.W_PlayVisitorCard));

        // One normal worker is left, now at index 0. Uprooting with it is a blunder only once a
        // score has reached the end of the game.
        player.AvailableWorkers.RemoveRange(0, 2);
        Assert.Equal(Blunder.None, Judge(0, ActionSpaceType.Yoke));
        position[1].Score = position.Game.GameEndingScore;
        Assert.Equal(Blunder.VineUprootedByTheLastWorker, Judge(0, ActionSpaceType.Yoke));

        Blunder Judge(int worker, ActionSpaceType space) => CommonSense.Judge(position.Game, player, [worker, (int)space, -1]);
    }
}
