using System.Globalization;
using Vineyard.Client;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Runs the game without a window, clicks its way to a screen and draws that.</summary>
static class ScreenCommand
{
    public static int Run(string[] args)
    {
        if (args.Length < 2 || args[1].Split('x') is not [var width, var height])
        {
            Console.Error.WriteLine("Give a file, the size, and what to click one after another: screen out.png 1280x720 Glossary Orders");
            return 2;
        }
        // What is clicked here must not change the developer's own options.
        var data = Directory.CreateTempSubdirectory("vineyard-screen-");
        Environment.SetEnvironmentVariable("VINEYARD_DATA", Environment.GetEnvironmentVariable("VINEYARD_DATA") ?? data.FullName);
        using var host = new Headless(int.Parse(width, CultureInfo.InvariantCulture), int.Parse(height, CultureInfo.InvariantCulture));
        Screens.Build(host.Stage);
        host.Run(seconds: 1);
        foreach (var element in args[2..]) host.Click(element).Run(seconds: 1);
        host.SavePng(args[0]);
        data.Delete(recursive: true);
        return 0;
    }
}
