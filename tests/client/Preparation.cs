using System.Reflection;
using System.Runtime.CompilerServices;
using Vineyard.Client.Tests;
using Vineyard.Dev;
using Xunit.Sdk;
using Xunit.v3;

// The other projects' tests run at the same time.
[assembly: Parallelization(MaxThreads = 4)]
[assembly: TestFramework(typeof(SideBySideTests))]
[assembly: EmptyFolder]

namespace Vineyard.Client.Tests;

/// <summary>Runs classes of tests beside each other: each has clients of its own, one after the other.</summary>
public sealed class SideBySideTests : XunitTestFramework
{
    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) => new Executor(new XunitTestAssembly(assembly, configFilePath: null));

    sealed class Executor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(
            IReadOnlyCollection<IXunitTestCase> cases, IMessageSink sink, ITestFrameworkExecutionOptions options, CancellationToken cancellation) =>
            await new Runner().Run(TestAssembly, cases, sink, options, cancellation);
    }

    sealed class Runner : XunitTestAssemblyRunner
    {
        protected override async ValueTask<RunSummary> RunTestCollection(
            XunitTestAssemblyRunnerContext context, IXunitTestCollection tests, IReadOnlyCollection<IXunitTestCase> cases)
        {
            ClientLife.BeginBeside();
            EmptyFolderAttribute.Next();
            return await base.RunTestCollection(context, tests, cases);
        }
    }
}

/// <summary>Gives each test an empty player's folder, away from the developer's own. A client that is started again within a test finds what it left.</summary>
sealed class EmptyFolderAttribute : BeforeAfterTestAttribute
{
    static readonly DirectoryInfo All = Directory.CreateTempSubdirectory("vineyard-tests-");

    [ModuleInitializer]
    internal static void Begin() => AppDomain.CurrentDomain.ProcessExit += (_, _) => All.Delete(recursive: true);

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
