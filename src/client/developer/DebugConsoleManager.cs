namespace Vineyard.Client.Developer;

/// <summary>The log as rows. A click on a row shows or hides what follows its first line.</summary>
sealed class DebugConsoleManager(DebugLog log, ScrollView view) : Component
{
    const int LongestTrace = 4000;

    long lastLoaded;
    /// <summary>The rows have their heights only a frame after they are built.</summary>
    int framesToScroll;

    public required Toggle UpdateLogToggle { private get; init; }
    public required Toggle ScrollToBottomToggle { private get; init; }

    protected override void Wake() => ScrollToBottomToggle.Changed += _ => framesToScroll = 1;
    protected override void OnEnable() => Load();

    protected override void Tick()
    {
        if (framesToScroll > 0 && --framesToScroll == 0 && ScrollToBottomToggle.On)
            view.VerticalPosition = 0;
        if (UpdateLogToggle.On)
            Load();
    }

    void Load()
    {
        foreach (var line in log.Since(lastLoaded))
        {
            if (view.Content.Children.Count == DebugLog.MaxEntryCount)
                view.Content.Children[0].Destroy();
            view.Content.AddLogRow(line with { Trace = line.Trace[..Math.Min(line.Trace.Length, LongestTrace)] });
            (lastLoaded, framesToScroll) = (line.Number, 2);
        }
    }
}
