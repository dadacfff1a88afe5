namespace Vineyard.Dev;

/// <summary>Clicks through all lessons, films and the walk through the menu in the real client, and counts what goes wrong.</summary>
static class TutorialCommand
{
    public static int Run(string[] args)
    {
        var (width, height) = args.Size();
        using var pupil = new Pupil(width, height, compact: args.Contains("--compact"), pictures: args.Text("--png"));
        var heard = new Heard();
        if (args.Contains("--sounds"))
            pupil.Listen(heard);
        pupil.TakeAllLessons();
        if (args.Contains("--leaving"))
            pupil.LeaveAtEveryStep();
        heard.Print();
        Console.WriteLine($"chapters {pupil.Chapters} of {Pupil.AllChapters}, steps {pupil.Steps}, films {pupil.Films}, errors {pupil.Errors}");
        return pupil is { Errors: 0, Chapters: Pupil.AllChapters } ? 0 : 1;
    }
}
