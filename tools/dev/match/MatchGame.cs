using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>One game between computer players, with the time that each decision took.</summary>
sealed class MatchGame
{
    public const int LastYear = 30;

    public sealed record Search(string Side, SearchReport Report, TimeSpan Time);

    readonly bool verbose;
    readonly WatchedMatch port;
    readonly Dictionary<Guid, IQLNAI> players = [];
    TimeSpan asked;

    public Game Game { get; }
    public List<Search> Searches { get; } = [];
    public List<(Guid Player, Blunder Kind)> Blunders => port.Blunders;

    /// <param name="sides">Who sits where.</param>
    /// <param name="verbose">Tells on the console how the game goes and what the players think.</param>
    public MatchGame(int seed, Side[] sides, bool[] options, bool verbose = false)
    {
        this.verbose = verbose;
        Game = Deal(seed, sides.Select(side => side.Level), options);
        for (var seat = 0; seat < sides.Length; seat++)
            players.Add(Id(seat + 1), CreatePlayer(sides[seat], seed * 10 + seat));
        port = new() { game = Game, Ai = Seats.Of(players, () => asked = ThreadClock.Now), verbose = verbose };
    }

    /// <summary>A new game in which every seat is a computer's.</summary>
    public static Game Deal(int seed, IEnumerable<string> names, bool[] options)
    {
        var game = GameLogicController.CreateNewGame(
            GameType.Casual, Id(seed), 0, false,
            [.. names.Select((name, seat) => new PlayerIdNamePic { Id = Id(seat + 1), Name = $"{name} {seat + 1}" })],
            seed, options, [], GameLogicController.NewestVersion);
        foreach (var player in game.Players.Values)
            player.IsAI = true;
        return game;
    }

    static Guid Id(int number) => new(number, 0, 0, new byte[8]);

    IQLNAI CreatePlayer(Side side, int seed)
    {
        if (side.Level == "random")
            return new RandomAI(new SubtractiveRandom(seed));

        var player = new UctAI(Game, Enum.Parse<DifficultyLevel>(side.Level, ignoreCase: true), side.Settings) { verbose = verbose };
        player.Searched += report => Searches.Add(new(side.Name, report, ThreadClock.Now - asked));
        return player;
    }

    /// <summary>Plays until the game ends, or for 30 years at most.</summary>
    public void Play()
    {
        new GameLogicController().StartGame(Game, port);
        while (!Game.MetaGameInfos.GameEnded && Game.CurrentRoundIndex < LastYear)
            port.DoNextAction();
    }
}
