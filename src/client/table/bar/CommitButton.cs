namespace Vineyard.Client.Table;

/// <summary>
/// The own clock and the connection, on a tag beside the sun with which a turn is committed. It stands in for awning and top bar while
/// the parlour or a veil hides them.
/// </summary>
public sealed class CommitButton : qvSceneSingleton<CommitButton>
{
    public required SceneObject Tag { private get; init; }
    public required Text TimerLabel { private get; init; }
    public required Image ConnectivityImage { private get; init; }

    /// <summary>The time of the person at the screen is running.</summary>
    public bool ShowTimer => !TimerLabel.Words.IsEmpty;

    /// <param name="time">None while the player's time stands still.</param>
    public void SetTimer(Words time) => TimerLabel.Words = time;

    public void SetConnectivity(Color color) => ConnectivityImage.Color = color;

    protected override void Tick() => Tag.Active = ShowTimer && !BackgroundFadeManager.Instance.ColumnInSight && !ActionBar.Instance.Faster.Live;
}
