using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;

namespace Vineyard.Client.Decisions;

/// <summary>
/// The choices that cards and special workers bring: the player marks an answer and confirms it with the sun. A promise resolves when the
/// question is there; the answer leaves later.
/// </summary>
public sealed partial class VisitorChoiceController : qvSceneSingleton<VisitorChoiceController>
{
    readonly List<int> picks = [];
    Picking? open;

    public required DecisionStage Panel { private get; init; }
    /// <summary>The plates beside a visitor.</summary>
    public required qvPanelTweener Options { private get; init; }
    /// <summary>The special worker to whom a step is owed.</summary>
    public required qvPanelTweener Badge { private get; init; }

    /// <summary>Whether a visitor begins by asking the player something.</summary>
    public static bool HasChoice(SpecificCardType cardType) => CardOption.Of(cardType).Count > 0;

    /// <summary>Shows a special worker in the left column, a rival's in the right one; any other kind takes it away.</summary>
    public void Setup(WorkerType fromWorker, Guid? rival = null)
    {
        if (fromWorker < WorkerType.Farmer)
        {
            Badge.Exit();
            return;
        }
        Badge.Object.FillBadge(fromWorker, rival);
        Badge.Enter();
    }

    public void SelectChoice(int index)
    {
        if (open == null)
            return;
        if (open.AtOnce)
        {
            picks.Add(index);
            MakeChoice();
            return;
        }
        var letGo = (open.LetsGo || !open.Replaces) && picks.Remove(index);
        if (open.Replaces)
            picks.Clear();
        if (!letGo)
            picks.Add(index);
        ShowPicks();
        if (picks.Count == open.Most)
            Answering.LeadToTheSun();
    }

    public void MakeChoice()
    {
        if (open == null)
            return;
        open.Send([.. picks]);
        _ = Clear(instant: false);
    }

    public Promise Clear(bool instant)
    {
        Badge.GoToTransition("Exit");
        if (open == null)
            return Deferred.Resolved;
        open = null;
        WarningController.Instance.Init();
        _ = SelectCardController.Instance.Clear(instant: false);
        Options.Object.GetOrAdd<CanvasGroup>().Interactable = false;
        var gone = Deferred.When(Panel.Exit(), Options.Left());
        if (!instant)
            return gone;
        Panel.Tweener.GoToTransition("Exit");
        Options.GoToTransition("Exit");
        return Deferred.Resolved;
    }

    /// <summary>Takes the question over from any other, and lets it come when the card screen is open.</summary>
    async Promise Ask(Picking picking, Promise backdrop, bool besideCard = false)
    {
        open = picking;
        picks.Clear();
        ShowPicks();
        _ = besideCard ? Panel.Exit() : Options.Left();
        SelectCardController.Instance.CompleteSelection();
        if (besideCard)
            await backdrop;
        if (open != picking)
            return;
        if (!besideCard)
        {
            await Panel.Enter();
            return;
        }
        var options = Options.Object.GetOrAdd<CanvasGroup>();
        options.Interactable = false;
        await Options.Entered();
        options.Interactable = true;
    }

    /// <summary>Marks the picks on plates of the stage.</summary>
    Action<bool> OnPlates(Dictionary<int, Choosable> plates, Action<bool> foot)
    {
        foreach (var (value, plate) in plates)
            plate.Clicked += () => SelectChoice(value);
        return complete =>
        {
            foreach (var (value, plate) in plates.Where(entry => entry.Value.Mark != Mark.Shut))
                plate.Mark = !picks.Contains(value) ? Mark.May : picks.IndexOf(value) < open!.Most ? Mark.Chosen : Mark.Bad;
            foot(complete);
        };
    }

    void ShowPicks()
    {
        var complete = picks.Count >= open!.Fewest && picks.Count <= open.Most;
        open.Show(complete);
        if (complete)
            Answering.Arm(open.Verb, MakeChoice);
        else
            EndTurnButton.Instance.Deactivate();
    }

    /// <param name="Show">Shows the picks, and whether they are an answer.</param>
    /// <param name="Verb">The term of the word beside the sun.</param>
    sealed record Picking(Action<bool> Show, Action<List<int>> Send, string Verb = "Board/Confirm")
    {
        public int Fewest { get; init; } = 1;
        public int Most { get; init; } = 1;
        /// <summary>A pick takes the place of the one before. Else a second press takes it back.</summary>
        public bool Replaces { get; init; } = true;
        /// <summary>A second press takes a pick back even so.</summary>
        public bool LetsGo { get; init; }
        /// <summary>A pick is the answer, without the sun.</summary>
        public bool AtOnce { get; init; }
    }
}
