/*
 * Runs a base game lesson from its first panel to its last. Each step reported by
 * GameScreen.TutorialAdvanced reaches ActivateTutorial, which shows the panel, lays out its
 * pictures and arrows and arms the sun. Pressing the sun runs Confirm, which clears the table,
 * plays the panel's own steps and asks GameScreen for the next one. The last panel leaves the sun
 * unarmed, and its buttons lead on or out.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Tutorial.Show;
using static Vineyard.Client.Tutorial.TutorialManager2;

namespace Vineyard.Client.Tutorial;

/// <summary>Leads through the lessons on the base game: one panel after another, and the sun goes on.</summary>
public sealed class TutorialManager : Director<TutorialManager>
{
    const double BetweenPanels = 0.5, Reminding = 2;

    /// <summary>
    /// The pending end of the reminder, kept so that another click can cancel it.
    /// </summary>
    Delay? reminder;

    public required LessonPanel Panel { get; init; }

    /// <summary>Holds what a panel lays on the table.</summary>
    public required SceneObject Pictures { private get; init; }
    public required SceneObject Arrows { private get; init; }
    public required Invitation Deed { get; init; }

    /// <summary>Shows the sun to a learner who clicks elsewhere.</summary>
    public required Arrow Reminder { private get; init; }

    /// <summary>The players' banner, and then the first panel.</summary>
    public async Promise Open()
    {
        // Each await holds back the first panel, so it can't appear over the banner or before the
        // parents have been shown.
        await GameOverlaysManager.Instance.DoStartAnimation([Learner, Rival]);
        if (GameScreen.Tutorial == (int)Chapter.MamasPapasAndSpring)
            await ParentController.Instance.ShowParents(Learner.MamaCard, Learner.PapaCard);
        await GameScope.Pause(BetweenPanels);
        GameScreen.AdvanceTutorial();
    }

    public void ActivateTutorial(int tutorialId, int step)
    {
        var panels = PanelScripts.All[tutorialId];
        // A step behind the last panel changes nothing.
        if (step >= panels.Length)
            return;
        var (panel, last) = (panels[step], step == panels.Length - 1);
        Panel.Show(tutorialId, step, panels.Length, panel.Pose, endsTheBaseGame: tutorialId == (int)Chapter.WinterAndEndOfYear);
        panel.Picture?.Invoke(Pictures);
        foreach (var spot in panel.Arrows)
            Arrow.AddTo(Arrows, spot);
        // Goes through all places, not just the lit ones, so each is told yes or no. Without a Lit
        // the comparison with true gives false.
        foreach (var place in Board.Actions)
            place.ShowTutorialHighlight(panel.Lit?.Invoke(place.Place) == true);

        if (last)
        {
            Finish();
            CallToActionController.Instance.Clear();
        }
        else
            CallToActionController.Instance.SetCAllToAction(panel.Deed == null ? "Tutorial/PressSun" : "Tutorial/PressGlow");
        // Null when the panel has no deed of its own; Remind then points at the sun instead.
        Deed.Target = panel.Deed;
        if (!last)
            EndTurnButton.Instance.Activate(Guid.Empty, () => _ = Confirm(panel));
    }

    public void NextTutorial() => GoOn(asks: false);

    public void EndOfTutorial() => YesNoActionPanelManager.Instance.Init(Term("EndTutorialText"), yes: Leave);

    /// <summary>The base game has been learnt: one press on Play is all that is left to do.</summary>
    public void PlayAGame()
    {
        // Set before leaving, so that it is in place when Leave runs.
        GameRoads.Instance.OpensAfter = NewGameManager.FirstGame;
        Leave();
    }

    /// <summary>Space and Return press the sun, and on the last panel its gold button.</summary>
    internal void PressOn()
    {
        if (Panel.Forward is { } button)
            button.Click();
        else
            EndTurnButton.Instance.EndTurn();
    }

    internal void Remind()
    {
        // With the sun inactive, as a last panel leaves it unarmed, there is nothing to point at.
        if (!EndTurnButton.Instance.Active)
            return;
        // Otherwise an older timer would end the new reminder early: after clicks at 0 and 1.5
        // seconds the arrow would go at 2 and not at 3.5.
        reminder?.Cancel();
        Reminder.Target = Deed.Target?.From(Side.Above) ?? Spots.Sun;
        reminder = GameScope.After(Reminding, () => Reminder.Target = null);
    }

    protected override void SetUp() => GameScreen.TutorialAdvanced += ActivateTutorial;

    protected override void Prepare()
    {
        GameScreen.TutorialStep = 0;
        PanelScripts.Prepare((Chapter)GameScreen.Tutorial);
    }

    protected override void Clear()
    {
        ClearTable();
        Panel.Hidden();
    }

    protected override void Tick()
    {
        base.Tick();
        // On a panel with a gold button Space is left to the keyboard panel, which is enabled
        // there with its focus on that button.
        if (InFront && Panel.Forward == null && Stage.Input.WentDown(Key.Space))
            PressOn();
    }

    /// <summary>
    /// Clears first, so that arrows and pictures don't stay over what Before plays. The sheet
    /// itself stays, with only its text faded. The pause counts from the return of Then, not from
    /// the end of anything Then has started.
    /// </summary>
    async Promise Confirm(PanelScript panel)
    {
        ClearTable();
        Panel.FadeText();
        if (panel.Before != null)
            await panel.Before();
        panel.Then?.Invoke();
        GameScope.After(BetweenPanels, GameScreen.AdvanceTutorial);
    }

    /// <summary>
    /// ActivateTutorial only adds arrows and pictures, so this must run between two panels or they
    /// would pile up. Clear uses it too, when the lesson is taken down.
    /// </summary>
    void ClearTable()
    {
        (Reminder.Target, Deed.Target) = (null, null);
        Arrows.DestroyAllChildren();
        Pictures.DestroyAllChildren();
        Board.ClearTutorialHighlight();
    }
}
