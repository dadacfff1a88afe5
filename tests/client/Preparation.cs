using System.Runtime.CompilerServices;

// The screens' singletons are static: two tests at once would see each other's.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Vineyard.Client.Tests;

static class Preparation
{
    /// <summary>Keeps the tests away from the developer's own settings and saves.</summary>
    [ModuleInitializer]
    internal static void UseAnEmptyFolder()
    {
        var folder = Directory.CreateTempSubdirectory("vineyard-tests-");
        Environment.SetEnvironmentVariable("VINEYARD_DATA", folder.FullName);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => folder.Delete(recursive: true);
    }
}
