namespace korvo.Logic.QLN;

// Fields and vines.

public sealed class HarvestAction() : QLNActionBase(ActionType.Harvest);
public sealed class SwitchVinesAction() : QLNActionBase(ActionType.SwitchVines);

public sealed class PlantAction() : QLNActionBase(ActionType.Plant)
{
    public bool Scorefor4Value;             // a point for a vine of total value 4
    public bool IgnorePrerequisites;        // no trellis or irrigation needed
    public bool IgnoreFieldValue;           // no limit to what the field holds
    public bool Agriculturist;              // two points when the field then holds more than two different vines
}

public sealed class UprootAction() : QLNActionBase(ActionType.Uproot)
{
    public int Amount;
    public bool Discard;                    // to the discard pile instead of back to the hand
}

public sealed class BuySellFieldsAction() : QLNActionBase(ActionType.BuySellFields)
{
    public int fieldId;
}
