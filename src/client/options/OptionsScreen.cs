using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Settings;

/// <summary>Keeps the rows of the options in line with what is set, wherever that was changed.</summary>
public sealed class OptionsScreen : Component
{
    Vector2 shownFor;

    /// <summary>For each row, what shows its value.</summary>
    public required IReadOnlyList<Action> Rows { private get; init; }

    /// <summary>Lays the options over the running game.</summary>
    public static void ShowOverGame()
    {
        var layer = Layers.Of(Layer.GameMenu);
        (layer.Find("OptionsOverGame")?.Get<qvPanelTweener>() ?? layer.AddOptionsPopup("OptionsOverGame")).Enter();
    }

    public void Refresh()
    {
        shownFor = Stage.Screen.Pixels;
        foreach (var show in Rows)
            show();
    }

    protected override void OnEnable()
    {
        OptionsManager.Instance.Changed += Refresh;
        Refresh();
    }

    protected override void OnDisable() => OptionsManager.InstanceOrNull?.Changed -= Refresh;

    // The window takes its new size only after a while.
    protected override void Tick()
    {
        if (shownFor != Stage.Screen.Pixels)
            Refresh();
    }
}
