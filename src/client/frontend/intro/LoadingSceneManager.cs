namespace Vineyard.Client.Frontend;

/// <summary>The first thing in the window: a vine that grows while the menu's pictures are read. Then the game takes over.</summary>
sealed class LoadingSceneManager : Component
{
    bool drawn;

    public required Slider ProgressBar { private get; init; }
    public required Text ProgressText { private get; init; }
    public required IReadOnlyList<Task> Loads { private get; init; }
    public required Action Activate { private get; init; }

    protected override void Tick()
    {
        if (drawn && ProgressBar.Value == 1)
        {
            Activate();
            Object.Destroy();
            return;
        }
        drawn = true;
        ProgressBar.SetWithoutEvent(Loads.Count(load => load.IsCompleted) / (float)Loads.Count);
        ProgressText.Words = Term("Start/Percent", (int)(ProgressBar.Value * 100));
    }
}
