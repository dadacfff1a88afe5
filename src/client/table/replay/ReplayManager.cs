using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>Pause, play and step. They stand in the sun's place during a replay, and while the player is shown what they have missed.</summary>
public sealed class ReplayManager : qvSceneSingleton<ReplayManager>
{
    public required Button PauseButton { get; init; }
    public required Button PlayButton { get; init; }
    public required Button StepButton { get; init; }

    static ReplayPlayer Player => ReplayPlayer.Instance;

    protected override void SetUp()
    {
        PauseButton.Clicked += () => Press(Player.Pause, PlayButton);
        PlayButton.Clicked += () => Press(Player.Play, PauseButton);
        StepButton.Clicked += () => Press(Player.Step, StepButton);
    }

    // While a move is shown, the arrows don't reach the bar.
    protected override void Tick()
    {
        if (PauseButton.Live && MainGameScreenManager.Instance is { InputBlocked: true, Covered: false }
            && (Stage.Input.Take(Key.Space) || Stage.Input.WentDown("Y Button")))
            Press(Player.Pause, PlayButton);
    }

    protected override void EndOfFrame()
    {
        ToggleControls();
        CallToActionController.Instance.Hold(Player.CatchingUp ? "Replay/CatchUp" : Player.ReplayActive ? "Replay/Title" : null);
    }

    void ToggleControls()
    {
        var show = Player.CatchingUp || Player.ReplayActive && GameHolder.Instance.GetCurrentGameData() is { Data.MetaGameInfos.GameEnded: false };
        PauseButton.Hidden(!show || !Player.Playing);
        PlayButton.Hidden(!show || Player.Playing);
        StepButton.Hidden(!show || Player.Playing);
        EndTurnButton.Instance.Button.Hidden(show);
    }

    /// <param name="next">Takes the keys over from a button that goes.</param>
    void Press(Action action, Button next)
    {
        action();
        ToggleControls();
        if (InputTypeHelper.Controller && next.Live)
            FocusManager.Instance.RequestFocus(next.Object);
    }
}
