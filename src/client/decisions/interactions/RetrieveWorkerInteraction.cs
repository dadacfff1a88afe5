/*
 * Asks the player which own worker to take back, and answers with three numbers that name the
 * worker. Setup opens the small board and tells each place which workers may be pressed.
 * SelectWorker then keeps at most one pick in Board.Chosen, shows what its return would bring and
 * arms the sun. The forecast and the answer both come from AnswerOf, so they speak of the same
 * worker.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Table;
using static Vineyard.Client.Cards.Pieces;

namespace Vineyard.Client.Decisions;

/// <summary>Choosing an own worker to take back, on a small copy of the board.</summary>
public sealed class RetrieveWorkerInteraction : Interaction<RetrieveWorkerInteraction>
{
    public required SmallBoard Board { private get; init; }

    /// <param name="illegalAction">The place of the worker who may not be taken.</param>
    /// <param name="illegalIndex">The worker's spot there; -1 for the last one beside the spots.</param>
    public void Setup(ActionSpaceType illegalAction, int illegalIndex, bool grandeOnly, bool thisSeasonAndNormalOnly)
    {
        Pose("worker", "Decision/TitleTakeBack");
        if (thisSeasonAndNormalOnly)
            View.Aside(Tag(Term("Workers/OnlyOfThisSeason"), Tone.Note));
        Board.Show();
        Board.Chosen = null;
        foreach (var place in Board.Actions)
        {
            // Only the illegal place bars a worker: spot 2 gives (2, false), and -1 gives (-1,
            // true) for the last one beside the spots. Other places get (-1, false), so the flag
            // tells the two uses of -1 apart.
            var illegal = place.Type == illegalAction;
            place.Setup(selectable: true, Player.Id, grandeOnly, historyIndex: -1, thisSeasonAndNormalOnly,
                illegal ? illegalIndex : -1, illegal && illegalIndex == -1);
        }
        ShowDeal(null);
        DimBoard();
    }

    protected override void Listen() => Board.Picked = SelectWorker;

    void SelectWorker(WorkerPick pick, Worker worker, ActionOverview place)
    {
        // A second press on the chosen worker lets it go; a press on another one replaces the
        // pick.
        var chosen = Board.Chosen != pick;
        Board.Chosen = chosen ? pick : null;
        if (chosen)
            ShowDeal(Thing(Figure(worker), Term($"WorkerTypes/{worker.WorkerType}"), place.Title), Foresee(new RetrieveWorkerAction(), AnswerOf(pick)));
        else
            ShowDeal(null);
        Arm(chosen, "Decision/DoTakeBack", () => DoRetrieveWorker(pick));
        Answering.LeadToTheSun();
    }

    void DoRetrieveWorker(WorkerPick pick) => Answer(AnswerOf(pick));

    static List<int> AnswerOf(WorkerPick pick) => [pick.ActionIndex, pick.WorkerType, pick.WorkerIndex];

    void ShowDeal(Piece? worker, Purse gain = default) => View.Deal([worker],
        [worker == null ? null : Said(Term("Workers/Home"), Lettering.PlateName), .. Gains(gain)], Term("Decision/YouChoose"), Term("Decision/Then"));

    static Piece Figure(Worker worker) => row => TemplateHolder.GetWorker(worker).StandOn(row.Add("Figure").Sized(24, 32), 12, 32, 0.42f);
}
