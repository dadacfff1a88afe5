namespace Vineyard.Client.Table;

/// <summary>A tag with the own clock and the connection.</summary>
public sealed record ClockTag(SceneObject Root, Text Time, Image Signal);

/// <summary>
/// The own clock and the connection, on a tag beside the sun with which a turn is committed. It stands in for awning and top bar while
/// the parlour or a veil hides them. What covers the sun too has the tag in its corner.
/// </summary>
public sealed class CommitButton : qvSceneSingleton<CommitButton>
{
    public required ClockTag AtTheSun { private get; init; }
    public required ClockTag InTheCorner { private get; init; }

    /// <summary>The time of the person at the screen is running.</summary>
    public bool ShowTimer => !AtTheSun.Time.Words.IsEmpty;

    static bool SunCovered => PlantController.Instance.ShowPlan || EndGameScreenManager.Instance.Shown
        || ParentController.Instance.Shown && !BackgroundFadeManager.Instance.Curtained;

    /// <param name="time">None while the player's time stands still.</param>
    public void SetTimer(Words time) => AtTheSun.Time.Words = InTheCorner.Time.Words = time;

    public void SetConnectivity(Color color) => AtTheSun.Signal.Color = InTheCorner.Signal.Color = color;

    protected override void Tick()
    {
        AtTheSun.Root.Active = ShowTimer && !BackgroundFadeManager.Instance.ColumnInSight && !ActionBar.Instance.Faster.Live;
        InTheCorner.Root.Active = ShowTimer && SunCovered;
    }
}
