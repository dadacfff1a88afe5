using System.Reflection;
using System.Runtime.CompilerServices;
using Vineyard.Client.Tests;
using Vineyard.Dev;
using Xunit.v3;

// A process holds one client at a time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
[assembly: EmptyFolder]

namespace Vineyard.Client.Tests;

/// <summary>Gives each test an empty player's folder, away from the developer's own. A client that is started again within a test finds what it left.</summary>
sealed class EmptyFolderAttribute : BeforeAfterTestAttribute
{
    static readonly DirectoryInfo All = Directory.CreateTempSubdirectory("vineyard-tests-");

    [ModuleInitializer]
    internal static void Begin()
    {
        AppDomain.CurrentDomain.ProcessExit += (_, _) => All.Delete(recursive: true);
        Next();
    }

    // The folder is changed after a test, as its class is made before Before.
    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        _ = UserData.Folder;
        Next();
        if (!Stage.Exists)
            ClientLife.End();
    }

    /// <summary>The next client of this flow of execution gets a folder of its own.</summary>
    public static void Next() => PlayersFolder.Use(Path.Combine(All.FullName, Guid.NewGuid().ToString("N")));
}
