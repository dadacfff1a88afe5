namespace korvo.Logic.QLN;

/// <summary>
/// One step of the rules as data. Cards, boards and the engine build trees of these; the queue, cards, triggers and
/// copies of a game all hold the same objects, so what is written into one is seen by every holder.
/// </summary>
public class QLNActionBase
{
    public ActionType Type;
    public List<PreconditionBase> Preconditions = [];
    public List<QLNActionBase> FollowUpActions = [];
    public Guid UndoPlayer;
    public bool Optional;
    public bool OptionalProcessed;
    public SpecificCardType FromCard = SpecificCardType.NONE;
    public WorkerType FromWorker;
    public bool OnlyOncePerTurn;

    public QLNActionBase() { }

    protected QLNActionBase(ActionType type) => Type = type;

    /// <summary>This record, or a clone where the engine notes something in it while a game runs.</summary>
    internal QLNActionBase WithOwnNotes() => this is EndTurnAction || OptionalProcessed ? Clone() : this;

    /// <summary>A record to write into. It shares its preconditions and follow-ups with this one.</summary>
    internal QLNActionBase Clone() => (QLNActionBase)MemberwiseClone();
}
