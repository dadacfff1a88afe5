using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>The panel with the rules of a new game. Its rows are rebuilt from the preferences each time it is shown.</summary>
public sealed class GameSettingsManager : qvSceneSingleton<GameSettingsManager>
{
    public required qvPanelTweener Tweener { private get; init; }
    public required SceneObject Content { private get; init; }

    /// <summary>Shows the panel, which is built when it is first asked for.</summary>
    public static void Open() => (InstanceOrNull ?? MenuManager.Instance.In(Layer.GameMenu).AddGameSettings()).Show();

    public void Show()
    {
        _ = new CustomGameSettingsManager(Content.DestroyAllChildren());
        Tweener.Enter();
    }

    public void Hide()
    {
        Tweener.Exit();
        NewGameSetupManager.InstanceOrNull?.ValidateGameSettings();
    }
}
