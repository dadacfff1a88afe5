using Vineyard.Client.Frontend;

namespace Vineyard.Client;

/// <summary>The game as the player starts it: one window, from the first frame to the last.</summary>
public static class GameWindow
{
    public static int Run(string[] args)
    {
        Db.KeepIn(UserData.Folder);
        Pictures.Prepare(MenuScenery.PictureNames);         // while the window opens
        var (width, height) = (Preferences.WindowWidth.Value, Preferences.WindowHeight.Value);
        return Window.Run(new(Localization.Translate("App/Title"))
        {
            Icon = "app",
            FullScreen = Preferences.FullScreen.On,
            Size = width > 0 && height > 0 ? (width, height) : null,
        }, window => Screens.Build(window.Stage));
    }
}
