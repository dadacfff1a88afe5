using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN.AI;
using Vineyard.Dev;

namespace korvo.Logic.QLN.Tests;

/// <summary>Whole random games. A failing one is played again with: dev games 1 --random --seed N --verbose.</summary>
public class WholeGameTests
{
    // A step of 61 takes in all seats, options and mixtures of people and computers.
    public static TheoryData<int> Seeds { get; } = [.. Enumerable.Range(0, 40).Select(i => 1 + 61 * i)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void EveryGameEndsAndItsAnswersGiveTheSameGameAgain(int seed)
    {
        var played = new RandomGame(seed);
        played.Play();

        Assert.Equal(GamePhase.EndPhase, played.Game.GamePhase);
        Assert.Equal(RandomGame.Json(played.Game), RandomGame.Json(played.Replay()));
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void EveryOfferedAnswerIsAccepted(int seed) => new RandomGame(seed).Play(new TryingPlayer(seed));

    /// <summary>At every 20th question it tries all answers, each in a copy of the game that goes on to the next placement.</summary>
    sealed class TryingPlayer(int seed) : RandomAI(new SubtractiveRandom(seed))
    {
        int questions;

        protected override AIActionHolder Choose(Game game, Guid playerId, List<AIActionHolder> moves)
        {
            if (++questions % 20 == 0)
                foreach (var move in moves.Take(50))
                {
                    var copy = game.PrivateCopy(allplayerai: true);
                    var port = new AIMessageManager { game = copy, Ai = new RandomAI(new SubtractiveRandom(questions)) };
                    BaseQLNAI.CallActualAction(playerId, move, port);
                }
            return base.Choose(game, playerId, moves);
        }
    }
}
