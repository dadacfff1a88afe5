namespace Vineyard.Client;

/// <summary>The game as the player starts it: one window, from the first frame to the last.</summary>
public static class GameWindow
{
    public static int Run(string[] args) =>
        Window.Run(new(Localization.Translate("App/Title")) { Icon = Pictures.Get("app") }, window => Screens.Build(window.Stage));
}
