/*
 * Takes the first word of the command line as a command's name, finds it in a table and hands the
 * remaining words to that command's Run, whose result becomes the exit code. Before that, Main
 * takes out the language option, which holds for all commands, and puts it into an environment
 * variable that PlayersFolder.Use reads later. Without a command that it knows, it prints the
 * table as help.
 */
namespace Vineyard.Dev;

/// <summary>The developers' console program: one command a task.</summary>
static class Program
{
    /// <summary>
    /// The help is printed in the order of the names, whatever the order here. Names must match
    /// exactly, also in case, and a second entry of the same name would silently replace the first.
    /// </summary>
    static readonly SortedDictionary<string, (string Help, Func<string[], int> Run)> Commands = new()
    {
        ["gallery"] = ("show all widgets in all their states: gallery [PAGE] [--png DIR [--size 1920x1080]]", GalleryCommand.Run),
        ["screen"] = ("draw a screen of the game: screen FILE.png [1280x720] [--online] [--older] [CLICK...]", ScreenCommand.Run),
        ["board"] = ("draw the board and its panels: board DIR [--rules base|structures|extended|all] [--seats 6] "
            + "[--size 1920x1080] [--compact] [--side-columns] [--only crowded,mat]", BoardCommand.Run),
        ["decisions"] = ("draw all decisions and panels: decisions DIR [--only plant,mat] [--seats 4] [--size 1920x1080] [--compact]", DecisionsCommand.Run),
        ["bidi"] = ("hold the order of mixed writing against Unicode's own cases, and print its classes: bidi FOLDER [--classes]", BidiCommand.Run),
        ["icon"] = ("pack the picture of the window into the program's icon: icon src/app/published", IconCommand.Run),
        ["film"] = ("record the films of the help pages anew: film [NAME...] [--check] [--to DIR] [--png DIR]", FilmCommand.Run),
        ["showcase"] = ("the publisher's screens against a stand-in: showcase [--png DIR [--size WxH]] [--pictures 80] [--encipher]", ShowcaseCommand.Run),
        ["play"] = ("play whole games on the screen: play N [--keys | --pad] [--restless] [--png DIR] [--sounds] [--window]", PlayCommand.Run),
        ["tutorial"] = ("click through all lessons: tutorial [--png DIR] [--sounds] [--compact] [--size 1920x1080] [--leaving]", TutorialCommand.Run),
        ["lessons"] = ("write the prepared games of the lessons: lessons [FOLDER]", LessonsCommand.Run),
        ["online"] = ("whole clients meet at a server and play: online N [--seats K] [--rough | --silent [--brief]] [--seed S] [--png DIR], "
            + "or --social [--sounds]", OnlineCommand.Run),
        ["games"] = ("play whole games, by every version of the rules, and report: games N --random [--version V] [--record FOLDER]", GamesCommand.Run),
        ["match"] = ("let computer players play each other: match hard medium --games 100 --seats 2", MatchCommand.Run),
        ["train"] = ("train the weights of computer players by self-play: train FOLDER [--nets 2] [--threads N]", TrainCommand.Run),
        ["weights"] = ("write the valuation by hand as weights, to play against: weights FOLDER", WeightsCommand.Run),
        ["bench"] = ("measure what must stay fast: bench [NAME], and the screens: bench menu, bench table [--start | --games 10 --memory]", BenchCommand.Run),
        ["fuzz"] = ("feed damaged wraps, signals, pushes and saved games to their readers: fuzz N [--seed FIRST]", FuzzCommand.Run),
        ["siege"] = ("one hostile account, then many, against a server while honest people play: "
            + "siege --seconds 300 [--honest 50] [--crowd 50]", SiegeCommand.Run),
        ["report"] = ("print a bug report that a server has kept: report FILE", ReportCommand.Run),
        ["load"] = ("play against a server of its own: load --clients 200 --seconds 60 [--kills 20]", LoadCommand.Run),
    };

    static int Main(string[] args)
    {
        // This comes before the command is looked up, so the option may stand anywhere, even in
        // front of the command.
        if (args.Text(PlayersFolder.LanguageOption) is { } language)
        {
            // An unknown code ends the program here, before any command has begun its work.
            if (!Localization.Languages.Any(known => known.Code == language))
            {
                Console.Error.WriteLine($"There is no language \"{language}\", only {string.Join(", ", Localization.Languages.Select(known => known.Code))}");
                return 2;
            }
            // An environment variable is inherited by the processes that a command starts, which a
            // static field would not be.
            Environment.SetEnvironmentVariable(PlayersFolder.LanguageVariable, language);
            // Removes the option and its value, so that commands needn't know of them: "play 3
            // --language de --pad" becomes "play 3 --pad".
            args = [.. args.TakeWhile(word => word != PlayersFolder.LanguageOption), .. args.SkipWhile(word => word != PlayersFolder.LanguageOption).Skip(2)];
        }
        // Looked at after the language is gone, so "--language de" alone counts as no words and
        // shows the help. With --help anywhere, the command doesn't run.
        var askedFor = args is [] or ["help"] || args.Contains("--help");
        // An empty line counts as asked for, which keeps args[0] within bounds. The command gets
        // its words without its own name.
        if (!askedFor && Commands.TryGetValue(args[0], out var command))
            return command.Run(args[1..]);

        Console.WriteLine("dev COMMAND, with one of these:");
        foreach (var (name, (help, _)) in Commands)
            Console.WriteLine($"  {name,-10} {help}");
        Console.WriteLine("All that show the game take --language de.");
        // Help that was asked for is a success. A command that isn't in the table gets the same
        // list, but 2, so that a script notices the mistake.
        return askedFor ? 0 : 2;
    }
}
