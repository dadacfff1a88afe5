namespace korvo.Logic.QLN;

public sealed class Worker
{
    public Guid Owner { get; set; }
    public WorkerType WorkerType { get; set; }

    /// <summary>A messenger on a space of a later season waits for that season to begin.</summary>
    public bool ToBeActivatedMessenger { get; set; }

    public Worker() { }

    public Worker(Worker copyFrom)
    {
        Owner = copyFrom.Owner;
        WorkerType = copyFrom.WorkerType;
        ToBeActivatedMessenger = copyFrom.ToBeActivatedMessenger;
    }
}
