/*
 * Drives a game of six on the real screen and prints frame times and memory beside their goals.
 * Run first sees to the runtime's settings, if need be by starting the program again as a child,
 * and then calls Open, Moments and Play in that order. Moments needs the game that Open has
 * started, and Play finishes that same game before it starts further ones. Times come from one
 * shared FrameTimer; Pace ties the game's clock to the wall's while loading is measured.
 */
using System.Diagnostics;
using System.Runtime;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Play;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The real screen with six players and all of the expansion, at 1920 x 1080, drawn by the processor: what its frames cost the main thread.</summary>
sealed class TableBench(PlayedTable table, FrameTimer timer)
{
    /// <summary>
    /// LongestFrame is in milliseconds and marks a slow frame; LongestStep is in seconds and limits
    /// what Pace hands to the game.
    /// </summary>
    const double LongestFrame = 33, LongestStep = 0.1;

    readonly Headless host = table.Host;
    readonly Stopwatch lastFrame = Stopwatch.StartNew();

    static MainGameScreenManager Screen => MainGameScreenManager.Instance;
    /// <summary>
    /// Turns false again once the game has been left, which Play waits for before it reads the
    /// menu's memory.
    /// </summary>
    static bool InGame => GameHolder.Instance.GetCurrentGameData() != null;

    public static int Run(string[] args)
    {
        // Memory and pauses are those of the game only with the game's settings of the runtime.
        if (GCSettings.IsServerGC)
        {
            // The runtime reads these settings only as it starts, so they have to be in the
            // environment of a new process. The child finds the server's collector off and goes on
            // below instead of starting another; its exit code is passed on.
            var start = ThisProgram.With(Environment.GetCommandLineArgs().Skip(1));
            foreach (var (setting, value) in (ReadOnlySpan<(string, string)>)[("gcServer", "0"), ("gcConcurrent", "1"), ("TieredPGO", "0")])
                start.Environment["DOTNET_" + setting] = value;
            using var again = Process.Start(start)!;
            again.WaitForExit();
            return again.ExitCode;
        }
        using var table = new PlayedTable(1920, 1080);
        using var timer = new FrameTimer(table.Host);
        var bench = new TableBench(table, timer);
        bench.Open();
        if (args.Contains("--start"))
            return 0;
        bench.Moments();
        // Only the first game has its frames reported, and with --memory none has. The later ones
        // are there to show whether memory grows.
        for (var game = 1; game <= args.Number("--games", 2); game++)
            bench.Play(game, measured: game == 1 && !args.Contains("--memory"));
        using var self = Process.GetCurrentProcess();
        Row("most memory at any time", $"{self.PeakWorkingSet64 >> 20} MB", "350");
        return 0;
    }

    void Open()
    {
        // The seats are taken for some seconds, in which the menu reads ahead.
        host.Run(1);
        // Awaited before the clock starts, so that reading pictures and templates isn't counted as
        // loading.
        Task.WaitAll(Pictures.Prepare(GameScreenLayout.PictureNames), TemplateHolder.Prepare());
        GameRoads.Instance.DrawsAhead = true;
        // Compiling is counted for this thread alone, and as a difference, since the counter has
        // been running from the start of the program.
        var (clock, compiled) = (Stopwatch.StartNew(), JitInfo.GetCompilationTime(currentThread: true));
        var (toBanner, banner) = (0.0, 0.0);
        var loading = timer.Measure(() =>
        {
            table.Start(6, extended: true, structureCards: true, atRandom: false);
            lastFrame.Restart();
            while (!InGame || !PlayedTable.Asked)
            {
                // The banner counts as shown while its overlay exists and isn't gone. As banner
                // grows with the first step, toBanner is set at the first sight only.
                var shown = GameOverlaysManager.InstanceOrNull is { Gone.IsFulfilled: false };
                if (shown && banner == 0)
                    toBanner = clock.Elapsed.TotalSeconds;
                var step = Pace();
                if (shown)
                    banner += step;      // by the game's clock: what holds the banner up is not its own time
            }
        });
        var (all, compiling) = (clock.Elapsed.TotalSeconds, (JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalSeconds);
        // The banner's own time is taken off: 3.2 s on the wall with 2 s of banner are reported as
        // 1.20 s.
        Row("from Play to the first decision", $"{all - banner:N2} s on the wall's clock, besides the banner's {banner:N2} s", "1 s");
        Console.WriteLine($"    {toBanner:N2} s before the banner; {compiling:N2} s of compiling are counted in; frames: {Tell(loading)}");
        clock.Restart();
        Frames("the parents are looked at", () =>
        {
            while (clock.Elapsed.TotalSeconds < 2)
                Pace();
        }, "worst 50");
        Frames("the curtain, up to the first worker", () => table.PlayUntilAsked<InteractionPlaceWorkerCommand>(), "worst 50");
    }

    void Moments()
    {
        host.Run(2).Point(new System.Numerics.Vector2(1, 1));
        Frames("at rest, the sun turning", () => host.Run(2), "");
        // With the two seconds before, the pointer has now been still long enough for the player
        // to count as away. Any input here would spoil the next row.
        host.Run(11);
        Row("while the player is away", $"{timer.Measure(() => host.Run(2)).Count} frames drawn", "0");
        host.Point(new System.Numerics.Vector2(2, 2));
        Frames("blurred board behind a card", () =>
            Show(() => SelectCardController.Instance.Setup(SpecificCardType.S_TourGuide, CardType.SummerVisitorCard)), "worst 50");
        // Clears the card without measuring it, so that the next row starts from the plain board.
        Show(() => SelectCardController.Instance.Clear(instant: false));
        Frames("the mat rises", () => Show(PlantController.Instance.TogglePersonalPlan), "worst 50");
        Show(PlantController.Instance.TogglePersonalPlan);
        // The phase is raised only to set off the change on the screen. The next line takes it
        // back, so that Play goes on from the phase the game is really in.
        Frames("change of season", () => Show(() => GameHolder.Game.GamePhase++, 1.3), "worst 50");
        Show(() => GameHolder.Game.GamePhase--, 1.3);

        // An odd count, in order: the entry that Tell picks, index 10 of 21, is the exact median.
        var refreshes = Enumerable.Range(0, 21).Select(_ =>
        {
            var before = FrameTimer.Now;
            Screen.UpdateHUDInfos();
            return FrameTimer.Now - before;
        }).Order().ToList();
        Row("full refresh", Tell(refreshes), "median 5");
    }

    void Play(int game, bool measured)
    {
        // A measured game steps 0.05 s a frame. The others step 0.25 s and get by with far fewer
        // frames, as only their memory is of interest.
        var (flying, slow) = (new List<double>(), new List<(double Time, string What)>());
        (host.FrameTime, timer.Draws) = (measured ? 1 / 20f : 0.25f, true);
        if (game > 1)
            table.Start(6, extended: true, structureCards: true, atRandom: false);      // the same one: memory can be compared
        // Note fills the lists of this call, so it is attached for the game alone and taken off
        // before the waits that follow.
        timer.Framed += Note;
        // The end of the game isn't enough: the messages must be idle too, so that their work is
        // within the measurement.
        var all = timer.Measure(() => table.PlayUntil(() => InGame && GameHolder.Game.MetaGameInfos.GameEnded && PlayedTable.Messages.Idle, looks: 0.6));
        timer.Framed -= Note;
        if (measured)
        {
            Row("things in flight", Tell([.. flying.Order()]), "median 8");
            Row("a whole game", $"{Tell(all)}; {slow.Count} over {LongestFrame} ms", "worst 33");
            foreach (var kind in slow.GroupBy(frame => frame.What).OrderByDescending(kind => kind.Max(frame => frame.Time)).Take(12))
                Console.WriteLine($"    {kind.Count(),4} x up to {kind.Max(frame => frame.Time),4:N0} ms in {kind.Key}");
        }
        host.Run(3);
        Row($"memory after game {game}",
            $"{Environment.WorkingSet >> 20} MB: {GC.GetGCMemoryInfo().TotalCommittedBytes >> 20} managed, {Rasters.Bytes >> 20} of kept pictures", "350");
        PlayedTable.Messages.RequestBackToMenu(false);
        // The way back is only requested above, so the host runs until no game is left and the
        // messages are idle, and two seconds more, before memory is read.
        host.Until(() => !InGame && PlayedTable.Messages.Idle, 60).Run(2);
        Row("    and back in the menu", $"{Environment.WorkingSet >> 20} MB: {GC.GetTotalMemory(forceFullCollection: false) >> 20} in use", "no more after the tenth than after the second");

        // Runs after each frame. A drawn frame counts as flight if the overlay holds any graphic.
        // A slow one, drawn or not, is booked under the type of the running message, else of the
        // open decision, else "nothing".
        void Note(double time, bool drawn)
        {
            if (drawn && host.Stage.Overlay.Children.Any(piece => piece.AllBelow<Graphic>().Any()))
                flying.Add(time);
            if (time > LongestFrame)
                slow.Add((time, ((object?)PlayedTable.Messages.Running ?? PlayedTable.Messages.OpenDecision)?.GetType().Name ?? "nothing"));
        }
    }

    /// <summary>One frame as a window takes it: no sooner than its turn, and as long as the last one was, up to a limit. Gives its length.</summary>
    float Pace()
    {
        // With a frame time of 0.05 s of which 0.02 s have passed, this sleeps 0.03 s. After a
        // frame of 0.3 s it doesn't sleep, and the step is cut to 0.1 s, so the game's clock falls
        // behind the wall's instead of jumping.
        if (host.FrameTime - lastFrame.Elapsed.TotalSeconds is > 0 and var early)
            Thread.Sleep(TimeSpan.FromSeconds(early));
        var step = (float)Math.Min(lastFrame.Elapsed.TotalSeconds, LongestStep);
        lastFrame.Restart();
        host.Step(frameTime: step);
        return step;
    }

    void Show(Action change, double seconds = 0.8)
    {
        change();
        host.Run(seconds);
    }

    void Frames(string name, Action work, string goal) => Row(name, Tell(timer.Measure(work)), goal);

    /// <summary>
    /// Expects ascending order, like the lists that Measure gives; others have to be sorted by the
    /// caller.
    /// </summary>
    static string Tell(List<double> frames) =>
        frames.Count == 0 ? "no frames" : $"median {frames[frames.Count / 2]:N1} ms, worst {frames[^1]:N1} of {frames.Count}";

    static void Row(string name, string measured, string goal) => Console.WriteLine($"Table: {name,-36} {measured}{(goal == "" ? "" : $"   (goal: {goal})")}");
}
