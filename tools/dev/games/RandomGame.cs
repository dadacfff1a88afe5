/*
 * Plays one whole game with random answers and can repeat it from what was noted. The constructor
 * turns the seed into a game through Create, and Play drives it through a NotingPort, which adds
 * each answer to Answers before passing it on. Replay creates the same game afresh and gives it
 * those answers in order, so comparing the Json of both shows whether they reach the same end.
 * Play has to come before Replay, and Json last, since it alters the game.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>
/// A whole game of random answers. Its seed fixes everything: seats, people and computers, options, cards and answers.
/// It notes the answers, so that the same game can be played again from them.
/// </summary>
sealed class RandomGame
{
    /// <summary>
    /// Note throws once the list grows past this, which stops a game that would otherwise keep the
    /// loop in Play turning.
    /// </summary>
    const int AnswerLimit = 100_000;

    readonly int seed;

    public Game Game { get; }
    public List<Answer> Answers { get; } = [];

    /// <summary>Tells the course of the game on the console.</summary>
    public bool Verbose { get; init; }

    public RandomGame(int seed)
    {
        this.seed = seed;
        Game = Create(seed);
    }

    public string Description =>
        $"{Game.Players.Count} seats ({string.Join("", Game.Players.Values.Select(player => player.IsAI ? 'c' : 'p'))})"
        + string.Concat(Enum.GetValues<LorvaneOptions>().Where(option => option < LorvaneOptions.COUNT && Game.HasOption(option)).Select(option => $" {option}"))
        + (Game.AdvancedMamasPapas ? " AdvancedMamasPapas" : "");

    public void Play() => Play(new RandomAI(new SubtractiveRandom(seed)));

    /// <summary>
    /// With another ai the seed alone no longer fixes the answers, but Replay still finds them in
    /// Answers.
    /// </summary>
    public void Play(IQLNAI ai)
    {
        var port = new NotingPort(Answers) { game = Game, Ai = ai, verbose = Verbose };
        new GameLogicController().StartGame(Game, port);
        while (!Game.MetaGameInfos.GameEnded)
            port.DoNextAction();
    }

    /// <summary>The game once more, from its answers alone.</summary>
    public Game Replay()
    {
        var game = Create(seed);
        var port = new QLNDummyMessageManager();
        new GameLogicController().StartGame(game, port);
        foreach (var answer in Answers)
            answer.Give(game, port);
        return game;
    }

    /// <summary>All that two equal games share: not the clock, and no card table.</summary>
    public static string Json(Game game)
    {
        // From here on the given game is altered for good: its new MetaGameInfos keep only whether
        // it ended and the ranks.
        game.StripGameBeforeSaving();
        game.MetaGameInfos = new() { GameEnded = game.MetaGameInfos.GameEnded, PlayerIdRankDictionary = game.MetaGameInfos.PlayerIdRankDictionary };
        return JsonHelper.Serialize(game);
    }

    static Game Create(int seed)
    {
        // The seed is taken apart like a number with mixed digits. If COUNT were 4, seed 173 would
        // give 34 with remainder 3, so 5 seats; 34 gives 2 with remainder 2, so only the second
        // option is on; 2 gives 1 with remainder 0, so advanced is off. The last 1 is left for the
        // players.
        var (rest, seats) = Math.DivRem(seed, 5);
        (rest, var options) = Math.DivRem(rest, 1 << (int)LorvaneOptions.COUNT);
        (rest, var advanced) = Math.DivRem(rest, 2);

        var game = GameLogicController.CreateNewGame(
            GameType.Casual, Id(seed), 0, advanced == 1,
            [.. Enumerable.Range(1, seats + 2).Select(seat => new PlayerIdNamePic { Id = Id(seat), Name = $"Player {seat}" })],
            seed, [.. Enumerable.Range(0, (int)LorvaneOptions.COUNT).Select(option => (options >> option & 1) == 1)], [], GameLogicController.NewestVersion);
        // One bit goes to each player, and a 1 makes a person. Once the bits are used up, the
        // remaining seats are computers, so small seeds have no people at all.
        foreach (var player in game.Players.Values)
            (rest, player.IsAI) = (rest >> 1, (rest & 1) == 0);
        return game;
    }

    /// <summary>
    /// Ids are made from numbers, because fresh random ones would make the Json of two equal games
    /// differ.
    /// </summary>
    static Guid Id(int number) => new(number, 0, 0, new byte[8]);

    /// <summary>What a player answered: a truth, a number, a list, two lists, or nothing but the end of the turn.</summary>
    public sealed record Answer(Guid Player, object? Value)
    {
        public void Give(Game game, IQLNMessageManager port)
        {
            // The type of the value picks the request. Null reaches the default and ends the turn,
            // as would a value of a type without a case.
            switch (Value)
            {
                case bool truth: GameLogicController.RequestCompleteBoolean(game, Player, port, truth); break;
                case int number: GameLogicController.RequestCompleteInteger(game, Player, port, number); break;
                // The list is copied, so the noted answer stays as it was whatever the rules do
                // with theirs.
                case int[] list: GameLogicController.RequestCompleteIntegerList(game, Player, port, [.. list]); break;
                case int[][] lists: GameLogicController.RequestCompleteIntegerList2(game, Player, port, [.. lists[0]], [.. lists[1]]); break;
                default: GameLogicController.RequestEndTurn(game, Player, port); break;
            }
        }

        public override string ToString() => Value switch
        {
            null => "ends the turn",
            int[] list => $"[{string.Join(", ", list)}]",
            int[][] lists => string.Join(" ", lists.Select(list => $"[{string.Join(", ", list)}]")),
            _ => $"{Value}",
        };
    }

    sealed class NotingPort(List<Answer> answers) : AIMessageManager
    {
        public override void RequestCompleteBoolean(Guid playerId, bool boolean)
        {
            // The note comes first, so an answer on which the rules throw is in the list too.
            Note(playerId, boolean);
            base.RequestCompleteBoolean(playerId, boolean);
        }

        public override void RequestCompleteInteger(Guid playerId, int integer)
        {
            Note(playerId, integer);
            base.RequestCompleteInteger(playerId, integer);
        }

        public override void RequestCompleteIntegerList(Guid playerId, List<int> list)
        {
            // As a copy, the note is out of reach of later changes to the list. It must be an
            // array, because Give looks for int[]: a List would fall through to the end of a turn.
            Note(playerId, list.ToArray());
            base.RequestCompleteIntegerList(playerId, list);
        }

        public override void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2)
        {
            Note(playerId, new[] { list.ToArray(), list2.ToArray() });
            base.RequestCompleteIntegerList2(playerId, list, list2);
        }

        public override void RequestEndTurn(Guid playerId)
        {
            Note(playerId, null);
            base.RequestEndTurn(playerId);
        }

        // Some seats are people, and people are warned.
        public override void DisplayCardDrawWarning(Guid playerId)
        {
        }

        void Note(Guid player, object? value)
        {
            answers.Add(new(player, value));
            if (answers.Count > AnswerLimit)
                throw new InvalidOperationException("The game doesn't come to an end");
        }
    }
}
