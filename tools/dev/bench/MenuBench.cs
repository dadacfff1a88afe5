/*
 * Writes 200 new games as saves, builds the menu on a headless host and prints how long the main
 * thread takes at each step through it. Run keeps a fixed order: the saves are settled before the
 * screens are built, and the clicks build on one another, since each looks for its target in the
 * place that the one before has opened. Report turns the frame times from FrameTimer into a line
 * of text, and Watch plays one film to its end inside such a measurement.
 */
using System.Diagnostics;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The menu at 1920 x 1080, drawn by the processor, with 200 saved games: what opening each place costs the main thread.</summary>
static class MenuBench
{
    const int Saves = 200;

    public static int Run()
    {
        using (new PlayersFolder())
        using (var host = new Headless(1920, 1080))
        using (var timer = new FrameTimer(host))
        {
            for (var i = 0; i < Saves; i++)
                SaveFiles.Write(NewGame(i));
            SaveFiles.Settle();
            Screens.Build(host.Stage);
            // As the intro does
            Task.WaitAll(Pictures.Prepare(MenuLayout.PictureNames), LocalGames.ReadAllGames(most: 1));
            host.Run(1);

            var clock = Stopwatch.StartNew();
            MenuManager.Instance.RunningClicked();
            host.Until(() => host.FindAll("Games/Strip").Count >= 5, seconds: 1000);
            Console.WriteLine($"the first five of {Saves} saved games: {clock.ElapsedMilliseconds} ms on the wall, compiling included");
            Report("the list scrolls", timer.Measure(() => host.Run(1).Point("Running/Games").Wheel(20).Run(1)));
            string[] way = ["Bar/New game", "Ways/Local", "Pool/Guest", "Bar/Expansions", "Bar/Credits", "Bar/Options", "Bar/Learn", "Manual", "Bar/Front"];
            foreach (var name in way)
                Report(name, timer.Measure(() => host.Click(name).Run(1)));
            foreach (var name in FilmCommand.Names)
                Report($"film {name}", timer.Measure(() => Watch(host, name)));
        }
        return 0;
    }

    /// <summary>At the pace of a window: the next picture is read meanwhile.</summary>
    static void Watch(Headless host, string film)
    {
        VideoPlayerManager.Show(film + FilmCommand.Ending, loop: false);
        // Ends only when the film stops playing by itself, so it has to be shown without looping.
        for (var view = VideoPlayerManager.Instance.View; view.Playing; host.Step())
            Thread.Sleep(TimeSpan.FromSeconds(host.FrameTime));
        host.Type(Key.Escape).Run(0.5);
    }

    /// <summary>
    /// Needs at least one time, in ascending order: the middle entry is read as the median and the
    /// last as the longest. Of four times the third is taken.
    /// </summary>
    static void Report(string what, List<double> frames) =>
        Console.WriteLine($"{what,-20} median {frames[frames.Count / 2],5:N1} ms, longest {frames[^1],5:N1} ms");

    /// <summary>
    /// The seed differs from save to save and the ids are new at each call, so every save is a game
    /// of its own.
    /// </summary>
    static Game NewGame(int seed)
    {
        List<PlayerIdNamePic> seats = [.. Enumerable.Range(1, 4).Select(seat => new PlayerIdNamePic { Id = Guid.NewGuid(), Name = $"Guest {seat}" })];
        return GameLogicController.CreateNewGame(GameType.Local, Guid.NewGuid(), 0, false, seats, seed, [true, true, true, false], [], 0);
    }
}
