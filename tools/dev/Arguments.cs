namespace Vineyard.Dev;

/// <summary>The named values of a command line.</summary>
static class Arguments
{
    public static string? Text(this string[] args, string name) => args.SkipWhile(word => word != name).Skip(1).FirstOrDefault();

    public static int Number(this string[] args, string name, int otherwise) => args.Text(name) is { } text ? int.Parse(text) : otherwise;

    /// <summary>All cores, unless --threads asks for fewer.</summary>
    public static ParallelOptions Threads(this string[] args) => new() { MaxDegreeOfParallelism = args.Number("--threads", Environment.ProcessorCount) };
}
