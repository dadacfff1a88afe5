using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Dev;

// Placing a worker and taking one back, passing, getting up, and the stars.
static partial class Hands
{
    public static bool Give(Person p, InteractionPlaceWorkerCommand asked, List<int> answer)
    {
        var (board, type) = (BoardActionController.Instance, answer[1] < 0 ? ActionSpaceType.Yoke : (ActionSpaceType)answer[1]);
        if (answer[0] < 0)
        {
            p.Press(board.PassButton);
            if (Person.Game.GamePhase == GamePhase.WinterPhase)
                p.Press("YesNoPanel/Yes");
            return true;
        }

        var worker = Person.Self.AvailableWorkers[answer[0]].WorkerType;
        if (board.GetAction(type) is not { } action)
        {
            answer[2] = 0;      // a structure has one spot: the screen calls it 0, the computer players -1
            p.PressOther(PlayerInfoController.Instance.GetLargePlayerInfo().GetStructureInfo(type - ActionSpaceType.StructureSpace1));
            p.Press($"WorkerSelector/{worker}");
            return true;
        }

        // A click on the place never sends a worker beside the spots while one of them is free for it.
        var (offer, slot) = (new Offer(action.Place, Person.Game, Person.Self, asked.Planner), action.Place.InYard ? 0 : Math.Max(answer[2], Offer.Beside));
        if (slot == Offer.Beside && offer.SlotFor(worker, slot) is >= 0)
            return false;
        if (!action.Place.InYard && BackgroundManager.Instance.Shown is { } shown && shown != action.Place.Season)
            p.Press($"{action.Place.Season}Button");

        var (button, clicked) = slot == Offer.Beside || offer.Meant(Offer.Beside) == (worker, slot)
            ? (action.GrandeArea, Offer.Beside) : (action.Slots[slot].Button, slot);
        if (offer.Meant(clicked) == (worker, slot))
            p.Press(button);
        else
            p.PressOther(button).Press($"WorkerSelector/{worker}");
        return true;
    }

    public static void Give(Person p, InteractionSelectWorkerToRetrieveCommand asked, List<int> answer)
    {
        // For new workers and those on structures the rules don't read the second number, nor the third for the latter.
        var pick = answer[0] == WorkerPick.NewlyTrained ? new(answer[0], 0, answer[2])
            : answer[0] >= (int)ActionSpaceType.StructureSpace1 ? new(answer[0], 0, 0) : new WorkerPick(answer[0], answer[1], answer[2]);
        var offered = p.Host.Stage.Root.AllBelow<ActionOverview>().SelectMany(tile => tile.Offered);
        p.Press(offered.FirstOrDefault(worker => worker.Pick == pick).Frame ?? throw new Fault(FaultKind.Difference, $"{pick} isn't offered")).Confirm();
    }

    public static void Give(Person p, InteractionWakeUpChartCommand asked, int row) => p.Press(WakeUpController.Instance.Rows[row].Button);

    public static bool Give(Person p, InteractionPlaceOrMoveStarCommand asked, List<int> answer)
    {
        if (answer[0] == answer[1])
        {
            if (OpenOffer.Instance.Question != null)
                return false;       // "No" turns the whole offer down
            p.Press("Bar/Refuse");
            return true;
        }
        foreach (var region in answer.Where(region => region >= 0))
            p.Press(InfluenceMapManager.Instance.LargeMap.Buttons[region]);
        p.Confirm();
        return true;
    }
}
