namespace korvo.Logic.QLN.AI;

/// <summary>
/// The port of a game that a computer player plays by itself: each question goes to the player, each answer to the
/// rules. Ordinary placements wait until <see cref="DoNextAction"/> asks for them, so that such a game can be played on
/// step by step.
/// </summary>
public partial class AIMessageManager : IComputerQuestions
{
    readonly Queue<Guid> placeWorkerActions = new();

    public Game game { get; set; } = null!;
    public IQLNAI Ai { get; set; } = null!;

    /// <summary>Tells the course of the game on the console.</summary>
    public bool verbose { get; set; }

    Game IComputerQuestions.Table => game;
    IQLNAI IComputerQuestions.Computer(Guid playerId) => Ai;

    public void ClearQueue() => placeWorkerActions.Clear();

    /// <summary>Has the waiting placement answered, and the game played on from there to the next one.</summary>
    public void DoNextAction()
    {
        if (placeWorkerActions.Count != 1)
            throw new InvalidOperationException("Wrong queuing");

        Trace("InteractionPlaceWorker. ");
        Ai.DoPlaceWorker(game, this, placeWorkerActions.Dequeue(), false);
    }

    public virtual void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard)
    {
        if (planner)
            Ai.DoPlaceWorker(game, this, playerId, true);
        else
            placeWorkerActions.Enqueue(playerId);
    }

    public virtual void InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer)
    {
        if (keepplayer)
            return;
        if (verbose)
            PrintGame();
        Trace();
        Ai.DoPlayerTurn(game, this, playerId);
    }

    public virtual void InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) =>
        throw new InvalidOperationException("This shouldn't be used anymore");

    public virtual void InteractionPromptUndo(Guid playerId, SpecificCardType fromcard) =>
        throw new InvalidOperationException("Should not be called for AI");

    public virtual void RequestCompleteBoolean(Guid playerId, bool boolean)
    {
        Trace($"{Name(playerId)} boolean: {boolean}");
        GameLogicController.RequestCompleteBoolean(game, playerId, this, boolean);
    }

    public virtual void RequestCompleteInteger(Guid playerId, int integer)
    {
        Trace($"{Name(playerId)} integer: {integer}");
        GameLogicController.RequestCompleteInteger(game, playerId, this, integer);
    }

    public virtual void RequestCompleteIntegerList(Guid playerId, List<int> list)
    {
        Trace($"{Name(playerId)} list: {list}");
        GameLogicController.RequestCompleteIntegerList(game, playerId, this, list);
    }

    public virtual void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2)
    {
        Trace($"{Name(playerId)} list: {list} list2: {list2}");
        GameLogicController.RequestCompleteIntegerList2(game, playerId, this, list, list2);
    }

    public virtual void RequestEndTurn(Guid playerId)
    {
        Trace();
        GameLogicController.RequestEndTurn(game, playerId, this);
    }

    public virtual void RequestPromptUndo(Guid playerId)
    {
        Trace();
        GameLogicController.RequestPromptUndo(game, playerId, this);
    }
}
