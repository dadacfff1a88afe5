using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;

namespace Vineyard.Client.Decisions;

/// <summary>The questions that one click answers. A promise resolves when the question is there; the answer leaves later.</summary>
public sealed partial class ChoiceController : qvSceneSingleton<ChoiceController>
{
    readonly List<int> selectedActions = [];
    Dictionary<int, Choosable> plates = [];
    Question? open;

    public required DecisionStage Panel { private get; init; }

    /// <summary>The name of the question that is open.</summary>
    public string? OpenQuestion => open?.Name;

    /// <summary>A kind of worker that is chosen in advance: 0 the normal one, 1 and 2 the special ones, -1 none.</summary>
    public int PreSelectedWorkerTypeIndex { get; set; } = -1;

    public void Init()
    {
        PreSelectedWorkerTypeIndex = -1;
        Close();
    }

    /// <summary>Takes the question away without an answer.</summary>
    public void Close()
    {
        if (open == null)
            return;
        open = null;
        _ = Panel.Exit();
        _ = SelectCardController.Instance.Clear(instant: false);
    }

    public void MakeChoice(int choice)
    {
        if (open == null)
            return;
        selectedActions.Add(choice);
        if (open.YesOrNo)
            Answering.Send(choice == 0);
        else if (open.Amount == 1)
            Answering.Send(choice);
        else if (selectedActions.Count == open.Amount)
            Answering.Send([.. selectedActions]);
        else
        {
            (plates[choice].Mark, plates[choice].Interactable) = (Mark.Chosen, false);
            ShowCount();
            return;
        }
        ParentController.Instance.Clear();
        Close();
    }

    /// <param name="choice">0 is the normal worker, 1 and 2 are the special ones of the game.</param>
    public void MakeWorkerTypeChoice(int choice) => MakeChoice((int)(choice < 1 ? WorkerType.Normal : Answering.Game.SpecialWorkerTypes[choice - 1]));

    Promise Ask(Question question)
    {
        open = question;
        selectedActions.Clear();
        Panel.Head(question.Icon, question.Title);
        Panel.OneClick();
        ShowCount();
        plates = Panel.Scene.DestroyAllChildren().AddAnswers(question.Answers);
        foreach (var (value, plate) in plates)
            plate.Clicked += () => MakeChoice(value);
        _ = SelectCardController.Instance.Setup(SpecificCardType.NONE, CardType.Any);
        return Panel.Enter();
    }

    void ShowCount()
    {
        if (open!.Amount > 1)
            Panel.Aside(Pieces.Count(selectedActions.Count, open.Amount, complete: false));
    }

    sealed record Question(string Name, string Icon, Words Title, params IReadOnlyList<Answer> Answers)
    {
        /// <summary>The first answer is yes, the other one no.</summary>
        public bool YesOrNo { get; init; }
        public int Amount { get; init; } = 1;
    }
}
