using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN.AI;
using korvo.Logic.QLN.Messages.Messages;
using korvo.Logic.QLN.Messages.Signals;

namespace korvo.Logic.QLN;

/// <summary>The turns of people and of computers.</summary>
public partial class BackendGameLogicController
{
    // No question asks for as many. After the game's end the rules ask for none, and check none.
    const int LongestList = 64;

    protected override ServerMessageManagerBase CreateServerMessageManagerImpl(IBaseGameBase game, IEnumerable<Guid> receivers) =>
        new ServerMessageManager { Game = Current(game), ReceiverIds = [.. receivers] };

    /// <summary>Applies and records a person's answers and the end of their turn. After a failure the game is half changed: drop it.</summary>
    public void ApplyTurn(Game game, Guid playerId, List<IkorvoSignal>? answers, ServerMessageManagerBase manager)
    {
        if (answers?.TrueForAll(IsAnswer) == false)
            throw new RuleException("That is no answer");

        var rules = EndTurnTypeSwitchOnServer(game, playerId, manager);
        try
        {
            answers?.ForEach(answer =>
            {
                RequireOffered(game, game.Players[playerId], answer);
                rules.Switch(answer);
            });
        }
        catch (Exception exception) when (exception is ArgumentOutOfRangeException or IndexOutOfRangeException)
        {
            throw new RuleException("There is no such choice");
        }
        manager.RequestEndTurn(playerId);
        EndTurnOnServer(game, playerId, manager);
    }

    /// <summary>The end of a person's turn, if the messages begin with it and with these very answers.</summary>
    public static NotifyEndTurnMessage? FindTurn(List<korvoMessageBase> messages, Guid playerId, List<IkorvoSignal> answers) =>
        messages.ElementAtOrDefault(answers.Count) is NotifyEndTurnMessage end && end.PlayerId == playerId && answers.Zip(messages).All(IsRecorded)
            ? end
            : null;

    static bool IsRecorded((IkorvoSignal? Sent, korvoMessageBase Kept) answer) => answer switch
    {
        (RequestCompleteBooleanSignal sent, RequestCompleteBooleanMessage kept) => sent.Boolean == kept.Boolean,
        (RequestCompleteIntegerSignal sent, RequestCompleteIntegerMessage kept) => sent.Integer == kept.Integer,
        (RequestCompleteIntegerListSignal { List: { } list }, RequestCompleteIntegerListMessage kept) => list.SequenceEqual(kept.List),
        (RequestCompleteIntegerList2Signal { List: { } list, List2: { } list2 }, RequestCompleteIntegerList2Message kept) =>
            list.SequenceEqual(kept.List) && list2.SequenceEqual(kept.List2),
        _ => false,
    };

    static bool IsAnswer(IkorvoSignal? signal) => signal
        is RequestCompleteBooleanSignal or RequestCompleteIntegerSignal or RequestPromptUndoSignal
        or RequestCompleteIntegerListSignal { List.Count: <= LongestList }
        or RequestCompleteIntegerList2Signal { List.Count: <= LongestList, List2.Count: <= LongestList };

    // Or a changed client could keep what a card costs, and be paid for nothing.
    static void RequireOffered(Game game, Player player, IkorvoSignal answer)
    {
        if (!game.AwaitingInputFromPlayers.Contains(player.Id))
            return;                                                 // the rules have a word for that
        var offered = answer switch
        {
            RequestCompleteIntegerSignal one       => Offers.Include(game, player, one.Integer),
            RequestCompleteIntegerListSignal some  => Offers.Include(game, player, some.List),
            RequestCompleteIntegerList2Signal both => Offers.Include(game, both.List, both.List2),
            _ => true,
        };
        if (!offered)
            throw new RuleException("This isn't on offer");
    }

    /// <summary>An answer is recorded once the rules have taken it, so computers must stay blocked meanwhile.</summary>
    protected override TypeSwitch CreateServerEndTurnTypeSwitch(Game game, Guid accountId, IMessageManagerBase mm)
    {
        var port = (IQLNMessageManager)mm;
        return new TypeSwitch()
            .Case<RequestCompleteIntegerListSignal>(answer =>
            {
                GameLogicController.RequestCompleteIntegerList(Current(game), accountId, port, answer.List);
                port.RequestCompleteIntegerList(accountId, answer.List);
            })
            .Case<RequestCompleteIntegerList2Signal>(answer =>
            {
                GameLogicController.RequestCompleteIntegerList2(Current(game), accountId, port, answer.List, answer.List2);
                port.RequestCompleteIntegerList2(accountId, answer.List, answer.List2);
            })
            .Case<RequestCompleteBooleanSignal>(answer =>
            {
                GameLogicController.RequestCompleteBoolean(Current(game), accountId, port, answer.Boolean);
                port.RequestCompleteBoolean(accountId, answer.Boolean);
            })
            .Case<RequestCompleteIntegerSignal>(answer =>
            {
                GameLogicController.RequestCompleteInteger(Current(game), accountId, port, answer.Integer);
                port.RequestCompleteInteger(accountId, answer.Integer);
            })
            .Case<RequestPromptUndoSignal>(_ => { });    // people undo on their own device, before they send their turn
    }

    protected override void ServerEndTurn(Game game, Guid playerId, IMessageManagerBase mm) =>
        GameLogicController.RequestEndTurn(Current(game), playerId, (IQLNMessageManager)mm);

    /// <summary>Reserved: the rules know no way to go on from here. A turn ends through <c>EndTurnOnServer</c>.</summary>
    public static void RequestEndTurn(Game game, Guid playerId, IQLNMessageManager messageManager)
    {
        if (!game.AwaitingEndTurnFromPlayers.Remove(playerId))
            throw new RuleException($"Not expecting endturn from this player: {playerId}");

        messageManager.DisplayPlayerTurnEnded(playerId);
        ActionController.CheckAndExecuteAction(new ContinueAction(), Current(game), game.Players[playerId], messageManager);
    }

    public override IBaseAi CreateServerAI(Game game, int level) =>
        new UctAI(Current(game), (DifficultyLevel)Math.Clamp(level, (int)DifficultyLevel.Easy, (int)DifficultyLevel.Hard));

    /// <summary>One whole turn of the awaited computer. The manager must be in its computers' mode, and is spent afterwards.</summary>
    public void PlayComputerTurn(Game game, ServerMessageManager manager)
    {
        var computer = OnlineGame.Awaited(game)!.Id;
        switch (game.RoundDescription.ActionToComplete)
        {
            case OracleAction: manager.RequestCompleteBoolean(computer, true); break;   // asked of the person who sat here
            case EndTurnAction: manager.RequestEndTurn(computer); break;
            default: RunServerAI(game, manager, manager.AI!); break;
        }

        // Or the next computer would begin at once, at this one's level.
        manager.BlockAi = true;
        if (!game.MetaGameInfos.GameEnded)
            EndTurnOnServer(game, computer, manager);
    }

    /// <summary>Starts the computer on the pending question. It goes on by itself until it asks to end its turn.</summary>
    public override void RunServerAI(Game game, IMessageManagerBase mm, IBaseAi ai)
    {
        var awaited = Current(game).AwaitingInputFromPlayers.Select(id => game.Players[id]).FirstOrDefault(player => player.IsAI)
            ?? throw new InvalidOperationException("No AI Player found, but RunServerAI called.");

        switch (game.RoundDescription.ActionToComplete)
        {
            case null or PlayerTurnAction:
                ((IQLNAI)ai).DoPlayerTurn(game, (IQLNMessageManager)mm, awaited.Id);
                break;
            case (OracleAction or PromptUndoAction) and var forPeopleOnly:
                throw new InvalidOperationException($"Don't know where to start from: {forPeopleOnly.Type}");
            case var _ when game.Players[game.CurrentPlayer].IsAI:      // a person may be asked meanwhile
                PendingQuestion.Ask((IQLNAI)ai, game, (IQLNMessageManager)mm);
                break;
        }
    }
}
