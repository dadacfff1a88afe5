namespace Vineyard.Client.Toolkit;

/// <summary>
/// Brings the player from screen to screen: plays named queues of transitions, one at a time and in the order in which they were
/// asked for.
/// </summary>
public sealed class qvTransitionQueueManager : qvSceneSingleton<qvTransitionQueueManager>
{
    readonly Dictionary<string, qvTransitionQueue> queues = [];
    readonly Queue<qvTuple<string, Action?>> waiting = new();
    bool playing, locked;
    Vector2 screen;

    /// <summary>All durations of named transitions are divided by it. The options set it.</summary>
    public static float Speed { get => ChosenSpeed.Value; set => ChosenSpeed.Value = value; }
    static readonly PerClient<float> ChosenSpeed = new(() => 1);

    /// <summary>The queue that was played last. To ask for it again does nothing, so whoever changes the screen by other means clears it.</summary>
    public string CurrentState { get; set; } = "";

    /// <summary>Adds a queue: <c>Add("MenuToPlay", [(menu, "Exit"), (bar, "Exit")], [(board, "Enter")])</c>.</summary>
    public void Add(string name, params IEnumerable<IReadOnlyList<(ITweener Tweener, string TransitionName)>> groups) =>
        queues.Add(name, new(name, [.. groups.Select(members => new qvTransitionGroup(members))]));

    public bool Has(string queueName) => queues.ContainsKey(queueName);

    /// <summary>Plays a queue when those before it are through. The call also comes when there is nothing to play.</summary>
    public void Play(string queueName, Action? onComplete = null)
    {
        var queue = queues.GetValueOrDefault(queueName);
        if (queue == null)
            Db.LogError("Missingtransition: " + queueName, this);
        if (playing || locked)
        {
            waiting.Enqueue(new(queueName, onComplete));
            return;
        }
        playing = true;
        if (queue == null || queueName == CurrentState)
            Finish();
        else
            queue.Play(Finish);

        void Finish()
        {
            try
            {
                onComplete?.Invoke();
            }
            finally
            {
                DonePlaying(queueName);
            }
        }
    }

    /// <summary>Holds back all new requests.</summary>
    public void Lock() => locked = true;

    public void Unlock()
    {
        locked = false;
        if (!playing)
            PlayNext();
    }

    /// <summary>Lets the next request start at once, whatever is still playing.</summary>
    public void CancelPlaying() => playing = false;

    /// <summary>Deactivates the panels that have left, at the start and after the options have switched fast panels off.</summary>
    public void DoQualityChange()
    {
        foreach (var panel in Stage.Root.AllBelow<qvPanelTweener>().ToList())
            panel.DeactivateWhenHidden();
    }

    /// <summary>What the queues ask of elements that lack it, one line each.</summary>
    public IEnumerable<string> FindMissingStates() =>
        from queue in queues.Values
        from member in queue.Members
        where !member.Tweener.HasTransition(member.TransitionName)
        select $"The queue {queue.Name} sends {member.Tweener.Object} to \"{member.TransitionName}\", which it doesn't have";

    protected override void SetUp() => screen = Stage.Screen.Pixels;

    protected override void Start()
    {
        foreach (var missing in FindMissingStates())
            Db.LogError(missing, this);
        DoQualityChange();
    }

    protected override void Tick()
    {
        if (screen == Stage.Screen.Pixels)
            return;
        screen = Stage.Screen.Pixels;
        foreach (var tweener in queues.Values.SelectMany(queue => queue.Members).Select(member => member.Tweener).Distinct().ToList())
            if (tweener.Object.Exists())
                tweener.UpdateAllTransitions();
    }

    void DonePlaying(string queueName)
    {
        CurrentState = queueName;
        playing = false;
        PlayNext();
    }

    // While locked, this moves the first request to the end.
    void PlayNext()
    {
        if (waiting.TryDequeue(out var next))
            next.Unpack(Play);
    }
}
