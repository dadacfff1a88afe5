namespace korvo.Logic.QLN;

// Placing, training and taking back workers.

public sealed class PlaceWorkerAction() : QLNActionBase(ActionType.PlaceWorker)
{
    public bool MustPass;                   // the player passes without being asked
    public bool Planner;                    // on a space of a later season
}

public sealed class TrainWorkerAction() : QLNActionBase(ActionType.TrainWorker)
{
    public int Discount;
    public bool UsableNow;
}

public sealed class ChooseWorkerTypeAction() : QLNActionBase(ActionType.ChooseWorkerType)
{
    public bool UsableNow;
}

public sealed class RetrieveWorkerAction() : QLNActionBase(ActionType.RetrieveWorker)
{
    public bool ExtraWorker;
    public ActionSpaceType IllegalAction;   // the placement that may not be taken back, noted when the step runs
    public int IllegalIndex;
    public bool GrandeOnly;
    public bool thisSeasonAndNormalOnly;
}

public sealed class RetrieveAllWorkersAction() : QLNActionBase(ActionType.RetrieveAllWorkers)
{
    public Guid OnlyThisPlayer;             // empty: everybody's workers
}
