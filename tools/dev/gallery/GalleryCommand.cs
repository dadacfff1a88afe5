using System.Globalization;
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Draws what screens are made of to PNG files.</summary>
static class GalleryCommand
{
    public static int Run(string[] args)
    {
        if (Value(args, "--png") is not { } folder)
        {
            Console.Error.WriteLine("Give the folder for the pictures: gallery --png DIR");
            return 2;
        }
        var size = (Value(args, "--size") ?? "1280x720").Split('x').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        for (var i = 0; i < Gallery.Pages.Count; i++)
        {
            using var host = new Headless(size[0], size[1]);
            host.Stage.Screen.Reference = Sizes.Canvas;
            host.Stage.Content.Add(new Gallery(i));
            var file = Path.Combine(folder, Gallery.Pages[i].Name.ToLowerInvariant().Replace(' ', '-') + ".png");
            host.Run(seconds: 1).SavePng(file);
            Console.WriteLine(file);
        }
        return 0;
    }

    static string? Value(string[] args, string name) => Array.IndexOf(args, name) is var at and >= 0 && at + 1 < args.Length ? args[at + 1] : null;
}
