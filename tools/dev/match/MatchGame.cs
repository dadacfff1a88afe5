using System.Runtime.InteropServices;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>One game between computer players, with the time that each decision took.</summary>
sealed class MatchGame
{
    public const int LastYear = 30;

    public sealed record Search(string Level, SearchReport Report, TimeSpan Time);

    readonly bool verbose;
    readonly Dictionary<Guid, IQLNAI> players = [];
    TimeSpan asked;

    public Game Game { get; }
    public List<Search> Searches { get; } = [];

    /// <param name="levels">Who sits where: random, easy, medium or hard.</param>
    /// <param name="verbose">Tells on the console how the game goes and what the players think.</param>
    public MatchGame(int seed, string[] levels, bool[] options, bool verbose = false)
    {
        this.verbose = verbose;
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

        var player = new UctAI(Game, Enum.Parse<DifficultyLevel>(level, ignoreCase: true)) { verbose = verbose };
        player.Searched += report => Searches.Add(new(level, report, ThreadTime() - asked));
        return player;
    }

    /// <summary>Plays until the game ends, or for 30 years at most.</summary>
    public void Play()
    {
        var port = new AIMessageManager { game = Game, Ai = Seats.Of(players, () => asked = ThreadTime()), verbose = verbose };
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
