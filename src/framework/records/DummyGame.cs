/*
 * Carries the data of a game as plain properties with no rules behind them. The constructor fills
 * in nothing, so whoever creates an instance, by hand or by deserializing, has to supply the lists
 * and info objects before they are read.
 */
using korvo.BaseLogic.AI;
using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic;

/// <summary>A game without rules: what the framework can hold of a game it doesn't know.</summary>
public class DummyGame : IBaseGameBase
{
    /// <summary>
    /// The null! only quiets the compiler: the property is null until it is assigned.
    /// </summary>
    public MetaGameInfos MetaGameInfos { get; set; } = null!;
    public NetworkGameInfos NetworkGameInfos { get; set; } = null!;
    public Guid Id { get; set; }
    public List<TurnStep> TurnSteps { get; set; } = null!;
    public List<korvoMessageBase>? GameSteps { get; set; }
    public Guid CurrentPlayer { get; set; }
    public List<Guid> AwaitingInputFromPlayers { get; set; } = null!;
    public List<Guid> AwaitingEndTurnFromPlayers { get; set; } = null!;
    public List<Guid>? PlayerOrder { get; set; }
    public Guid PlayerOneID { get; set; }
    public Guid PlayerTwoID { get; set; }
    public List<Guid> PlayerGuidsSorted { get; set; } = null!;
    public Guid TIdPre { get; set; }
    public Guid TIdPost { get; set; }
    public List<ActionBase> UndoActionsBase { get; set; } = null!;
    public Dictionary<Guid, List<AIActionHolder>>? StoredOfflineActions { get; set; }
    public int GameMessageCount { get; set; }

    /// <summary>
    /// This method and the two after it throw on every call, so code that handles games through the
    /// interface can't use them on this type.
    /// </summary>
    public void StripGameForSending() => throw new NotImplementedException();
    public List<TurnStep> GetAllTurnSteps() => throw new NotImplementedException();
    public OrderedDictionary<Guid, IBasePlayerBase> BasePlayersDict() => throw new NotImplementedException();
}
