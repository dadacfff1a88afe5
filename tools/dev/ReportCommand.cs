/*
 * Reads one kept report from disk, unpacks it with ZipHelper and prints its JSON; anything but the
 * path of one existing file gives the usage and 2.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using Newtonsoft.Json.Linq;

namespace Vineyard.Dev;

/// <summary>Prints a bug report, which the server keeps packed.</summary>
static class ReportCommand
{
    public static int Run(string[] args)
    {
        if (args is not [var file] || !File.Exists(file))
        {
            Console.Error.WriteLine("dev report FILE, one that lies in the server's folder of reports");
            return 2;
        }
        // JToken writes itself indented.
        Console.WriteLine(JToken.Parse(ZipHelper.UnzipText(File.ReadAllBytes(file))));
        return 0;
    }
}
