using System.Security.Cryptography;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;

namespace korvo.Logic.QLN;

/// <summary>An online game is its set-up, its clocks and its messages. Server and clients make the game from them here, and so alike.</summary>
public static class OnlineGame
{
    /// <summary>Whoever knows the seed knows every card, so it can't be one that is guessed.</summary>
    public static int DrawSeed() => RandomNumberGenerator.GetInt32(int.MaxValue);

    /// <summary>A ranked game that ends before its first year is over isn't rated, and nobody has won or lost it. A replay of it says so, too.</summary>
    public static bool IsTooShort(Game game) => game.MetaGameInfos.GameEnded
        && IsTooShort(game.NetworkGameInfos?.AdditionalGameData?.GameType ?? game.MetaGameInfos.GameType, game.CurrentRoundIndex);

    /// <summary>Whether a game that ended now would be too short.</summary>
    public static bool IsTooShort(GameType type, int year) => type == GameType.Ranked && year == 0;

    /// <exception cref="InvalidDataException">The record gives no game; what went wrong is inside.</exception>
    public static Game Rebuild(TurnStepAdditionalDataTuple record)
    {
        try
        {
            return Replay(record);
        }
        catch (InvalidDataException) when (record is { Version: 32, AdditionalGameData: { } setUp })
        {
            // Some builds called the rules of 33 "32". Few of their games differ by the real ones of 32, and those go on by 33.
            (record.Version, setUp.Version) = (33, 33);
            return Replay(record);
        }
    }

    static Game Replay(TurnStepAdditionalDataTuple record)
    {
        int? place = null;
        try
        {
            var game = Start(record);
            var reload = new ReloadMessageManager { Game = game };
            foreach (var (index, message) in game.TurnSteps.SelectMany(step => step.Actions.Index()))
            {
                place = index;
                reload.HandleMessage(message);
            }
            place = null;
            SetClocks(game, record);
            return game;
        }
        catch (Exception exception) when (exception is not NotSupportedException)
        {
            throw new InvalidDataException(place == null ? "The game's set-up is damaged" : $"Reloadexception at index: {place}", exception);
        }
    }

    /// <summary>The game at its first question. It holds the record's turn steps, but none of them is applied yet.</summary>
    public static Game Start(TurnStepAdditionalDataTuple record)
    {
        GameLogicController.RequireKnownRules(record.Version);
        var setUp = (QLNAdditionalData)record.AdditionalGameData!;
        var game = GameLogicController.CreateNewGame(setUp.GameType, setUp.GameId, setUp.TurnTimeInMinutes, setUp.SortedPlayerNamePairs!, setUp);
        var network = game.NetworkGameInfos;
        network.AdditionalGameData = setUp;
        network.Ready = record.ReadyPlayers ?? [];
        network.EloMatchResults = record.EloMatchResults;
        network.PureAIPlayers = record.PureAIPlayers ?? [];
        if (record.Version != 0)
            network.Version = record.Version;

        game.TurnSteps = record.TurnSteps is { Count: > 0 } steps ? steps : game.TurnSteps;
        game.TIdPre = record.Etag;
        game.StoredOfflineActions = record.StoredOfflineActions;
        game.MetaGameInfos.AdditionalTimePerTurn = TimeSpan.FromMinutes(record.AdditionalTimePerTurnInMinutes);
        game.MetaGameInfos.RankedGameTimeMode = record.RankedGameTimeMode;

        // Before the start, since computers draw cards by other rules.
        foreach (var computer in network.PureAIPlayers)
            game.Players[computer].IsAI = true;
        new GameLogicController().StartGame(game, null);
        return game;
    }

    /// <summary>Playing the messages again has run the clocks by today's time; this puts the server's back.</summary>
    public static void SetClocks(Game game, TurnStepAdditionalDataTuple record)
    {
        var (meta, setUp) = (game.MetaGameInfos, record.AdditionalGameData!);
        meta.CurrentMessageSequence = setUp.CurrentSequenceNumber;
        if (record.PlayerTurnTimeQuotas is { } quotas)
            meta.PlayerTurnTimeQuotas = new(quotas);
        if (setUp.PlayerDueTimes is { } dueTimes)
            meta.PlayerDueTimes = dueTimes.ToDictionary(due => due.Key, due => new DateTime(due.Value, DateTimeKind.Utc));
        if (Awaited(game) is { } awaited)
            setUp.NextTurnDueTime = (meta.NextTurnDueTime = meta.PlayerDueTimes[awaited.Id]).Ticks;
    }

    /// <summary>What <see cref="Rebuild"/> needs to give this game again. The game's own set-up learns the clocks.</summary>
    public static TurnStepAdditionalDataTuple Record(Game game)
    {
        var (meta, network) = (game.MetaGameInfos, game.NetworkGameInfos);
        var setUp = network.AdditionalGameData!;
        setUp.CurrentSequenceNumber = meta.CurrentMessageSequence;
        setUp.PlayerDueTimes = meta.PlayerDueTimes.ToDictionary(due => due.Key, due => due.Value.Ticks);
        if (Awaited(game) is { } awaited)
            setUp.NextTurnDueTime = setUp.PlayerDueTimes[awaited.Id];

        return new()
        {
            TurnSteps = game.TurnSteps,
            AdditionalGameData = setUp,
            ReadyPlayers = network.Ready,
            AdditionalTimePerTurnInMinutes = (int)meta.AdditionalTimePerTurn.TotalMinutes,
            RankedGameTimeMode = meta.RankedGameTimeMode,
            PlayerTurnTimeQuotas = meta.PlayerTurnTimeQuotas,
            Version = network.Version,
            EloMatchResults = network.EloMatchResults,
            Etag = game.TIdPre,
            PureAIPlayers = network.PureAIPlayers,
            StoredOfflineActions = game.StoredOfflineActions,
        };
    }

    /// <summary>Whose move it is. An ended game still lists somebody, but waits for nobody.</summary>
    public static Player? Awaited(Game game) =>
        !game.MetaGameInfos.GameEnded && game.AwaitingInputFromPlayers.Concat(game.AwaitingEndTurnFromPlayers).ToList() is [var first, ..]
            ? game.Players[first]
            : null;
}
