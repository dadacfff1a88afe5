namespace Vineyard.Client.Session;

/// <summary>
/// Turns all that the rules report and the players answer into commands, and runs one of them at a time: displays first, then
/// interactions, then requests. Any thread may queue a command; all else belongs to the main thread.
/// </summary>
public sealed partial class MessageManager : qvSceneSingleton<MessageManager>, IQuestionCommands
{
    const double Patience = 8;

    readonly CommandQueue[] queues = [new(), new(), new()];
    QueueKind runningKind;
    bool choosing;

    /// <summary>A command has joined a queue. Raised on the thread that queued it.</summary>
    public event Action<ICommand, QueueKind>? Queued;
    /// <summary>A command is about to run.</summary>
    public event Action<ICommand>? CommandStarted;
    /// <summary>A command has failed; the next one runs all the same.</summary>
    public event EventHandler<Exception>? ExceptionEvent;

    /// <summary>The command that holds up the queues.</summary>
    public ICommand? Running { get; private set; }
    /// <summary>The display or interaction that began last; none once a request has begun.</summary>
    public ICommand? CurrentInteraction { get; private set; }
    public List<ICommand> ConsoleMessages { get; } = [];

    /// <summary>Nothing runs and nothing waits.</summary>
    public bool Idle => Running == null && AreQueuesEmpty();

    public void TryDisplay(ICommand command) => Enqueue(command, QueueKind.Display);
    public void TryInteraction(ICommand command) => Enqueue(command, QueueKind.Interaction);
    public void TryRequest(ICommand command) => Enqueue(command, QueueKind.Request);

    /// <summary>The questions of the rules wait behind what led to them.</summary>
    void IQuestionCommands.Queue(IInteraction decision) => TryDisplay(decision);

    public void AddMessageToConsole(ICommand command) => ConsoleMessages.Add(command);

    public bool AreQueuesEmpty() => queues.All(queue => queue.Count == 0);
    public List<ICommand> GetQueuedDisplays() => Displays.ToList();
    public Type? GetNextDisplayType() => Displays.First?.GetType();

    /// <summary>Drops what waits. The running command still holds up what comes later.</summary>
    public void ClearQueues()
    {
        foreach (var queue in queues)
            queue.CutAt(0);
    }

    /// <summary>Stops waiting for the running command. Its end means nothing any more.</summary>
    public void ResetWaitingFor() => Running = null;

    public void EmptyQueues()
    {
        ClearQueues();
        ResetWaitingFor();
    }

    /// <summary>Stops waiting for a running display, and goes on.</summary>
    public void CancelInteraction()
    {
        if (runningKind == QueueKind.Display)
            Running = null;
        RunNext();
    }

    protected override void SetUp() => Log.Written += Watch;
    protected override void OnDestroy() => Log.Written -= Watch;
    protected override void Tick() => RunNext();

    CommandQueue Displays => queues[(int)QueueKind.Display];
    static Guid GameId => GameHolder.InstanceOrNull?.CurrentGameGuid ?? Guid.Empty;

    void Enqueue(ICommand command, QueueKind kind)
    {
        Db.Log($"Enqueing new {Word(kind)}: {command.GetType().Name} for game: {GameId}");
        queues[(int)kind].Add(command);
        Queued?.Invoke(command, kind);
    }

    // Commands that end at once follow each other in this loop, so that they take no stack.
    void RunNext()
    {
        if (choosing)
            return;
        choosing = true;
        try
        {
            while (Running == null && !Destroyed && NextKind() is { } kind)
                Run(queues[(int)kind].Take(), kind);
        }
        finally
        {
            choosing = false;
        }
    }

    QueueKind? NextKind() =>
        Displays.Count > 0 ? QueueKind.Display
        : queues[(int)QueueKind.Interaction].Count > 0 ? GameRoads.Instance.Reloading ? null : QueueKind.Interaction
        : queues[(int)QueueKind.Request].Count > 0 ? QueueKind.Request
        : null;

    void Run(ICommand command, QueueKind kind)
    {
        (Running, runningKind) = (command, kind);
        CurrentInteraction = kind == QueueKind.Request ? null : command;
        Db.Log($"Executing {Word(kind)}: {command.GetType().Name} for game: {GameId}");
        Promise done;
        try
        {
            if (kind != QueueKind.Request && command.MessageAsString() != "")
                AddMessageToConsole(command);
            CommandStarted?.Invoke(command);
            done = command.Execute();
        }
        catch (Exception e)
        {
            done = new Deferred().RejectWith(e);
        }
        done.Always(() => End(command, kind, done.IsResolved ? null : done.Error ?? new InvalidOperationException("The command was rejected")));
    }

    void End(ICommand command, QueueKind kind, Exception? error)
    {
        try
        {
            if (error is null or OperationCanceledException)
                return;
            Db.LogException($"Error in ExecuteNext{kind}: {command.GetType().Name} for game: {GameId}", error);
            ExceptionEvent?.Invoke(this, error);
        }
        finally
        {
            if (ReferenceEquals(Running, command))
            {
                Running = null;
                if (error is not OperationCanceledException)
                    RunNext();      // else in the next frame, when the new scope has begun
            }
        }
    }

    /// <summary>An exception in a callback may have taken the end of the running command with it. The game must not wait for that.</summary>
    void Watch(LogEntry entry)
    {
        if (entry is not { Level: LogLevel.Error, Exception: { } error } || Object.Stage?.MainThread.IsCurrent != true)
            return;
        if (Running is not { } command || runningKind != QueueKind.Display || command is DisplayChangeCurrentPlayerCommand or DisplayCardDrawWarningCommand)
            return;
        After(Patience, () =>
        {
            if (ReferenceEquals(Running, command))
                End(command, QueueKind.Display, error);
        });
    }

    static string Word(QueueKind kind) => kind.ToString().ToLowerInvariant();
}
