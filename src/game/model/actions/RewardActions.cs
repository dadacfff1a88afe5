/*
 * Describes the steps that pay out or change lira, points and residual payment, as data only. Each
 * class gives its ActionType to QLNActionBase, which also supplies the preconditions and
 * follow-ups, and adds the numbers its reward depends on. Those numbers start at 0, so the builder
 * of a step has to set them.
 */
namespace korvo.Logic.QLN;

// Lira, victory points and residual payment.

public sealed class ResidualPaymentAction() : QLNActionBase(ActionType.ResidualPayment);
public sealed class EarnLiraPerCardInHandAction() : QLNActionBase(ActionType.EarnLiraPerCardInHand);
public sealed class GainScoreForPlantedFieldsAction() : QLNActionBase(ActionType.GainScoreForPlantedFields);
public sealed class EarnScorePerWineOfTypeAction() : QLNActionBase(ActionType.EarnScorePerWineOfType);

public sealed class EarnLiraAction() : QLNActionBase(ActionType.EarnLira) { public int Amount; }
public sealed class EarnScoreAction() : QLNActionBase(ActionType.EarnScore) { public int Amount; }
public sealed class ChangeResidualPaymentAction() : QLNActionBase(ActionType.ChangeResidualPayment) { public int Amount; }
public sealed class EarnLiraForEmptyFieldsAction() : QLNActionBase(ActionType.EarnLiraForEmptyFields) { public int Amount; }
public sealed class EarnScoreForPlantedFieldsAction() : QLNActionBase(ActionType.EarnScoreForPlantedFields) { public int Amount; }

public sealed class EarnScoreForStructuresAction() : QLNActionBase(ActionType.EarnScoreForStructures)
{
    public int ExactValue;                  // the price that counts
    /// <summary>
    /// With ExactValue 4 and ScoreAmount 2, three structures priced at 4 come to 6 points.
    /// </summary>
    public int ScoreAmount;                 // for each structure of that price
}

public sealed class EarnScoreForStructureAmountAction() : QLNActionBase(ActionType.EarnScoreForStructureAmount)
{
    public int MinAmount;
    public int ScoreAmount;
}

public sealed class EarnScoreForVinesTotalAction() : QLNActionBase(ActionType.EarnScoreForVinesTotal)
{
    public int VinesAmount;
    public int ScoreAmount;
}

public sealed class EarnScoreForDifferentVineTypesAction() : QLNActionBase(ActionType.EarnScoreForDifferentVineTypes)
{
    /// <summary>
    /// A result and not a setting. WithOwnNotes returns this record itself unless OptionalProcessed
    /// is set, so the other holders see the figure too.
    /// </summary>
    public int EarnedScore;                 // noted when the step runs
}

public sealed class EarnScoreForWorkerTotalAction() : QLNActionBase(ActionType.EarnScoreForWorkerTotal)
{
    public int MinWorkers;
    public int ScoreAmount;
}

public sealed class EarnScoreForForeignWorkersAction() : QLNActionBase(ActionType.EarnScoreForForeignWorkers)
{
    public int MinWorkerAmount;             // workers another player must have to count
    /// <summary>
    /// With ScoreAmount 1, two players who reach MinWorkerAmount make 2 points.
    /// </summary>
    public int ScoreAmount;                 // for each such player
}
