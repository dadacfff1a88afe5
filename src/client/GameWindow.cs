/*
 * Runs the client from its arguments to its exit code. Run opens the log, checks the libraries,
 * starts the first loads and opens the window, whose callback hands those loads to Screens.Boot. A
 * failure before the first frame is shown in a dialog and thrown on.
 */
using Vineyard.Client.Menus;
using Vineyard.Client.Online;

namespace Vineyard.Client;

/// <summary>The game as the player starts it: one window, from the first frame to the last.</summary>
public static class GameWindow
{
    public static int Run(string[] args)
    {
        Window? window = null;
        try
        {
            // Comes first, so that the faults below also reach the log file.
            Db.KeepIn(UserData.Folder);
            if (Libraries.Fault is { } fault)
            {
                Db.LogError($"A library can't be loaded: {fault}");
                Window.Tell("Vineyard", $"Vineyard can't start: {fault}\n\nPlease install the game again. What it needs of the system stands in README.txt.");
                return 1;
            }
            Localization.Follow(Window.Locale);
            // While the window opens
            Task[] loads = [.. MenuScenery.PictureNames.Select(name => Pictures.Prepare([name])), Task.Run(() => Configuration.Instance)];
            // Both must be above zero: 1280 by 0 gives no size at all.
            var (width, height) = (Preferences.WindowWidth.Value, Preferences.WindowHeight.Value);
            return Window.Run(new(Localization.Translate("App/Title"))
            {
                Icon = "app",
                FullScreen = Preferences.FullScreen.On,
                Size = width > 0 && height > 0 ? (width, height) : null,
            }, opened =>
            {
                window = opened;
                Screens.Boot(window.Stage, loads, new CommandLinePushService(args));
            });
        }
        catch (Exception e) when (window is not { FramesDrawn: > 0 })
        {
            // The texts may be what is missing.
            Window.Tell("Vineyard", $"Vineyard can't start: {e.Message}\n\nMore stands in crash.log in {UserData.Folder}");
            // Thrown on so that the handler registered by Db.KeepIn writes the crash.log named
            // above.
            throw;
        }
    }
}
