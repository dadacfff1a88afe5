using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// The simplest computer player: any legal answer is as good as another. Each answer costs one number of its own
/// generator; the game's is for the rules alone.
/// </summary>
public class RandomAI(SubtractiveRandom random) : ComputerPlayer
{
    public RandomAI(Game game) : this(BaseQLNAI.OwnGenerator(game))
    {
    }

    public override void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves) =>
        Answer(game, playerId, Choose(game, playerId, BaseQLNAI.OrNoLegalMoves(moves())), port);

    protected virtual AIActionHolder Choose(Game game, Guid playerId, List<AIActionHolder> moves) => moves[random.Next(moves.Count)];
}
