using System.Globalization;

namespace Vineyard.Dev;

/// <summary>The named values of a command line.</summary>
static class Arguments
{
    public static string? Text(this string[] args, string name) => args.SkipWhile(word => word != name).Skip(1).FirstOrDefault();

    public static int Number(this string[] args, string name, int otherwise) => args.Text(name) is { } text ? int.Parse(text) : otherwise;

    /// <summary>That of the window to draw.</summary>
    public static (int Width, int Height) Size(this string[] args) =>
        args.Text("--size") is { } text ? SizeOf(text) ?? throw new FormatException($"{text} is no size such as 1920x1080") : (1280, 720);

    public static (int Width, int Height)? SizeOf(string text) =>
        text.Split('x') is [var across, var down] && int.TryParse(across, CultureInfo.InvariantCulture, out var width)
            && int.TryParse(down, CultureInfo.InvariantCulture, out var height) ? (width, height) : null;

    /// <summary>Whether --only leaves this picture in.</summary>
    public static bool Picks(this string[] args, string picture) => args.Text("--only")?.Split(',').Contains(picture) ?? true;

    /// <summary>The exit code after all pictures are drawn: --only may have named some that there aren't.</summary>
    public static int AllDrawn(this string[] args, string folder)
    {
        var missing = (args.Text("--only")?.Split(',') ?? []).Where(picture => !File.Exists(Path.Combine(folder, picture + ".png"))).ToList();
        missing.ForEach(picture => Console.Error.WriteLine($"There is no picture \"{picture}\"."));
        return missing.Count > 0 ? 1 : 0;
    }

    /// <summary>All cores, unless --threads asks for fewer.</summary>
    public static ParallelOptions Threads(this string[] args) => new() { MaxDegreeOfParallelism = args.Number("--threads", Environment.ProcessorCount) };
}
