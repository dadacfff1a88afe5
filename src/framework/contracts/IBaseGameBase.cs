using korvo.BaseLogic.AI;

namespace korvo.BaseLogic;

/// <summary>A game as the framework sees it.</summary>
public interface IBaseGameBase
{
    MetaGameInfos MetaGameInfos { get; set; }
    NetworkGameInfos NetworkGameInfos { get; set; }
    Guid Id { get; set; }
    List<TurnStep> TurnSteps { get; set; }
    Guid CurrentPlayer { get; set; }
    List<Guid> AwaitingInputFromPlayers { get; set; }
    List<Guid> AwaitingEndTurnFromPlayers { get; set; }

    /// <summary>The players in seat order.</summary>
    List<Guid> PlayerGuidsSorted { get; set; }

    /// <summary>Drops what need not travel with the game.</summary>
    void StripGameForSending();

    List<TurnStep> GetAllTurnSteps();

    /// <summary>The players in the order in which they were added.</summary>
    OrderedDictionary<Guid, IBasePlayerBase> BasePlayersDict();

    /// <summary>The version tag of the server's record from which this game was last rebuilt.</summary>
    Guid TIdPre { get; set; }

    Guid TIdPost { get; set; }
    List<ActionBase> UndoActionsBase { get; set; }
    Dictionary<Guid, List<AIActionHolder>>? StoredOfflineActions { get; set; }
}

/// <summary>The typed view of a game.</summary>
public interface IBaseGame<T, Q, R>
    where T : IBaseGame<T, Q, R>
    where Q : IBasePlayer<Q, R>
    where R : IGameStatistics
{
    T? PreviousState { get; set; }
    OrderedDictionary<Guid, Q> Players { get; set; }

    /// <summary>This game is a copy of another.</summary>
    bool Copy { get; set; }
}
