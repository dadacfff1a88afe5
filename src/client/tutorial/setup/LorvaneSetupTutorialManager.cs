using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using static Vineyard.Client.Tutorial.Location;
using static Vineyard.Client.Tutorial.Spot;

namespace Vineyard.Client.Tutorial;

/// <summary>A walk through the menu to a game on the extended board. It presses the buttons that it talks about, and ends in a lesson.</summary>
public sealed class LorvaneSetupTutorialManager : qvSceneSingleton<LorvaneSetupTutorialManager>
{
    public enum Step { Setup, Intro, Modules, Settings, Selection, Play, Complete }

    const int Invited = 4;
    const double BetweenGuests = 0.1;
    const float BeforeTheSwitch = 2;

    /// <param name="Wait">After so many movement times a click goes on. Without it the bubble's buttons do.</param>
    sealed record Stop(int? Message, Location Location, BubbleSize Size, Spot? Shows, int? Wait, Action<LorvaneSetupTutorialManager>? Presses = null);

    static readonly Dictionary<Step, Stop> Stops = new()
    {
        [Step.Intro]     = new(400,  Center,     BubbleSize.XXXL, null,                                    null),
        [Step.Modules]   = new(401,  Top,        BubbleSize.XXL,  Find("Ways/Local"),                      16),
        [Step.Settings]  = new(402,  BottomHalf, BubbleSize.M,    Find("Seats/Rules"),                     8, _ => NewGameManager.LocalClicked()),
        [Step.Selection] = new(403,  Left,       BubbleSize.L,    Find("RulesPanel/Option 0", Side.Right), 4, walk => walk.OpenRules()),
        [Step.Play]      = new(null, Center,     BubbleSize.M,    Find("Seats/Play"),                      0, _ => CloseRules()),
    };

    readonly List<Delay> timers = [];

    /// <summary>Keeps pointer and keys from the menu.</summary>
    public required SceneObject View { private get; init; }
    public required SpeechBubble Bubble { get; init; }

    public Step CurrentStep { get; private set; }
    public bool Shown => View.Active;

    /// <summary>A click anywhere goes on now.</summary>
    public bool Armed => Bubble.Hints;

    public void Init()
    {
        Exit();
        View.Active = true;
        Process();
    }

    public void NextStep()
    {
        CurrentStep++;
        Process();
    }

    public void OnContinueBlockerClicked()
    {
        if (Armed)
            NextStep();
    }

    public void BaseTutorial() => StartLesson(TutorialManager2.Chapter.Introduction);

    public void NextTutorial() => StartLesson(TutorialManager2.Chapter.ExtendedBoard);

    public void Exit()
    {
        timers.ForEach(timer => timer.Cancel());
        timers.Clear();
        Bubble.Clear();
        if (CurrentStep >= Step.Selection)
            GameSettingsManager.Instance.Hide();
        (View.Active, CurrentStep) = (false, Step.Setup);
    }

    // A game may take the menu away at any moment, as one from the ranked queue does.
    protected override void Tick()
    {
        if (Shown && !MenuManager.Instance.Live)
            Exit();
        if (Shown && Stage.Events.KeysReach(View) && Stage.Input.WentDown(Key.Space))
            OnContinueBlockerClicked();
    }

    void StartLesson(TutorialManager2.Chapter chapter)
    {
        Exit();
        TutorialMenuManager2.StartTutorial((int)chapter);
    }

    void Process()
    {
        Db.Log($"Process Step: {CurrentStep}");
        Bubble.Hints = false;
        if (CurrentStep == Step.Setup)
        {
            MenuManager.Instance.PlayClicked();
            timers.Add(After(0, NextStep));
        }
        else if (CurrentStep == Step.Complete)
            NextTutorial();
        else
            Show(Stops[CurrentStep]);
    }

    void Show(Stop stop)
    {
        stop.Presses?.Invoke(this);
        Bubble.Say(stop.Message is { } number ? Term($"Tutorial/Tutorial_{number}").Tagged : "", stop.Location, stop.Size);
        Bubble.Mask.Target = stop.Shows ?? Spot.Nothing;
        Bubble.Pointer.Target = stop.Shows;
        Bubble.Buttons.Active = stop.Wait == null;
        if (stop.Wait is { } wait)
            timers.Add(After(wait * Times.D, () => Bubble.Hints = true));
    }

    // With rivals in the stalls, Play shines at the end. The learner only sees the switch turn: their own rules stay as they are.
    void OpenRules()
    {
        var stalls = NewGameSetupManager.Instance;
        NewGameSetupManager.OnSettingsClicked();
        var rival = stalls.Pool.FirstOrDefault(player => player.AI);
        foreach (var seat in Enumerable.Range(1, Math.Min(Invited, stalls.GetMenuPlayers().Count - 1)))
            timers.Add(After((seat - 1) * BetweenGuests, () => stalls.SetPlayer(rival, seat)));
        timers.Add(After(BeforeTheSwitch * Times.D, () => GameSettingsManager.Instance.Object.Find<Toggle>("Option 0/Switch").SetWithoutEvent(true)));
    }

    static void CloseRules()
    {
        GameSettingsManager.Instance.Hide();
        NewGameSetupManager.Instance.Rules.Words = CustomGameSettingsManager.OptionName(0);
    }
}
