using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>
/// The front door of the rules: games begin here, and every answer comes in here. Each call runs the game to its next
/// question. What the rules refuse is told by an exception before anything has changed; an error after that leaves the
/// game in between, so whoever plays a live game keeps a copy to go back to.
/// </summary>
public partial class GameLogicController : GameLogicControllerBase<Game, Player, Statistics>
{
    public override void StartGame(Game game, IMessageManagerBase? messageManager)
    {
        GameComponentController.CheckOldSharecropperLogic(game);
        var port = (IQLNMessageManager)(messageManager ?? new QLNDummyMessageManager());
        foreach (var id in game.PlayerGuidsSorted)
            TurnTimeHelper.SetPlayerTimeQuota(game, id);
        ActionController.CheckAndExecuteAction(new StartGameAction(), game, game.Players[game.PlayerGuidsSorted[0]], port);
    }

    public static void RequestCompleteBoolean(Game game, Guid playerId, IQLNMessageManager messageManager, bool boolean)
    {
        if (!ExpectsAnswer(game, playerId, ReplyType.Bool))
            return;
        game.RoundDescription.BooleanReply = boolean;
        ActionController.CompleteAction(game, game.Players[playerId], messageManager);
    }

    public static void RequestCompleteInteger(Game game, Guid playerId, IQLNMessageManager messageManager, int integer)
    {
        if (!ExpectsAnswer(game, playerId, ReplyType.Integer))
            return;
        game.RoundDescription.IntegerReply = integer;
        ActionController.CompleteAction(game, game.Players[playerId], messageManager);
    }

    public static void RequestCompleteIntegerList(Game game, Guid playerId, IQLNMessageManager messageManager, List<int> integerList)
    {
        if (!ExpectsAnswer(game, playerId, ReplyType.IntegerList))
            return;
        game.RoundDescription.IntegerListReply = integerList;
        ActionController.CompleteAction(game, game.Players[playerId], messageManager);
    }

    public static void RequestCompleteIntegerList2(Game game, Guid playerId, IQLNMessageManager messageManager, List<int> integerList, List<int> integerList2)
    {
        if (!ExpectsAnswer(game, playerId, ReplyType.IntegerList2))
            return;
        game.RoundDescription.IntegerListReply = integerList;
        game.RoundDescription.IntegerListReply2 = integerList2;
        ActionController.CompleteAction(game, game.Players[playerId], messageManager);
    }

    /// <summary>Answers that arrive after the end of the game are ignored.</summary>
    static bool ExpectsAnswer(Game game, Guid playerId, ReplyType kind)
    {
        if (game.GamePhase == GamePhase.EndPhase)
            return false;
        if (!game.AwaitingInputFromPlayers.Contains(playerId))
            throw new RuleException("Wrong player");
        if (!IsActionPending(game))
            throw new RuleException($"RequestComplete{Name(kind)}: No action to complete");
        if (game.RoundDescription.ReplyType != kind)
            throw new RuleException($"Not expecting {Name(kind)} reply but {game.RoundDescription.ReplyType}");
        return true;
    }

    static string Name(ReplyType kind) => kind == ReplyType.Bool ? "Boolean" : kind.ToString();

    /// <summary>An action that was answered from inside its own question isn't pending any more, though the engine hasn't gone on yet.</summary>
    static bool IsActionPending(Game game) => game.RoundDescription.ActionToComplete is not null && !game.IsGoingOn;

    public static void RequestEndTurn(Game game, Guid playerId, IQLNMessageManager messageManager)
    {
        if (!game.AwaitingEndTurnFromPlayers.Contains(playerId))
            throw new RuleException($"Not expecting EndTurn from this player: {playerId}");
        if (game.RoundDescription.ActionToComplete is not EndTurnAction || !IsActionPending(game))
            throw new RuleException("RequestEndTurn: No action to complete");
        ActionController.CompleteAction(game, game.Players[playerId], messageManager);
    }

    public static void RequestPromptUndo(Game game, Guid playerId, IQLNMessageManager messageManager) =>
        ActionController.CheckAndExecuteAction(new PromptUndoAction(), game, game.Players[playerId], messageManager);

    /// <summary>The computer plays a seat from now on. With fewer than two people left the game ends.</summary>
    public static void AITakeOver(Game game, Guid userId, IQLNMessageManager mm)
    {
        if (game.MetaGameInfos.GameEnded)
            return;
        LeaveSeat(game, userId);
        game.Players[userId].ImageUrl = "ai_2";
        if (!HasCompany(game))
            EndPhase(game, mm);
    }

    public static void Surrender(Game data, Guid surrenderid, IQLNMessageManager messageManager)
    {
        LeaveSeat(data, surrenderid);
        if (HasCompany(data))
            messageManager.DisplayAITakeover(surrenderid);
        else
            EndPhase(data, messageManager);
    }

    static void LeaveSeat(Game game, Guid id)
    {
        var player = game.Players[id];
        player.IsAI = true;
        player.DroppedOut = true;
    }

    static bool HasCompany(Game game)
    {
        var people = 0;
        foreach (var player in game.Players.Values)
            if (!player.IsAI)
                people++;
        return people >= 2 && game.MetaGameInfos.GameType != GameType.Local;
    }

    /// <summary>Structure cards don't exist for a game without the expansion.</summary>
    public static SpecificCardType SafeSpecificCardType(Game game, SpecificCardType type) =>
        type <= SpecificCardType.STANDARD_COUNT || Array.IndexOf(game.LorvaneOptions, true) >= 0 ? type : SpecificCardType.NONE;

    public override IMessageManagerBase CreateDummyMessageManager() => new QLNDummyMessageManager();

    public override IReloadMessageManager CreateReloadMessageManager() => throw new NotImplementedException();

    public override Dictionary<Guid, int>? GetCurrentGamePosition(Game game) => null;
}
