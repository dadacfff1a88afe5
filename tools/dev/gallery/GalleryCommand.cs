using System.Globalization;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Shows what screens are made of: in a window, or drawn to PNG files.</summary>
static class GalleryCommand
{
    public static int Run(string[] args)
    {
        if (Value(args, "--png") is not { } folder)
        {
            var page = args.Length == 0 ? 0 : Array.FindIndex([.. Gallery.Pages], page => page.Name.Equals(args[0], StringComparison.OrdinalIgnoreCase));
            if (page >= 0) return Window.Run(new("Gallery") { Icon = "app" }, window => Gallery.AddTo(window.Stage, page));
            Console.Error.WriteLine($"There is no page \"{args[0]}\", only {string.Join(", ", Gallery.Pages.Select(p => p.Name))}");
            return 2;
        }

        var size = (Value(args, "--size") ?? "1280x720").Split('x').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        for (var i = 0; i < Gallery.Pages.Count; i++)
        {
            using var host = new Headless(size[0], size[1]);
            Gallery.AddTo(host.Stage, i);
            var file = Path.Combine(folder, Gallery.Pages[i].Name.ToLowerInvariant() + ".png");
            host.Run(seconds: 1).SavePng(file);
            Console.WriteLine(file);
        }
        return 0;
    }

    static string? Value(string[] args, string name) => Array.IndexOf(args, name) is var at and >= 0 && at + 1 < args.Length ? args[at + 1] : null;
}
