/*
 * Joins the message manager and the push receiver to the network through one object that serves
 * both. Calls go out through Net and their replies come back as tasks, while pushes come in
 * through the listeners that Establish registers. The receiver's questions about held games are
 * answered from GameHolder, the running downloads and the state of the table. Establish has to run
 * before either side can use the link.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Games;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;

namespace Vineyard.Client.Session;

/// <summary>Ties the session to the connection, in both directions.</summary>
public sealed class ServerLink : IGameServer, IHeldGames
{
    /// <summary>
    /// A list and not a set: if the same game is downloaded twice at once, it stays busy until both
    /// have ended.
    /// </summary>
    readonly List<Guid> downloading = [];

    ServerLink() { }

    /// <summary>
    /// Meant to be called once, since a second call would subscribe to CommandStarted again and
    /// start two catch-ups for one unlock.
    /// </summary>
    public static void Establish()
    {
        var (link, messages) = (new ServerLink(), MessageManager.Instance);
        (messages.Server, NewMessageReceiver.Instance.Games) = (link, link);
        foreach (var type in MessageManager.Received)
            LPManager.Instance.AddListener(type, (_, push) =>
            {
                // An unset DateTime has the year 1 and must not turn the clock back. The time is
                // set before the message is passed on, so its handling already sees the new one.
                if (push.Message is NotifyGameTurnTimeInfo { Time.Year: > 2000 } clocks)
                    ServerTimeHolder.Instance.Time = clocks.Time;
                messages.Receive((korvoMessageBase)push.Message);
            });
        messages.CommandStarted += command =>
        {
            if (command is DisplayUnlockReloadCommand)
                _ = NewMessageReceiver.Instance.CatchUp();
        };
    }

    public Guid AccountId => korvoIdentityManager.Instance.korvoId;
    public DateTime Time => ServerTimeHolder.Instance.Time;

    public Task<GameCommandReplySignal> RequestEndTurn(EndTurnSignal signal) => Net.GameBase.RequestEndTurn(signal).AsTask();
    public Task<GameCommandReplySignal> SurrenderGame(GuidSignal signal) => Net.GameBase.SurrenderGame(signal).AsTask();
    public Task ArchiveGame(GuidSignal signal) => Net.GameBase.ArchiveGame(signal).AsTask();
    public Task<GameCommandReplySignal> EndGameBecauseOfDueTime(GuidSignal signal) => Net.GameBase.EndGameBecauseOfDueTime(signal).AsTask();
    public Task RemoveReplayFromAccount(RemoveReplayFromAccountSignal signal) => Net.Social.RemoveReplayFromAccount(signal).AsTask();
    public Task<GameReplayDataSignal> ConcreteReplay(GuidSignal signal) => Net.Social.ConcreteReplay(signal).AsTask();
    public void Logout() => korvoIdentityManager.Instance.Logout();

    public async Task<GameAsTurnStepsReplySignal> GameAsTurnSteps(GuidSignal signal)
    {
        downloading.Add(signal.Guid);
        try
        {
            // Awaited here, not handed on as a task, or the finally would end the busy state
            // before the reply is there.
            return await Net.GameBase.GameAsTurnSteps(signal);
        }
        finally
        {
            downloading.Remove(signal.Guid);
        }
    }

    // A local game never asks for a password.
    public async Task InsertLocalAiStatistics(InsertLocalAiStatisticsSignal signal) =>
        _ = SRManager.IsOnline || korvoIdentityManager.Instance.CheckAccessTokenValid()
            ? (await Net.GameBase.InsertLocalAiStatistics(signal)).Value
            : throw new ServerException("Not signed in");

    /// <summary>
    /// Null unless exactly one local player sits in a running online game and no AI has taken that
    /// seat.
    /// </summary>
    public Guid? Followed =>
        GameHolder.InstanceOrNull?.GetCurrentGameData() is { IsLocal: false, Data: { MetaGameInfos.GameEnded: false } game, LocalPlayers: [var me] }
        && !game.Players[me].IsAI ? game.Id : null;

    // A replay has the id of its game.
    public int? SequenceOf(Guid game) =>
        GameHolder.Instance.Games.GetValueOrDefault(game) is { IsLocal: false } held ? held.Data.MetaGameInfos.CurrentMessageSequence : null;
    /// <summary>
    /// Checks nothing itself: the game must be held, as a non-null SequenceOf shows.
    /// </summary>
    public void SetSequence(Guid game, int number) => GameHolder.Instance.Games[game].Data.MetaGameInfos.CurrentMessageSequence = number;

    public bool IsBusy(Guid game) => game != Guid.Empty && (downloading.Contains(game) || game == GameHolder.Instance.CurrentGameGuid && IsTableBusy);

    /// <summary>
    /// Only the game on the screen is resynchronized; another is dropped, after which SequenceOf
    /// gives null for it.
    /// </summary>
    public void Reload(Guid game)
    {
        if (game == GameHolder.Instance.CurrentGameGuid)
            MessageManager.Instance.Resynchronize();
        else
            GameHolder.Instance.Remove(game);
    }

    /// <summary>
    /// A push applied while a turn is being sent would overtake its reply.
    /// </summary>
    static bool IsTableBusy =>
        MessageManager.Instance is { Turn.Sending: true } or { Running: DisplayReloadGameV2Command }
        || GameRoads.Instance is { Reloading: true } or { SkipAnimations: true };
}
