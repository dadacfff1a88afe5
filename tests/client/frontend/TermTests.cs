using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Vineyard.Client.Tests.Frontend;

public partial class TermTests
{
    /// <summary>Terms are texts in quotes such as "Generic/Ok". Elements are also found by names with a slash, but only by Find and in tests.</summary>
    [GeneratedRegex("""(?<!Find(<\w+>)?\()"([A-Z]\w*/[\w ]+|C2A\w+)(?=")""")]
    private static partial Regex Term { get; }

    [Fact]
    public void TheTableHasEveryTermThatTheCodeAsksFor()
    {
        var source = Path.Combine(Here(), "../../../src/client");
        var asked = Directory.EnumerateFiles(source, "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains("/obj/", StringComparison.Ordinal))
            .SelectMany(file => Term.Matches(File.ReadAllText(file)).Select(match => match.Groups[2].Value)).Distinct().ToList();
        Assert.NotEmpty(asked);
        Assert.DoesNotContain(asked, term => !Localization.Has(term));
    }

    static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
