namespace korvo.Logic.QLN;

/// <summary>The engine's working state in a game: the pending step, the steps to come (the first is next), and the last answer.</summary>
public sealed class ActiveRoundDescription
{
    public QLNActionBase? ActionToComplete { get; set; }
    public List<QLNActionBase> EnqueuedActions { get; set; } = [];
    public ReplyType ReplyType { get; set; }
    public bool BooleanReply { get; set; }
    public List<int> IntegerListReply { get; set; } = null!;
    public List<int> IntegerListReply2 { get; set; } = null!;
    public int IntegerReply { get; set; }

    public ActiveRoundDescription() { }

    /// <summary>The answers stay behind: a copy starts without one.</summary>
    public ActiveRoundDescription(ActiveRoundDescription copyFrom)
    {
        ActionToComplete = copyFrom.ActionToComplete;
        EnqueuedActions = [.. copyFrom.EnqueuedActions];
        ReplyType = copyFrom.ReplyType;
    }

    /// <summary>Gives this game records of its own where the engine writes into them while it runs.</summary>
    internal void OwnNotes()
    {
        ActionToComplete = ActionToComplete?.WithOwnNotes();
        for (var i = 0; i < EnqueuedActions.Count; i++)
            EnqueuedActions[i] = EnqueuedActions[i].WithOwnNotes();
    }

    public void Clear(bool clearenqueuedactions)
    {
        ActionToComplete = null;
        if (clearenqueuedactions)
            EnqueuedActions.Clear();
    }
}
