using Vineyard.Client.Table;
using static Vineyard.Client.Tutorial.Show;

namespace Vineyard.Client.Tutorial;

/// <summary>Leads through the lessons on the expansion: the rooster speaks in a bubble, and a click anywhere goes on.</summary>
public sealed partial class TutorialManager2 : Director<TutorialManager2>
{
    public enum Chapter { Introduction, MamasPapasAndSpring, SummerAndAutumn, WinterAndEndOfYear, ExtendedBoard, SpecialWorkers, StructureCards }

    const double AfterAClick = 0.5;
    const float SecondsAWord = 0.25f, PulseScale = 1.2f;

    readonly List<Highlighting> highlighted = [];

    public required SpeechBubble Bubble { get; init; }

    /// <summary>Hold what a step lays on the table: under the mask, and over it.</summary>
    public required (SceneObject Dark, SceneObject Bright) Props { internal get; init; }

    /// <summary>Stands on the table's own prompt while that is under the mask.</summary>
    public required Prompt Prompt { private get; init; }

    public float ReadSpeed { get; set; } = 1;

    /// <summary>For who writes a lesson: the step at which it begins, and whether it goes on without clicks.</summary>
    public int StartStep { get; set; }
    /// <inheritdoc cref="StartStep"/>
    public bool ClickToContinueAutomatically { get; set; }

    /// <summary>A click goes on now.</summary>
    public bool Advance { get; private set; }

    public void OnBlockerClicked()
    {
        if (!Advance || !InFront)
            return;
        OpenForContinuing(false);
        GameScope.After(AfterAClick, AdvanceTutorial);
    }

    /// <summary>The first words, a moment after the table has come into sight.</summary>
    public async Promise Open()
    {
        await GameScope.Pause(2 * Times.D);
        AdvanceTutorial();
    }

    /// <summary>The seconds for which a text stands before a click counts.</summary>
    public double ReadingTime(string text) => Times.D * (text.Split().Length * SecondsAWord / ReadSpeed + 1.5) + SecondsAWord / ReadSpeed;

    /// <summary>Lets a spot pulse until the next step.</summary>
    public void Highlight(Spot spot) => highlighted.AddRange(
        spot.Elements().OfType<SceneObject>().Where(element => element.Get<Highlighting>() == null)
            .Select(element => element.Add(new Highlighting(PulseScale))));

    protected override void Prepare()
    {
        GameScreen.TutorialStep = StartStep - 1;
        AdvanceTutorial();
        GameScreen.UpdateHUDInfos();
    }

    protected override void Clear()
    {
        OpenForContinuing(false);
        StopHighlights();
        ForgetWaits();
        Bubble.Clear();
        ClearProps();
    }

    protected override void Tick()
    {
        base.Tick();
        var bar = Spot.AreaOf(Prompt.Object);
        var covered = Props.Dark.Children.Count > 0 || ActionBar.Instance.Pose != BarPose.Table || Bubble.Area.IntersectsWith(bar);
        Prompt.Hidden(!Advance || Bubble.Mask.Target == null || covered);
    }

    internal void ClearProps()
    {
        Props.Dark.DestroyAllChildren();
        Props.Bright.DestroyAllChildren();
    }

    internal void EndOfChapter()
    {
        Bubble.Clear();
        GoOn(asks: true);
    }

    void AdvanceTutorial()
    {
        var chapter = (Chapter)GameScreen.Tutorial;
        var steps = BubbleScripts.Of(chapter);
        if (steps.ElementAtOrDefault(++GameScreen.TutorialStep) is not { } step)
            return;
        Db.Log($"{chapter}: {step.Name}");
        if (steps[^2] == step)      // behind it only the way on is left
            Finish();
        StopHighlights();
        _ = Run(step);
    }

    async Promise Run(BubbleScript step)
    {
        var passes = step.OnlyCompact && Wide;
        var done = step.Does?.Invoke() ?? Deferred.Resolved;
        if (step.Mask is { } mask)
            Bubble.Mask.Target = mask == BubbleScript.Hide ? null : mask;
        Bubble.Pointer.Target = step.Pointer ?? (Bubble.Mask.Target == Spot.Nothing ? null : Bubble.Mask.Target);
        if (step.Pulses)
            Highlight(Bubble.Pointer.Target!);
        if (step.Says is not { } line)
            return;

        var read = passes ? Deferred.Resolved : ShowDialog(line);
        if (!passes)
            await done.InGame();
        if (!line.Flags.HasFlag(Said.Click))
        {
            AdvanceTutorial();
            return;
        }
        await read;
        WaitForAClick();
    }

    /// <summary>Resolves when there has been time to read it.</summary>
    Promise ShowDialog(Line line)
    {
        var text = TextOf(line.Number);
        var fullText = string.Join(' ', Enumerable.Range(line.Full.First, line.Full.Count).Select(number => TextOf(number)));
        (confirmCallback, cancelCallback) = (line.Confirm, line.Cancel);
        Bubble.Buttons.Active = (line.Confirm ?? line.Cancel) != null;
        Audio.PlaySound("Paper");
        var place = Wide ? line.Location : line.Compact ?? line.Location;
        Bubble.Say(text, place, line.Size, line.Flags.HasFlag(Said.Append), line.Flags.HasFlag(Said.More), fullText);
        return GameScope.Pause(ReadingTime(text));
    }

    static string TextOf(int? number)
    {
        if (number == null)
            return "";
        var term = $"Tutorial/Tutorial_{number:D3}";
        return Term(!PlatformHelper.OnDesktop() && Localization.Has(term + "_Mobile") ? term + "_Mobile" : term).Tagged;
    }

    void WaitForAClick()
    {
        if (ClickToContinueAutomatically)
            AdvanceTutorial();
        else
            OpenForContinuing(true);
    }

    void OpenForContinuing(bool open)
    {
        Bubble.Hints = Advance = open;
        if (!open)
        {
            CallToActionController.Instance.Clear();
            return;
        }
        CallToActionController.Instance.SetCAllToAction(SpeechBubbleLayout.GoOn);
        Prompt.Words = Term(SpeechBubbleLayout.GoOn);
    }

    void StopHighlights()
    {
        foreach (var pulse in highlighted)
            pulse.Stopped = true;
        highlighted.Clear();
    }
}
