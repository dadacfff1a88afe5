using System.Globalization;
using Vineyard.Client;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Runs the game without a window, clicks its way to a screen and draws that.</summary>
static class ScreenCommand
{
    public static int Run(string[] args)
    {
        if (args.Length == 0)
        {
            Console.Error.WriteLine("Give a file, then maybe a size and what to click one after another: screen out.png 1920x1080 Bar/Learn Controls Pad:Down");
            return 2;
        }
        var size = args.Length > 1 ? SizeOf(args[1]) : null;

        using (Environment.GetEnvironmentVariable(PlayersFolder.Variable) == null ? new PlayersFolder() : null)
        using (var host = new Headless(size?.Width ?? 1280, size?.Height ?? 720))
        {
            Screens.Build(host.Stage);
            host.Run(seconds: 1);
            foreach (var element in args[(size == null ? 1 : 2)..])
                (element.Split(':') is ["Pad", var button] ? host.Type(Enum.Parse<GamepadButton>(button)) : host.Click(element)).Run(seconds: 1);
            host.SavePng(args[0]);
        }
        return 0;
    }

    public static (int Width, int Height)? SizeOf(string text) =>
        text.Split('x') is [var across, var down] && int.TryParse(across, CultureInfo.InvariantCulture, out var width)
            && int.TryParse(down, CultureInfo.InvariantCulture, out var height) ? (width, height) : null;
}
