namespace Vineyard.Client.Frontend;

/// <summary>Tells at each entry into the menu that accounts have moved, in a build that says so and until the player has had enough of it.</summary>
public sealed class MigrationNoticeManager : qvSceneSingleton<MigrationNoticeManager>
{
    public required qvPanelTweener Tweener { private get; init; }
    public required Toggle Enough { private get; init; }

    public static void Show()
    {
        if (ParameterHolder.Instance.AccountsHaveMoved && !Preferences.HideMigrationNotice.On)
            (InstanceOrNull ?? Layers.Of(Layer.GameMenu).AddMigrationNotice()).Tweener.Enter();
    }

    public void Hide()
    {
        if (Enough.On)
            Preferences.HideMigrationNotice.On = true;
        Tweener.Exit();
    }
}
