namespace Vineyard.Server;

/// <summary>Calls that the framework knows and this game never makes.</summary>
partial class CoreHub
{
    public EmptySignal SetReady(EmptySignal _) => throw NotImplemented;
    public EmptySignal MyGames(EmptySignal _) => throw NotImplemented;
    public EmptySignal MultipleGames(EmptySignal _) => throw NotImplemented;
    public EmptySignal MyGamesStreamingWithoutSerialization(EmptySignal _) => throw NotImplemented;
    public EmptySignal MyGamesAsTurnSteps(EmptySignal _) => throw NotImplemented;
    public EmptySignal MyRunningGamesIdWhereItsMyTurn(EmptySignal _) => throw NotImplemented;
    public EmptySignal MyRunningGamesCount(EmptySignal _) => throw NotImplemented;
    public EmptySignal RankName(EmptySignal _) => throw NotImplemented;
    public EmptySignal GetGameSetting(EmptySignal _) => throw NotImplemented;
    public EmptySignal GetAdditionalGameDataAsJson(EmptySignal _) => throw NotImplemented;
    public EmptySignal SendOfflineActions(EmptySignal _) => throw NotImplemented;
    public EmptySignal GetNotesForGame(EmptySignal _) => throw NotImplemented;
    public EmptySignal SetNotesForGame(EmptySignal _) => throw NotImplemented;
    public EmptySignal SetFriendFavourite(EmptySignal _) => throw NotImplemented;
    public EmptySignal RequestNotificationsThreadForUser(EmptySignal _) => throw NotImplemented;
    public EmptySignal AccountMergeInfos(EmptySignal _) => throw NotImplemented;
    public EmptySignal RequestDiagnosticsNotification(EmptySignal _) => throw NotImplemented;

    static Refusal NotImplemented => new("This call is not implemented.");
}
