/*
 * Answers calls that have no function here by throwing the same Refusal, whatever the request
 * holds. No account, store or outbox is touched, so such a call changes nothing. To put one to
 * use, replace its throw with real work; the signature already names the request and the reply.
 */
namespace Vineyard.Server;

/// <summary>Calls that the framework knows and this game never makes.</summary>
partial class CoreHub
{
    /// <summary>
    /// A throw expression fits any return type, so no method here has to build a reply.
    /// </summary>
    public EmptySignal SetReady(GuidSignal _) => throw NotImplemented;
    public MyGamesReplySignal<Game> MyGames(EmptySignal _) => throw NotImplemented;
    public MyGamesReplySignal<Game> MultipleGames(ListSignal<Guid> _) => throw NotImplemented;
    public MyGamesReplySignal<Game> MyGamesStreamingWithoutSerialization(GuidSignal _) => throw NotImplemented;
    public MyGamesAsTurnStepsReply MyGamesAsTurnSteps(EmptySignal _) => throw NotImplemented;
    public ListSignal<GameEtagPointer> MyRunningGamesIdWhereItsMyTurn(EmptySignal _) => throw NotImplemented;
    public IntegerSignal MyRunningGamesCount(StringSignal _) => throw NotImplemented;
    public RankNameReplySignal RankName(EmptySignal _) => throw NotImplemented;
    public StringSignal GetGameSetting(StringSignal _) => throw NotImplemented;
    public StringSignal GetAdditionalGameDataAsJson(EmptySignal _) => throw NotImplemented;
    public EmptySignal SendOfflineActions(SendOfflineActionsSignal _) => throw NotImplemented;
    public StringSignal GetNotesForGame(EmptySignal _) => throw NotImplemented;
    public EmptySignal SetNotesForGame(StringSignal _) => throw NotImplemented;
    public EmptySignal SetFriendFavourite(FriendInfoSignal _) => throw NotImplemented;
    public ChatThreadSignal RequestNotificationsThreadForUser(StringSignal _) => throw NotImplemented;
    public MergeInfosSignal AccountMergeInfos(EmptySignal _) => throw NotImplemented;
    public EmptySignal RequestDiagnosticsNotification(RequestDiagnosticsNotificationSignal _) => throw NotImplemented;

    /// <summary>
    /// A property, so each access makes a new exception. A shared one would have its stack trace
    /// overwritten by calls that throw it at the same time.
    /// </summary>
    static Refusal NotImplemented => new("This call is not implemented.");
}
