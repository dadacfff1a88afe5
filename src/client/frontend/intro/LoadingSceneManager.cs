namespace Vineyard.Client.Frontend;

/// <summary>The first thing in the window: a vine that grows while the menu's pictures are read. Then the game takes over.</summary>
sealed class LoadingSceneManager : Component
{
    bool drawn;

    /// <summary>They are unseen until they have been read: the first picture takes half a second, for which the first frame doesn't wait.</summary>
    public required SceneObject Pictures { private get; init; }
    public required Slider ProgressBar { private get; init; }
    public required Text ProgressText { private get; init; }
    public required IReadOnlyList<Task> Loads { private get; init; }
    public required Action Activate { private get; init; }

    protected override void Start() => _ = ShowPictures();

    protected override void Tick()
    {
        if (drawn && ProgressBar.Value == 1)
        {
            Begin();
            return;
        }
        drawn = true;
        ProgressBar.SetWithoutEvent(Loads.Count(load => load.IsCompleted) / (float)Loads.Count);
        ProgressText.Words = Term("Start/Percent", (int)(ProgressBar.Value * 100));
    }

    async Promise ShowPictures()
    {
        await Pictures.ReadAhead();
        if (!Destroyed)
            Tween(Times.Hover).Opacity(Pictures, 1);
    }

    // A file of the game that is missing or out of reach stops the start, and the window says so.
    void Begin()
    {
        Enabled = false;
        try
        {
            Activate();
            Object.Destroy();
        }
        catch (Exception e)
        {
            Db.LogException("The game can't start: ", e);
            ProgressText.Words = Term("Errors/CannotStart");
        }
    }
}
