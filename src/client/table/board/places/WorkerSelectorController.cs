/*
 * Lets the player pick a kind of worker at a spot: Init gathers one worker for each kind at home,
 * has WorkerSelectorLayout build the plates and ties each plate to the caller's callback, while
 * Show and Hide both go through Set, so that Shown, the transition and the input state change
 * together.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>Asks at a spot which of the kinds of workers that the player has at home goes there.</summary>
public sealed class WorkerSelectorController : qvSceneSingleton<WorkerSelectorController>
{
    public required qvPanelTweener Tweener { private get; init; }

    public bool Shown { get; private set; }

    /// <param name="precondition">Whether a kind may go there.</param>
    /// <param name="position">The spot, on the canvas.</param>
    public void Init(Action<WorkerType> callback, Func<WorkerType, bool> precondition, Player player, Vector2 position, Game game)
    {
        WorkerType[] inOrder = [WorkerType.Normal, WorkerType.Grande, .. Enumerable.Reverse(game.SpecialWorkerTypes ?? [])];
        // Special kinds A and B give the order Normal, Grande, B, A. Find returns null for a kind
        // with nobody at home, and OfType drops it.
        var workers = inOrder.Distinct().Select(type => player.AvailableWorkers.Find(worker => worker.WorkerType == type)).OfType<Worker>().ToList();
        foreach (var (plate, worker) in WorkerSelectorLayout.Fill(Object, workers, position).Zip(workers))
        {
            plate.Mark = precondition(worker.WorkerType) ? Mark.May : Mark.Shut;
            if (!plate.Interactable)
                plate.Over.AddLock(14).CentredAt(-10, 10, 14, 14, from: 1);
            plate.Clicked += () =>
            {
                // Hides first, so that a callback which opens the selector again doesn't find it
                // closed afterwards.
                Hide();
                callback(worker.WorkerType);
            };
        }
        Audio.PlayIfSilent("Click");
        Show();
    }

    public void Show() => Set(true);
    public void Hide() => Set(false);

    protected override void SetUp() => OverTable.Instance.Enter(this, Hide);

    void Set(bool shown)
    {
        Shown = shown;
        Tweener.StartTransition(shown ? "Enter" : "Exit");
        var group = Object.GetOrAdd<CanvasGroup>();
        group.Interactable = group.BlocksPointer = shown;
    }
}
