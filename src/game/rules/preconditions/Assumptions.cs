namespace korvo.Logic.QLN;

/// <summary>
/// What a legality question takes for granted beyond the state of the game. It travels with the question, so that
/// nothing is written into the game or into the records that its copies share.
/// </summary>
/// <param name="SoldatoPaid">The fee for other players' Soldato workers is paid already.</param>
/// <param name="Space">The space that preconditions without one of their own are asked for.</param>
/// <param name="LiraSpent">Lira that the player has spent by then.</param>
/// <param name="WorkerRetrieved">One more normal worker is back with the player by then.</param>
/// <param name="WorkerPlaced">This worker has left the player's supply by then.</param>
public readonly record struct Assumptions(
    bool SoldatoPaid = false,
    ActionSpaceType? Space = null,
    int LiraSpent = 0,
    bool WorkerRetrieved = false,
    Worker? WorkerPlaced = null);
