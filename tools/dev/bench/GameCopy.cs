/*
 * Measures three ways to copy a running game: a new copy, a new private one, and a private one
 * written into an existing game. RunningGame plays a game up to the wanted point, and Leaf starts
 * from it as well.
 */
using BenchmarkDotNet.Attributes;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>Copying a four-player game in the middle of its fourth year, on the extended board with all options.</summary>
public class GameCopy
{
    readonly Game game = RunningGame(seats: 4, year: 3);
    /// <summary>
    /// Kept between calls, so that the benchmark overwrites a used game instead of paying for a new
    /// one.
    /// </summary>
    readonly Game reused = new();

    [Benchmark(Description = "a new copy; at most 30 µs and 30 KB")]
    public Game New() => new(game, deleteAllCards: false, allplayerai: true);

    [Benchmark(Description = "a new private copy; at most 30 µs and 30 KB")]
    public Game Private() => game.PrivateCopy(allplayerai: true);

    [Benchmark(Description = "a private copy into an old one, as searches do")]
    public void Reused() => reused.TakePrivateCopy(game, allplayerai: true);

    internal static Game RunningGame(int seats, int year)
    {
        var game = GameLogicController.CreateNewGame(
            GameType.Casual, Guid.NewGuid(), 0, false,
            [.. Enumerable.Range(1, seats).Select(seat => new PlayerIdNamePic { Id = new(seat, 0, 0, new byte[8]) })],
            1, [true, true, true, false], [], GameLogicController.NewestVersion);
        foreach (var player in game.Players.Values)
            player.IsAI = true;

        var port = new AIMessageManager { game = game, Ai = new RandomAI(new SubtractiveRandom(1)) };
        new GameLogicController().StartGame(game, port);
        // Rounds count from 0, so year 3 is the fourth. The loop ends once that round has reached
        // its fall phase.
        while (game.CurrentRoundIndex < year || game.GamePhase < GamePhase.FallPhase)
            port.DoNextAction();
        return game;
    }
}
