/*
 * Picks pages by an optional name and either opens a window on the first of them or, with --png,
 * draws each one to files without a window. It returns 2 for an unknown name.
 */
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Shows what screens are made of: in a window, or drawn to PNG files.</summary>
static class GalleryCommand
{
    public static int Run(string[] args)
    {
        // A leading word without "--" is the page name, in any case of letters; without it, name
        // is null and all pages match.
        var name = args is [var first, ..] && !first.StartsWith("--", StringComparison.Ordinal) ? first : null;
        var pages = Enumerable.Range(0, Gallery.Pages.Count)
            .Where(i => name == null || Gallery.Pages[i].Name.Equals(name, StringComparison.OrdinalIgnoreCase)).ToList();
        if (pages.Count == 0)
        {
            Console.Error.WriteLine($"There is no page \"{name}\", only {string.Join(", ", Gallery.Pages.Select(p => p.Name))}");
            return 2;
        }
        if (args.Text("--png") is not { } folder)
            return Window.Run(new("Gallery") { Icon = "app" }, window => Gallery.AddTo(window.Stage, pages[0]));

        var (width, height) = args.Size();
        foreach (var page in pages)
        {
            // A new host for each page, so no clicks or running motions carry over from the last.
            using var host = new Headless(width, height);
            Gallery.AddTo(host.Stage, page);
            var (file, sheet) = (Path.Combine(folder, Gallery.Pages[page].Name.ToLowerInvariant()), 1);
            Save(file + ".png");
            // A page must drop this button on its last sheet, or the loop goes on. For the chat
            // page the files would be chat.png, chat-2.png and so on.
            while (host.Stage.Root.Find("Next sheet") != null)
            {
                host.Click("Next sheet");
                Save($"{file}-{++sheet}.png");
            }

            void Save(string name)
            {
                host.Run(seconds: 1).SavePng(name);
                Console.WriteLine(name);
            }
        }
        return 0;
    }
}
