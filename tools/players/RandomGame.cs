using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using korvo.Logic.QLN.Messages.Messages;

namespace Vineyard.Dev;

/// <summary>
/// A whole game of random answers. Its seed fixes everything: seats, people and computers, options, cards and answers.
/// It records the answers as online games do, so that the same game can be played again from them.
/// </summary>
sealed partial class RandomGame
{
    public const string Endless = "The game doesn't come to an end";
    const int AnswerLimit = 100_000;
    /// <summary>Recorded games are known by their seeds, which must go on to mean the same. A later option takes its lot behind all others.</summary>
    internal const int OptionsOfSeeds = 4;

    /// <summary>One for each form that the rules have had.</summary>
    // A count without the factors 2 and 5 lets each of them meet every set-up. The newest may stand here more than once.
    public static readonly int[] Versions = [19, 20, 21, 24, 25, 29, 31, 32, GameLogicController.NewestVersion];

    readonly int seed, version;

    public Game Game { get; }
    public TurnStep Answers { get; } = new();

    /// <summary>What the players would call unfair.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Tells the course of the game on the console.</summary>
    public bool Verbose { get; init; }

    public RandomGame(int seed, int version = GameLogicController.NewestVersion)
    {
        (this.seed, this.version) = (seed, version);
        Game = Create();
    }

    public string Description =>
        $"version {version}, {Game.Players.Count} seats ({string.Join("", Game.Players.Values.Select(player => player.IsAI ? 'c' : 'p'))})"
        + string.Concat(Enum.GetValues<LorvaneOptions>().Where(option => option < LorvaneOptions.COUNT && Game.HasOption(option))
            .Select(option => $" {option}"))
        + (Game.AdvancedMamasPapas ? " AdvancedMamasPapas" : "");

    /// <summary>A game is played to its end by the rules that it began under, so the older ones are tried too.</summary>
    public static int VersionFor(int seed) => Versions[seed % Versions.Length];

    /// <summary>Seeds whose games take in all seats, options and mixtures of people and computers.</summary>
    public static IEnumerable<int> Seeds(int count) => Enumerable.Range(0, count).Select(i => 1 + 197 * i);

    public void Play() => Play(new RovingPlayer(new SubtractiveRandom(seed)));

    public void Play(IQLNAI ai)
    {
        var port = new RecordingPort(Answers.Actions, Faults) { game = Game, Ai = ai, verbose = Verbose };
        new GameLogicController().StartGame(Game, port);
        while (!Game.MetaGameInfos.GameEnded)
        {
            CheckBetweenTurns();
            port.DoNextAction();
        }
    }

    void CheckBetweenTurns()
    {
        foreach (var player in Game.Players.Values)
        {
            if (player.NewCards.Count > 0 && !Game.AwaitingInputFromPlayers.Contains(player.Id))
                throw new InvalidOperationException("Drawn cards are held back beyond the turn");
            if (player.Lira < 0 || player.ResidualPayment is < 0 or > Player.MaxResidualPayment)
                throw new InvalidOperationException("Lira or income have left their range");
        }
    }

    /// <summary>The game once more, from its saved answers alone.</summary>
    public Game Replay(Action<Game>? afterEach = null)
    {
        var game = Create();
        var controller = new GameLogicController();
        controller.StartGame(game, null);

        var reload = controller.CreateReloadMessageManager();
        reload.SetGame(game);
        foreach (var answer in JsonHelper.Deserialize<TurnStep>(JsonHelper.Serialize(Answers))!.Actions)
        {
            reload.HandleMessage(answer);
            afterEach?.Invoke(game);
        }
        return game;
    }

    /// <summary>The game as a server keeps it for those who want to watch it.</summary>
    public Game Recorded()
    {
        Game.TurnSteps = [Answers];
        Game.NetworkGameInfos.AdditionalGameData = new QLNAdditionalData
        {
            RandomSeed = seed, Version = version, Brambling = Game.AdvancedMamasPapas, LorvaneOptions = Game.LorvaneOptions,
            SortedPlayerNamePairs = Game.PlayerGuidsSorted.ConvertAll(id => new PlayerIdNamePic { Id = id, Name = Game.Players[id].Name, isAI = Game.Players[id].IsAI }),
        };
        return Game;
    }

    /// <summary>All that two equal games share: not the clock, and no card table.</summary>
    public static string Json(Game game)
    {
        game.StripGameBeforeSaving();
        game.MetaGameInfos = new() { GameEnded = game.MetaGameInfos.GameEnded, PlayerIdRankDictionary = game.MetaGameInfos.PlayerIdRankDictionary };
        return JsonHelper.Serialize(game);
    }

    Game Create()
    {
        var (rest, seats) = Math.DivRem(seed, 5);
        (rest, var options) = Math.DivRem(rest, 1 << OptionsOfSeeds);
        (rest, var advanced) = Math.DivRem(rest, 2);

        var game = GameLogicController.CreateNewGame(
            GameType.Casual, Id(seed), 0, advanced == 1,
            [.. Enumerable.Range(1, seats + 2).Select(seat => new PlayerIdNamePic { Id = Id(seat), Name = $"Player {seat}" })],
            seed, [.. Enumerable.Range(0, (int)LorvaneOptions.COUNT).Select(option => (options >> option & 1) == 1)], [], version);
        foreach (var player in game.Players.Values)
            (rest, player.IsAI) = (rest >> 1, (rest & 1) == 0);
        return game;
    }

    static Guid Id(int number) => new(number, 0, 0, new byte[8]);

    sealed class RecordingPort(List<korvoMessageBase> answers, List<string> faults) : WatchingPort(faults)
    {
        public override void RequestCompleteBoolean(Guid playerId, bool boolean)
        {
            Record(playerId, new RequestCompleteBooleanMessage(playerId, boolean));
            base.RequestCompleteBoolean(playerId, boolean);
        }

        public override void RequestCompleteInteger(Guid playerId, int integer)
        {
            Expect(Offers.Include(game, game.Players[playerId], integer));
            Record(playerId, new RequestCompleteIntegerMessage(playerId, integer));
            base.RequestCompleteInteger(playerId, integer);
        }

        public override void RequestCompleteIntegerList(Guid playerId, List<int> list)
        {
            Expect(Offers.Include(game, game.Players[playerId], list));
            Record(playerId, new RequestCompleteIntegerListMessage(playerId, list));
            base.RequestCompleteIntegerList(playerId, list);
        }

        public override void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2)
        {
            Expect(Offers.Include(game, list, list2));
            Record(playerId, new RequestCompleteIntegerList2Message(playerId, list, list2));
            base.RequestCompleteIntegerList2(playerId, list, list2);
        }

        public override void RequestEndTurn(Guid playerId)
        {
            Record(playerId, new NotifyEndTurnMessage(playerId));
            base.RequestEndTurn(playerId);
        }

        // Some seats are people, and people are warned.
        public override void DisplayCardDrawWarning(Guid playerId)
        {
        }

        void Expect(bool offered)
        {
            if (!offered)
                throw new InvalidOperationException($"A server would refuse this answer to {game.RoundDescription.ActionToComplete!.Type}");
        }

        void Record(Guid playerId, korvoMessageBase answer)
        {
            BeforeAnswer(playerId, endsTurn: answer is NotifyEndTurnMessage);
            answers.Add(answer);
            if (answers.Count > AnswerLimit)
                throw new InvalidOperationException(Endless);
        }
    }
}
