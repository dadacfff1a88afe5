using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Games;

namespace Vineyard.Client.Session;

/// <summary>What a game on the screen needs of the server. A call that is refused, cut off or not answered in time throws.</summary>
public interface IGameServer
{
    /// <summary>The signed-in player.</summary>
    Guid AccountId { get; }
    /// <summary>The server's clock, in UTC.</summary>
    DateTime Time { get; }

    Task<GameCommandReplySignal> RequestEndTurn(EndTurnSignal signal);
    Task<GameCommandReplySignal> SurrenderGame(GuidSignal signal);
    Task ArchiveGame(GuidSignal signal);
    Task<GameCommandReplySignal> EndGameBecauseOfDueTime(GuidSignal signal);
    Task RemoveReplayFromAccount(RemoveReplayFromAccountSignal signal);
    Task<GameAsTurnStepsReplySignal> GameAsTurnSteps(GuidSignal signal);
    Task<GameReplayDataSignal> ConcreteReplay(GuidSignal signal);
    /// <summary>Only for a player who is signed in.</summary>
    Task InsertLocalAiStatistics(InsertLocalAiStatisticsSignal signal);
    void Logout();
}
