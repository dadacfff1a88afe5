/*
 * Records the films named in the arguments, or all of them, and with --check compares each with
 * the shipped one. Record plays a film's script on a fresh FilmSet and writes the encoded
 * pictures; FriendsFilm does its own recording. ShowTheSame and SavePictures both read a finished
 * film through ForEachSecond, which hands out one picture for each second. A film that fails is
 * counted and the rest still run; any fault makes the exit code 1.
 */
using SkiaSharp;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Records the films of the help pages anew from the game as it is, or tells whether they still show that game.</summary>
static class FilmCommand
{
    public const string Ending = ".webp";
    /// <summary>Between two films of the same game: how much longer one may be, and how far its colours may lie apart, of 255.</summary>
    const double LongerBy = 0.2, Apart = 12;

    public static IEnumerable<string> Names => Films.All.Select(film => film.Name).Append(FriendsFilm.Name);

    public static int Run(string[] args)
    {
        var (check, faults) = (args.Contains("--check"), 0);
        var folder = args.Text("--to") ?? (check ? Directory.CreateTempSubdirectory("vineyard-films-").FullName : Path.Combine("assets", "films"));
        // The names end at the first option, so they have to come before it.
        var names = args.TakeWhile(word => !word.StartsWith("--", StringComparison.Ordinal)).ToList();
        foreach (var name in Names.Where(name => names.Count == 0 || names.Contains(name)))
        {
            var file = Path.Combine(Directory.CreateDirectory(folder).FullName, name + Ending);
            if (!(name == FriendsFilm.Name ? FriendsFilm.Record(file).Result : Record(name, file)))
            {
                faults++;
                continue;
            }
            using (var film = Film.TryOpen(file)!)
                Console.WriteLine($"{name}: {film.Length.TotalSeconds:N1} s, {new FileInfo(file).Length >> 10} KB");
            if (args.Text("--png") is { } pictures)
                SavePictures(file, Path.Combine(pictures, name));
            if (check && !ShowTheSame(file, AssetFiles.PathOf("films", name + Ending)))
                faults++;
        }
        if (check)
            Directory.Delete(folder, recursive: true);
        return faults == 0 ? 0 : 1;
    }

    static bool Record(string name, string file)
    {
        using var set = new FilmSet();
        try
        {
            Films.All.First(film => film.Name == name).Play(set);
        }
        catch (Fault fault)
        {
            // A script that gets stuck leaves a picture of the stage as it stood, to show what it
            // was waiting for. Other exceptions aren't caught and end the whole run.
            Console.Error.WriteLine($"{name}: {fault.Message}");
            set.Host.SavePng(Path.Combine("out", name + ".png"));
            return false;
        }
        File.WriteAllBytes(file, set.Recorder.Encode());
        return true;
    }

    static bool ShowTheSame(string now, string shipped)
    {
        if (!File.Exists(shipped))
        {
            Console.Error.WriteLine($"There is no {shipped}");
            return false;
        }
        var (ours, theirs) = (Glance(now), Glance(shipped));
        // Only the seconds that both films have are compared; the lengths are judged apart from
        // that.
        var both = Math.Min(ours.Count, theirs.Count);
        // The mean difference of all bytes within a second, then the mean over the seconds, so a
        // short deviation counts little in a long film.
        var apart = Enumerable.Range(0, both).Average(second => ours[second].Zip(theirs[second], (a, b) => Math.Abs(a - b)).Average());
        Console.WriteLine($"    the shipped one: {theirs.Count} s, {apart:N1} apart");
        // With a shorter film of 10 s the longer may have 13: a fifth more, and one for the
        // rounding to whole seconds.
        if (apart <= Apart && Math.Max(ours.Count, theirs.Count) <= both * (1 + LongerBy) + 1)
            return true;
        Console.Error.WriteLine("It shows another game than this one. \"dev film\" makes it anew.");
        return false;
    }

    /// <summary>A small picture for each second.</summary>
    static List<byte[]> Glance(string file)
    {
        var glances = new List<byte[]>();
        ForEachSecond(file, (32, 18), (_, picture) =>
        {
            // The pixels belong to the picture, which ForEachSecond disposes of after the call, so
            // they are copied.
            using var pixels = picture.PeekPixels();
            glances.Add(pixels.GetPixelSpan().ToArray());
        });
        return glances;
    }

    /// <summary>
    /// The name is the beginning of a path: second 3 goes to name-03.png, in a folder made if need
    /// be.
    /// </summary>
    static void SavePictures(string file, string name) => ForEachSecond(file, null, (second, picture) =>
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(name))!);
        File.WriteAllBytes($"{name}-{second:00}.png", data.ToArray());
    });

    static void ForEachSecond(string file, (int Width, int Height)? size, Action<int, SKImage> look)
    {
        using var film = Film.TryOpen(file) ?? throw new InvalidDataException($"{file} is no film");
        var (width, height) = size ?? film.Size;
        var (time, second) = (0.0, 0);
        for (var picture = 0; picture < film.Pictures; picture++)
        {
            using var image = film.Read(picture, width, height);
            // After the addition, time is where this picture ends, and it is handed out for each
            // whole second that begins before then. Pictures of 0.4, 1.9 and 0.3 s end at 0.4, 2.3
            // and 2.6: the first stands for second 0, the next for 1 and 2, the last for none.
            for (time += film.SecondsOf(picture); second < time; second++)
                look(second, image);
        }
    }
}
