/*
 * Plays one turn locally and collects what must be sent for it. Play puts the game's question to a
 * random player, then steps the message manager until the end of the turn is requested. On the
 * way, each completed request is both recorded as a signal and passed to the base class.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using korvo.Logic.QLN.Messages.Signals;

namespace Vineyard.Dev;

/// <summary>Plays the awaited person's turn at random, up to its end, and keeps the answers as a client does.</summary>
sealed class RandomTurn : AIMessageManager
{
    readonly List<IkorvoSignal> answers = [];
    bool over;

    /// <summary>The game then holds the answers, but not the end of the turn.</summary>
    public static EndTurnSignal Play(Game game, SubtractiveRandom random)
    {
        var turn = new RandomTurn { game = game, Ai = new RovingPlayer(random) };
        ActionController.Ask(game, turn);
        while (!turn.over)
            turn.DoNextAction();
        // LastKnown is left for the caller to set. With 3 answers, Replica expects the server's
        // number to rise by 4, the end of the turn included.
        return new(turn.answers) { GameId = game.Id };
    }

    public override void RequestCompleteBoolean(Guid playerId, bool boolean)
    {
        // Recorded before the base call, so an answer given during that call would still be listed
        // after this one.
        answers.Add(new RequestCompleteBooleanSignal(game.Id, boolean));
        base.RequestCompleteBoolean(playerId, boolean);
    }

    public override void RequestCompleteInteger(Guid playerId, int integer)
    {
        answers.Add(new RequestCompleteIntegerSignal(game.Id, integer));
        base.RequestCompleteInteger(playerId, integer);
    }

    public override void RequestCompleteIntegerList(Guid playerId, List<int> list)
    {
        answers.Add(new RequestCompleteIntegerListSignal(game.Id, list));
        base.RequestCompleteIntegerList(playerId, list);
    }

    public override void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2)
    {
        answers.Add(new RequestCompleteIntegerList2Signal(game.Id, list, list2));
        base.RequestCompleteIntegerList2(playerId, list, list2);
    }

    /// <summary>
    /// Skips the base call and only stops the loop in Play; Replica ends the turn in its copy once
    /// the server's number fits.
    /// </summary>
    public override void RequestEndTurn(Guid playerId) => over = true;

    public override void DisplayCardDrawWarning(Guid playerId)
    {
    }
}
