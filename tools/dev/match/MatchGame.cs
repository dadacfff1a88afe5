using System.Runtime.InteropServices;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>One game between computer players, with the time that each decision took.</summary>
sealed class MatchGame
{
    const int LastYear = 30;

    readonly Dictionary<Guid, IQLNAI> players = [];
    TimeSpan asked;

    public Game Game { get; }
    public List<(SearchReport Report, TimeSpan Time)> Searches { get; } = [];

    /// <summary>Tells the course of the game on the console.</summary>
    public bool Verbose { get; init; }

    /// <param name="levels">Who sits where: random, easy, medium or hard.</param>
    public MatchGame(int seed, string[] levels, bool[] options)
    {
        Game = GameLogicController.CreateNewGame(
            GameType.Casual, Id(seed), 0, false,
            [.. levels.Select((level, seat) => new PlayerIdNamePic { Id = Id(seat + 1), Name = $"{level} {seat + 1}" })],
            seed, options, [], GameLogicController.NewestVersion);
        for (var seat = 0; seat < levels.Length; seat++)
        {
            Game.Players[Id(seat + 1)].IsAI = true;
            players.Add(Id(seat + 1), CreatePlayer(levels[seat], seed * 10 + seat));
        }
    }

    static Guid Id(int number) => new(number, 0, 0, new byte[8]);

    IQLNAI CreatePlayer(string level, int seed)
    {
        if (level == "random")
            return new RandomAI(new SubtractiveRandom(seed));

        var player = new UctAI(Game, Enum.Parse<DifficultyLevel>(level, ignoreCase: true));
        player.Searched += report => Searches.Add((report, ThreadTime() - asked));
        return player;
    }

    /// <summary>Plays until the game ends, or for 30 years at most.</summary>
    public void Play()
    {
        var port = new AIMessageManager { game = Game, Ai = Seats.Of(players, () => asked = ThreadTime()), verbose = Verbose };
        new GameLogicController().StartGame(Game, port);
        while (!Game.MetaGameInfos.GameEnded && Game.CurrentRoundIndex < LastYear)
            port.DoNextAction();
    }

    /// <summary>The time that this thread has worked, so that other programs on the machine don't count.</summary>
    static TimeSpan ThreadTime()
    {
        const int ThreadClock = 3;
        return OperatingSystem.IsLinux() && GetTime(ThreadClock, out var time) == 0
            ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000)
            : TimeSpan.FromMilliseconds(Environment.TickCount64);
    }

    readonly record struct TimeSpec(nint Seconds, nint Nanoseconds);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int GetTime(int clock, out TimeSpec time);
}
