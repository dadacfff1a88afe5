namespace Vineyard.Client.Toolkit;

/// <summary>A hint for a button, with the signs of the player's gamepad. It is seen only while keyboard or gamepad are used.</summary>
public sealed class ControllerTooltip : Component
{
    ControllerType? shown;

    public required IReadOnlyList<Picture> XboxIcons { get; init; }
    public required IReadOnlyList<Picture> SwitchIcons { get; init; }

    protected override void Wake() => Object.Active = InputTypeHelper.InstanceOrNull is { ControllerTooltipsActive: true };

    protected override void OnEnable() => ShowIcons();
    protected override void Tick() => ShowIcons();

    void ShowIcons()
    {
        var type = InputTypeHelper.InstanceOrNull?.ControllerType ?? ControllerType.Xbox;
        if (type == shown)
            return;
        shown = type;
        Object.Get<Text>()!.Sprites = type == ControllerType.Xbox ? XboxIcons : SwitchIcons;
    }
}
