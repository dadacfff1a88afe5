using korvo.BaseLogic.korvoMessaging.Signals;
using Newtonsoft.Json.Linq;

namespace Vineyard.Dev;

/// <summary>Prints a bug report, which the server keeps packed.</summary>
static class ReportCommand
{
    public static int Run(string[] args)
    {
        Console.WriteLine(JToken.Parse(ZipHelper.UnzipText(File.ReadAllBytes(args[0]))));
        return 0;
    }
}
