/*
 * Turns each stored message back into the call on the rules that it stands for. HandleMessage
 * picks a case by the message's type, and the case passes the held Game, the player's id and this
 * manager to GameLogicController. Game must be set before the first message, and the messages must
 * come in their recorded order, because each acts on the state that the one before it left.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN.Messages.Messages;

namespace korvo.Logic.QLN;

/// <summary>
/// Rebuilds a game: applies the messages of its turn steps, in their order, to a fresh one that was just started. It is
/// the game's port meanwhile, so nothing is shown and nobody is asked.
/// </summary>
public class ReloadMessageManager : QLNDummyMessageManager, IReloadMessageManager
{
    readonly TypeSwitch ts;

    /// <summary>
    /// Null until an object initializer or SetGame fills it. It is read anew for each message, so
    /// setting another game sends later messages there.
    /// </summary>
    public Game Game { get; set; } = null!;

    /// <summary>
    /// The cases run only when a message arrives, so they can be registered before Game is set. A
    /// further kind of message that has to be replayed needs its own case here.
    /// </summary>
    public ReloadMessageManager() => ts = new TypeSwitch()
        .Case<RequestCompleteIntegerListMessage>(answer => RequestCompleteIntegerList(answer.PlayerId, answer.List))
        .Case<RequestCompleteIntegerList2Message>(answer => RequestCompleteIntegerList2(answer.PlayerId, answer.List, answer.List2))
        .Case<RequestCompleteBooleanMessage>(answer => RequestCompleteBoolean(answer.PlayerId, answer.Boolean))
        .Case<RequestCompleteIntegerMessage>(answer => RequestCompleteInteger(answer.PlayerId, answer.Integer))
        .Case<RequestPromptUndoMessage>(answer => Resign(answer.PlayerId))
        .Case<NotifyAiTakeOverMessage>(notice => RequestAITakeOver(notice.PlayerId))
        .Case<NotifyEndTurnMessage>(notice => RequestEndTurn(notice.PlayerId))
        .Case<NotifySurrenderActionStreamMessage>(notice => RequestSurrender(notice.SurrenderId));

    public void SetGame(IBaseGameBase game) => Game = (Game)game;

    public void HandleMessage(object concreteStreamMessage) => ts.Switch(concreteStreamMessage);

    public override void RequestCompleteBoolean(Guid playerId, bool boolean) => GameLogicController.RequestCompleteBoolean(Game, playerId, this, boolean);
    public override void RequestCompleteInteger(Guid playerId, int integer) => GameLogicController.RequestCompleteInteger(Game, playerId, this, integer);
    public override void RequestCompleteIntegerList(Guid playerId, List<int> list) =>
        GameLogicController.RequestCompleteIntegerList(Game, playerId, this, list);
    public override void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2) =>
        GameLogicController.RequestCompleteIntegerList2(Game, playerId, this, list, list2);
    public override void RequestEndTurn(Guid playerId) => GameLogicController.RequestEndTurn(Game, playerId, this);
    public void RequestAITakeOver(Guid playerId) => GameLogicController.AITakeOver(Game, playerId, this);
    public void RequestSurrender(Guid stepSurrenderId) => GameLogicController.Surrender(Game, stepSurrenderId, this);

    /// <summary>
    /// Both dictionaries are replaced whole, not merged: a player missing from the new ones has no
    /// entry afterwards.
    /// </summary>
    public void RequestSetTurnTimeInfo(Dictionary<Guid, DateTime> dueTimes, Dictionary<Guid, TimeSpan> quotas) =>
        (Game.MetaGameInfos.PlayerDueTimes, Game.MetaGameInfos.PlayerTurnTimeQuotas) = (dueTimes, quotas);

    /// <summary>A computer resigns by asking to undo. The same wish of a person changes nothing.</summary>
    void Resign(Guid playerId)
    {
        // The flag is read at this point of the replay, so what came earlier matters.
        // OnlineGame.Start marks the PureAIPlayers before any message is handled; without that,
        // their resignations would be passed over here.
        if (Game.Players[playerId].IsAI)
            GameLogicController.RequestPromptUndo(Game, playerId, this);
    }
}
