/*
 * Collects sound inputs from played games and pairs them with the code that reads such input. The
 * constructor fills the lists, through Play and with some signals that the games don't yield. All
 * then offers the targets: preparing one picks an input and spoils it, and the action it gives
 * back only reads. After construction the lists are only read, so several threads can prepare at
 * once.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>The readers of all that comes from outside, each with sound inputs out of real games.</summary>
sealed class FuzzTargets
{
    const int Games = 8;

    /// <summary>
    /// The type is kept beside the text because the reader has to be told what to deserialize.
    /// </summary>
    readonly List<(Type Type, string Json)> signals = [];
    readonly List<string> pushes = [], saves = [], downloads = [];
    readonly List<(string Record, string Turn)> turns = [];

    /// <summary>Each spoils an input and gives the reading of it.</summary>
    public (string Name, Func<Damage, Action> Prepare)[] All =>
    [
        ("wrap", damage => With(damage.Wrap(ZipHelper.ZipText(damage.Pick(signals).Json)), wrap => ZipHelper.UnzipText(wrap))),
        ("signal", damage => With(damage.Pick(signals) is var (type, json) ? (type, C: ZipHelper.ZipText(damage.Json(json))) : default,
            signal => JsonHelper.Deserialize(ZipHelper.UnzipText(signal.C), signal.type))),
        ("push", damage => With(ZipHelper.ZipText(damage.Json(damage.Pick(pushes))),
            wrap => PushBatch.Unpack(new() { SerializedPackedMessages = wrap }).ForEach(element => PushBatch.Read(element)))),
        ("download", damage => With(damage.Json(damage.Pick(downloads)), json => Rebuild(json))),
        ("turn", damage => With(damage.Pick(turns) is var (record, turn) ? (record, Turn: damage.Json(turn)) : default,
            sent => Apply(sent.record, sent.Turn))),
        ("saved game", damage => With(damage.Json(damage.Pick(saves)), json => LocalGames.FromJson(json))),
    ];

    public FuzzTargets()
    {
        for (var seed = 0; seed < Games; seed++)
            Play(seed);

        var account = Guid.NewGuid();
        // Add serializes at once, so the tournament must be filled and started before it is added.
        var tournament = new KoTournament("qln", "Cup", new(Guid.NewGuid(), account, 5, PlayGroupAccessMode.Public), 2, 5);
        tournament.FillWithAiPlayers(account);
        tournament.StartCompetition();
        Add(new SingleKoTournamentReplySignal(tournament));
        Add(new LobbyReplySignal { Lobby = new(account, "Lobby", GameType.Casual, false, true, 4, 0, 0, false, new QLNAdditionalData()), Players = [new()] });
        Add(new ReportBugSignal { Log = [new()], PlayerPrefs = new() { ["Key"] = "Value" }, ZippedJsonLocalGame = [1, 2, 3] });
        Add(new StatisticsReplySignal { GameStatistics = new Statistics() });
    }

    /// <summary>
    /// The input is an argument and thus already spoiled when this is called; only the reading
    /// waits in the action.
    /// </summary>
    static Action With<T>(T input, Action<T> read) => () => read(input);

    /// <summary>
    /// Going through JSON gives a new game, so what is done to it doesn't touch the game that was
    /// recorded.
    /// </summary>
    static Game Rebuild(string json) => OnlineGame.Rebuild(JsonHelper.Deserialize<TurnStepAdditionalDataTuple>(json)!);

    static void Apply(string record, string turn)
    {
        // The record is sound and only the turn is spoiled. The game is rebuilt for each call
        // because applying a turn changes it.
        var (game, rules) = (Rebuild(record), new BackendGameLogicController());
        var manager = rules.CreateServerMessageManager("qln", game, []);
        rules.ApplyTurn(game, OnlineGame.Awaited(game)!.Id, JsonHelper.Deserialize<EndTurnSignal>(turn)?.Signals, manager);
    }

    void Play(int seed)
    {
        // The seed settles the set-up. Its three lowest bits are the first three options, so eight
        // games cover all their combinations. Seed 5 gives true, false, true, three players and no
        // Brambling.
        var setUp = new QLNAdditionalData
        {
            GameId = new(seed, 0, 0, new byte[8]), GameType = GameType.Casual, RandomSeed = seed, Brambling = seed % 3 == 0,
            LorvaneOptions = [(seed & 1) != 0, (seed & 2) != 0, (seed & 4) != 0, false],
            SortedPlayerNamePairs =
                [.. Enumerable.Range(1, 2 + seed % 2).Select(seat => new PlayerIdNamePic { Id = new(seat, 1, 0, new byte[8]), Name = "Ada" })],
        };
        var (rules, random) = (new BackendGameLogicController(), new SubtractiveRandom(seed));
        var game = OnlineGame.Start(new() { AdditionalGameData = setUp });
        for (var played = 0; played < 40; played++)
        {
            // The record is taken before the turn, so the stored pair fits together: Apply
            // rebuilds this state and plays the turn on it. The random turn is found on a rebuilt
            // copy, and only ApplyTurn below moves the real game on.
            var (record, player) = (JsonHelper.Serialize(OnlineGame.Record(game)), OnlineGame.Awaited(game)!.Id);
            var turn = RandomTurn.Play(Rebuild(record), random);
            turns.Add((record, JsonHelper.Serialize(turn)));

            var manager = rules.CreateServerMessageManager("qln", game, [player]);
            rules.ApplyTurn(game, player, turn.Signals, manager);
            // Only turns 9, 19, 29 and 39 go further, so a game yields 40 turns but four pushes,
            // downloads and saves.
            if (played % 10 != 9)
                continue;

            var meta = game.MetaGameInfos;
            korvoMessageBase[] notices =
                [new NotifyGameTurnTimeInfo(meta.PlayerTurnTimeQuotas, meta.PlayerDueTimes, player), new NotifyNewChatMessage { Msg = new() }];
            // Kept as unzipped text, since the push target spoils the JSON and zips it afterwards.
            pushes.Add(ZipHelper.UnzipText(PushBatch.Pack([.. manager.MessagesToSend[player], .. notices]).SerializedPackedMessages!));
            downloads.Add(record);
            Add(turn);
            Add(new CompactGameReplySignal(rules.CreateCompactGame(game)));

            // Stripping is done on a copy, as the game itself is played on.
            var saved = game.PrivateCopy();
            saved.TurnSteps = [new()];
            saved.StripGameBeforeSaving();
            saves.Add(JsonHelper.Serialize(saved));
        }
        Add(new CustomGameSignal(new() { AdditionalGameData = setUp, Invitees = [new()] }));
    }

    /// <summary>
    /// The type at run time is stored, not the interface.
    /// </summary>
    void Add(IkorvoSignal signal) => signals.Add((signal.GetType(), JsonHelper.Serialize(signal)));
}
