/*
 * Turns requests about games into calls on the shared CoreHub, with the reply's type named first
 * and the request's second. Net.GameBase makes a new instance on each access, so a field added
 * here would not outlast the call. Execute gives a Promise, which callers chain with Done or Fail.
 * ExecuteAsync gives a Task of ValueOrError, where IsError is to be checked before Value, because
 * Value throws a ServerException when there is an error. Changing a method from one to the other
 * changes how its callers learn of a failure.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Games;
using korvo.Logic.QLN;

namespace Vineyard.Client.Network;

/// <summary>The server's calls about games.</summary>
public sealed class korvoGameQLNHub(CoreHub hub)
{
    /// <summary>
    /// The text "EndTurn" is handed over explicitly and differs from this method's name, whereas
    /// the other calls here pass the signal alone. It has to stay as it is when the method is
    /// renamed. CreateNewEndTurnSignal wraps a single action for this call.
    /// </summary>
    public Promise<GameCommandReplySignal> RequestEndTurn(EndTurnSignal signal) => hub.Execute<GameCommandReplySignal, EndTurnSignal>(signal, "EndTurn");

    public Promise<GameCommandReplySignal> SurrenderGame(GuidSignal signal) => hub.Execute<GameCommandReplySignal, GuidSignal>(signal);

    /// <summary>
    /// Takes and returns the same types as SurrenderGame, so the compiler won't notice if a caller
    /// mixes up the two.
    /// </summary>
    public Promise<GameCommandReplySignal> EndGameBecauseOfDueTime(GuidSignal signal) => hub.Execute<GameCommandReplySignal, GuidSignal>(signal);

    public Promise<EmptySignal> ArchiveGame(GuidSignal signal) => hub.Execute<EmptySignal, GuidSignal>(signal);

    public Promise<GuidSignal> CustomGame(CustomGameSignal signal) => hub.Execute<GuidSignal, CustomGameSignal>(signal);

    public Promise<EmptySignal> CustomGameReply(CustomGameReplySignal signal) => hub.Execute<EmptySignal, CustomGameReplySignal>(signal);

    public Promise<EmptySignal> SetReady(GuidSignal signal) => hub.Execute<EmptySignal, GuidSignal>(signal);

    public Promise<GameAsTurnStepsReplySignal> GameAsTurnSteps(GuidSignal signal) => hub.Execute<GameAsTurnStepsReplySignal, GuidSignal>(signal);

    /// <summary>
    /// NewMessageReceiver calls this to fill a gap: with 41 as the last number it holds, it sends
    /// 42 and the game's id. The reply is empty, as the messages themselves arrive as pushes. The
    /// error comes back as a value, so the receiver can compare it with GameHasMovedOn, reload the
    /// game and then clear its note of the pending request.
    /// </summary>
    public Task<ValueOrError<EmptySignal>> RequestGameMessages(IntegerSignal signal) => hub.ExecuteAsync<EmptySignal, IntegerSignal>(signal);

    /// <summary>
    /// A caller with nothing to add may leave the signal out: null becomes a fresh EmptySignal, so
    /// the hub is never handed null. The other optional signals here work the same way.
    /// </summary>
    public Promise<MyGamesCompactReplySignal> MyGamesCompact(EmptySignal? signal = null) =>
        hub.Execute<MyGamesCompactReplySignal, EmptySignal>(signal ?? new());

    public Promise<MyGamesCompactReplySignal> OlderGamesCompact(GuidSignal signal) => hub.Execute<MyGamesCompactReplySignal, GuidSignal>(signal);

    public Promise<CompactGameReplySignal> CompactGame(GuidSignal signal) => hub.Execute<CompactGameReplySignal, GuidSignal>(signal);

    public Promise<CompactGameReplySignal> GetNextGame(GuidSignal signal) => hub.Execute<CompactGameReplySignal, GuidSignal>(signal);

    public Promise<MyGamesReplySignal<Game>> MyGames(EmptySignal? signal = null) => hub.Execute<MyGamesReplySignal<Game>, EmptySignal>(signal ?? new());

    public Promise<MyGamesReplySignal<Game>> MultipleGames(ListSignal<Guid> signal) => hub.Execute<MyGamesReplySignal<Game>, ListSignal<Guid>>(signal);

    /// <summary>
    /// Despite its name it goes through the same Execute as MyGames and brings the same reply type;
    /// only the request differs, a GuidSignal in place of an empty one.
    /// </summary>
    public Promise<MyGamesReplySignal<Game>> MyGamesStreamingWithoutSerialization(GuidSignal signal) =>
        hub.Execute<MyGamesReplySignal<Game>, GuidSignal>(signal);

    public Promise<MyGamesAsTurnStepsReply> MyGamesAsTurnSteps(EmptySignal? signal = null) =>
        hub.Execute<MyGamesAsTurnStepsReply, EmptySignal>(signal ?? new());

    /// <summary>
    /// The count comes in the reply's Integer, which NetHelpers casts to int before it tells the
    /// listeners.
    /// </summary>
    public Promise<IntegerSignal> MyRunningGamesWithMyTurnCount(EmptySignal? signal = null) => hub.Execute<IntegerSignal, EmptySignal>(signal ?? new());

    public Promise<ListSignal<GameEtagPointer>> MyRunningGamesIdWhereItsMyTurn(EmptySignal? signal = null) =>
        hub.Execute<ListSignal<GameEtagPointer>, EmptySignal>(signal ?? new());

    public Promise<EmptySignal> ChatInGame(ChatInGameSignal signal) => hub.Execute<EmptySignal, ChatInGameSignal>(signal);

    public Promise<ChatThreadSignal> RequestChatThreadForGame(GuidSignal signal) => hub.Execute<ChatThreadSignal, GuidSignal>(signal);

    public Promise<StatisticsReplySignal> Statistics(StatisticsSignal signal) => hub.Execute<StatisticsReplySignal, StatisticsSignal>(signal);

    public Promise<RankingReplySignal> Ranking(GuidSignal signal) => hub.Execute<RankingReplySignal, GuidSignal>(signal);

    public Promise<RankNameReplySignal> RankName(EmptySignal? signal = null) => hub.Execute<RankNameReplySignal, EmptySignal>(signal ?? new());

    public Promise<AchievementsInfoSignal> MyAchievementsForGame(EmptySignal? signal = null) =>
        hub.Execute<AchievementsInfoSignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<AchievementsInfoSignal>> Achievements(GuidSignal signal) => hub.ExecuteAsync<AchievementsInfoSignal, GuidSignal>(signal);

    public Task<ValueOrError<LocalAiStatisticsReplySignal>> LocalAiStatistics(GuidAndPrefixSignal signal) =>
        hub.ExecuteAsync<LocalAiStatisticsReplySignal, GuidAndPrefixSignal>(signal);

    public Task<ValueOrError<EmptySignal>> InsertLocalAiStatistics(InsertLocalAiStatisticsSignal signal) =>
        hub.ExecuteAsync<EmptySignal, InsertLocalAiStatisticsSignal>(signal);

    /// <summary>
    /// Request and reply are both a StringSignal, so the two type arguments look alike: the first
    /// is still the reply.
    /// </summary>
    public Promise<StringSignal> GetGameSetting(StringSignal signal) => hub.Execute<StringSignal, StringSignal>(signal);

    public Promise<StringSignal> GetAdditionalGameDataAsJson(EmptySignal? signal = null) => hub.Execute<StringSignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<EmptySignal>> SendOfflineActions(SendOfflineActionsSignal signal) =>
        hub.ExecuteAsync<EmptySignal, SendOfflineActionsSignal>(signal);

    public Task<ValueOrError<StringSignal>> GetNotesForGame(EmptySignal? signal = null) => hub.ExecuteAsync<StringSignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<EmptySignal>> SetNotesForGame(StringSignal signal) => hub.ExecuteAsync<EmptySignal, StringSignal>(signal);

    /// <summary>
    /// Wraps one action as a list of one and copies its game id and prefix to the outer signal, so
    /// both levels name the same game. The action must not be null, and its GameId and GamePrefix
    /// must be set before this call, since later changes to them don't reach the outer signal.
    /// </summary>
    public static EndTurnSignal CreateNewEndTurnSignal(IkorvoSignal signal) => new([signal]) { GameId = signal.GameId, GamePrefix = signal.GamePrefix };
}
