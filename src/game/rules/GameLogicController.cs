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

    /// <summary>
    /// A call into the rules on a live game: all of it takes effect, or the game is put back to where it was and the error
    /// goes on to the caller.
    /// </summary>
    public static void AllOrNothing(Game game, Action call)
    {
        var before = game.PrivateCopy();
        try
        {
            call();
        }
        catch
        {
            game.Restore(before);
            throw;
        }
    }

    public static void RequestCompleteBoolean(Game game, Guid playerId, IQLNMessageManager messageManager, bool boolean) =>
        Complete(game, playerId, messageManager, ReplyType.Bool, Reply.Of(game) with { Boolean = boolean });

    public static void RequestCompleteInteger(Game game, Guid playerId, IQLNMessageManager messageManager, int integer) =>
        Complete(game, playerId, messageManager, ReplyType.Integer, Reply.Of(game) with { Integer = integer });

    public static void RequestCompleteIntegerList(Game game, Guid playerId, IQLNMessageManager messageManager, List<int> integerList) =>
        Complete(game, playerId, messageManager, ReplyType.IntegerList, Reply.Of(game) with { List = integerList });

    public static void RequestCompleteIntegerList2(
        Game game, Guid playerId, IQLNMessageManager messageManager, List<int> integerList, List<int> integerList2) =>
        Complete(game, playerId, messageManager, ReplyType.IntegerList2, Reply.Of(game) with { List = integerList, List2 = integerList2 });

    static void Complete(Game game, Guid playerId, IQLNMessageManager port, ReplyType kind, in Reply reply)
    {
        if (!ExpectsAnswer(game, playerId, kind))
            return;

        var before = Reply.Of(game);
        reply.PutInto(game);
        try
        {
            ActionController.CompleteAction(game, game.Players[playerId], port);
        }
        catch
        {
            // A refused answer leaves no trace.
            before.PutInto(game);
            throw;
        }
    }

    /// <summary>Answers that arrive after the end of the game are ignored.</summary>
    static bool ExpectsAnswer(Game game, Guid playerId, ReplyType kind)
    {
        if (game.GamePhase == GamePhase.EndPhase)
            return false;
        if (!game.AwaitingInputFromPlayers.Contains(playerId))
            throw new RuleException("Wrong player");
        if (!IsActionPending(game) || game.RoundDescription.ActionToComplete is EndTurnAction)
            throw new RuleException($"RequestComplete{Name(kind)}: No action to complete");
        if (game.RoundDescription.ReplyType != kind)
            throw new RuleException($"Not expecting {Name(kind)} reply but {game.RoundDescription.ReplyType}");
        return true;
    }

    static string Name(ReplyType kind) => kind == ReplyType.Bool ? "Boolean" : kind.ToString();

    /// <summary>An action that was answered from inside its own question isn't pending any more, though the engine hasn't gone on yet.</summary>
    static bool IsActionPending(Game game) => game.RoundDescription.ActionToComplete != null && !game.IsGoingOn;

    public static void RequestEndTurn(Game game, Guid playerId, IQLNMessageManager messageManager)
    {
        if (!game.AwaitingEndTurnFromPlayers.Contains(playerId))
            throw new RuleException($"Not expecting EndTurn from this player: {playerId}");
        if (game.RoundDescription.ActionToComplete is not EndTurnAction || !IsActionPending(game))
            throw new RuleException("RequestEndTurn: No action to complete");
        ActionController.CompleteAction(game, game.Players[playerId], messageManager);
    }

    /// <summary>Ends the game for a computer player. A person is only asked, and the call fails.</summary>
    public static void RequestPromptUndo(Game game, Guid playerId, IQLNMessageManager messageManager)
    {
        var pending = game.RoundDescription.ActionToComplete;
        try
        {
            ActionController.CheckAndExecuteAction(new PromptUndoAction(), game, game.Players[playerId], messageManager);
        }
        catch
        {
            game.RoundDescription.ActionToComplete = pending;
            throw;
        }
    }

    /// <summary>The computer plays a seat from now on. With fewer than two people left the game ends.</summary>
    public static void AITakeOver(Game game, Guid userId, IQLNMessageManager mm)
    {
        if (game.MetaGameInfos.GameEnded)
            return;
        LeaveSeat(game, userId);
        game.Players[userId].ImageUrl = ComputerPictures.Online(2);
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

    public override IReloadMessageManager CreateReloadMessageManager() => new ReloadMessageManager();

    public override Dictionary<Guid, int>? GetCurrentGamePosition(Game game) => null;

    /// <summary>The places of the round description through which an answer reaches its handler.</summary>
    readonly record struct Reply(bool Boolean, int Integer, List<int> List, List<int> List2)
    {
        public static Reply Of(Game game)
        {
            var round = game.RoundDescription;
            return new(round.BooleanReply, round.IntegerReply, round.IntegerListReply, round.IntegerListReply2);
        }

        public void PutInto(Game game)
        {
            var round = game.RoundDescription;
            (round.BooleanReply, round.IntegerReply, round.IntegerListReply, round.IntegerListReply2) = (Boolean, Integer, List, List2);
        }
    }
}
