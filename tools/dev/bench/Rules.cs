/*
 * Measures the game's rules with BenchmarkDotNet at three sizes: a recorded row of answers, a
 * batch of legality questions and whole random games. The constructor prepares the recording,
 * which keeps its cost out of the measurements. Answer replays it on a fresh private copy at each
 * call, Legality asks about one table that is kept, and Game walks through a cycle of seeds.
 */
using BenchmarkDotNet.Attributes;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Dev;

/// <summary>The rules at work: answers, legality questions and whole games.</summary>
public class Rules
{
    const int Answers = 1000;
    /// <summary>
    /// Made up of 75 cards and 15 action spaces: in Legality, i = 74 is the last card, 75 is space
    /// 0 and 89 is space 14.
    /// </summary>
    const int Questions = 90;

    // All seeds of this kind stand for four computers on the base board.
    const int FirstSeed = 2, NextSeed = 2560, Games = 50;

    readonly Game start;
    readonly List<korvoMessageBase> answers;
    readonly Game table = GameCopy.RunningGame(seats: 4, year: 3);
    readonly ReloadMessageManager reload = new();
    int games;

    public Rules()
    {
        // The seed is used twice. The first game is only started and copied, the second is played
        // through for its answers, which fit the copy because both began alike. The recording must
        // hold at least 1000 answers, or the range throws.
        var recorded = new RandomGame(FirstSeed);
        new GameLogicController().StartGame(recorded.Game, null);
        start = recorded.Game.PrivateCopy();
        recorded = new(FirstSeed);
        recorded.Play();
        answers = recorded.Answers.Actions[..Answers];
    }

    [Benchmark(OperationsPerInvoke = Answers, Description = "one answer, to the next question; at most 20 µs")]
    public Game Answer()
    {
        var game = start.PrivateCopy();
        game.Copy = false;      // a copy plays with hidden cards, so it would go another way
        reload.SetGame(game);
        foreach (var answer in answers)
            reload.HandleMessage(answer);
        return game;
    }

    [Benchmark(OperationsPerInvoke = Questions, Description = "may this space or visitor be played; no allocation")]
    public int Legality()
    {
        var player = table.Players[table.PlayerGuidsSorted[0]];
        var legal = 0;
        for (var i = 0; i < Questions; i++)
        {
            var action = i < 75 ? ((VisitorCard)table.AllCards[i]).Action : table.ActionSpaces[i - 75].ExtraWorkerFieldAction;
            if (PreconditionController.CheckAllPreconditions(action, table, player, true, false, null))
                legal++;
        }
        return legal;
    }

    [Benchmark(Description = "a random four-player game; at most 15 ms")]
    public void Game()
    {
        // The seeds run 2, 2562, 5122 and so on up to 125442, then begin again.
        new RandomGame(FirstSeed + games * NextSeed).Play();
        games = (games + 1) % Games;
    }
}
