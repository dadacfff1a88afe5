namespace Vineyard.Client.Tutorial;

/// <summary>Where a panel stands on the canvas. It grows downwards with its text.</summary>
public sealed record PanelPose(float X, float Y, float Width, float LeastHeight)
{
    public static readonly PanelPose
        Column         = new(8,   196, 166, 256),
        BetweenParents = new(368, 62,  242, 200),
        BelowRanking   = new(249, 396, 480, 144);
}

/// <summary>The sheet on which the rooster explains the base game.</summary>
public sealed class LessonPanel : Component
{
    internal const float Inset = 13;
    const float TitleTop = 39, Foot = 64, LastFoot = 84, Beside = 300;

    Tween? fading;

    public required Text Number { private get; init; }
    public required Text Title { private get; init; }
    public required Text Speech { private get; init; }
    public required (SceneObject All, SceneObject Done, Text Count) Progress { private get; init; }
    public required Button Exit { private get; init; }
    public required Button Next { private get; init; }

    /// <summary>After the last lesson on the base game the step forward is to play, and the next lesson is the lesser one.</summary>
    public required (Button Play, Button Next, Button Exit) End { private get; init; }

    /// <summary>The gold button of a last panel.</summary>
    public Button? Forward => Next.Live ? Next : End.Play.Live ? End.Play : null;

    public void Show(int chapter, int step, int steps, PanelPose pose, bool endsTheBaseGame)
    {
        var (last, room, wide) = (step == steps - 1, pose.Width - 2 * Inset, pose.Width > Beside);
        Number.Words = Term("Tutorial/Lesson", (chapter + 1).ToRoman());
        Title.Words = Term($"Tutorial/Rules_Tutorial_Title_{chapter}");
        Speech.Words = Term($"Tutorial/Panel_{chapter}_{step}");

        Title.At(Inset, TitleTop, room, Title.Measure(room).Y);
        var top = TitleTop + Title.Object.Height + Space.S;
        Speech.At(Inset, top, room, Speech.Measure(room).Y);
        this.At(pose.X, pose.Y, pose.Width, Math.Max(pose.LeastHeight, top + Speech.Object.Height + (wide ? 44 : last ? LastFoot : Foot))).Hidden(false);

        Progress.All.Active = !last;
        Progress.Done.AnchorMax = new((step + 1f) / steps, 1);
        Progress.Count.Words = Term("Generic/Count", step + 1, steps);
        End.Play.Object.Active = End.Next.Object.Active = End.Exit.Object.Active = last && endsTheBaseGame;
        Exit.Hidden(last && endsTheBaseGame);
        Next.Hidden(!last || endsTheBaseGame);
        Object.Get<KeyboardPanel>()!.Enabled = last;        // before that, Return belongs to the sun
        Object.Get<KeyboardPanel>()!.MoveFocus(Forward?.Object);
        Fade(1);
    }

    /// <summary>The sheet stays while the table changes.</summary>
    public void FadeText() => Fade(0);

    void Fade(float opacity)
    {
        fading?.Stop();
        fading = Tween(Times.Message).Opacity(Speech.Object.GetOrAdd<CanvasGroup>(), opacity);
    }
}
