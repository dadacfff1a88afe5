namespace korvo.Logic.QLN;

// The course of a game: seasons, turns, and the steps that offer or arrange other steps.

public sealed class ContinueAction() : QLNActionBase(ActionType.Continue);
public sealed class StartGameAction() : QLNActionBase(ActionType.StartGame);
public sealed class ScoringAndEndGameAction() : QLNActionBase(ActionType.ScoringAndEndGame);
public sealed class StartSpringAction() : QLNActionBase(ActionType.StartSpring);
public sealed class StartSummerAction() : QLNActionBase(ActionType.StartSummer);
public sealed class StartFallAction() : QLNActionBase(ActionType.StartFall);
public sealed class StartWinterAction() : QLNActionBase(ActionType.StartWinter);
public sealed class StartEndOfYearAction() : QLNActionBase(ActionType.StartEndOfYear);
public sealed class CheckVictoryAction() : QLNActionBase(ActionType.CheckVictory);
public sealed class WakeUpChartAction() : QLNActionBase(ActionType.WakeUpChart);
public sealed class PlayerTurnAction() : QLNActionBase(ActionType.PlayerTurn);
public sealed class PromptUndoAction() : QLNActionBase(ActionType.PromptUndo);

public sealed class ChangePlayerAction() : QLNActionBase(ActionType.ChangePlayer)
{
    public Guid NewId;                      // empty: the first player of the wake-up order
    public bool AddToWaitingForPlayer;
}

public sealed class EndTurnAction() : QLNActionBase(ActionType.EndTurn)
{
    public bool KeepPlayer;                 // the same player goes on; cleared when the turn ends
}

/// <summary>Offers a step with a yes or no question.</summary>
public sealed class OptionalAction() : QLNActionBase(ActionType.Optional)
{
    public QLNActionBase Action = null!;
}

public sealed class SelectActionAction() : QLNActionBase(ActionType.SelectAction)
{
    public List<QLNActionBase> ActionsToSelectFrom = null!;
}

public sealed class SelectTwoActionsAction() : QLNActionBase(ActionType.SelectTwoActions)
{
    public List<QLNActionBase> ActionsToSelectFrom = null!;
}

/// <summary>Attaches a step to its owner that runs after every step of one kind.</summary>
public sealed class AddTriggerAction() : QLNActionBase(ActionType.AddTrigger)
{
    public QLNActionBase ActionToAdd = null!;
    public ActionType Trigger;
}

public sealed class RemoveTriggerAction() : QLNActionBase(ActionType.RemoveTrigger)
{
    public SpecificCardType SourceToRemove;
}
