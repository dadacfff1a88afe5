/*
 * Gives members that lack a default an empty virtual body; the rest fall back on the interface's
 * empty defaults. Subclasses can override the virtual ones directly, but to receive any other call
 * they must list IQLNMessageManager again among their base types.
 */
namespace korvo.Logic.QLN;

/// <summary>A port that ignores everything, for games that nobody watches. Others override what they need.</summary>
public class QLNDummyMessageManager : IQLNMessageManager
{
    public virtual void RequestCompleteBoolean(Guid playerId, bool boolean) { }
    public virtual void RequestCompleteInteger(Guid playerId, int integer) { }
    public virtual void RequestCompleteIntegerList(Guid playerId, List<int> list) { }
    public virtual void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2) { }
    public virtual void RequestEndTurn(Guid playerId) { }
    public virtual void RequestPromptUndo(Guid playerId) { }

    public virtual void DisplayAITakeover(Guid surrenderid) { }
    /// <summary>
    /// Overriding this doesn't catch the call that names a player, which keeps its own default.
    /// </summary>
    public virtual void DisplayRemoveAllWorkers() { }
    public virtual void DisplayInnkeeperNotAllowed(WorkerType randomReplacement) { }
}
