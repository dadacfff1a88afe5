using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Tutorial.Show;

namespace Vineyard.Client.Tutorial;

/// <summary>
/// Leads through a lesson, on a view over the table that keeps pointer and keys away from it. A lesson lasts as long as its game is on the
/// screen: however that ends, the view goes and the timers with it.
/// </summary>
public abstract class Director<T> : qvSceneSingleton<T> where T : Director<T>
{
    public required SceneObject View { protected get; init; }

    /// <summary>One of this director's lessons is on the screen.</summary>
    public bool Running { get; private set; }

    /// <summary>Neither the game's menu nor a question lies over the lesson.</summary>
    protected bool InFront => View.ActiveInTree && Stage.Events.KeysReach(View);

    /// <summary>Takes over a table that has been set up, while it is still behind the loading screen.</summary>
    public void Setup(int chapter)
    {
        (Running, View.Active, GameScreen.Tutorial) = (true, true, chapter);
        GameRoads.Instance.OpensAfter = MenuManager.Instance.TutorialClicked;
        GameScope.Current.OnEnd(Reset);
        GameScreen.UpdateHUDInfos();
        Prepare();
    }

    /// <summary>Asks whether to leave the lesson.</summary>
    public void ExitTutorial() => YesNoActionPanelManager.Instance.Init(Term("EndTutorialText"), yes: GameScreen.ToMainMenuClicked);

    protected abstract void Prepare();

    /// <summary>Takes away all that the lesson has shown.</summary>
    protected abstract void Clear();

    /// <summary>Counts the lesson as finished: its last words are there to be read, and then it may be left in any way.</summary>
    protected static void Finish() => Preferences.Tutorial(GameScreen.Tutorial).On = true;

    /// <summary>Goes on with the next lesson, if there is one.</summary>
    /// <param name="asks">The learner hasn't asked for it, and may leave.</param>
    protected static void GoOn(bool asks)
    {
        var next = GameScreen.Tutorial + 1;
        if (!Enum.IsDefined((TutorialManager2.Chapter)next))
            Leave();
        else if (asks)
            YesNoActionPanelManager.Instance.Init(Term("Tutorial/ContinueTutorial"), yes: Begin, no: Leave);
        else
            Begin();

        void Begin() => MessageManager.Instance.DisplayStartTutorial(next);
    }

    protected static void Leave()
    {
        GameScreen.End_Reason = "objective_completed";
        GameScreen.ToMainMenuClicked();
    }

    // The game's menu is drawn behind the lesson, which makes way for it.
    protected override void Tick() => View.Active = Running && !GameScreen.Covered;

    void Reset()
    {
        if (Destroyed)
            return;
        Running = false;
        View.Active = false;
        GameScreen.InTutorial = false;
        GameScreen.Tutorial = -1;
        BoardActionController.Instance.Clear();
        BoardActionController.Instance.ClearTutorialHighlight();
        PlayerInfoController.Instance.Unfolded.Hide();
        CallToActionController.Instance.Clear();
        EndTurnButton.Instance.Deactivate();
        Clear();
    }
}
