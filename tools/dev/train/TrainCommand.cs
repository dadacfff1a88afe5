/*
 * Works in two modes over one folder. Without --ship it trains each chosen net by self-play,
 * derives from it the weights for each kind of game that follows that net, and plays two matches
 * to show its strength. With --ship those weights play the shipped ones kind by kind, and take
 * their place where they hold their own. Shipping reads the files that training wrote, so training
 * comes first.
 */
using System.Diagnostics;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>Trains the value nets into a folder, and lets those replace the shipped ones that do at least as well against them.</summary>
static class TrainCommand
{
    const string Usage = """
        dev train FOLDER [--nets 2,4,2x,4x] [--games 10000] [--threads N]
            Trains the nets for two and four seats (x: on the extended board) and writes the files that follow from them.
            Stop it at any time: the same command goes on.
        dev train FOLDER --ship [--nets 2,4,2x,4x] [--games 400] [--threads N]
            From the top of the repository: plays the folder's files against the shipped ones, and replaces those that aren't better.
        """;

    // With fewer visits a match says little about play at full strength.
    const int JudgingVisits = 100, JudgingGames = 100, ShippingGames = 400;

    public static int Run(string[] args)
    {
        // Several kinds share one trained net, and ToDictionary would throw on a repeated short
        // name. The twenty kinds come down to the keys 2, 2x, 4 and 4x.
        var trainable = NetKind.All.Select(kind => kind.Trained).Distinct().ToDictionary(kind => kind.ShortName);
        var names = args.Text("--nets")?.Split(',') ?? [.. trainable.Keys];
        // The folder has to come first. The shipped folder is refused, since training would
        // overwrite it and --ship would match its files against themselves. Unknown names stop
        // here too, so the lookups below find each name.
        if (args is not [var folder, ..] || folder.StartsWith('-') || NetKind.IsShippedFolder(folder) || !names.All(trainable.ContainsKey))
        {
            Console.WriteLine(Usage);
            return 2;
        }

        NetKind[] kinds = [.. names.Select(name => trainable[name])];
        if (args.Contains("--ship"))
            return Ship(folder, kinds, args.Number("--games", ShippingGames), args.Threads());

        Directory.CreateDirectory(folder);
        foreach (var kind in kinds)
            Train(folder, new(kind) { Games = args.Number("--games", Recipe.UsualGames) }, args.Threads());
        return 0;
    }

    static void Train(string folder, Recipe recipe, ParallelOptions threads)
    {
        var (kind, clock) = (recipe.Kind, Stopwatch.StartNew());
        // Run fills Finished before it returns, also when the checkpoint had all its games
        // already.
        var parameters = new Training(recipe, folder, threads, ShowProgress).Run().Finished!;
        var trained = new TiedNet(kind);
        // The trained kind is among its own followers. The net "4" serves three to six seats with
        // three option groups each, twelve kinds in all, while "2x" serves only itself.
        foreach (var follower in NetKind.All.Where(other => other.Trained == kind))
        {
            var net = new TiedNet(follower);
            WeightFiles.Write(folder, follower.Shape, net.ToComboNet(net.TakeOver(trained, parameters)));
        }

        // Self-play hides it when a leader dawdles; a weak rival shows it.
        ShowProgress($"{kind}: judging");
        var side = Judged("new", trained.ToComboNet(parameters));
        var byHand = Play(kind, side, Judged("by hand", ValuationNet.Write(kind.Shape, Valuation.Table)), JudgingGames, threads);
        var easy = Play(kind, side, new("easy", "easy", new()), JudgingGames, threads);
        ShowProgress($"{kind}: wins {byHand.Count(game => game.IsWonBy(isA: true))} of {JudgingGames} against the valuation by hand, "
            + $"and is done with Easy in {easy.Average(game => game.Years):0.0} years");
        // Ends the progress line, which on a terminal has no line break and would be overwritten
        // by the next net's.
        Console.WriteLine();

        // On a terminal each line takes the place of the one before.
        void ShowProgress(string line) =>
            Console.Write(Console.IsOutputRedirected ? $"{clock.Elapsed:h\\:mm\\:ss} {line}\n" : $"\r{clock.Elapsed:h\\:mm\\:ss} {line,-110}");
    }

    static int Ship(string folder, NetKind[] kinds, int games, ParallelOptions threads)
    {
        var (fresh, shipped) = (new WeightFiles(folder), new WeightFiles(NetKind.ShippedFolder));
        // An IOException ends the run at that kind with code 2; kinds replaced before it stay
        // replaced.
        try
        {
            foreach (var kind in NetKind.All.Where(kind => kinds.Contains(kind.Trained)))
            {
                var outcomes = Play(kind, Judged("new", fresh.Read(kind.Shape)), Judged("shipped", shipped.Read(kind.Shape)), games, threads);
                var (won, lost) = (outcomes.Count(game => game.IsWonBy(isA: true)), outcomes.Count(game => game.IsWonBy(isA: false)));
                // A tie is enough, but at least one win is needed and a single game with an error
                // vetoes. So 150 to 150 replaces, 0 to 0 doesn't, and neither does 200 to 10 with
                // one error.
                var replaces = won > 0 && won >= lost && outcomes.All(game => game.Error == null);
                if (replaces)
                    WeightFiles.Write(NetKind.ShippedFolder, kind.Shape, fresh.Read(kind.Shape));
                Console.WriteLine($"{kind}: won {won}, lost {lost} of {games}; {(replaces ? "replaces the shipped files" : "the shipped files stay")}");
            }
            return 0;
        }
        catch (IOException missing)
        {
            Console.WriteLine(missing.Message);
            return 2;
        }
    }

    static Side Judged(string name, ComboNet net) => new(name, "hard", new(_ => net, JudgingVisits));

    static Match.Outcome[] Play(NetKind kind, Side a, Side b, int games, ParallelOptions threads) =>
        new Match(a, b, kind.Seats, kind.Options).Play(games, firstSeed: 1, threads);
}
