namespace Vineyard.Client.Table;

/// <summary>Where the bar stands: under the board, or on the counter of the parlour.</summary>
public enum BarPose { Table, Parlour }

/// <summary>Undo, prompt, sun and "faster": what every decision shares.</summary>
public sealed class ActionBar : qvSceneSingleton<ActionBar>
{
    /// <summary>The height of the bar's middle, on both boards.</summary>
    public const float Line = 440;
    /// <summary>Where the prompt has its middle, and what takes its place.</summary>
    public const float PromptAtTable = 475;

    public required Button Undo { get; init; }
    public required Button Faster { get; init; }
    /// <summary>The parts that have a place for each pose.</summary>
    public required IReadOnlyList<qvPanelTweener> Parts { private get; init; }
    /// <summary>Written in paper, so it is seen on the veil only.</summary>
    public required CanvasGroup Verb { private get; init; }

    public BarPose Pose { get; private set; }

    /// <summary>Where one press leads from wherever the keys are: back to a choice that was put aside, the sun, "Pass", or after the end the result.</summary>
    public Selectable? Entrance => Stage.Events.IsCovered(Object) ? null : Object.Get<KeyboardPanel>()!.Entrance;

    protected override void Tick()
    {
        if ((Stage.Input.WentDown(Key.End) || Stage.Input.WentDown("Y Button")) && Stage.Events.KeysReach(Object))
            Entrance?.TakeSelection();
    }

    public void Show(BarPose pose, bool onDark)
    {
        Verb.Opacity = onDark ? 1 : 0;
        foreach (var ring in Object.AllBelow<FocusRing>(includeInactive: true))
            ring.OnDark = onDark;
        if (Pose == pose)
            return;
        Pose = pose;
        foreach (var part in Parts)
            part.StartTransition(pose.ToString());
    }
}
