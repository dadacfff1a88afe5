namespace Vineyard.Client.Toolkit;

/// <summary>
/// Gives each of several neighbours an equal sector, the first around the offset, the others clockwise. An empty place keeps its sector
/// and leads nowhere.
/// </summary>
public sealed class ExplicitAngularSelection(float angularOffset, params IReadOnlyList<ControllerSelectable?> selectables) : Component
{
    public void Add(bool clear)
    {
        var own = Object.Get<ControllerSelectable>()!;
        if (clear)
            own.ClearNavigation();
        var width = 360f / selectables.Count;
        for (var i = 0; i < selectables.Count; i++)
            own.Add(selectables[i], new(angularOffset + (i - 0.5f) * width, angularOffset + (i + 0.5f) * width));
    }

    protected override void Wake() => Add(clear: true);
}
